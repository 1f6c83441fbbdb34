using CustomEvents;

namespace Brindlex;

/// <summary>Gives chips new brands; its panel opens for whoever uses it.</summary>
public sealed class BrandRefresherDisplay : InteractableDungeonUnitDisplay
{
    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        WireLocalPlayers<UIShowBrandRefresherPanel>(true, OnShowPanel);
    }

    public override void OnDisplayDeSpawned()
    {
        WireLocalPlayers<UIShowBrandRefresherPanel>(false, OnShowPanel);
        base.OnDisplayDeSpawned();
    }

    private void OnShowPanel(UIShowBrandRefresherPanel evt)
    {
        if (evt.refresher == Entity)
        {
            UIManager.Instance.ShowBrandRefresherPanel(evt.show, evt.player, evt.refresher);
        }
    }
}
