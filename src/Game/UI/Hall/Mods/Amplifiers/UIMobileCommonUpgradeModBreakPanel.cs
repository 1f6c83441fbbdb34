using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Lays out what could break the highest level of an amplifier: other mods, and dust.</summary>
public sealed class UIMobileCommonUpgradeModBreakPanel : UIWindowBase, ISampled
{
    private static readonly int[] dustCoinID = [GameConfig.Item_Material_DustCoin_Small_ID, GameConfig.Item_Material_DustCoin_ID];

    public AmplifierHead head;
    public ModBonus bonus;

    /// <summary>The places of the mods that are chosen.</summary>
    public UIMobileCommonUpgradeModBreakSlot[] modSlotInSelectBar;

    /// <summary>The dust that is chosen, of all that there is.</summary>
    public ValueBar energyBar;
    public Label energyLabel;
    public ScrollList gridView;

    private UIMobileCommonUpgradeModBreakGridViewCellData[] allCellData = [];

    public void Show(ModValue currentMod)
    {
        head.Show(currentMod);
        bonus.Show(currentMod);
        allCellData =
        [
            .. dustCoinID.Select(static coin => new UIMobileCommonUpgradeModBreakGridViewCellData { dustCoinItemID = coin }).Where(static coin => coin.DustCoinStorageNum > 0),
            .. PortraitUIMobileModListPanel.Sorted(PlayerSaveData.Current.commonUpgradeMod.Values, -1).Where(mod => mod.id != currentMod.id)
                .Select(static mod => new UIMobileCommonUpgradeModBreakGridViewCellData { modValue = mod }),
        ];
        foreach (var place in modSlotInSelectBar)
        {
            place.RefreshDisplayInSelectSlot(null, TakeBack);
        }

        RefreshGrid();
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample()
    {
        PlayerSaveData.Current.SetItemNum(GameConfig.Item_Material_DustCoin_ID, 5);
        Show(new ModValue { id = 1, itemID = 250102, level = 3 });
        allCellData[0].SelectNum = 2;
        RefreshGrid();
    }

    /// <summary>A mod of the bar goes back to the bag.</summary>
    private void TakeBack(UIMobileCommonUpgradeModBreakSlot place)
    {
        if (System.Array.Find(allCellData, cell => cell.modValue?.id == place.CurrentModValue.id) is { } found)
        {
            place.RefreshDisplayInSelectSlot(null, TakeBack);
            found.SelectNum = 0;
            RefreshGrid();
        }
    }

    private void RefreshGrid()
    {
        var dust = allCellData.Sum(static cell => cell.SelectNum * cell.DustCoinToDustRatio);
        (energyBar.Max, energyBar.Value) = (System.Math.Max(1, allCellData.Sum(static cell => cell.DustCoinStorageNum * cell.DustCoinToDustRatio)), dust);
        energyLabel.Text = StringPool.GetCachedString(dust);
        gridView.Show(allCellData.Length, (cell, index) => cell.GetComponent<UIMobileCommonUpgradeModBreakGridViewSlot>().UpdateContent(allCellData[index]), true);
    }
}

/// <summary>Something that could be used up: a mod, or one kind of dust.</summary>
public sealed class UIMobileCommonUpgradeModBreakGridViewCellData
{
    public int dustCoinItemID;
    public ModValue modValue;

    public bool IsDustCoin => modValue == null;

    /// <summary>So many of it are chosen.</summary>
    public int SelectNum { get; set; }

    public int DustCoinToDustRatio => IsDustCoin ? ItemManager.Instance.GetItem(dustCoinItemID).TargetID2 : 0;

    public int DustCoinStorageNum => IsDustCoin ? PlayerSaveData.Current.GetItemNum(dustCoinItemID) : 0;
}
