using CustomEvents;

namespace GameLogic;

public class MonsterRollAttackStateData : MonsterStateData
{
    public enum TargetType
    {
        AimPlayer = 0,
        RandomDirection = 1,
    }

    public TargetType aimType;

    /// <summary>Units a second.</summary>
    public FP speed = 7;

    public FP duration = 5;
    [ActionRef] public string chargePre;

    /// <summary>Repeated while it rolls; its shape strikes in every frame.</summary>
    public AttackActionData charge;

    [ActionRef] public string chargeEnd;

    /// <summary>Bounces that its warning shows.</summary>
    public int shownBounces = 2;
}

/// <summary>Rolls in a line and bounces off the walls until its time is over.</summary>
public class MonsterRollAttackState : MonsterAttackState<MonsterRollAttackStateData>
{
    private readonly Rolling roll;
    private FP rolled;

    /// <summary>The direction that it has drawn and announced. It keeps it, unless its target steps forth.</summary>
    private LSVector2 drawn;

    public MonsterRollAttackState() => roll = new Rolling(this, (horizonal, vertical) => roll.Bounce(horizonal, vertical));

    /// <summary>Direction of the next roll; zero for none.</summary>
    public LSVector2 ForceChargeDir { get; set; }

    /// <summary>Off an obstacle before its target it would roll back and forth for ever.</summary>
    private bool IsRandom => ConfigData.aimType == MonsterRollAttackStateData.TargetType.RandomDirection || (Owner.AimTarget is { } target && Owner.IsCutOff(target, Owner.Position, Monster.ShotRadius));

    public override void OnEnter()
    {
        base.OnEnter();
        rolled = FP.Zero;
        Owner.MeleeAttacker.AttackInterval = FP.Zero;
        roll.Prepare();
        roll.Direction = UseForceAimDirection ? ForceAimDirection.normalized : GetChargeDir(IsRandom);
        Owner.FaceToDirection(roll.Direction);
        PlayOnce(ConfigData.chargePre, OnChargePreEnd);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!roll.IsOn)
        {
            return;
        }

        roll.Step(ConfigData.speed * Owner.Attr.SpeedRatio, deltaTime);
        rolled += deltaTime;
        if (rolled >= ConfigData.duration)
        {
            roll.Stop();
            PlayOnce(ConfigData.chargeEnd, Finish);
        }
    }

    public override void OnExit()
    {
        roll.Leave();
        Owner.InvokeEvent(default(ClearWarningMark));
        ForceChargeDir = drawn = LSVector2.zero;
        base.OnExit();
    }

    public override WarningLineData? GetWarningLineInfos()
    {
        var isRandom = IsRandom;
        drawn = isRandom ? GetChargeDir(isRandom) : LSVector2.zero;
        var direction = roll.Direction = GetChargeDir(isRandom);
        var speed = ConfigData.speed * Owner.Attr.SpeedRatio;
        return new WarningLineData
        {
            start = Owner.Position,
            direction = direction.normalized * (speed * ConfigData.duration),
            knock = ConfigData.shownBounces,
            pace = speed * Config.FrameIntervalSingle,
            width = HitColliderDatabase.Instance.Get(ConfigData.charge.collider)?.LaneWidth ?? FP.Zero,
            type = WarningLineType.Area,
        };
    }

    private LSVector2 GetChargeDir(bool isRandom) => ChooseWay(ForceChargeDir != LSVector2.zero ? ForceChargeDir : drawn, isRandom);

    private Action<FinalActionData> OnChargePreEnd => field ??= _ => roll.Begin(ConfigData.charge.ToFinalData());
}
