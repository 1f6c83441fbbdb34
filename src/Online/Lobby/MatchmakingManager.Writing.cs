using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Common;
using pbs;
using wend_core;

namespace Brindlex;

// What the player writes into his lobby goes out until the service has taken or refused it: the others are to see what he does.
public abstract partial class MatchmakingManager
{
    /// <summary>Seconds until a change that was not answered goes out again.</summary>
    private const double pause = 1;

    /// <summary>The first is under way. The others wait for it, or an old value could come last.</summary>
    private readonly List<Change> changes = [];

    /// <summary>Since when the first waits to go out again; 0 when it does not.</summary>
    private long pausesSince;

    /// <summary>The same for his leaving, which is the last that he has to say in a lobby.</summary>
    private long leavesAgainSince;

    /// <summary>Calls to leave that are not answered. One that arrived late would put the player out of his next lobby.</summary>
    private int leavesUnderWay;

    /// <param name="answered">Told what the service has decided, unless the player leaves before.</param>
    private void Write(MetaTarget target, IReadOnlyList<KeyValuePair<string, string>> values, Action<Response<SetMetadataReply>> answered = null)
    {
        var change = new Change(target, [.. values.Select(static value => new MetaKvAction { Key = value.Key, Value = new MetaValue { Value = value.Value } })], answered);
        Log.Info($"In lobby {IsCurrentLobbyVaild}, {change.Name}: {string.Join(' ', values.Select(static value => value.Key))} CurrLobbyID {currLobbyId}");
        if (changes.Count > 0)
        {
            // What changes again before its turn need not go out.
            var first = changes[0];
            changes.RemoveAll(older => older != first && older.Answered == null && older.Target == target && older.Actions.TrueForAll(old => change.Actions.Exists(action => action.Key == old.Key)));
        }

        changes.Add(change);
        if (changes.Count == 1)
        {
            Send(change);
        }
    }

    /// <summary>A value of the lobby as it will be once all has arrived.</summary>
    private string Written(string key) => ToCome(MetaTarget.Lobby).LastOrDefault(action => action.Key == key)?.Value.Value ?? GetCurrLobbyData(key);

    /// <summary>What has not arrived yet, the latest last.</summary>
    private IEnumerable<MetaKvAction> ToCome(MetaTarget target) => changes.Where(change => change.Target == target).SelectMany(static change => change.Actions);

    /// <summary>The service knows that he is in no lobby.</summary>
    private bool HasLeft => leftBehind == null && leavesUnderWay == 0;

    /// <summary>Until the service knows it the others would wait for somebody who is gone.</summary>
    /// <param name="lobby">By its number: a call that a lost line brings later must not put him out of the next one. 0 for whichever the service has him in.</param>
    private void TellOfLeaving(long lobby)
    {
        (leftBehind, leavesAgainSince) = (lobby, 0);
        leavesUnderWay++;
        Service.LeaveLobbyAsync(lobby, reply =>
        {
            leavesUnderWay--;
            Log.Info($"{(lobby == 0 ? "Force " : "")}LeaveLobby:{Outcome(reply.Error)}");
            if (leftBehind == lobby)
            {
                leftBehind = Unanswered.Is(reply.Code) ? lobby : null;
                leavesAgainSince = Stopwatch.GetTimestamp();
            }
        });
    }

    /// <summary>The service may still have the player in a lobby of an earlier start.</summary>
    private void LeaveLast()
    {
        leftBehind = 0;
        Service.GetLobbyAsync(0, reply =>
        {
            if (reply.Data?.Lobby is { } lobby && !string.IsNullOrEmpty(ValueOf(lobby.MetaData, LobbyKeys.StartBattle)))
            {
                (missed, leftBehind) = (lobby, null);
            }
            else
            {
                TellOfLeaving(0);
            }
        });
    }

    private void UpdateWriting()
    {
        if (leftBehind is { } left && leavesAgainSince != 0 && Stopwatch.GetElapsedTime(leavesAgainSince).TotalSeconds > pause && Apps.Pusher.State == CometState.OPEN)
        {
            TellOfLeaving(left);
        }

        if (pausesSince != 0 && Stopwatch.GetElapsedTime(pausesSince).TotalSeconds > pause && changes.Count > 0)
        {
            Send(changes[0]);
        }
    }

    private void Send(Change change)
    {
        pausesSince = 0;
        Service.SetMetadataAsync(currLobbyId, change.Target, change.Actions, reply =>
        {
            if (!string.IsNullOrEmpty(reply.Error))
            {
                Log.Warning($"{change.Name} ({change.Target}):{reply.Error}");
            }

            if (changes.Count == 0 || changes[0] != change)
            {
                return;
            }

            if (Unanswered.Is(reply.Code))
            {
                pausesSince = Stopwatch.GetTimestamp();
                return;
            }

            changes.RemoveAt(0);
            if (reply.Code == 0 && change.Target == MetaTarget.Lobby)
            {
                // The lobby's own word of it may come a little later: until then the old value would stand there again.
                change.Actions.ForEach(action => lobbyValues[action.Key] = action.Value);
            }

            if (changes.Count > 0)
            {
                Send(changes[0]);
            }

            change.Answered?.Invoke(reply);
            if ((MatchmakingError)reply.Code is MatchmakingError.NotFoundLobby or MatchmakingError.NotFoundInLobby)
            {
                // The service has given him up, as after a long sleep, or has begun anew.
                LookAgain();
            }
        });
    }

    private sealed record Change(MetaTarget Target, List<MetaKvAction> Actions, Action<Response<SetMetadataReply>> Answered)
    {
        public string Name => Target == MetaTarget.Lobby ? "SetCurrLobbyData" : "SetCurrLobbyMemberData";
    }
}
