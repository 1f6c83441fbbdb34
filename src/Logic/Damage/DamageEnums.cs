namespace GameLogic;

/// <summary>Origin of a hit.</summary>
public enum DamageFromType
{
    Default = 0,
    WeaponNormal = 1,
    WeaponSpecial = 2,
    Bomb = 3,
    Item = 4,
    Trap = 5,
}

/// <summary>Special kinds of damage that are counted apart.</summary>
public enum DamageType
{
    None = 0,
    Poison = 1,
    Laser = 2,
    Explode = 3,
    Freeze = 4,
    Electricity = 5,
}

public enum DamageElementType
{
    None = 0,
    Fire = 1,
    Frozen = 2,
    Lightning = 3,
    Poison = 4,
}

/// <summary>The reaction that a hit asks for.</summary>
public enum AttackForceType
{
    None = 0,
    Hurt = 1,
    KnockDown = 2,
}

/// <summary>Whom a hit may affect.</summary>
public enum FriendDamageType
{
    Enemy = 0,
    SelfAndFriend = 1,
    AttackSelfButFriend = 2,
    AttackFriendButSelf = 3,
    SpecialEnemy = 4,
    AttackAll = 5,
}

public enum CameraEffectType
{
    NoEffect = 0,
    Shake1 = 1,
    Shake2 = 2,
    Shake2_5 = 3,
    Shake3 = 4,
    Shotgun_shake = 5,
    Hammer_Hit = 6,
    Glove_Shake = 7,
}

public enum JoystickEffectType
{
    NoEffect = 0,
    Little = 1,
    Short = 2,
    Long = 3,
}

public enum HandheldVibrateType
{
    NoEffect = 0,
    LightImpact = 1,
    MediumImpact = 2,
    HeavyImpact = 3,
}
