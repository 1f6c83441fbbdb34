namespace GameLogic;

/// <summary>Ids of items and assets that rules of the game name.</summary>
public partial class GameConfig
{
    public const int AssetDatabase_EnergyID = 300002;
    public const int AssetDatabase_HeartID = 28;
    public const int Item_Material_Cassette_ID = 100001;
    public const int Item_Material_Diamond_ID = 100002;
    public const int Item_Material_SuperEnergy = 200005;
    public const int Item_Material_DustCoin_ID = 200006;
    public const int Item_Material_MineUAV_ID = 200013;
    public const int Item_Staminna = 200014;
    public const int Item_Material_DustCoin_Small_ID = 200015;
    public const int Item_Chip_Refresh_Gear = 200016;
    public const int Item_Relive_Coin = 200017;
    public const int Item_MaterialNormalScroll = 200026;
    public const int Item_MaterialFodderScroll = 200027;
    public const int Item_Feat = 200039;
    public const int Max_EnergyNum = 4500;
}
