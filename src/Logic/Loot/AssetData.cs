namespace GameLogic;

/// <summary>Where a piece of loot lies; it also decides how near a player must come.</summary>
public enum EAssetSpawnType
{
    Normal = 0,
    Chest = 1,
    Vendor = 2,
    Desk = 3,
    InitialBooth = 4,
}

/// <summary>One thing that can be found: a weapon, an item, a bomb kind, a heart, a coin.</summary>
public class AssetData : DungeonUnitData, IDatabaseItem
{
    /// <summary>Seconds after which it vanishes from the floor; 0 or less: never.</summary>
    public FP destroyDelay = -1;

    /// <summary>The stronger versions of a root entry, level 2 first.</summary>
    [Ref(typeof(AssetDatabase))] public int[] upgrade;

    public bool locked;
    public bool onlyForMultiplay;
    public bool showInHandbook = true;
    [Ref(typeof(AssetTagDatabase))] public int[] tags = [];
    public DungeonItemData data;

    [NotAuthored] public EAssetSpawnType spawnType;

    public string FromLocation1 { get; set; }
    public string FromLocation2 { get; set; }
    public int PreLevelAssetID { get; set; }
    public int NextLevelAssetID { get; set; }
    public int UpgradeIndex { get; set; }
    public int RootAssetID { get; set; }
    public WeaponSaveData WeaponPrepareSaveData { get; set; }
    public virtual int DataId { get; set; }
    public bool CannotSell { get; set; }
    public bool IsBossDrop { get; set; }
    public bool IsInitialAsset { get; set; }

    public bool HasUpgrade => upgrade is { Length: > 0 };

    /// <summary>Of a root entry, at any of its levels: once the lab has raised a weapon, the lower ones are found no more.</summary>
    public bool IsIn(ICollection<int> used) => used.Contains(DataId) || Array.Exists(upgrade ?? [], used.Contains);

    /// <summary>Drop lists choose among these; a weapon's stronger versions follow from its root.</summary>
    public bool IsRootAsset => data is not WeaponData || HasUpgrade;

    public bool CanBeDecompose => data.CanBeDecompose && spawnType != EAssetSpawnType.Vendor && !CannotSell;

    public bool ContainTag(int tagID) => tagID > 0 && Array.IndexOf(tags, tagID) >= 0;

    public bool ContainTag(int[] dropTag)
    {
        foreach (var tag in dropTag ?? [])
        {
            if (ContainTag(tag))
            {
                return true;
            }
        }

        return false;
    }

    public bool ContainTagType(AssetType type) => Array.Exists(tags, id => AssetTagDatabase.Instance.Get(id)?.assetType == type);

    public void ResetDataWhenPickUp()
    {
        IsBossDrop = false;
        IsInitialAsset = false;
        spawnType = EAssetSpawnType.Normal;
    }

    public override DungeonUnitData Clone()
    {
        var copy = (AssetData)MemberwiseClone();
        copy.data = data?.Clone();
        return copy;
    }

    /// <summary>Lays this copy on the floor.</summary>
    public AssetUnit CreateAssetUnit(LSVector2 pos, Scene scene, WeaponUpgradeRateData upgradeData, string fromLocation1, string fromLocation2)
    {
        FromLocation1 = fromLocation1;
        FromLocation2 = fromLocation2;
        var unit = CreateEntity<AssetUnit>(pos, scene);
        scene.allAssetUnit.Add(unit);
        var game = GameManager.Instance;
        unit.SellCooldown = game.IsOnlineMultiPlayer || game.IsLocalMultiPlay ? sharedSellCooldown : FP.Zero;
        unit.Lucky = game.GetLucky();
        unit.WeaponUpgradeData = upgradeData;
        return unit;
    }

    public Equip CreateEquip() => CreateEquip<Equip>();

    public T CreateEquip<T>() where T : Equip
    {
        if (data is not EquipData equipData || DataFactory.Create<T>(equipData) is not { } equip)
        {
            return null;
        }

        equip.assetData = this;
        equip.ReadConfig(equipData);
        return equip;
    }

    public Item CreateItem()
    {
        var item = data is ItemData ? DataFactory.Create<Item>(data) : null;
        item?.ReadAsset(this);
        return item;
    }

    public BombMod CreateBombMod()
    {
        var mod = data is BombModData ? DataFactory.Create<BombMod>(data) : null;
        if (mod != null)
        {
            mod.assetData = this;
        }

        return mod;
    }

    /// <summary>Seconds in which loot cannot be sold while others may want it.</summary>
    private static readonly FP sharedSellCooldown = 5;
}

public enum AssetType
{
    None = 0,
    Weapon = 1,
    Item = 2,
}

public class AssetTagData : IDatabaseItem
{
    public string prefix;
    public string name;
    public AssetType assetType;

    public virtual int DataId { get; set; }
}

/// <summary>How far one player has raised each asset.</summary>
public class AssetLevelData
{
    public OptimizedSortedDictionary<int, int> levels = new();

    public bool IsUnlock(int id) => levels.TryGetValue(id, out var level) && level > 0;

    public List<int> GetUnlockIDs() => levels.Keys.FindAll(IsUnlock);
}
