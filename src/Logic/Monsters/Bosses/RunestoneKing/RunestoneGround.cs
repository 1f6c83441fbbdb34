using CustomEvents;
using Lockstead.Physics2D;

namespace GameLogic;

public class PrefabDataRunestoneGround : PrefabData
{
    /// <summary>Seconds that it charges.</summary>
    public FP chargeTime = 4;

    /// <summary>Seconds from the full charge to the strike.</summary>
    public FP shootPrepareTime = 1;

    public DamageData dmg;
    public ShowFXData attackFx;

    /// <summary>What it strikes.</summary>
    public Collider2DData hitBoxData;
}

/// <summary>A plate of the king's arena: once it is woken it charges, then strikes every player on it.</summary>
public class RunestoneGround : DungeonUnit<PrefabDataRunestoneGround>
{
    private StateType currentState;
    private Shape hitShape;
    private Attacker attacker;

    public enum StateType
    {
        Disable = 0,
        Active = 1,
    }

    public override int AttackGroupMask => GroupIdentity.Normal | GroupIdentity.Monster;

    /// <summary>Seconds in its present state.</summary>
    public FP StateElapseTime { get; private set; }

    public FP TotalChargeTime { get; private set; }

    /// <summary>Fully charged, about to strike.</summary>
    public bool IsReadyToShoot => currentState == StateType.Active && StateElapseTime >= Data.chargeTime;

    public StateType CurrentState
    {
        get => currentState;
        private set
        {
            if (currentState == value)
            {
                return;
            }

            currentState = value;
            StateElapseTime = FP.Zero;
            attacker.ClearAttackTargetTimeList();
            InvokeEvent(new StateChanged { state = (int)value });
        }
    }

    public override void Awake()
    {
        base.Awake();
        hitShape = Data.hitBoxData.ToHitShape(LSVector2.right);
        attacker = new Attacker(0, FP.Zero);
        TotalChargeTime = Data.chargeTime + Data.shootPrepareTime;
    }

    /// <summary>Wakes it with a part of its charge, 0 to 1, already done.</summary>
    public void BeginShoot(FP chargeRatio)
    {
        CurrentState = StateType.Active;
        StateElapseTime = LSMath.Clamp01(chargeRatio) * Data.chargeTime;
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        StateElapseTime += deltaTime;
        if (currentState == StateType.Active && StateElapseTime >= TotalChargeTime)
        {
            Shoot();
            CurrentState = StateType.Disable;
        }
    }

    private void Shoot()
    {
        var targets = Scene.PhysicsWorld.OverlapShapeAll(hitShape, BodyPosition, GameManager.HitboxLayerMask);
        Attacker.SendAttack(
            targets, attacker, BodyPosition, hitShape.GetBound(BodyPosition), LSVector2.zero, Data.dmg, this, this, TransmitDamageData.Default(this, Data.dmg), null, null);
        GameManager.ShowFX(BodyPosition, Scene, Data.attackFx, LSVector2.right);
    }
}
