/*
 * Throws one projectile from the monster's attack anchor to the target's position, using a
 * throwing fire mode that OnLoad makes once and later shots reuse.
 */
namespace GameLogic;

public class MonsterSpikeOutAttackStateData : MonsterStateData
{
    public RangeAttackActionData actionData;
    [Ref(typeof(ProjectileDatabase))] public int bulletID;
}

/// <summary>One shot onto the spot where the target stands.</summary>
public class MonsterSpikeOutAttackState : MonsterState<MonsterSpikeOutAttackStateData>
{
    private FireMode fireMode;

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = new FireModeThrowData().CreateEntity();
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, Finish);
        Owner.FaceToDirection(Owner.GetActivityContext(false).ShouldFaceDirection);
    }

    private Action<FinalActionData> OnShoot => field ??= _ =>
    {
        // Asked when the action fires, not on entry: the shot goes to where the target is by then,
        // and without a target the action ends with no shot.
        if (Owner.AimTarget is { } target)
        {
            var damage = Owner.GetTransmitDamage(true, false);
            fireMode.Shoot(ConfigData.bulletID, Owner.AttackAnchor, target.Position, damage);
        }
    };
}
