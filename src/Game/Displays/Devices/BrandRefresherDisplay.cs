/*
 * Opens or closes the brand panel when a player at this screen is told to, and offers the unit's
 * name each frame to whoever can use it.
 */
using CustomEvents;

namespace Brindlex;

/// <summary>Gives chips new brands; its panel opens for whoever uses it.</summary>
public sealed class BrandRefresherDisplay : InteractableDungeonUnitDisplay
{
    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectLocalPlayers<UIShowBrandRefresherPanel>(OnShowPanel);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        NameToReader();
    }

    private void OnShowPanel(UIShowBrandRefresherPanel evt)
    {
        // The event comes through the player, so it may concern another refresher.
        if (evt.refresher == Entity)
        {
            UIManager.Instance.ShowBrandRefresherPanel(evt.show, evt.player, evt.refresher);
        }
    }
}
