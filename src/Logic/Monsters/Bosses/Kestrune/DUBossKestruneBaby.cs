namespace GameLogic;

public class DUBossKestruneBabyData : DynamicUnitData
{
    [ActionRef] public string spawnAction;

    /// <summary>Repeated while the beam burns.</summary>
    [ActionRef] public string attackAction;

    [ActionRef] public string idleAction;
    [ActionRef] public string deadAction;

    /// <summary>The beam is seen while it lasts, but does no harm.</summary>
    [ActionRef] public string preAction;

    [Ref(typeof(LaserDatabase))] public int laser;

    /// <summary>Where the beam starts, as it is when the unit faces left.</summary>
    public LSVector2 laserOffset;
}

/// <summary>One of the young of the kestrune: sits in its corner and sweeps a beam when it is told to. It cannot be hurt.</summary>
public class DUBossKestruneBaby : DynamicUnit<DUBossKestruneBabyData>
{
    private bool attacking;
    private bool dead;
    private Laser laser;
    private FP laserTime;

    public BossKestruneLaser ConfigData { get; private set; }

    public SpineActionPlayerLogic ActionPlayer { get; private set; }

    public LSVector2 LaserDir { get; private set; }

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        ActionPlayer = new SpineActionPlayerLogic(this);
    }

    public override void Start()
    {
        base.Start();
        Play(Data.spawnAction, false, _ => Play(Data.idleAction, true, null));
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (dead || laser == null || !attacking)
        {
            return;
        }

        if (laserTime >= ConfigData.laserDuration)
        {
            attacking = false;
            Play(Data.idleAction, true, null);
            DropBeam();
            return;
        }

        laserTime += deltaTime;
        var degree = ConfigData.rotateSpeed * deltaTime;
        laser.SetDirection(MethodExtension.RotateDirection(laser.StartDirection, ConfigData.clockwise ? -degree : degree));
    }

    public override void OnDestroy()
    {
        ActionPlayer.ResetTimerTasks();
        base.OnDestroy();
    }

    /// <summary>Ignored while a beam is there.</summary>
    public void Attack(in BossKestruneLaser configData)
    {
        if (laser != null || dead)
        {
            return;
        }

        laserTime = FP.Zero;
        ConfigData = configData;
        Play(Data.preAction, false, _ => OnPreEnd());
        LaserDir = MethodExtension.RotateDirection(LSVector2.right, configData.startAngle);

        // It was made before its mother had the strength of her floor.
        UpdateSetDamage(false);
        var offset = FaceDir == FaceDirection.Left ? Data.laserOffset : new LSVector2(-Data.laserOffset.x, Data.laserOffset.y);
        var start = BodyPosition + ActionPlayer.CurrentAction.GetFireAnchorOffset(Data.faceType, FaceDir.ToVector()) + offset;
        laser = LaserDatabase.Instance.Get(Data.laser)?.CreateLaser(start, Scene, Owner, LaserDir, SetDamageData);
        if (laser != null)
        {
            laser.CurrenState = Laser.LaserState.Prepare;
        }
    }

    public void OnDead()
    {
        if (dead)
        {
            return;
        }

        dead = true;
        DropBeam();
        Play(Data.deadAction, false, _ => DungeonUnitManager.Destroy(this));
    }

    private void OnPreEnd()
    {
        if (laser == null)
        {
            Play(Data.idleAction, true, null);
            return;
        }

        Play(Data.attackAction, true, null);
        attacking = true;
        laser.CurrenState = Laser.LaserState.Attacking;
    }

    private void DropBeam()
    {
        laser?.DoDestory();
        laser = null;
    }

    private void Play(string action, bool loop, Action<FinalActionData> onEnd) => ActionPlayer.PlayAction(action.ToFinalAction(), loop, null, onEnd);
}
