/*
 * Sends a monster on one walk to a random reachable goal between two distances. OnEnter starts the
 * looped action and looks for a path, OnUpdate follows it, and the machine chooses again when the
 * path ends, none was found or maxWanderTime is over. OnExit stops the walking.
 */
namespace GameLogic;

public class MonsterWanderStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    public FP speedRatio = FP.One;

    /// <summary>How far around its body it looks for a goal.</summary>
    public FP rangeMin = 3;

    public FP rangeMax = 5;
    public FP maxWanderTime = 5;
}

/// <summary>One walk to some spot around.</summary>
public class MonsterWanderState : MonsterState<MonsterWanderStateData>
{
    /// <summary>
    /// Result of the search on entry. When false, the first update already goes on to FSM.Think.
    /// </summary>
    private bool isFindPath;

    public override bool CanInterruptByCommand() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        Loop(ConfigData.actionData);
        isFindPath = WalkToOneOf(CellsAround(ConfigData.rangeMin, ConfigData.rangeMax), ConfigData.speedRatio);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // The time limit ends a walk that is held up and would not reach its goal.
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
