namespace GameLogic;

public abstract class ItemEffectData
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

/// <summary>What an item does to its user at once, without conditions or an end.</summary>
public abstract class ItemEffect
{
    protected Player owner;

    public ItemEffectData ConfigData { get; private set; }

    public void ReadConfig(ItemEffectData config) => ConfigData = config;

    public virtual void TakeEffect(Player player) => owner = player;
}

public class ItemEffectFallProjectilesData : ItemEffectData
{
    /// <summary>All fall on places by chance, not on monsters first.</summary>
    public bool random;

    public int number;
    public FP radius;

    /// <summary>From where each falls to.</summary>
    public LSVector2 offset;

    /// <summary>It acts where it appears: nothing aims it.</summary>
    [Ref(typeof(ProjectileDatabase))] public int projectile;
}

/// <summary>Projectiles come down on the monsters around the player, and where there are too few on the ground between them.</summary>
public class ItemEffectFallProjectiles : ItemEffect, IConfiguredBy<ItemEffectFallProjectilesData>
{
    private readonly List<LSVector2> targets = [];

    public new ItemEffectFallProjectilesData ConfigData => (ItemEffectFallProjectilesData)base.ConfigData;

    public override void TakeEffect(Player player)
    {
        base.TakeEffect(player);
        if (ConfigData.number < 1 || ProjectileDatabase.Instance.Get(ConfigData.projectile) is not { } projectile)
        {
            return;
        }

        FireFall.ChooseTargets(player, ConfigData.number, ConfigData.radius, ConfigData.random, true, targets);
        var damage = player.GetTransmitDamage(false, true);
        foreach (var target in targets)
        {
            projectile.CreateProjectileByDir(target + ConfigData.offset, player.Scene, damage, damage, player.AttackGroupMask, target);
        }
    }
}

public class ItemEffectPlayerAttributesData : ItemEffectData
{
    /// <summary>Hit points, coins, energy and shield; other kinds do nothing.</summary>
    public List<PropAttribute> attributes;
}

/// <summary>Gives the player hit points, coins, energy or shield.</summary>
public class ItemEffectPlayerAttributes : ItemEffect, IConfiguredBy<ItemEffectPlayerAttributesData>
{
    public new ItemEffectPlayerAttributesData ConfigData => (ItemEffectPlayerAttributesData)base.ConfigData;

    public override void TakeEffect(Player player)
    {
        base.TakeEffect(player);
        foreach (var attribute in ConfigData.attributes ?? [])
        {
            var value = attribute.value.AsInt();
            switch (attribute.type)
            {
                case AttributeType.HP:
                    player.ChangeHPAndGoToAlive(value, false, false, true);
                    break;
                case AttributeType.Coin:
                    player.Attr.AddCoin(value, false, true);
                    break;
                case AttributeType.Energy:
                    player.Attr.Energy += value;
                    break;
                case AttributeType.Shield:
                    player.ChangeShieldDirect(value, true);
                    break;
            }
        }
    }
}
