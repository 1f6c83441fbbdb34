/*
 * Runs a monster through a cycle of moods: Normal, NormalToFury, Fury, FuryToNormal and back.
 * OnHurtAfter adds up damage and starts the change to fury, and OnUpdate ends the fury when its
 * time is over. The two transitions finish in ThinkInternal, when the machine next thinks. The
 * mood decides which strategy and idle state are used, whether a hit makes it flinch, and whether
 * it is answered with bullets. LateStart must run before damage counts, as it sets the threshold
 * and the bullets' damage.
 */
namespace GameLogic;

public class MonsterShiftRangeFSMData : MonsterStrategyExFSMData
{
    /// <summary>What it takes to make it furious; the entry for the number of players counts.</summary>
    public FuryCondData[] hurtToFuryCondtion;

    public FP furyDuration = 10;

    /// <summary>Seconds after a fury in which no damage counts toward the next one.</summary>
    public FP furyCD = 4;

    /// <summary>What it fires back at whoever hits it.</summary>
    [Ref(typeof(ProjectileDatabase))] public int furyBullet;

    public FireModeData furyFireMode;

    /// <summary>So many of them at a time.</summary>
    public int maxFuryBulletNum = 10;

    public FP shootBulletCD = FP.Half;
    public MonsterThinkStateData normalToFury;
    public MonsterThinkStateData furyToNormal;
    public MonsterIdleStateData furyIdle;
    public MonsterStrategyEx[] furyStrategy = [];

    public struct FuryCondData
    {
        public int playerNum;

        /// <summary>Share of its hit points that it must lose in one stretch of time.</summary>
        public FP hpReduceRatio;

        /// <summary>Length of such a stretch in seconds; 0 for all the time there is.</summary>
        public FP inSecond;
    }
}

/// <summary>Grows furious when it is hurt too much: for a while nothing harms it, it fights by other rules and fires back at every hit.</summary>
public class MonsterShiftRangeFSM : MonsterStrategyExFSM<MonsterShiftRangeFSMData>
{
    private readonly Volleys volleys = new();
    private FuryState furyState;
    /// <summary>
    /// Damage counted toward the next fury. It goes back to 0 when a stretch ends and when a fury
    /// ends.
    /// </summary>
    private int totalDmg;
    private int furyHurtDamage;
    /// <summary>
    /// Time spent in the present mood; ChangeMood sets it to zero.
    /// </summary>
    private FP stateTime;
    /// <summary>
    /// Lies far in the past so that the default cool-down of 4 seconds does not hold off the first
    /// fury.
    /// </summary>
    private FP lastFuryExitTime = -999;
    private FP lastTimeShoot;
    private FireMode furyFireMode;
    private TransmitDamageData transDmg;
    private MonsterShiftRangeFSMData.FuryCondData selectData;

    public enum FuryState
    {
        Normal = 0,
        NormalToFury = 1,
        Fury = 2,
        FuryToNormal = 3,
    }

    public FuryState Mood => furyState;

    public override void Start()
    {
        base.Start();
        var owner = Owner;
        furyFireMode = (Data.furyFireMode ?? new FireModeNormalData()).CreateEntity();
        owner.onHurtBeforeCalculate += OnHurtBefore;
        owner.onHurtAfterCalculate += OnHurtAfter;
        // Takes the first entry for this number of players. Without one the struct stays at its
        // defaults, which LateStart recognizes by playerNum 0.
        selectData = Array.Find(Data.hurtToFuryCondtion ?? [], static item => item.playerNum == GameManager.Instance.Company.Count);
    }

    public override void LateStart()
    {
        base.LateStart();

        // Only now the monster has the strength of its floor.
        var share = selectData.playerNum == 0 ? FP.One : selectData.hpReduceRatio;
        furyHurtDamage = LSMath.Whole(Owner.Attr.ClampMaxHp * share);
        transDmg = Owner.GetTransmitDamage(false, false);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        stateTime += deltaTime;
        if (furyState == FuryState.Normal)
        {
            // Stretches are fixed slices counted from the start of the mood, not a sliding window.
            // With inSecond 5, a step from 4.9 to 5.1 takes the whole part from 0 to 1 and clears
            // the sum; a step from 5.1 to 5.3 leaves it.
            if (selectData.inSecond > FP.Zero && FP.Floor((stateTime - deltaTime) / selectData.inSecond) != FP.Floor(stateTime / selectData.inSecond))
            {
                totalDmg = 0;
            }
        }
        else if (furyState == FuryState.Fury && stateTime >= Data.furyDuration && Owner.IsAlive)
        {
            totalDmg = 0;
            ChangeMood(FuryState.FuryToNormal);
            MustDo(Data.furyToNormal);
        }
    }

    public override void OnDestroy()
    {
        Owner.onHurtBeforeCalculate -= OnHurtBefore;
        Owner.onHurtAfterCalculate -= OnHurtAfter;
        base.OnDestroy();
    }

    public override void DoHurt(AttackInfo info)
    {
        // Outside the normal mood a hit does not lead to the hurt state, so it cannot cut short a
        // transition or the fury.
        if (furyState == FuryState.Normal)
        {
            base.DoHurt(info);
        }
    }

    public override void ChangeToIdle()
    {
        ComboIndex = -1;
        // Goes by the mood, so whoever changes the mood has to do it before calling this.
        ChangeStateTo(furyState is FuryState.NormalToFury or FuryState.Fury ? Data.furyIdle : Data.idle);
    }

    /// <summary>Not those of its fury.</summary>
    protected override bool IsCounted(MonsterStrategyExItem item) => Array.Exists(Data.strategy, band => band.items != null && Array.IndexOf(band.items, item) >= 0);

    protected override void ThinkInternal(bool forceRestart)
    {
        switch (furyState)
        {
            case FuryState.Normal:
                ThinkStrategy(Data.strategy, forceRestart);
                break;
            case FuryState.NormalToFury:
                // The transition state has run its course once the machine thinks again; the
                // fury's duration is counted from here.
                ChangeMood(FuryState.Fury);
                ChangeToIdle();
                break;
            case FuryState.Fury:
                ThinkStrategy(Data.furyStrategy, forceRestart);
                break;
            case FuryState.FuryToNormal:
                // The cool-down runs from the end of the way back, not from the end of the fury
                // itself.
                lastFuryExitTime = LogicTimer.Now;
                ChangeMood(FuryState.Normal);
                ChangeToIdle();
                break;
        }
    }

    private void ChangeMood(FuryState mood)
    {
        furyState = mood;
        stateTime = FP.Zero;
    }

    private void OnHurtBefore(AttackInfo info)
    {
        // Runs before the damage is worked out, so the hit still arrives and can be answered in
        // OnHurtAfter, but with a value of 0. In the two transitions the value is left as it is.
        if (furyState == FuryState.Fury)
        {
            info.damage.value = 0;
        }
    }

    private void OnHurtAfter(AttackInfo info)
    {
        // Damage that is not an entity's attack neither feeds the fury nor draws a shot.
        if (!info.entityAttack)
        {
            return;
        }

        if (furyState == FuryState.Normal && LogicTimer.Now - lastFuryExitTime >= Data.furyCD)
        {
            totalDmg += info.damage.GetFinalValue(Owner.Attr.ClampMaxHp, FP.Zero);
            if (totalDmg >= furyHurtDamage)
            {
                MustDo(Data.normalToFury);
                // Drops the combo that was running, so that it is not taken up again after the
                // transition.
                ComboIndex = -1;
                ChangeMood(FuryState.NormalToFury);
            }
        }
        else if (furyState == FuryState.Fury && LogicTimer.Now - lastTimeShoot >= Data.shootBulletCD)
        {
            ShootBack(info.direction);
        }
    }

    private void ShootBack(LSVector2 hitDirection)
    {
        // A volley is fired whole or not at all. With a limit of 10 and 3 bullets a volley, 7 in
        // flight allow another and 8 do not. A refusal leaves lastTimeShoot alone, so the next hit
        // may try at once.
        if (Data.maxFuryBulletNum < volleys.CountFlying() + furyFireMode.ShootBulletNum)
        {
            return;
        }

        var body = Owner.BodyPosition;
        // The aim is a point one hit direction back from the body, which sends the volley toward
        // where the hit came from.
        volleys.Add(furyFireMode.Shoot(Data.furyBullet, body, body - hitDirection, transDmg), furyFireMode.ShootBulletNum);
        lastTimeShoot = LogicTimer.Now;
    }
}
