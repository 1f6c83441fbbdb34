/*
 * Ties one condition to a list of effects on a monster's machine. Start builds both from the data,
 * the condition calls DoAllEffect when it is met, and Destroy lets it unhook itself.
 */
namespace GameLogic;

public class FSMExtAffixData : StateMachineExtensionData
{
    public FSMExtAffixCondData cond;
    public FSMExtAffixEffectData[] effects;
}

/// <summary>One thing that may happen to a monster, and what it does then.</summary>
public class FSMExtAffix : StateMachineExtension<FSMExtAffixData>
{
    private FSMExtAffixCond cond;
    private FSMExtAffixEffect[] effects = [];

    public new MonsterStateMachine Owner => (MonsterStateMachine)base.Owner;

    public override void Start()
    {
        base.Start();
        if (Data.cond == null || Data.effects == null)
        {
            return;
        }

        // The effects must be there before OnStart, because a condition may run them from within
        // it.
        effects = Array.ConvertAll(Data.effects, effect => effect.CreateEntity(this));
        cond = Data.cond.CreateEntity(this);
        cond.OnStart();
    }

    public override void Destroy()
    {
        // Null when Start found no condition or no effects.
        cond?.OnRemove();
        base.Destroy();
    }

    public void DoAllEffect() => Array.ForEach(effects, static effect => effect.DoEffect());

    public void UnDoAllEffect() => Array.ForEach(effects, static effect => effect.UnDoEffect());
}
