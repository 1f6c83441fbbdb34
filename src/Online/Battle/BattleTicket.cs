/*
 * Turns the one-word form of a battle seat into a ticket and back, refusing malformed text with
 * false and a null ticket.
 */
using System;
using System.Globalization;

namespace Brindlex;

/// <summary>A seat in an online battle as one word, for starting the game right into it: "HOST:PORT/BATTLE/TOKEN/PLAYER/PLAYERS".</summary>
public sealed record BattleTicket(BattleInfo Battle, uint Player, int Players)
{
    public static bool TryParse(string text, out BattleTicket ticket)
    {
        ticket = null;
        var parts = text.Split('/');
        // The last colon splits host from port, so a host may hold colons itself: "::1:7000" gives
        // "::1" and 7000.
        var colon = parts[0].LastIndexOf(':');
        // The count of parts comes first, as it guards the indexing below. NumberStyles.None
        // admits digits only, no sign or space. Players count from 0: with 2 players, 1 passes and
        // 2 is refused.
        if (parts.Length != 5 || colon < 1
            || !ushort.TryParse(parts[0].AsSpan(colon + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var port)
            || !ulong.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out var id)
            || !uint.TryParse(parts[3], NumberStyles.None, CultureInfo.InvariantCulture, out var player)
            || !int.TryParse(parts[4], NumberStyles.None, CultureInfo.InvariantCulture, out var players)
            || players is < 1 or > GameLogic.GameManager.MAX_PLAYER_COUNT || player >= players)
        {
            return false;
        }

        var battle = new BattleInfo { open_host = parts[0][..colon], open_port = port, battle_id = id, battle_token = parts[2] };
        ticket = new BattleTicket(battle, player, players);
        return true;
    }

    public override string ToString() => $"{Battle.open_host}:{Battle.open_port}/{Battle.battle_id}/{Battle.battle_token}/{Player}/{Players}";
}
