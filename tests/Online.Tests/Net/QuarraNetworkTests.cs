/*
 * Tests QuarraNetwork over real TCP on this machine: requests and answers, pushes, damaged frames
 * and silence, and also how Hosts reaches a name. The constructor connects client and server
 * before each test. This class is the Handler of the server's end and records what arrives there
 * in requests, while the client's callbacks write into heard. Run updates both ends in turn until
 * a condition holds, and most waiting goes through it. Requests time out by FakeTime, whereas
 * heartbeats and silence go by the seconds that Update is told.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using MarlowNet;
using pto;
using Xunit;

namespace Gravenmoor.Online.Tests;

/// <summary>A client and the other end of its connection, on this machine.</summary>
public sealed class QuarraNetworkTests : Handler, NetMetadata, IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly FakeTime time = new();
    private readonly QuarraNetwork<TcpTransport, QuarraCodec> client;
    private readonly List<QuarraPacket> requests = [];
    private readonly List<string> heard = [];
    private NetChannel<TcpTransport, QuarraCodec> server;

    public QuarraNetworkTests()
    {
        client = new() { Clock = time, Metadata = this, OnConnLoss = () => heard.Add("loss") };
        Register(client.Registry);
        listener.Start();
        Connect();
    }

    public IReadOnlyList<string> Separator { get; } = [","];

    public string GetValue(string name, NetCommand request) => name + " of " + request.GetType().Name;

    public void Dispose()
    {
        client.Close();
        server.Close();
        listener.Dispose();
    }

    [Fact]
    public void AnswersFindTheirRequestsInAnyOrder()
    {
        // The names are split at Separator and trimmed, so player, route and id become the keys,
        // and GetValue gives each its value.
        client.Call<SQueryBattle>("player, route,id", new CQueryBattle { battleId = 5 }, (head, reply) => heard.Add($"first {head.Errno} {reply?.battleId}"));
        client.Request<SQueryBattle>(new CQueryBattle(), (head, reply) => heard.Add($"second {head.Errno} {reply?.battleId} {head.Error}"));
        Run(() => requests.Count == 2);
        Assert.Equal([1u, 2u], requests.Select(request => request.Head.RequestId));
        Assert.Equal(5ul, ((CQueryBattle)requests[0].Command).battleId);
        Assert.Equal(["player", "route", "id"], requests[0].Head.Metadata.Keys);
        Assert.Equal("route of CQueryBattle", requests[0].Head.Metadata["route"]);

        // The answer to 2 goes first and has no message, so reply is null and battleId prints as
        // nothing: hence the two blanks in the expected text.
        server.Send(new QuarraPacket { Head = new NetHead { RequestId = 2, Errno = 3, Error = "no" } });
        server.Send(new QuarraPacket { Head = new NetHead { RequestId = 1 }, Command = new SQueryBattle { battleId = 6 } });
        // Request 1 was taken out with its first answer, so this second one finds nobody.
        server.Send(new QuarraPacket { Head = new NetHead { RequestId = 1 } });
        Run(() => heard.Count == 2);
        Assert.Equal(["second 3  no", "first 0 6"], heard);
    }

    [Fact]
    public async Task WhoReadsNothingHoldsUpNobody()
    {
        using var deaf = new Socket(SocketType.Stream, ProtocolType.Tcp) { ReceiveBufferSize = 1024 };
        deaf.Connect(listener.LocalEndpoint);
        var transport = new TcpTransport(listener.AcceptSocket());
        // Of 20 MiB offered, something must go but no more than 19, so SendBytes has to give up by
        // itself. It runs as a task so that a call that never returns fails the test after 20 s
        // instead of hanging it.
        var sending = Task.Run(() => Enumerable.Range(0, 20).Sum(_ => transport.SendBytes(new byte[1 << 20], 0, 1 << 20)));
        Assert.InRange(await sending.WaitAsync(TimeSpan.FromSeconds(20)), 1, 19 << 20);
        transport.Close();
    }

    [Fact]
    public void PushesGoToTheHandlerOfTheirClass()
    {
        client.On<SBattleStart>(start => heard.Add($"seed {start.randSeed}"));
        Assert.Throws<ArgumentException>(() => client.On<SBattleStart>(_ => { }));
        // One packet without a message and one without a handler go ahead of the push, so both
        // have been passed over once the seed is heard.
        server.Send(new QuarraPacket());
        server.Send(new QuarraPacket { Command = new SQueryBattle() });
        server.Send(new QuarraPacket { Command = new SBattleStart { randSeed = 9 } });
        Run(() => heard.Count == 1);
        Assert.Equal(["seed 9"], heard);
    }

    [Fact]
    public void ARequestWithoutAnswerTimesOutAndALateAnswerIsDropped()
    {
        client.Request<SQueryBattle>(new CQueryBattle(), (head, _) => heard.Add($"{head.Errno} {head.Error}"));
        Run(() => requests.Count == 1);
        // At 14 s the request still waits, at 15 it fails with -2. Its late answer travels ahead
        // of the one to request 2, so it would show up in heard first if it were not dropped.
        time.Seconds = 14;
        client.Update(0);
        Assert.Empty(heard);
        time.Seconds = 15;
        client.Update(0);
        server.Send(new QuarraPacket { Head = new NetHead { RequestId = 1 } });
        client.Request<SQueryBattle>(new CQueryBattle(), (_, _) => heard.Add("next"));
        server.Send(new QuarraPacket { Head = new NetHead { RequestId = 2 } });
        Run(() => heard.Count == 2);
        Assert.Equal(["-2 Request Timeout", "next"], heard);
    }

    /// <summary>
    /// A frame starts with four bytes of length, which count themselves, two of message number and
    /// two for the length of the head. So 7 is below these 8 bytes, and the third case claims a
    /// head of 2 where a frame of 9 has 1 left. The fifth answers request 1 with message 3, where 2
    /// was asked for.
    /// </summary>
    public static TheoryData<string, byte[]> Damage => new()
    {
        { "a length below the head's", [0, 0, 0, 7, 0, 0, 0, 0] },
        { "a length that no message has", [0x7F, 0, 0, 0, 0, 0, 0, 0] },
        { "a head longer than the frame", [0, 0, 0, 9, 0, 0, 0, 2, 8] },
        { "a damaged message", [0, 0, 0, 10, 0, 2, 0, 0, 8, 0xFF] },
        { "another answer than asked for", [0, 0, 0, 10, 0, 3, 0, 2, 8, 1] },
        { "the end", [] },
    };

    [Theory]
    [MemberData(nameof(Damage))]
    public void ALostOrDamagedConnectionFailsAllRequestsAndNumbersStartAnew(string what, byte[] sent)
    {
        Assert.NotEmpty(what);
        client.Request<SQueryBattle>(new CQueryBattle(), (head, _) => heard.Add($"{head.Errno}"));
        client.Request<SQueryBattle>(new CQueryBattle(), (head, _) => heard.Add($"{head.Errno}"));
        Run(() => requests.Count == 2);
        server.Transport.Socket.Send(sent);
        // Sending an empty array puts nothing on a TCP stream, so the end has to be made by
        // closing.
        if (sent.Length == 0)
        {
            server.Close();
        }

        Run(() => heard.Count == 3);
        // Requests fail in the order they were made, and before the loss is told.
        Assert.Equal(["-1", "-1", "loss"], heard);
        Assert.False(client.Request<SQueryBattle>(new CQueryBattle(), (head, _) => heard.Add("at once")));
        Assert.Equal("at once", heard[^1]);

        // Run waits for exactly one request below, and the two from the first connection would
        // spoil the count.
        requests.Clear();
        Connect();
        client.Request<SQueryBattle>(new CQueryBattle(), null);
        Run(() => requests.Count == 1);
        Assert.Equal(1u, requests[0].Head.RequestId);
    }

    [Fact]
    public void AnUnknownMessageIsPassedOver()
    {
        client.On<SBattleStart>(start => heard.Add($"seed {start.randSeed}"));
        // The length tells where the frame ends, so message 99 can be skipped and the next one
        // read.
        server.Transport.Socket.Send([0, 0, 0, 10, 0, 99, 0, 0, 8, 1]);
        server.Send(new QuarraPacket { Command = new SBattleStart { randSeed = 9 } });
        Run(() => heard.Count == 1);
        Assert.True(client.IsConnected);
    }

    /// <summary>A server that passed them over would never come to an end with who sends nothing else.</summary>
    [Fact]
    public void WhoSendsAServerUnknownMessagesIsSentAway()
    {
        server.MostPackets = 1;
        client.Send(new SBattleStart());
        client.Update(0);
        Run(() => requests.Count == 1);
        Assert.False(server.Closed);
        // The same message as before becomes unknown through the empty registry, and that alone
        // has to close the server's end.
        server.Codec.Registry = new();
        client.Send(new SBattleStart());
        Run(() => server.Closed);
    }

    [Fact]
    public void AHeadThatIsTooLongSpoilsNothingBehindIt()
    {
        client.On<SBattleStart>(start => heard.Add($"seed {start.randSeed}"));
        // The frame has two bytes for the head's length, and 40 000 exceeds the 32 767 of a signed
        // one. Nothing of the failed message may stay behind to be sent, or the client would
        // misread the next.
        Assert.Throws<OverflowException>(() => server.Send(new QuarraPacket { Head = new NetHead { Error = new string('x', 40_000) } }));
        server.Send(new QuarraPacket { Command = new SBattleStart { randSeed = 9 } });
        Run(() => heard.Count == 1);
        Assert.Equal(["seed 9"], heard);
    }

    [Fact]
    public void SilenceEndsTheConnection()
    {
        client.HeartbeatInterval = 3;
        client.DetectAliveTime = 16;
        client.OnConnHeartbeat = () => heard.Add("heartbeat");
        // The server is not updated and sends nothing meanwhile. Heartbeats come at 3, 6, 9, 12
        // and 15, and the 16th second brings the loss.
        for (var i = 0; i < 16; i++)
        {
            client.Update(1);
        }

        Assert.Equal(["heartbeat", "heartbeat", "heartbeat", "heartbeat", "heartbeat", "loss"], heard);
    }

    [Fact]
    public void AFailedConnectionIsReportedDuringAnUpdate()
    {
        var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        var port = ((IPEndPoint)free.LocalEndpoint).Port;
        free.Stop();
        Exception result = null;
        client.Connect("127.0.0.1", port, error => result = error, 60_000);
        // Connect must not call back itself, even if the refusal comes at once; the error is
        // handed over by an Update.
        Assert.Null(result);
        Run(() => result != null);
        Assert.False(client.IsConnected);
    }

    /// <summary>As by a router that takes every call and has nobody behind it.</summary>
    [Fact]
    public void AConnectionThatIsCutAsSoonAsItStandsIsToldOf()
    {
        var told = false;
        var lookUp = Hosts.LookUp;

        // That it gives up the others takes a moment, in which the first one is cut.
        Hosts.LookUp = static (_, _) => Task.FromResult(Enumerable.Repeat(IPAddress.Loopback, 1000).ToArray());
        client.Connect("a-name.test", ((IPEndPoint)listener.LocalEndpoint).Port, _ => told = true, 60_000);
        // LookUp is static and put back as soon as Connect returns, so Connect has to have read it
        // by then.
        Hosts.LookUp = lookUp;
        Cut();
        Run(() =>
        {
            while (listener.Pending())
            {
                Cut();
            }

            return told;
        });

        void Cut()
        {
            using var guest = listener.AcceptSocket();
            // Lingering for 0 seconds makes the close a reset instead of an orderly end.
            guest.LingerState = new LingerOption(true, 0);
        }
    }

    /// <summary>The system drops calls to a port where too many wait, just as they are lost without a line, and repeats its own after 1, 3 and 7 seconds.</summary>
    [Fact]
    public async Task ACallThatWasLostIsRepeatedEachSecond()
    {
        using var port = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        port.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        port.Listen(0);
        var place = (IPEndPoint)port.LocalEndPoint;
        using var crowd = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // Fills the port's queue, so that the next call is dropped until somebody accepts.
        await crowd.ConnectAsync(place);

        var connecting = Hosts.Connect("127.0.0.1", place.Port, default);
        await Task.Delay(3500);
        Assert.False(connecting.IsCompleted);
        port.Accept().Dispose();
        // This wait ends at about 6 s. The system's own repeat would come only at 7, so only a
        // call repeated by Hosts can find the place freed at 3.5 s.
        using var found = await connecting.WaitAsync(TimeSpan.FromSeconds(2.5));
    }

    /// <summary>As where the first of the servers that know names is gone. The next time it takes as long again.</summary>
    [Fact]
    public async Task TheTimeInWhichANameIsLookedUpDoesNotCount()
    {
        var lookUp = Hosts.LookUp;
        Hosts.LookUp = static async (_, stop) =>
        {
            await Task.Delay(1500, stop);
            return [IPAddress.Loopback];
        };
        // The name takes 1.5 s and the limit is 1, so the await below throws if the limit already
        // runs during the lookup.
        var connecting = Hosts.Connect("a-name.test", ((IPEndPoint)listener.LocalEndpoint).Port, default, TimeSpan.FromSeconds(1));
        Hosts.LookUp = lookUp;
        using var found = await connecting;
    }

    /// <summary>A computer's name in the house often has such an address first.</summary>
    [LocalLinkFact]
    public async Task AnAddressThatHoldsInOneNetworkOnlyIsTheLastToBeTried()
    {
        // Listens on all addresses, so either one could be connected and the remote address shows
        // which Hosts preferred.
        using var everywhere = TcpListener.Create(0);
        everywhere.Start();
        var lookUp = Hosts.LookUp;
        Hosts.LookUp = static (_, _) => Task.FromResult<IPAddress[]>([LocalLinkFactAttribute.Own, IPAddress.Loopback]);
        var connecting = Hosts.Connect("a-name.test", ((IPEndPoint)everywhere.LocalEndpoint).Port, default);
        Hosts.LookUp = lookUp;
        using var found = await connecting;
        Assert.Equal(IPAddress.Loopback, ((IPEndPoint)found.RemoteEndPoint).Address);
    }

    void Handler.OnMessage(Channel channel, NetPacket packet) => requests.Add((QuarraPacket)packet);

    void Handler.OnLoss(Channel channel)
    {
    }

    void Handler.OnHeartbeat(Channel channel)
    {
    }

    /// <summary>
    /// The numbers have to agree at both ends, and the frames written by hand rely on them too: 2
    /// is SQueryBattle, 3 is SBattleStart, and 99 is left unknown.
    /// </summary>
    private static void Register(ProtoRegister registry)
    {
        registry.Register<CQueryBattle>(1);
        registry.Register<SQueryBattle>(2);
        registry.Register<SBattleStart>(3);
    }

    private void Connect()
    {
        var connected = false;
        // AcceptSocket below blocks until this call arrives, so Connect may not wait for its own
        // result. An error is thrown from the callback and ends the test inside Run.
        client.Connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port, error => connected = error == null ? true : throw error, 60_000);
        server = new(new TcpTransport(listener.AcceptSocket())) { Handler = this };
        Register(server.Codec.Registry);
        Run(() => connected);
    }

    /// <summary>Updates both ends until it is so.</summary>
    private void Run(Func<bool> done)
    {
        // Each round sleeps at least a millisecond, so it takes a minute or more to fail. The
        // condition is asked once more behind the loop and must still hold then.
        for (var i = 0; i < 60_000 && !done(); i++)
        {
            server.Update(0);
            client.Update(0);
            Thread.Sleep(1);
        }

        Assert.True(done());
    }

    /// <summary>
    /// One tick counts as a second, so a test moves the clock by setting Seconds and nobody has to
    /// wait.
    /// </summary>
    private sealed class FakeTime : TimeProvider
    {
        public int Seconds { get; set; }

        public override long TimestampFrequency => 1;

        public override long GetTimestamp() => Seconds;
    }

    private sealed class LocalLinkFactAttribute : FactAttribute
    {
        public LocalLinkFactAttribute() => Skip = Own == null ? "This computer has no such address." : null;

        public static IPAddress Own { get; } = NetworkInterface.GetAllNetworkInterfaces()
            .SelectMany(static card => card.GetIPProperties().UnicastAddresses).Select(static own => own.Address).FirstOrDefault(static address => address.IsIPv6LinkLocal);
    }
}
