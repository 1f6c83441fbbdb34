/*
 * Shows one talent of an agent as a small tile and opens its details on request. SetData fills it
 * from the save and must run before ShowDetail, which passes on the stored hero and place. Animate
 * lays a preview of a coming level over what SetData drew, without touching the save.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A talent of an agent: its picture and level, or the level of the agent that brings it.</summary>
public sealed class UIMobileTalentUpgradeSlot : Component
{
    public Image icon;
    public GameObject levelNode;
    public Label levelLabel;
    public GameObject lockedNode;
    public Label nameLabel;

    /// <summary>A relic that is worn changes the talent.</summary>
    public Image artifactIcon;

    private int heroIndex;
    private int index;

    public void SetData(int heroIndex, int talentIndex)
    {
        (this.heroIndex, index) = (heroIndex, talentIndex);
        var root = PrefabDataPlayer.GetPlayerData(heroIndex).talents[talentIndex];
        // A talent that is not unlocked has no entry and so gets level 0, which switches the tile
        // to its locked look.
        var level = PlayerSaveData.Current.GetUnlockTalentLevel(heroIndex).GetValueOrDefault(root);
        // Falls back to the root talent when there is no entry for the level, so that a locked
        // talent still has a picture.
        var talent = TalentDatabase.Instance.GetByLevel(root, level) ?? TalentDatabase.Instance.Get(root);
        icon.Sprite = Sprites.Get(talent.icon);
        var relic = PlayerSaveData.Current.voidArtifactOnBody.Values.Select(static worn => worn.GetArtifactData()).LastOrDefault(data => data is { specifyTalent: true } && data.targetRootTalent == root);
        artifactIcon.GameObject.SetActive(relic != null);
        artifactIcon.Sprite = relic == null ? null : Sprites.Get(relic.icon);
        levelNode.SetActive(level > 0);
        levelLabel.Text = Texts.Format("UI_Level", level);
        lockedNode.SetActive(level < 1);
        // While locked, the name gives way to the agent level whose row unlocks step 1 of this
        // talent.
        nameLabel.Text = level > 0 ? talent.LocalizedName()
            : Texts.Format("Agent_From_Level", HeroLevelManager.Instance.GetAllItem().Find(row => row.UnlockTalentIndex == talentIndex && row.UnlockTalentLevel == 1)?.Level);
    }

    /// <summary>Beats with a level that is not reached yet; 0 stops it.</summary>
    public void Animate(int level)
    {
        if (level > 0)
        {
            levelNode.SetActive(true);
            lockedNode.SetActive(false);
            levelLabel.Text = Texts.Format("UI_Level", level);
            Tween.RestartAll(levelNode);
        }
        else
        {
            // Only the tween is rewound; the level text and the two nodes stay as the preview left
            // them until SetData runs again.
            Tween.Rewind(levelNode);
        }
    }

    /// <summary>Tells what its levels do.</summary>
    public void ShowDetail() => PortailtHallUIManager.instance?.ShowAgentTalentDetailPanel(heroIndex, index);
}
