using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.Linq;
using Common;
using pbs;
using wend_core;

namespace Brindlex;

/// <summary>The lobbies of the portrait hall: they are for one chapter, and strangers can be brought together in them.</summary>
public sealed class KMBMobileMatchmakingManager(AppsManager apps) : MatchmakingManager(apps)
{
    private const int mostTries = 7;

    /// <summary>Seconds in which a lobby of one waits for strangers.</summary>
    private const double longestMatch = 300;

    /// <summary>Seconds between two looks for others by whoever waits alone.</summary>
    private const double lookInterval = 5;

    /// <summary>Lobbies where the player was not let in, or to which he has gone already: nobody gives up his own for them.</summary>
    private readonly HashSet<string> tried = [];
    private long lastLook;

    protected override int PageSize => 99;

    /// <summary>The lobby is found by strangers; others come only to those who are called or know its number.</summary>
    public bool IsForAll => GetCurrLobbyData(LobbyKeys.Match) == "true";

    /// <summary>Whoever else waits for strangers has another version of the game.</summary>
    public bool OthersDiffer { get; private set; }

    /// <summary>The player waits for strangers, and nobody has come.</summary>
    private bool WaitsAlone => IsCurrentLobbyVaild && !IsOnTheWay && !IsBattleStart && GetLobbyMembers().Count == 1 && IsForAll;

    public override void Update()
    {
        base.Update();
        if (!WaitsAlone)
        {
            lastLook = 0;
            OthersDiffer = false;
        }
        else if (lastLook == 0 || Stopwatch.GetElapsedTime(lastLook).TotalSeconds > lookInterval)
        {
            lastLook = Stopwatch.GetTimestamp();
            LookForOthers();
        }
    }

    /// <summary>Into a lobby that waits for somebody, or into a new one that does.</summary>
    /// <param name="lobbyData">Of the new one.</param>
    public void JoinMatch(
        int chapter, Action<bool, int> done, Action changed, IReadOnlyList<KeyValuePair<string, string>> lobbyData, IReadOnlyList<KeyValuePair<string, string>> memberData) => Begin(async () =>
    {
        tried.Clear();
        if (!await HasStream())
        {
            return MatchmakingError.NoAnswer;
        }

        var found = await FrameContext.Answer<LastUpdateLobbySimpleData>(told => Search(new MatchmakingFliter { isMatch = true, chapter = chapter }, told));
        var left = found.lobbySimpleDatas;
        for (var depth = 1; ; depth++)
        {
            Log.Info($"RecursiveFindMatchRoomDeep {depth} holdListSimpleLobbyDataCount {left.Count}");
            if (left.Count == 0 || depth > mostTries)
            {
                return await Enter(0, null, lobbyData, memberData, changed);
            }

            var lobby = left[Random.Shared.Next(left.Count)];
            left.Remove(lobby);
            var error = await Enter(long.Parse(lobby.lobbyID), null, null, memberData, changed);
            if (error is null or MatchmakingError.StaminaNotEnough || TurnsBack)
            {
                return error;
            }

            tried.Add(lobby.lobbyID);
        }
    }, done);

    /// <summary>Those who looked at the same moment wait in a lobby each: all go to the one that was made first. A lobby that is too old to be found is as good as new while somebody waits there.</summary>
    private void LookForOthers()
    {
        if (AgeOf(GetCurrLobbyData(LobbyKeys.CreateTime)) > longestMatch)
        {
            SetCurrLobbyData(LobbyKeys.CreateTime, Text(ServerTimeManager.Instance.CurrentServerTime.ToBinary()));
        }

        var own = GetCurrLobbyID();
        GetLobbys(found =>
        {
            OthersDiffer = found.areOfOtherVersion;
            if (WaitsAlone && own == GetCurrLobbyID()
                && found.lobbySimpleDatas.Where(lobby => !tried.Contains(lobby.lobbyID)).MinBy(static lobby => long.Parse(lobby.lobbyID)) is { } first
                && long.Parse(first.lobbyID) < long.Parse(own))
            {
                tried.Add(first.lobbyID);
                MoveTo(first);
            }
        }, new MatchmakingFliter { isMatch = true, chapter = GetChapter() });
    }

    protected override IEnumerable<string> Conditions(MatchmakingFliter filter) =>
    [
        .. base.Conditions(filter),
        Is(LobbyKeys.Match, filter.isMatch ? "true" : "false"),
        .. filter.chapter != 0 ? [Is(LobbyKeys.Chapter, Text(filter.chapter))] : Array.Empty<string>(),
    ];

    /// <summary>Only whoever is alone keeps his lobby's time new. Two or three wait as long as they are there.</summary>
    protected override bool IsWanted(LobbyData lobby, MatchmakingFliter filter) => !filter.isMatch
        || (lobby.Users?.Count < maxPlayerCount && (lobby.Users.Count > 1 || AgeOf(ValueOf(lobby.MetaData, LobbyKeys.CreateTime)) <= longestMatch));

    /// <summary>In seconds; endless for a lobby whose time makes no sense.</summary>
    private static double AgeOf(string createTime)
    {
        try
        {
            return long.TryParse(createTime, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var created)
                ? (ServerTimeManager.Instance.CurrentServerTime - DateTime.FromBinary(created)).TotalSeconds
                : double.PositiveInfinity;
        }
        catch (ArgumentException)
        {
            return double.PositiveInfinity;
        }
    }
}
