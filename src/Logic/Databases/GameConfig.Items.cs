/*
 * Ties rules in code to rows of the tables by fixed ids, so a row that is renumbered there must be
 * renumbered here too. Ref names the table or database in which an id is looked up, and an id has
 * meaning only together with it: 100001 is an item in one place and a gacha pool in another.
 * VoidChunk and ItemIDSliveryNum list the same five ids, so a new piece has to be entered in both.
 */
using Brindlex.Table;
using ItemRow = Brindlex.Table.Item;

namespace GameLogic;

/// <summary>Ids of items and assets that rules of the game name.</summary>
public partial class GameConfig
{
    [Ref(typeof(AssetDatabase))] public const int AssetDatabase_EnergyID = 300002;
    [Ref(typeof(AssetDatabase))] public const int AssetDatabase_HeartID = 28;
    [Ref(typeof(ItemRow))] public const int Item_Material_Cassette_ID = 100001;
    [Ref(typeof(ItemRow))] public const int Item_Material_Diamond_ID = 100002;
    [Ref(typeof(ItemRow))] public const int Item_Material_SuperEnergy = 200005;
    [Ref(typeof(ItemRow))] public const int Item_Material_DustCoin_ID = 200006;
    [Ref(typeof(ItemRow))] public const int Item_Material_MineUAV_ID = 200013;
    [Ref(typeof(ItemRow))] public const int Item_Staminna = 200014;
    [Ref(typeof(ItemRow))] public const int Item_Material_DustCoin_Small_ID = 200015;
    [Ref(typeof(ItemRow))] public const int Item_Chip_Refresh_Gear = 200016;
    [Ref(typeof(ItemRow))] public const int Item_Relive_Coin = 200017;
    [Ref(typeof(ItemRow))] public const int Item_MaterialNormalScroll = 200026;
    [Ref(typeof(ItemRow))] public const int Item_MaterialFodderScroll = 200027;
    [Ref(typeof(ItemRow))] public const int Item_Feat = 200039;
    /// <summary>
    /// A plain amount and no id, hence without Ref.
    /// </summary>
    public const int Max_EnergyNum = 4500;

    // Offers and functions of the hall
    [Ref(typeof(GachaPoolConfig))] public const int Gacha_Normal = 100001;
    [Ref(typeof(GachaPoolConfig))] public const int Gacha_Fodder = 100002;
    [Ref(typeof(GachaPoolConfig))] public const int Gacha_Tutorial = 100003;
    [Ref(typeof(ShopCategory))] public const int NewGiftCategory = 1001;
    /// <summary>
    /// Equal to NewGiftCategory by number only; this one is a row of ShopItem, the other of
    /// ShopCategory, and either can change alone.
    /// </summary>
    [Ref(typeof(ShopItem))] public const int NewGiftID = 1001;
    [Ref(typeof(ShopCategory))] public const int StaminnaCategoryID = 2001;
    public const int ForeverVipCardId = 4;

    /// <summary>How often a step of the tutorial is reported again before the player is asked.</summary>
    public const int TutorialReconnectCount = 3;

    /// <summary>
    /// Readonly keeps the array from being replaced, not its elements from being changed; all
    /// callers share this one array.
    /// </summary>
    [Ref(typeof(ItemRow))] public static readonly int[] Item_Exp_List = [200021, 200022, 200023, 200024, 200025];

    /// <summary>Pieces of artifacts, the plainest first.</summary>
    [Ref(typeof(ItemRow))] public static readonly int[] VoidChunk = [200028, 200029, 200030, 200031, 200032];

    /// <summary>What a piece of an artifact counts.</summary>
    public static readonly Dictionary<int, int> ItemIDSliveryNum = new() { [200028] = 1, [200029] = 2, [200030] = 3, [200031] = 4, [200032] = 5 };
}
