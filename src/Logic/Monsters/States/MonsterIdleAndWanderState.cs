/*
 * Alternates between standing and strolling around the point of entry. Stand plays the idle action
 * for a random delay, OnIdleFinish picks a cell and sets off, and OnUpdate calls Stand again once
 * StrollAlongPath returns false. The machine is asked to think in every update, in both halves.
 */
namespace GameLogic;

public class MonsterIdleAndWanderStateData : MonsterIdleStateData
{
    [ActionRef] public string wanderAction;
    public FP speedRatio = FP.One;

    /// <summary>How far from where it began.</summary>
    public FP wanderRange = FP.One;

    public FP wanderDelayMin = 2;
    public FP wanderDelayMax = 5;
}

/// <summary>Stands for a while, strolls to a spot near by, stands again; anything else may take over at any time.</summary>
public class MonsterIdleAndWanderState : MonsterState<MonsterIdleAndWanderStateData>
{
    private LSVector2 originPos;
    private bool inWander;

    public override bool CanInterruptByCommand() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        // Goals are chosen around this point and not around the current position, so the strolls
        // do not add up to a drift.
        originPos = Owner.Position;
        Stand();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (inWander && !Owner.StrollAlongPath())
        {
            Stand();
        }

        FSM.Think(false);
    }

    public override void OnExit()
    {
        // Another state may take over in the middle of a stroll, so the walk is ended here.
        Owner.StopWalking();
        base.OnExit();
    }

    private void Stand()
    {
        inWander = false;
        var delay = LSRandom.Range(ConfigData.wanderDelayMin, ConfigData.wanderDelayMax);
        Owner.PlayActionDelay(ConfigData.actionData.ToFinalAction(), true, delay, OnIdleFinish);
    }

    private Action<FinalActionData> OnIdleFinish => field ??= _ =>
    {
        var cells = Owner.Scene.GetGridsInCircle(originPos, ConfigData.wanderRange, GroundMaterialDatabase.Instance.GroundMask, Cells);
        if (cells.Count == 0)
        {
            return;
        }

        var goal = cells.GetRandom();
        Owner.PlaceAgent();
        Owner.SetWalkSpeed(ConfigData.speedRatio);
        Owner.WalkTo(goal);
        inWander = true;
        Loop(ConfigData.wanderAction);
    };
}
