/*
 * Runs a stationary shooter as a loop of actions, each of which leads to the next decision. Awake
 * plays the spawn action, and its end calls Think, which picks the closing blast, a shot or
 * idling. After a shot the end of the action calls Think again; while idling, Update calls it at a
 * fixed interval. Start must have worked out the damage before OnShoot or Explode use it.
 */
namespace GameLogic;

public class DUBastionUAVData : DynamicUnitData
{
    [ActionRef] public string spawnAction;
    [ActionRef] public string idleAction;

    /// <summary>One shot; its length is the pause to the next.</summary>
    public RangeAttackActionData attackAction;

    [ActionRef] public string destroyAction;
    public InheritDamage normalAttackInherit = InheritDamage.Default(false);
    public InheritDamage destroyAttackInherit = InheritDamage.Default(false);

    /// <summary>Damage of a shot that takes none from its owner.</summary>
    public int dmgValue = 4;

    public FireModeData fireMode;
    [Ref(typeof(ProjectileDatabase))] public int bullet;
    public FP alertRange = 3;

    /// <summary>Seconds until it blows itself up.</summary>
    public FP duration = 10;

    public ExplodeEffectData destroyEffect;
    [Ref(typeof(ProjectileDatabase))] public int destroyProjectile;
    public FireModeData destroyFireMode;
}

/// <summary>Hovers on its place, shoots at whoever comes near, and ends in a blast.</summary>
public class DUBastionUAV : DynamicUnit<DUBastionUAVData>
{
    private static readonly FP thinkInterval = 0.25f;

    private SpineActionPlayerLogic actionPlayer;
    /// <summary>
    /// Grows from the first Update, so the spawn action counts toward the lifetime. Think alone
    /// reads it.
    /// </summary>
    private FP existTime;
    private FP idleThinkDelay;
    /// <summary>
    /// Tells who calls Think next: Update while it is set, the end of the running action while it
    /// is not. Both at once would start actions over each other.
    /// </summary>
    private bool isIdle;
    private FireMode fireMode;
    private Actor aimTarget;
    private int dmgValue;
    private ExplodeEffectData destroyEffect;

    public override void Awake()
    {
        base.Awake();
        actionPlayer = new SpineActionPlayerLogic(this);
        actionPlayer.PlayAction(Data.spawnAction.ToFinalAction(), false, null, _ => Think());
    }

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        // A record without a fire mode falls back to the normal one, so OnShoot needs no null
        // check.
        fireMode = (Data.fireMode ?? new FireModeNormalData()).CreateEntity();
    }

    public override void Start()
    {
        base.Start();
        dmgValue = Data.dmgValue;
        // Changes dmgValue in place from what the owner passed on. The projectiles of the closing
        // blast use this value too, while the blast itself has its own inheritance.
        Data.normalAttackInherit.PreProcess(ref dmgValue, SetDamageData);
        destroyEffect = Data.destroyEffect;
        destroyEffect.dmg = Data.destroyAttackInherit.PreProcess(destroyEffect.dmg, SetDamageData);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (isIdle && (idleThinkDelay += deltaTime) >= thinkInterval)
        {
            idleThinkDelay = FP.Zero;
            Think();
        }

        existTime += deltaTime;
    }

    public override void OnDestroy()
    {
        // Pending action callbacks would otherwise still call Think or Explode on a unit that is
        // gone.
        actionPlayer.ResetTimerTasks();
        base.OnDestroy();
    }

    private void Think()
    {
        // Checked only between actions, so a shot under way is finished first. With a duration of
        // 10 an idle unit notices at the next think, at most about a quarter of a second late.
        if (existTime >= Data.duration)
        {
            // Stops Update from thinking again, which would restart the closing action before it
            // can destroy the unit.
            isIdle = false;
            actionPlayer.PlayAction(Data.destroyAction.ToFinalAction(), false, _ => Explode(), _ => DungeonUnitManager.Destroy(this));
            return;
        }

        aimTarget = Attacker.FindNearestEnemy(Scene, BodyPosition, AttackGroupMask, Data.alertRange, null);
        if (aimTarget != null)
        {
            isIdle = false;
            FaceToPoint(aimTarget.BodyPosition);
            actionPlayer.PlayAction(Data.attackAction.ToFinalData(), false, OnShoot, _ => Think());
        }
        else if (!isIdle)
        {
            // Set only on entering, so the looping idle action is not restarted at each think that
            // finds nobody.
            isIdle = true;
            actionPlayer.PlayAction(Data.idleAction.ToFinalAction(), true, null, null);
        }
    }

    private void OnShoot(FinalActionData action)
    {
        // The muzzle is taken from the action now playing and the way the unit faces, which is why
        // Think turns it to the target before it starts the attack.
        var start = BodyPosition + actionPlayer.CurrentAction.GetFireAnchorOffset(Data.faceType, FaceDir.ToVector());
        fireMode.Shoot(Data.bullet, start, aimTarget, SetDamageData, TransmitDamageData.Default(Owner, dmgValue));
    }

    private void Explode()
    {
        ExplodeEffectManager.Create(Position, Scene, destroyEffect, GameManager.HitboxLayerMask, LSVector2.right, AttackGroupMask, SetDamageData, null);
        (Data.destroyFireMode ?? new FireModeNormalData()).CreateEntity()
            .Shoot(Data.destroyProjectile, BodyPosition, BodyPosition, SetDamageData, TransmitDamageData.Default(Owner, dmgValue));
    }
}
