using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>How long the battle server takes to answer the player, in battles with others.</summary>
public sealed class UIMobilePing : Component
{
    private const int slow = 180;
    private const int tooSlow = 360;

    public Label pingValue;

    protected override void Update()
    {
        var game = GameLogic.GameManager.Instance;
        var player = game.IsOnlineMultiPlayer ? game.GetLocalPrePlayerData() : null;
        pingValue.GameObject.SetActive(player != null);
        if (player is { isOffline: true })
        {
            Show(Texts.Get("Offline"), Palette.Fog);
        }
        else if (player is { isPingUpdate: true })
        {
            var value = player.PingValue;
            Show(StringPool.GetCachedString(value) + "ms", value < slow ? Palette.Celadon : value < tooSlow ? Palette.Marigold : Palette.Persimmon);
        }
    }

    private void Show(string text, Color color)
    {
        pingValue.Text = text;
        pingValue.Color = color;
    }
}
