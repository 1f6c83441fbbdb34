using System.IO;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>A first login that nobody waits for. What servers read and prepare for it takes long on a busy computer, and would be charged to whoever comes first.</summary>
internal static class Rehearsal
{
    /// <param name="folder">Where the servers may write.</param>
    public static void Play(string folder)
    {
        var stage = Path.Combine(folder, "rehearsal");
        if (Directory.Exists(stage))
        {
            // The servers were ended in the middle of it.
            Directory.Delete(stage, true);
        }

        using (var records = new RecordStore(stage))
        using (var services = new PlatformServices(records, stage))
        {
            var players = new PlayerRegister(records);
            var accounts = new AccountServer(new AccountStore(records), GameRules.All(), services);
            var player = players.Redeem(players.Issue(players.Find("somebody", new string('0', 32))));
            accounts.Admit(player);
            accounts.Answer(player, new PlayerRequestGetPlayerFullInfo());
            services.Key.Read(services.Key.Issue(player.ToString()));
        }

        Directory.Delete(stage, true);
    }
}
