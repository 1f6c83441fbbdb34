using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A talent of an agent: its picture and level, or the level of the agent that brings it.</summary>
public sealed class UIMobileTalentUpgradeSlot : Component
{
    public Image icon;
    public GameObject levelNode;
    public Label levelLabel;
    public GameObject lockedNode;
    public Label nameLabel;

    private TalentData talent;

    public void SetData(int heroIndex, int talentIndex)
    {
        var root = PrefabDataPlayer.GetPlayerData(heroIndex).talents[talentIndex];
        var level = PlayerSaveData.Current.GetUnlockTalentLevel(heroIndex).GetValueOrDefault(root);
        talent = TalentDatabase.Instance.GetByLevel(root, level) ?? TalentDatabase.Instance.Get(root);
        icon.Sprite = Sprites.Get(talent.icon);
        levelNode.SetActive(level > 0);
        levelLabel.Text = Texts.Format("UI_Level", level);
        lockedNode.SetActive(level < 1);
        nameLabel.Text = level > 0 ? talent.LocalizedName()
            : Texts.Format("Agent_From_Level", HeroLevelManager.Instance.GetAllItem().Find(row => row.UnlockTalentIndex == talentIndex && row.UnlockTalentLevel == 1)?.Level);
    }

    /// <summary>Tells what it does.</summary>
    public void ShowDetail() => UIManager.Instance.confirmationDialog.ShowDialog(null, talent.LocalizedName(), talent.LocalizedDescription(), static _ => { }, null, true, true);
}
