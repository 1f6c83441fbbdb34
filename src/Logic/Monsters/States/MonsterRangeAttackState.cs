/*
 * Fires a single volley in one of three ways: from the monster along its aim, from a configured
 * place of the room, or one shot per living player starting at that player. OnEnter starts the
 * action, whose shot callback picks the way and whose end lets the state machine choose again.
 * GetWarningLineInfos builds its line from the same StartPoint and BaseDirection as the shot. Both
 * can read shootContext, so it has to be taken before either is used.
 */
using CustomEvents;

namespace GameLogic;

public class MonsterRangeAttackStateData : MonsterStateData
{
    public RangeAttackActionData actionData;
    public DirAdjustType dirAdjust;

    /// <summary>One shot straight ahead when there is none.</summary>
    public FireModeData fireMode;

    [Ref(typeof(ProjectileDatabase))] public int bulletID;

    /// <summary>Room that the shot needs between walls.</summary>
    public FP bulletRadius = 0.2f;

    /// <summary>One volley at every living player of the room.</summary>
    public bool shootAlongPlayer;

    public LSVector2 alongPlayerOffset;

    /// <summary>From a fixed place of the room, the same way every time.</summary>
    public bool shootFromConfigData;

    /// <summary>
    /// Counted from the WorldOffset of the scene: (3, 2) with an offset of (100, 0) starts the shot
    /// at (103, 2).
    /// </summary>
    public LSVector2 configPosition;
    public LSVector2 configDirection;
}

/// <summary>One volley.</summary>
public class MonsterRangeAttackState : MonsterAttackState<MonsterRangeAttackStateData>
{
    private ActorActivityContext shootContext;
    private FireMode fireMode;

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = (ConfigData.fireMode ?? new FireModeNormalData()).CreateEntity();
    }

    public override bool CanEnter(bool forceRestart)
    {
        if (Owner.AimTarget is not { } target)
        {
            return false;
        }

        var allowed = base.CanEnter(forceRestart);
        // Shots that start at the players need no free way, only somebody alive; the others need
        // room for bulletRadius along the adjusted direction.
        return allowed && (ConfigData.shootAlongPlayer ? Owner.Scene.AllAlivePlayers.Count > 0 : IsWayFree(target, ConfigData.bulletRadius, Owner.ShootRange, Adjust(target.BodyPosition - Owner.BodyPosition)));
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, Finish);
        shootContext = Owner.GetActivityContext(false);
        Owner.FaceToDirection(Adjust(UseForceAimDirection ? ForceAimDirection : shootContext.ShouldFaceDirection));
    }

    public override void OnExit()
    {
        Owner.InvokeEvent(default(ClearWarningMark));
        base.OnExit();
    }

    public override WarningLineData? GetWarningLineInfos()
    {
        // Shots that start at several players have no one line to show.
        if (ConfigData.shootAlongPlayer)
        {
            return null;
        }

        shootContext = Owner.GetActivityContext(false);
        return new WarningLineData
        {
            start = StartPoint,
            direction = Adjust(BaseDirection),
            knock = IsBulletPinBall(ConfigData.bulletID) ? 1 : 0,
            fireMode = fireMode,
        };
    }

    private LSVector2 StartPoint => ConfigData.shootFromConfigData
        ? ConfigData.configPosition + Owner.Scene.WorldOffset
        : Owner.GetShootPoint(shootContext.ShootDirection, LSVector2.zero);

    private LSVector2 BaseDirection => ConfigData.shootFromConfigData ? ConfigData.configDirection : shootContext.ShootDirection;

    private static bool IsBulletPinBall(int bulletId) => ProjectileDatabase.Instance.Get(bulletId)?.collisionType == ProjectileCollisionType.Pinball;

    private LSVector2 Adjust(LSVector2 direction) => MethodExtension.AdjustDir(ConfigData.dirAdjust, direction);

    private Action<FinalActionData> OnShoot => field ??= _ =>
    {
        if (ConfigData.shootAlongPlayer)
        {
            foreach (var player in Owner.Scene.players)
            {
                if (player.IsAlive)
                {
                    // The start is the player's own place, so the monster's position and facing
                    // play no part in it.
                    Shoot(player.BodyPosition + ConfigData.alongPlayerOffset, LSVector2.zero);
                }
            }

            return;
        }

        var start = StartPoint;
        // A forced direction takes precedence even over the configured one, and dirAdjust is
        // applied to whichever is used.
        Shoot(start, start + Adjust(UseForceAimDirection ? ForceAimDirection : BaseDirection));
    };

    private void Shoot(LSVector2 start, LSVector2 aimPoint)
    {
        var damage = Owner.GetTransmitDamage(true, false);
        fireMode.Shoot(ConfigData.bulletID, start, aimPoint, damage);
    }
}
