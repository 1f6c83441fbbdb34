/*
 * Shows a relic before and after a star or an awakening, with the relics it costs, and sends the
 * request. RefreshUI has to run first, since it keeps the chosen ids, the relic and the kind of
 * step that ShowCosts and UpgradeStep read. When the answer comes, this window goes back and the
 * page that asked for the step, if visible, starts over through its OnSteUpSuccess.
 */
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Shows once more what a star or an awakening changes and what it uses up, and has it done.</summary>
public sealed class PortraitUIMobileArtifactStepUpConfirmPanel : UIWindowBase, ISampled
{
    public Label titleLabel;
    public Label nameLabel;
    public Label rarityLabel;
    public Image typeIcon;
    public Label typeLabel;
    public PortraitUIMobileUnitDisplay nowSlot;
    public PortraitUIMobileUnitDisplay nextSlot;
    public Image[] before;
    public Image[] after;
    public PortraitUIMobilePropertyChangeSlot levelSlot;
    public PortraitUIMobilePropertyChangeSlot lifeSlot;
    public PortraitUIMobilePropertyChangeSlot dmgSlot;

    /// <summary>One relic that is used up.</summary>
    public PortraitUIMobileUnitDisplay template;
    public GameObject btnNode;

    private CellPool<PortraitUIMobileUnitDisplay> costs;
    private List<int> selected;
    private VoidArtifactValue currentData;
    private bool forWake;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    /// <param name="chosen">Relics of the bag that are used up.</param>
    /// <param name="awakes">Else it gets a star.</param>
    public void RefreshUI(List<int> chosen, VoidArtifactValue now, int nextLevel, bool awakes)
    {
        (selected, currentData, forWake) = (chosen, now, awakes);
        var data = now.GetArtifactData();
        // A preview for the display, not stored here. With one star at level 5 and nextLevel 6, a
        // star step gives startNum 2 and level 6; an awakening keeps startNum at 1 and raises
        // awakeLevel by one.
        var next = new VoidArtifactValue
        {
            id = now.id, itemID = now.itemID, level = nextLevel, exp = now.exp,
            startNum = now.startNum + (awakes ? 0 : 1), awakeLevel = now.awakeLevel + (awakes ? 1 : 0),
        };
        titleLabel.Text = Texts.Get(awakes ? "Relic_AwakeUp" : "Relic_StepUp");
        nameLabel.Text = data.LocalizedName();
        rarityLabel.Text = Texts.Get("Relic_" + data.rarity);
        typeIcon.Sprite = Sprites.Get(PortraitUIMobileArtifactDetailPanel.TypeIconOf(data.type));
        typeLabel.Text = Texts.Get("Relic_Kind_" + data.type);
        nowSlot.RefreshUI(now, 0, true);
        nextSlot.RefreshUI(next, 0, true);
        PortraitUIMobileArtifactDetailPanel.ShowStars(before, now, true);
        PortraitUIMobileArtifactDetailPanel.ShowStars(after, next, true);
        levelSlot.GameObject.SetActive(!awakes);
        levelSlot.RefreshText($"{now.level}/{now.GetMaxLevel()}", $"{nextLevel}/{next.GetMaxLevel()}");
        now.GetAttrNum(out var life, out var damage);
        next.GetAttrNum(out var nextLife, out var nextDamage);
        lifeSlot.Show(life, nextLife);
        dmgSlot.Show(damage, nextDamage);
        ShowCosts();
        // This feed is made just to learn how many places the step has; the button stays hidden
        // while fewer relics are chosen.
        btnNode.SetActive(chosen.Count >= new ArtifactFeed(now, awakes ? PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.AwakeUp : PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.StepUp).Places.Count);
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample()
    {
        // ShowCosts looks relics up in the bag by id, so the one to be used up is put there first.
        PlayerSaveData.Current.voidArtifactInBag[2] = new VoidArtifactValue { id = 2, itemID = 240302, level = 2, startNum = 1 };
        RefreshUI([2], new VoidArtifactValue { id = 1, itemID = 240301, level = 5, startNum = 1 }, 6, false);
    }

    private void ShowCosts()
    {
        costs ??= new(template);
        var cells = costs.Show(selected.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            // Looked up without a test, so the chosen ids must be in the bag when the window is
            // drawn.
            cells[i].RefreshUI(PlayerSaveData.Current.voidArtifactInBag[selected[i]], 0, true);
        }
    }

    /// <summary>The page below has done its part and closes too.</summary>
    public void UpgradeStep() => ArtifactRequests.Grow(currentData, selected, null, forWake ? UpgradeVoidArtifactType.Awake : UpgradeVoidArtifactType.Ascend, _ =>
    {
        // Noted before going back, which may change it. The answer can come after the player has
        // left this window, and then the page below is not closed.
        var isWaiting = Alive && window.isVisible;
        window.OnBtnBack();
        if (Hall?.GetWindow<PortraitUIMobileArtifactLevelAndStepUpPanel>() is { window.isVisible: true } levels)
        {
            levels.OnSteUpSuccess();
        }

        if (Hall?.GetWindow<PortraitUIMobileVAStepUpPanel>() is { window.isVisible: true } stars)
        {
            stars.OnSteUpSuccess();
        }

        // Comes last, because the tests above look for pages that are still visible.
        if (isWaiting)
        {
            Hall.Back(false);
        }
    });
}
