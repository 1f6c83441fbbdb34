using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All about one relic, and what can be done with it.</summary>
public sealed class PortraitUIMobileArtifactDetailPanel : UIWindowBase, ISampled
{
    private const int mostAffixes = 6;
    private static readonly string[] typeIcons = ["icons/sword", "icons/shield", "icons/eye", "icons/orbit"];

    public PortraitUIMobileUnitDisplay unit;
    public Label artifactNameLabel;
    public Label rarityLabel;
    public Image typeIcon;
    public Label levelLabel;
    public Image[] starImage;
    public Label lifeAdditionLabel;
    public Label attackAdditionLabel;
    public PortraitUIMobileWeaponUpgradeTextImagePair[] affixes;

    public GameObject equipNode;
    public GameObject takeOffNode;
    public GameObject upgradeBtn;
    public GameObject stepUpBtn;
    public GameObject awakeBtn;

    // What could be done at once
    public GameObject equipHint;
    public GameObject levelUpHint;
    public GameObject upgradeHint;
    public GameObject awakeHint;

    private VoidArtifactValue data;
    private int index = -1;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    private bool IsOwned => data.CheckInEquip(out _) || Save.voidArtifactInBag.ContainsKey(data.id);

    public static string TypeIconOf(VoidArtifactType type) => typeIcons[(int)type];

    /// <param name="slot">Where it goes when it is put on; -1 for the first place that is free.</param>
    public void SetData(VoidArtifactValue artifact, int slot) => (data, index) = (artifact, slot);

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
        data = Save.voidArtifactInBag.TryGetValue(data.id, out var kept) ? kept
            : data.CheckInEquip(out var slot) ? Save.voidArtifactOnBody[slot] : data;
        RefreshUI();
    }

    public void Equip()
    {
        var type = data.GetArtifactData().type;
        var same = Save.voidArtifactOnBody.Where(worn => worn.Value.itemID == data.itemID).Select(static worn => worn.Key).DefaultIfEmpty(-1).First();

        // A second one of its kind takes the place of the first.
        var slot = same >= 0 ? same : index >= 0 && PortraitUIMobileArtifactBodySlot.TypeOf(index) == type ? index : PortraitUIMobileArtifactBodySlot.GetEmptyVASlot(type);
        if (FirstOf(type) < 0)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_TheTypeSlot_NotUnlocked"));
        }
        else if (slot >= 0)
        {
            PortraitUIMobileArtifactListPanel.Equip(data, slot, Close);
        }
        else
        {
            Close();
            Hall.ShowAgentDetail(1);
            Hall.GetWindow<PortraitUIMobileAgentDetailPanel>()?.OfferArtifactSlots(data);
        }
    }

    public void UnEquip()
    {
        if (data.CheckInEquip(out var slot))
        {
            ServiceNetworkManager.Instance.Service.UnEquipVoidArtifactAsync(new PlayerRequestUnEquipVoidArtifact { slotIndex = slot }, (head, reply) =>
            {
                if (head.Errno == 0)
                {
                    Save.voidArtifactInBag.CopyFrom(reply.voidArtifactInBag);
                    Save.voidArtifactOnBody.CopyFrom(reply.voidArtifactOnBody);
                    Close();
                }
            });
        }
    }

    public void LevelUp() => Hall.ShowArtifactLevelStepUpPanel(data, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp);

    public void StepUp()
    {
        if (VoidArtifactAscendManager.Instance.GetItem(data.startNum + 1, data.GetArtifactData().rarity) == null)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Artifact_StarNum_Maxed"));
        }
        else if (!data.CanStepUp())
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Format("NoticeError_Artifact_Level_First", data.GetMaxLevel()));
        }
        else
        {
            Hall.ShowArtifactLevelStepUpPanel(data, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.StepUp);
        }
    }

    public void AwakeUp()
    {
        if (data.GetArtifactData().rarity == VoidArtifactRarity.Rare)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Artifact_NotWake_Rarity"));
        }
        else if (data.awakeLevel >= (data.GetAscend()?.MaxAwakeLevel ?? 1) || data.GetNextAwake() == null)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Artifact_Awake_Maxed"));
        }
        else
        {
            Hall.ShowArtifactLevelStepUpPanel(data, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.AwakeUp);
        }
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample()
    {
        data = new VoidArtifactValue { id = 1, itemID = 240301, level = 7, startNum = 2, awakeLevel = 1 };
        RefreshUI();
    }

    private static int FirstOf(VoidArtifactType type) =>
        Enumerable.Range(0, PortraitUIMobileArtifactBodySlot.OpenSlots).Where(slot => PortraitUIMobileArtifactBodySlot.TypeOf(slot) == type).DefaultIfEmpty(-1).First();

    private void RefreshUI()
    {
        if (data.GetArtifactData() is not { } relic)
        {
            return;
        }

        unit.RefreshUI(data, 0, true);
        artifactNameLabel.Text = relic.LocalizedName();
        rarityLabel.Text = Texts.Get("Relic_" + relic.rarity);
        typeIcon.Sprite = Sprites.Get(TypeIconOf(relic.type));
        levelLabel.Text = $"{Texts.Format("UI_Level", data.level)}/{data.GetMaxLevel()}";
        ShowStars(starImage, data);
        data.GetAttrNum(out var life, out var damage);
        lifeAdditionLabel.Text = $"+{life}";
        attackAdditionLabel.Text = $"+{damage}";
        ShowAffixes(relic);
        ShowButtons(relic);
    }

    /// <summary>Stars that are awake glow in another colour.</summary>
    internal static void ShowStars(Image[] stars, VoidArtifactValue artifact)
    {
        var most = artifact.GetArtifactData() is { } relic && GameConfig.VoidArtifactMaxStarNum.TryGetValue(relic.rarity, out var count) ? count : 1;
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].GameObject.SetActive(i < most);
            stars[i].Sprite = Sprites.Get(i < artifact.startNum ? "icons/level_full" : "icons/level_empty");
            stars[i].Color = i < artifact.awakeLevel ? Palette.Orchid : Color.White;
        }
    }

    /// <summary>Those of stars that it does not have yet are dark.</summary>
    private void ShowAffixes(VoidArtifactData relic)
    {
        var reached = data.GetArtifactUpgrade()?.AffixLevel ?? 0;
        for (var i = 0; i < affixes.Length; i++)
        {
            var step = i < mostAffixes ? VoidArtifactDatabase.Instance.GetByLevel(relic.DataId, i + 1) : null;
            affixes[i].GameObject.SetActive(step != null);
            if (step != null)
            {
                affixes[i].SetText(step.LocalizedAffixDesc());
                affixes[i].SetTextColor(Palette.Celadon, i < reached);
                affixes[i].Enable.Sprite = Sprites.Get(i < reached ? "icons/level_full" : "icons/lock");
            }
        }
    }

    private void ShowButtons(VoidArtifactData relic)
    {
        var isWorn = data.CheckInEquip(out _);
        var grows = IsOwned && relic.fodderType == VAFodderType.VAFodderTypeNormal;
        equipNode.SetActive(grows && !isWorn);
        takeOffNode.SetActive(isWorn);
        upgradeBtn.SetActive(grows && data.level < data.GetMaxLevel());
        stepUpBtn.SetActive(grows && data.level >= data.GetMaxLevel());
        awakeBtn.SetActive(grows && relic.rarity != VoidArtifactRarity.Rare);
        equipHint.SetActive(PortraitUIMobileAgentDetailPanel.GetArtifactEquipRedDotNum(data.id) > 0);
        levelUpHint.SetActive(PortraitUIMobileAgentDetailPanel.GetArtifactLevelUpRedDotNum(data.id) > 0);
        upgradeHint.SetActive(PortraitUIMobileAgentDetailPanel.GetArtifactUpgradeRedDotNum(data.id) > 0);
        awakeHint.SetActive(PortraitUIMobileAgentDetailPanel.GetArtifactAwakeRedDotNum(data.id) > 0);
    }
}
