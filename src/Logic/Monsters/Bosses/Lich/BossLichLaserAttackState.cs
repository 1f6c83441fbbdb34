namespace GameLogic;

public class BossLichLaserAttackStateData : MonsterStateData
{
    /// <summary>The beams are seen while it lasts, but do no harm.</summary>
    [ActionRef] public string preAction;

    public RangeAttackActionData attackAction;

    /// <summary>Seconds that the beams burn.</summary>
    public FP attackDuration = FP.One;

    [Ref(typeof(LaserDatabase))] public int laserID;
    public int laserNum = 4;

    /// <summary>Degrees a second; below 1 they stand still.</summary>
    public int rotateSpeed = 60;

    public LSVector2 laserOffset;
}

/// <summary>A wheel of beams, one of them at his target. It turns toward where the target is when the beams begin to burn.</summary>
public class BossLichLaserAttackState : BossLichBeamState<BossLichLaserAttackStateData>
{
    private const int fullTurn = 360;

    private bool attacking;
    private LSVector2 startDir;

    /// <summary>0 before it is settled.</summary>
    private int rotateAxis;

    private FP rotateDegree;
    private FP angleDelta;

    protected override int LaserID => ConfigData.laserID;

    protected override RangeAttackActionData Attack => ConfigData.attackAction;

    protected override LSVector2 Offset => ConfigData.laserOffset;

    public override void OnEnter()
    {
        base.OnEnter();
        PlayOnce(ConfigData.preAction, OnPreEnd);
        AimFirst(out var start, out startDir);
        laser = new Laser[ConfigData.laserNum];
        angleDelta = ConfigData.laserNum == 0 ? 0 : fullTurn / ConfigData.laserNum;
        for (var i = 0; i < laser.Length; i++)
        {
            laser[i] = CreateBeam(start, MethodExtension.RotateDirection(startDir, i * angleDelta));
        }

        (attacking, rotateAxis, rotateDegree) = (false, 0, FP.Zero);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!attacking || ConfigData.rotateSpeed <= 0)
        {
            return;
        }

        if (rotateAxis == 0)
        {
            rotateAxis = DecideRotateAxis(startDir);
        }

        rotateDegree += ConfigData.rotateSpeed * deltaTime * rotateAxis;
        var first = MethodExtension.RotateDirection(startDir, rotateDegree);
        for (var i = 0; i < laser.Length; i++)
        {
            if (laser[i] is { } beam)
            {
                Turn(beam, MethodExtension.RotateDirection(first, i * angleDelta));
            }
        }
    }

    private void OnPreEnd(FinalActionData action)
    {
        Owner.PlayActionDelay(ConfigData.attackAction.ToFinalData(), true, ConfigData.attackDuration, Finish);
        foreach (var beam in laser)
        {
            if (beam != null)
            {
                beam.CurrenState = Laser.LaserState.Attacking;
            }
        }

        attacking = true;
    }
}
