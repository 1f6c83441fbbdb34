/*
 * Plays two clients in one process against the same services: the owner has its own AppsManager,
 * while the guest uses the static instances, because the friends and invitation managers exist
 * only as such. The owner opens a room, the guest looks for it by name, friendship and number, and
 * then invitations are sent, replaced, tried and dropped. Answers and pushes are heard only while
 * the local Until updates both sides, so a step that depends on one waits there first. The steps
 * share the lobby and the invitation list and cannot be reordered.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Brindlex;
using GameLogic;
using Gravenmoor.Servers;
using pbs;
using purchase;
using wend_core;
using Xunit;

namespace Gravenmoor.Tests;

public class RoomTests
{
    [Fact]
    public void ARoomIsFoundByItsNameAndByTheOwnersFriends()
    {
        // Lists show no more of a name than its first letters, and no tags.
        const string typed = " Ann's <3 room for whoever comes from far away ";
        // The outer spaces are gone, the apostrophe and "<" have become typographic signs, and the
        // text ends after 31 characters.
        const string shown = "Ann’s ‹3 room for whoever comes";
        using var services = new TestServices();
        KMBMatchmakingManager guest = null;
        var apps = new AppsManager();
        apps.Init(services.Join("1", false));
        var owner = new KMBMatchmakingManager(apps) { CheckStamina = static told => told(MatchmakingError.Success) };
        owner.Init();
        // Join was told not to listen, so the push stream has to come from the AppsManager itself.
        Until(() => services.Services.Pushes.IsOnline("1"));
        (bool, int)? entered = null;
        owner.CreateLobby(
            (success, code) => entered = (success, code),
            static () => { },
            [new(LobbyKeys.Zone, "here"), new(LobbyKeys.GameVersion, LogicMain.gameVersion), new(LobbyKeys.PrepareStartBattle, "false"), new(LobbyKeys.Owner, "1"), new(LobbyKeys.SessionType, KMBMatchmakingManager.SessionType)],
            [new(LobbyKeys.DataReady, "true")],
            KMBMatchmakingManager.RoomName(typed));
        // The callback stores its answer in a nullable, so null means still waiting and a refusal
        // ends the wait too.
        Until(() => entered != null);
        Assert.Equal((true, 0), entered);

        new FriendService(new NeighbourInvoker(services.Services)).AddFriend("", "1", "2").Ok();
        // The static managers now belong to player 2. The friendship is made before they start.
        AppsManager.Instance.Init(services.Join("2", false));
        KMBFriendsManager.Instance.Init();
        MatchmakingInviteManager.Instance.Init();
        try
        {
            guest = new KMBMatchmakingManager(AppsManager.Instance);
            guest.Init();
            guest.SetZones([new BattleRegion { name = "here" }]);
            // The full typed name and the shortened one both lead to the room, but the next line
            // shows that a mere beginning does not.
            Assert.All((string[])[typed, shown], name => Assert.Equal([shown], Found(guest, new MatchmakingFliter { name = name })));
            Assert.Empty(Found(guest, new MatchmakingFliter { name = "Ann" }));
            Assert.Single(Found(guest, new MatchmakingFliter { isFriendLobby = true }));

            // A room of the portrait hall is called by its number. With another version of the game it would be found.
            var upright = new MatchmakerService(services.Join("3"));
            var number = upright.CreateLobby(100, 4, null).Ok().Lobby.LobbyId;
            // Both rounds write to the same lobby. With the current version the list has one room
            // and the flag is false; with "older" the list is empty and the flag alone tells why.
            foreach (var version in (string[])[LogicMain.gameVersion, "older"])
            {
                (string, string)[] values = [(LobbyKeys.Zone, "here"), (LobbyKeys.GameVersion, version), (LobbyKeys.PrepareStartBattle, "false"), (LobbyKeys.Name, $"{number}")];
                upright.SetMetadata(number, MetaTarget.Lobby, [.. values.Select(static value => new MetaKvAction { Key = value.Item1, Value = new MetaValue { Value = value.Item2 } })]).Ok();
                var list = List(guest, new MatchmakingFliter { name = $"{number}" });
                Assert.Equal((version == "older" ? 0 : 1, version == "older"), (list.lobbySimpleDatas.Count, list.areOfOtherVersion));
            }

            // Of each friend only the last invitation counts, whomever it names.
            var theirs = new FriendService(apps.Invoker);
            // Both invitations come from player 1, so "8" takes the place of "7". The friendID
            // "somebody" in the text is not believed: the entry carries the sender, "1".
            foreach (var lobby in (string[])["7", "8"])
            {
                theirs.ForwardMsg(["2"], SaveText.Write(new InviteDataWrap { friendID = "somebody", lobbySimpleData = new LobbySimpleData { lobbyID = lobby } })).Ok();
            }

            // A message that is no invitation must leave the list as it is.
            theirs.ForwardMsg(["2"], "no invitation").Ok();
            Until(() => MatchmakingInviteManager.Instance.ReveiveInviteList is [{ lobbySimpleData.lobbyID: "8" }]);
            var invitation = MatchmakingInviteManager.Instance.ReveiveInviteList[0];
            Assert.Equal("1", invitation.friendID);

            // It waits for whoever is too tired; a room that is gone does not.
            foreach (var (answer, left) in new[] { (MatchmakingError.StaminaNotEnough, 1), (MatchmakingError.Success, 0) })
            {
                // The friend calls again, too soon.
                theirs.ForwardMsg(["2"], SaveText.Write(new InviteDataWrap { lobbySimpleData = invitation.lobbySimpleData })).Ok();
                // Waits for an entry that is another object than the first invitation, so the
                // repeated call has replaced it.
                Until(() => MatchmakingInviteManager.Instance.ReveiveInviteList is [var again] && again != invitation);
                var tried = false;
                guest.CheckStamina = told => told(answer);
                // Lobby "8" does not exist. With StaminaNotEnough the entry stays for a later try;
                // once stamina suffices, the join fails on the missing room and the entry goes.
                // OnTried gets the first object, not the one now listed.
                guest.JoinLobby(invitation.lobbySimpleData.lobbyID, (_, code) =>
                {
                    MatchmakingInviteManager.Instance.OnTried(invitation, code);
                    tried = true;
                }, static () => { }, []);
                Until(() => tried);
                Assert.Equal(left, MatchmakingInviteManager.Instance.ReveiveInviteList.Count);
            }

            // Nobody is called to where he is.
            MatchmakingManager.Instance = owner;
            var calls = 0;
            MatchmakingInviteManager.Instance.ReceiveInvite += () => calls++;
            // The first invitation names the room the owner is in and must stay silent; the second
            // names another one. Waiting for "9", which was sent last, gives the first time to be
            // counted wrongly.
            foreach (var lobby in (string[])[owner.GetCurrLobbyID(), "9"])
            {
                theirs.ForwardMsg(["2"], SaveText.Write(new InviteDataWrap { lobbySimpleData = new LobbySimpleData { lobbyID = lobby } })).Ok();
            }

            Until(static () => MatchmakingInviteManager.Instance.ReveiveInviteList is [{ lobbySimpleData.lobbyID: "9" }]);
            Assert.Equal(1, calls);
        }
        finally
        {
            // These are static and would carry this test's players into the next one.
            MatchmakingManager.Instance = null;
            KMBFriendsManager.Instance.DeInit();
            AppsManager.Instance.Destroy();
        }

        IEnumerable<string> Found(KMBMatchmakingManager manager, MatchmakingFliter filter) => List(manager, filter).lobbySimpleDatas.Select(static room => room.lobbyName);

        // Turns the callback of GetLobbys into a return value by updating both clients until it
        // has answered.
        LastUpdateLobbySimpleData List(KMBMatchmakingManager manager, MatchmakingFliter filter)
        {
            LastUpdateLobbySimpleData found = null;
            manager.GetLobbys(answer => found = answer, filter);
            Until(() => found != null);
            return found;
        }

        // Updates both sides on each turn, since either may owe the answer. The guest is null
        // until the room is open, and after 60 seconds the test fails instead of hanging.
        void Until(Func<bool> happened)
        {
            var giveUp = DateTime.UtcNow.AddSeconds(60);
            while (!happened())
            {
                Assert.True(DateTime.UtcNow < giveUp, "nothing happened");
                apps.Update(0.01f);
                owner.Update();
                AppsManager.Instance.Update(0.01f);
                guest?.Update();
                Thread.Sleep(5);
            }
        }
    }

    /// <summary>
    /// The last switch that has a value wins: in the third case "2" beats "1", and the switch at
    /// the end, with nothing behind it, is passed over. Without a value the answer is "0".
    /// </summary>
    [Theory]
    [InlineData("12345", "game", "+connect_lobby", "12345")]
    [InlineData("0", "game", "+connect_lobby")]
    [InlineData("2", "game", "+connect_lobby", "1", "+connect_lobby", "2", "+connect_lobby")]
    public void TheLobbyOnTheCommandLineFollowsItsSwitch(string expected, params string[] args) => Assert.Equal(expected, MatchmakingCommandHelper.GetConnectLobby(args));
}
