using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The players' own panels in a battle on a broad screen, one in each corner of the lower half. Who plays at this device comes first.</summary>
public sealed class BattlePanel : Component
{
    /// <summary>So many stand in the corners, the others on them.</summary>
    private const int Corners = 2;
    private const float Gap = 18;

    public UIElementPlayerBattleInfo[] players;

    /// <summary>None on the first frame of a floor.</summary>
    public UIElementPlayerBattleInfo Of(Player player) => Array.Find(players, panel => panel.Player == player);

    protected override void Update()
    {
        var own = GameLogic.GameManager.Instance.GetLocalPlayer()?.PlayerIndex ?? 0;

        // The drawn controls show the same, and need the place of the third and fourth.
        var hasSlots = !Hands.Touch || GameManager.Instance.PlayerCount <= Corners;
        for (var i = 0; i < players.Length; i++)
        {
            players[i].slots.SetActive(hasSlots);
            Show(players[i], i == 0 ? own : i <= own ? i - 1 : i);
            if (i >= Corners)
            {
                var (rect, below) = (players[i].GetComponent<UIRect>(), players[i - Corners].GetComponent<UIRect>());
                rect.Position = rect.Position with { Y = below.Position.Y + below.Rect.Height + Gap };
            }
        }
    }

    private static void Show(UIElementPlayerBattleInfo panel, int playerIndex)
    {
        var isThere = GameManager.Instance.playerDisplays.TryGetValue(playerIndex, out var display) && display.IsAlive() && display.Entity != null;
        panel.GameObject.SetActive(isThere);
        if (isThere)
        {
            panel.Refresh(display);
        }
    }
}
