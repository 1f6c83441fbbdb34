using System.Diagnostics;
using System.Threading;
using Brindlex;
using Common;
using GameLogic;
using pto;

namespace Gravenmoor.Headless;

/// <summary>Takes part in a battle whose frames come from a battle server.</summary>
internal sealed class OnlineRun
{
    /// <summary>Seconds without a frame after which the battle will not go on.</summary>
    private const double patience = 60;

    private readonly uint cut;
    private readonly uint leave;
    private readonly uint differ;
    private long last = Stopwatch.GetTimestamp();
    private long progress = Stopwatch.GetTimestamp();
    private uint frame;
    private bool isCut;

    /// <param name="ticket">Nothing for the battle that the player's files know.</param>
    public OnlineRun(BattleTicket ticket, CStartBattleData own, uint cut, uint leave, uint differ)
    {
        (this.cut, this.leave, this.differ) = (cut, leave, differ);
        OnlineBattle.Instance.OwnStartData = () => own;
        OnlineBattle.Instance.InitNet();
        var connector = NetConnectorManager.Instance.NetConnectorBattle;
        if (ticket == null)
        {
            if (!connector.GetGamePlayingState())
            {
                throw new CommandLineMistake("There is no battle to go back to.");
            }

            connector.Reconnect();
        }
        else
        {
            connector.JoinBattle(ticket.Battle, ticket.Player, ticket.Players);
        }
    }

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    public bool IsStuck => Stopwatch.GetElapsedTime(progress).TotalSeconds > patience;

    /// <summary>Serves the connection; true when a new frame has been run since the last call.</summary>
    public bool Step()
    {
        // One frame a call, so that the last one is met exactly.
        Config.MaxRunFrameCount = 1;
        var passed = (float)Stopwatch.GetElapsedTime(last).TotalSeconds;
        last = Stopwatch.GetTimestamp();
        OnlineBattle.Instance.Update(passed);
        if (cut > 0 && !isCut && Game.GetFrameNum() >= cut)
        {
            isCut = true;
            BattleNet.Instance.Disconnect();
            BattleNet.Instance.OnDisconnectCallback();
        }

        if (leave > 0 && !isCut && Game.GetFrameNum() >= leave)
        {
            isCut = true;
            BattleNet.Instance.Send(new CBattleEnd());
        }

        if (differ > 0 && Game.GetFrameNum() == differ && frame != differ)
        {
            var hurt = Game.allPlayers[0].Attr;
            var hp = hurt.Hp - 1;

            // As if the frame had computed it: the call trace shows it.
            SyncBinFile.Pause(false);
            hurt.SetHp(hp, false);
            SyncBinFile.Pause(true);
        }

        if (Game.GetFrameNum() == frame)
        {
            Thread.Sleep(BattleData.Instance.frameReceiver == null ? 10 : 1);
            return false;
        }

        frame = Game.GetFrameNum();
        progress = last;
        return true;
    }
}
