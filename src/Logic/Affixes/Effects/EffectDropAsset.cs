namespace GameLogic;

[DataFor(typeof(EffectDropAsset))]
public partial class EffectDropAssetData : AffixEffectWithCDData
{
    public AssetConfigItem[] assetDropItems = [];
    public int dropNum = 1;

    /// <summary>How far the pieces fly apart.</summary>
    public FP range;

    public EffectDropAssetPointType dropPoint;
}

/// <summary>Loot appears, chosen by weight.</summary>
public partial class EffectDropAsset : AffixEffectWithCD
{
    private static readonly FP flyTime = FP.Half;

    public new EffectDropAssetData Data => (EffectDropAssetData)base.Data;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var point = GetDropAssetPoint(Owner, Data.dropPoint, context.target as Monster);
        DropAsset(point, Data.range, Owner.Scene, Data.assetDropItems, Data.dropNum);
    }

    /// <summary>Each piece flies to a free place of its own within the range.</summary>
    public static void DropAsset(LSVector2 origin, FP range, Scene scene, AssetConfigItem[] items, int count)
    {
        if (items is not { Length: > 0 })
        {
            return;
        }

        var weights = Array.ConvertAll(items, static item => (FP)item.weight);
        for (var i = 0; i < count; i++)
        {
            if (AssetDatabase.Instance.Get(items[WeightedPick.ByWeight(weights)].asset) is not { } asset)
            {
                continue;
            }

            var unit = asset.CreateAssetUnit(origin, scene, null, null, null);
            var places = range > FP.Zero ? scene.GetGridsInCircle(origin, range, GroundMaterialDatabase.Instance.AllPassMask) : [];
            unit.SetMovement(flyTime, places.Count > 0 ? places.GetRandom() : origin);
        }
    }
}
