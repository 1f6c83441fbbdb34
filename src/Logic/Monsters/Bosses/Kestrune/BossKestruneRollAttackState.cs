/*
 * A boss attack that rolls around the room, bouncing off walls, and ends in a spell of weakness.
 * The callbacks form a chain: chargePre starts the roll and the beam timer, OnUpdate moves her
 * until the duration is over, and then chargeEnd, weakPre, weak and weakEnd follow one another up
 * to Finish. Movement and hits are left to the Rolling helper, which is prepared on entry and
 * released on exit. The beam timer is not tied to the exit: it runs on until the next roll or
 * OnDestroy.
 */
namespace GameLogic;

public class BossKestruneRollAttackStateData : MonsterStateData
{
    public enum TargetType
    {
        AimPlayer = 0,
        RandomDirection = 1,
    }

    public TargetType aimType;

    /// <summary>Units a second.</summary>
    public FP speed = 7;

    /// <summary>Seconds that she rolls.</summary>
    public FP duration = 5;

    /// <summary>Seconds from the start of the roll to the beams of her young.</summary>
    public FP laserDelay;

    [ActionRef] public string chargePre;

    /// <summary>Repeated while she rolls; its shape strikes in every frame.</summary>
    public AttackActionData charge;

    [ActionRef] public string chargeEnd;
    [ActionRef] public string weakPre;
    [ActionRef] public string weak;
    [ActionRef] public string weakEnd;
    public BossKestruneLaser leftUpLaser;
    public BossKestruneLaser leftDownLaser;
    public BossKestruneLaser rightUpLaser;
    public BossKestruneLaser rightDownLaser;
    public FP maxWeakTime = 3;
}

/// <summary>Rolls off the walls like a ball for a while, then lies there, dizzy.</summary>
public class BossKestruneRollAttackState : MonsterState<BossKestruneRollAttackStateData>
{
    private readonly Rolling roll;
    private TimerTask laserTask;
    private FP duraiton;

    /// <summary>
    /// The lambda reads the field roll only when it is called, and by then the constructor has
    /// assigned it; that is how the helper can be handed a callback to itself.
    /// </summary>
    public BossKestruneRollAttackState() => roll = new Rolling(this, (horizonal, vertical) => roll.Bounce(horizonal, vertical));

    public new BossKestruneFSM FSM => base.FSM as BossKestruneFSM;

    /// <summary>Direction of the next roll, if it is not zero.</summary>
    public LSVector2 ForceChargeDir { get; set; }

    public override void OnEnter()
    {
        base.OnEnter();
        duraiton = FP.Zero;
        roll.Prepare();
        // Her facing is used only if no direction is forced, the aim is not random and there is no
        // target. In all other cases ChooseWay decides.
        var isRandom = ConfigData.aimType == BossKestruneRollAttackStateData.TargetType.RandomDirection;

        // Askew and at nobody she is faster.
        roll.Direction = ForceChargeDir == LSVector2.zero && !isRandom && Owner.AimTarget == null ? Owner.FaceDir.ToVector() : ChooseWay(ForceChargeDir, isRandom);
        Owner.FaceToDirection(roll.Direction);
        PlayOnce(ConfigData.chargePre, OnChargePreEnd);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // The roll is off during the wind-up and the weak stages, so neither movement nor time
        // counts there.
        if (!roll.IsOn)
        {
            return;
        }

        roll.Step(ConfigData.speed, deltaTime);
        // Time is added after the step, so the frame that reaches the duration still moves her.
        // With the default 5 seconds and frames of 0.25 seconds she makes 20 steps.
        duraiton += deltaTime;
        if (duraiton >= ConfigData.duration)
        {
            roll.Stop();
            PlayOnce(ConfigData.chargeEnd, OnWeakPre);
        }
    }

    public override void OnExit()
    {
        // Needed for an exit in the middle of the roll, when OnUpdate has not yet stopped it.
        roll.Leave();
        // A forced direction holds for one roll only. It has to be set before OnEnter, which reads
        // it.
        ForceChargeDir = LSVector2.zero;
        base.OnExit();
    }

    public override void OnDestroy()
    {
        laserTask?.Stop();
        laserTask = null;
        base.OnDestroy();
    }

    private void OnChargePreEnd(FinalActionData action)
    {
        // Drops beams still waiting from an earlier roll, since leaving the state does not stop
        // them.
        laserTask?.Stop();
        laserTask = LogicTimer.Get().Start(
            ConfigData.laserDelay.AsFloat(),
            _ => FSM.BabyAttack(ConfigData.leftUpLaser, ConfigData.leftDownLaser, ConfigData.rightUpLaser, ConfigData.rightDownLaser));
        roll.Begin(ConfigData.charge.ToFinalData());
    }

    private void OnWeakPre(FinalActionData action) => PlayOnce(ConfigData.weakPre, OnWeakPreEnd);

    /// <summary>
    /// The weak action is looped and cut off after maxWeakTime, which therefore sets how long she
    /// lies there, whatever the length of the animation.
    /// </summary>
    private void OnWeakPreEnd(FinalActionData action) => Owner.PlayActionDelay(ConfigData.weak.ToFinalAction(), true, ConfigData.maxWeakTime, OnWeakEnd);

    private void OnWeakEnd(FinalActionData action) => PlayOnce(ConfigData.weakEnd, Finish);
}
