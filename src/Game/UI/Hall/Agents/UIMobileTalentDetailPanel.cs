/*
 * Shows one talent of an agent in full: a line for each level, the energy for its kind, and the
 * worn relic that alters it. Show starts from the root talent at the given place in the agent's
 * list and works out from the hero level table which levels are open. ShowArtifact then looks
 * through the worn relics for one aimed at the same root. Everything is read from the save and
 * tables on each call, and nothing is kept between calls.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All levels of a talent, the agent's levels that bring them, and the energy that makes it stronger.</summary>
public sealed class UIMobileTalentDetailPanel : UIWindowBase, ISampled
{
    public Image icon;
    public Label nameLabel;
    public Label typeLabel;
    public PortraitUIMobileArtifactTypeSlot typeSlot;
    public PortraitUIMobileWeaponUpgradeTextImagePair[] levelLines;

    /// <summary>A relic that is worn changes the talent.</summary>
    public GameObject artifactNode;
    public PortraitUIMobileUnitDisplay artifactIcon;
    public Label artifactText;
    public PortraitUIMobileWeaponUpgradeTextImagePair[] artifactLines;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <param name="index">The talent's place with the agent.</param>
    public void Show(int heroIndex, int index)
    {
        var root = TalentDatabase.Instance.Get(PrefabDataPlayer.GetPlayerData(heroIndex).talents[index]);
        // An agent without an entry in the save counts as level 0.
        var heroLevel = Save.heroLevel.GetValueOrDefault(heroIndex)?.level ?? 0;
        icon.Sprite = Sprites.Get(root.icon);
        nameLabel.Text = root.LocalizedName();
        typeLabel.Text = Texts.Get("Talent_Type_" + root.type);
        for (var i = 0; i < levelLines.Length; i++)
        {
            // Talent levels start at 1 and the lines at 0, hence i + 1; lines beyond the talent's
            // last level are hidden.
            var step = TalentDatabase.Instance.GetByLevel(root.RootID, i + 1);
            levelLines[i].GameObject.SetActive(step != null);
            if (step != null)
            {
                // Finds the agent level that brings this step. Without such a row the value is
                // int.MaxValue, which keeps the step closed and, below, leaves out the note about
                // a level. If the row says 15, an agent at 12 sees the plain description with a
                // note naming 15, and at 15 the step is open.
                var opensAt = HeroLevelManager.Instance.GetAllItem().Find(row => row.UnlockTalentIndex == index && row.UnlockTalentLevel == i + 1)?.Level ?? int.MaxValue;
                var isOpen = heroLevel >= opensAt;
                var closed = step.LocalizedDescription().RemoveHTMLTag();
                levelLines[i].SetText(isOpen ? step.LocalizedDescription() : opensAt == int.MaxValue ? closed : Texts.Format("UI_Aside", closed, Texts.Format("Notice_XLevelUnlock", opensAt)));
                levelLines[i].SetTextColor(Palette.Celadon, isOpen);
                levelLines[i].Enable.Sprite = Sprites.Get(isOpen ? "icons/level_full" : "icons/lock");
            }
        }

        typeSlot.GameObject.SetActive(root.type != VoidArtifactType.Common);
        if (root.type != VoidArtifactType.Common)
        {
            var worn = Save.voidArtifactOnBody.ToDictionary(static slot => slot.Key, static slot => slot.Value);
            // The cast relies on both enums giving the same number to the same kind, so a change
            // to one must be made in the other.
            typeSlot.ShowEnergy(root.type, Player.GetVoidArtifactEnergy((VoidArtifactEnergyType)root.type, heroLevel, Save.superLevel.level, worn));
        }

        ShowArtifact(root);
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample() => Show(0, 0);

    private void ShowArtifact(TalentData root)
    {
        // The pattern skips relics without table data as well as those not tied to a particular
        // talent. The first match is shown; with none, the node is hidden and nothing in it is
        // filled.
        var relic = Save.voidArtifactOnBody.Select(static slot => slot.Value).FirstOrDefault(worn => worn.GetArtifactData() is { specifyTalent: true } data && data.targetRootTalent == root.RootID);
        artifactNode.SetActive(relic != null);
        if (relic != null)
        {
            artifactIcon.RefreshUI(relic, 0, false);
            artifactText.Text = PortraitUIMobileArtifactDetailPanel.TalentTextOf(relic.GetArtifactData());
            PortraitUIMobileArtifactDetailPanel.ShowAffixes(artifactLines, relic);
        }
    }
}
