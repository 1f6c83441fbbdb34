using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace GameLogic;

// What the player owns, by item id. Cassettes and diamonds have places of their own.
public sealed partial class PlayerSaveData
{
    [JsonIgnore]
    public int SuperEnergy
    {
        get => GetItemNum(GameConfig.Item_Material_SuperEnergy);
        set => SetItemNum(GameConfig.Item_Material_SuperEnergy, value);
    }

    [JsonIgnore]
    public int DustCoin
    {
        get => GetItemNum(GameConfig.Item_Material_DustCoin_ID);
        set => SetItemNum(GameConfig.Item_Material_DustCoin_ID, value);
    }

    [JsonIgnore]
    public int DustCoinSmall
    {
        get => GetItemNum(GameConfig.Item_Material_DustCoin_Small_ID);
        set => SetItemNum(GameConfig.Item_Material_DustCoin_Small_ID, value);
    }

    [JsonIgnore]
    public int ChipRefreshGear
    {
        get => GetItemNum(GameConfig.Item_Chip_Refresh_Gear);
        set => SetItemNum(GameConfig.Item_Chip_Refresh_Gear, value);
    }

    [JsonIgnore]
    public int ReliveCoin
    {
        get => GetItemNum(GameConfig.Item_Relive_Coin);
        set => SetItemNum(GameConfig.Item_Relive_Coin, value);
    }

    public int GetItemNum(int item) => item switch
    {
        GameConfig.Item_Material_Cassette_ID => cassette.Value,
        GameConfig.Item_Material_Diamond_ID => diamond.Value,
        _ => items.GetValueOrDefault(item),
    };

    /// <summary>Only the server changes diamonds.</summary>
    public void SetItemNum(int item, int count)
    {
        if (item == GameConfig.Item_Material_Cassette_ID)
        {
            cassette.Value = count;
        }
        else
        {
            items[item] = count;
        }
    }

    public bool NoEnoughDiamond(int price) => diamond.Value < price;

    public void SetLastSelectIndex(int hero)
    {
        lastSelectIndex = hero;
        SaveManager.SaveAllData(this, true);
    }

    public void SetCommonUpgradeLevelByID(int id, int level)
    {
        commonUpgradeLevelMap[id] = level;
        UnlockManager.Instance.OnCommonUpgradeUpdate(GameManager.Instance.GetLocalPlayer());
    }

    /// <summary>Chests are not kept yet: there are none, and no place for one.</summary>
    public static int HaveChestNum() => 0;

    public static int GetEmptyChestSlotIndex() => -1;

    public void ResetTodayGain() => todayGainCassette = todayGainDiamond = todayGainWeaponUnlock = todayGainChipUpgrade = 0;

    public void ClearInitialSupplyData()
    {
        initialSupplyMap = [];
        continueGameData?.supplyCacheData.Clear();
    }

    /// <summary>After the record was made or read.</summary>
    public void InitializeStatAndAchievement()
    {
        statData.Initialize();
        teammateStatData.Initialize();

        // Most chips come in the hall: from the lab, or with the news of a floor that was passed.
        statData.upgradecardLevel.Subscribe(static () => UnlockManager.Instance.OnUpgradeCardUnlock(GameManager.Instance.GetLocalPlayer()));
    }
}
