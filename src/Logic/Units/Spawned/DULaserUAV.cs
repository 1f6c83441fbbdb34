/*
 * Repeats a cycle of warning, attack and pause with a ring of laser beams. BeginAttack creates the
 * beams in a harmless state, OnAttackPreEnd arms them, and OnAttackEnd removes them and either
 * pauses before the next BeginAttack or plays the last action and destroys the unit. The end of
 * each action or its set time calls the next step, while Update steers the beams only during the
 * attack.
 */
namespace GameLogic;

public class DULaserUAVData : DynamicUnitData
{
    [ActionRef] public string spawnAction;
    [ActionRef] public string disappearAction;

    /// <summary>The beams are seen while it lasts, but do no harm.</summary>
    [ActionRef] public string attackPreAction;

    [ActionRef] public string attackingAction;
    [ActionRef] public string idleAction;
    [Ref(typeof(LaserDatabase))] public int laser;
    public int laserNum = 4;

    /// <summary>Degrees that the beams turn in one attack.</summary>
    public int rotateAngle = 45;

    public FP attackDuration = FP.One;
    public FP cooldownDuration = FP.One;

    /// <summary>Attacks before it is gone.</summary>
    public int attackNum = 3;
}

/// <summary>Turns a ring of beams a few times, then it is gone.</summary>
public class DULaserUAV : DynamicUnit<DULaserUAVData>
{
    private const float fullTurn = 360;

    /// <summary>
    /// Holds the beams of the current attack only. They are separate objects, so this unit must end
    /// them itself.
    /// </summary>
    private readonly List<Laser> lasers = [];
    private SpineActionPlayerLogic actionPlayer;
    private int attackNum;
    private bool attacking;

    public override void Awake()
    {
        base.Awake();
        actionPlayer = new SpineActionPlayerLogic(this);
        Play(Data.spawnAction, BeginAttack);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (!attacking)
        {
            return;
        }

        foreach (var beam in lasers)
        {
            // The angle is this step's share of the whole: 0.1 seconds of a 1 second attack over
            // 45 degrees gives 4.5.
            beam.SetDirection(MethodExtension.RotateDirection(beam.StartDirection, deltaTime / Data.attackDuration * Data.rotateAngle));
        }
    }

    public override void OnDestroy()
    {
        // Stopped first, so that no pending callback can start another attack after the beams are
        // dropped.
        actionPlayer.ResetTimerTasks();
        DropBeams();
        base.OnDestroy();
    }

    private void BeginAttack()
    {
        // Counted at the beginning, so OnAttackEnd sees the attack just finished included: with 3
        // allowed, the third ends the cycle.
        attackNum++;
        // Must precede the anchor lookup below, which reads the action now playing. It also keeps
        // the cycle going when the laser record is missing and no beam is made.
        Play(Data.attackPreAction, OnAttackPreEnd);
        if (LaserDatabase.Instance.Get(Data.laser) is not { } data)
        {
            return;
        }

        var start = BodyPosition + actionPlayer.CurrentAction.GetFireAnchorOffset(Data.faceType, FaceDir.ToVector());
        for (var i = 0; i < Data.laserNum; i++)
        {
            // Spreads the beams evenly, starting upward: four stand at 0, 90, 180 and 270 degrees.
            // The float division keeps the fraction for counts that do not divide 360.
            var beam = data.CreateLaser(start, Scene, Owner, MethodExtension.RotateDirection(LSVector2.up, i * (FP)(fullTurn / Data.laserNum)), SetDamageData);
            beam.CurrenState = Laser.LaserState.Prepare;
            lasers.Add(beam);
        }
    }

    private void OnAttackPreEnd()
    {
        // From here Update steers the beams, and they leave the Prepare state together.
        attacking = true;
        lasers.ForEach(static beam => beam.CurrenState = Laser.LaserState.Attacking);
        PlayFor(Data.attackingAction, Data.attackDuration, OnAttackEnd);
    }

    private void OnAttackEnd()
    {
        attacking = false;
        DropBeams();
        if (attackNum < Data.attackNum)
        {
            PlayFor(Data.idleAction, Data.cooldownDuration, BeginAttack);
        }
        else
        {
            Play(Data.disappearAction, () => DungeonUnitManager.Destroy(this));
        }
    }

    private void DropBeams()
    {
        lasers.ForEach(static beam => beam.DoDestory());
        lasers.Clear();
    }

    private void Play(string action, Action then) => actionPlayer.PlayAction(action.ToFinalAction(), false, null, _ => then());

    /// <summary>
    /// Loops the action for a set time, where Play runs it once and waits for its own end.
    /// </summary>
    private void PlayFor(string action, FP seconds, Action then) =>
        actionPlayer.PlayActionDelay(action.ToFinalAction(), true, ActorRotateToAimDirectionType.None, seconds, _ => then());
}
