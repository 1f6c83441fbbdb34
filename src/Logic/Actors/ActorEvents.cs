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
    public int value;
    public HintNumberType type;
}
