using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A place for a relic that all agents wear: its kind is fixed, and the account's level opens it.</summary>
public sealed class PortraitUIMobileArtifactBodySlot : Component
{
    public PortraitUIMobileUnitDisplay unit;
    public GameObject emptyNode;
    public Image typeIcon;
    public GameObject lockedNode;
    public Label unlockLabel;

    /// <summary>Small, and answers no tap.</summary>
    public bool onlyDisplay;

    /// <summary>Calls for a tap while a relic waits for its place.</summary>
    [Optional] public GameObject replaceEffectNode;

    /// <summary>A relic waits that would fit.</summary>
    [Optional] public UIMobileRedDotButton emptyBadge;

    /// <summary>The one worn here could be better.</summary>
    [Optional] public UIMobileRedDotButton wornBadge;

    private int index;
    private VoidArtifactValue readyData;

    /// <summary>A relic waits for this place.</summary>
    public bool IsReady => readyData != null;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public static VoidArtifactType TypeOf(int slot) => (VoidArtifactType)HeroCommonConfigManager.Instance.GetItem(1).VoidArtifactSlotType[slot];

    public static int OpenSlots => AccountLevelManager.Instance.GetItem(Save.accountLevel.Value?.level ?? 1)?.MaxVoidArtifact ?? 0;

    /// <summary>The first free place for that kind; -1 when there is none.</summary>
    public static int GetEmptyVASlot(VoidArtifactType type)
    {
        for (var slot = 0; slot < OpenSlots; slot++)
        {
            if (TypeOf(slot) == type && !Save.voidArtifactOnBody.ContainsKey(slot))
            {
                return slot;
            }
        }

        return -1;
    }

    /// <summary>1 for an open place that stays empty although a relic would fit.</summary>
    public static int GetRedDotNum(int slot) => slot < OpenSlots && !Save.voidArtifactOnBody.ContainsKey(slot)
        && Save.voidArtifactInBag.Any(one => one.Value.GetArtifactData() is { fodderType: VAFodderType.VAFodderTypeNormal } data && data.type == TypeOf(slot) && Save.voidArtifactOnBody.All(worn => worn.Value.itemID != one.Value.itemID)) ? 1 : 0;

    public void RefreshUI(int slot)
    {
        index = slot;
        OnReady(null);
        var isOpen = slot < OpenSlots;
        var worn = Save.voidArtifactOnBody.TryGetValue(slot, out var relic) ? relic : null;
        unit.GameObject.SetActive(worn != null);
        if (worn != null)
        {
            unit.RefreshUI(worn, 0, onlyDisplay, () => ShowArtifactDetail(worn));
            unit.ShowLetters(!onlyDisplay);
            if (slot == 0 && !onlyDisplay)
            {
                PortraitMainMenuTutorialStep.Announce(new() { stepType = TutorialStepType.VAEquip, tutorialIndex = 1, alwaysRefresh = true }, unit.GameObject);
            }
        }

        emptyNode.SetActive(worn == null && isOpen);
        typeIcon.Sprite = Sprites.Get(PortraitUIMobileArtifactDetailPanel.TypeIconOf(TypeOf(slot)));
        lockedNode.SetActive(!isOpen);
        unlockLabel.Text = isOpen ? "" : Texts.Format("UI_Common_Unit_X_AccountLevelUnlock", LevelOf(slot));
        emptyBadge?.Wear(slot);
        wornBadge?.Wear(slot);
    }

    /// <summary>Offers itself to a relic that finds no free place; none ends the offer.</summary>
    public void OnReady(VoidArtifactValue offered)
    {
        var fits = offered?.GetArtifactData()?.type == TypeOf(index) && index < OpenSlots && Save.voidArtifactOnBody.ContainsKey(index);
        readyData = fits ? offered : null;
        replaceEffectNode?.SetActive(fits);
    }

    /// <summary>Shows what would fit. With keys it is chosen also where a relic lies on it.</summary>
    public void Choose()
    {
        if (Save.voidArtifactOnBody.TryGetValue(index, out var worn))
        {
            ShowArtifactDetail(worn);
        }
        else if (index < OpenSlots)
        {
            GameObject.GetComponentInParent<PortraitUIMobileAgentDetailPanel>().SwichType(TypeOf(index));
            if (GetRedDotNum(index) > 0)
            {
                UIManager.Instance.commonHint.ShowHint(Texts.Get("Relic_Choose_Below"));
            }
        }
    }

    private static int LevelOf(int slot) => AccountLevelManager.Instance.GetAllItem().Find(row => row.MaxVoidArtifact > slot)?.Level ?? 0;

    private void ShowArtifactDetail(VoidArtifactValue worn)
    {
        if (readyData == null)
        {
            PortailtHallUIManager.instance?.ShowArtifactDetailPanel(worn);
        }
        else if (worn.itemID != readyData.itemID && Save.voidArtifactOnBody.Any(other => other.Value.itemID == readyData.itemID))
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Cannot_Equip_SameVA"));
        }
        else
        {
            ArtifactRequests.Equip(readyData, index, GameObject.GetComponentInParent<PortraitUIMobileAgentDetailPanel>().OnWindowRefresh);
        }
    }
}
