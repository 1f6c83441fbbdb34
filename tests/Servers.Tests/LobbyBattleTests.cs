/*
 * Takes lobby members, each a `LobbyMember` with its own `Manager`, through rooms and into battles
 * on a single `TestClient`. Each test has a local `Until` that updates its members step by step
 * until a condition holds; whoever is left out of it stands still, which some tests use to keep a
 * member behind. The battle itself lives in singletons such as `OnlineBattle`,
 * `NetConnectorManager` and `PlayerSaveData.Current`, which all members share, so tests that may
 * enter one call `Leave` at the end. Setting `Loses` makes a write or request get lost, and it is
 * null again once that has happened.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Net;
using Brindlex;
using GameLogic;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class LobbyBattleTests
{
    [Fact]
    public void TheOwnersStartTakesMembersFromTheirLobbyIntoABattle()
    {
        using var client = new TestClient();
        OnlineBattle.Instance.InitNet();
        var (guest, owner) = (new LobbyMember(client, "20000002"), new LobbyMember(client, "10000001"));
        // One answer serves both members, as they share the client's session.
        var regions = client.Ask<CallbackGetPlayerFullInfo>(reply => client.Session.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply)).battleRegionInfo;
        owner.Manager.SetZones(regions.Values);
        guest.Manager.SetZones(regions.Values);

        var inside = 0;
        // The values given here come back below: hero 1 from `DataOf` and chapter 3 in the start
        // data of the battle.
        owner.Manager.CreateLobby(Count, null, [new(LobbyKeys.GameVersion, LogicMain.gameVersion), new(LobbyKeys.PrepareStartBattle, "false"), new(LobbyKeys.Chapter, "3")], LobbyMember.DataOf(1));
        Until(() => inside == 1);
        guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), Count, null, LobbyMember.DataOf(4));
        // The guest's own success does not show that the owner has seen him yet, and the start
        // must take both.
        Until(() => inside == 2 && owner.Manager.GetLobbyMembers().Count == 2);

        // True only says that the start has begun; the battle is made during the updates that
        // follow.
        Assert.True(owner.Manager.CheckLobbyToPlayGame());

        // Both ask by the same session here, which takes such a request once.
        Until(() => !owner.Manager.IsCurrentLobbyVaild || !guest.Manager.IsCurrentLobbyVaild);

        var battle = NetConnectorManager.Instance.NetConnectorBattle;
        var players = battle.GetStartBattleDatas();
        // Seats follow the order of entry: the owner with hero 1, then the guest with hero 4.
        Assert.Equal([1, 4], players.Select(static player => player.selectedHero));
        Assert.All(players, static player => Assert.True(StartBattleText.TryParse(player.commonUpgradeData, out var text) && text.Chapter == 3));
        Assert.Equal(battle.BattleID, PlayerSaveData.Current.battleFixedReward.battleID);
        Until(() => BattleNet.Instance.IsConnected);
        OnlineBattle.Instance.Leave();

        // Callback for both creating and joining, so `inside` is 1 once the room stands and 2 once
        // the guest is in.
        void Count(bool success, int code)
        {
            Assert.Equal((true, 0), (success, code));
            inside++;
        }

        void Until(Func<bool> happened) => client.Until(() =>
        {
            OnlineBattle.Instance.Update(0.01f);
            owner.Update();
            guest.Update();

            // Somebody behind their address has more battles made than there is room for.
            for (var i = 0; i < 130; i++)
            {
                client.Servers.Battles.CreateBattle(1, IPAddress.Loopback);
            }

            return happened();
        });
    }

    /// <summary>He opens his game again, whose files know nothing of the battle.</summary>
    /// <param name="byHimself">Else it has died.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoseGameWasClosedWhenHisFriendsSetOutFindsHisSeatInTheirBattle(bool byHimself)
    {
        using var client = new TestClient();
        OnlineBattle.Instance.InitNet();
        var (guest, owner) = (new LobbyMember(client, "20000002"), new LobbyMember(client, "10000001"));
        owner.Manager.SetZones(client.Ask<CallbackGetPlayerFullInfo>(reply => client.Session.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply)).battleRegionInfo.Values);
        var inside = 0;
        owner.Manager.CreateLobby((_, _) => inside++, null, [new(LobbyKeys.GameVersion, LogicMain.gameVersion), new(LobbyKeys.PrepareStartBattle, "false"), new(LobbyKeys.Chapter, "3")], LobbyMember.DataOf(1));
        Until(() => inside == 1, owner);
        guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), (_, _) => inside++, null, LobbyMember.DataOf(4));
        Until(() => inside == 2 && owner.Manager.GetLobbyMembers().Count == 2, owner, guest);

        Assert.True(owner.Manager.CheckLobbyToPlayGame());
        // By himself, the guest is updated until he knows of the start and then shuts down.
        // Otherwise he simply gets no more updates from here on, as if his game had died.
        if (byHimself)
        {
            Until(() => guest.Manager.IsBattleStart, guest);
            guest.Manager.DeInit();
        }

        // Only the owner is updated, so the battle begins without the guest.
        Until(() => !owner.Manager.IsCurrentLobbyVaild && BattleNet.Instance.IsConnected, owner);
        var connector = NetConnectorManager.Instance.NetConnectorBattle;
        // Kept for comparison, since the next lines wipe them from the connector.
        var (battle, token) = (connector.BattleID, connector.ReconnectData.battleInfo.battle_token);
        // The connector and the save data are shared in this process and still hold the owner's
        // battle. Unless they are emptied, the checks below would pass without the guest having
        // found anything.
        connector.Remember(new BattleInfo(), 0, 0, []);
        connector.SetGamePlayingState(false);
        PlayerSaveData.Current.battleFixedReward = new BattleFixedReward();

        // What the last game was not answered may make him log in twice before he is in the hall.
        _ = new LobbyMember(client, "20000002");
        var again = new LobbyMember(client, "20000002");
        // Asked again at every step, until the connector counts as playing and the fixed reward
        // names the battle noted above.
        Until(() =>
        {
            again.Manager.RememberMissedBattle();
            return connector.GetGamePlayingState() && PlayerSaveData.Current.battleFixedReward.battleID == battle;
        }, again);
        // Seat 1 of 2, counted from 0, is the guest's: in the list below, index 1 is hero 4.
        Assert.Equal((battle, 1u, 2), (connector.BattleID, connector.ReconnectData.playerIndex, connector.ReconnectData.playCount));
        // The battle is the same, but the token must differ from the one held while the owner was
        // connected.
        Assert.NotEqual(token, connector.ReconnectData.battleInfo.battle_token);
        Assert.Equal([1, 4], connector.GetStartBattleDatas().Select(static player => player.selectedHero));

        // Once he knows of it he is free for other rooms.
        inside = 0;
        // Only success counts, so a refused room would keep the wait below from ending.
        again.Manager.CreateLobby((success, _) => inside += success ? 1 : 0, null, [new(LobbyKeys.GameVersion, LogicMain.gameVersion)], LobbyMember.DataOf(4));
        Until(() => inside == 1, again);
        OnlineBattle.Instance.Leave();

        void Until(Func<bool> happened, params LobbyMember[] who) => client.Until(() =>
        {
            OnlineBattle.Instance.Update(0.01f);
            Array.ForEach(who, static member => member.Update());
            return happened();
        });
    }

    /// <summary>The first record of the room, the request for a battle and what the owner writes then are lost: he sets out with the next press.</summary>
    [Fact]
    public void WhatIsLostOnTheWayOutOfARoomIsWrittenAgain()
    {
        using var client = new TestClient();
        OnlineBattle.Instance.InitNet();
        // Lets the owner set out alone, as nobody else joins in this test.
        GameDevConfig.Instance.singleStartMultiGame = true;
        // Kept because the port is changed below; the `finally` puts it back, for the
        // configuration is shared with other tests.
        var port = GameServerConfig.Instance.battleServicePort;
        try
        {
            var owner = new LobbyMember(client, "10000001");
            owner.Manager.SetZones(client.Ask<CallbackGetPlayerFullInfo>(reply => client.Session.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply)).battleRegionInfo.Values);
            // Null until an answer comes, which keeps "not yet" apart from a refusal.
            bool? inside = null;
            // Set before the room is created, so that the write which carries the chapter is the
            // one lost. Reading chapter 3 afterwards shows that it was written again.
            owner.Loses = LobbyKeys.Chapter;
            owner.Manager.CreateLobby((success, _) => inside = success, null, [new(LobbyKeys.GameVersion, LogicMain.gameVersion), new(LobbyKeys.PrepareStartBattle, "false"), new(LobbyKeys.Chapter, "3")], LobbyMember.DataOf(1));
            Until(() => inside == true && owner.Manager.GetChapter() == 3);

            // A port on which the battle service is not reached, so the request for a battle fails
            // although the press itself is accepted.
            GameServerConfig.Instance.battleServicePort = 1;
            Assert.True(owner.Manager.CheckLobbyToPlayGame());
            owner.Loses = LobbyKeys.PrepareStartBattle;
            // Waits for both: the write has really been lost, and the owner no longer counts as
            // starting, so that he can press again.
            Until(() => owner.Loses == null && !owner.Manager.IsBattleStart);

            GameServerConfig.Instance.battleServicePort = port;
            Assert.True(owner.Manager.CheckLobbyToPlayGame());
            Until(() => BattleNet.Instance.IsConnected);
            OnlineBattle.Instance.Leave();

            void Until(Func<bool> happened) => client.Until(() =>
            {
                OnlineBattle.Instance.Update(0.01f);
                owner.Update();
                return happened();
            });
        }
        finally
        {
            (GameDevConfig.Instance.singleStartMultiGame, GameServerConfig.Instance.battleServicePort) = (false, port);
        }
    }

    [Fact]
    public void WhoeverHasLeftIsGoneForTheOthersThoughNobodyHeardHim()
    {
        using var client = new TestClient();
        var (guest, owner) = (new LobbyMember(client, "20000002"), new LobbyMember(client, "10000001"));
        var inside = 0;
        owner.Manager.CreateLobby((_, _) => inside++, null, [new(LobbyKeys.GameVersion, LogicMain.gameVersion)], LobbyMember.DataOf(1));
        Until(() => inside == 1);
        guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), (_, _) => inside++, null, LobbyMember.DataOf(4));
        Until(() => inside == 2 && owner.Manager.GetLobbyMembers().Count == 2);
        // Here it is the request to leave that is lost, not the write of a key.
        owner.Loses = "LeaveLobby";
        owner.Manager.LeaveLobby();
        // The guest becomes owner only if the other is gone for him; `Loses` being null proves
        // that the request was lost on the way.
        Until(() => guest.Manager.IsOwner && owner.Loses == null);

        void Until(Func<bool> happened) => client.Until(() =>
        {
            owner.Update();
            guest.Update();
            return happened();
        });
    }

    [Fact]
    public void WhoIsBroughtToAStrangerComesWithWhomHeHasJustChosen()
    {
        using var client = new TestClient();
        LobbyMember[] members = [new(client, "20000002"), new(client, "10000001")];
        // Both rooms get the same time of creation, written independently of the culture.
        var now = ServerTimeManager.Instance.CurrentServerTime.ToBinary().ToString(CultureInfo.InvariantCulture);
        foreach (var member in members)
        {
            var isInside = false;
            // Each member opens a room of his own. Zone, version, chapter and `Match` are alike in
            // both, so that the two can be brought together.
            member.Manager.CreateLobby(
                (success, _) => isInside = success,
                null,
                [new(LobbyKeys.Zone, member.Manager.GetSelectZoneName()), new(LobbyKeys.GameVersion, LogicMain.gameVersion), new(LobbyKeys.PrepareStartBattle, "false"), new(LobbyKeys.StartBattle, ""), new(LobbyKeys.Match, "true"), new(LobbyKeys.CreateTime, now), new(LobbyKeys.Chapter, "3")],
                LobbyMember.DataOf(1));
            // Only this member is updated, so the first room stands before the second is asked
            // for.
            Until(() => isInside, member);
        }

        // Set right before the change of hero, so that its first write is lost while the two are
        // being brought together.
        members[1].Loses = LobbyKeys.Hero;
        members[1].Manager.SetCurrLobbyMemberData(new KeyValuePair<string, string>(LobbyKeys.Hero, "4"));
        Until(() => members[0].Manager.GetLobbyMembers().Count == 2 && members[0].Manager.GetLobbyMembers()[1].dataReady, members);
        // The room was created with hero 1, so a 4 here can only come from the later choice.
        Assert.Equal(4, members[0].Manager.GetLobbyMembers()[1].charactorIndex);

        void Until(Func<bool> happened, params LobbyMember[] who) => client.Until(() =>
        {
            Array.ForEach(who, static member => member.Update());
            return happened();
        });
    }

    [Fact]
    public void WhoComesInWhileTheBattleIsMadeHasASeat()
    {
        using var client = new TestClient();
        OnlineBattle.Instance.InitNet();
        LobbyMember[] members = [new(client, "30000003"), new(client, "20000002"), new(client, "10000001")];
        var (late, guest, owner) = (members[0], members[1], members[2]);
        var regions = client.Ask<CallbackGetPlayerFullInfo>(reply => client.Session.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply)).battleRegionInfo;
        owner.Manager.SetZones(regions.Values);
        var putOut = false;
        // Any member's leave callback sets this, and it must still be false at the end: nobody may
        // be thrown out by the start.
        Array.ForEach(members, member => member.Manager.SetLeaveCallback(_ => putOut = true));

        var inside = 0;
        owner.Manager.CreateLobby(Count, null, [new(LobbyKeys.GameVersion, LogicMain.gameVersion), new(LobbyKeys.PrepareStartBattle, "false"), new(LobbyKeys.Chapter, "3")], LobbyMember.DataOf(1));
        Until(() => inside == 1, owner);
        guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), Count, null, LobbyMember.DataOf(4));
        Until(() => inside == 2 && owner.Manager.GetLobbyMembers().Count == 2, owner, guest);

        // His callback does nothing, because the start is pressed without waiting for his entry to
        // be confirmed.
        late.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), static (_, _) => { }, null, LobbyMember.DataOf(2));
        // Only the latecomer is updated, so the owner has had no step in which to take him in
        // before pressing start.
        Until(() => late.Manager.IsCurrentLobbyVaild, late);
        Assert.True(owner.Manager.CheckLobbyToPlayGame());
        // Waits until his own list shows him with hero 2, still without a step for the owner; only
        // then do all three go on together.
        Until(() => late.Manager.GetLobbyMembers().Any(static member => member.charactorIndex == 2), late);

        // Whose start was answered has left for the battle.
        Until(() => members.All(static member => !member.Manager.IsCurrentLobbyVaild || !string.IsNullOrEmpty(member.Manager.GetStartBattleData())), members);
        Assert.False(putOut);
        OnlineBattle.Instance.Leave();

        void Count(bool success, int code) => inside += success ? 1 : 0;

        // Leaves out `OnlineBattle`, unlike the other tests with a start, as this one ends with
        // the start data and does not wait for a connection.
        void Until(Func<bool> happened, params LobbyMember[] who) => client.Until(() =>
        {
            Array.ForEach(who, static member => member.Update());
            return happened();
        });
    }
}
