using CustomEvents;

namespace GameLogic;

public class PrefabDataRelicMapScaner : PrefabDataRelic;

/// <summary>Once whole it shows every room on the map.</summary>
public class RelicMapScaner : Relic<PrefabDataRelicMapScaner>
{
    public override void OnFixed(Player player)
    {
        GameManager.Instance.isShowWholeMiniMap = true;
        OVEvent.ViewLayerEvent.Invoke(default(ShowWholeMiniMapChanged));
    }
}
