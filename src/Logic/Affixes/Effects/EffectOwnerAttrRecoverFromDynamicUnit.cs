namespace GameLogic;

public class EffectOwnerAttrRecoverFromDynamicUnitData : AffixEffectWithCDData
{
    /// <summary>Reach of the unit.</summary>
    public FP distance;

    /// <summary>What it gives in all before it is used up; 0 or less: it never is.</summary>
    public FP maxValue = -1;

    public FP hp;

    /// <summary>Shares of the most; they do not use the unit up.</summary>
    public FP hpRatio;

    public FP shield;
    public FP shieldRatio;
    public FP vitality;
    public int bomb;
    public int energy;
    public int coin;

    /// <summary>Whoever watches these numbers is told.</summary>
    public bool triggerEffect;
}

/// <summary>A unit recovers the players near it until it is used up.</summary>
public class EffectOwnerAttrRecoverFromDynamicUnit : AffixEffectWithCD<EffectOwnerAttrRecoverFromDynamicUnitData>
{
    private FP changeValue;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (context.dynamicUnit is not { } unit)
        {
            return;
        }

        foreach (var player in Owner.Scene.players)
        {
            if (LSVector2.Distance(player.BodyPosition, unit.BodyPosition) > Data.distance)
            {
                continue;
            }

            Recover(player);
            if (Data.maxValue > FP.Zero && changeValue >= Data.maxValue)
            {
                DungeonUnitManager.Destroy(unit);
            }
        }
    }

    private void Recover(Player player)
    {
        var attr = player.Attr;
        var (bomb, energy) = (attr.Bomb, attr.Energy);
        attr.Bomb += Data.bomb;
        attr.Energy += Data.energy;
        player.ChangeHPAndGoToAlive(LSMath.Whole(Data.hpRatio * attr.ClampMaxHp), false, Data.triggerEffect, true);
        player.ChangeShieldDirect(LSMath.Whole(Data.shieldRatio * attr.ClampMaxShield), Data.triggerEffect);
        var (hp, shield, vitality, coins) = (attr.Hp, attr.Shield, attr.Vitality, attr.Coins);
        player.ChangeHPAndGoToAlive(Data.hp.AsInt(), false, Data.triggerEffect, true);
        player.ChangeShieldDirect(Data.shield.AsInt(), Data.triggerEffect);
        attr.AddVitality(Data.vitality.AsInt(), Data.triggerEffect, true);
        attr.AddCoin(Data.coin, Data.triggerEffect, true);

        // Only what arrived: a player that needs nothing takes nothing out of it.
        changeValue += Math.Abs(attr.Bomb - bomb) + Math.Abs(attr.Energy - energy) + Math.Abs(attr.Hp - hp)
            + Math.Abs(attr.Shield - shield) + Math.Abs(attr.Vitality - vitality) + Math.Abs(attr.Coins - coins);
    }
}
