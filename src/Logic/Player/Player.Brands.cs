using CustomEvents;

namespace GameLogic;

/// <summary>Brand marks add up; each kind's number decides which of its brands the player has.</summary>
public partial class Player
{
    private static readonly BrandType[] brandKinds = [BrandType.Vitality, BrandType.Bomb, BrandType.Heart, BrandType.Sword];

    /// <summary>Marks of each kind as they count, with the marks of every kind and the attributes' share.</summary>
    private Dictionary<BrandType, int> finalCalculatedBrandsCount = [];

    /// <summary>Marks as they were collected.</summary>
    public Dictionary<BrandType, int> OriginBrandsCount { get; set; } = [];

    public void AddBrands(IReadOnlyList<BrandType> brands) => ExchangeBrands(null, brands);

    public void RemoveBrands(IReadOnlyList<BrandType> brands) => ExchangeBrands(brands, null);

    /// <summary>Both at once: a brand that holds with the new marks too goes on as it is.</summary>
    public void ExchangeBrands(IReadOnlyList<BrandType> lost, IReadOnlyList<BrandType> gained)
    {
        // A record that is taken over brings its counts and brands along.
        if (IsTakingOver || (lost is not { Count: > 0 } && gained is not { Count: > 0 }))
        {
            return;
        }

        CountBrands(lost, -1);
        CountBrands(gained, 1);
        DoBrandsChange();
    }

    public void DoBrandsChange()
    {
        var multi = OriginBrandsCount.GetValueOrDefault(BrandType.MULTI);
        var counts = new Dictionary<BrandType, int>();
        Note(counts, BrandType.MULTI, multi);
        foreach (var type in brandKinds)
        {
            Note(counts, type, DoBrandsEffectByType(type, finalCalculatedBrandsCount.GetValueOrDefault(type), multi, ExtraRatio(type)));
        }

        finalCalculatedBrandsCount = counts;

        FP ExtraRatio(BrandType type) => type switch
        {
            BrandType.Vitality => Attr.BrandExtraVitalityNumRatio,
            BrandType.Bomb => Attr.BrandExtraBombNumRatio,
            BrandType.Heart => Attr.BrandExtraHeartNumRatio,
            _ => Attr.BrandExtraHammerNumRatio,
        };
    }

    private int DoBrandsEffectByType(BrandType type, int nowValue, int multiFinalEffectNum, FP extraNumRatio)
    {
        var count = OriginBrandsCount.GetValueOrDefault(type);
        count += count < 1 ? 0 : multiFinalEffectNum;
        count = LSMath.Whole(count * (FP.One + extraNumRatio));
        DoBrandEffectByCount(type, nowValue, count);
        return count;
    }

    private void DoBrandEffectByCount(BrandType type, int oldCount, int newCount)
    {
        var before = BrandDatabase.Instance?.GetAvailableForBrandNum(type, oldCount);
        var after = BrandDatabase.Instance?.GetAvailableForBrandNum(type, LSMath.Max(newCount, 0));
        if (before == after)
        {
            return;
        }

        if (before != null)
        {
            RemoveBrand(before.DataId);
        }

        if (after != null)
        {
            AddBrand(after.DataId, default);

            // What his mods make is there as he appears, and no news; nor is what is only played again for who comes back.
            if (after.costBrandNum > (before?.costBrandNum ?? 0) && !GameManager.Instance.IsChaseFrame && !DungeonUnitManager.IsPendingAddUnit(this))
            {
                OVEvent.ViewLayerEvent.Invoke(new BrandGained { player = this, brand = after });
            }
        }
    }

    private void CountBrands(IReadOnlyList<BrandType> brands, int change)
    {
        foreach (var brand in brands ?? [])
        {
            Note(OriginBrandsCount, brand, OriginBrandsCount.GetValueOrDefault(brand) + change);
        }
    }

    /// <summary>A kind without marks leaves no trace.</summary>
    private static void Note(Dictionary<BrandType, int> counts, BrandType type, int count)
    {
        if (count == 0)
        {
            counts.Remove(type);
        }
        else
        {
            counts[type] = count;
        }
    }
}
