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
