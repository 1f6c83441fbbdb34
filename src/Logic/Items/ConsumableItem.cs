using CustomEvents;

namespace GameLogic;

/// <summary>An item that a player keeps in a slot; every use has its price and starts the same effects.</summary>
public class ConsumableItemData : ItemData
{
    /// <summary>Price of a use: hit points, coins, energy, shield or vitality.</summary>
    public PropAttribute[] costs;

    [Ref(typeof(AffixEffectDatabase))] public int[] affixEffects = [];

    /// <summary>What it does at once beside them.</summary>
    public ItemEffectData itemEffect;

    /// <summary>All it does is mend: whoever cannot be healed keeps it for later, and what is used up then also who is whole.</summary>
    public bool onlyMends;

    // Seen on whoever uses it
    [Ref(typeof(EffectDatabase))] public int bodyEffect;
    [Ref(typeof(EffectDatabase))] public int footEffect;

    public override bool CanBeDecompose => true;

    public override string[] LocalizationKeys => [.. base.LocalizationKeys, identifyName + ".Unlock"];

    /// <summary>What a use takes of this player.</summary>
    public int GetVitalityCost(Player player) => player?.Attr.GetFinalVitalityCost(GetVitalityCost()) ?? GetVitalityCost();

    /// <summary>As written, before what makes items cheaper for a player.</summary>
    public int GetVitalityCost() => CostOf(AttributeType.Vitality);

    public int CostOf(AttributeType type)
    {
        foreach (var cost in costs ?? [])
        {
            if (cost.type == type)
            {
                return cost.value.AsInt();
            }
        }

        return 0;
    }

    public string LocalizedUnLockDetail() => Text(2);
}

public class ConsumableItem : Item, IConfiguredBy<ConsumableItemData>
{
    public new ConsumableItemData ItemData => base.ItemData as ConsumableItemData;

    /// <summary>Why it is refused though its owner can pay, if it is.</summary>
    public ErrorReason? Waste
    {
        get
        {
            var isWhole = Owner.Attr.Hp >= Owner.Attr.ClampMaxHp;
            if (ItemData.onlyMends && (Owner.disableHpRecover.IsTrue || (!IsInifity && isWhole)))
            {
                return isWhole ? ErrorReason.NotHurt : ErrorReason.CannotHeal;
            }

            return null;
        }
    }

    /// <summary>A use would do nothing now.</summary>
    public bool IsIdle => Waste != null || IsStillAtWork;

    /// <summary>All that it gives are boons, and its owner holds them whole.</summary>
    private bool IsStillAtWork => ItemData.itemEffect == null && ItemData.affixEffects.Length > 0
        && Array.TrueForAll(ItemData.affixEffects, id => AffixEffectDatabase.Instance.Get(id) is EffectAttachBuffData { isTarget: false } boons
            && Array.TrueForAll(boons.buffs, Owner.BuffContainer.HoldsWhole));

    /// <summary>Whether its owner can pay; one that is used up is refused by the use itself.</summary>
    public override bool CanUse(bool shouldCostValue)
    {
        if (shouldCostValue && ItemData.costs is { } costs)
        {
            foreach (var cost in costs)
            {
                if (!CanPay(Owner.Attr, cost))
                {
                    return false;
                }
            }
        }

        return true;
    }

    public override void DoEffect(ActorActivityContext context)
    {
        if (!CanUse(context.costUseCount))
        {
            return;
        }

        // The price may take the owner's last hit point, and with it the item.
        var owner = Owner;
        if (context.costUseCount)
        {
            foreach (var cost in ItemData.costs ?? [])
            {
                Pay(owner, cost.type, cost.value.AsInt());
            }
        }

        foreach (var id in ItemData.affixEffects)
        {
            AffixEffectDatabase.Instance.Get(id)?.CreateEntity(owner)?
                .DoDelayEffect(new AffixConditionContext { isItemAffix = true, aimDirection = context.ShouldFaceDirection });
        }

        ItemData.itemEffect?.CreateEntity()?.TakeEffect(owner);
        owner.ShowFXOnBody(ItemData.bodyEffect, true, owner.Data.bodyPositionOffset, null, true);
        owner.ShowFXOnBody(ItemData.footEffect, true, LSVector2.zero, null, true);
    }

    private static bool CanPay(PlayerAttribute attr, PropAttribute cost) => cost.type switch
    {
        AttributeType.HP => attr.Hp >= cost.value,
        AttributeType.Coin => attr.Coins >= cost.value,
        AttributeType.Energy => attr.Energy >= cost.value,
        AttributeType.Shield => attr.Shield >= cost.value,
        AttributeType.Vitality => attr.Vitality >= attr.GetFinalVitalityCost(cost.value.AsInt()),
        _ => true,
    };

    private static void Pay(Player owner, AttributeType type, int amount)
    {
        var attr = owner.Attr;
        switch (type)
        {
            case AttributeType.HP:
                owner.ChangeHPAndGoToAlive(-amount, false, false, true);
                break;
            case AttributeType.Coin:
                attr.ReduceCoin(amount, false, false);
                break;
            case AttributeType.Energy:
                attr.Energy -= amount;
                break;
            case AttributeType.Shield:
                owner.ChangeShieldDirect(-amount, false);
                break;
            case AttributeType.Vitality:
                attr.AddVitality(-attr.GetFinalVitalityCost(amount), true, true);
                break;
        }
    }
}
