using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Common;

namespace Brindlex;

/// <summary>Proves to a server that the account is this device's. Each is shown a key of its own: whoever runs one cannot come to another as his players.</summary>
public static class AccountKey
{
    /// <summary>Between a key and the one that shall take its place.</summary>
    public const char Change = '>';

    private const string secretFile = "account.secret";

    private const string placesFile = "account.places";
    private const int mostPlaces = 3;

    /// <summary>Holds one key for all servers, as it was before there were secrets.</summary>
    private const string oldFile = "account.key";

    /// <summary>Never shown to anybody.</summary>
    public static string Secret
    {
        get
        {
            if (DeviceFile.Read(secretFile) is { } known)
            {
                return known;
            }

            var secret = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
            DeviceFile.Write(secretFile, secret);
            return secret;
        }
    }

    /// <summary>What opens an account at a server.</summary>
    /// <param name="server">Its address.</param>
    public static string For(string server, string secret) => ForFormer(NameOf(server), secret);

    /// <summary>What opens an older account, to be tried in this order: the old key once more, with the new one that takes its place; servers that are as old know only the old one.</summary>
    public static string[] ForOld(string server, string secret) => ReadOld() is { } old ? [$"{old}{Change}{For(server, secret)}", old] : [];

    /// <summary>Nobody else runs servers here: they may see any key.</summary>
    public static bool IsHere(string server) => NameOf(server).Length == 0;

    /// <summary>Where a server that has the player's account, but does not know his key, may have stood before: other addresses at which he has one, the last first. This computer has no name.</summary>
    public static string[] FormerPlaces(string server)
    {
        var name = NameOf(server);
        return [.. Known.Keys.Where(place => place != name).Reverse().Take(mostPlaces)];
    }

    /// <summary>The key of the place where the server stood.</summary>
    public static string ForFormer(string place, string secret) => Derive(Known.GetValueOrDefault(place, place), secret);

    /// <summary>The player has an account there. He plays on also when the disk does not take that.</summary>
    /// <param name="former">Where the server stood when he made it, if he was asked.</param>
    public static void Remember(string server, string former = null)
    {
        var (name, known) = (NameOf(server), Known);
        if (former != null || !known.ContainsKey(name))
        {
            known[name] = former == null ? name : known.GetValueOrDefault(former, former);
            DeviceFile.TryWrite(placesFile, JsonSerializer.Serialize(known));
        }
    }

    /// <summary>Places of servers, each with the one by which its key is made.</summary>
    private static Dictionary<string, string> Known
    {
        get
        {
            try
            {
                return DeviceFile.Read(placesFile) is { } text ? JsonSerializer.Deserialize<Dictionary<string, string>>(text) ?? [] : [];
            }
            catch (JsonException e)
            {
                Log.Warning($"{placesFile}: {e.Message}");
                return [];
            }
        }
    }

    private static string Derive(string place, string secret) => Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(place)));

    /// <summary>Others may run servers behind the same address, and in the same house. On this computer ports change.</summary>
    private static string NameOf(string server) =>
        !Uri.TryCreate(server, UriKind.Absolute, out var address) ? server : IPAddress.TryParse(address.Host, out var ip) && IPAddress.IsLoopback(ip) ? "" : address.Authority;

    private static string ReadOld()
    {
        var file = Path.Combine(GameDevConfig.DataFolder, oldFile);
        return File.Exists(file) && HeldFile.Try(() => File.ReadAllText(file)) is { Length: > 0 } text ? text : null;
    }
}
