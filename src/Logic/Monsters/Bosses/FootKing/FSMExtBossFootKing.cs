/*
 * Adds a hazard to a boss fight that can be turned against the boss. Update drops projectiles on
 * random ground at intervals, while two handlers on the monster's damage events cancel certain
 * hits and pass them to Backfire, which hurts the boss by a fixed amount. Start subscribes the
 * handlers; Destroy removes them and clears away the projectiles still listed.
 */
namespace GameLogic;

public class FSMExtBossFootKingData : StateMachineExtensionData
{
    /// <summary>Lies about in the room, and hurts him too.</summary>
    [Ref(typeof(ProjectileDatabase))] public int projectileID;

    public FP spawnInterval = 5;

    /// <summary>Another one comes while there are no more than this.</summary>
    public int maxNum = 3;

    /// <summary>What a mistake costs him.</summary>
    public int hurtDmg = 30;
}

/// <summary>He hurts himself on what lies about, and on a frozen player under his foot.</summary>
public class FSMExtBossFootKing : StateMachineExtension<FSMExtBossFootKingData>
{
    private readonly List<Projectile> existUnit = [];
    /// <summary>
    /// Far enough in the past that the first projectile need not wait: at time 0 the difference is
    /// already 999, well over the default interval of 5.
    /// </summary>
    private FP lastSpawnTime = -999;

    private Monster Monster => (Monster)Owner.Owner;

    public override void Start()
    {
        base.Start();
        Monster.onMeleeAttackOtherBefore += OnMeleeAttackOtherBefore;
        Monster.onReceiveDamageBeforeCalculate += OnReceiveDamageBeforeCalculate;
    }

    public override void Destroy()
    {
        Monster.onReceiveDamageBeforeCalculate -= OnReceiveDamageBeforeCalculate;
        Monster.onMeleeAttackOtherBefore -= OnMeleeAttackOtherBefore;

        // Nothing else would ever end them: they would lie between the loot and in the way out.
        existUnit.ForEach(DungeonUnitManager.Destroy);
        base.Destroy();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (Monster.InFreeze || LogicTimer.Now - lastSpawnTime < Data.spawnInterval)
        {
            return;
        }

        // The time is noted before the checks below, so an attempt that finds the room full also
        // costs a whole interval.
        lastSpawnTime = LogicTimer.Now;
        // Projectiles that are already marked as destroyed must go first, or they would count
        // against the limit.
        existUnit.RemoveAll(static unit => unit.MarkDestroy);
        // The count is compared before adding: with maxNum at 3, a list of three still gets
        // another, so up to four lie about at once.
        if (existUnit.Count > Data.maxNum || ProjectileDatabase.Instance.Get(Data.projectileID) is not { } data)
        {
            return;
        }

        var place = Monster.Scene.GetAllGrids(GroundMaterialDatabase.Instance.GroundMask).GetRandom();
        var damage = Monster.GetTransmitDamage(false, false);
        existUnit.Add(data.CreateProjectileByPoint(place, Monster.Scene, damage, damage, Monster.AttackGroupMask, place));
    }

    private void OnReceiveDamageBeforeCalculate(AttackInfo info)
    {
        // Matched by data id and not by the list, so any projectile of this kind counts. Its own
        // damage is set to zero and hurtDmg takes its place.
        if (info.damage.Current is Projectile projectile && projectile.Data.DataId == Data.projectileID)
        {
            info.damage.value = 0;
            Backfire(info);
        }
    }

    private void OnMeleeAttackOtherBefore(IDestructible target, AttackInfo info)
    {
        if (target is not Player { InFreeze: true } player)
        {
            return;
        }

        // A frozen player loses nothing to the blow, even when the test below finds him outside
        // the monster's hurt box and nothing backfires.
        info.damage.value = 0;
        var under = Monster.Scene.PhysicsWorld.OverlapPolygonAll(LSVector2.zero, Monster.HurtBox.GetWorldPoints(), GameManager.HitboxLayerMask);
        if (under.Contains(player.HurtBox))
        {
            Monster.FSM.CurrentState.StopNextThink = true;
            Backfire(info);
        }
    }

    private void Backfire(AttackInfo info)
    {
        // Both callers have already set the damage in info to zero, so the loss comes from hurtDmg
        // here. The same info then goes on to DoHurt, with the hurt reaction forced.
        Monster.ReceiveDamage(Data.hurtDmg, true, false, false, true);
        info.forceDoHurt = true;
        Monster.FSM.DoHurt(info);
    }
}
