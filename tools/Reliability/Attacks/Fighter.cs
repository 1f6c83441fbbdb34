using System;
using System.Collections.Generic;
using System.Threading;
using Brindlex;
using MarlowNet;
using pto;

/// <summary>A device in a battle, without the game.</summary>
internal sealed class Fighter : IDisposable
{
    private readonly OvNetNetwork network = new();
    private readonly Queue<NetCommand> heard = [];
    private readonly int port;
    private uint frames;

    public Fighter(Place server)
    {
        port = server.UdpPort;
        network.Codec.Registry = BattleNet.Messages;
        network.OnCommand = (_, message) => heard.Enqueue(message);
    }

    public bool IsConnected => network.IsConnected;

    /// <returns>Null when the server does not answer.</returns>
    public JoinBattleResult? Join(BattleInfo battle, uint seat, bool again = false)
    {
        network.Connect("127.0.0.1", port);
        network.Send(new CJoinBattle { battleId = battle.battle_id, battleToken = battle.battle_token, playerIndex = seat, connectType = again ? ConnectType.E_RECONNECT_OUT_OF_BATTLE : ConnectType.E_FRIST_CONNECT });
        JoinBattleResult? result = null;
        for (var i = 0; i < 300 && result == null; i++)
        {
            Thread.Sleep(10);
            Update();
            while (heard.TryDequeue(out var message))
            {
                result = (message as SJoinBattle)?.result ?? result;
            }
        }

        return result;
    }

    /// <summary>Looks what has come, and confirms it.</summary>
    public bool HasNewFrames()
    {
        Update();
        var before = frames;
        while (heard.TryDequeue(out var message))
        {
            frames += message is SFrameData ? 1u : 0;
        }

        if (frames > before)
        {
            network.Send(new CACKFrame { ackFrame = frames });
        }

        return frames > before;
    }

    public void Send(NetCommand message) => network.Send(message);

    public void Update() => network.Update(0.01f);

    public void Dispose() => network.Close();
}
