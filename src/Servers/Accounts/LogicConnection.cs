using System;
using System.Collections.Generic;
using System.Globalization;
using System.Net.Sockets;
using System.Threading.Tasks;
using Brindlex;
using Common;
using MarlowNet;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>A client's connection to the logic server. Nobody acts for a player but who has logged in as him.</summary>
internal sealed class LogicConnection : Handler
{
    /// <summary>Clients send a sign of life every 15 seconds.</summary>
    private const float longestSilence = 60;

    /// <summary>Seconds. They give up a server that they have not heard for 16, so a late answer must not be all that they hear.</summary>
    private const float signInterval = 8;

    /// <summary>Seconds in which a client reads that its player has logged in elsewhere.</summary>
    private const float farewell = 2;

    /// <summary>Clients of another one are sent away.</summary>
    private static readonly string version = new GameServerConfig().serverVersion;

    private static readonly ProtoRegister messages = new();

    private readonly LogicServer server;
    private readonly NetChannel<TcpTransport, QuarraCodec> channel;
    private readonly Connections.Seat seat;

    /// <summary>What has come and is not whole yet, and what he has not read.</summary>
    private readonly Supply.Share held;
    private readonly SocketAsyncEventArgs ear = new();
    private volatile bool isListening;

    /// <summary>He waits for his turn.</summary>
    private volatile bool waits;

    /// <summary>Seconds that are left to him, once somebody else has his login.</summary>
    private float left = float.PositiveInfinity;

    static LogicConnection() => ServiceNetwork.Register(messages);

    public LogicConnection(LogicServer server, Socket socket, Connections.Seat seat)
    {
        (this.server, this.seat) = (server, seat);
        Caller = server.Callers.OfStranger(seat.Address);
        held = server.Callers.Memory.Take(seat.Address, null, 0, seat.Dispose);

        // One request each turn: others wait for no more than that.
        channel = new NetChannel<TcpTransport, QuarraCodec>(new TcpTransport(socket)) { Handler = this, HeartbeatInterval = signInterval, DetectAliveTime = longestSilence, MostPackets = 1 };
        channel.Codec.MostBytes = Limits.LongestRequestOfStranger;
        channel.Codec.Registry = messages;
        ear.SetBuffer(Memory<byte>.Empty);
        ear.Completed += (_, _) => Hear();
    }

    /// <summary>0 until the login.</summary>
    public ulong Player { get; private set; }

    /// <summary>Who pays for what is done here.</summary>
    public Budget Caller { get; private set; }

    /// <summary>He has had no turn yet.</summary>
    public bool IsNew { get; set; } = true;

    /// <summary>He has said more than his turn allowed, or does not read as fast as he is answered.</summary>
    public bool IsBusy => channel.HasMore || channel.HasUnsent;

    public bool IsClosed => channel.Closed;

    /// <summary>Has the server woken when there is something to do for the client. Who has had more than his share is heard later.</summary>
    public void Listen()
    {
        if (IsClosed)
        {
            return;
        }

        if (Caller.Wait is { Ticks: > 0 } wait)
        {
            waits = true;
            _ = Task.Delay(wait).ContinueWith(_ => server.Wake(this), TaskScheduler.Default);
        }
        else if (IsBusy)
        {
            Wake();
        }
        else if (!isListening && channel.Transport.Socket is { } socket)
        {
            // For the first byte, without taking it.
            isListening = true;
            if (!socket.ReceiveAsync(ear))
            {
                Hear();
            }
        }
    }

    /// <summary>There is something, or the connection is gone: the next turn finds out.</summary>
    private void Hear()
    {
        isListening = false;
        Wake();
    }

    private void Wake()
    {
        if (!waits)
        {
            waits = true;
            server.Wake(this);
        }
    }

    /// <summary>Of who has nothing to say.</summary>
    public void CountSilence(float elapsed)
    {
        left -= elapsed;
        if (seat.IsLeft || left < 0)
        {
            channel.Close();
        }
        else if (!waits)
        {
            Update(elapsed);
        }
    }

    public void Update(float elapsed)
    {
        waits = false;
        try
        {
            channel.Update(elapsed);
            if (channel.Held != held.Size)
            {
                held.Grow(channel.Held - held.Size);
            }
        }
        catch (Exception e)
        {
            Log.Exception(e);
            channel.Close();
        }
    }

    public void Close() => channel.Close();

    void Handler.OnMessage(Channel _, NetPacket packet)
    {
        if (packet is not QuarraPacket { Head: { } head, Command: IRequest request })
        {
            return;
        }

        var answer = request is PlayerRequestLogin login ? Login(login, head)
            : IsAllowed(head) ? server.Accounts.Answer(Player, request, head.Metadata.GetValueOrDefault(RequestNumber.Meta))
            : SendAway(head);
        var reply = new NetHead { RequestId = head.RequestId, Errno = (int)answer.Code };
        if (answer.Error.Length > 0)
        {
            reply.Error = answer.Error;
        }

        Send(new QuarraPacket { Head = reply, Command = answer.Reply });
        Push(answer.Pushes);
    }

    void Handler.OnLoss(Channel _)
    {
        seat.Dispose();
        held.Dispose();
        if (Player != 0)
        {
            Log.Info($"player {Player} leaves; he has had {Caller.Spent:0.00} s of the servers' time");
            server.Accounts.Leave(Player);
        }
    }

    void Handler.OnHeartbeat(Channel _) => Send(new QuarraPacket());

    private void Send(QuarraPacket packet)
    {
        var before = channel.Held;
        channel.Send(packet);
        Caller.SpendSent(channel.Held - before);
    }

    private void Push(IEnumerable<ICallback> messages)
    {
        foreach (var message in messages)
        {
            Send(new QuarraPacket { Head = new NetHead(), Command = message });
        }
    }

    private Answer Login(PlayerRequestLogin request, NetHead head)
    {
        var player = server.Players.Redeem(request.token);
        if (server.InMaintenance && !server.Battles.Awaits(player.ToString()))
        {
            return new Answer(E_Code.E_ServerInMaintenance, "nobody is let in now", null, []);
        }

        if (request.serverVersion != version)
        {
            return new Answer(E_Code.E_Update_Client, $"version {version} is needed", null, []);
        }

        if (player == 0 || !head.Metadata.TryGetValue("session", out var session) || !Guid.TryParse(session, out _))
        {
            return new Answer(E_Code.E_AuthFailed, "unknown token", null, []);
        }

        if (server.Find(player) is { } other && other != this)
        {
            (other.Player, other.left) = (0, farewell);
            other.Push([new CallbackKickOut()]);
            other.Wake();
        }

        Know(player);
        server.Sessions[player] = session;
        var reply = new CallbackLogin
        {
            newPlayer = server.Accounts.Admit(player),
            url = server.Services.Address,
            appid = ServiceKey.AppId,
            token = server.Accounts.Services.Key.Issue(player.ToString()),
        };
        return new Answer(E_Code.E_Ok, "", reply, []);
    }

    private void Know(ulong player)
    {
        Player = player;
        Caller = server.Callers.OfPlayer(player.ToString(), seat.Address);
        seat.Hear(player.ToString());
        held.Use(player.ToString());
        channel.Codec.MostBytes = Limits.LongestRequest;
    }

    /// <summary>After a loss a client goes on in its login: the login's name is enough.</summary>
    private bool IsAllowed(NetHead head)
    {
        if (!TryReadLogin(head, out var player, out var session) || server.Sessions.GetValueOrDefault(player) != session || server.Closed.Has(player.ToString()))
        {
            return false;
        }

        if (Player == 0)
        {
            server.Find(player)?.Close();
            Know(player);
        }

        return Player == player;
    }

    private Answer SendAway(NetHead head)
    {
        if (TryReadLogin(head, out var player, out var session) && server.Sessions.GetValueOrDefault(player, session) != session && server.Find(player) != null)
        {
            // The device slept while he logged in on another one. It would log in anew, and send away the one where he plays.
            Push([new CallbackKickOut()]);
        }

        return new Answer(E_Code.E_Unauthorized, "log in first", null, []);
    }

    private static bool TryReadLogin(NetHead head, out ulong player, out string session)
    {
        session = head.Metadata.GetValueOrDefault("session");
        return ulong.TryParse(head.Metadata.GetValueOrDefault("player"), CultureInfo.InvariantCulture, out player) && session != null;
    }
}
