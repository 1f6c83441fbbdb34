namespace GameLogic;

public class MonsterExplodeAttackStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    public ExplodeEffectData explode;
}

/// <summary>An explosion that the monster survives.</summary>
public class MonsterExplodeAttackState : MonsterAttackState<MonsterExplodeAttackStateData>
{
    private Action<FinalActionData> onShoot;

    public override void OnEnter()
    {
        base.OnEnter();
        FaceTarget();
        Owner.PlayAction(ConfigData.actionData.ToFinalAction(), false, onShoot ??= OnShoot, Finish);
    }

    private void OnShoot(FinalActionData action) => ExplodeEffectManager.Create(
        Owner.AttackAnchor,
        Owner.Scene,
        ConfigData.explode,
        GameManager.HitboxLayerMask,
        Owner.GetActivityContext(false).ShootDirection,
        Owner.AttackGroupMask,
        TransmitDamageData.Default(Owner, ConfigData.explode.dmg),
        null);
}
