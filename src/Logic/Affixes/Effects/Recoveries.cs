namespace GameLogic;

// Ways to hand hit points, bombs, coins and the like to players, beside EffectOwnerAttrRecover.

internal static class Recovery
{
    /// <summary>All of it at once; whoever watches these numbers is not told.</summary>
    public static void Give(Player target, int bomb, int energy, int hp, int shield, int vitality, int coin)
    {
        target.Attr.Bomb += bomb;
        target.Attr.Energy += energy;
        target.ChangeHPAndGoToAlive(hp, false, false, true);
        target.ChangeShieldDirect(shield, false);
        target.Attr.AddVitality(vitality, false, true);
        target.Attr.AddCoin(coin, false, true);
    }
}

public class EffectOwnerAttrRecoverByCountData : AffixEffectWithCDData
{
    /// <summary>Seconds between two of them.</summary>
    public FP interval;

    public int count;

    // Given every time
    public FP hp;
    public FP shield;
    public FP vitality;
    public int bomb;
    public int energy;
    public int coin;
}

/// <summary>A number of recoveries, one after the other; they go on when the affix has ended.</summary>
public class EffectOwnerAttrRecoverByCount : AffixEffectWithCD<EffectOwnerAttrRecoverByCountData>
{
    protected override void DoOnceEffect(AffixConditionContext context) => LogicTimer.Get().Start(0, Data.interval.AsFloat(), Data.count, _ =>
    {
        if (Owner.IsAlive)
        {
            Recovery.Give(Owner, Data.bomb, Data.energy, Data.hp.AsInt(), Data.shield.AsInt(), Data.vitality.AsInt(), Data.coin);
        }
    });
}

public class EffectOwnerAttrRecoverByTimeData : AffixEffectData
{
    /// <summary>Seconds between two recoveries.</summary>
    public FP interval = FP.One;

    // Given every time
    public FP hp;
    public FP shield;
    public FP vitality;
    public int bomb;
    public int energy;
    public int coin;

    public EffectOwnerAttrRecoverData.TargetType targetType;
}

/// <summary>Recovers again and again for as long as it is on and its player lives.</summary>
public class EffectOwnerAttrRecoverByTime : ListeningEffect<EffectOwnerAttrRecoverByTimeData>
{
    private FP timeCount;

    protected override void Listen()
    {
        timeCount = FP.Zero;
        Owner.onUpdate += OnOwnerUpdate;
    }

    protected override void Forget() => Owner.onUpdate -= OnOwnerUpdate;

    private void OnOwnerUpdate(FP deltaTime)
    {
        if (Owner.IsDead || (timeCount += deltaTime) < Data.interval)
        {
            return;
        }

        timeCount = FP.Zero;
        foreach (var player in GameManager.Instance.allPlayers)
        {
            if (IsTarget(player))
            {
                Recovery.Give(player, Data.bomb, Data.energy, Data.hp.AsInt(), Data.shield.AsInt(), Data.vitality.AsInt(), Data.coin);
            }
        }
    }

    private bool IsTarget(Player player) => Data.targetType switch
    {
        EffectOwnerAttrRecoverData.TargetType.Self => player == Owner,
        EffectOwnerAttrRecoverData.TargetType.SceneTeammate => player.Scene == Owner.Scene,
        EffectOwnerAttrRecoverData.TargetType.AllTeammate => true,
        _ => false,
    };
}

public class EffectPlayerAttrRecoverByUpgradeCardData : AffixEffectWithCDData
{
    public enum EffectTarget
    {
        Self = 0,
        Teammate = 1,
        All = 2,
    }

    // Which chips count: their rarity compared with this one
    public CompareType compareType = CompareType.Equal;
    public Rarity rarity;

    /// <summary>What one chip counts; the sum is rounded down.</summary>
    public FP ratio = FP.One;

    public EffectTarget target;

    // Given for each of them
    public FP hp;
    public FP shield;
    public FP vitality;
    public int bomb;
    public int energy;
    public int coin;

    /// <summary>Share of the change of hit points that set it off, given once.</summary>
    public FP hpChangeRatio;
}

/// <summary>Recovers the more, the more chips of a rarity the player holds.</summary>
public class EffectPlayerAttrRecoverByUpgradeCard : AffixEffectWithCD<EffectPlayerAttrRecoverByUpgradeCardData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var count = LSMath.Whole(Owner.CountUpgradeCards(Data.compareType, Data.rarity) * Data.ratio);
        var hp = LSMath.Whole(context.currentHPChange * Data.hpChangeRatio) + count * Data.hp.AsInt();
        foreach (var player in GameManager.Instance.allPlayers)
        {
            if (IsTarget(player))
            {
                Recovery.Give(player, count * Data.bomb, count * Data.energy, hp, count * Data.shield.AsInt(), count * Data.vitality.AsInt(), count * Data.coin);
            }
        }
    }

    private bool IsTarget(Player player) => Data.target switch
    {
        EffectPlayerAttrRecoverByUpgradeCardData.EffectTarget.Self => player == Owner,
        EffectPlayerAttrRecoverByUpgradeCardData.EffectTarget.Teammate => player != Owner,
        EffectPlayerAttrRecoverByUpgradeCardData.EffectTarget.All => true,
        _ => false,
    };
}

public class EffectPlayerAttributesData : AffixEffectWithCDData
{
    public FP radius;
    public FP hp;
    public FP shield;
    public int energy;
}

/// <summary>Gives energy, hit points and shield to every player near the owner, itself included.</summary>
public class EffectPlayerAttributes : AffixEffectWithCD<EffectPlayerAttributesData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        foreach (var player in Owner.Scene.players)
        {
            if (LSVector2.Distance(player.Position, Owner.Position) <= Data.radius)
            {
                player.Attr.Energy += Data.energy;
                player.ChangeHPAndGoToAlive(Data.hp.AsInt(), false, false, true);
                player.ChangeShieldDirect(Data.shield.AsInt(), false);
            }
        }
    }
}

public class EffectOwnerChangeMaxShieldData : AffixEffectWithCDData
{
    public int value;
}

/// <summary>The most that the shield can be becomes this.</summary>
public class EffectOwnerChangeMaxShield : AffixEffectWithCD<EffectOwnerChangeMaxShieldData>
{
    protected override void DoOnceEffect(AffixConditionContext context) => Owner.Attr.MaxShield = Data.value;
}
