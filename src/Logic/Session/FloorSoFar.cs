using Brindlex.Net;
using CustomEvents;

namespace GameLogic;

/// <summary>
/// All that was played on a floor until its last new room was entered. Floors on which one chooses or explores have too much
/// in them to be written down: whoever goes on with such a run has them played again before he sees anything.
/// </summary>
public class FloorSoFar
{
    /// <summary>The commands, from the one that led to the floor, or from the first of a run that was gone on with at its start; see <see cref="FrameReceiver.ReadNotes"/>.</summary>
    public byte[] frames = [];

    public uint lastFrame;

    /// <summary>Of the battle at the moment when this was written down; whoever comes back stands there only if it is the same once more.</summary>
    public ulong hash;

    /// <summary>Each time the run was gone on with, chance began anew.</summary>
    public List<FreshChance> chances = [];

    /// <summary>The battle every now and then on the way: where the floor goes otherwise, they tell since when.</summary>
    public List<Landmark> landmarks = [];

    /// <summary>What the players had when this was written down. It stays theirs where the way back is lost.</summary>
    public List<PlayerLevelSaveData> players = [];
}

public struct FreshChance
{
    public uint frame;
    public uint seed;
}

public struct Landmark
{
    public uint frame;
    public ulong hash;
}

/// <summary>The way back to where a floor was left.</summary>
public partial class GameManager
{
    /// <summary>Frames that the battle may run between two pictures on its way.</summary>
    private const uint framesAtOnce = 200;

    private const uint landmarkDistance = 100;

    private uint returnsUntil;

    /// <summary>What the battle was like there.</summary>
    private ulong wantedHash;

    private bool hasFoundPlace;

    /// <summary>The landmark at which the battle first stood otherwise; 0 for none.</summary>
    private uint astraySince;

    /// <summary>What was played before the run was left is being played again; it has been counted, saved and told of already.</summary>
    public bool IsReturning => returnsUntil > mFrameNum;

    /// <summary>The battle stands where it was left, and waits for some seconds until all has passed that the view still shows of the way.</summary>
    public bool HasReturned => returnsUntil != 0 && returnsUntil <= mFrameNum;

    /// <summary>Chance that begins anew in a frame to come.</summary>
    internal List<FreshChance> Chances { get; set; } = [];

    /// <summary>Of the floor that is played, as far as it may have to be played again.</summary>
    internal List<Landmark> Landmarks { get; set; } = [];

    internal void ReturnTo(FloorSoFar floor)
    {
        (returnsUntil, wantedHash, hasFoundPlace, astraySince) = (floor.lastFrame, floor.hash, false, 0);
        Landmarks = floor.landmarks;
        BattleData.Instance.isReplay = true;
        IsChaseFrame = true;
        Config.MaxRunFrameCount = framesAtOnce;
    }

    /// <summary>The player has left again on the way.</summary>
    private void GiveUpReturn()
    {
        if (returnsUntil != 0)
        {
            (returnsUntil, isChaseFrame, Config.MaxRunFrameCount) = (0, false, Config.OrginMaxRunFrameCount);
        }
    }

    private void RenewChance()
    {
        foreach (var chance in Chances)
        {
            if (chance.frame == mFrameNum)
            {
                LSRandom.instance = LSRandom.New(chance.seed);
            }
        }
    }

    /// <summary>The run is saved where it was saved before; for those who come back this is the place to compare.</summary>
    private void LookForPlace() => hasFoundPlace |= returnsUntil == mFrameNum && BattleHash.Compute() == wantedHash;

    /// <summary>Writes down where the battle stands, or compares it with what was written down. Between two floors there is nothing to see.</summary>
    private void PassLandmark()
    {
        if (mFrameNum % landmarkDistance != 0 || !IsStartBattle || IsGoingNextFloor || !BattleData.Instance.frameReceiver.TakesNotes)
        {
            return;
        }

        var hash = BattleHash.Compute();
        if (returnsUntil == 0)
        {
            Landmarks.Add(new Landmark { frame = mFrameNum, hash = hash });
            return;
        }

        foreach (var landmark in Landmarks)
        {
            if (astraySince == 0 && landmark.frame == mFrameNum && landmark.hash != hash)
            {
                astraySince = mFrameNum;
            }
        }
    }

    /// <summary>The same commands have led elsewhere. The battle stands still until the host has begun the floor anew.</summary>
    private void LoseWay(string reason)
    {
        Log.Error($"The floor does not go as it went before the run was left, frame {mFrameNum} of {returnsUntil}: {reason}");
        var last = astraySince == 0 ? mFrameNum : astraySince;
        var first = last - Math.Min(last, landmarkDistance);
        Log.Error($"It went otherwise between the frames {first} and {last}. Commands there: {TellCommands(first, last)}");
        GiveUpReturn();
        BattleData.Instance.battleState = BattleState.E_BATTLE_INIT;
        LogicSceneChangeManager.Instance.EventSystemLoadScene.Invoke(default(WayLost));
    }

    private static string TellCommands(uint first, uint last)
    {
        var told = new System.Text.StringBuilder();
        ReadOnlySpan<byte> notes = BattleData.Instance.frameReceiver.ReadNotes();
        var entries = new List<byte[]>();
        while (FrameCodec.TryRead(ref notes, out var frame, entries))
        {
            foreach (var entry in frame >= first && frame <= last ? entries : [])
            {
                uint id = 0;
                _ = entry.Length > 1 ? EncodingUtils.UnpackUInt32(entry, 1, ref id) : 0;
                told.Append($"{frame} {(pto.ERequestTypes)id} {Convert.ToHexString(entry)}; ");
            }
        }

        return told.Length == 0 ? "none" : told.ToString();
    }

    private void EndReturn()
    {
        if (!hasFoundPlace)
        {
            LoseWay("another state");
            return;
        }

        returnsUntil = 0;
        BattleData.Instance.isReplay = false;
        EndChase();
        Services.Statistics.OnFloorStart(LogicSceneChangeManager.Instance.Episode, 0);
        CountPlace();
    }

    /// <summary>The run was written down at the door of this room, which counted only then.</summary>
    private void CountPlace()
    {
        var player = GetLocalPlayer();
        if (player?.Scene is { CurrentState: DungeonRoomState.Cleaned, IsSecretRoom: false })
        {
            Services.Statistics.Count(player, "stat_OneGameRoomExplored", 1);
        }

        if (player?.Scene is { IsQuestionRoom: true })
        {
            Services.Statistics.Count(player, "stat_OneGameQuestionRoomNum", 1);
        }
    }
}
