/*
 * Loops one action, faces the target if the data says so, and lets the machine think at intervals
 * instead of in every update.
 */
namespace GameLogic;

public class MonsterIdleStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    public bool faceToTarget = true;
}

/// <summary>Stands and asks now and then whether there is something better to do.</summary>
public class MonsterIdleState : MonsterState<MonsterIdleStateData>
{
    private static readonly FP thinkInterval = 0.25f;

    private FP lastThinkTime;

    public override bool CanInterruptByCommand() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        Loop(ConfigData.actionData);
        lastThinkTime = FP.Zero;
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (ConfigData.faceToTarget)
        {
            FaceTarget();
        }

        // More than 0.25 seconds must have passed since the last question: with frames of 0.1
        // seconds that is every third update.
        if (ElapsedTime - lastThinkTime > thinkInterval)
        {
            lastThinkTime = ElapsedTime;
            FSM.Think(false);
        }
    }
}
