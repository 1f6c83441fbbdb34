/*
 * Lets the hero take slow steps during an attack and decides when walking ends it. OnUpdate asks
 * TryWalkAway first, which judges the MoveDirection already set on the owner; if that switches to
 * the move state, Walk is skipped for the frame. Walk then turns the input into direction, speed
 * ratio and StopRecoil on the owner, which OnExit resets.
 */
namespace GameLogic;

public partial class PlayerWeaponAttackState
{
    /// <summary>Seconds without a direction that do not interrupt a walk.</summary>
    private static readonly FP moveInputGap = 0.05f;

    private FP notMoveInputTime;

    /// <summary>Leaves the attack when the player turns away from its target.</summary>
    private bool TryWalkAway()
    {
        var canMove = IsSpecial ? Weapon.SpecialAttack.CanMove : Weapon.NormalAttack.CanMove;
        // Without a locked target, or with a press waiting in preButton, the attack goes on.
        if (!Owner.ActionPlayer.CurrentActionMoveable || preButton != PreButtonType.None || Owner.LockAimTarget == null || !canMove
            || Owner.MoveDirection == LSVector2.zero || Owner.GetFaceDirection(Owner.MoveDirection) == Owner.FaceDir)
        {
            return false;
        }

        StartMove();
        return true;
    }

    /// <summary>Slow steps in any direction; the body goes on facing its aim.</summary>
    private void Walk(FP deltaTime)
    {
        if (IsSpecial && Weapon is not { CurrentWeaponData.canSpecialAttackMove: true, SpecialAttack.CanMoveAttack: true })
        {
            return;
        }

        var previous = Owner.MoveDirection;
        Owner.ActionPlayer.StopRecoil = true;
        var degree = Owner.inputData.moveDegree;
        if (degree >= FP.Zero)
        {
            Owner.MoveDirection = Player.MoveDegreeToDir(degree);
            Owner.MoveRatio = ConfigData.moveSpeedRatio;
            notMoveInputTime = FP.Zero;
        }
        else
        {
            notMoveInputTime += deltaTime;
            // With frames of 0.02 s the old direction survives at 0.02 and 0.04; at 0.06 the gap
            // is exceeded and the hero stops.
            if (notMoveInputTime > moveInputGap)
            {
                Owner.MoveDirection = LSVector2.zero;
                Owner.ActionPlayer.StopRecoil = false;
            }
        }

        if (Owner.MoveDirection != previous && Owner.ShouldPlayOtherTrack)
        {
            PlayLegs(previous);
        }
    }

    private void PlayLegs(LSVector2 previous)
    {
        var direction = Owner.MoveDirection;
        var action = direction == LSVector2.zero ? Weapon?.CurrentWeaponData.idleFootAction : Weapon?.MoveFootAction;
        // Starting and stopping do not count as the same way, so the legs change action; a turn
        // within one face direction lets the running action go on.
        var sameWay = direction != LSVector2.zero && previous != LSVector2.zero && Owner.GetFaceDirection(previous) == Owner.GetFaceDirection(direction);
        if (!sameWay && !string.IsNullOrEmpty(action))
        {
            Owner.ActionPlayer.PlayOtherTrackAction(action.ToFinalAction());
        }
    }
}
