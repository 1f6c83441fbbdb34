using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using System.Threading;
using Common;
using GameLogic;
using Gravenmoor.Servers;
using pbs;
using purchase;

/// <summary>kills COUNT: a writer of every kind of save is killed again and again; whatever it had said was saved must be there.</summary>
internal static class Kills
{
    private const ulong player = 7, friend = 8, collector = 9;
    private static readonly string[] kinds = ["player's save", "save in the background", "accounts", "services", "players", "gifts"];

    public static int Run(string[] args)
    {
        var folder = Directory.CreateTempSubdirectory("kills").FullName;
        var (random, count, faults, halves) = (new Random(1), int.Parse(args[0]), new Dictionary<string, int>(), 0);
        var last = new int[kinds.Length];
        var writes = 0L;
        for (var round = 0; round < count; round++)
        {
            var start = new ProcessStartInfo(Environment.ProcessPath, [typeof(Kills).Assembly.Location, "writer", folder, last.Max().ToString()]) { RedirectStandardOutput = true };
            using (var writer = Process.Start(start))
            {
                var lines = new List<string>();
                var reader = new Thread(() =>
                {
                    while (writer.StandardOutput.ReadLine() is { } line)
                    {
                        lines.Add(line);
                    }
                });
                reader.Start();
                SpinWait.SpinUntil(() => lines.Count >= 10 || writer.HasExited, 30_000);
                Thread.Sleep(random.Next(60));
                writer.Kill();
                writer.WaitForExit();
                reader.Join();
                foreach (var line in lines.Where(static line => Regex.IsMatch(line, @"^\d \d+;$")))
                {
                    last[line[0] - '0'] = int.Parse(line[2..^1]);
                    writes++;
                }
            }

            Check(0, () => Read(SaveManager.ReadAllDataByIndex(0, out var state)?.playedTick, state));
            Check(1, () => Read(SaveManager.ReadAllDataByIndex(1, out var state)?.playedTick, state));
            Check(2, () =>
            {
                using var records = new RecordStore(folder);
                var store = new AccountStore(records);
                var (mine, other) = (store.Find(player).NextOrder, store.Find(friend).NextOrder);
                halves += mine == other ? 0 : 1;
                return Math.Min(mine, other);
            });
            Check(3, () =>
            {
                using var records = new RecordStore(folder);
                using var services = new PlatformServices(records, folder);
                return int.Parse(Regex.Match(Encoding.UTF8.GetString(services.Answer("KVStoreService.GetValue", new Caller("7", false), """{"key":"n"}""")), @"\d{3,}").Value);
            });
            Check(4, () =>
            {
                using var records = new RecordStore(folder);
                return records.Read(PlayerRegister.Shelf, "account" + last[4]) != null && new PlayerRegister(records).Find("account" + last[4], "0123456789abcdef") > 0 ? last[4] : -1;
            });

            Check(5, () =>
            {
                using var records = new RecordStore(folder);
                using var services = new PlatformServices(records, folder);
                var found = Collect(Admit(records, services));
                return found <= last.Max() + 1 ? found : throw new InvalidDataException($"{found} diamonds, too many");
            });

            void Check(int kind, Func<int> read)
            {
                string fault;
                try
                {
                    SaveManager.Open(folder);
                    fault = read() is var found && found >= last[kind] ? null : $"had {last[kind]}, found {found}";
                }
                catch (Exception e)
                {
                    fault = $"{e.GetType().Name}: {e.Message}";
                }

                if (fault != null)
                {
                    faults[kinds[kind]] = faults.GetValueOrDefault(kinds[kind]) + 1;
                    Console.WriteLine($"  kill {round}: {kinds[kind]}: {fault}");
                }
            }
        }

        Console.WriteLine($"{count} kills among {writes} writes; faults: {string.Join(", ", kinds.Select(kind => $"{kind} {faults.GetValueOrDefault(kind)}"))}; two accounts of one request saved apart: {halves}");
        Directory.Delete(folder, true);
        return faults.Count;
    }

    /// <summary>Says "KIND NUMBER" after each write that is done.</summary>
    public static int Write(string folder, int from)
    {
        SaveManager.Open(folder);
        using var records = new RecordStore(folder);
        var store = new AccountStore(records);
        _ = (store.Find(player) ?? store.Create(player), store.Find(friend) ?? store.Create(friend));
        using var services = new PlatformServices(records, folder);
        var players = new PlayerRegister(records);
        var (accounts, mails) = (Admit(records, services), new MailService(new NeighbourInvoker(services)));
        var diamonds = Collect(accounts);
        var save = new PlayerSaveData { continueGameData = new ContinueGameData { needSetVersion = true } };
        for (var i = 0; i < 300; i++)
        {
            save.statData.upgradecardLevel[i] = i;
            save.statData.discoveredMonsterIdList.Add(i);
        }

        for (var n = Math.Max(from, 999) + 1; ; n++)
        {
            var number = n;
            save.playedTick = n;
            SaveManager.SaveAllData(0, save, false);
            Say(0);
            SaveManager.SaveAllData(1, save, true, _ => Say(1));
            store.Find(player).NextOrder = n;
            store.Find(friend).NextOrder = n;
            store.Commit();
            Say(2);
            services.Answer("KVStoreService.SetValue", new Caller("7", false), $$"""{"key":"n","value":"{{n}}"}""");
            Say(3);
            players.Find("account" + n, "0123456789abcdef");
            Say(4);
            mails.SendMail(ServiceKey.AppId, "", $"{collector}", "{}", "{}", $$"""[{"item":{{Account.Diamond}},"num":{{n - diamonds}}}]""", 0, 0);
            Say(5);
            diamonds = Collect(accounts);
            SaveManager.Update();

            void Say(int kind) => Console.Out.Write($"{kind} {number};\n");
        }
    }

    private static AccountServer Admit(RecordStore records, PlatformServices services)
    {
        var accounts = new AccountServer(new AccountStore(records), GameRules.All(), services);
        accounts.Admit(collector);
        return accounts;
    }

    /// <summary>Takes what mails hold, and tells how many diamonds the player has then.</summary>
    private static int Collect(AccountServer accounts) => ((CallbackReceiveMailBatch)accounts.Answer(collector, new PlayerRequestReceiveMailBatch()).Reply).getItems.leftItems.diamond;

    private static int Read(long? found, ReadFileState state) => found is { } number ? (int)number : throw new InvalidDataException(state.ToString());
}
