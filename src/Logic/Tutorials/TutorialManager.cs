namespace GameLogic;

/// <summary>Leads a new player through the first run.</summary>
public static partial class TutorialManager
{
    /// <summary>The player has learnt to shoot.</summary>
    public static bool canfire1 = true;

    /// <summary>Items are free for now.</summary>
    public static bool NotCostVitality => false;

    public static bool ShouldAdjustPositionIfHurt => false;

    public static void Start(Player player) { }

    public static void OnDropBomb() { }

    public static void OnPickUpgradeCard() { }

    public static void OnPickUpEnergy(AssetUnit unit) { }

    public static void OnUseWeaponSkill() { }
}
