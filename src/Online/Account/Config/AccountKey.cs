using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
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

    /// <summary>The same for all servers, as it was before there were secrets.</summary>
    private const string oldFile = "account.key";

    /// <summary>Never shown to anybody.</summary>
    public static string Secret
    {
        get
        {
            if (Read(secretFile) is { } known)
            {
                return known;
            }

            var secret = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
            var file = Path.Combine(GameDevConfig.DataFolder, secretFile);
            FSOperator.CreateDirectory(GameDevConfig.DataFolder);
            FSOperator.WriteAllText(file, secret);
            if (!OperatingSystem.IsWindows())
            {
                File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
            }

            return secret;
        }
    }

    /// <summary>What opens an account at a server, to be tried in this order. An older account is opened by the old key once more, and has the new one from then on; servers that are as old know only the old one.</summary>
    /// <param name="server">Its address.</param>
    public static string[] For(string server, string secret)
    {
        var name = NameOf(server);
        var key = Derive(Known.GetValueOrDefault(name, name), secret);
        return Read(oldFile) is { } old ? [key, $"{old}{Change}{key}", old] : [key];
    }

    /// <summary>Where a server that has the player's account, but does not know his key, may have stood before: other addresses at which he has one, the last first. This computer has no name.</summary>
    public static string[] FormerPlaces(string server)
    {
        var name = NameOf(server);
        return [.. Known.Keys.Where(place => place != name).Reverse().Take(mostPlaces)];
    }

    /// <summary>The key of the place where the server stood.</summary>
    public static string ForFormer(string place, string secret) => Derive(Known.GetValueOrDefault(place, place), secret);

    /// <summary>The player has an account there.</summary>
    /// <param name="former">Where the server stood when he made it, if he was asked.</param>
    public static void Remember(string server, string former = null)
    {
        var (name, known) = (NameOf(server), Known);
        if (former != null || !known.ContainsKey(name))
        {
            known[name] = former == null ? name : known.GetValueOrDefault(former, former);
            FSOperator.WriteAllText(Path.Combine(GameDevConfig.DataFolder, placesFile), JsonSerializer.Serialize(known));
        }
    }

    /// <summary>Places of servers, each with the one by which its key is made.</summary>
    private static Dictionary<string, string> Known
    {
        get
        {
            try
            {
                return Read(placesFile) is { } text ? JsonSerializer.Deserialize<Dictionary<string, string>>(text) : [];
            }
            catch (JsonException e)
            {
                Log.Warning($"{placesFile}: {e.Message}");
                return [];
            }
        }
    }

    private static string Derive(string place, string secret) => Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(place)));

    /// <summary>What of an address stays: ports change on this computer, and the last number in a house.</summary>
    private static string NameOf(string server)
    {
        var host = Uri.TryCreate(server, UriKind.Absolute, out var address) ? address.Host : server;
        if (!IPAddress.TryParse(host, out var ip))
        {
            return host;
        }

        var isOfHouse = ip.AddressFamily == AddressFamily.InterNetwork && ip.GetAddressBytes() is [10, _, _, _] or [192, 168, _, _] or [172, >= 16 and < 32, _, _];
        return IPAddress.IsLoopback(ip) ? "" : isOfHouse ? host[..host.LastIndexOf('.')] : host;
    }

    private static string Read(string name)
    {
        var file = Path.Combine(GameDevConfig.DataFolder, name);
        return File.Exists(file) && File.ReadAllText(file) is { Length: > 0 } text ? text : null;
    }
}
