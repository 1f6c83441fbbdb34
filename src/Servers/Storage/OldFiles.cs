/*
 * Turns files of accounts, services, players and the service key into records, writes them to the
 * store together and then moves the files away. TakeOver tells the kinds apart by path, and
 * FromService splits up what services keep for each user. Once moved, the files are not found
 * again, so a later run has nothing to do.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Common;

namespace Gravenmoor.Servers;

/// <summary>Takes over what earlier versions kept in a file for each account and each service.</summary>
internal static class OldFiles
{
    /// <summary>Where they stand afterwards.</summary>
    private const string done = "taken-over";

    public static void TakeOver(string folder, RecordStore store)
    {
        var accounts = Path.Combine(folder, "accounts");
        var services = Path.Combine(folder, "services");
        var players = Path.Combine(folder, "players.txt");
        var key = Path.Combine(services, "service-key.txt");
        string[] files = [.. FilesOf(accounts), .. FilesOf(services), players, key];
        files = [.. files.Where(File.Exists)];
        if (files.Length == 0)
        {
            return;
        }

        var records = new List<StoredRecord>();
        foreach (var file in files)
        {
            try
            {
                var content = File.ReadAllBytes(file);
                if (file == key)
                {
                    // ServiceKey takes only a key of exactly 32 bytes and otherwise makes a new
                    // one, which would end all tokens; a line break at the end would be enough for
                    // that.
                    records.Add(new StoredRecord(ServiceKey.Shelf, ServiceKey.Name, Encoding.ASCII.GetBytes(Encoding.ASCII.GetString(content).Trim())));
                }
                else if (file == players)
                {
                    records.AddRange(RecordJson.Read<Dictionary<string, PlayerRegister.Entry>>(content).Select(static entry =>
                        new StoredRecord(PlayerRegister.Shelf, entry.Key, RecordJson.Write(entry.Value), entry.Value.Player.ToString())));
                }
                else if (Path.GetDirectoryName(file) == accounts)
                {
                    var account = RecordJson.Read<Account>(content);
                    records.Add(new StoredRecord(AccountStore.Shelf, account.PlayerId.ToString(), RecordJson.Write(account), AccountStore.NameOf(account)));
                }
                else
                {
                    records.AddRange(FromService(Path.GetFileNameWithoutExtension(file), JsonNode.Parse(content).AsObject()));
                }
            }
            catch (Exception e) when (e is JsonException or InvalidOperationException or NullReferenceException)
            {
                // One damaged file does not stop the others. Errors in reading from the disk are
                // not caught and end the run before anything is written or moved.
                Log.Warning($"{file} is damaged and stays out: {e.Message}");
            }
        }

        // Comes before the moving: if it fails, all files are still in place for the next run.
        store.Write(records);
        foreach (var file in files)
        {
            // Keeps the path below the folder: accounts/7.json goes to taken-over/accounts/7.json.
            var target = Path.Combine(folder, done, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target));
            File.Move(file, target, true);
        }
    }

    private static string[] FilesOf(string folder) => Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json") : [];

    /// <summary>Services that keep something for each user have a record for each now.</summary>
    private static IEnumerable<StoredRecord> FromService(string name, JsonObject content)
    {
        // Null means that the service is kept as one whole record, while an empty object means
        // there are no users and so no records.
        var users = name switch
        {
            "attribs" or "values" or "avatars" => content,
            "friends" => content["Pages"]?.AsObject() ?? [],
            "mails" => content["Of"]?.AsObject() ?? [],
            _ => null,
        };
        return users?.Select(user => new StoredRecord(name, user.Key, Encoding.UTF8.GetBytes(user.Value.ToJsonString()), name == "attribs" ? (string)user.Value["Name"] : null))
            ?? [new StoredRecord(Kept.Shelf, name, Encoding.UTF8.GetBytes(content.ToJsonString()))];
    }
}
