using pto;

namespace GameLogic;

/// <summary>How it fights: from a distance, never through a wall, and out of every corner.</summary>
public sealed partial class Autopilot
{
    private const int FramesPerVolley = 40;

    /// <summary>Whoever rolls all the time never strikes.</summary>
    private const int FramesPerRoll = 60;

    /// <summary>Enemies farther off than this part of the weapon's reach are walked up to.</summary>
    private static readonly FP farShare = 0.75f;

    /// <summary>Closer ones are walked away from.</summary>
    private static readonly FP nearShare = 1 / (FP)3;

    private static readonly FP shotRadius = 0.1f;
    private static readonly int wallLayer = PhysicsLayers.NameToLayer("Wall");

    /// <summary>Frames without a hit or a step after which it tries another place.</summary>
    private const int Patience = 8 * 30;

    private const int FramesOfWandering = 3 * 30;

    /// <summary>Frames without a hit after which it tries another place, however much it walks.</summary>
    private const int PatienceWalking = 30 * 30;

    private uint nextRoll;
    private uint lastProgress;
    private uint lastHit;
    private int lastLife;
    private LSVector2 lastPlace;

    /// <summary>Steps back, shoots, steps back.</summary>
    private LSVector2 Fight(Monster enemy)
    {
        if (WanderOff() is { } aside)
        {
            return aside;
        }

        var distance = LSVector2.Distance(enemy.Position, Hero.Position);
        var reach = Hero.Weapon?.AimAssistRadius ?? FP.Zero;
        // Beside a wall a body touches it.
        if (distance > FP.One && IsBehindWall(enemy))
        {
            return guide.Towards(Hero, enemy.Position);
        }

        if (distance < reach * farShare && Hero.Weapon is { CanIdleToSpecialAttack: true })
        {
            Services.BattleLink.Send(new CButton { type = ButtonCommandType.Fire2, down = true });
        }

        // Not at round frame numbers: a slow view asks for every third frame only.
        var frame = GameManager.Instance.GetFrameNum();
        if (distance < FP.One && frame >= nextRoll && AwayFrom(enemy) is var way && way != LSVector2.zero)
        {
            nextRoll = frame + FramesPerRoll;
            Services.BattleLink.Send(new CRoll { dir = Heading(way) });
        }

        // Who strikes at arm's length has to be there first.
        if (frame % FramesPerVolley < FramesPerVolley / 2 && distance < reach)
        {
            return LSVector2.zero;
        }

        return distance < reach * nearShare ? AwayFrom(enemy) : distance > reach * farShare ? guide.Towards(Hero, enemy.Position) : LSVector2.zero;
    }

    /// <summary>A corner or something low between them can hold a fight up for ever: then it walks in all directions for a while.</summary>
    private LSVector2? WanderOff()
    {
        var frame = GameManager.Instance.GetFrameNum();
        var life = 0;
        foreach (var monster in Room.monsters)
        {
            life += monster.Attr.Hp;
        }

        lastHit = life == lastLife ? lastHit : frame;
        if (frame - lastHit > PatienceWalking && (frame - lastHit) % PatienceWalking < FramesOfWandering)
        {
            // Two places can send it to and fro, each for what it sees from there.
            return Wandering(frame);
        }

        var waited = frame - lastProgress;
        if (waited > Patience + FramesOfWandering || (waited <= Patience && (life != lastLife || LSVector2.Distance(Hero.Position, lastPlace) > FP.Half)))
        {
            (lastProgress, lastLife, lastPlace) = (frame, life, Hero.Position);
            return null;
        }

        return waited > Patience ? Wandering(frame) : null;
    }

    private static LSVector2 Wandering(uint frame) => MethodExtension.RotateDirection(LSVector2.right, (int)(frame / 15 * 135 % 360));

    private static Monster FindEnemy()
    {
        Monster nearest = null;
        var closest = FP.MaxValue;
        foreach (var monster in Room.monsters)
        {
            if (monster.IsAlive && LSVector2.Distance(monster.Position, Hero.Position) is var distance && distance < closest)
            {
                (nearest, closest) = (monster, distance);
            }
        }

        return nearest;
    }

    private static bool IsInReach(Monster enemy) =>
        LSVector2.Distance(enemy.Position, Hero.Position) < (Hero.Weapon?.AimAssistRadius ?? FP.Zero) * farShare && !IsBehindWall(enemy);

    private static bool IsBehindWall(Monster enemy)
    {
        var way = enemy.BodyPosition - Hero.BodyPosition;
        var side = new LSVector2(way.y, -way.x).normalized * shotRadius;
        return way != LSVector2.zero && (IsWallBetween(side, way) || IsWallBetween(-side, way));
    }

    /// <summary>By rays alone: other questions to the physics begin the contacts of the moment, which a replay would not do.</summary>
    private static bool IsWallBetween(LSVector2 side, LSVector2 way)
    {
        foreach (var hit in Room.PhysicsWorld.RaycastAll(Hero.BodyPosition + side, way.normalized, way.magnitude))
        {
            if (hit.collider.layer == wallLayer)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Of eight ways the one that leads farthest off, if it is free.</summary>
    private static LSVector2 AwayFrom(Monster enemy)
    {
        var (best, farthest) = (LSVector2.zero, FP.Zero);
        for (var degree = 0; degree < 360; degree += 45)
        {
            var way = MethodExtension.RotateDirection(LSVector2.right, degree);
            var distance = LSVector2.Distance(Hero.Position + way, enemy.Position);
            if (distance > farthest && Room.IsWalkable(Hero.Position + way / 2, Ground) && Room.IsWalkable(Hero.Position + way, Ground))
            {
                (best, farthest) = (way, distance);
            }
        }

        return best;
    }
}
