using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using ModType = GameLogic.ModType;

namespace Brindlex.UI;

/// <summary>A slot of an agent for a mod: its kind is fixed, and the agent's level opens it.</summary>
public sealed class PortraitUIMobileModSlot : Component
{
    public PortraitUIMobileUnitDisplay unitDisplay;
    public GameObject emptyNode;
    public Image slotBG;
    public GameObject lockObj;
    public Label unlockText;

    /// <summary>Calls for a tap while a mod waits for its place.</summary>
    public GameObject readyNode;

    /// <summary>The mod could grow, and was not looked at yet.</summary>
    public GameObject hintObj;

    private readonly HashSet<int> clicked = [];
    private int index;
    private int unlockLevel;
    private ModValue modValue;
    private ModValue readyData;

    /// <summary>A mod waits for this place.</summary>
    public bool IsReady => readyData != null;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public ModType ModType { get; private set; }

    private PortraitUIMobileAgentDetailPanel Hub => GameObject.GetComponentInParent<PortraitUIMobileAgentDetailPanel>();

    /// <summary>The highest level first, then the most brands; the rest keeps kinds together.</summary>
    public static int CompareDESC(ModValue x, ModValue y)
    {
        var (a, b) = (x.GetModData(), y.GetModData());
        return (y.level, y.brands?.Count ?? 0, b?.modType ?? 0, b?.enhanceType ?? 0, y.itemID, y.id).CompareTo((x.level, x.brands?.Count ?? 0, a?.modType ?? 0, a?.enhanceType ?? 0, x.itemID, x.id));
    }

    /// <summary>1 while the mod in a slot could grow, or one of the bag could fill it.</summary>
    public static int GetRedDotNum(int hero, int slot) =>
        Save.IsModSlotUnlock(hero, slot) && (ModRequests.InSlot(hero, slot) is { } mod ? CanUpgrade(mod) : CanFill(PrefabDataPlayer.GetPlayerData(hero).commonUpgradeMod[slot])) ? 1 : 0;

    /// <summary>There are enough others like it in the bag, and enough cassettes.</summary>
    public static bool CanUpgrade(ModValue mod) => mod.GetModData() != null && mod.GetNextModUpgradeConfig(out var next) && Save.cassette.Value >= next.UpgradeCostCassette
        && Save.commonUpgradeMod.Count(other => other.Key != mod.id && other.Value.Equal(mod)) >= next.UpgradeCostModNum;

    private static bool CanFill(ModType slotType) => Save.commonUpgradeMod.Any(kept => kept.Value.GetModData()?.modType == slotType);

    public void RefreshDisplay(int slot, ModType slotType, ModValue currentMod, bool locked)
    {
        (index, ModType, modValue) = (slot, slotType, currentMod);
        unlockLevel = HeroLevelManager.Instance.GetAllItem().Find(row => row.AvailableModSlotNum == slot + 1)?.Level ?? 0;
        slotBG.Sprite = Sprites.Get(PortraitUIMobileArtifactDetailPanel.TypeIconOf((VoidArtifactType)slotType));
        lockObj.SetActive(locked);
        unlockText.Text = locked ? Texts.Format("Notice_XLevelUnlock", unlockLevel) : "";
        emptyNode.SetActive(!locked && currentMod == null);
        unitDisplay.GameObject.SetActive(currentMod != null);
        if (currentMod != null)
        {
            unitDisplay.RefreshUI(currentMod, 0, false, OnClick);
        }

        hintObj.SetActive(!locked && currentMod != null && !clicked.Contains(currentMod.id) && CanUpgrade(currentMod));
    }

    /// <summary>Offers itself to a mod that waits for its place; none ends the offer.</summary>
    public void OnReady(ModValue offered)
    {
        var fits = offered?.GetModData()?.modType == ModType && !lockObj.ActiveSelf;
        readyData = fits ? offered : null;
        readyNode.SetActive(fits);
    }

    public void OnClick()
    {
        if (lockObj.ActiveSelf)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Format("Notice_Active_Previous_ModSlot_To_Unlock", unlockLevel));
        }
        else if (readyData != null)
        {
            var hub = Hub;
            ModRequests.Equip(hub.CurrentHeroIndex, index, readyData.id, hub.OnWindowRefresh);
        }
        else if (modValue != null)
        {
            clicked.Add(modValue.id);
            hintObj.SetActive(false);
            PortailtHallUIManager.instance?.ShowModDetail(modValue, true);
        }
    }
}
