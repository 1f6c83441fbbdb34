using CustomEvents;
using GameLogic;

namespace Brindlex;

/// <summary>Gives chips new brands; its panel opens for whoever uses it.</summary>
public sealed class BrandRefresherDisplay : InteractableDungeonUnitDisplay
{
    /// <summary>Who stands at it.</summary>
    private Player reader;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        reader = null;
        ConnectLocalPlayers<UIShowBrandRefresherPanel>(OnShowPanel);
    }

    /// <summary>It does not tell that somebody could use it; on broad screens no drawn button does either, so its name comes up.</summary>
    public override void OnUpdate()
    {
        base.OnUpdate();
        var game = GameLogic.GameManager.Instance;
        Player now = null;
        for (var i = 0; GameBuild.IsKeyboard && i < game.allPlayers.Count; i++)
        {
            var player = game.allPlayers[i];
            if (player.InteractItem == Entity && game.IsCanInteract(player))
            {
                now = player;
            }
        }

        if (now != reader)
        {
            Tell(reader, false);
            Tell(now, true);
            reader = now;
        }
    }

    private void Tell(Player player, bool show)
    {
        if (player != null)
        {
            OnShowInteractHint(new UIShowControlHint { show = show, player = player, unit = Entity as BrandRefresher });
        }
    }

    private void OnShowPanel(UIShowBrandRefresherPanel evt)
    {
        if (evt.refresher == Entity)
        {
            UIManager.Instance.ShowBrandRefresherPanel(evt.show, evt.player, evt.refresher);
        }
    }
}
