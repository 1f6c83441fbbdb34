namespace GameLogic;

public abstract class AffixEffectData : IDatabaseItem
{
    public string name;

    /// <summary>Seconds between the trigger and the effect.</summary>
    public FP delay;

    public virtual int DataId { get; set; }

    public virtual void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad) { }

    public AffixEffect CreateEntity(Player owner)
    {
        var effect = DataFactory.Create<AffixEffect>(this);
        effect?.ReadConfig(this, owner);
        return effect;
    }
}

/// <summary>What an affix does for its player.</summary>
public abstract partial class AffixEffect
{
    public Player Owner { get; private set; }

    public AffixEffectData Data { get; private set; }

    public virtual void ReadConfig(AffixEffectData data, Player owner)
    {
        Data = data;
        Owner = owner;
    }

    public virtual void OnEnterScene(Scene oldScene, Scene newScene) { }

    public virtual void DoEffect(AffixConditionContext context) { }

    public virtual void UndoEffect(AffixConditionContext context) { }

    public void DoDelayEffect(AffixConditionContext context) => DoEffect(context);

    public void UndoDelayEffect(AffixConditionContext context) => UndoEffect(context);
}
