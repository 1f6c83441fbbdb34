/*
 * Notices when the devices of an online battle no longer compute the same thing. Each device
 * reports a random number per frame; AddSyncState files it under its frame and slot in a
 * SyncStatesWarp. Records are judged in list order once two newer ones stand behind them, with
 * currCheckIndex marking the first not yet judged. The first complete record with differing
 * numbers goes to Report, which tells the view and logs the state of rooms and players. After that
 * nothing is reported until Reset.
 */
using System.Linq;
using CustomEvents;

namespace GameLogic;

/// <summary>What every player reported for one frame; 0 means not yet.</summary>
public class SyncStatesWarp(uint frame, int playerCount)
{
    public uint frameNum = frame;
    /// <summary>
    /// Indexed by player slot.
    /// </summary>
    public uint[] randoms = new uint[playerCount];

    /// <summary>
    /// As 0 marks a missing report, this must hold before IsConform says anything about the battle.
    /// </summary>
    public bool IsAllRandomSet => Array.TrueForAll(randoms, number => number != 0);

    public bool IsConform => Array.TrueForAll(randoms, number => number == randoms[0]);
}

/// <summary>Compares the random numbers that the players' devices report, to notice when their battles part.</summary>
public class SyncStateManager
{
    /// <summary>
    /// Once the list exceeds 120 records the oldest 90 go: of 121, 31 stay.
    /// </summary>
    private const int maxLeftNum = 120;
    private const int removeNum = 90;

    private readonly List<SyncStatesWarp> allPlayerSyncStates = [];
    private int currCheckIndex;
    private bool reported;

    public static SyncStateManager Instance => Battle.Current.syncStates;

    public void Reset()
    {
        allPlayerSyncStates.Clear();
        currCheckIndex = 0;
        reported = false;
    }

    public void AddSyncState(int slot, uint frame, uint number)
    {
        // Who comes back hears the reports of before once more: those of what he has lost.
        if (BattleData.Instance.battleMode != BattleMode.E_ONLINE || GameManager.Instance.IsChaseFrame)
        {
            return;
        }

        if (allPlayerSyncStates.Count > maxLeftNum)
        {
            allPlayerSyncStates.RemoveRange(0, removeNum);
            // The places have shifted, so checking starts again at the front; reported keeps a
            // known difference from being told twice.
            currCheckIndex = 0;
        }

        // The record for so old a frame has been removed, and a new one would stand out of order.
        if (allPlayerSyncStates.Count > 0 && frame < allPlayerSyncStates[0].frameNum)
        {
            return;
        }

        if (Find(frame) is not { } record)
        {
            record = new SyncStatesWarp(frame, BattleData.playCount);
            allPlayerSyncStates.Add(record);
        }

        record.randoms[slot] = number;

        // The two newest may still miss reports.
        for (; currCheckIndex < allPlayerSyncStates.Count - 2; currCheckIndex++)
        {
            var state = allPlayerSyncStates[currCheckIndex];
            // The index moves on in any case: [5,5,8] is reported, while [5,0,8] still lacks a
            // number and is passed over without a verdict.
            if (state.IsAllRandomSet && !state.IsConform && !reported)
            {
                reported = true;
                Report(state);
            }
        }
    }

    /// <summary>Among those that have not been looked at yet: who reports later than that begins a record of his own.</summary>
    private SyncStatesWarp Find(uint frame)
    {
        // Starting at currCheckIndex leaves out judged records; the index never exceeds Count,
        // which FindIndex requires.
        var place = allPlayerSyncStates.FindIndex(currCheckIndex, state => state.frameNum == frame);
        return place < 0 ? null : allPlayerSyncStates[place];
    }

    private static void Report(SyncStatesWarp state)
    {
        var own = GameManager.Instance.GetLocalPlayer()?.PlayerIndex ?? 0;
        OVEvent.ViewLayerEvent.Invoke(new Unsync
        {
            statesWarp = state,
            needDisconnect = Array.FindAll(state.randoms, number => number == state.randoms[own]).Length == 1,
        });
        Log.Error($"frame not sync, frame num {state.frameNum} randNum {string.Join(' ', state.randoms)}");
        // Players often share a room, so Distinct logs each room's checksum once.
        foreach (var room in GameManager.Instance.allPlayers.ConvertAll(static player => player.Scene).Distinct())
        {
            Log.Error($"frame {GameManager.Instance.GetFrameNum()} {room?.nameKey} {room?.PhysicsWorld?.GetChecksum()}");
        }

        SyncBinFile.CloseBin(true);
        foreach (var player in GameManager.Instance.allPlayers)
        {
            Log.Error(System.Text.Encoding.UTF8.GetString(ContentSerializer.Write(player.Save())));
        }

        foreach (var player in GameManager.Instance.allPlayers)
        {
            var attr = player.Attr;
            Log.Error($"Player {player.PlayerIndex} : HP:{attr.Hp},MaxHP:{attr.ClampMaxHp},Shield:{attr.Shield},MaxShield:{attr.ClampMaxShield},"
                + $"Vitality:{attr.Vitality},MaxVitality:{attr.ClampMaxVitality},Bomb:{attr.Bomb},MaxBomb:{attr.ClampMaxBomb},Energy:{attr.Energy},Coin:{attr.Coins}");
        }
    }
}
