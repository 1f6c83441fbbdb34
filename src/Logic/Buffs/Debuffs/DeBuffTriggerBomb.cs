namespace GameLogic;

public class DeBuffTriggerBombData : SimpleBuffData
{
    /// <summary>The bomb debuff that it sets off.</summary>
    [Ref(typeof(BuffDatabase))] public int bombBuff;

    /// <summary>Bit set of <see cref="DamageFromType"/>: the hits that do so.</summary>
    public int attackTypeMask = -1;
}

/// <summary>A bodily hit sets the bombs on its owner off.</summary>
public class DeBuffTriggerBomb : SimpleBuff<DeBuffTriggerBombData>
{
    public override void OnStart()
    {
        base.OnStart();
        Owner.onReceiveDamageBeforeCalculate += OnReceiveDamageBeforeCalculate;
    }

    public override void OnRemove()
    {
        Owner.onReceiveDamageBeforeCalculate -= OnReceiveDamageBeforeCalculate;
        base.OnRemove();
    }

    private void OnReceiveDamageBeforeCalculate(AttackInfo info)
    {
        if (!info.entityAttack || !MethodExtension.LayerInMask((int)info.damage.FromType, ConfigData.attackTypeMask))
        {
            return;
        }

        foreach (var buff in Container.GetBuffByID(ConfigData.bombBuff))
        {
            if (buff is DeBuffBomb { ShouldBeDestroy: false } bomb)
            {
                bomb.Explode();
                Container.RemoveBuffByID(bomb.ConfigData.DataId, true);
            }
        }
    }
}
