/*
 * Lets a boss shoot at his target, vanish with the shot and come back near where it ends. OnLoad
 * draws the fire mode and bullet; OnEnter aims and listens for destroyed projectiles; OnShoot
 * sends him away; OnPrjectileDestroy places him, shows him and plays the last action, whose end
 * finishes the state. The two halves are linked by bulletID, which tells his shot from other
 * projectiles. OnExit ends the listening and the absence wherever the chain stopped.
 */
using CustomEvents;

namespace GameLogic;

public class BossMageKingRangeAttackStateData : MonsterStateData
{
    public RangeAttackActionData actionData;

    /// <summary>Each mage king keeps to one of the two ways, drawn when he comes.</summary>
    public FireModeData clockFireMode;

    [Ref(typeof(ProjectileDatabase))] public int clockBulletID;
    public FireModeData anticlockFireMode;
    [Ref(typeof(ProjectileDatabase))] public int anticlockBulletID;

    /// <summary>Room that the shot needs between walls.</summary>
    public FP bulletRadius = 0.2f;

    [Ref(typeof(EffectDatabase))] public int appearFX;
    [ActionRef] public string appearAction;

    /// <summary>Width of the square around the shot's end in which he appears.</summary>
    public FP appearRange;
}

/// <summary>He rides his own shot, and stands where it ends.</summary>
public class BossMageKingRangeAttackState : MonsterState<BossMageKingRangeAttackStateData>
{
    private ActorActivityContext shootContext;
    private FireMode fireMode;
    private int bulletID;

    public override void OnLoad()
    {
        base.OnLoad();
        var clock = LSRandom.Range(0, 2) == 1;
        // Mode and bullet must come from the same draw. A fire mode left unset is replaced by the
        // normal one.
        fireMode = ((clock ? ConfigData.clockFireMode : ConfigData.anticlockFireMode) ?? new FireModeNormalData()).CreateEntity();
        bulletID = clock ? ConfigData.clockBulletID : ConfigData.anticlockBulletID;
    }

    public override bool CanEnter(bool forceRestart) =>
        Owner.AimTarget is { } target && base.CanEnter(forceRestart) && IsWayFree(target, ConfigData.bulletRadius, Owner.ShootRange);

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, null);
        shootContext = Owner.GetActivityContext(false);
        Owner.FaceToDirection(shootContext.ShouldFaceDirection);
        Owner.onPrjectileDestroy += OnPrjectileDestroy;
    }

    public override void OnExit()
    {
        // Whatever ended it, he no longer rides.
        Owner.onPrjectileDestroy -= OnPrjectileDestroy;
        SetAway(false);
        base.OnExit();
    }

    private void OnShoot(FinalActionData action)
    {
        var direction = shootContext.ShootDirection;
        var start = Owner.GetShootPoint(direction, LSVector2.zero);
        var damage = Owner.GetTransmitDamage(true, false);
        if (fireMode.Shoot(bulletID, start, start + direction, damage).Count == 0)
        {
            // Nothing to ride.
            FSM.Think(true);
            return;
        }

        SetAway(true);
    }

    private void OnPrjectileDestroy(Projectile shot)
    {
        if (shot.Data.DataId != bulletID)
        {
            return;
        }

        // If several shots carry this id, the first to end decides, and the rest no longer move
        // him. The second removal in OnExit then does nothing.
        Owner.onPrjectileDestroy -= OnPrjectileDestroy;
        // Dead or frozen, he is not placed here; OnExit ends his absence.
        if (Owner.IsDead || Owner.InFreeze)
        {
            return;
        }

        var size = new LSVector2(ConfigData.appearRange, ConfigData.appearRange);
        var cells = Owner.Scene.GetGridsInRectBySize(shot.BodyPosition, size, GroundMaterialDatabase.Instance.GroundMask);
        // He gets a random roomy cell of the square, or what FindRoom yields if none is roomy.
        // Without any ground cell his position stays as it was.
        if (cells.Count > 0)
        {
            cells.RemoveAll(cell => !IsRoomy(cell));
            Owner.Position = cells.Count > 0 ? cells.GetRandom() : FindRoom(shot.BodyPosition);
        }

        SetAway(false);
        FaceTarget();
        // Needs the position and facing settled above, so it has to follow both.
        GameManager.ShowFX(Owner.Position, Owner.Scene, ConfigData.appearFX, Owner.FaceDir.ToVector(), 0);
        Owner.InvokeEvent(default(ActorUpdateTransform));
        PlayOnce(ConfigData.appearAction, Finish);
    }
}
