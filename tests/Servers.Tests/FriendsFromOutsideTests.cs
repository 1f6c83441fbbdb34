/*
 * Puts the servers at one loopback address and a Router at another, so that a client reaches them
 * only through an address they do not know themselves. The tests log in through the router, then
 * take it away, move it or slow it down, and check that the game's lines come back and requests
 * are answered. Ports are the same on both sides, which is why FreePorts looks for a range that is
 * free at all addresses involved. Waiting goes through client.Until, which keeps the game's frames
 * running; whatever the client does not update itself has to be updated in the condition.
 * AddressData skips a case on computers that lack one of its addresses.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Threading.Tasks;
using Brindlex;
using Common;
using GameLogic;
using Gravenmoor.Servers;
using MarlowNet;
using pbs;
using purchase;
using wend_core;
using Xunit;
using Xunit.Sdk;

namespace Gravenmoor.Tests;

/// <summary>Who comes through a router knows another address of the servers than they do themselves.</summary>
public sealed class FriendsFromOutsideTests
{
    private static readonly KMBFriendsManager friends = KMBFriendsManager.Instance;
    /// <summary>
    /// Differs from the addresses that the routers use, so a connection straight to the servers is
    /// not mistaken for one through the router.
    /// </summary>
    private static readonly IPAddress inside = IPAddress.Parse("127.0.0.3");

    /// <param name="typed">What the friend has typed.</param>
    /// <param name="outside">Where the router hands on ports.</param>
    /// <param name="later">The same after his line was lost.</param>
    [Theory]
    [AddressData("127.0.0.2", "127.0.0.2", "127.0.0.2")]
    [AddressData("[::1]", "::1", "::1")]
    [AddressData("a-name.test", "127.0.0.1", "::1")]
    public void AFriendPlaysThroughARouter(string typed, string outside, string later)
    {
        // The router may move to the later address in the middle of the test, so the ports have to
        // be free there from the start.
        var port = FreePorts(inside, IPAddress.Parse(outside), IPAddress.Parse(later));
        using var client = new TestClient(folder => new GameServers(folder, port, port + 4, at: inside));
        using var router = new Router(IPAddress.Parse(outside), inside, client.Servers);
        var lookUp = Hosts.LookUp;
        Hosts.LookUp = static (_, _) => Task.FromResult<IPAddress[]>([IPAddress.IPv6Loopback, IPAddress.Loopback]);
        OnlineBattle.Instance.InitNet();
        try
        {
            var host = new LobbyMember(client, "10000001");
            // Read before the friend's game starts, as the friend applies to this id below.
            var hostId = PlatformManager.Instance.GetUserId();
            Await<bool>(told => host.Manager.CreateLobby(
                (success, _) => told(success), null, [new(LobbyKeys.GameVersion, LogicMain.gameVersion), new(LobbyKeys.PrepareStartBattle, "false"), new(LobbyKeys.Chapter, "3")], LobbyMember.DataOf(1)));

            // The friend starts his game.
            GameServerConfig.Instance.serverConfig["here"] = new ConfigData { loginBaseURL = $"http://{typed}:{port}/" };
            client.StartGame();
            Assert.True(client.Login());
            var regions = client.Ask<CallbackGetPlayerFullInfo>(reply => client.Session.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply)).battleRegionInfo;
            // The host gets the same regions as the friend, so both go to the battle by the
            // router.
            host.Manager.SetZones(regions.Values);
            KMBMobileManager.Instance.Init(regions.Values);
            Assert.Equal(FriendActionResult.Success, Await<FriendActionResult>(told => friends.ApplyAddFriend(hostId, told)));

            // Joining shall not depend on the friend's stamina.
            MatchmakingManager.Instance.CheckStamina = static told => told(MatchmakingError.Success);
            Assert.True(Await<bool>(told => MatchmakingManager.Instance.JoinLobby(host.Manager.GetCurrLobbyID(), (success, _) => told(success), null, LobbyMember.DataOf(4))));
            Until(() => host.Manager.GetLobbyMembers().Count == 2);
            Assert.True(host.Manager.CheckLobbyToPlayGame());

            // One game can go there from this process, for whichever of them hears of it first.
            Until(static () => BattleNet.Instance.IsConnecting || BattleNet.Instance.IsConnected);
            host.Manager.LeaveLobby();
            MatchmakingManager.Instance.LeaveLobby();
            // One player is expected because host and friend share this process and its one battle
            // connection.
            Until(() => BattleNet.Instance.IsConnected && client.Servers.Battles.PlayerCount == 1);
            // Each TCP port and the UDP port went through the router, and no others: a missing one
            // would mean that some line went around it.
            Assert.Equal([.. client.Servers.TcpPorts.Append(client.Servers.UdpPort).Order()], router.Used);

            // What the game keeps of the battle names no address that may change.
            Assert.Equal("127.0.0.1", NetConnectorManager.Instance.NetConnectorBattle.ReconnectData.battleInfo.open_host);

            // His line is lost. The game would notice that of the battle by 15 seconds of silence.
            router.Dispose();
            // The session has to notice the loss first, or the wait for its return would be over
            // at once.
            Until(() => !client.Session.CanSendInfo);
            // The same ports at another address, as when a router gets a new one.
            router.Open(IPAddress.Parse(later));
            client.Session.Reconnect();
            Until(() => client.Session.CanSendInfo);
            NetConnectorManager.Instance.NetConnectorBattle.ReconnectInGame();
            Until(static () => BattleNet.Instance.IsConnected);
            // The friends have a line of their own, so it is tested by a question of its own.
            Await<List<FriendSimpleData>>(told => friends.GetFriendList(KMBFriendsManager.FriendListType.Friends, told));
            Assert.False(friends.MissesList);

            // Makes a result out of a callback: asks, lets frames pass until the answer is there,
            // and returns it.
            T Await<T>(Action<Action<T>> ask)
            {
                var (answered, result) = (false, default(T));
                ask(answer => (answered, result) = (true, answer));
                Until(() => answered);
                return result;
            }

            // Battle, friends and host do not move by the client's frames alone; without these
            // updates their answers would never be read.
            void Until(Func<bool> happened) => client.Until(() =>
            {
                OnlineBattle.Instance.Update(0.01f);
                KMBMobileManager.Instance.Update(0.01f);
                host.Update();
                return happened();
            });
        }
        finally
        {
            // All of this is static and would reach into other tests, so it is put back even when
            // a check fails.
            Hosts.LookUp = lookUp;
            KMBMobileManager.Instance.DeInit();
            OnlineBattle.Instance.Leave();
            OnlineBattle.Instance.DeInitNet();
        }
    }

    /// <summary>Without that the request would be given up after 15 seconds, and everything after it too.</summary>
    [Theory]
    [AddressData("127.0.0.2")]
    public void WhatIsAskedWhileTheLineIsGoneIsAnsweredWhenItIsBack(string outside)
    {
        var port = FreePorts(inside, IPAddress.Parse(outside));
        using var client = new TestClient(folder => new GameServers(folder, port, port + 4, at: inside));
        using var router = new Router(IPAddress.Parse(outside), inside, client.Servers);
        GameServerConfig.Instance.serverConfig["here"] = new ConfigData { loginBaseURL = $"http://{outside}:{port}/" };
        client.StartGame();
        Assert.True(client.Login());

        // A friend service with its own invoker but the session's address and token, so two
        // separate lines are tested at once.
        var services = new DefaultHttpServiceInvoker { URL = client.Session.ServiceURL, UserId = PlatformManager.Instance.GetUserId(), Token = client.Session.ServiceToken };
        // Answered while the router still works, so the line below is lost and not merely never
        // there.
        new FriendService(services).GetFriendList().Ok();

        router.Vanish();
        var answers = new List<int>();
        // Three requests by two ways. Their answers all go into one list, good or bad.
        new FriendService(services).GetFriendListAsync(answer => answers.Add(answer.Code));
        client.Session.Service.StaminaAsync(new PlayerRequestStamina(), (head, _) => answers.Add(head.Errno));
        client.Session.Service.GenerateBattleFixedRewardAsync(new PlayerRequestGenerateBattleFixedReward { battleID = 1, chapter = 1, maxEpisode = 2 }, (head, _) => answers.Add(head.Errno));
        var gone = Stopwatch.StartNew();
        client.Until(() => gone.Elapsed.TotalSeconds > 3);
        // Three seconds without any answer, so no failure was reported either.
        Assert.Empty(answers);

        router.Open(IPAddress.Parse(outside));
        client.Until(() =>
        {
            // The client does not know this invoker, so its answers arrive only if it is updated
            // here.
            services.Update(0.01f);
            return answers.Count == 3;
        });
        // All three are done, and the player was shown nothing about it.
        Assert.Equal([0, 0, 0], answers);
        Assert.Empty(client.Hints);
    }

    /// <summary>As while something is uploaded by a thin one. Who connected anew each time would never hear an answer.</summary>
    [Theory]
    [AddressData("127.0.0.1")]
    public void ALineThatIsAlwaysSlowIsNotTakenForOneThatIsBack(string outside)
    {
        var port = FreePorts(inside, IPAddress.Parse(outside));
        using var client = new TestClient(folder => new GameServers(folder, port, port + 4, at: inside));
        using var router = new Router(IPAddress.Parse(outside), inside, client.Servers);
        // The delay starts at zero so that the login is quick. Messages may come from several
        // threads, hence the bag.
        var (lookUp, way, said) = (Hosts.LookUp, TimeSpan.Zero, new ConcurrentBag<string>());
        // Reads the delay at each call, so raising it later slows the lookups from then on.
        Hosts.LookUp = async (_, stop) =>
        {
            await Task.Delay(way, stop);
            return [IPAddress.Parse(outside)];
        };
        Log.MessageReceived += Hear;
        try
        {
            GameServerConfig.Instance.serverConfig["here"] = new ConfigData { loginBaseURL = $"http://a-name.test:{port}/" };
            client.StartGame();
            Assert.True(client.Login());
            (way, router.Way) = (TimeSpan.FromSeconds(1.2), TimeSpan.FromSeconds(2));
            // A lookup now takes 1.2 seconds and the router's way is set to 2, yet the answer has
            // to come.
            client.Ask<CallbackStamina>(reply => client.Session.Service.StaminaAsync(new PlayerRequestStamina(), reply));
            // Slowness alone must not make the game believe that a line was lost and found again.
            Assert.DoesNotContain("the line is back", said);
        }
        finally
        {
            Hosts.LookUp = lookUp;
            Log.MessageReceived -= Hear;
        }

        void Hear(string message, string trace, LogType type) => said.Add(message);
    }

    /// <summary>Without one he comes by whatever his line has.</summary>
    [Theory]
    [AddressData("127.0.0.1")]
    [AddressData("[::1]")]
    public void TheServersHearBothKindsOfAddresses(string typed)
    {
        var port = FreePorts(IPAddress.Parse(typed));
        // No address is given to the servers, so they have to hear both kinds by themselves.
        using var client = new TestClient(folder => new GameServers(folder, port, port + 4));
        GameServerConfig.Instance.serverConfig["here"] = new ConfigData { loginBaseURL = $"http://{typed}:{port}/" };
        Assert.True(client.Login());
        // The login alone would not show that the friend service can be reached at this address
        // too.
        new FriendService(new DefaultHttpServiceInvoker { URL = client.Session.ServiceURL, UserId = PlatformManager.Instance.GetUserId(), Token = client.Session.ServiceToken }).GetFriendList().Ok();
    }

    /// <summary>The first of five that nobody has at any of the addresses.</summary>
    private static int FreePorts(params IPAddress[] addresses)
    {
        while (true)
        {
            // Below those that the system gives to whoever asks for any.
            var port = Random.Shared.Next(10_000, 30_000);
            // Each of the five is opened for TCP and UDP and closed again at once. If one is
            // taken, another start is drawn; any other error, such as an address this computer
            // lacks, ends the search.
            try
            {
                foreach (var address in addresses)
                {
                    for (var i = 0; i < 5; i++)
                    {
                        using var tcp = new TcpListener(address, port + i);
                        tcp.Start();
                        using var udp = new UdpClient(new IPEndPoint(address, port + i));
                    }
                }

                return port;
            }
            catch (SocketException e) when (e.SocketErrorCode == SocketError.AddressAlreadyInUse)
            {
                // Others.
            }
        }
    }

    /// <summary>A case for computers that have the addresses in it, at least for themselves.</summary>
    [AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
    private sealed class AddressDataAttribute(params string[] data) : DataAttribute
    {
        /// <summary>
        /// Looks at the case's texts and the servers' own address. A text that is no address, such
        /// as a-name.test, is passed over; the first address that is not this computer's gives the
        /// reason, and null lets the case run.
        /// </summary>
        public override string Skip => data.Append($"{inside}").FirstOrDefault(static text => IPAddress.TryParse(text, out var address) && !Hosts.IsOwn(address)) is { } missing ? $"This computer has no address {missing}." : null;

        /// <summary>
        /// One attribute is one case, its texts being the test's arguments in order.
        /// </summary>
        public override IEnumerable<object[]> GetData(MethodInfo testMethod) => [data];
    }
}
