using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Brindlex;
using MarlowNet;
using pto;

/// <summary>A device in a battle that sends as fast as the server takes it.</summary>
internal sealed class Flood : IDisposable
{
    private readonly NetChannel<KcpTransport, OvNetCodec> channel = new();

    public Flood(Place server, BattleInfo battle, uint seat)
    {
        channel.Codec.Registry = BattleNet.Messages;
        channel.Connect($"udp://127.0.0.1:{server.UdpPort}");
        channel.Send(new OvNetPacket());
        Send([new CJoinBattle { battleId = battle.battle_id, battleToken = battle.battle_token, playerIndex = seat, connectType = ConnectType.E_RECONNECT_OUT_OF_BATTLE }]);
    }

    /// <summary>A few at a time: a server whose window is full says only with its next frame that there is room again.</summary>
    public void Send(IEnumerable<NetCommand> messages)
    {
        foreach (var few in messages.Chunk(2))
        {
            Array.ForEach(few, message => channel.Send(new OvNetPacket { Command = message }));
            for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalMilliseconds < 0.3 || (channel.HasUnsent && clock.ElapsedMilliseconds < 50 && !channel.Closed);)
            {
                channel.Update(0);
            }
        }
    }

    public void Update() => channel.Update(0);

    public void Dispose() => channel.Close();
}
