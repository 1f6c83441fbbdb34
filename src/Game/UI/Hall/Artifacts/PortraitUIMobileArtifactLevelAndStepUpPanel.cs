/*
 * Shows one relic beside what the material put in would make of it, for levels, a star or an
 * awakening. SetData has to come before WindowOnShow, because Begin makes the ArtifactFeed that
 * Target, HasEnough and the drawing methods read. RefreshUI draws from that feed and the state, so
 * a changed relic needs Begin first and a redraw after it.
 */
using System;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Feeds a relic: others and shards raise its level, relics like it give a star, copies wake it.</summary>
/// <remarks>What lies in the places stands in <see cref="ArtifactFeed"/>, how things come there in .Picks, the list below in .List.</remarks>
public sealed partial class PortraitUIMobileArtifactLevelAndStepUpPanel : UIWindowBase, ISampled
{
    /// <summary>
    /// The member names become part of text keys, such as Relic_StepUp and Relic_Need_AwakeUp, so
    /// renaming one changes which text is looked up.
    /// </summary>
    public enum PanelState
    {
        /// <summary>It is fully grown.</summary>
        Empty = 0,
        LevelUp = 1,
        StepUp = 2,
        AwakeUp = 3,
    }

    public Label titleLabel;
    public PortraitUIMobileUnitDisplay targetSlot;
    public Label nameLabel;
    public Label rarityLabel;
    public Image typeIcon;
    public Image[] nowStars;

    /// <summary>Only a new star or awakening changes them.</summary>
    public GameObject nextStarNode;
    public Image[] nextStars;
    public PortraitUIMobilePropertyChangeSlot levelSlot;
    public PortraitUIMobilePropertyChangeSlot lifeSlot;
    public PortraitUIMobilePropertyChangeSlot dmgSlot;
    public PortraitUIMobilePropertyChangeSlot energySlot;
    public ValueBar expBar;
    public Label expLabel;

    public GrownMark grown;

    /// <summary>Experience of the last thing put in.</summary>
    public Label addedCountLabel;

    /// <summary>How many materials it takes, or why there is nothing to do.</summary>
    public Label needLabel;
    public PortraitUIMobileWeaponUpgradeAsset cassette;
    public GameObject oneClickBtn;
    public PortraitUIMobileGrayButton upgradeBtn;

    /// <summary>Its stars allow no more levels.</summary>
    public GameObject goToStepUpBtn;

    private ArtifactFeed feed;
    private PanelState state;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private VoidArtifactValue Target => feed.Target;

    /// <summary>
    /// Levels need some added experience or a projected level above the present one. In the other
    /// states the places have to be filled, which Free tells by being negative.
    /// </summary>
    private bool HasEnough => state == PanelState.LevelUp ? feed.AddedExp > 0 || feed.Growth.Level > Target.level : feed.Free < 0;

    /// <param name="onlyFodder">The list begins with what only feeds others.</param>
    public void SetData(VoidArtifactValue artifact, PanelState panelState, bool onlyFodder = false)
    {
        Begin(artifact, panelState);
        startKind = onlyFodder ? ArtifactOrder.FodderTab : -1;
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Without SetData there is no feed, and reading Target would throw.
        if (feed != null)
        {
            addedCountLabel.GameObject.SetActive(false);
            flyItem.GameObject.SetActive(false);
            // The handlers are off while order and filter are set, so these changes do not draw
            // the list before RefreshUI does; they are put back at the end.
            filter.Changed = order.Changed = null;
            order.Reset(false);
            filter.Choose(startKind);
            gridView.MoveTo(default, false);
            RefreshUI();
            filter.Changed = order.Changed = () => ShowList(state != PanelState.Empty && filter.Kind != ArtifactOrder.FodderTab);
        }
    }

    /// <summary>A relic that was worn may have come into the bag.</summary>
    public override void OnWindowRefresh() => RefreshUI();

    /// <summary>The window it was opened from goes too when levels were the matter.</summary>
    public void Close()
    {
        window.OnBtnBack();
        // The pattern also fails when there is no hall, so a second page goes back only if the
        // hall exists and still counts a sub page.
        if (state == PanelState.LevelUp && PortailtHallUIManager.instance is { SubPageCount: > 0 } hall)
        {
            hall.Back(false);
        }
    }

    public void ShowDetail() => UIManager.Instance.confirmationDialog.ShowDialog(null, titleLabel.Text, Texts.Get(state switch
    {
        PanelState.StepUp => "UI_VAStepRuleDetailInfo",
        PanelState.AwakeUp => "UI_VAStepAwakeDetailInfo",
        _ => "UI_VALevelRuleDetailInfo",
    }), null, null);

    public void GoToStepUp()
    {
        window.OnBtnBack();
        // The feed outlives the step back, so Target still gives the same relic to the star page.
        PortailtHallUIManager.instance.ShowStepUpPanel(Target);
    }

    public void ShowSample()
    {
        SetData(new VoidArtifactValue { id = 1, itemID = 240301, level = 3, exp = 60, startNum = 1 }, PanelState.LevelUp);
        WindowOnShow();
    }

    private void Begin(VoidArtifactValue artifact, PanelState panelState)
    {
        // Only the highest level of the rarity makes it Empty: if that is 50, level 50 turns
        // LevelUp into Empty and level 49 does not. A relic held back by its stars alone stays in
        // LevelUp, where ShowButtons offers the way to a star.
        state = panelState == PanelState.LevelUp && artifact.level >= artifact.GetRarityMaxLevel() ? PanelState.Empty : panelState;
        // Takes the corrected state, not panelState, so that feed and window agree on Empty.
        feed = new ArtifactFeed(artifact, state);
        // An index into the old feed must not carry over to the new one.
        flying = -1;
    }

    private void RefreshUI()
    {
        var data = Target.GetArtifactData();
        // Empty borrows the title of LevelUp. ShowButtons copies this text onto the button, so it
        // has to be set before that call.
        titleLabel.Text = Texts.Get("Relic_" + (state == PanelState.Empty ? PanelState.LevelUp : state));
        targetSlot.RefreshUI(Target, 0, true);
        nameLabel.Text = data.LocalizedName();
        rarityLabel.Text = Texts.Get("Relic_" + data.rarity);
        typeIcon.Sprite = Sprites.Get(PortraitUIMobileArtifactDetailPanel.TypeIconOf(data.type));
        ShowChange(feed.Next);
        ShowExperience();
        ShowButtons();
        ShowPlaces();
        ShowList(true);
    }

    /// <summary>The relic as it is, and as it will be.</summary>
    private void ShowChange(VoidArtifactValue next)
    {
        PortraitUIMobileArtifactDetailPanel.ShowStars(nowStars, Target, true);
        PortraitUIMobileArtifactDetailPanel.ShowStars(nextStars, next, true);
        nextStarNode.SetActive(next.startNum > Target.startNum || next.awakeLevel > Target.awakeLevel);
        levelSlot.GameObject.SetActive(state != PanelState.AwakeUp);
        levelSlot.RefreshText($"{Target.level}/{Target.GetMaxLevel()}", $"{next.level}/{next.GetMaxLevel()}");
        // A new star can move the cap while the level stands still, so it brings out the second
        // value too.
        levelSlot.ShowAfter(next.level > Target.level || next.startNum > Target.startNum);
        Target.GetAttrNum(out var life, out var damage);
        next.GetAttrNum(out var nextLife, out var nextDamage);
        lifeSlot.Show(life, nextLife);
        dmgSlot.Show(damage, nextDamage);
        energySlot.Show(Target.GetArtifactEnergy(true), next.GetArtifactEnergy(true));
        energySlot.GameObject.SetActive(Target.GetArtifactData().type != VoidArtifactType.Common);
    }

    private void ShowExperience()
    {
        var (growth, data) = (feed.Growth, Target.GetArtifactData());
        // The cost is read from the row of the following level: at level 4 that is row 5. A
        // missing row gives 0, and the bar's Max is then held at 1.
        var step = VoidArtifactExpManager.Instance.GetItem(growth.Level + 1, data.rarity, data.fodderType)?.CostExp ?? 0;
        expBar.GameObject.SetActive(state == PanelState.LevelUp);

        // Beyond the cap of its stars it only keeps what it has, up to a level's worth.
        (expBar.Max, expBar.Value) = (Math.Max(step, 1), feed.IsAtCap ? 0 : growth.Exp);
        // With a step of 100, experience 60 below the cap reads 60/100. At the cap, 130 reads
        // 100/0, and if there is no further step it reads 130/0.
        expLabel.Text = feed.IsAtCap ? $"{(step > 0 ? Math.Min(step, growth.Exp) : growth.Exp)}/0" : $"{growth.Exp}/{step}";
    }

    private void ShowButtons()
    {
        // Full means the cap of its present stars. It swaps the cassettes, the fill button and the
        // upgrade button for the way to a star.
        var isFull = state == PanelState.LevelUp && Target.level >= Target.GetMaxLevel();
        cassette.GameObject.SetActive(state != PanelState.Empty && !isFull);
        // Gets the feed's cassette count before SetGray below asks for Enough.
        cassette.RefreshUI(GameConfig.Item_Material_Cassette_ID, feed.Cassettes);
        oneClickBtn.SetActive(state != PanelState.Empty && !isFull);
        upgradeBtn.GameObject.SetActive(state != PanelState.Empty && !isFull);
        upgradeBtn.button.GetComponentInChildren<Label>(true).Text = titleLabel.Text;
        // Upgrade tests the same two conditions again and names the one that fails.
        upgradeBtn.SetGray(!HasEnough || !cassette.Enough);
        goToStepUpBtn.SetActive(isFull);
        needLabel.GameObject.SetActive(state != PanelState.LevelUp);
        // With Count 1 and three places the text gets 1 and 3. A star adds the experience that the
        // chosen relics bring, if there is any.
        needLabel.Text = state == PanelState.Empty ? Texts.Get("Notice_Artifact_Reach_AllMax")
            : state == PanelState.LevelUp ? ""
            : Texts.Format("Relic_Need_" + state, feed.Count, feed.Places.Count) + (state == PanelState.StepUp && feed.AddedExp > 0 ? "  " + PortraitUIMobileVAStepUpPanel.ExperienceOf(feed) : "");
    }
}
