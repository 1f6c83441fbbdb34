/*
 * Turns to the target, plays one action and, at its strike, creates an explosion at the attack
 * anchor along the current shoot direction; the end of the action calls Finish.
 */
namespace GameLogic;

public class MonsterExplodeAttackStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    public ExplodeEffectData explode;
}

/// <summary>An explosion that the monster survives.</summary>
public class MonsterExplodeAttackState : MonsterAttackState<MonsterExplodeAttackStateData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        FaceTarget();
        Owner.PlayAction(ConfigData.actionData.ToFinalAction(), false, OnShoot, Finish);
    }

    /// <summary>
    /// The damage comes from explode.dmg, so the action that is passed in is ignored.
    /// </summary>
    private Action<FinalActionData> OnShoot => field ??= _ => ExplodeEffectManager.Create(
        Owner.AttackAnchor,
        Owner.Scene,
        ConfigData.explode,
        GameManager.HitboxLayerMask,
        Owner.GetActivityContext(false).ShootDirection,
        Owner.AttackGroupMask,
        TransmitDamageData.Default(Owner, ConfigData.explode.dmg),
        null);
}
