/*
 * Scatters shots over random ground cells, one every interval. When the action fires, OnShoot
 * picks all the places at once and sets a timer for each shot; the timers are not kept, so leaving
 * the state does not cancel them.
 */
namespace GameLogic;

public class BossSpawnerKingIdleAttackData : MonsterStateData
{
    public RangeAttackActionData actionData;
    [Ref(typeof(ProjectileDatabase))] public int bullet;

    /// <summary>Seconds between two drops.</summary>
    public FP interval = 0.1;

    public int num = 10;
}

/// <summary>Shots fall anywhere in the room. Once begun they all come.</summary>
public class BossSpawnerKingIdleAttack : MonsterState<BossSpawnerKingIdleAttackData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, Finish);
    }

    private void OnShoot(FinalActionData action)
    {
        if (ProjectileDatabase.Instance.Get(ConfigData.bullet) is not { } bullet)
        {
            return;
        }

        // Taken now, so the delayed shots need not ask the owner, which may be gone by then.
        var (scene, mask, damage) = (Owner.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(true, false));
        var cells = scene.GetAllGrids(GroundMaterialDatabase.Instance.GroundMask);
        for (var i = 0; i < ConfigData.num; i++)
        {
            var place = cells.GetRandom();
            // With interval 0.1 and num 10 the shots come at 0, 0.1 and so on up to 0.9 seconds.
            LogicTimer.Get().Start((ConfigData.interval * i).AsFloat(), _ => bullet.CreateProjectileByPoint(place, scene, damage, damage, mask, place));
        }
    }
}
