/*
 * A handbook with four tabs, a list of slots and a larger view of one entry. SelectTab fetches the
 * entries of a tab, counts the known ones, fills the list and shows the first entry. Each
 * UIHandBookSlot keeps its panel and entry, and calls ShowEntry when it is selected or clicked.
 * ShowEntry draws the large picture with the same slot class. The state of an entry decides in
 * both places what is told and what stays secret.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>All that can be met in a run: weapons, items, chips and monsters, a tab for each. What the player has not met yet keeps its secret.</summary>
public sealed class UIHandBookPanel : MenuPage, ISampled
{
    private const string secret = "???";
    private const string secretNumber = "??";

    public Toggle[] tabs;
    public ScrollList scrollView;

    /// <summary>The thing that is told of.</summary>
    public UIHandBookSlot shown;
    public Label countLabel;
    public Label nameLabel;
    public Label detailLabel;

    /// <summary>How to get what is still locked.</summary>
    public Label unlockLabel;

    // Each stands beside its picture, and only where it says something
    public Label damageLabel;
    public Label cdLabel;
    public Label costVitalityLabel;
    public Label costEnergyLabel;

    /// <summary>
    /// Entries of the open tab. The cells of the list read this field by index, so it has to be set
    /// before the list is shown.
    /// </summary>
    private HandBookEntry[] entries = [];

    public override void Init()
    {
        // A second pass would add the handlers again and build the tab twice for each change.
        if (Inited)
        {
            return;
        }

        base.Init();
        for (var i = 0; i < tabs.Length; i++)
        {
            // The loop has one variable for all rounds. Without this copy each handler would see
            // its last value, tabs.Length, and open the monsters.
            var index = i;
            tabs[i].OnChanged += on =>
            {
                // The tab being left reports a change as well, with false, and must not select
                // itself.
                if (on)
                {
                    SelectTab(index);
                }
            };
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        SettingRows.Show(tabs, 0);
        // Called directly, so that the list and count are built anew even if the first tab was on
        // already.
        SelectTab(0);
    }

    public void ShowSample()
    {
        // Writes into the current save before the tab is built, so that some entries count as met.
        PlayerSaveData.Current.statAssetUsed.AddRange([101, 111]);
        PlayerSaveData.Current.statData.upgradeCardsUseStat.UnionWith([1011, 2011, 5011]);
        SelectTab(0);
    }

    internal void ShowEntry(HandBookEntry entry)
    {
        // Only the Normal state reveals name and text; Lock and any other state show the question
        // marks.
        var isKnown = entry.State == HandBookState.Normal;
        shown.Show(this, entry);
        (nameLabel.Text, detailLabel.Text) = isKnown ? (entry.Name, entry.Description) : (secret, secret);
        unlockLabel.Text = entry.State == HandBookState.Lock && entry.Picture != null ? entry.Way : "";
        // Three cases: a known entry gives its own number, an unknown one with damage gives "??",
        // and one without damage gives null, which hides the box.
        ShowFact(damageLabel, isKnown || entry.Damage == null ? entry.Damage : secretNumber);
        ShowFact(cdLabel, isKnown || entry.Damage == null ? entry.CoolDown : secretNumber);
        ShowFact(costVitalityLabel, isKnown ? entry.Vitality : null);
        ShowFact(costEnergyLabel, isKnown ? entry.Energy : null);

        static void ShowFact(Label label, string fact)
        {
            // The parent holds the picture as well, so an empty fact hides both.
            label.Transform.Parent.GameObject.SetActive(!string.IsNullOrEmpty(fact));
            label.Text = fact ?? "";
        }
    }

    private void SelectTab(int index)
    {
        // Follows the order of the tabs; any index from 3 on means monsters.
        entries = index switch
        {
            0 => HandBook.Weapons(),
            1 => HandBook.Items(),
            2 => HandBook.Chips(),
            _ => HandBook.Monsters(),
        };
        // Known entries over all of them: 12 met of 40 reads "12/40".
        countLabel.Text = $"{System.Array.FindAll(entries, static entry => entry.State == HandBookState.Normal).Length}/{entries.Length}";
        scrollView.Show(entries.Length, (cell, i) => cell.GetComponent<UIHandBookSlot>().Show(this, entries[i]));
        // Needs at least one entry in each tab.
        ShowEntry(entries[0]);
    }
}

/// <summary>One thing of the handbook: a shadow until the player has met it.</summary>
public sealed class UIHandBookSlot : Component, ISelect
{
    private static readonly Color shadow = Palette.Ink.WithAlpha(0.85f);

    public Image icon;
    public SkeletonGraphic monster;
    public GameObject lockObj;
    public Image grade;

    private UIHandBookPanel panel;
    private HandBookEntry entry;

    public void Show(UIHandBookPanel owner, HandBookEntry shown)
    {
        (panel, entry) = (owner, shown);
        icon.GameObject.SetActive(entry.Picture != null);
        monster.GameObject.SetActive(entry.Skeleton != null);
        lockObj.SetActive(entry.State == HandBookState.Lock && entry.Picture != null);
        var rarity = entry.State == HandBookState.Normal ? entry.Rarity : null;
        GetComponent<ClayPanel>().Glaze = rarity is { } known ? BrindlexConfig.Instance.commonRarityBackground[known] : null;
        RarityMark.Show(grade, rarity);
        // The tint turns an unmet thing into a dark shape, whether it is drawn as a picture or a
        // skeleton.
        icon.Color = monster.Color = entry.State == HandBookState.Normal ? Color.White : shadow;
        if (entry.Picture != null)
        {
            icon.Sprite = Sprites.Get(entry.Picture);
        }
        else
        {
            monster.Zoom = entry.Zoom;
            MonsterTemplates.Show(monster, entry.Skeleton);
        }
    }

    /// <summary>
    /// A selection may arrive before Show has given the slot its panel; then nothing is told.
    /// </summary>
    public void OnSelect() => panel?.ShowEntry(entry);

    private void OnClick() => panel.ShowEntry(entry);
}
