namespace GameLogic;

/// <summary>One trigger and what follows from it.</summary>
public partial class AffixData
{
    public AffixConditionData condition;
    public AffixEffectData[] effects = [];
    [Ref(typeof(AffixEffectDatabase))] public int[] affixEffects = [];

    public Affix CreateEntity(Player owner)
    {
        if (condition == null)
        {
            return null;
        }

        var affix = new Affix();
        affix.ReadConfig(this, owner);
        return affix.IsEmpty ? null : affix;
    }
}

public partial class Affix
{
    private readonly List<AffixEffect> effects = [];
    private AffixCondition condition;

    public AffixData Data { get; private set; }

    public Player Owner { get; private set; }

    public IReadOnlyList<AffixEffect> Effects => effects;

    public bool IsEmpty => condition == null || effects.Count == 0;

    public virtual void ReadConfig(AffixData data, Player owner)
    {
        Data = data;
        Owner = owner;
        condition = data.condition.CreateEntity(this);
    }

    public void OnStart() => condition.OnStart();

    public void OnRemove() => condition.OnRemove();

    public void DoAffixEffect(AffixConditionContext context)
    {
        foreach (var effect in effects)
        {
            effect.DoDelayEffect(context);
        }
    }

    public void UndoAffixEffect(AffixConditionContext context)
    {
        foreach (var effect in effects)
        {
            effect.UndoDelayEffect(context);
        }
    }
}

/// <summary>What a trigger knows of the event that met it; copied at every hand-over.</summary>
public partial struct AffixConditionContext
{
    public AttackInfo currentAttack;
    public Actor target;
    public int currentHPChange;
    public Bomb bomb;
    public bool isItemAffix;
    public string endureKey;
    public Scene scene;
    public DynamicUnit dynamicUnit;
    public AssetUnit assetUnit;
    public LSVector2 aimDirection;
    public LSVector2 startPoint;
    public int buffId;
    public DamageData prepareDamageData;
}
