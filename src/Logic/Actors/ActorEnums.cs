namespace GameLogic;

public enum ActorType
{
    Player = 0,
    Monster = 1,
    Boss = 2,
    Raid = 3,
    Elite = 4,
    Unknow = 5,
}

public enum BodyType
{
    Small = 0,
    Medium = 1,
    Large = 2,
}

public enum ActorShowTipType
{
    None = 0,
    Warning = 1,
}

/// <summary>A sign over an actor's head, with its timing in seconds.</summary>
public struct ActorShowTipData
{
    public ActorShowTipType type;
    public float delay;
    public float disappearDelay;
}

/// <summary>What a floating number tells.</summary>
public enum HintNumberType
{
    Normal = 0,
    Criticle = 1,
    RestoreHP = 2,
    RestoreShield = 3,
    Bomb = 4,
    Energy = 5,
    Money = 6,
    Soul = 7,
    Vitality = 8,
    MaxHp = 9,
    Player = 10,
    Monster = 11,
    WeaponCd = 12,
}

public enum ActorAnchorType
{
    FireAnchor = 0,
    Body = 1,
    Foot = 2,
}

/// <summary>How an actor turns toward its aim while an action plays.</summary>
public enum ActorRotateToAimDirectionType
{
    None = 0,
    RotateOnStart = 1,
    RotateOnUpdate = 2,
    KeepOrigin = 3,
}
