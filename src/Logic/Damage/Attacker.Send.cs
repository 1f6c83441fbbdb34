/*
 * Finds whom a hit may reach and sends it there. SendAttack goes from the collider to its
 * IDestructible, drops targets that IsEnemy or the attacker's interval rules out, and lets
 * ChenckAndDoBlock sweep the way for a transformer before Attack delivers the hit. The sweep fills
 * lists in the current battle's scratch, so its result holds only until the next sweep.
 * FindRandomEnemy and FindNearestEnemy choose targets by the same group masks.
 */
using Lockstead.Physics2D;

namespace GameLogic;

public partial class Attacker
{
    /// <summary>Sends one hit to whatever stands behind a collider, unless something blocks it on the way.</summary>
    public static AttackResult SendAttack(
        LSCollider2D targetCol,
        Attacker attacker,
        LSVector2 attackPosition,
        AABB attackerBound,
        LSVector2 direction,
        DamageData dmgData,
        DungeonUnit dmgSource,
        DungeonUnit dmgCurrent,
        TransmitDamageData setDmg,
        Action<IDestructible, AttackInfo> onAttackOtherBefore = null,
        Action<IDestructible, AttackInfo> onAttackOtherAfter = null,
        DamageType damageType = DamageType.None)
    {
        AttackResult result = default;
        var target = targetCol.GetInParent<IDestructible>(true);
        // Tested before CreateEntity, which takes the next record of the battle's ring: a target
        // ruled out here uses none up.
        if (target == null
            || !IsEnemy(target, dmgData.friendDmgType, dmgSource, dmgCurrent.AttackGroupMask)
            || !attacker.IsAttackTargetIntervalEnd(target))
        {
            return result;
        }

        var info = AttackInfo.Default(setDmg);
        info.damage = dmgData.CreateEntity(dmgSource, dmgCurrent);
        info.direction = direction;
        info.damageType = damageType;
        info.attacker = attacker;
        if (ChenckAndDoBlock(target, info, attackPosition, attackerBound, GameManager.HitboxLayerMask, ref result, dmgSource.Scene))
        {
            return result;
        }

        // The callback gets a copy of the struct, but info.damage is a shared object: what it
        // changes there reaches the receiver.
        onAttackOtherBefore?.Invoke(target, info);
        result = attacker.Attack(target, info);
        // A dodged hit skips the second callback; a blocked one has returned above and skips both.
        if (!result.dodge)
        {
            onAttackOtherAfter?.Invoke(target, info);
        }

        return result;
    }

    /// <summary>
    /// Each collider gets its own info and Damage. Where several belong to one unit, the first hit
    /// it receives sets its time, and the interval then turns the others away.
    /// </summary>
    public static void SendAttack(
        List<LSCollider2D> targetCols,
        Attacker attacker,
        LSVector2 attackPosition,
        AABB attackerBound,
        LSVector2 direction,
        DamageData dmgData,
        DungeonUnit dmgSource,
        DungeonUnit dmgCurrent,
        TransmitDamageData setDmg,
        Action<IDestructible, AttackInfo> onAttackOtherBefore,
        Action<IDestructible, AttackInfo> onAttackOtherAfter)
    {
        foreach (var collider in targetCols)
        {
            SendAttack(collider, attacker, attackPosition, attackerBound, direction, dmgData, dmgSource, dmgCurrent, setDmg, onAttackOtherBefore, onAttackOtherAfter);
        }
    }

    /// <summary>Whether a shield between the attack and its target takes the hit; the result is then the shield's.</summary>
    public static bool ChenckAndDoBlock(IDestructible target, AttackInfo info, LSVector2 selfPosition, AABB attackerBound, int targetLayerMask, ref AttackResult result, Scene scene)
    {
        var toTarget = target.BodyPosition - selfPosition;
        // A hit without direction is swept straight towards its target.
        var dir = info.direction.magnitude == FP.Zero ? toTarget.normalized : info.direction;
        var radius = LSMath.Max(attackerBound.Extents.x, attackerBound.Extents.y);
        // The sweep is at least one radius long. With extents (0.5, 0.2) the radius is 0.5: a
        // target 3 away gives a distance of 3, one 0.1 away gives 0.5.
        var distance = LSMath.Max(radius, toTarget.magnitude);
        foreach (var collider in NearestFirst(scene.PhysicsWorld.CircleCastAll(selfPosition, radius, dir, distance, targetLayerMask, swept), dir))
        {
            var unit = collider.GetInParent<IDestructible>(true);
            // Whoever this hit may not affect cannot stop it either. A transformer has its owner's
            // HurtGroup, so a hit meant for enemies passes the shields of its own side.
            if (unit != null && !IsEnemy(unit, info.damage.friendDmgType, info.damage.Source, info.damage.Current.AttackGroupMask))
            {
                continue;
            }

            var transformer = collider.GetInParent<AttackTransformer>(true);
            if (transformer != null && !transformer.CanPassAttack(info))
            {
                // Without an attacker the hit is still stopped, but nobody receives it and the
                // result stays as it came in.
                if (info.attacker != null)
                {
                    result = info.attacker.Attack(transformer, info);
                    // The target behind the shield counts as hit too; otherwise the same attacker
                    // could reach it on its next try, before the interval is over.
                    info.attacker.SetTargetAttacked(target);
                }

                // Leaving the loop at once matters: if the receiver sets off another sweep, that
                // refills the very list being walked here.
                return true;
            }

            // The target is reached, so shields further along cannot protect it.
            if (unit == target)
            {
                break;
            }
        }

        return false;
    }

    private static List<LSRaycastHit2D> swept => Battle.Current.scratch.swept;
    private static List<LSCollider2D> onTheWay => Battle.Current.scratch.onTheWay;
    private static List<FP> distances => Battle.Current.scratch.distances;

    /// <summary>
    /// Colliders in the order in which the attack goes through their centres; equal ones keep theirs. Where it comes from does not
    /// count: who has leapt onto his target is nearer to it than to its shield. The list is reused.
    /// </summary>
    private static List<LSCollider2D> NearestFirst(List<LSRaycastHit2D> hits, LSVector2 direction)
    {
        onTheWay.Clear();
        distances.Clear();
        foreach (var hit in hits)
        {
            // The starting point is not subtracted, as that would shift all distances alike and
            // leave the order unchanged.
            var distance = LSVector2.Dot(hit.collider.GetBound().Center, direction);
            var index = distances.Count;
            // Sorted by insertion, with both lists kept in step. After 2 and 5, a distance of 3
            // starts at index 2, steps back past 5 and goes in at 1.
            while (index > 0 && distances[index - 1] > distance)
            {
                index--;
            }

            distances.Insert(index, distance);
            onTheWay.Insert(index, hit.collider);
        }

        return onTheWay;
    }

    /// <summary>
    /// Groups are bit sets, and sharing one bit makes a friend: 01 against 10 is an enemy, 01
    /// against 11 is not. A mask of 0 is an enemy to all.
    /// </summary>
    public static bool IsEnemy(int attackGroupMask, int hurtGroupMask) => (attackGroupMask & hurtGroupMask) == 0;

    /// <summary>Whether a hit of that kind may affect the target at all.</summary>
    public static bool IsEnemy(IDestructible target, FriendDamageType friendDmgType, DungeonUnit source, int attackGroupMask)
    {
        // A source already marked for destruction no longer counts as self; its hits go by the
        // groups alone.
        var self = source is { MarkDestroy: false } && ReferenceEquals(target, source);
        var enemy = IsEnemy(attackGroupMask, target.HurtGroup);
        // For a source touching itself within its own group, self is true and enemy false: Enemy
        // says no, SelfAndFriend yes, AttackFriendButSelf no. Kinds not listed affect anyone.
        return friendDmgType switch
        {
            FriendDamageType.Enemy or FriendDamageType.SpecialEnemy => !self && enemy,
            FriendDamageType.SelfAndFriend or FriendDamageType.AttackSelfButFriend => self || !enemy,
            FriendDamageType.AttackFriendButSelf => !self,
            _ => true,
        };
    }

    /// <summary>A random monster within range, or a random player of the room for those that fight players.</summary>
    public static Actor FindRandomEnemy(Scene scene, LSVector2 pos, int attackGroupMask, FP range)
    {
        // The first monster's group decides for the whole list, and likewise the first player's
        // below.
        if (scene.monsters.Count > 0 && IsEnemy(attackGroupMask, scene.monsters[0].HurtGroup))
        {
            var near = scene.monsters.FindAll(monster => LSVector2.Distance(monster.Position, pos) <= range);
            // With nobody in range the answer is null, without a draw and without turning to the
            // players.
            return near.Count == 0 ? null : near[LSRandom.Range(0, near.Count)];
        }

        if (scene.players.Count > 0 && IsEnemy(attackGroupMask, scene.players[0].HurtGroup))
        {
            return scene.players[LSRandom.Range(0, scene.players.Count)];
        }

        return null;
    }

    /// <summary>
    /// Gives null when nobody qualifies. At equal distance the one met first stays, monsters before
    /// players.
    /// </summary>
    public static Actor FindNearestEnemy(Scene scene, LSVector2 pos, int attackGroupMask, FP range, Predicate<Actor> externalCondition = null, Actor exceptTarget = null)
    {
        Actor chosen = null;
        var best = FP.MaxValue;
        // One index runs through both lists: with 3 monsters, index 4 is players[1].
        for (var i = 0; i < scene.monsters.Count + scene.players.Count; i++)
        {
            Actor actor = i < scene.monsters.Count ? scene.monsters[i] : scene.players[i - scene.monsters.Count];
            if (actor.IsDead || actor == exceptTarget || actor.Hidden || actor is Player { IsGhost: true } || !IsEnemy(attackGroupMask, actor.HurtGroup))
            {
                continue;
            }

            var distance = LSVector2.Distance(actor.BodyPosition, pos);
            // The condition comes last, so it is asked only about actors nearer than the best so
            // far; one it refuses does not narrow the search.
            if (distance <= range && distance < best && (externalCondition == null || externalCondition(actor)))
            {
                best = distance;
                chosen = actor;
            }
        }

        return chosen;
    }
}
