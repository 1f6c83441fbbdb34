/*
 * Finds what stops a move along one axis and shortens the move to fit. Move calls Cast for x and
 * then for y; Cast sends three rays from the leading side of the box, lets Blocks judge each hit
 * and hands an unblocked move to CheckMoveOutScene, which holds players at the border of their
 * room. Each scene has its own physics world, so Move uses CheckInNewScene to learn whether it
 * must cast again in the room being entered. ChargeCast is the simpler sweep for charges, with a
 * single ray and walls alone.
 */
namespace GameLogic;

public partial class Movement
{
    /// <summary>
    /// Scratch space that PlaceStartPoints overwrites for each Cast; nothing in it may be kept from
    /// one cast to the next.
    /// </summary>
    private readonly LSVector2[] startPoints = new LSVector2[3];

    /// <summary>Sweeps the box along one axis, shortens the move to the nearest thing in the way and answers that.</summary>
    private LSCollider2D Cast(LSVector2 position, ref LSVector2 delta, bool onlyDetectWall, Scene castScene, bool vertical)
    {
        FP sign = FP.Sign(vertical ? delta.y : delta.x);
        var direction = vertical ? new LSVector2(FP.Zero, sign) : new LSVector2(sign, FP.Zero);
        // The sign makes the skin lengthen the ray in either direction: a move of -0.1 gives |-0.1
        // - 0.02| = 0.12.
        var length = FP.Abs((vertical ? delta.y : delta.x) + sign * skinWidth);
        PlaceStartPoints(position, sign, vertical);
        var normalMask = onlyDetectWall ? wallLayerMask : platformLayerMask;
        LSCollider2D blocker = null;
        foreach (var origin in startPoints)
        {
            var hits = castScene.PhysicsWorld.RaycastAll(origin, direction, length);
            for (var i = 0; i < hits.Count; i++)
            {
                var collider = hits[i].collider;
                if (!Blocks(collider, origin, direction, normalMask, vertical))
                {
                    continue;
                }

                // Taking the skin off leaves a gap of extendSize to the box. With a box 0.4 wide
                // at x = 0 and a wall at 0.28, the ray starts at 0.21 and hits after 0.07, so a
                // move of 0.1 becomes 0.05 and the box's side stops at 0.25. A hit nearer than the
                // skin gives a negative distance, which backs the unit off.
                var distance = LSVector2.Distance(origin, hits[i].point) - skinWidth;
                // Compares with the move as already shortened, so the nearest hit of all three
                // rays wins in whatever order the hits come.
                if (FP.Abs(vertical ? delta.y : delta.x) > distance)
                {
                    if (vertical)
                    {
                        delta.y = distance * sign;
                    }
                    else
                    {
                        delta.x = distance * sign;
                    }

                    blocker = collider;
                }
            }
        }

        // Runs after the rays because it only acts when nothing has blocked the move.
        CheckMoveOutScene(ref blocker, ref delta, vertical);
        return blocker;
    }

    private void PlaceStartPoints(LSVector2 p, FP sign, bool vertical)
    {
        var size = CurrentCollider.size;
        // The rays start 0.01 outside the box: extendSize adds 0.03 and skinWidth takes off 0.02.
        var ex = FP.Abs(size.x / 2 + extendSize) - skinWidth;
        var ey = FP.Abs(size.y / 2 + extendSize) - skinWidth;
        if (vertical)
        {
            var y = p.y + ey * sign;
            startPoints[0] = new LSVector2(p.x, y);
            startPoints[1] = new LSVector2(p.x + ex, y);
            startPoints[2] = new LSVector2(p.x - ex, y);
        }
        else
        {
            var x = p.x + ex * sign;
            startPoints[0] = new LSVector2(x, p.y);
            startPoints[1] = new LSVector2(x, p.y + ey);
            startPoints[2] = new LSVector2(x, p.y - ey);
        }
    }

    private bool Blocks(LSCollider2D collider, LSVector2 origin, LSVector2 direction, int normalMask, bool vertical)
    {
        // A ray that starts inside a collider ignores it, so a unit that already overlaps
        // something can still move out.
        if (collider.TestOverlapPoint(origin))
        {
            return false;
        }

        var mask = normalMask;
        if (IsPlayerType && collider.layer == GameManager.SceneVolumeLayer)
        {
            // Scene volumes are tested against the full mask even when only walls were asked for.
            // This branch also passes over the trigger test below, so a volume that is a trigger
            // can still stop a player whom the vote manager does not let move.
            mask = platformLayerMask;
            if (LogicVoteManager.Instance.CanMove(Owner as Player, vertical))
            {
                return false;
            }
        }
        else if (collider.isTrigger)
        {
            return false;
        }

        if (!MethodExtension.LayerInMask(collider.layer, mask) || collider.HasTheSameOwner(Owner))
        {
            return false;
        }

        if (Owner is Actor && collider.GetInParent<Actor>(true) is { } other)
        {
            // Actors who are not enemies pass through each other, and an enemy stops the unit only
            // while its blockOtherActor is set.
            return Attacker.IsEnemy(Owner.AttackGroupMask, other.HurtGroup) && other.Attr.blockOtherActor;
        }

        // A door lets units pass in its own direction and stops them against it; monsters do not mind doors.
        if (collider.GetInParent<Door>(true) is { } door)
        {
            // The product is positive only when moving the door's way. For a door vector of (0,
            // 1), moving up gives 1 and passes, moving down gives -1 and is stopped, and moving
            // sideways gives 0 and is stopped too.
            return Owner is not Monster && door.Data.direction.ToVector() * direction <= FP.Zero;
        }

        return true;
    }

    /// <summary>
    /// Sweeps one ray from the given place, whatever the size of the box, and uses no state of a
    /// unit, so TryCharge can ask about any place. With a wall 0.10 away, the ray starts at 0.01
    /// and hits after 0.09, so a longer move is cut to 0.07. Only the swept axis of delta changes.
    /// </summary>
    private static LSCollider2D ChargeCast(Scene scene, LSVector2 from, ref LSVector2 delta, bool vertical)
    {
        FP sign = FP.Sign(vertical ? delta.y : delta.x);
        var direction = vertical ? new LSVector2(FP.Zero, sign) : new LSVector2(sign, FP.Zero);
        var origin = from + direction * (extendSize - skinWidth);
        var hits = scene.PhysicsWorld.RaycastAll(origin, direction, FP.Abs((vertical ? delta.y : delta.x) + sign * skinWidth));
        LSCollider2D blocker = null;
        for (var i = 0; i < hits.Count; i++)
        {
            var collider = hits[i].collider;
            if (collider.isTrigger || !MethodExtension.LayerInMask(collider.layer, ghostWallLayerMask))
            {
                continue;
            }

            var distance = LSVector2.Distance(origin, hits[i].point) - skinWidth;
            if (FP.Abs(vertical ? delta.y : delta.x) > distance)
            {
                delta = vertical ? new LSVector2(delta.x, distance * sign) : new LSVector2(distance * sign, delta.y);
                blocker = collider;
            }
        }

        return blocker;
    }

    /// <summary>The room that the move would enter, or none while it stays in its own.</summary>
    private Scene CheckInNewScene(LSVector2 delta)
    {
        var target = Owner.Position + delta;
        if (Owner.Scene.ContainPoint(target))
        {
            return null;
        }

        var scene = SceneManager.Instance.FindOpenScene(target);
        // More than a query: each call that finds a room also has that room run DisplaceUnit.
        scene?.DisplaceUnit();
        return scene;
    }

    /// <summary>Keeps a player in its room when it may not cross into the next.</summary>
    private void CheckMoveOutScene(ref LSCollider2D blocker, ref LSVector2 delta, bool vertical)
    {
        if (blocker != null || !IsPlayerType)
        {
            return;
        }

        var target = Owner.Position + delta;
        // Asked before the room's border is looked at, so a player can be held while the target is
        // still inside the room. The call may change the target, and delta is then worked out
        // again from it.
        if (LogicVoteManager.Instance.HoldInDoor(Owner as Player, ref target))
        {
            delta = target - Owner.Position;
            blocker = Owner.Scene.RoomBox;
            return;
        }

        if (Owner.Scene.ContainPoint(target) || MayCross(SceneManager.Instance.FindOpenScene(target), vertical))
        {
            return;
        }

        delta = Owner.Scene.ClampPoint(target) - Owner.Position;
        // Naming the room's own box as the blocker makes Move report a block though no ray hit
        // anything.
        blocker = Owner.Scene.RoomBox;
    }

    /// <param name="next">None while the next room is not chosen: then the others wait in the door for the host.</param>
    private bool MayCross(Scene next, bool vertical)
    {
        if (!LogicVoteManager.Instance.CanMove(Owner as Player, vertical))
        {
            return false;
        }

        // Past the vote manager, only a ghost with a known next room faces further conditions.
        if (next == null || CurrentMoveType != MoveType.PlayerGhost)
        {
            return true;
        }

        // He explores nothing, unless nobody could help him up before: only the host leads on.
        var game = GameManager.Instance;
        // A ghost is turned back in two cases: the room flow is fixed, the next room is unexplored
        // and some player has CanRescue set; or the next room is the one that the current flow
        // option names as PrevScene.
        return !(game.IsRoomFlowFixed && !game.IsExploredScene(next.nameKey) && game.allPlayers.Exists(static player => player.CanRescue))
            && !(game.RoomFlow is RoomFlowOption option && option.PrevScene == next);
    }
}
