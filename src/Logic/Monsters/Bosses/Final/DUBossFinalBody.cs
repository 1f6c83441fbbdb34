namespace GameLogic;

/// <summary>What it takes to make the body furious, for a number of players.</summary>
public struct FuryItemData
{
    public int playerNum;

    /// <summary>Share of the head's hit points that it must take in one stretch of time.</summary>
    public FP hpReduceRatio;

    /// <summary>Length of such a stretch in seconds; 0 for all the time there is.</summary>
    public FP inSecond;
}

public class DUBossFinalBodyData : BossFinalPartData
{
    public List<FuryItemData> furyCondData = [];

    /// <summary>How it fires back at whoever hits it meanwhile.</summary>
    public FireModeData furyFireMode;

    [Ref(typeof(ProjectileDatabase))] public int furyBullet;
    public FP furyDuration = 5;

    /// <summary>Seconds after a fury in which no damage counts toward the next one.</summary>
    public FP furyCD = 4;

    /// <summary>So many of them at a time.</summary>
    public int maxFuryBulletNum = 20;

    public FP shootBulletCD = FP.Half;
    [ActionRef] public string furyAction;
    [ActionRef] public string idleToFuryAction;
    [ActionRef] public string furyToIdleAction;
    public Collider2DData hurtCollider;

    /// <summary>Nobody walks through it.</summary>
    public Collider2DData platformCollider;
}

/// <summary>The body of the final boss. Hit too hard it raises its shield: then nothing harms it, and it fires back at every hit.</summary>
public class DUBossFinalBody : BossFinalHurtPart<DUBossFinalBodyData>
{
    private readonly Volleys volleys = new();
    private FuryItemData selectData;
    private FP lastFuryExitTime = -999;
    private FireMode fireMode;
    private int totalDmg;
    private FP stateTime;
    private FP lastTimeShoot;

    public enum FuryState
    {
        Normal = 0,
        NormalToFury = 1,
        Fury = 2,
        FuryToNormal = 3,
    }

    public FuryState Mood { get; private set; }

    public LSCollider2D PlatformBox { get; private set; }

    /// <summary>The head gets the strength of its floor only after its parts are there.</summary>
    private int FuryHurtDamage => LSMath.Whole(Owner.Attr.ClampMaxHp * (selectData.playerNum == 0 ? FP.One : selectData.hpReduceRatio));

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        AddHurtBox(Data.hurtCollider);
        PlatformBox = AddArea(Data.platformCollider, GameManager.MoveBoxLayer, false, true);
        Transform.Initialize();
        fireMode = (Data.furyFireMode ?? new FireModeNormalData()).CreateEntity();
    }

    public override void Start()
    {
        base.Start();
        selectData = Data.furyCondData.Find(static item => item.playerNum == GameManager.Instance.Company.Count);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (dead)
        {
            return;
        }

        stateTime += deltaTime;
        if (Mood == FuryState.Normal)
        {
            if (selectData.inSecond > FP.Zero && ((stateTime - deltaTime) / selectData.inSecond).AsInt() != (stateTime / selectData.inSecond).AsInt())
            {
                totalDmg = 0;
            }
        }
        else if (Mood == FuryState.Fury && stateTime >= Data.furyDuration)
        {
            CalmDown();
        }
    }

    public override AttackResult ReceiveDamage(AttackInfo info)
    {
        if (dead)
        {
            return default;
        }

        if (Mood == FuryState.Fury)
        {
            ShootBack(info);
            return default;
        }

        if (Mood == FuryState.Normal && LogicTimer.Now - lastFuryExitTime >= Data.furyCD)
        {
            totalDmg += info.damage.GetFinalValue(Owner.Attr.ClampMaxHp, FP.Zero);
            if (totalDmg >= FuryHurtDamage)
            {
                GrowFurious();
            }
        }

        // One swing that reaches head and body hurts once.
        if (info.entityAttack)
        {
            info.attacker?.SetTargetAttacked(Owner);
        }

        return base.ReceiveDamage(info);
    }

    private void GrowFurious()
    {
        (Mood, stateTime) = (FuryState.NormalToFury, FP.Zero);
        OwnerFSM?.Shoulder?.BeginShield();
        Play(Data.idleToFuryAction, () =>
        {
            Mood = FuryState.Fury;
            Loop(Data.furyAction);
        });
    }

    private void CalmDown()
    {
        (Mood, stateTime, totalDmg) = (FuryState.FuryToNormal, FP.Zero, 0);
        OwnerFSM?.Shoulder?.EndShield();
        Play(Data.furyToIdleAction, () =>
        {
            Mood = FuryState.Normal;
            lastFuryExitTime = LogicTimer.Now;
            ChangeToIdle();
        });
    }

    private void ShootBack(in AttackInfo info)
    {
        if (LogicTimer.Now - lastTimeShoot < Data.shootBulletCD || info.damage?.Source is not { } hitter)
        {
            return;
        }

        if (volleys.CountFlying() + fireMode.ShootBulletNum > Data.maxFuryBulletNum)
        {
            return;
        }

        var damage = Owner.GetTransmitDamage(false, false);
        volleys.Add(fireMode.Shoot(Data.furyBullet, BodyPosition, hitter.BodyPosition, damage, damage with { sourceOwner = this }), fireMode.ShootBulletNum);
        lastTimeShoot = LogicTimer.Now;
    }
}
