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

    private int heroIndex;
    private int index;

    public void SetData(int heroIndex, int talentIndex)
    {
        (this.heroIndex, index) = (heroIndex, talentIndex);
        var root = PrefabDataPlayer.GetPlayerData(heroIndex).talents[talentIndex];
        var level = PlayerSaveData.Current.GetUnlockTalentLevel(heroIndex).GetValueOrDefault(root);
        var talent = TalentDatabase.Instance.GetByLevel(root, level) ?? TalentDatabase.Instance.Get(root);
        icon.Sprite = Sprites.Get(talent.icon);
        levelNode.SetActive(level > 0);
        levelLabel.Text = Texts.Format("UI_Level", level);
        lockedNode.SetActive(level < 1);
        nameLabel.Text = level > 0 ? talent.LocalizedName()
            : Texts.Format("Agent_From_Level", HeroLevelManager.Instance.GetAllItem().Find(row => row.UnlockTalentIndex == talentIndex && row.UnlockTalentLevel == 1)?.Level);
    }

    /// <summary>Tells what its levels do.</summary>
    public void ShowDetail() => PortailtHallUIManager.instance?.ShowAgentTalentDetailPanel(heroIndex, index);
}
