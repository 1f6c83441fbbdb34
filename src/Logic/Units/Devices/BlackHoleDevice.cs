/*
 * Cycles a pulling field through warning, pull and rest for as long as the room keeps it switched
 * on. Start registers it with the scene, Open begins a delay on a timer, and from then on Update
 * moves the state along by elapsed time until Close disables it. Each change goes through
 * CurrentState, which restarts the clock and switches the damage collider, so the pull and the
 * damage share one window.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataBlackHoleDevice : PrefabData
{
    public FP range = 3;

    /// <summary>Units a second at its middle.</summary>
    public FP forceStart = 10;

    /// <summary>Units a second at its edge.</summary>
    public FP forceEnd = 0;

    public Ease easeType = Ease.Linear;
    public FP delay;
    public FP prepareTime = 1;
    /// <summary>
    /// Seconds of pulling. With the defaults a full cycle is 1 of warning, 3 of pulling and 3 of
    /// rest, so 7 seconds.
    /// </summary>
    public FP duration = 3;
    public FP interval = 3;
    public bool suckPlayer = true;
    public bool suckMonster = true;
    public DamageTriggerData dmgData;
    public PlayFmodSoundParam suckSound;
    public LSVector2 blackHoleCenter;
    public Collider2DData dmgTriggerData;
}

/// <summary>Draws everybody in for a while, then rests.</summary>
public class BlackHoleDevice : DungeonUnit<PrefabDataBlackHoleDevice>, ISwitchable
{
    public enum StateType
    {
        Inactive = 0,
        PrepareAttack = 1,
        Attacking = 2,
        Relax = 3,
        Disable = 4,
    }

    private TimerTask delayTask;
    private DamageTrigger damageTrigger;
    private FP stateTimeElapse;
    /// <summary>
    /// Starts as Disable because Open acts only from that state.
    /// </summary>
    private StateType stateType = StateType.Disable;

    public LSCollider2D HitCollider { get; private set; }

    public override LSVector2 BodyPosition
    {
        // The pull and its range are measured from this offset centre; setting it moves the whole
        // device so that the centre lands on the given point.
        get => Position + Data.blackHoleCenter;
        set => Position = value - Data.blackHoleCenter;
    }

    public StateType CurrentState
    {
        get => stateType;
        private set
        {
            // Listeners hear only of real changes, and before the field is updated, while the
            // clock below restarts on every assignment, even of the same state.
            if (value != stateType)
            {
                InvokeEvent(new StateChanged { state = (int)value });
            }

            stateType = value;
            stateTimeElapse = FP.Zero;
            if (HitCollider != null)
            {
                HitCollider.Body.Enabled = value == StateType.Attacking;
            }
        }
    }

    public override void Awake()
    {
        base.Awake();
        // Without trigger data there is no collider and no damage trigger, and the device only
        // pulls.
        if (Data.dmgTriggerData != null)
        {
            HitCollider = Data.dmgTriggerData.CreateEntity(this);
            HitCollider.lsRigidBody = LSRigidBody2D.Kinematic(HitCollider);
            AddCollider(HitCollider, null);
            // Stays off until the state setter enables it for Attacking.
            HitCollider.Body.Enabled = false;
            damageTrigger = new DamageTrigger(Data.dmgData, HitCollider, this);
        }
    }

    public override void Start()
    {
        base.Start();
        Scene.AddSwitchableTrap(this);
    }

    public override void OnDestroy()
    {
        StopWaiting();
        base.OnDestroy();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        stateTimeElapse += deltaTime;
        switch (stateType)
        {
            case StateType.PrepareAttack when stateTimeElapse >= Data.prepareTime:
                CurrentState = StateType.Attacking;
                break;
            case StateType.Attacking:
                // Pulls before checking the time, so the tick that ends the phase still moves its
                // targets.
                SuckTargets(Data.suckMonster, Data.suckPlayer, deltaTime);
                if (stateTimeElapse >= Data.duration)
                {
                    CurrentState = StateType.Relax;
                }

                break;
            case StateType.Relax when stateTimeElapse >= Data.interval:
                CurrentState = StateType.PrepareAttack;
                break;
        }
    }

    protected override DamageTrigger TriggerOf(LSCollision2D touch) => damageTrigger;

    public bool CanBeClosedByPlayer() => true;

    public void Open()
    {
        if (stateType != StateType.Disable)
        {
            return;
        }

        // Inactive has no case in Update, so only the timer below can lead out of it.
        CurrentState = StateType.Inactive;
        StopWaiting();
        delayTask = LogicTimer.Get().Start(Data.delay.AsFloat(), _ => CurrentState = StateType.PrepareAttack);
    }

    public void Close()
    {
        CurrentState = StateType.Disable;
        // A delay left running would put a closed device into PrepareAttack.
        StopWaiting();
    }

    private void StopWaiting()
    {
        delayTask?.Stop();
        delayTask = null;
    }

    private void SuckTargets(bool monsters, bool players, FP deltaTime)
    {
        foreach (var monster in Scene.monsters)
        {
            if (monsters && !monster.MarkDestroy)
            {
                // A monster's forceReduceRate weakens the pull: 0.25 leaves three quarters of it,
                // and 1 or more holds the monster still. Players get no such reduction.
                SuckActor(monster, deltaTime, monster.Attr.forceReduceRate);
            }
        }

        foreach (var player in Scene.players)
        {
            if (players && !player.IsGhost)
            {
                SuckActor(player, deltaTime, FP.Zero);
            }
        }
    }

    private void SuckActor(Actor actor, FP deltaTime, FP reduction)
    {
        var way = BodyPosition - actor.BodyPosition;
        var distance = way.magnitude;
        // The check for a range of zero or less also guards the division below.
        if (distance > Data.range || Data.range <= FP.Zero)
        {
            return;
        }

        var share = EasingFunction.GetEasingFunction(Data.easeType)(FP.Zero, FP.One, LSMath.Clamp01(distance / Data.range));
        // Blends from forceStart at the middle to forceEnd at the edge. With the defaults, at
        // distance 1.5 of 3, share is 0.5 and speed 5, so a tick of 0.1 seconds moves the actor
        // 0.5 units.
        var speed = (Data.forceStart - Data.forceEnd) * (FP.One - share) + Data.forceEnd;
        var step = speed * deltaTime * LSMath.Clamp01(FP.One - reduction);
        if (step > FP.Zero)
        {
            // Nobody is drawn past the middle.
            actor.FootMove(way.normalized * LSMath.Min(step, distance), true);
        }
    }
}
