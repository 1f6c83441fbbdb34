using System.Net;
using MarlowNet;

namespace Gravenmoor.Servers;

/// <summary>A device that has shown where it is.</summary>
internal sealed class Peer(KcpTransport transport)
{
    /// <summary>Messages between two looks at the others, before he is in a battle and in it.</summary>
    private const int mostQuestions = 1;
    private const int mostMessages = 10;

    public KcpTransport Transport { get; } = transport;

    public uint Conversation { get; } = transport.Conversation;

    public NetChannel<KcpTransport, OvNetCodec> Channel { get; } = new(transport) { MostPackets = mostQuestions };

    public IPAddress Address { get; init; }

    /// <summary>Something has come from him that nobody has read yet.</summary>
    public bool HasSent { get; set; }

    /// <summary>Who pays for what is done for him: his address, and he himself in a battle.</summary>
    public Budget Caller { get; set; }

    public long LastHeard { get; set; }

    /// <summary>What waits for him and from him.</summary>
    public Supply.Share Memory { get; set; }

    /// <summary>Others need the memory. Found out on any thread.</summary>
    public volatile bool HoldsMost;

    /// <summary>The battle that he has joined, if any.</summary>
    public BattleRoom Battle { get; private set; }

    public int Player { get; private set; }

    public void Enter(BattleRoom battle, int player) =>
        (Battle, Player, Caller, Channel.MostPackets) = (battle, player, Callers.NewFighter(), mostMessages);

    public void Leave(long now)
    {
        Battle?.Leave(Player, now);
        Battle = null;
    }
}
