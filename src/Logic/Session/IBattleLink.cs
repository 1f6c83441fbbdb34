using pto;

namespace GameLogic;

/// <summary>Sends a player's commands into the battle: to the local frame queue or to the battle server.</summary>
public interface IBattleLink
{
    /// <summary>While the client catches up it sends nothing.</summary>
    bool DisableSendFrame { get; set; }

    /// <param name="localIndex">Which player of this device gives the command.</param>
    /// <param name="force">Send even while catching up.</param>
    void Send(FrameSycCommand command, int localIndex = 0, bool force = false);

    int PingMilliseconds { get; }

    /// <summary>The battle's number at the server that has fixed its rewards; 0 for one that no server knows.</summary>
    ulong BattleID { get => 0; set { } }
}
