/*
 * A melee attack that adds a shot to its blow. The fire mode is built once on loading, the aim is
 * taken on each entry, and the attack callback strikes first and then fires along that stored aim.
 */
namespace GameLogic;

public class FlowerKingThrashAttackStateData : MonsterMeleeAttackStateData
{
    public FireModeData fireMode;
    [Ref(typeof(ProjectileDatabase))] public int bulletID;
}

/// <summary>A blow that also fires at where the target stood when it began.</summary>
public class FlowerKingThrashAttackState : MonsterMeleeAttackState, IConfiguredBy<FlowerKingThrashAttackStateData>
{
    private ActorActivityContext shootContext;
    private FireMode fireMode;

    public new FlowerKingThrashAttackStateData ConfigData => (FlowerKingThrashAttackStateData)base.ConfigData;

    public override void OnLoad()
    {
        base.OnLoad();
        // Without a configured fire mode the normal one is used, so the callback can rely on
        // having one.
        fireMode = (ConfigData.fireMode ?? new FireModeNormalData()).CreateEntity();
    }

    public override void OnEnter()
    {
        base.OnEnter();
        shootContext = Owner.GetActivityContext(false);
    }

    /// <summary>
    /// The delegate is built on first use and kept, so later reads return the same instance. It
    /// reads shootContext only when it runs, and so uses the aim of the current entry.
    /// </summary>
    protected override Action<FinalActionData> OnMeleeAttack => field ??= action =>
    {
        Strike(action);
        var direction = shootContext.ShootDirection;
        var start = Owner.GetShootPoint(direction, LSVector2.zero);
        fireMode.Shoot(ConfigData.bulletID, start, start + direction, Owner.GetTransmitDamage(true, false));
    };
}
