/*
 * Rolls the boss about the room, turning at walls, and then leaves it weak for a while. OnEnter
 * picks a first direction and plays chargePre, OnChargePreEnd begins the roll, OnUpdate steps it,
 * and Rolling calls OnWall at walls. Enough counted walls lead through Tire to OnWeakDelay, which
 * stops the roll and plays the weak action before Finish.
 */
namespace GameLogic;

public class BossRollAttackStateData : MonsterStateData
{
    /// <summary>Units a second.</summary>
    public FP speed = 7;

    /// <summary>Walls that it meets before it tires.</summary>
    public int maxCollisionNum = 5;

    [ActionRef] public string chargePre;

    /// <summary>Repeated while it rolls; its shape strikes in every frame.</summary>
    public AttackActionData charge;

    [ActionRef] public string weak;

    /// <summary>Seconds that it rolls on after the last wall.</summary>
    public FP weakDelay = 0.75f;

    public FP maxWeakTime = 3;
}

/// <summary>Rolls from wall to wall, each time toward somebody, until it is dizzy.</summary>
public class BossRollAttackState : MonsterState<BossRollAttackStateData>
{
    private readonly Rolling roll;
    private int collisionCount;
    private FinalActionData chargeActionData;

    public BossRollAttackState() => roll = new Rolling(this, OnWall);

    protected LSVector2 ChargeDir => roll.Direction;

    public override void OnEnter()
    {
        base.OnEnter();
        collisionCount = 0;
        roll.Prepare();
        // Set first, because CalculateChargeDirection measures the new direction against it and
        // leaves it alone when no player lives.
        roll.Direction = Owner.FaceDir.ToVector();
        CalculateChargeDirection();
        Owner.FaceToDirection(roll.Direction);
        PlayOnce(ConfigData.chargePre, OnChargePreEnd);
        chargeActionData = ConfigData.charge.ToFinalData();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        roll.Step(ConfigData.speed, deltaTime);
    }

    public override void OnExit()
    {
        roll.Leave();
        base.OnExit();
    }

    /// <summary>Toward somebody.</summary>
    protected void CalculateChargeDirection()
    {
        var players = Owner.Scene.AllAlivePlayers;
        if (players.Count > 0)
        {
            roll.Direction = BossRolling.NextDirection(Owner, roll.Direction, players.GetRandom(), null, null);
        }
    }

    private void OnChargePreEnd(FinalActionData action) => roll.Begin(chargeActionData);

    private void OnWall(LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        // The limit was reached earlier and weakDelay is still running: one more wall ends the
        // roll at once. With a limit of 5, that is the next wall after the fifth counted one.
        if (collisionCount >= ConfigData.maxCollisionNum)
        {
            OnWeakDelay(default);
            return;
        }

        // Turn returns false when no player stands on the ground, and the && then skips the
        // increment, so such a wall does not count toward the limit.
        var players = Owner.Scene.AllAlivePlayers;
        if (players.Count == 0)
        {
            roll.Return();
            Tire();
        }
        else if (BossRolling.Turn(Owner, roll, players, horizonalBlock, verticalCollider) && ++collisionCount >= ConfigData.maxCollisionNum)
        {
            Tire();
        }
    }

    private void Tire() => Owner.PlayActionDelay(chargeActionData, true, ConfigData.weakDelay, OnWeakDelay);

    private void OnWeakDelay(FinalActionData action)
    {
        roll.Stop();
        Owner.PlayActionDelay(ConfigData.weak.ToFinalAction(), true, ConfigData.maxWeakTime, Finish);
    }
}
