/*
 * Runs a trap that fires a laser beam, either for as long as it is open or in a repeating round of
 * aiming, burning and resting. Awake works out where the beam begins and prepares the optional
 * glide, Start creates the laser, and only after that can Open and Close drive the state. Open
 * goes straight to Active, or starts a timer that leads through Aim and Burn back to Inactive. The
 * CurrentState setter hands each change to listeners and to the laser. Update glides the device
 * and, during a burn, takes the beam along.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataLaserDevice : PrefabData
{
    /// <summary>From the device to where its beam begins.</summary>
    public LSVector2 shotPosition;

    public Direction shotDirection;

    /// <summary>It burns now and then; otherwise as long as it is switched on.</summary>
    public bool isTimer;

    // In seconds: until it first aims, how long it aims, how long it burns, and from one time to the next.
    public FP delayTime;
    public FP prepareTime;
    public FP duringTime;
    public FP intervalTime = 1;

    // A device that glides, and how far.
    public bool isStatic;
    public FP moveRelativeX;
    public FP moveRelativeY;
    public FP moveTime = 2;
    public TweenMoveRelativeData tweenData;

    [Ref(typeof(LaserDatabase))] public int laser;
    [Ref(typeof(TrapDatabase))] public int trapID;
    public PlayFmodSoundParam prepareAudio;
    public Collider2DData platformBoxData;
    public Collider2DData wallBoxData;
}

/// <summary>A lamp whose light burns whoever steps into it.</summary>
public class LaserDevice : DungeonUnit<PrefabDataLaserDevice>, ISwitchable
{
    public enum LaserDeviceState
    {
        Disable = 0,
        Active = 1,

        /// <summary>It aims, and the beam is seen but harmless.</summary>
        Prepare = 2,

        Inactive = 3,
    }

    private LSVector2 startPosition;
    private LSVector2 direction;
    private LaserDeviceState currentState;
    private TweenMoveRelative tween;
    private TimerTask task;
    private TimerTask shotTask;
    private TimerTask inactiveTask;
    private Laser laser;

    public override int AttackGroupMask => GroupIdentity.Monster;

    public LaserDeviceState CurrentState
    {
        get => currentState;
        private set
        {
            // Setting the same state again does nothing, so listeners get no second StateChanged.
            // Aim meets this case when the round before it never came to burn.
            if (currentState == value)
            {
                return;
            }

            currentState = value;
            InvokeEvent(new StateChanged { state = (int)value });
            // Disable and Inactive both put the beam out; they differ in that Open acts only from
            // Disable. The laser must exist here, so no state may change before Start.
            laser.CurrenState = value switch
            {
                LaserDeviceState.Active => Laser.LaserState.Attacking,
                LaserDeviceState.Prepare => Laser.LaserState.Prepare,
                _ => Laser.LaserState.Disable,
            };
        }
    }

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.wallBoxData, null);
        startPosition = Position + Data.shotPosition;
        direction = Data.shotDirection.ToVector();
        if (!Data.isStatic)
        {
            // Works on a clone, so the distance and duration filled in here are not written into
            // the tween data that the prefab holds.
            var way = Data.tweenData.Clone();
            (way.moveRelative, way.duration) = (new LSVector(Data.moveRelativeX, Data.moveRelativeY, FP.Zero), Data.moveTime);
            tween = new TweenMoveRelative { Data = way };
            tween.Init(Transform);
        }
    }

    public override void Start()
    {
        base.Start();
        var damage = TrapDatabase.Instance.GetDamageDataByTrapID(Data.trapID, false);
        var transmitted = TransmitDamageData.Default(this, damage);
        transmitted.fromType = DamageFromType.Trap;
        laser = LaserDatabase.Instance.Get(Data.laser).CreateLaser(startPosition, Scene, this, direction, transmitted);
        laser.ForceDamageData = damage;
        // Comes last, because Open sets CurrentState, and that reaches into the laser created
        // above.
        Scene.AddSwitchableTrap(this);
    }

    public override void OnDestroy()
    {
        // The tasks go first: a callback that ran after the laser is null would fail in the
        // CurrentState setter.
        StopTasks();
        laser?.DoDestory();
        laser = null;
        base.OnDestroy();
    }

    public override void SetPositionOffset(LSVector2 offset)
    {
        base.SetPositionOffset(offset);
        startPosition = Position + Data.shotPosition;
        laser?.SetPositionOffset(offset);
        // The glide is set up again from the shifted transform, otherwise it would go on from the
        // place before the offset.
        tween?.Init(Transform);
    }

    /// <summary>Nothing moves where nobody is.</summary>
    public override void Update(FP deltaTime)
    {
        if (!Scene.HasPlayers)
        {
            return;
        }

        base.Update(deltaTime);
        if (currentState == LaserDeviceState.Disable || tween == null)
        {
            return;
        }

        tween.Update(deltaTime);
        if (currentState == LaserDeviceState.Active)
        {
            startPosition = Position + Data.shotPosition;
            laser.SetStartPointAndDirection(startPosition, direction);
        }
    }

    public bool CanBeClosedByPlayer() => true;

    public void Open()
    {
        if (currentState != LaserDeviceState.Disable)
        {
            return;
        }

        CurrentState = LaserDeviceState.Inactive;
        if (!Data.isTimer)
        {
            CurrentState = LaserDeviceState.Active;
        }
        else
        {
            // With a delay of 0, 1 second to prepare, 2 to burn and an interval of 5, it aims at
            // 0, burns from 1 to 3, rests, and aims again at 5. Preparing and burning together
            // should fit into the interval, or the next Aim cuts into the burn.
            task = LogicTimer.Get().Start(Data.delayTime.AsFloat(), Data.intervalTime.AsFloat(), _ => Aim());
        }
    }

    public void Close()
    {
        StopTasks();
        CurrentState = LaserDeviceState.Disable;
    }

    private void Aim()
    {
        CurrentState = LaserDeviceState.Prepare;
        shotTask = LogicTimer.Get().Start(Data.prepareTime.AsFloat(), _ => Burn());
    }

    private void Burn()
    {
        // With no player in the scene the burn is left out and the state stays Prepare until the
        // repeating task calls Aim again.
        if (Scene.HasPlayers)
        {
            CurrentState = LaserDeviceState.Active;
            inactiveTask = LogicTimer.Get().Start(Data.duringTime.AsFloat(), _ => CurrentState = LaserDeviceState.Inactive);
        }
    }

    private void StopTasks()
    {
        task?.Stop();
        shotTask?.Stop();
        inactiveTask?.Stop();
    }
}
