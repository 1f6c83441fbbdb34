namespace GameLogic;

public class BossWitchDropIceState2Data : MonsterStateData
{
    public RangeAttackActionData actionData;
    [Ref(typeof(DynamicUnitDatabase))] public int duID;
    public int lineNum = 3;

    /// <summary>Degrees between two lines.</summary>
    public FP lineAngle = 30;

    public FP startDistance = FP.One;
    public int iceNumPerLine = 10;

    /// <summary>From one piece of a line to the next.</summary>
    public FP iceDistance = FP.Half;

    /// <summary>Seconds from one piece of a line to the next.</summary>
    public FP interval = 0.1f;
}

/// <summary>Ice grows from her in a fan of lines, the middle one toward her target.</summary>
public class BossWitchDropIceState2 : BossWitchEmitterState<BossWitchDropIceState2Data>
{
    private readonly List<LSVector2> lineDirs = [];

    protected override RangeAttackActionData Action => ConfigData.actionData;

    protected override int DynamicUnitID => ConfigData.duID;

    protected override FP Interval => ConfigData.interval;

    protected override int Total => ConfigData.iceNumPerLine;

    protected override void Aim()
    {
        var target = Owner.AimTarget ?? Owner.Scene.AllAlivePlayers.GetRandom();
        var middle = target == null ? Owner.FaceDir.ToVector() : (target.BodyPosition - Owner.BodyPosition).normalized;
        lineDirs.Clear();
        for (var i = 0; i < ConfigData.lineNum; i++)
        {
            lineDirs.Add(MethodExtension.RotateDirection(middle, i * ConfigData.lineAngle - (ConfigData.lineNum - 1) * ConfigData.lineAngle / 2));
        }
    }

    protected override void Emit()
    {
        var distance = ConfigData.startDistance + Count * ConfigData.iceDistance;
        foreach (var direction in lineDirs)
        {
            var place = Owner.AttackAnchor + direction * distance;
            if (Owner.Scene.ContainPoint(place) && Owner.Scene.IsWalkable(place, GroundMaterialDatabase.Instance.AllPassMask))
            {
                Place(place);
            }
        }
    }
}
