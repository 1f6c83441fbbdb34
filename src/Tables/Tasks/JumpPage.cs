namespace Brindlex.Table;

/// <summary>Where the go button of a task leads.</summary>
public enum JumpPage
{
    JPNone = 0,
    JPAgentVA = 1,
    JPAgentMod = 2,
    JPGacha = 3,
    JPFriend = 4,
    JPLabWeaponUpgrade = 5,
    JPLabChipUpgrade = 6,
    JPAFK = 7,
    JPRapidAFK = 8,
    JPLevelMap = 9,
    JPAgentHero = 10,
    JPShop = 11,
    JPTower = 12,
}
