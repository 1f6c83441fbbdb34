using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The players' own panels in a battle on a broad screen, one in each corner of the lower half. Who plays at this device comes first.</summary>
public sealed class BattlePanel : Component
{
    public UIElementPlayerBattleInfo[] players;

    /// <summary>None on the first frame of a floor.</summary>
    public UIElementPlayerBattleInfo Of(Player player) => Array.Find(players, panel => panel.Player == player);

    protected override void Update()
    {
        var own = GameLogic.GameManager.Instance.GetLocalPlayer()?.PlayerIndex ?? 0;
        for (var i = 0; i < players.Length; i++)
        {
            Show(players[i], i == 0 ? own : i <= own ? i - 1 : i);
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
