namespace GameLogic;

public abstract partial class ItemEffectData
{
    public string name;

    public virtual int DataId { get; set; }

    public ItemEffect CreateEntity()
    {
        var effect = DataFactory.Create<ItemEffect>(this);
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
