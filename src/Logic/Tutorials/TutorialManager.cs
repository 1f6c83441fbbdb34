namespace GameLogic;

/// <summary>Leads a new player through the first run.</summary>
public static partial class TutorialManager
{
    /// <summary>The player has learnt to shoot.</summary>
    public static bool canfire1 = true;

    /// <summary>The player has learnt to use the weapon's special attack.</summary>
    public static bool CanUseWeaponSkill = true;
    public static bool CanUsePlayerSkill = true;
    public static bool CanUsePortal = true;

    public static bool bombDroped;
    public static bool useWeaonSkillThisScene;

    /// <summary>Items are free for now.</summary>
    public static bool NotCostVitality => false;

    public static bool ShouldAdjustPositionIfHurt => false;

    public static void Start(Player player) { }

    public static void OnDropBomb() { }

    public static void OnPickUpgradeCard() { }

    public static void OnPickUpEnergy(AssetUnit unit) { }

    public static void OnUseWeaponSkill() { }
}
