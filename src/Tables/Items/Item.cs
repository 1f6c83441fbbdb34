using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Kind of an item; it decides what <see cref="Item.TargetID"/> refers to.</summary>
public enum ItemType
{
    Cassette = 0,
    Diamond = 1,

    /// <summary>Target: a weapon, as an entry of the asset database.</summary>
    WeaponTrial = 2,

    /// <summary>Target: the root upgrade card of a chip.</summary>
    ChipUpgrade = 3,

    /// <summary>Target: a weapon, as an entry of the asset database.</summary>
    WeaponUnlock = 4,

    /// <summary>Target: the hero's index; second target: its level.</summary>
    HeroUnlock = 5,
    DiamondChest = 6,

    /// <summary>Target: a mod.</summary>
    ItemTypeMod = 7,

    /// <summary>Target: a weapon, as an entry of the asset database.</summary>
    WeaponUpgrade = 8,

    /// <summary>Target: an entry of the asset database.</summary>
    Stamina = 9,
    Common = 10,

    /// <summary>Target: a void artifact.</summary>
    VA = 11,

    /// <summary>Target: a row of <see cref="ItemPackage"/>.</summary>
    Package = 12,

    /// <summary>Target: an item of type <see cref="ItemTypeMod"/>; second target: the mod's level.</summary>
    ItemTypeModExChange = 13,

    /// <summary>Target: an item of type <see cref="VA"/>; second and third target: the artifact's stars and level.</summary>
    VAExChange = 14,

    /// <summary>Target: an item of type <see cref="VA"/>, or -1 for a fragment of any artifact.</summary>
    VAFragment = 15,
    ActivityBattlePassCoin = 16,
}

/// <summary>A thing a player can own or be given.</summary>
[Table(nameof(ID))]
public partial class Item
{
    public int ID { get; set; }
    public string NameKey { get; set; }
    public string DescKey { get; set; }
    public ItemType Type { get; set; }

    /// <summary>Most of this item a player can hold; below 1 there is no limit.</summary>
    public int MaxStackNum { get; set; }

    public Rarity DisplayRarity { get; set; }
    public int DisplayOrder { get; set; }

    /// <summary>What the item stands for, by its type.</summary>
    public int TargetID { get; set; }

    public int TargetID2 { get; set; }
    public int TargetID3 { get; set; }
    public int RecycleDiamond { get; set; }

    public string Name => TableLocalization.Get(NameKey);

    public string Desc => TableLocalization.Get(DescKey);
}

/// <summary>Contents of a package item.</summary>
[Table(nameof(ID))]
public partial class ItemPackage
{
    public int ID { get; set; }
    public string Name { get; set; }
    [RefersTo(typeof(Item))] public List<int> Items { get; set; }

    /// <summary>Amount of each entry of the items.</summary>
    [OneForEach(nameof(Items))] public List<int> ItemNumber { get; set; }
}
