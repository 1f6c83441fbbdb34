namespace GameLogic;

public class DeBuffDropAssetData : SimpleBuffData
{
    public AssetConfigItem[] assetDropItems = [];
    public int dropNum = 1;

    /// <summary>How far the pieces fly apart.</summary>
    public FP range;
}

/// <summary>Loot falls out of the owner when it ends, and so when the owner dies.</summary>
public class DeBuffDropAsset : SimpleBuff<DeBuffDropAssetData>
{
    public override void OnRemove()
    {
        EffectDropAsset.DropAsset(Owner.BodyPosition, ConfigData.range, Owner.Scene, ConfigData.assetDropItems, ConfigData.dropNum);
        base.OnRemove();
    }
}
