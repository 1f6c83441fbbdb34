/*
 * Finds lobbies for the player to join and turns the service's answers into summaries, a page at a
 * time. GetLobbys either hands back a remembered result or runs Search, which builds the condition
 * text, asks the service and sifts the page through IsWanted. Subclasses set the page size and can
 * change both the conditions and the sifting. Answers come through callbacks, and GetLobbys
 * remembers its result just before passing it on.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using pbs;

namespace Brindlex;

// Other players' lobbies.
public abstract partial class MatchmakingManager
{
    /// <summary>
    /// Starts as an empty object, so a caller asking for the last data before any search still gets
    /// a result rather than null.
    /// </summary>
    private LastUpdateLobbySimpleData lastUpdateLobbySimpleData = new();
    /// <summary>
    /// Chapter and friend searches share this slot, so the later of the two replaces the earlier.
    /// </summary>
    private LastUpdateLobbySimpleData lastSpecificUpdateLobbySimpleData = new();

    /// <summary>Lobbies on one page of a list.</summary>
    protected abstract int PageSize { get; }

    public void GetLobbys(Action<LastUpdateLobbySimpleData> told, MatchmakingFliter filter)
    {
        var specific = filter.chapter != 0 || filter.isFriendLobby;
        // Answered at once from memory: told runs before GetLobbys returns, and the service is not
        // asked.
        if (filter.byLastData)
        {
            told(specific ? lastSpecificUpdateLobbySimpleData : lastUpdateLobbySimpleData);
            return;
        }

        if (filter.isFriendLobby)
        {
            // Only they know who the player's friends are, and it may have changed.
            KMBFriendsManager.Instance.GetFriendList(KMBFriendsManager.FriendListType.Friends, _ => Ask());
        }
        else
        {
            Ask();
        }

        void Ask() => Search(filter, found =>
        {
            // A failed request ends here too, since an empty list then says nothing about other
            // versions.
            if (found.isMissing || found.lobbySimpleDatas.Count > 0)
            {
                Tell(found);
                return;
            }

            // The copied filter turns the version condition from == to !=, everything else staying
            // equal. Its lobbies are not handed on; they merely set the flag on the empty result.
            Search(filter with { ofOtherVersions = true }, others =>
            {
                found.areOfOtherVersion = others.lobbySimpleDatas.Count > 0;
                Tell(found);
            });
        });

        void Tell(LastUpdateLobbySimpleData found)
        {
            if (specific)
            {
                lastSpecificUpdateLobbySimpleData = found;
            }
            else
            {
                lastUpdateLobbySimpleData = found;
            }

            told(found);
        }
    }

    /// <param name="told">Gets null where none has this number.</param>
    public void GetLobby(long number, Action<LobbySimpleData> told) =>
        Service.GetLobbyAsync(number, reply => told(reply.Data?.Lobby is { } lobby ? Summary(lobby) : null));

    /// <summary>Asks the service; nobody remembers what it answers.</summary>
    protected void Search(MatchmakingFliter filter, Action<LastUpdateLobbySimpleData> told)
    {
        var conditions = string.Join(" && ", Conditions(filter));
        Log.Info(filter.chapter != 0 ? $"GetLobbys chapter {filter.chapter}" : $"GetLobbys name {filter.name}, currpage {filter.currPage}, isFriendLobby {filter.isFriendLobby}");
        Log.Info($"GetLobbys expr : {conditions}");
        Service.SearchLobbyAsync(conditions, filter.currPage, PageSize, reply =>
        {
            Log.Info($"GetLobbys:{Outcome(reply.Error)}");
            var found = new LastUpdateLobbySimpleData { currPage = filter.currPage, isMissing = !string.IsNullOrEmpty(reply.Error) };
            if (!found.isMissing && reply.Data is { } page)
            {
                // Pages count from 0, so this is the last page's index: with 10 to a page, totals
                // of 0 and 10 give 0, and 11 gives 1.
                found.maxPage = Math.Max(0, page.Total - 1) / PageSize;
                found.currPage = Math.Min(filter.currPage, found.maxPage);
                // Sifting comes after paging, so a page may hold fewer than PageSize lobbies while
                // maxPage still follows the service's total.
                found.lobbySimpleDatas = [.. (page.Lobbys ?? []).Where(lobby => IsWanted(lobby, filter)).Select(Summary)];
            }

            told(found);
        });
    }

    /// <summary>Of the service's search: only lobbies of others that can still be joined.</summary>
    protected virtual IEnumerable<string> Conditions(MatchmakingFliter filter) =>
    [
        Is(LobbyKeys.Zone, GetSelectZoneName()),
        Is(LobbyKeys.GameVersion, filter.gameversion, filter.ofOtherVersions ? "!=" : "=="),
        Is(LobbyKeys.StartBattle, ""),
        Is(LobbyKeys.PrepareStartBattle, "false"),
        $"{LobbyKeys.Owner} != '{GetSelfID()}'",
    ];

    /// <summary>What the service cannot look at.</summary>
    protected virtual bool IsWanted(LobbyData lobby, MatchmakingFliter filter) => true;

    /// <summary>A quotation mark would end the value, and what follows would be read as conditions.</summary>
    protected static string Is(string key, string value, string how = "==") => $"{key} {how} '{value.Replace("'", "")}'";
}
