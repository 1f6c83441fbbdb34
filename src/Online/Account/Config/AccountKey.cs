using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Common;

namespace Brindlex;

/// <summary>Proves to a server that the account is this device's. Each is shown a key of its own: whoever runs one cannot come to another as his players.</summary>
public static class AccountKey
{
    /// <summary>Between a key and the one that shall take its place.</summary>
    public const char Change = '>';

    private const string secretFile = "account.secret";

    /// <summary>A line for each key that has opened an account at an address.</summary>
    private const string placesFile = "account.servers";

    /// <summary>Of older games, in which an address had room for one key. Hosts who have not updated still have friends play them, and they write this file anew.</summary>
    private const string oldPlacesFile = "account.places";

    /// <summary>Holds one key for all servers, as it was before there were secrets.</summary>
    private const string oldFile = "account.key";

    /// <summary>Never shown to anybody.</summary>
    public static string Secret => DeviceFile.ReadOrMake(secretFile, static () => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32)));

    /// <summary>The key of the address at which a server stands.</summary>
    public static string For(string server, string secret) => ForPlace(PlaceOf(server), secret);

    /// <summary>
    /// Shows a server keys until one opens the player's account. The first is that of its address, so that accounts are only made with it; then come those that
    /// have opened one there. Others it sees only when the player says whose it is: of a place where it stood before, or of an earlier version.
    /// </summary>
    /// <param name="show">Answers what the server says to a key.</param>
    /// <param name="confirms">Asks the player whether the server stood at a place before, which is empty for this computer; without one, whether it is of an earlier version.</param>
    public static async Task<AuthResult> Open(string server, string secret, Func<string, Task<AuthResult>> show, Func<string, Task<bool>> confirms)
    {
        var here = PlaceOf(server);
        var answer = await Try(KeysAt(here));

        // Nobody else runs servers on this computer: they may see the old key.
        if (answer?.code == AuthResult.WrongKey && ReadOld() is { } old && (here.Length == 0 || await confirms(null)))
        {
            // Once more, with the new one that takes its place; servers that are as old know only the old one.
            answer = await Try([(here, $"{old}{Change}{ForPlace(here, secret)}"), (here, old)]);
        }

        foreach (var former in FormerPlaces(here))
        {
            if (answer?.code == AuthResult.WrongKey && await confirms(former))
            {
                answer = await Try(KeysAt(former));
            }
        }

        return answer;

        IEnumerable<(string Origin, string Key)> KeysAt(string place) =>
            Known.Where(known => known.Place == place).Select(static known => known.Origin).Prepend(place).Distinct().Select(origin => (origin, ForPlace(origin, secret)));

        async Task<AuthResult> Try(IEnumerable<(string Origin, string Key)> keys)
        {
            AuthResult said = null;
            foreach (var (origin, key) in keys)
            {
                said = await show(key);
                if (said?.code == 0)
                {
                    // He plays on also when the disk does not take that.
                    DeviceFile.TryAdd(placesFile, JsonSerializer.Serialize(new Dictionary<string, string> { [here] = origin }));
                }

                if (said?.code != AuthResult.WrongKey)
                {
                    break;
                }
            }

            return said;
        }
    }

    /// <summary>
    /// Where a server may have stood that has the player's account, but knows no key of its place: first for each key where it was right last, which finds nearly all,
    /// then where each began, since two servers may know the same.
    /// </summary>
    private static IEnumerable<string> FormerPlaces(string here)
    {
        var keys = Known.DistinctBy(static one => one.Origin).ToList();
        return keys.Select(static one => one.Place).Concat(keys.Select(static one => one.Origin)).Distinct().Where(place => place != here);
    }

    /// <summary>Where the player has accounts, and the places for which the keys were made that have opened them there. The last comes first.</summary>
    private static List<(string Place, string Origin)> Known => [.. new[] { oldPlacesFile, placesFile }.SelectMany(DeviceFile.ReadLines).SelectMany(Read).Reverse()];

    private static IEnumerable<(string Place, string Origin)> Read(string line)
    {
        try
        {
            var known = (JsonSerializer.Deserialize<Dictionary<string, string>>(line) ?? []).Where(static one => one.Value != null).Select(static one => (one.Key, one.Value)).ToList();

            // Of an older game, which may have written over the key that was made for a place.
            return known.Count > 1 ? known.Select(static one => (one.Key, one.Key)).Concat(known) : known;
        }
        catch (JsonException e)
        {
            // The power went while it was written.
            Log.Warning($"{placesFile}: {e.Message}");
            return [];
        }
    }

    private static string ForPlace(string place, string secret) => Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(place)));

    /// <summary>Others may run servers behind the same address, and in the same house. On this computer ports change.</summary>
    private static string PlaceOf(string server) =>
        !Uri.TryCreate(server, UriKind.Absolute, out var address) ? server : IPAddress.TryParse(address.Host, out var ip) && IPAddress.IsLoopback(ip) ? "" : address.Authority;

    private static string ReadOld()
    {
        var file = Path.Combine(GameDevConfig.DataFolder, oldFile);
        return File.Exists(file) && HeldFile.Try(() => File.ReadAllText(file)) is { Length: > 0 } text ? text : null;
    }
}
