using System;
using System.IO;
using Common;
using Microsoft.Data.Sqlite;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>A first login that nobody waits for. What servers read and prepare for it takes long on a busy computer, and would be charged to whoever comes first.</summary>
internal static class Rehearsal
{
    /// <summary>Bytes.</summary>
    private const int neededRoom = 1 << 20;

    /// <param name="folder">Where the servers may write. Where they cannot, they open without it.</param>
    public static void Play(string folder)
    {
        var stage = Path.Combine(folder, "rehearsal");
        try
        {
            if (Directory.Exists(stage))
            {
                // The servers were ended in the middle of it.
                Directory.Delete(stage, true);
            }

            Directory.CreateDirectory(stage);
            try
            {
                // On a full disk the host would read that something is lost.
                File.WriteAllBytes(Path.Combine(stage, "room"), new byte[neededRoom]);
                LogIn(stage);
            }
            finally
            {
                Directory.Delete(stage, true);
            }
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Info($"No login was rehearsed: {e.Message}");
        }
    }

    private static void LogIn(string stage)
    {
        using var records = new RecordStore(stage);
        using var services = new PlatformServices(records, stage);
        var players = new PlayerRegister(records);
        var accounts = new AccountServer(new AccountStore(records), GameRules.All(), services);
        var player = players.Redeem(players.Issue(players.Find("somebody", new string('0', 32))));
        accounts.Admit(player);
        accounts.Answer(player, new PlayerRequestGetPlayerFullInfo());
        services.Key.Read(services.Key.Issue(player.ToString()));
    }
}
