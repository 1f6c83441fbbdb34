namespace GameLogic;

[DataFor(typeof(MonsterWanderState))]
public class MonsterWanderStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    public FP speedRatio = FP.One;

    /// <summary>How far around its body it looks for a goal.</summary>
    public FP rangeMin = 3;

    public FP rangeMax = 5;
    public FP maxWanderTime = 5;

    public override void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        base.GetPreLoadAssetsOriginPath(preLoad);
        preLoad.PreLoadAction(actionData);
    }
}

/// <summary>One walk to some spot around.</summary>
public class MonsterWanderState : MonsterState
{
    private bool isFindPath;

    public new MonsterWanderStateData ConfigData => (MonsterWanderStateData)base.ConfigData;

    public override bool CanInterruptByCommand() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        isFindPath = false;
        Loop(ConfigData.actionData);
        var range = LSRandom.Range(ConfigData.rangeMin, ConfigData.rangeMax);
        var reach = new LSVector2(range, range) + (Owner.PlatformCollider == null ? LSVector2.zero : Owner.PlatformCollider.size / 2);
        var body = Owner.BodyPosition;
        var cells = Owner.Scene.GetGridsInRect(body - reach, body + reach, GroundMaterialDatabase.Instance.GroundMask, Cells);
        Owner.PlaceAgent();
        if (cells.Count > 0)
        {
            var goal = cells.GetRandom();
            Owner.SetWalkSpeed(ConfigData.speedRatio);
            isFindPath = Owner.WalkTo(goal);
        }
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (ElapsedTime < ConfigData.maxWanderTime)
        {
            Owner.SetWalkSpeed(ConfigData.speedRatio);
            if (isFindPath && Owner.StrollAlongPath())
            {
                return;
            }
        }

        FSM.Think(true);
    }

    public override void OnExit()
    {
        Owner.StopWalking();
        base.OnExit();
    }
}
