using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json;
using Common;
using pbs;

namespace Brindlex;

// Who the others are: their names, faces and how far they have come. What was asked for stays known.
public sealed partial class KMBFriendsManager
{
    private static readonly TimeSpan staysFresh = TimeSpan.FromSeconds(60);

    private readonly Dictionary<string, FriendQueryData> cacheFriendsQueryData = [];

    /// <param name="ids">Parted by commas.</param>
    /// <param name="cb">Gets those whom the player could make friends with; null when nobody has answered.</param>
    public void StartGetUserData(string ids, Action<List<FriendSimpleData>> cb) => GetProfiles("GetUserData", "player/info?ids=" + ids, cb);

    public void StartSearchUserData(string name, Action<List<FriendSimpleData>> cb) => GetProfiles("GetUserDataByName", "player/searchname?name=" + Uri.EscapeDataString(name), cb);

    /// <returns>Empty for somebody of whom nothing is known.</returns>
    public string NameOf(string player) => cacheFriendsQueryData.GetValueOrDefault(player)?.nickname ?? "";

    /// <summary>What of a name counts when players are looked for: neither marks nor gaps.</summary>
    public static string SearchedName(string name) => string.Concat(name.Where(static c => !char.IsPunctuation(c) && !char.IsWhiteSpace(c)));

    /// <summary>Those of whom nothing, or nothing new, is known. What a friend has done who is away can wait. Who is still called by his number may give himself a name at any moment.</summary>
    private static string GetQueryStr(List<FriendSimpleData> rows) => string.Join(',', rows
        .Where(static row => (DateTime.UtcNow - row.friendQueryData.lastUpdate >= staysFresh || row.nickname.EndsWith(row.id, StringComparison.Ordinal)) && (row.friendItem == null || row.friendItem.Online || row.nickname.Length == 0))
        .Select(static row => row.id));

    private void LookUp(List<FriendSimpleData> rows, Action<List<FriendSimpleData>> cb)
    {
        if (GetQueryStr(rows) is { Length: > 0 } ids)
        {
            StartGetUserData(ids, _ => cb?.Invoke(rows));
        }
        else
        {
            cb?.Invoke(rows);
        }
    }

    private void GetProfiles(string name, string path, Action<List<FriendSimpleData>> cb)
    {
        if (invoker == null)
        {
            cb(null);
            return;
        }

        Log.Info($"{name} {path}");
        invoker.GetAsync(path, text =>
        {
            List<FriendSimpleData> found = null;
            try
            {
                found = Read(text);
            }
            catch (Exception e) when (e is JsonException or InvalidOperationException)
            {
                Log.Warning("GetUserData " + e.Message);
            }

            cb(found);
        });
    }

    private List<FriendSimpleData> Read(string text)
    {
        if (string.IsNullOrEmpty(text))
        {
            Log.Warning("GetUserData failed");
            return null;
        }

        var found = new List<FriendSimpleData>();
        using var profiles = JsonDocument.Parse(text);
        foreach (var profile in profiles.RootElement.EnumerateArray())
        {
            if (Word(profile, "id") is not { Length: > 0 } id)
            {
                break;
            }

            var known = Known(id);
            known.nickname = ForeignText.Name(Word(profile, "nickname"));
            known.headIndex = Number(profile, "headIndex");
            known.chapter = Number(profile, "chapter");
            known.episode = Number(profile, "episode");
            known.accountLevel = Number(profile, "accountLevel");
            known.lastUpdate = DateTime.UtcNow;
            if (id != invoker?.UserId && !friendsStaminaStatus.ContainsKey(id) && !blackPlayersID.Contains(id))
            {
                found.Add(new FriendSimpleData(known));
            }
        }

        return found;
    }

    private FriendSimpleData AddFriendSimpleData(string playerID, FriendItem friendItem = null) => new(Known(playerID), friendItem);

    private FriendQueryData Known(string playerID)
    {
        if (!cacheFriendsQueryData.TryGetValue(playerID, out var known))
        {
            cacheFriendsQueryData[playerID] = known = new FriendQueryData { id = playerID };
        }

        return known;
    }

    private static string Word(JsonElement profile, string name) => profile.TryGetProperty(name, out var value) ? value.ToString() : "";

    private static int Number(JsonElement profile, string name) => int.TryParse(Word(profile, name), CultureInfo.InvariantCulture, out var value) ? value : 0;
}
