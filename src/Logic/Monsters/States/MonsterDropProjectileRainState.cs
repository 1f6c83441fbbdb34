/*
 * Plays one action and, at its strike, throws a shot at the position of every living player, then
 * schedules up to dropBulletNum more on random cells within reach of the monster. OnLoad builds
 * the throwing fire mode once. OnShoot takes the damage once and hands it to every Drop, immediate
 * or timed. The timers are not kept, so leaving the state does not stop them.
 */
namespace GameLogic;

public class MonsterDropProjectileRainStateData : MonsterStateData
{
    public RangeAttackActionData actionData;
    [Ref(typeof(ProjectileDatabase))] public int dropBullet;

    /// <summary>How many fall anywhere, besides the one on every player.</summary>
    public int dropBulletNum = 8;

    /// <summary>Seconds between two of them.</summary>
    public FP dropBulletDelayMin = 0.1f;

    public FP dropBulletDelayMax = 0.3f;
}

/// <summary>Shots fall from the sky: one on every player, then more all around. They fall whatever becomes of the monster.</summary>
public class MonsterDropProjectileRainState : MonsterState<MonsterDropProjectileRainStateData>
{
    private static readonly FP reach = 10;

    private FireMode fireMode;

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = new FireModeThrowData { fallThrough = true }.CreateEntity();
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, Finish);
    }

    private Action<FinalActionData> OnShoot => field ??= action =>
    {
        var damage = Owner.GetTransmitDamage(action);
        foreach (var player in Owner.Scene.AllAlivePlayers)
        {
            Drop(player.Position, damage);
        }

        var cells = Owner.Scene.GetGridsInCircle(Owner.BodyPosition, reach, GroundMaterialDatabase.Instance.AllPassMask, Cells);
        var delay = FP.Zero;
        for (var i = 0; i < ConfigData.dropBulletNum && cells.Count > 0; i++)
        {
            // The delay adds up, so the shots follow one another: with steps of 0.1 to 0.3 the
            // third falls 0.3 to 0.9 seconds after the strike.
            delay += LSRandom.Range(ConfigData.dropBulletDelayMin, ConfigData.dropBulletDelayMax);
            var chosen = LSRandom.Range(0, cells.Count);
            var place = cells[chosen];
            // A chosen cell leaves the list, so no cell is drawn twice and the loop ends early
            // when the list runs out.
            cells.RemoveAt(chosen);
            LogicTimer.Get().Start(delay.AsFloat(), _ => Drop(place, damage));
        }
    };

    private void Drop(LSVector2 place, in TransmitDamageData damage) => fireMode.Shoot(ConfigData.dropBullet, Owner.AttackAnchor, place, damage);
}
