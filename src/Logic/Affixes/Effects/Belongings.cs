namespace GameLogic;

// The player's chips and items, and bombs and portals that are there already.

public class EffectReplaceAllUpgradeCardsData : AffixEffectData;

/// <summary>Every chip from C up turns into another of its rarity.</summary>
public class EffectReplaceAllUpgradeCards : AffixEffect<EffectReplaceAllUpgradeCardsData>
{
    private static readonly Rarity[] replaced = [Rarity.A, Rarity.B, Rarity.C, Rarity.S];

    public override void DoEffect(AffixConditionContext context)
    {
        var fresh = new List<int>();
        foreach (var rarity in replaced)
        {
            Replace(rarity, fresh);
        }

        Services.Statistics.Report(Owner, RunEvent.ChipAppear, nameof(EffectReplaceAllUpgradeCards), null, [.. fresh]);
        Services.Statistics.Report(Owner, RunEvent.ChipTaken, nameof(EffectReplaceAllUpgradeCards), null, [.. fresh]);

        // After the last one is gone: what the old ones did has ended before the new ones begin.
        foreach (var id in fresh)
        {
            Owner.AddUpgradeCard(id, true, default);
        }
    }

    private void Replace(Rarity rarity, List<int> fresh)
    {
        // It does not come back itself: it would exchange what is still on its way.
        var pool = UpgradeCardManager.Instance.GetAllUpgradeCards(Owner, rarity)
            .FindAll(card => !card.IsCurseCard && card.DataId != OwnerUpgradeCard?.ConfigData.RootCardID);
        var held = Owner.NoCurseUpgradeCard.FindAll(card => card.ConfigData.rarity == rarity);
        var gone = new List<UpgradeCard>();
        foreach (var card in held)
        {
            // Not by itself; for the others it is one like any.
            var own = pool.Find(other => other.DataId == card.ConfigData.RootCardID);
            pool.Remove(own);
            if (pool.GetRandom() is { } other)
            {
                fresh.Add(UpgradeCardDatabase.Instance.GetUpgradedDataByRootCardInGame(Owner.PlayerIndex, other).DataId);
                pool.Remove(other);
                gone.Add(card);
                if (own != null)
                {
                    pool.Add(own);
                }
            }
        }

        // One that nothing can replace stays: taken up anew, this very chip would never come to an end.
        gone.ForEach(card => Owner.RemoveUpgradeCardById(card.DataId, true, FP.Zero, true));
    }
}

public class EffectTriggerItemEffectData : AffixEffectWithCDData
{
    public AssetConfigItem[] itemConfig = [];
}

/// <summary>Does what an item does, one of several by weight. Nobody has to hold it.</summary>
public class EffectTriggerItemEffect : AffixEffectWithCD<EffectTriggerItemEffectData>
{
    private FP[] weights;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        weights = Array.ConvertAll(Data.itemConfig ?? [], static item => (FP)item.weight);
    }

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var drawn = weights.Length == 0 ? 0 : WeightedPick.ByWeight(weights);
        for (var i = 0; i < weights.Length; i++)
        {
            // What would do nothing now leaves its turn to the next.
            if (Make(Data.itemConfig[(drawn + i) % weights.Length].asset) is { } item && item is not ConsumableItem { IsIdle: true })
            {
                var use = Owner.GetActivityContext(false);
                use.costUseCount = false;
                item.DoEffect(use);
                return;
            }
        }
    }

    private Item Make(int asset)
    {
        var item = (AssetDatabase.Instance.Get(asset)?.Clone() as AssetData)?.CreateItem();
        if (item != null)
        {
            item.Owner = Owner;
        }

        return item;
    }
}

public class EffectUseCurrentItemData : AffixEffectWithCDData
{
    /// <summary>It counts as a use.</summary>
    public bool costItemValue;

    /// <summary>In the use that uses it up, it works once more.</summary>
    public bool evenUsedUp;

    /// <summary>Makes the next use free, in place of a use of what is never used up, or would do nothing now: a ward gains nothing by a second one in the same moment.</summary>
    [Ref(typeof(BuffDatabase))] public int nextFree;
}

/// <summary>The player uses the item that is chosen.</summary>
public class EffectUseCurrentItem : AffixEffectWithCD<EffectUseCurrentItemData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (Data.nextFree > 0 && Owner.SelectedItem is not ConsumableItem { IsInifity: false, IsIdle: false })
        {
            // The use that is being paid for is not the next one.
            LogicTimer.Get().Start(0, _ => Owner.AttachBuff(Owner, Data.nextFree, false));
        }
        else if (Owner.CurrentCrowdControl.canUseItem)
        {
            var use = Owner.GetActivityContext(false);
            use.costUseCount = Data.costItemValue;
            use.evenUsedUp = Data.evenUsedUp;
            Owner.UseItem(Owner.currentSelectedItemIndex, true, use, false);
        }
    }
}

public class EffectTriggerBombBuffData : AffixEffectWithCDData
{
    [Ref(typeof(BuffDatabase))] public int buffId;
}

/// <summary>Whoever the trigger names explodes now, if there is a fuse on him.</summary>
public class EffectTriggerBombBuff : AffixEffectWithCD<EffectTriggerBombBuffData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        foreach (var buff in context.target?.BuffContainer.GetBuffByID(Data.buffId) ?? [])
        {
            // The next stroke of the same moment meets one that has gone off.
            if (buff is DeBuffBomb { ShouldBeDestroy: false } bomb)
            {
                bomb.Explode();
            }
        }
    }
}

public class EffectSetPlayerSkillPortalData : AffixEffectData
{
    public bool clearDebuff;

    /// <summary>Most debuffs of each journey.</summary>
    public int clearDebuffNumber = 1;
}

/// <summary>A portal that takes debuffs away.</summary>
public class EffectSetPlayerSkillPortal : AffixEffect<EffectSetPlayerSkillPortalData>
{
    public override void DoEffect(AffixConditionContext context) => context.portal?.SetClearDebuff(Data.clearDebuff, Data.clearDebuffNumber);
}
