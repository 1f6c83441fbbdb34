/*
 * Writes one battle player's ping, or a word in its place, into a label each frame, and hides the
 * label outside online multiplayer. Init names the player to watch; until then the local player's
 * data is used. Update picks that data first, then the first state that applies, and Show sets
 * text and colour together.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>How long the battle server takes to answer a player, in battles with others.</summary>
public sealed class UIMobilePing : Component
{
    private const int slow = 180;
    private const int tooSlow = 360;

    public Label pingValue;

    /// <summary>None for the one at this device.</summary>
    private Player player;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    public void Init(Player whose) => player = whose;

    protected override void Update()
    {
        var shown = !Game.IsOnlineMultiPlayer ? null : player == null ? Game.GetLocalPrePlayerData() : Game.allPrePlayerData[player.PlayerIndex];
        pingValue.GameObject.SetActive(shown != null);
        // Tested first, so one's own silent line wins over the offline mark and over the last
        // ping.
        if (shown != null && BattleNet.Instance.IsSilent && shown == Game.GetLocalPrePlayerData())
        {
            Show(Texts.Get("No_Network"), Palette.Persimmon);
        }
        else if (shown is { isOffline: true })
        {
            Show(Texts.Get(shown.isKicked ? "Kicked" : "Offline"), Palette.Fog);
        }
        else if (shown is { isPingUpdate: true })
        {
            var value = shown.PingValue;
            // Below 180 is Celadon, 180 to 359 Marigold, from 360 Persimmon: 200 without a
            // keyboard reads 200ms in Marigold.
            Show(StringPool.GetCachedString(value, GameBuild.IsKeyboard ? "'ping:'0" : "0'ms'"), value < slow ? Palette.Celadon : value < tooSlow ? Palette.Marigold : Palette.Persimmon);
        }
    }

    private void Show(string text, Color color)
    {
        pingValue.Text = text;
        pingValue.Color = color;
    }
}
