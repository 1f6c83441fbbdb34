/*
 * Shows portals, whose looping animation follows the status events that reach them. Both kinds
 * change the loop only while the relic is Fixed. The second kind also ties its key hint to the
 * status, and looks in each update for the first player on its transfer list, to put that player's
 * picture on the minimap.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A portal to which the map leads: no key does anything there.</summary>
public sealed class RelicPortalDisplay : RelicDisplay<RelicPortal>
{
    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        interactHint?.useKey?.GameObject.SetActive(false);
        ConnectEvent<RelicPortalStatus>(OnRelicPortalStateChanged);
    }

    private void OnRelicPortalStateChanged(RelicPortalStatus evt)
    {
        // In other states the animation that the base class chose for the state goes on.
        if (Entity.CurrentState == RelicState.Fixed)
        {
            Loop(evt.active ? Entity.Data.activeAnimation : Entity.Data.inactiveAnimation);
        }
    }
}

/// <summary>One of two portals that lead to each other, with its key while it is open; the minimap shows who went through.</summary>
public sealed class P2PPortalDisplay : RelicDisplay<P2PPortal>
{
    [Optional] public GameObject miniMapPlayerIcon;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<RelicPortalStatus>(OnRelicPortalStateChanged);
        // The portal may have been active before this display listened, so its present status is
        // passed in by hand.
        OnRelicPortalStateChanged(new RelicPortalStatus { active = Entity.Active });
        if (miniMapPlayerIcon != null)
        {
            // Above the sign of the portal, which grows with what the map shows.
            miniMapPlayerIcon.Transform.LocalPosition *= MiniMapCamera.Widening;
            miniMapPlayerIcon.Transform.LocalScale *= MiniMapCamera.Widening;
        }
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (miniMapPlayerIcon != null && Entity is { } portal)
        {
            ShowTraveller(portal);
        }
    }

    private void ShowTraveller(P2PPortal portal)
    {
        if (!portal.showPlayerMiniMapIcon || portal.transferedPlayerList.Count == 0)
        {
            // Forgets the last traveller, so that the same one counts as new next time. If player
            // 2 goes through, the list empties and 2 goes through again, 2 differs from -1 and the
            // icon returns; with 2 still noted it would stay hidden.
            portal.lastShowPlayerIndex = -1;
            miniMapPlayerIcon.SetActive(false);
            return;
        }

        var index = portal.transferedPlayerList[0];
        // The index is noted only once a display is found, so a player without one is tried again
        // in the next update.
        if (index != portal.lastShowPlayerIndex && GameManager.Instance.playerDisplays.TryGetValue(index, out var player))
        {
            portal.lastShowPlayerIndex = index;
            // Without an icon, a renderer on it or a sprite in that, the avatar of the player's
            // hero stands in.
            miniMapPlayerIcon.GetComponent<SpriteRenderer>().Sprite = player.miniMapIcon?.GetComponent<SpriteRenderer>()?.Sprite
                ?? Sprites.Get(BrindlexConfig.Instance.heroAvatar[player.Entity.Data.heroIndex]);
            miniMapPlayerIcon.SetActive(true);
        }
    }

    private void OnRelicPortalStateChanged(RelicPortalStatus evt)
    {
        // The key follows the status in every state, the animation only in Fixed.
        interactHint?.useKey?.GameObject.SetActive(evt.active);
        if (Entity.CurrentState == RelicState.Fixed)
        {
            Loop(evt.active ? Entity.Data.activeAnimation : Entity.Data.inactiveAnimation);
        }
    }
}
