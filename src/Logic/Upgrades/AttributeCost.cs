namespace GameLogic;

/// <summary>A price that a player pays with what it has: life, coins, energy, shield, vitality. Other entries cost nothing.</summary>
public class AttributeCost
{
    /// <summary>None: free.</summary>
    public PropAttribute[] costs;

    public int CostCoin
    {
        get
        {
            var sum = 0;
            foreach (var cost in costs ?? [])
            {
                sum += cost.type == AttributeType.Coin ? cost.value.AsInt() : 0;
            }

            return sum;
        }
    }

    public AttributeCost Clone() => new() { costs = (PropAttribute[])costs?.Clone() };

    public bool CanUse(Player owner) => Array.TrueForAll(costs ?? [], cost => AmountOf(owner, cost.type) is not { } amount || amount >= cost.value);

    /// <summary>All or nothing; false when the player cannot pay.</summary>
    /// <param name="isSpending">Its coins count as spent in the statistics.</param>
    public bool Consume(Player owner, bool isSpending)
    {
        if (!CanUse(owner))
        {
            return false;
        }

        foreach (var cost in costs ?? [])
        {
            Pay(owner, cost.type, cost.value.AsInt(), isSpending);
        }

        return true;
    }

    /// <summary>Nobody pays with his last hit point.</summary>
    private static FP? AmountOf(Player owner, AttributeType type) => type switch
    {
        AttributeType.HP => owner.Attr.Hp - 1,
        AttributeType.Coin => owner.Attr.Coins,
        AttributeType.Energy => owner.Attr.Energy,
        AttributeType.Shield => owner.Attr.Shield,
        AttributeType.Vitality => owner.Attr.Vitality,
        _ => null,
    };

    private static void Pay(Player owner, AttributeType type, int number, bool isSpending)
    {
        switch (type)
        {
            case AttributeType.HP:
                owner.ChangeHPAndGoToAlive(-number, false, false, true);
                break;
            case AttributeType.Coin:
                owner.Attr.ReduceCoin(number, false, isSpending);
                break;
            case AttributeType.Energy:
                owner.Attr.Energy -= number;
                break;
            case AttributeType.Shield:
                owner.ChangeShieldDirect(-number, false);
                break;
            case AttributeType.Vitality:
                owner.Attr.AddVitality(-owner.Attr.GetFinalVitalityCost(number), true, true);
                break;
        }
    }
}
