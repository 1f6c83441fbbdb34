using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using Common;
using MarlowNet;
using pto;

namespace Gravenmoor.Servers;

/// <summary>One battle: gathers the commands of its players into numbered frames and sends them to all.</summary>
public sealed class BattleRoom
{
    public const int MostPlayers = GameLogic.GameManager.MAX_PLAYER_COUNT;

    private const int longestCommand = 32 << 10;

    /// <summary>Frames of which the log says that devices differ. They do from there on, and who wants to could fill a disk with it.</summary>
    private const int mostTold = 10;

    // Milliseconds.
    private const long startPatience = 20_000;
    private const long emptyPatience = GameLogic.Config.OfflineGameOverTime;
    private const long rejoinPatience = GameLogic.Config.DisconnectedKickTime;

    private BattlePlayer[] players;
    private StateCheck states;
    private readonly FrameLog frames = new();
    private readonly List<byte[]> entries = [];
    private readonly uint seed = (uint)Random.Shared.Next(1, int.MaxValue);
    private readonly Supply.Share held;

    /// <summary>Since when somebody has been here, who waits for the others.</summary>
    private long joined;
    private long lastSeen;

    /// <summary>Other battles need the memory. Found out on any thread.</summary>
    private volatile bool mustEnd;

    /// <param name="memory">For its frames.</param>
    public BattleRoom(ulong id, int playerCount, IPAddress maker, Supply memory, long now)
    {
        Maker = maker;
        held = memory.Take(maker ?? IPAddress.Loopback, id.ToString(), 0, () => mustEnd = true);
        Id = id;
        players = [.. Enumerable.Range(0, playerCount).Select(static index => new BattlePlayer((byte)index))];
        states = new StateCheck(playerCount);
        lastSeen = now;
    }

    public ulong Id { get; }

    /// <summary>The address of who had it made.</summary>
    public IPAddress Maker { get; }

    /// <summary>Somebody has come to it.</summary>
    public bool WasJoined { get; private set; }

    /// <summary>Members of a lobby were told of it, and of no other one since: for each there is an account.</summary>
    public bool IsOfLobby => Array.Exists(players, static player => player.User != null);

    /// <summary>By an account, or by who runs the server.</summary>
    public bool IsKnown => IsOfLobby || Maker == null;

    /// <summary>Several play in it.</summary>
    public bool IsShared => players.Count(static player => player.Channel != null) > 1;

    public bool IsStarted { get; private set; }

    /// <summary>Nobody comes back to it any more.</summary>
    public bool IsOver(long now) => mustEnd || frames.IsFull
        || Array.TrueForAll(players, static player => player.HasGone && player.Channel == null)
        || (now - lastSeen > emptyPatience && players.All(static player => player.Channel == null));

    public bool IsTooLateFor(uint player, long now) =>
        player < players.Length && IsStarted && (players[player].HasGone || (players[player].Channel == null && now - players[player].Left > rejoinPatience));

    /// <summary>Somebody is here, and the player may come back to him.</summary>
    public bool Awaits(string user, long now) =>
        Array.Exists(players, static player => player.Channel != null) && Array.Exists(players, player => player.User == user && !IsTooLateFor(player.Index, now));

    /// <summary>Whoever knows it may take the seat, and come back to it. The first one's is told to who has the battle made.</summary>
    public string TokenOf(int seat) => players[seat].Token;

    /// <summary>The token of a seat for a player; null when it is another's, or when he has one.</summary>
    public string Seat(int seat, string user)
    {
        if (seat >= players.Length || Array.Exists(players, player => player.Index != seat && player.User == user) || (players[seat].User ??= user) != user)
        {
            return null;
        }

        return players[seat].Token;
    }

    /// <summary>The player has a seat in another battle now.</summary>
    public void Forget(string user)
    {
        if (Array.Find(players, player => player.User == user) is { } player)
        {
            player.User = null;
        }
    }

    /// <summary>Who takes part is certain now: nobody waits for seats that stay empty.</summary>
    public void KeepSeats(int count)
    {
        if (!WasJoined && count < players.Length)
        {
            players = players[..count];
            states = new StateCheck(count);
        }
    }

    /// <param name="past">Pays for the frames that he has missed.</param>
    public JoinBattleResult Join(Channel channel, CJoinBattle request, long now, Budget past = null)
    {
        if (request.playerIndex >= players.Length || request.battleToken != players[request.playerIndex].Token || request.reconnectFrame > frames.Newest)
        {
            return JoinBattleResult.E_INVALID_ARGS;
        }

        var player = players[request.playerIndex];
        if (IsTooLateFor(request.playerIndex, now))
        {
            return JoinBattleResult.E_Rejoin_Timeout;
        }

        // The old connection of someone who comes back may not have noticed yet that it is dead.
        var old = player.Channel;
        if (old != null && request.connectType == ConnectType.E_FRIST_CONNECT)
        {
            return JoinBattleResult.E_INVALID_ARGS;
        }

        old?.Close();
        player.Enter(channel, request.reconnectFrame, past);
        joined = WasJoined ? joined : now;
        WasJoined = true;
        lastSeen = now;
        Log.Info($"battle {Id}: player {player.Index} joins at frame {request.reconnectFrame} of {frames.Newest}");
        return JoinBattleResult.E_SUCCESS;
    }

    /// <summary>After the answer to the join: a running battle goes on for the player.</summary>
    public void Welcome(int player)
    {
        if (IsStarted)
        {
            players[player].Send(new SBattleStart { randSeed = seed });
            TellStatus(player, false);
        }
    }

    public void Leave(int player, long now)
    {
        players[player].Leave(now);
        lastSeen = now;
        Log.Info($"battle {Id}: player {player} left at frame {frames.Newest}");
        if (IsStarted)
        {
            TellStatus(player, true);
        }

        if (Array.TrueForAll(players, static player => player.Channel == null))
        {
            Log.Info($"battle {Id}: nobody is left; {states.Compared} frames were compared, {states.Different} differed");
        }
    }

    /// <summary>A player goes home and does not come back.</summary>
    public void GiveUp(int player)
    {
        if (IsStarted && !players[player].HasGone)
        {
            players[player].HasGone = true;
            entries.Add(Entry((byte)player, (uint)ERequestTypes.ECBattleEnd, []));
        }
    }

    /// <summary>A message of a player who has joined; false when the connection is to end.</summary>
    public bool Receive(int player, NetCommand message, long now)
    {
        switch (message)
        {
            case CACKFrame { ackFrame: var frame }:
                players[player].Confirm(frame, frames.Newest, now);
                return true;
            case CFrameSyncWarpperCmd command:
                return AddCommand(players[player], command);
            case CSyncState state:
                Compare(player, state.frame, state.randNum);
                return true;
            case CLoadingProgress { progress: var progress }:
                if (!IsStarted)
                {
                    SendToAll(new SLoadingProgress { playerIndex = (uint)player, progress = progress });
                }

                return true;
            // Who ends his game says so himself: the connection goes, and his place waits for him.
            case SNotifyPlayerStatusChangedCmd:
            default:
                return false;
        }
    }

    /// <summary>Makes the next frame, when the battle runs.</summary>
    public void Step(long now)
    {
        if (!IsStarted)
        {
            TryStart(now);
            return;
        }

        foreach (var player in players)
        {
            player.TakeCommands(entries);
        }

        frames.Add(entries);
        entries.Clear();
        if (frames.Held != held.Size)
        {
            held.Grow(frames.Held - held.Size);
        }

        foreach (var player in players)
        {
            player.SendFrames(frames, now);
        }
    }

    public void Close()
    {
        Log.Info($"battle {Id} is over");
        held.Dispose();
        foreach (var player in players)
        {
            player.Channel?.Close();
        }
    }

    /// <summary>Starts when all are there. Those who keep the others waiting for too long join later.</summary>
    private void TryStart(long now)
    {
        var missing = players.Where(static player => player.Channel == null).ToArray();
        if (missing.Length == players.Length || (missing.Length > 0 && now - joined < startPatience))
        {
            return;
        }

        Log.Info($"battle {Id} starts with {players.Length - missing.Length} of {players.Length} players");
        IsStarted = true;
        SendToAll(new SBattleStart { randSeed = seed });
        foreach (var player in missing)
        {
            player.Leave(now);
            TellStatus(player.Index, true);
        }
    }

    private bool AddCommand(BattlePlayer player, CFrameSyncWarpperCmd command)
    {
        var kind = (ERequestTypes)command.pid;
        var body = command.data ?? [];
        if (!BattleProtocolRegister.IsSyncProtocol((int)command.pid)
            || kind is ERequestTypes.ECFrameSyncWarpperCmd or ERequestTypes.ESNotifyPlayerStatusChangedCmd
            || body.Length > longestCommand || !player.MaySend(body.Length))
        {
            return false;
        }

        if (kind == ERequestTypes.ECFrameSyncState && BattleProtocolRegister.DeserializeProtocol((int)command.pid, body, 0) is CFrameSyncState state)
        {
            Compare(player.Index, state.frame, state.randNum);
        }

        player.Commands.Add(Entry(player.Index, command.pid, body));
        return true;
    }

    private static byte[] Entry(byte player, uint pid, byte[] body)
    {
        var size = EncodingUtils.GetPackedSize(pid);
        var entry = new byte[1 + size + body.Length];
        entry[0] = player;
        EncodingUtils.PackUInt32(pid, entry, 1);
        body.CopyTo(entry, 1 + size);
        return entry;
    }

    private void Compare(int player, uint frame, uint number)
    {
        if (states.Add(player, frame, number) is { Length: > 0 } apart)
        {
            if (states.Different <= mostTold)
            {
                Log.Warning($"battle {Id}: in frame {frame} the devices of players {string.Join(", ", apart)} differ from the others");
            }

            SendToAll(new SUnsync { frame = frame, playerIndex = apart });
        }
    }

    private void TellStatus(int player, bool offline) => entries.Add(Entry(
        (byte)player,
        (uint)ERequestTypes.ESNotifyPlayerStatusChangedCmd,
        BattleProtocolRegister.SerializeProtocol(new SNotifyPlayerStatusChangedCmd { playerIndex = (uint)player, is_offline = offline })));

    private void SendToAll(ICommand message)
    {
        foreach (var player in players)
        {
            player.Send(message);
        }
    }
}
