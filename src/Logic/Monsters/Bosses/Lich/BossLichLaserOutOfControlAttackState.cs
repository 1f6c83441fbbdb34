/*
 * Runs a boss attack as a chain of callbacks: teleport action, a short absence, a first beam, then
 * a pair of beams. Disappear, CreateLaser, OnPreEnd and OnFirstAttackEnd each start the next step,
 * while a timer from OnPreEnd lets RaisePair show the pair ahead of its burning. OnUpdate only
 * turns beams, and waits for attacking, which OnPreEnd sets once the laser array is filled. The
 * steps share that array, indexed by first, left and right, and OnExit stops both timers so that
 * neither fires afterwards.
 */
using CustomEvents;

namespace GameLogic;

public class BossLichLaserOutOfControlAttackStateData : MonsterStateData
{
    [ActionRef] public string preAction;
    public RangeAttackActionData attackAction;
    [ActionRef] public string teleportAction;
    [Ref(typeof(LaserDatabase))] public int laserID;

    /// <summary>Seconds that the first beam burns.</summary>
    public FP firstAttackDuration;

    /// <summary>Degrees a second; 0 for a beam that stands still.</summary>
    public FP firstAttackRotateSpeed;

    /// <summary>Degrees from the first beam to each of the pair.</summary>
    public FP secondAttackDegreeOffset;

    /// <summary>The pair is seen so many seconds before it burns.</summary>
    public FP secondAttackAttckAheadTime;

    /// <summary>
    /// Seconds from the end of the first beam to Finish; the pair burns during them.
    /// </summary>
    public FP secondAttackDuration;

    /// <summary>Degrees a second by which the pair closes.</summary>
    public FP secondAttackRoateSpeed;

    public LSVector2 laserOffset;

    /// <summary>Shown on his body meanwhile.</summary>
    [Ref(typeof(EffectDatabase))] public int effect;
}

/// <summary>From the middle of the room one beam sweeps toward his target; then a pair on both sides of it closes like scissors.</summary>
public class BossLichLaserOutOfControlAttackState : BossLichBeamState<BossLichLaserOutOfControlAttackStateData>
{
    private const float awayTime = 0.5f;
    private const int first = 0;
    private const int left = 1;
    private const int right = 2;

    private static readonly LSVector2 place = new(0, -1.28f);

    private TimerTask secondCreateLaser;
    private TimerTask appearTask;
    private bool attacking;

    /// <summary>0 before it is settled.</summary>
    private int rotateAxis;

    /// <summary>
    /// Sum of the degrees swept since firstAttackStartDir; the beam is turned from that start by
    /// the whole sum, not from its last direction.
    /// </summary>
    private FP firsetAttackRotateDegree;
    /// <summary>
    /// While the first beam sweeps, it holds the turn that the pair has made along with it; in the
    /// closing branch of OnUpdate it falls and so narrows the pair.
    /// </summary>
    private FP secondAttackRotateDegree;
    private LSVector2 firstAttackStartDir;
    private LSVector2 secondAttackStartDir;

    protected override int LaserID => ConfigData.laserID;

    protected override RangeAttackActionData Attack => ConfigData.attackAction;

    protected override LSVector2 Offset => ConfigData.laserOffset;

    /// <summary>
    /// TurnPair uses both beams without a null check, so its callers ask this first. After
    /// CreateLaser it stays false until RaisePair has filled both places.
    /// </summary>
    private bool HasPair => laser.Length > right && laser[left] != null && laser[right] != null;

    public override void OnEnter()
    {
        base.OnEnter();
        (attacking, rotateAxis, firsetAttackRotateDegree, secondAttackRotateDegree) = (false, 0, FP.Zero, FP.Zero);
        PlayOnce(ConfigData.teleportAction, Disappear);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!attacking)
        {
            return;
        }

        // A sweeping first beam goes first, since Sweep also carries the pair along; the pair
        // closes only in the other branch.
        if (laser[first] is { } beam && ConfigData.firstAttackRotateSpeed > FP.Zero)
        {
            Sweep(beam, deltaTime);
        }
        else if (ConfigData.secondAttackRoateSpeed > FP.Zero && HasPair)
        {
            // With an offset of 60 and a speed of 30 the pair stands at +30 and -30 after one
            // second and meets after two.
            secondAttackRotateDegree -= ConfigData.secondAttackRoateSpeed * deltaTime;
            var offset = ConfigData.secondAttackDegreeOffset + secondAttackRotateDegree;
            TurnPair(offset, -offset);
        }
    }

    public override void OnExit()
    {
        secondCreateLaser?.Stop();
        appearTask?.Stop();
        secondCreateLaser = appearTask = null;
        // He may leave during the absence, or have been frozen at its end, and would otherwise
        // stay away.
        SetAway(false);
        base.OnExit();
        Owner.ShowFXOnBody(ConfigData.effect, false, LSVector2.zero, null, true);
    }

    private void Disappear(FinalActionData action)
    {
        SetAway(true);
        Owner.Position = Owner.Scene.WorldOffset + place;
        Owner.InvokeEvent(default(ActorUpdateTransform));
        appearTask = LogicTimer.Get().Start(awayTime, _ =>
        {
            // Frozen, he gets no beam: the chain stops here, and ending the absence is left to
            // OnExit.
            if (Owner.InFreeze)
            {
                return;
            }

            SetAway(false);
            CreateLaser();
        });
    }

    private void CreateLaser()
    {
        PlayOnce(ConfigData.preAction, OnPreEnd);
        Owner.ShowFXOnBody(ConfigData.effect, true, LSVector2.zero, null, true);
        AimFirst(out var start, out firstAttackStartDir);
        laser = [CreateBeam(start, firstAttackStartDir), null, null];
    }

    private void OnPreEnd(FinalActionData action)
    {
        Owner.PlayActionDelay(Attack.ToFinalData(), true, ConfigData.firstAttackDuration, OnFirstAttackEnd);
        // Counted from the same moment as the first burning. With 3 seconds of burning and 1
        // ahead, the pair shows after 2; a longer ahead time than the burning gives 0, not a
        // negative wait.
        var wait = LSMath.Max(ConfigData.firstAttackDuration - ConfigData.secondAttackAttckAheadTime, FP.Zero);
        secondCreateLaser = LogicTimer.Get().Start(wait.AsFloat(), _ => RaisePair());
        Burn(laser[first]);
        attacking = true;
    }

    private void RaisePair()
    {
        // The pair takes its start point and direction from the first beam, so without that beam
        // the choice goes back to the FSM.
        if (laser[first] is not { } beam)
        {
            FSM.Think(true);
            return;
        }

        secondAttackStartDir = beam.StartDirection;
        laser[left] = CreateBeam(beam.StartPoint, MethodExtension.RotateDirection(secondAttackStartDir, ConfigData.secondAttackDegreeOffset));
        laser[right] = CreateBeam(beam.StartPoint, MethodExtension.RotateDirection(secondAttackStartDir, -ConfigData.secondAttackDegreeOffset));
    }

    private void OnFirstAttackEnd(FinalActionData action)
    {
        if (laser[first] is { } beam)
        {
            // Read before the beam is destroyed. The closing is measured from this direction,
            // which is why the counter restarts at 0 below.
            secondAttackStartDir = beam.StartDirection;
            beam.DoDestory();
            laser[first] = null;
        }

        secondAttackRotateDegree = FP.Zero;
        Owner.PlayActionDelay(Attack.ToFinalData(), true, ConfigData.secondAttackDuration, Finish);
        if (HasPair)
        {
            Burn(laser[left]);
            Burn(laser[right]);
        }
    }

    private void Sweep(Laser beam, FP deltaTime)
    {
        // Asked only while the axis is 0, so a side once settled is kept even if the target
        // crosses the beam.
        if (rotateAxis == 0)
        {
            rotateAxis = DecideRotateAxis(firstAttackStartDir);
        }

        var step = ConfigData.firstAttackRotateSpeed * deltaTime * rotateAxis;
        firsetAttackRotateDegree += step;
        Turn(beam, MethodExtension.RotateDirection(firstAttackStartDir, firsetAttackRotateDegree));
        if (HasPair)
        {
            // The same step as the first beam keeps the pair's distance: with an offset of 60 and
            // 10 degrees turned, they stand at 70 and -50.
            secondAttackRotateDegree += step;
            TurnPair(ConfigData.secondAttackDegreeOffset + secondAttackRotateDegree, -ConfigData.secondAttackDegreeOffset + secondAttackRotateDegree);
        }
    }

    private void TurnPair(FP leftDegree, FP rightDegree)
    {
        Turn(laser[left], MethodExtension.RotateDirection(secondAttackStartDir, leftDegree));
        Turn(laser[right], MethodExtension.RotateDirection(secondAttackStartDir, rightDegree));
    }

    private static void Burn(Laser beam)
    {
        if (beam != null)
        {
            beam.CurrenState = Laser.LaserState.Attacking;
        }
    }
}
