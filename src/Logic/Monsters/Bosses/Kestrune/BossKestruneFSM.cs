namespace GameLogic;

/// <summary>What one of the young in the corners does when it is called.</summary>
public struct BossKestruneLaser
{
    public bool attack;
    public bool clockwise;

    /// <summary>Degrees, counter-clockwise from the right.</summary>
    public FP startAngle;

    /// <summary>Seconds that the beam burns.</summary>
    public FP laserDuration;

    /// <summary>Degrees a second.</summary>
    public int rotateSpeed;
}

public class BossKestruneFSMData : MonsterStrategyExFSMData
{
    /// <summary>One in each corner; their places count from the middle of the room.</summary>
    [Ref(typeof(DynamicUnitDatabase))] public int baby;

    public LSVector2 leftUpPosition;
    public LSVector2 leftDownPosition;
    public LSVector2 rightUpPosition;
    public LSVector2 rightDownPosition;
}

/// <summary>Rolls and leaps while her young fire their beams from the corners. They go when she dies.</summary>
public class BossKestruneFSM : MonsterStrategyExFSM<BossKestruneFSMData>
{
    private DUBossKestruneBaby leftUp;
    private DUBossKestruneBaby leftDown;
    private DUBossKestruneBaby rightUp;
    private DUBossKestruneBaby rightDown;

    public override void Start()
    {
        base.Start();
        leftUp = CreateBaby(Data.leftUpPosition, LSVector2.right);
        leftDown = CreateBaby(Data.leftDownPosition, LSVector2.right);
        rightUp = CreateBaby(Data.rightUpPosition, LSVector2.left);
        rightDown = CreateBaby(Data.rightDownPosition, LSVector2.left);
        Owner.onStateEnter += OnEnterState;
    }

    public override void OnDestroy()
    {
        Owner.onStateEnter -= OnEnterState;
        base.OnDestroy();
    }

    public override void ChangeToDead()
    {
        base.ChangeToDead();
        DestroyBabies();
    }

    public void BabyAttack(in BossKestruneLaser leftUpData, in BossKestruneLaser leftDownData, in BossKestruneLaser rightUpData, in BossKestruneLaser rightDownData)
    {
        BabyLaserAttack(leftUpData, leftUp);
        BabyLaserAttack(leftDownData, leftDown);
        BabyLaserAttack(rightUpData, rightUp);
        BabyLaserAttack(rightDownData, rightDown);
    }

    public void BabyLaserAttack(in BossKestruneLaser configData, DUBossKestruneBaby baby)
    {
        if (configData.attack)
        {
            baby?.Attack(configData);
        }
    }

    public void DestroyBabies()
    {
        leftUp?.OnDead();
        leftDown?.OnDead();
        rightUp?.OnDead();
        rightDown?.OnDead();
    }

    /// <summary>Frost brings her down from the air, and so does a target that vanishes: who can be hurt has a body.</summary>
    private void OnEnterState(State state)
    {
        if (state is MonsterState { ConfigData.invincible: false } and not BossKestruneJumpState)
        {
            Owner.SetBodyEnabled(true);
        }
    }

    private DUBossKestruneBaby CreateBaby(LSVector2 place, LSVector2 face)
    {
        var owner = Owner;
        if (DynamicUnitDatabase.Instance.Get(Data.baby) is not DUBossKestruneBabyData data)
        {
            return null;
        }

        var baby = (DUBossKestruneBaby)data.CreateDynamicUnit(owner.Scene.WorldOffset + place, owner.Scene, owner.AttackGroupMask, owner.GetTransmitDamage(false, false));
        baby.FaceToDirection(face);
        return baby;
    }
}
