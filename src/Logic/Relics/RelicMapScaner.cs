namespace GameLogic;

[DataFor(typeof(RelicMapScaner))]
public class PrefabDataRelicMapScaner : PrefabDataRelic;

/// <summary>Once whole it shows every room on the map.</summary>
public class RelicMapScaner : Relic
{
    public override void OnFixed(Player player) => GameManager.Instance.isShowWholeMiniMap = true;
}
