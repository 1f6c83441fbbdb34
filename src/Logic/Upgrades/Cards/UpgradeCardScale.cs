namespace GameLogic;

public class UpgradeCardScaleData : UpgradeCardData
{
    public FP scale = FP.Half;
}

/// <summary>Makes the hero smaller or larger. It stays so as a ghost, and any such chip that goes brings the plain size back.</summary>
public class UpgradeCardScale : UpgradeCard<UpgradeCardScaleData>
{
    public override void OnStart(Player player, UpgradeCardSaveData prepare)
    {
        base.OnStart(player, prepare);
        Owner.Scale = ((UpgradeCardScaleData)ConfigData).scale;
    }

    public override void OnRemove(Player player)
    {
        Owner.Scale = FP.One;
        base.OnRemove(player);
    }

    public override void EnableEffect() { }

    public override void DisableEffect() { }
}
