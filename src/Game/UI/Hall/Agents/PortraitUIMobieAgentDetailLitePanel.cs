/*
 * Fills a page about one agent from PrefabDataPlayer and the configuration, without reading the
 * player's save here. RefreshUI sets figure, texts, life, damage and special skill, then gives
 * each talent slot its talent or hides it.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>An agent as he begins, for those who think about winning him.</summary>
public sealed class PortraitUIMobieAgentDetailLitePanel : DetailWindow, ISampled
{
    public SkeletonGraphic figure;
    public Label heroNameLabel;
    public Label heroInfoLabel;
    public Label lifeLabel;
    public Label dmgLabel;

    /// <summary>What he does in place of a plain roll.</summary>
    public Image skillImage;
    public Label skillDetailLabel;
    public UIMobileTalentUpgradeSlot[] liteSlots;

    public void RefreshUI(int heroIndex)
    {
        var data = PrefabDataPlayer.GetPlayerData(heroIndex);
        var attributes = PrefabDataPlayer.GetPlayerAttribute(heroIndex);
        UIMobilePlayerDisplay.Show(figure, heroIndex, true);
        heroNameLabel.Text = GameLogic.Localization.Get(data.name);
        heroInfoLabel.Text = GameLogic.Localization.Get(data.name.Replace(".Name", ".Description"));
        lifeLabel.Text = StringPool.GetCachedString(attributes.ClampMaxHp);
        dmgLabel.Text = StringPool.GetCachedString(attributes.GetPanelDamageOutGame());
        // The picture is found by the agent's index, so the list in the configuration must reach
        // that far and keep the same order as the agents.
        skillImage.Sprite = Sprites.Get(BrindlexConfig.Instance.heroSkill[heroIndex]);
        skillDetailLabel.Text = GameLogic.Localization.Get(data.skillInfo);
        for (var i = 0; i < liteSlots.Length; i++)
        {
            // Missing talents count as none and hide every slot. With two talents and three slots
            // the third is hidden; talents beyond the last slot are not shown.
            var shown = i < (data.talents?.Length ?? 0);
            liteSlots[i].GameObject.SetActive(shown);
            if (shown)
            {
                liteSlots[i].SetData(heroIndex, i);
            }
        }
    }

    public void ShowSample() => RefreshUI(2);
}
