/*
 * Shows one agent with his talents, one slot for each. RefreshDisplay takes the agent's index,
 * from the save or 0 for a sample, and hands every slot in use a talent root and its position. The
 * slot then reads the learned level from the save and builds its text from the talent tables.
 */
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What the agent who goes out has learned, and what his next levels bring; on the broad screens.</summary>
public sealed class UITalentUpgradePanel : MenuPage, ISampled
{
    public Image avatar;
    public Label heroNameLabel;
    public Label heroDetailLabel;
    public UITalentUpgradeSlot[] slots;

    public override void WindowOnShow()
    {
        RefreshDisplay(PlayerSaveData.Current.lastSelectIndex);
        base.WindowOnShow();
    }

    public void ShowSample() => RefreshDisplay(0);

    private void RefreshDisplay(int heroIndex)
    {
        var data = PrefabDataPlayer.GetPlayerData(heroIndex);
        avatar.Sprite = Sprites.Get(BrindlexConfig.Instance.heroAvatar[heroIndex]);
        heroNameLabel.Text = PortraitUIMobileAgentDetailPanel.GetHeroName(heroIndex);
        heroDetailLabel.Text = GameLogic.Localization.Get(data.name.Replace(".Name", ".Description"));
        for (var i = 0; i < slots.Length; i++)
        {
            // A null talent list counts as empty and hides all slots. Those beyond the list are
            // switched off, and the check below keeps them from reading past its end.
            slots[i].GameObject.SetActive(i < (data.talents?.Length ?? 0));
            if (slots[i].GameObject.ActiveSelf)
            {
                slots[i].SetData(data.talents[i], i);
            }
        }
    }
}

/// <summary>One talent: its level, what it does, and what the next level will do.</summary>
public sealed class UITalentUpgradeSlot : Component
{
    public Image icon;
    public GameObject lockMark;
    public Image[] levels;
    public Label nameLabel;
    public Label detailLabel;

    public void SetData(int root, int index)
    {
        var level = PlayerSaveData.Current.GetTalentUpgradeLevel(root);
        var (now, next) = (TalentDatabase.Instance.GetByLevel(root, level), TalentDatabase.Instance.GetByLevel(root, level + 1));
        // Finds the agent level that brings the next talent level: for slot 1 at level 2, the row
        // with index 1 and talent level 3. The order of the slots must therefore match
        // UnlockTalentIndex. Without such a row it is 0.
        var opensAt = HeroLevelManager.Instance.GetAllItem().Find(row => row.UnlockTalentIndex == index && row.UnlockTalentLevel == level + 1)?.Level ?? 0;
        icon.Sprite = Sprites.Get(TalentDatabase.Instance.Get(root).icon);
        nameLabel.Text = TalentDatabase.Instance.Get(root).LocalizedName();
        lockMark.SetActive(level < 1);
        string[] lines = [now?.LocalizedDescription(), next == null ? null : $"{Texts.Format("Notice_XLevelUnlock", opensAt)}: {next.LocalizedDescription()}"];
        // Missing levels are null and dropped, so no blank line appears when there is only a
        // current or only a next level.
        detailLabel.Text = string.Join("\n", lines.Where(static line => line != null));
        for (var i = 0; i < levels.Length; i++)
        {
            levels[i].Sprite = Sprites.Get(i < level ? "icons/level_full" : "icons/level_empty");
        }
    }
}
