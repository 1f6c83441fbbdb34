using System;
using Common;

namespace Brindlex;

/// <summary>A lobby that the game was started for: "+connect_lobby" and its number.</summary>
public static class MatchmakingCommandHelper
{
    /// <returns>"0" for none.</returns>
    public static string GetConnectLobby(string[] args)
    {
        for (var i = 0; i < args.Length; i++)
        {
            Log.Info($"ARG {i}: {args[i]}");
        }

        var at = Array.FindLastIndex(args, Math.Max(0, args.Length - 2), static arg => arg.Contains("+connect_lobby", StringComparison.Ordinal));
        var lobby = at < 0 ? "0" : args[at + 1];
        Log.Info("Invite lobby ID : " + lobby);
        return lobby;
    }
}
