namespace GameLogic;

/// <summary>What all calls for help have in common.</summary>
public abstract class SummonStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    [Ref(typeof(EffectDatabase))] public int summonFX;

    /// <summary>Seconds that they live; 0 for no limit.</summary>
    public FP existTime;

    /// <summary>Whose share of hit points they start from.</summary>
    public MonsterSummonStateData.InheritHPType inheritHPType;

    public FP inheritHPRatio = FP.One;
}

/// <summary>The base of states that call others.</summary>
public abstract class SummonState<TData> : MonsterState<TData> where TData : SummonStateData
{
    protected FinalActionData CallAction
    {
        get
        {
            var action = ConfigData.actionData.ToFinalAction();
            action.fireFX = ConfigData.summonFX;
            return action;
        }
    }

    protected Monster Call(MonsterData data, LSVector2 place, int effect)
    {
        var minion = Owner.SummonMinionByData(place, data, ConfigData.existTime, MinionType.Summon, effect);
        minion.HPRatio = ConfigData.inheritHPRatio * (ConfigData.inheritHPType == MonsterSummonStateData.InheritHPType.Spawner ? Owner.HPRatio : minion.HPRatio);
        return minion;
    }
}
