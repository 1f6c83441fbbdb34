namespace GameLogic;

public class UpgradeCardShowWholeMinimapData : UpgradeAffixData;

/// <summary>Shows every room of the floor on the map, beside its affixes.</summary>
public class UpgradeCardShowWholeMinimap : UpgradeAffix, IConfiguredBy<UpgradeCardShowWholeMinimapData>
{
    protected override void Begin() => Owner.ShowWholeMiniMap = true;

    protected override void End() => Owner.ShowWholeMiniMap = false;
}
