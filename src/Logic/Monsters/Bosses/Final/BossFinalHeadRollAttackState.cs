/*
 * Runs the head through Pre, Charge, GoBack and Weak. OnEnter notes the start point and a
 * direction, and the end of the chargePre action starts the charge. Rolling then reports walls to
 * OnWall, which turns the head or sends it home; GoHome brings it back to the start point, and
 * after the rest OnUpdate calls EndRoll and lets the machine think. BeginRoll and EndRoll tell the
 * machine when the attack starts and when its rest is over.
 */
namespace GameLogic;

public class BossFinalHeadRollAttackStateData : MonsterStateData
{
    /// <summary>Units a second.</summary>
    public FP speed = 7;

    /// <summary>Walls that it meets before it turns home.</summary>
    public int maxCollisionNum = 5;

    [ActionRef] public string chargePre;
    public AttackActionData charge;
    [ActionRef] public string goBackAction;
    public FP goBackSpeed = 3;

    /// <summary>Seconds that it rests at home.</summary>
    public FP weakDuration = 2;
}

/// <summary>The head rolls from wall to wall, then back to its shoulders.</summary>
public class BossFinalHeadRollAttackState : MonsterState<BossFinalHeadRollAttackStateData>
{
    private static readonly FP near = 0.25f;

    /// <summary>
    /// Made once with the state, so its Direction outlasts a roll and the next OnEnter can start
    /// from it.
    /// </summary>
    private readonly Rolling roll;
    private int collisionCount;
    private StepType step;
    private FP weakTime;
    private LSVector2 startPoint;

    private enum StepType
    {
        Pre = 0,
        Charge = 1,
        GoBack = 2,
        Weak = 3,
    }

    public BossFinalHeadRollAttackState() => roll = new Rolling(this, OnWall);

    private IFinalBossHead OwnerFSM => (IFinalBossHead)FSM;

    public override void OnEnter()
    {
        base.OnEnter();
        (collisionCount, step, weakTime, startPoint) = (0, StepType.Pre, FP.Zero, Owner.Position);
        roll.Prepare();
        var players = Owner.Scene.AllAlivePlayers;
        // With nobody alive the head takes the opposite of its last direction.
        roll.Direction = players.Count == 0 ? -roll.Direction : BossRolling.NextDirection(Owner, roll.Direction, players.GetRandom(), null, null);
        Owner.FaceToDirection(roll.Direction);
        PlayOnce(ConfigData.chargePre, OnChargePreEnd);
        OwnerFSM.BeginRoll();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // Pre has no case: the head stays put until OnChargePreEnd.
        switch (step)
        {
            case StepType.Charge:
                Owner.FootMove(roll.Direction * ConfigData.speed * deltaTime, true);
                roll.Strike();
                break;
            case StepType.GoBack:
                GoHome(deltaTime);
                break;
            case StepType.Weak:
                weakTime += deltaTime;
                if (weakTime >= ConfigData.weakDuration)
                {
                    OwnerFSM.EndRoll();
                    FSM.Think(true);
                }

                break;
        }
    }

    public override void OnExit()
    {
        roll.Leave();
        base.OnExit();
    }

    private void GoHome(FP deltaTime)
    {
        var way = startPoint - Owner.Position;
        // The last stretch is a jump to the exact point, so the next roll notes the same home and
        // no error adds up. At speed 3 and 0.02 seconds a step is 0.06, well below 0.25, so the
        // head does not leap past the goal.
        if (way.magnitude <= near)
        {
            Owner.Position = startPoint;
            step = StepType.Weak;
            return;
        }

        Owner.Position += way.normalized * (deltaTime * ConfigData.goBackSpeed);
    }

    private void OnChargePreEnd(FinalActionData action)
    {
        step = StepType.Charge;
        roll.Begin(ConfigData.charge.ToFinalData());
    }

    private void TurnHome()
    {
        step = StepType.GoBack;
        roll.Stop();
        Loop(ConfigData.goBackAction);
    }

    private void OnWall(LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        var players = Owner.Scene.AllAlivePlayers;
        // The order counts: with nobody alive Turn is not called, and a contact adds to the count
        // only if Turn returns true. With a limit of 5 the fifth such turn sends the head home.
        if (players.Count == 0 || (BossRolling.Turn(Owner, roll, players, horizonalBlock, verticalCollider) && ++collisionCount >= ConfigData.maxCollisionNum))
        {
            TurnHome();
        }
    }
}
