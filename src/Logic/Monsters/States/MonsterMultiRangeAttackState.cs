/*
 * Fires attackNum volleys in a row as a loop of callbacks: the opening action leads to PlayVolley,
 * OnShoot fires and counts, and OnShootEnd either turns the aim and plays the next volley or goes
 * on to the recovery. shootDir carries the aim from one volley to the next, and shootCount decides
 * when the loop ends. Both are set again on entry, while fireMode is made once on load and reused.
 */
using CustomEvents;

namespace GameLogic;

public class MonsterMultiRangeAttackStateData : MonsterStateData
{
    [ActionRef] public string preAction;

    /// <summary>Played once for each volley.</summary>
    public RangeAttackActionData loopAction;

    [ActionRef] public string recoverAction;

    /// <summary>One shot straight ahead when there is none.</summary>
    public FireModeData fireMode;

    [Ref(typeof(ProjectileDatabase))] public int bulletID;
    public int attackNum = 3;

    /// <summary>Degrees that the aim turns toward the target between two volleys.</summary>
    public FP maxAdjustAngle = 30;
}

/// <summary>Several volleys in a row, each aimed a little better.</summary>
public class MonsterMultiRangeAttackState : MonsterAttackState<MonsterMultiRangeAttackStateData>
{
    private static readonly FP castRadius = 0.2f;

    private LSVector2 shootDir;
    private FireMode fireMode;
    private int shootCount;

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = (ConfigData.fireMode ?? new FireModeNormalData()).CreateEntity();
    }

    /// <summary>
    /// The target is tested first because IsWayFree needs one; the cast begins at ShootRange from
    /// the body and must reach the target with no wall in between.
    /// </summary>
    public override bool CanEnter(bool forceRestart) => Owner.AimTarget is { } target && base.CanEnter(forceRestart) && IsWayFree(target, castRadius, Owner.ShootRange);

    public override void OnEnter()
    {
        base.OnEnter();
        PlayOnce(ConfigData.preAction, PlayVolley);
        shootDir = UseForceAimDirection ? ForceAimDirection : Owner.GetActivityContext(false).ShouldFaceDirection;
        Owner.FaceToDirection(shootDir);
        shootCount = 0;
    }

    public override void OnExit()
    {
        Owner.InvokeEvent(default(ClearWarningMark));
        base.OnExit();
    }

    public override WarningLineData? GetWarningLineInfos()
    {
        // Also stores the aim, which OnEnter sets anew when the attack itself begins.
        shootDir = Owner.GetActivityContext(false).ShouldFaceDirection;
        return new WarningLineData
        {
            start = Owner.GetShootPoint(shootDir, LSVector2.zero),
            direction = shootDir,
            knock = ProjectileDatabase.Instance.Get(ConfigData.bulletID)?.collisionType == ProjectileCollisionType.Pinball ? 1 : 0,
            fireMode = fireMode,
        };
    }

    private Action<FinalActionData> PlayVolley => field ??= _ => Owner.PlayAction(ConfigData.loopAction.ToFinalData(), false, OnShoot, OnShootEnd);

    private Action<FinalActionData> OnShoot => field ??= _ =>
    {
        var start = Owner.GetShootPoint(shootDir, LSVector2.zero);
        var damage = Owner.GetTransmitDamage(true, false);
        fireMode.Shoot(ConfigData.bulletID, start, start + (UseForceAimDirection ? ForceAimDirection : shootDir), damage);
        shootCount++;
    };

    private Action<FinalActionData> OnShootEnd => field ??= action =>
    {
        // The test comes after a volley, and OnShoot does the counting: with attackNum at 3 and
        // one shot to an action, the aim is adjusted twice, after the first and the second.
        if (shootCount >= ConfigData.attackNum)
        {
            PlayOnce(ConfigData.recoverAction, Finish);
            return;
        }

        if (Owner.AimTarget is { } target)
        {
            var angle = LSVector2.AngleWithAxis(shootDir, (target.BodyPosition - Owner.BodyPosition).normalized);
            // A target 50 degrees off with a limit of 30 gets a turn of 30 now and, if it stands
            // still, the other 20 after the next volley.
            shootDir = MethodExtension.RotateDirection(shootDir, LSMath.Clamp(angle, -ConfigData.maxAdjustAngle, ConfigData.maxAdjustAngle));
        }

        Owner.FaceToDirection(shootDir);
        PlayVolley(action);
    };
}
