using pto;

namespace GameLogic;

/// <summary>Feeds the commands of this device straight into the battle: offline play. A replay takes none.</summary>
public class LocalBattleLink : IBattleLink
{
    public bool DisableSendFrame { get; set; }

    public int PingMilliseconds => 0;

    public ulong BattleID { get; set; }

    public void Send(FrameSycCommand command, int localIndex = 0, bool force = false)
    {
        if (!BattleData.Instance.isReplay && (force || !DisableSendFrame))
        {
            GameManager.Instance.AddRaceProtocol((byte)localIndex, BattleProtocolRegister.GetProtocoId(command.GetType()), BattleProtocolRegister.SerializeProtocol(command));
        }
    }
}
