using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The players' own panels in a battle on a broad screen, one in each corner of the lower half.</summary>
public sealed class BattlePanel : Component
{
    public UIElementPlayerBattleInfo[] players;

    protected override void Update()
    {
        var displays = GameManager.Instance.playerDisplays;
        for (var i = 0; i < players.Length; i++)
        {
            var isThere = displays.TryGetValue(i, out var display) && display.IsAlive() && display.Entity != null;
            players[i].GameObject.SetActive(isThere);
            if (isThere)
            {
                players[i].Refresh(display);
            }
        }
    }
}
