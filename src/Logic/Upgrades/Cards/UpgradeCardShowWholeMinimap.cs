namespace GameLogic;

public partial class UpgradeCardShowWholeMinimapData : UpgradeCardData;

/// <summary>Shows every room of the floor on the map.</summary>
public partial class UpgradeCardShowWholeMinimap : UpgradeCard<UpgradeCardShowWholeMinimapData>
{
    public override void OnStart(Player player, UpgradeCardSaveData prepare)
    {
        base.OnStart(player, prepare);
        EnableEffect();
    }

    public override void OnRemove(Player player)
    {
        DisableEffect();
        base.OnRemove(player);
    }

    public override void EnableEffect() => Owner.ShowWholeMiniMap = true;

    public override void DisableEffect() => Owner.ShowWholeMiniMap = false;
}
