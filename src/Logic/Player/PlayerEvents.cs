using GameLogic;

namespace CustomEvents;

// Raised on the player's own bus.

public struct PlayerChangeLockTarget
{
    public Monster preTarget;
    public Monster nowTarget;
}

/// <summary>The bomb button was pressed too early.</summary>
public struct BombCDCannotUse
{
    public Player p;
}

public struct WeaponCDCannotUse
{
    public Player p;
}

public struct PlayerRollCDCannotUse
{
    public Player p;
}

public struct BombCDTimeOver;

public struct PlayerSkillCDEnd;

/// <summary>A side without an equip carries none.</summary>
public struct ActorEquipChanged
{
    public EquipData oldEquip;
    public EquipData newEquip;
}

/// <summary>He wears something else than before.</summary>
public struct EquipChanged;

public struct PlayerPickUpItem
{
    public ItemData newItem;
}

/// <summary>He holds a chip up, or puts it away.</summary>
public struct PlayerPickUpCard
{
    public bool show;
    public UpgradeCard card;
}

public struct PlayerBombModChange
{
    public BombMod newMod;
}

public struct PlayerBeDamaged;

public struct ActorInvincible
{
    public bool invincible;
}

public struct PlayerSceneStateChange
{
    public DungeonRoomState state;
}

/// <summary>The display jumps to where the unit is.</summary>
public struct ActorUpdateTransform;

public struct ActorSkinChanged
{
    public ActorLiveState liveState;
    public string skinName;
    public int heroIndex;
}

public struct ShowHPBar
{
    public bool show;
}

public struct PlayerTurnAround
{
    public LSVector2 startPoint;
}

public struct UIShowInteractHint
{
    public bool show;
    public Player player;
}

public struct UIShowRelivePanel
{
    public Player p;
}

public struct ShowPlayerEnergySelectPanel
{
    public int leftChooseChipCount;
}

public struct UIStartChioceWeapon
{
    public bool show;
    public Player player;
}

// Raised on the view's bus.

public struct OnEnergyValueChange;

/// <summary>A player's items are others than before, or fewer uses are left.</summary>
public struct ItemChanged;

/// <summary>A player at this device has one chip more or less.</summary>
public struct UpdateUpgradeCard;

public struct SceneDiscoveried
{
    public Scene scene;
}

public struct SceneExplored
{
    public Scene scene;
}

public enum ErrorReason
{
    NoEnoughMoney = 0,
    NoEnoughEnergy = 1,
    NoEnoughCassette = 2,
    SameChip = 3,
    OverRefreshNum = 4,
    NotHurt = 5,
    CannotHeal = 6,
    NoChipToBurn = 7,
}

/// <summary>Marks have added up to a brand, or to a better one.</summary>
public struct BrandGained
{
    public Player player;
    public BrandData brand;
}

public struct UIErrorHint
{
    public Player player;
    public ErrorReason errorReason;
}

/// <summary>Vitality flies from the ground to its counter.</summary>
public struct FlyVitalityFromGroundEvent
{
    public LSVector2 position;
    public Player player;
}

public struct HeroIndexChanged
{
    public int heroIndex;
}

/// <summary>The hero becomes another one before the player's eyes.</summary>
public struct CameraTransition;
