namespace GameLogic;

public partial class DungeonUnit
{
    /// <summary>Starts a second life with the same config: nobody listens to the unit any more and it stands like a new one.</summary>
    internal void Renew(LSVector2 pos, Scene newScene)
    {
        onFaceChanged = null;
        onUpdate = null;
        eventSystem.Clear();
        dynamicUnitList.Clear();
        faceDir = FaceDirection.Down;
        lifeState = DungeonUnitLifeState.Alive;
        (slid, bearer) = (LSVector2.zero, default);
        CanBeMonsterAimTarget = false;
        CanBeBossAimTarget = false;
        Owner = this;
        SetScene(newScene);
        Scale = FP.One;
        Transform.rotation = FP.Zero;
        Transform.position = pos;
        Awake();
        TriggerViewLayerEvent();
    }
}
