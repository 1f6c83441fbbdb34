using GameLogic;

namespace CustomEvents;

public struct PlayActionEvent
{
    public bool loop;
    public FinalActionData action;
    public ActorRotateToAimDirectionType rotateType;
    public LSVector2 dir;

    /// <summary>0 is the main track, 1 the one played on top of it.</summary>
    public int trackIndex;
}

public struct ClearActionEvent
{
    public int trackIndex;
}

public struct StopActionAudio;

public struct ShowActionCameraShake
{
    public DungeonUnit owner;
    public CameraEffectType type;
}
