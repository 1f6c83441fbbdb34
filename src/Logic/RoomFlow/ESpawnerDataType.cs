/*
 * Gives each purpose of a room an explicit number; Invalid is 0, so a field that nobody has set
 * reads as Invalid and not as a real purpose.
 */
namespace GameLogic;

/// <summary>What a room is for.</summary>
public enum ESpawnerDataType
{
    Invalid = 0,
    Starter = 1,
    Relic = 2,
    Chest = 3,
    Challenge = 4,
    Shop = 5,
    Rift = 6,
    Arcade = 7,
    EggBonfire = 8,
    EggBoomer = 9,
    Pandora = 10,
    PortalChallenge = 11,
    PortalChest = 12,
    BlackMarket = 13,
    DiamondHeart = 14,
    CoinHeist = 15,
    BombStock = 16,
    AddChest = 17,
    AddArcade = 18,
    AddPortal = 19,
    ItemStock = 20,
    WeaponStock = 21,
    Drifter = 22,
    Misc = 23,
    Boss = 24,
    Portal = 25,
}
