namespace GameLogic;

/// <summary>What must hold for a pick-up to be taken.</summary>
public enum DirectUseItemCondition
{
    Alive = 0,
    NotFullHP = 1,
    NotFullBomb = 2,
    NotFullEnergy = 3,
    NotFullShield = 4,
    NotFullVitality = 5,
    NotFullCoin = 6,
}

/// <summary>An item that acts as soon as it is touched: hearts, coins, energy.</summary>
public class DirectUseItemData : ItemData
{
    /// <summary>It flies to a player that comes near.</summary>
    public bool canBePlayerSuck;

    /// <summary>All must hold.</summary>
    public DirectUseItemCondition[] condition;

    /// <summary>It gives several things: one of these must hold, if there are any.</summary>
    public DirectUseItemCondition[] needs;

    public PropAttribute[] attributes;
    [Ref(typeof(BuffDatabase))] public int[] attachBuffs;
    public AffixEffectData[] effects;

    public int OutGameItemID { get; set; }

    public int OutGameItemNum { get; set; }

    /// <summary>It has acted.</summary>
    [NotAuthored] public bool Used { get; set; }

    public override bool CanBeDecompose => false;

    public bool ShouldPlayCoinAudio() => Gives(AttributeType.Coin) || Gives(AttributeType.Bomb) || Gives(AttributeType.Vitality);

    public bool ShouldPlayCassetteAudio() => Gives(AttributeType.Soul);

    public bool ShouldPlayEnergyAudio() => Gives(AttributeType.Energy);

    private bool Gives(AttributeType type) => Array.Exists(attributes ?? [], attribute => attribute.type == type);
}
