using GameLogic;

namespace CustomEvents;

public struct UnitHide
{
    public bool hide;
}

public struct InvincibleValueChange
{
    public bool newValue;
}

public struct FaceDirChanged
{
    public FaceDirection faceDir;
    public bool inherit;
}

public struct ShowActorTip
{
    public bool show;
    public ActorShowTipData data;
}

public struct ShowFXOnBody
{
    public bool show;
    public bool changeLayerAsActor;
    public int effectID;
    public string uniqueID;
    public LSVector2 anchorOffset;
    public LSVector2 direction;
}

public struct ShowHintNum
{
    /// <summary>Offset from the unit's own place for numbers.</summary>
    public LSVector2 pos;

    public int value;
    public HintNumberType type;
}

public struct ReceiveAttackInfo
{
    public AttackInfo info;
}

public struct ActorAlphaChanged
{
    /// <summary>0 to 255.</summary>
    public FP alpha;
}

/// <summary>A line from the actor to another for as long as both are there.</summary>
public struct ShowLineConnect
{
    public int lineEffectID;
    public Actor target;
}

/// <summary>A mark on the ground where a blow will land.</summary>
public struct ShowWarningMark
{
    public LSVector2 point;
    public FP radius;

    /// <summary>Seconds; 0 for until it is cleared.</summary>
    public FP destroyDelay;
}

public struct ClearWarningMark;

public struct MonsterHideHPBar;

public struct ShowCountDown
{
    public bool show;
    public FP countDownNum;
}
