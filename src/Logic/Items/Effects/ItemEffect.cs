/*
 * Pairs a record with an effect that acts on a player: CreateEntity builds the effect and hands it
 * the record, then the caller runs TakeEffect.
 */
namespace GameLogic;

public abstract partial class ItemEffectData
{
    public string name;

    public virtual int DataId { get; set; }

    public ItemEffect CreateEntity()
    {
        var effect = DataFactory.Create<ItemEffect>(this);
        // Without a matching effect the result is null, so callers check it, as
        // ConsumableItem.DoEffect does.
        effect?.ReadConfig(this);
        return effect;
    }
}

/// <summary>Acts on a player once.</summary>
public abstract partial class ItemEffect
{
    protected Player owner;

    public ItemEffectData ConfigData { get; set; }

    public void ReadConfig(ItemEffectData config) => ConfigData = config;

    public virtual void TakeEffect(Player player) => owner = player;
}

/// <summary>The same with a record of its own.</summary>
public abstract class ItemEffect<TData> : ItemEffect, IConfiguredBy<TData> where TData : ItemEffectData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
