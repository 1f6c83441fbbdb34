using Lockstead.Physics2D;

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
    [ActionRef] public string weakAction;

    /// <summary>Seconds that it rests at home.</summary>
    public FP weakDuration = 2;
}

/// <summary>The head rolls from wall to wall, then back to its shoulders.</summary>
public class BossFinalHeadRollAttackState : MonsterState<BossFinalHeadRollAttackStateData>
{
    private static readonly LSVector2 aboveFeet = new(0, 0.1);
    private static readonly FP near = 0.25f;

    private LSVector2 chargeDir;
    private Shape dmgShape;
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

    private IFinalBossHead OwnerFSM => (IFinalBossHead)FSM;

    public override void OnEnter()
    {
        base.OnEnter();
        (collisionCount, step, weakTime, startPoint) = (0, StepType.Pre, FP.Zero, Owner.Position);
        Owner.Foot.onBlocked += OnBlocked;
        CalculateChargeDirection(Owner.Scene.AllAlivePlayers, null, null);
        Owner.FaceToDirection(chargeDir);
        PlayOnce(ConfigData.chargePre, OnChargePreEnd);
        OwnerFSM.BeginRoll();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        switch (step)
        {
            case StepType.Charge:
                Owner.FootMove(chargeDir * ConfigData.speed * deltaTime, true);
                if (dmgShape != null)
                {
                    Owner.MeleeAttack(dmgShape);
                }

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
        Owner.Foot.onBlocked -= OnBlocked;
        base.OnExit();
    }

    private void GoHome(FP deltaTime)
    {
        var way = startPoint - Owner.Position;
        if (way.magnitude <= near)
        {
            Owner.Position = startPoint;
            step = StepType.Weak;
            return;
        }

        Owner.Position += way.normalized * (deltaTime * ConfigData.goBackSpeed);
    }

    private void CalculateChargeDirection(List<Player> players, LSCollider2D horizonalBlock, LSCollider2D verticalCollider) =>
        chargeDir = players.Count == 0 ? -chargeDir : BossRolling.NextDirection(Owner, chargeDir, players.GetRandom(), horizonalBlock, verticalCollider);

    private void OnChargePreEnd(FinalActionData action)
    {
        step = StepType.Charge;
        Owner.PlayAction(ConfigData.charge.ToFinalData(), true, null, null);
        TurnShape();
    }

    private void TurnShape() => dmgShape = Owner.ActionPlayer.CurrentAction.collider?.ToHitShape(chargeDir) ?? dmgShape;

    private void TurnHome()
    {
        step = StepType.GoBack;
        Loop(ConfigData.goBackAction);
    }

    private void OnBlocked(bool block, LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        if (!block || step != StepType.Charge)
        {
            return;
        }

        var players = Owner.Scene.AllAlivePlayers;
        if (players.Count == 0)
        {
            TurnHome();
            return;
        }

        players.RemoveAll(player => !player.Scene.IsWalkable(player.Position + aboveFeet, GroundMaterialDatabase.Instance.GroundMask));
        if (players.Count == 0)
        {
            chargeDir = BossRolling.Deflect(chargeDir);
        }
        else
        {
            CalculateChargeDirection(players, horizonalBlock, verticalCollider);
            collisionCount++;
        }

        Owner.FaceToDirection(chargeDir);
        Owner.MeleeAttacker.ClearAttackTargetTimeList();
        if (collisionCount >= ConfigData.maxCollisionNum)
        {
            TurnHome();
        }
        else
        {
            TurnShape();
        }
    }
}
