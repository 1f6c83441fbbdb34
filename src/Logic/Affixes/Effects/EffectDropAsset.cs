/*
 * Puts asset units into the scene on three occasions: when an effect with a cooldown goes off,
 * when the monster named by a trigger dies, and when a monster dies near the owner. The work sits
 * in static methods of EffectDropAsset: Pick draws an entry by weight, and Throw creates the unit
 * and sets it moving. DropAsset joins the two, the named monster's effect needs just Throw because
 * its list is fixed, and the nearby effect needs just Pick, so its piece is given no flight.
 */
namespace GameLogic;

public class EffectDropAssetData : AffixEffectWithCDData
{
    public AssetConfigItem[] assetDropItems = [];
    public int dropNum = 1;

    /// <summary>How far the pieces fly apart.</summary>
    public FP range;

    public EffectDropAssetPointType dropPoint;
}

/// <summary>Loot appears, chosen by weight.</summary>
public class EffectDropAsset : AffixEffectWithCD<EffectDropAssetData>
{
    private static readonly FP flyTime = FP.Half;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var point = GetDropAssetPoint(Owner, Data.dropPoint, context.target as Monster);
        DropAsset(point, Data.range, Owner.Scene, Data.assetDropItems, Data.dropNum);
    }

    /// <summary>Each piece flies to a free place of its own within the range.</summary>
    public static void DropAsset(LSVector2 origin, FP range, Scene scene, AssetConfigItem[] items, int count)
    {
        for (var i = 0; i < count; i++)
        {
            // Each round draws from the whole list again, so one asset can come up several times.
            // A draw that yields null still uses up its round, and fewer than count pieces appear.
            if (Pick(items) is { } asset)
            {
                Throw(asset, origin, range, scene);
            }
        }
    }

    /// <summary>One by weight; null when there is none.</summary>
    public static AssetData Pick(AssetConfigItem[] items) =>
        items is { Length: > 0 } ? AssetDatabase.Instance.Get(items[WeightedPick.ByWeight(Array.ConvertAll(items, static item => (FP)item.weight))].asset) : null;

    /// <summary>One piece that flies to a place by chance within the range.</summary>
    public static AssetUnit Throw(AssetData asset, LSVector2 origin, FP range, Scene scene)
    {
        var unit = asset.CreateAssetUnit(origin, scene, null, null, null);
        // With a range of zero or less no places are looked up; then, as with a circle that holds
        // no passable grid, the movement ends at the origin.
        var places = range > FP.Zero ? scene.GetGridsInCircle(origin, range, GroundMaterialDatabase.Instance.AllPassMask) : [];
        unit.SetMovement(flyTime, places.Count > 0 ? places.GetRandom() : origin);
        return unit;
    }
}

public class EffectDropAssetByTargetMonsterDeadData : AffixEffectData
{
    public FP dropRange = FP.Half;

    /// <summary>All of them.</summary>
    [Ref(typeof(AssetDatabase))] public int[] dropAssets;
}

/// <summary>The monster that the trigger names leaves something when it dies.</summary>
public class EffectDropAssetByTargetMonsterDead : AffixEffect<EffectDropAssetByTargetMonsterDeadData>
{
    public override void DoEffect(AffixConditionContext context)
    {
        if (context.target is Monster monster)
        {
            monster.onEnterDeadState += OnMonsterDead;
        }
    }

    /// <summary>
    /// Needs a context with the same target as in DoEffect, because the monster is not remembered
    /// here.
    /// </summary>
    public override void UndoEffect(AffixConditionContext context)
    {
        if (context.target is Monster monster)
        {
            monster.onEnterDeadState -= OnMonsterDead;
        }
    }

    private void OnMonsterDead(Actor monster)
    {
        // No weights and no chance here: every id that has an asset drops one unit, and a missing
        // list drops nothing.
        foreach (var id in Data.dropAssets ?? [])
        {
            if (AssetDatabase.Instance.Get(id) is { } asset)
            {
                EffectDropAsset.Throw(asset, monster.BodyPosition, Data.dropRange, monster.Scene);
            }
        }
    }
}

public class EffectDropAssetNearbyDeadMonsterData : AffixEffectData
{
    public AssetConfigItem[] assetDropItems = [];

    /// <summary>From the player to whoever dies.</summary>
    public FP range;

    public FP probability;
}

/// <summary>Monsters that die near the player may leave one thing more.</summary>
public class EffectDropAssetNearbyDeadMonster : ListeningEffect<EffectDropAssetNearbyDeadMonsterData>
{
    private readonly ProbabilityMap probabilityMap = new();

    protected override bool AddsUp => true;

    protected override void Listen()
    {
        SyncBinFile.WriteBin(TraceTags.AffixDropProbability, Data.probability.RawValue);
        // Built before the handler is attached, since OnMonsterDead asks this map for its answer.
        probabilityMap.GenerateProbabilityMap(Data.probability);
        Scene.onMonsterDead += OnMonsterDead;
    }

    protected override void Forget() => Scene.onMonsterDead -= OnMonsterDead;

    private void OnMonsterDead(Monster monster)
    {
        // Distance comes first, so deaths out of range never draw on the probability map; a
        // monster exactly at the range counts.
        if (LSVector2.Distance(monster.Position, Owner.Position) <= Data.range && probabilityMap.shouldTakeEffect())
        {
            EffectDropAsset.Pick(Data.assetDropItems)?.CreateAssetUnit(monster.Position, Owner.Scene, null, null, null);
        }
    }
}
