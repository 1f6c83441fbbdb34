using System.Collections.Generic;
using System.Linq;

namespace Gravenmoor.Servers;

/// <summary>The accounts. What one request changes in several of them is kept together or not at all.</summary>
public sealed class AccountStore(RecordStore records)
{
    public const string Shelf = "accounts";

    private const int mostKept = 10_000;

    private readonly Shelf<Account> accounts = new(records, Shelf, NameOf);

    /// <summary>Apart from the accounts: they may be long, and nobody reads them but their player's devices.</summary>
    private readonly Shelf<DeviceSettings> settings = new(records, "settings");

    /// <summary>The account, or null for a player that never was here.</summary>
    public Account Find(ulong player) => accounts.Find(player.ToString());

    public Account Create(ulong player)
    {
        var account = new Account { PlayerId = player };
        accounts.Put(player.ToString(), account);
        return account;
    }

    public bool IsNameTaken(string name) => records.KeysNamed(Shelf, name.ToUpperInvariant()).Count > 0;

    /// <summary>Players whose names hold a text.</summary>
    public IEnumerable<ulong> Search(string name, int most) => records.KeysLike(Shelf, name.ToUpperInvariant(), most).Select(ulong.Parse);

    public DeviceSettings SettingsOf(ulong player) => settings.Open(player.ToString());

    /// <summary>Writes what has changed since it was found.</summary>
    public void Commit()
    {
        settings.Save();
        settings.Release();
        accounts.Save();
        accounts.Keep(mostKept);
    }

    /// <summary>Not even a power cut takes what was committed.</summary>
    public void Sync() => records.Sync();

    /// <summary>The player is gone: his account need not stay in memory.</summary>
    public void Forget(ulong player) => accounts.Forget(player.ToString());

    /// <summary>Forgets what was done since the last commit.</summary>
    public void Rollback()
    {
        settings.Release();
        accounts.Release();
    }

    private static string NameOf(Account account) => account.Info.nickname?.ToUpperInvariant();

    public sealed class DeviceSettings
    {
        /// <summary>As the player's device wrote them.</summary>
        public string Text { get; set; } = "";
    }
}
