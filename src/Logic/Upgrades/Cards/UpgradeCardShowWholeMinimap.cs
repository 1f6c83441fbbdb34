namespace GameLogic;

public partial class UpgradeCardShowWholeMinimapData : UpgradeAffixData;

/// <summary>Shows every room of the floor on the map, beside its affixes.</summary>
public partial class UpgradeCardShowWholeMinimap : UpgradeAffix, IConfiguredBy<UpgradeCardShowWholeMinimapData>
{
    public override void OnStart(Player player, UpgradeCardSaveData prepare)
    {
        base.OnStart(player, prepare);
        Begin();
    }

    public override void OnRemove(Player player)
    {
        End();
        base.OnRemove(player);
    }

    public override void EnableEffect()
    {
        base.EnableEffect();
        Begin();
    }

    public override void DisableEffect()
    {
        End();
        base.DisableEffect();
    }

    private void Begin() => Owner.ShowWholeMiniMap = true;

    private void End() => Owner.ShowWholeMiniMap = false;
}
