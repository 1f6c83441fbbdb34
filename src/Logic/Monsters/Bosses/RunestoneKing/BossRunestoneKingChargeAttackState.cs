using CustomEvents;

namespace GameLogic;

public class BossRunestoneKingChargeAttackStateData : MonsterStateData
{
    public RangeAttackActionData actionData;

    /// <summary>A stone for each, with +x along the shot. He travels with the one at zero.</summary>
    [SetIt("he never comes back")] public LSVector2[] bulletOffset;

    /// <summary>The middle of the ground on which he appears again, from the middle of the room.</summary>
    public LSVector2 roomOffset;

    [ActionRef] public string remodelingActionData;

    /// <summary>Seconds from each effect to what it announces.</summary>
    public FP bossAppearFXDataAhead;

    [Ref(typeof(EffectDatabase))] public int bossAppearFXData;
    [Ref(typeof(EffectDatabase))] public int bossDisappearFXData;
    [Ref(typeof(ProjectileDatabase))] public int bulletID;

    /// <summary>Room that the stones need between walls.</summary>
    public FP bulletRadius = 0.2f;
}

/// <summary>He hurls himself at his target as a volley of stones, and stands where the middle one ends.</summary>
public class BossRunestoneKingChargeAttackState : MonsterState<BossRunestoneKingChargeAttackStateData>
{
    private static readonly FP appearSize = 10.24f;

    private TimerTask appearFXTask;
    private TimerTask disappearFXTask;
    private ActorActivityContext shootContext;
    private FireMode fireMode;

    /// <summary>The stone that carries him.</summary>
    private Projectile carrier;

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = new FireModeNormalData().CreateEntity();
    }

    public override bool CanEnter(bool forceRestart) =>
        Owner.AimTarget is { } target && base.CanEnter(forceRestart) && IsWayFree(target, ConfigData.bulletRadius, Owner.ShootRange);

    public override void OnEnter()
    {
        base.OnEnter();
        carrier = null;
        Owner.onPrjectileDestroy += OnPrjectileDestroy;
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, null);
        shootContext = Owner.GetActivityContext(false);
        Owner.FaceToDirection(shootContext.ShouldFaceDirection);
    }

    public override void OnExit()
    {
        // Whatever ended it, he is there again: he must not come back to life by a stone that lands later.
        Owner.onPrjectileDestroy -= OnPrjectileDestroy;
        disappearFXTask?.Stop();
        appearFXTask?.Stop();
        disappearFXTask = appearFXTask = null;
        SetAway(false);
        base.OnExit();
    }

    private void OnShoot(FinalActionData action)
    {
        foreach (var offset in ConfigData.bulletOffset ?? [])
        {
            var direction = shootContext.ShootDirection;
            var turned = MethodExtension.RotateDirection(offset, LSVector2.AngleWithAxis(LSVector2.right, direction));
            var start = Owner.GetShootPoint(direction, LSVector2.zero) + turned;
            var fired = fireMode.Shoot(ConfigData.bulletID, start, start + direction, Owner.GetTransmitDamage(true, false));
            if (offset == LSVector2.zero && fired.Count > 0)
            {
                carrier = fired[0];
            }
        }

        ShowOnBody(ConfigData.bossDisappearFXData);
        disappearFXTask = LogicTimer.Get().Start(ConfigData.bossAppearFXDataAhead.AsFloat(), _ => Vanish());
    }

    private void Vanish()
    {
        if (!Owner.InFreeze)
        {
            SetAway(true);
        }
    }

    private void OnPrjectileDestroy(Projectile stone)
    {
        if (stone != carrier)
        {
            return;
        }

        carrier = null;
        if (Owner.InFreeze)
        {
            return;
        }

        var cells = Owner.Scene.GetGridsInRectBySize(
            Owner.Scene.WorldOffset + ConfigData.roomOffset, new LSVector2(appearSize, appearSize), GroundMaterialDatabase.Instance.GroundMask);
        cells.RemoveAll(cell => !IsRoomy(cell));
        var place = stone.BodyPosition.Nearest(cells) ?? Owner.Position;
        ShowOnBody(ConfigData.bossAppearFXData);
        appearFXTask = LogicTimer.Get().Start(ConfigData.bossAppearFXDataAhead.AsFloat(), _ => Appear(place));
    }

    private void Appear(LSVector2 place)
    {
        if (Owner.InFreeze)
        {
            return;
        }

        disappearFXTask?.Stop();
        Owner.Position = place;
        FaceTarget();
        SetAway(false);
        Owner.InvokeEvent(default(ActorUpdateTransform));
        PlayOnce(ConfigData.remodelingActionData, Finish);
    }

    private void ShowOnBody(int effect) => Owner.ShowFXOnBody(effect, true, LSVector2.zero, null, false);
}
