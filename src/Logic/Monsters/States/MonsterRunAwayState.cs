namespace GameLogic;

public class MonsterRunAwayStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    public FP speedRatio = FP.One;

    /// <summary>How far around its body it looks for a goal.</summary>
    public FP rangeMin = 3;

    public FP rangeMax = 5;
}

/// <summary>Runs to some place on the side away from its target.</summary>
public class MonsterRunAwayState : MonsterState<MonsterRunAwayStateData>
{
    private bool isFindPath;

    public override bool CanInterruptByCommand() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        Loop(ConfigData.actionData);
        var cells = CellsAround(ConfigData.rangeMin, ConfigData.rangeMax);
        KeepOneSide(cells);
        isFindPath = WalkToOneOf(cells, ConfigData.speedRatio);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        Owner.SetWalkSpeed(ConfigData.speedRatio);
        if (!isFindPath || !Owner.StrollAlongPath())
        {
            FSM.Think(true);
        }
    }

    public override void OnExit()
    {
        Owner.StopWalking();
        base.OnExit();
    }

    /// <summary>The far side; only with its back to a wall the one toward the target.</summary>
    private void KeepOneSide(List<LSVector2> cells)
    {
        var (away, here) = (AwayFromTarget, Owner.Position);
        var side = cells.Exists(cell => LSVector2.Dot(away, cell - here) > FP.Zero) ? FP.One : -FP.One;
        cells.RemoveAll(cell => LSVector2.Dot(away, cell - here) * side <= FP.Zero);
    }
}
