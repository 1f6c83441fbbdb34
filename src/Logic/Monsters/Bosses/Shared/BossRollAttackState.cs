using Lockstead.Physics2D;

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
    /// <summary>Whoever hangs over a pit is no goal.</summary>
    private static readonly LSVector2 aboveFeet = new(0, 0.1);

    protected LSVector2 chargeDir;
    private Shape dmgShape;
    private int collisionCount;
    private Step step;
    private FinalActionData chargeActionData;

    private enum Step
    {
        Pre = 0,
        Charging = 1,
        Weak = 2,
    }

    public override void OnEnter()
    {
        base.OnEnter();
        collisionCount = 0;
        step = Step.Pre;
        Owner.Foot.onBlocked += OnBlocked;
        chargeDir = Owner.FaceDir.ToVector();
        CalculateChargeDirection(Owner.Scene.AllAlivePlayers, null, null);
        Owner.FaceToDirection(chargeDir);
        PlayOnce(ConfigData.chargePre, OnChargePreEnd);
        chargeActionData = ConfigData.charge.ToFinalData();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (step != Step.Charging)
        {
            return;
        }

        Owner.Charge(chargeDir * ConfigData.speed * deltaTime);
        if (dmgShape != null)
        {
            Owner.MeleeAttack(dmgShape);
        }
    }

    public override void OnExit()
    {
        Owner.Foot.onBlocked -= OnBlocked;
        base.OnExit();
    }

    protected void CalculateChargeDirection(List<Player> players, LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        if (players.Count > 0)
        {
            chargeDir = BossRolling.NextDirection(Owner, chargeDir, players.GetRandom(), horizonalBlock, verticalCollider);
        }
    }

    private void OnChargePreEnd(FinalActionData action)
    {
        step = Step.Charging;
        Owner.PlayAction(chargeActionData, true, null, null);
        TurnShape();
    }

    private void TurnShape() => dmgShape = Owner.ActionPlayer.CurrentAction.collider?.ToHitShape(chargeDir) ?? dmgShape;

    private void OnBlocked(bool block, LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        if (!block || step != Step.Charging)
        {
            return;
        }

        if (collisionCount >= ConfigData.maxCollisionNum)
        {
            OnWeakDelay(default);
            return;
        }

        var players = Owner.Scene.AllAlivePlayers;
        if (players.Count == 0)
        {
            chargeDir = -chargeDir;
            Tire();
            TurnShape();
            return;
        }

        players.RemoveAll(player => !player.Scene.IsWalkable(player.Position + aboveFeet, GroundMaterialDatabase.Instance.GroundMask));
        if (players.Count > 0)
        {
            CalculateChargeDirection(players, horizonalBlock, verticalCollider);
        }
        else
        {
            chargeDir = BossRolling.Deflect(chargeDir);
        }

        Owner.FaceToDirection(chargeDir);
        Owner.MeleeAttacker.ClearAttackTargetTimeList();
        if (players.Count > 0 && ++collisionCount >= ConfigData.maxCollisionNum)
        {
            Tire();
        }

        TurnShape();
    }

    private void Tire() => Owner.PlayActionDelay(chargeActionData, true, ConfigData.weakDelay, OnWeakDelay);

    private void OnWeakDelay(FinalActionData action)
    {
        step = Step.Weak;
        Owner.PlayActionDelay(ConfigData.weak.ToFinalAction(), true, ConfigData.maxWeakTime, Finish);
    }
}
