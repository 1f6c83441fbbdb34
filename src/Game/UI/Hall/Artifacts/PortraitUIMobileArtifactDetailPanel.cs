/*
 * Shows one relic in full and leads on to wearing it, taking it off, levels, stars and awakening.
 * SetData stores the relic and where the window was opened from, and WindowOnShow then draws it
 * through RefreshUI; OnWindowRefresh first asks ArtifactRequests for the relic's present state.
 * The same WhyNo texts turn a button grey and let Grow refuse its tap, so the two stay in step.
 * Opened with FromGacha, the window hides the buttons that change the relic. The static helpers
 * for icons, stars, affixes and talent text work without an open window.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All about one relic, and what can be done with it.</summary>
public sealed class PortraitUIMobileArtifactDetailPanel : UIWindowBase, ISampled
{
    /// <summary>
    /// Rows beyond the sixth are switched off without asking the database.
    /// </summary>
    private const int mostAffixes = 6;
    /// <summary>
    /// Indexed by the number of the VoidArtifactType, so the order must follow that enum; a kind
    /// numbered 4 would need a fifth entry.
    /// </summary>
    private static readonly string[] typeIcons = ["icons/sword", "icons/shield", "icons/eye", "icons/orbit"];

    public PortraitUIMobileUnitDisplay unit;
    public Label artifactNameLabel;
    public Label rarityLabel;
    public Image typeIcon;
    public Label typeLabel;
    public Label levelLabel;
    public Image[] starImage;
    public GameObject lifeNode;
    public Label lifeAdditionLabel;
    public GameObject attackNode;
    public Label attackAdditionLabel;

    /// <summary>How much of both comes from its awakenings.</summary>
    public Label wakeAdditionLabel;

    /// <summary>What the relics give in whose place it would come.</summary>
    public Label wornLabel;

    /// <summary>What it does when it is worn; what only feeds others says so instead.</summary>
    public GameObject commonNode;
    public PortraitUIMobileWeaponUpgradeTextImagePair[] affixes;
    public Label infoText;

    public Button closeBtn;

    // The talent that it changes
    public GameObject upgradeTalentNode;
    public Image playerAvatar;
    public Image talentImage;
    public Label talentLabel;

    public PortraitUIMobileGrayButton equipNode;
    public GameObject takeOffNode;
    public PortraitUIMobileGrayButton upgradeBtn;
    public PortraitUIMobileGrayButton stepUpBtn;
    public PortraitUIMobileGrayButton awakeBtn;

    /// <summary>Straight to what only feeds others.</summary>
    public GameObject fodderBtn;

    private VoidArtifactValue data;
    private FromType fromType;
    private int heroIndex;

    /// <summary>Who came from the talent is not led back to it.</summary>
    private bool showTalent;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    /// <summary>
    /// A worn relic is found by CheckInEquip, one in the bag under its id; a relic in neither
    /// counts as not owned.
    /// </summary>
    private bool IsOwned => data.CheckInEquip(out _) || Save.voidArtifactInBag.ContainsKey(data.id);

    public static string TypeIconOf(VoidArtifactType type) => typeIcons[(int)type];

    /// <summary>What it does to a talent, now or once the agent has learnt it.</summary>
    public static string TalentTextOf(VoidArtifactData relic)
    {
        // The talent leads to its agent, and the agent to the learnt levels; a talent without an
        // entry there counts as level 0, so not learnt.
        var isLearnt = Save.GetUnlockTalentLevel(PrefabDataPlayer.GetHeroIndexByTalent(relic.targetRootTalent)).GetValueOrDefault(relic.targetRootTalent) > 0;
        // The key is put together from operateType, so each value in use needs two texts, one
        // plain and one ending in "_Now".
        return Texts.Format($"Relic_Talent_{relic.operateType}{(isLearnt ? "_Now" : "")}", TalentDatabase.Instance.Get(relic.targetRootTalent).LocalizedName());
    }

    /// <summary>
    /// Only stores; nothing is drawn before WindowOnShow or OnWindowRefresh.
    /// </summary>
    public void SetData(VoidArtifactValue artifact, FromType from, bool leadsToTalent = true) => (data, fromType, showTalent) = (artifact, from, leadsToTalent);

    /// <summary>Beside it another was chosen to grow: that one's page is the way back.</summary>
    public void TurnTo(VoidArtifactValue artifact) => data = artifact;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        if (data != null)
        {
            RefreshUI();
        }
    }

    /// <summary>It may have grown meanwhile, or be gone.</summary>
    public override void OnWindowRefresh()
    {
        data = ArtifactRequests.AsItIs(data);
        RefreshUI();
    }

    public void Equip()
    {
        var type = data.GetArtifactData().type;

        // Of one kind only one is worn: the player sees whose place a second one takes.
        var slot = Save.voidArtifactOnBody.Values.Any(worn => worn.itemID == data.itemID) ? -1 : PortraitUIMobileArtifactBodySlot.GetEmptyVASlot(type);
        // Asked before the slot, because a slot of -1 can also mean that no place of this kind is
        // open; the player would then be sent to choose where there is nothing to choose.
        if (FirstOf(type) < 0)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_TheTypeSlot_NotUnlocked"));
        }
        else if (slot >= 0)
        {
            ArtifactRequests.Equip(data, slot, Close);
        }
        else
        {
            // Reached when the same item is worn already or all open places of the kind are full.
            // No request goes out here, since the player still has to pick the place.
            Hall.ChooseSlot(1, page => page.OfferArtifactSlots(data));
        }
    }

    public void UnEquip()
    {
        if (data.CheckInEquip(out var slot))
        {
            ArtifactRequests.UnEquip(slot, Close);
        }
    }

    public void LevelUp() => Grow(WhyNoLevel, () => Hall.ShowArtifactLevelStepUpPanel(data, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp));

    public void ShowFodder() => Grow(WhyNoLevel, () => Hall.ShowArtifactLevelStepUpPanel(data, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp, true));

    public void StepUp() => Grow(WhyNoStar, () => Hall.ShowStepUpPanel(data));

    public void AwakeUp() => Grow(WhyNoAwakening, () => Hall.ShowWakeUpPanel(data));

    /// <summary>
    /// Relies on heroIndex, which ShowTalent sets while drawing, and passes the talent's position
    /// in that agent's list, not its id.
    /// </summary>
    public void ShowTalentDetail() => Hall.ShowAgentTalentDetailPanel(heroIndex, System.Array.IndexOf(PrefabDataPlayer.GetPlayerData(heroIndex).talents, data.GetArtifactData().targetRootTalent));

    public void Close() => window.OnBtnBack();

    public void ShowSample()
    {
        data = new VoidArtifactValue { id = 1, itemID = 240301, level = 7, startNum = 2, awakeLevel = 1 };
        RefreshUI();
    }

    /// <summary>
    /// The lowest open place of the kind, whether taken or free, or -1 when none is open.
    /// GetEmptyVASlot differs in that it passes over taken places.
    /// </summary>
    private static int FirstOf(VoidArtifactType type) =>
        Enumerable.Range(0, PortraitUIMobileArtifactBodySlot.OpenSlots).Where(slot => PortraitUIMobileArtifactBodySlot.TypeOf(slot) == type).DefaultIfEmpty(-1).First();

    /// <summary>
    /// Null means that nothing stands in the way. The rarity's limit is asked first, as it is
    /// final: with a limit of 40 now and 60 for the rarity, level 40 gives the second text and
    /// level 60 the first.
    /// </summary>
    private string WhyNoLevel => data.level >= data.GetRarityMaxLevel() ? "NoticeError_Artifact_Upgrade_Maxed" : data.level >= data.GetMaxLevel() ? "NoticeError_Artifact_Level_Maxed" : null;

    /// <summary>
    /// Full level for the rarity rules out stars too, even when some are still to be had; only
    /// after that is the star count compared with the rarity's maximum.
    /// </summary>
    private string WhyNoStar => data.level >= data.GetRarityMaxLevel() ? "NoticeError_Artifact_Upgrade_Maxed"
        : data.startNum >= GameConfig.VoidArtifactMaxStarNum[data.GetArtifactData().rarity] ? "NoticeError_Artifact_StarNum_Maxed" : null;

    /// <summary>
    /// Rare relics never awaken. For others the limit comes from GetAscend, or is 1 without such a
    /// row, so a relic awakened once stops there; a missing next step ends it as well.
    /// </summary>
    private string WhyNoAwakening => data.GetArtifactData().rarity == VoidArtifactRarity.Rare ? "NoticeError_Artifact_NotWake_Rarity"
        : data.awakeLevel >= (data.GetAscend()?.MaxAwakeLevel ?? 1) || data.GetNextAwake() == null ? "NoticeError_Artifact_Arrived_Max_NowWake" : null;

    /// <summary>
    /// The caller works out the problem at the moment of the tap, so a change since the last
    /// drawing still counts.
    /// </summary>
    private static void Grow(string problem, System.Action open)
    {
        if (problem != null)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(problem));
        }
        else
        {
            open();
        }
    }

    private void RefreshUI()
    {
        // Without a table row there is nothing to draw from, and the window keeps what it showed
        // before.
        if (data.GetArtifactData() is not { } relic)
        {
            return;
        }

        unit.RefreshUI(data, 0, true);
        artifactNameLabel.Text = relic.LocalizedName();
        rarityLabel.Text = Texts.Get("Relic_" + relic.rarity);
        typeIcon.Sprite = Sprites.Get(TypeIconOf(relic.type));
        typeLabel.Text = Texts.Get("Relic_Kind_" + relic.type);
        levelLabel.Text = Texts.Format("UI_Level", $"{data.level}/{data.GetMaxLevel()}");
        ShowStars(starImage, data);
        data.GetAttrNum(out var life, out var damage);
        lifeNode.SetActive(life > 0);
        lifeAdditionLabel.Text = $"+{life}";
        attackNode.SetActive(damage > 0);
        attackAdditionLabel.Text = $"+{damage}";
        wakeAdditionLabel.GameObject.SetActive(data.awakeLevel > 0);
        // The ratio is a share of one: 0.15 is shown as 15, and a missing awakening row as 0.
        wakeAdditionLabel.Text = Texts.Format("Relic_Wake_Bonus", System.MathF.Round((data.GetAwakeConfig()?.AddAttrRatio ?? 0) * 100));
        // One line for each relic that might give way, which can be several when all places of the
        // kind are full.
        wornLabel.Text = string.Join('\n', Replaced(relic).Select(static worn =>
        {
            worn.GetAttrNum(out var life, out var damage);
            return Texts.Format("Relic_Worn_Gives", worn.GetArtifactData().LocalizedName(), life, damage);
        }));
        wornLabel.GameObject.SetActive(wornLabel.Text.Length > 0);
        var isFodder = relic.fodderType != VAFodderType.VAFodderTypeNormal;
        commonNode.SetActive(!isFodder);
        infoText.Text = relic.LocalizedDescription();
        ShowAffixes(affixes, data);
        ShowTalent(relic);
        ShowButtons(relic);
    }

    /// <summary>While a place is free it takes nobody's; of one kind only one is worn.</summary>
    private IEnumerable<VoidArtifactValue> Replaced(VoidArtifactData relic)
    {
        // Nothing gives way to a relic that is only looked at, that only feeds others, or that is
        // worn already.
        if (fromType == FromType.FromGacha || relic.fodderType != VAFodderType.VAFodderTypeNormal || data.CheckInEquip(out _))
        {
            return [];
        }

        var same = Save.voidArtifactOnBody.Values.Where(worn => worn.itemID == data.itemID).ToArray();
        // The same item comes first, even when another place is free, because it must give way in
        // any case. Otherwise a free place means no loss, and with none free all worn relics of
        // the kind are listed in the order of their places, since the player may pick any of them.
        return same.Length > 0 ? same
            : PortraitUIMobileArtifactBodySlot.GetEmptyVASlot(relic.type) >= 0 ? []
            : Save.voidArtifactOnBody.Where(worn => PortraitUIMobileArtifactBodySlot.TypeOf(worn.Key) == relic.type).OrderBy(static worn => worn.Key).Select(static worn => worn.Value);
    }

    /// <summary>Stars that are awake glow in another colour.</summary>
    /// <param name="onlyOwn">No places for those to come.</param>
    internal static void ShowStars(Image[] stars, VoidArtifactValue artifact, bool onlyOwn = false)
    {
        // What only gives stars to others never gains one.
        var most = artifact.GetArtifactData() is { fodderType: not VAFodderType.VAFodderTypeAscend } relic && GameConfig.VoidArtifactMaxStarNum.TryGetValue(relic.rarity, out var count) ? count : artifact.startNum;
        // With a maximum of 5, 2 stars and 1 awakening, five icons appear: two full, the first of
        // them orchid, and three empty. With onlyOwn just the two full ones remain.
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].GameObject.SetActive(i < (onlyOwn ? artifact.startNum : most));
            stars[i].Sprite = Sprites.Get(i < artifact.startNum ? "icons/level_full" : "icons/level_empty");
            stars[i].Color = i < artifact.awakeLevel ? Palette.Orchid : Color.White;
        }
    }

    /// <summary>What it does at each star; those that it does not have yet are dark.</summary>
    internal static void ShowAffixes(PortraitUIMobileWeaponUpgradeTextImagePair[] affixes, VoidArtifactValue artifact)
    {
        // Without an upgrade row no affix counts as reached, and all are shown locked.
        var reached = artifact.GetArtifactUpgrade()?.AffixLevel ?? 0;
        for (var i = 0; i < affixes.Length; i++)
        {
            // Affix levels count from 1 and rows from 0. With 2 reached, rows 0 and 1 are lit, and
            // row 2 names 3 as the star that unlocks it.
            var step = i < mostAffixes ? VoidArtifactDatabase.Instance.GetByLevel(artifact.GetArtifactData().DataId, i + 1) : null;
            affixes[i].GameObject.SetActive(step != null);
            if (step != null)
            {
                affixes[i].SetText(i < reached ? step.LocalizedAffixDesc() : Texts.Format("UI_Aside", step.LocalizedAffixDesc().RemoveHTMLTag(), Texts.Format("Notice_Artifact_Affix_To_Unlock", i + 1)));
                affixes[i].SetTextColor(Palette.Celadon, i < reached);
                affixes[i].Enable.Sprite = Sprites.Get(i < reached ? "icons/level_full" : "icons/lock");
            }
        }
    }

    private void ShowTalent(VoidArtifactData relic)
    {
        // targetRootTalent is read only when specifyTalent is set; a talent that is not found
        // hides the node just the same.
        var talent = relic.specifyTalent ? TalentDatabase.Instance.Get(relic.targetRootTalent) : null;
        upgradeTalentNode.SetActive(talent != null);
        if (talent != null)
        {
            heroIndex = PrefabDataPlayer.GetHeroIndexByTalent(relic.targetRootTalent);
            playerAvatar.Sprite = Sprites.Get(BrindlexConfig.Instance.heroAvatar[heroIndex]);
            talentImage.Sprite = Sprites.Get(talent.icon);
            talentLabel.Text = TalentTextOf(relic);

            // The window of the talent belongs to the hall.
            upgradeTalentNode.GetComponent<Button>().Interactable = Hall != null && showTalent;
        }
    }

    /// <summary>A grey button says what is missing.</summary>
    private void ShowButtons(VoidArtifactData relic)
    {
        var isWorn = data.CheckInEquip(out _);
        // A relic opened with FromGacha is treated as not the player's own here, even if it is.
        var isMine = fromType != FromType.FromGacha && IsOwned;
        var grows = isMine && relic.fodderType == VAFodderType.VAFodderTypeNormal;
        takeOffNode.SetActive(isMine && isWorn);
        // Unlike the others this button has no grey state: it vanishes once levels are blocked.
        fodderBtn.SetActive(grows && WhyNoLevel == null);
        // Grey under the same condition on which Equip refuses first, that no place of the kind is
        // open.
        Show(equipNode, grows && !isWorn, FirstOf(relic.type) < 0, PortraitUIMobileAgentDetailPanel.GetArtifactEquipRedDotNum);
        Show(upgradeBtn, grows, WhyNoLevel != null, PortraitUIMobileAgentDetailPanel.GetArtifactLevelUpRedDotNum);
        Show(stepUpBtn, grows, WhyNoStar != null, PortraitUIMobileAgentDetailPanel.GetArtifactUpgradeRedDotNum);
        Show(awakeBtn, grows, WhyNoAwakening != null, PortraitUIMobileAgentDetailPanel.GetArtifactAwakeRedDotNum);

        // Keys begin at what is done with it, or at the way out.
        (upgradeBtn.button.First, closeBtn.First) = (isWorn, !grows);

        void Show(PortraitUIMobileGrayButton button, bool isShown, bool isGray, System.Func<int, int> countBadge)
        {
            button.GameObject.SetActive(isShown);
            button.SetGray(isGray);
            // The badge is counted only for a button that is shown, as the second half is skipped
            // otherwise.
            button.hintObj.SetActive(isShown && countBadge(data.id) > 0);
        }
    }
}

/// <summary>Where the window of a relic was opened from.</summary>
public enum FromType
{
    /// <summary>
    /// Being 0, it is also what fromType holds before SetData, as with ShowSample; ownership alone
    /// then decides about the buttons.
    /// </summary>
    FromSlotCanEquip = 0,

    /// <summary>It is only to be looked at.</summary>
    FromGacha = 2,
}
