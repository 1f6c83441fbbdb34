using Brindlex.Net;
using CustomEvents;
using pto;

namespace GameLogic;

/// <summary>The frame loop: takes frames from the receiver, hands their commands out and steps the simulation.</summary>
public partial class GameManager
{
    /// <summary>Seconds without a backlog after which catching up ends.</summary>
    private const float chaseCalmTime = 3;

    private readonly byte[] packedId = new byte[5];
    private uint mFrameNum;
    private bool mNeedSendSyncInfo;
    private uint mSyncFrame;
    private float chaseDelayTime;
    private bool isChaseFrame;

    /// <summary>The newest frame when the catching up began.</summary>
    private uint chasedFrom;

    /// <summary>Elapsed time below a whole millisecond, kept for the next call.</summary>
    private float restMilliseconds;

    /// <summary>Drawn at the end of every logic frame; differs as soon as two clients do.</summary>
    public uint currFrameRandomValue { get; private set; }

    /// <summary>The loop passes frames over until the players leave the floor before the checkpoint.</summary>
    public bool WaitForGoNextFloorProtocol { get; private set; }

    public bool IsChaseFrame
    {
        get => isChaseFrame;
        set
        {
            (isChaseFrame, chasedFrom) = (value, mFrameNum);
            chaseDelayTime = value ? chaseCalmTime : chaseDelayTime;
        }
    }

    /// <summary>More frames wait than one picture works off, as after seconds without a line.</summary>
    public bool IsBehind { get; private set; }

    public uint GetFrameNum() => mFrameNum;

    /// <summary>How much of the time until the next frame has passed, for pictures between two frames.</summary>
    public float NextFrameShare => (BattleData.Instance.frameReceiver?.NextFrameShare ?? 1) + restMilliseconds * Config.FrameRate / 1000;

    /// <summary>No time is left over for the next battle either: its commands would come a frame earlier.</summary>
    public void ResetFrameNumToZero() => (mFrameNum, restMilliseconds, IsBehind) = (0, 0, false);

    public void SetWaitForGoNextFloorProtocol(bool value) => WaitForGoNextFloorProtocol = value;

    public void ResetFrameNum(uint frameNum)
    {
        // Whoever comes in later has waited for nobody yet.
        mFrameNum = resetFrameNum = chasedFrom = frameNum;
        GiveUpReturn();
        WaitForGoNextFloorProtocol = LogicSceneChangeManager.Instance.localChaseCheckPoint != null && frameNum != 0;
        IsGoingNextFloor = false;
        Log.Info($"ResetFrameNum {frameNum} WaitForGoNextFloorProtocol {WaitForGoNextFloorProtocol}");
    }

    /// <summary>Runs the logic frames that are ready, once per rendered frame.</summary>
    public void Update(float deltaTime)
    {
        IsBehind = false;
        var receiver = BattleData.Instance.frameReceiver;
        if (BattleData.Instance.battleState != BattleState.E_BATTLE || receiver == null)
        {
            return;
        }

        if (HasReturned)
        {
            if ((chaseDelayTime -= deltaTime) <= 0)
            {
                EndReturn();
            }

            return;
        }

        restMilliseconds += MathF.Max(deltaTime, 0) * 1000;
        var whole = (uint)restMilliseconds;
        restMilliseconds -= whole;
        receiver.Update(whole);
        var left = receiver.GetLeftFrameCount();
        CatchUp(left, deltaTime);
        IsBehind = left > Config.MaxRunFrameCount;
        for (var run = Math.Min(left, (int)Config.MaxRunFrameCount); run > 0; run--)
        {
            if (!TryRunFrame(receiver) || HasReturned)
            {
                return;
            }
        }
    }

    public int OnReceiveFrameData(byte[] frameData) => BattleData.Instance.frameReceiver?.UnpackServerFrame(frameData, 0, frameData.Length) ?? 0;

    /// <summary>Queues a command made on this device for the next frame.</summary>
    public void AddRaceProtocol(byte playIndex, int protocolId, ReadOnlySpan<byte> protocolData)
    {
        var size = EncodingUtils.PackUInt32((uint)protocolId, packedId, 0);
        var entry = new byte[1 + size + protocolData.Length];
        entry[0] = playIndex;
        packedId.AsSpan(0, size).CopyTo(entry.AsSpan(1));
        protocolData.CopyTo(entry.AsSpan(1 + size));
        BattleData.Instance.frameReceiver?.AddProtocol(entry);
    }

    public void ProcessProtocol(byte playerIndex, int protocolId, byte[] protocolBuffer, int offset)
    {
        var command = BattleProtocolRegister.DeserializeProtocol(protocolId, protocolBuffer, offset);
        if (command == null)
        {
            return;
        }

        var slot = BattleData.Instance.GetPlayerIndexFormProtocolPlayerIndex(playerIndex);
        if (slot == -1)
        {
            Log.Warning($"recive a kicked player protocol, playerIndex {playerIndex} protocolId {protocolId}");
            return;
        }

        CommandInvoker?.Invoke(protocolId, slot, command);
    }

    private void CatchUp(int left, float deltaTime)
    {
        if (!isChaseFrame || IsReturning)
        {
            return;
        }

        // A lost datagram brings more than the usual few at once. What one picture works off is no backlog.
        // On a slow line it takes a while until the first frames come.
        if (left >= Config.MaxRunFrameCount || mFrameNum == chasedFrom)
        {
            chaseDelayTime = chaseCalmTime;
        }
        else if (chaseDelayTime > 0)
        {
            chaseDelayTime -= deltaTime;
        }
        else
        {
            EndChase();
        }
    }

    private void EndChase()
    {
        Log.Info("chaseFrame done");
        isChaseFrame = false;
        Services.BattleLink.DisableSendFrame = false;
        Config.MaxRunFrameCount = Config.OrginMaxRunFrameCount;
        LogicSceneChangeManager.Instance.EventSystemLoadScene.Invoke(default(ChaseFrameDone));

        // Behind all that the view is still to hear of the way.
        OVEvent.ViewLayerEvent.Invoke(default(ChaseFrameDone));
    }

    /// <summary>On the way back a failure costs the floor, not the run.</summary>
    private bool TryRunFrame(FrameReceiver receiver)
    {
        // The trace is of frames alone.
        SyncBinFile.Pause(false);
        try
        {
            return RunFrame(receiver);
        }
        catch (Exception e) when (returnsUntil != 0)
        {
            LoseWay(e.ToString());
            return false;
        }
        finally
        {
            SyncBinFile.Pause(true);
        }
    }

    /// <summary>False while the loop passes frames over: one a call, so that a long way does not stall the picture.</summary>
    private bool RunFrame(FrameReceiver receiver)
    {
        SyncBinFile.WriteFrameNum(++mFrameNum, currFrameRandomValue);
        if (mFrameNum == 1 && !WaitForGoNextFloorProtocol)
        {
            PreStartBattle();
        }

        RenewChance();
        foreach (var entry in receiver.GetNextFrameData() ?? [])
        {
            ProcessEntry(entry);
        }

        if (WaitForGoNextFloorProtocol)
        {
            return false;
        }

        DungeonUnitManager.Start();
        FixedUpdate(Config.FrameIntervalSingle);
        PassLandmark();
        return true;
    }

    /// <summary>An entry: the player's number, the packed id of the command, its body.</summary>
    private void ProcessEntry(byte[] entry)
    {
        uint id = 0;
        var size = entry.Length < 2 ? 0 : EncodingUtils.UnpackUInt32(entry, 1, ref id);
        if (size == 0)
        {
            return;
        }

        SyncBinFile.WriteCommand(entry[0], id);
        if (WaitForGoNextFloorProtocol)
        {
            LookForCheckPoint(entry, (int)id, size + 1);
        }
        else if (!IsGoingNextFloor || IsAllowedBetweenFloors((ERequestTypes)id))
        {
            ProcessProtocol(entry[0], (int)id, entry, size + 1);
        }

        if ((ERequestTypes)id is not (ERequestTypes.ECFrameSyncState or ERequestTypes.ECNotifyPing)
            && BattleData.Instance.GetPlayerIndexFormProtocolPlayerIndex(entry[0]) == BattleData.Instance.CurrentPlayerIndex)
        {
            OVEvent.ViewLayerEvent.Invoke(default(UpdateOperationFrame));
        }
    }

    private static bool IsAllowedBetweenFloors(ERequestTypes id) => id is
        ERequestTypes.ECStartBattleData or ERequestTypes.ECLoadGameProgress or ERequestTypes.ECFrameSyncState or ERequestTypes.ESNotifyPlayerStatusChangedCmd
        or ERequestTypes.ECBattleEnd;

    private void LookForCheckPoint(byte[] entry, int id, int offset)
    {
        var checkPoint = LogicSceneChangeManager.Instance.localChaseCheckPoint;
        if (id != (int)ERequestTypes.ECGoNextFloor
            || BattleProtocolRegister.DeserializeProtocol(id, entry, offset) is not CGoNextFloor command
            || command.floor != checkPoint?.floor - 1)
        {
            return;
        }

        Log.Info($"{checkPoint.frameNum} {mFrameNum}");
        WaitForGoNextFloorProtocol = false;
        ProcessProtocol(entry[0], id, entry, offset);
    }

    /// <summary>One step of 1/30 s.</summary>
    private void FixedUpdate(float deltaTime)
    {
        LogicTimer.Get().Update(deltaTime);
        if (mFrameNum % Config.SyncInterval == 0)
        {
            mSyncFrame = mFrameNum;
            mNeedSendSyncInfo = true;
            if (GetSyncInfoToSend() is { } state)
            {
                Services.BattleLink.Send(state);
            }

            Services.BattleLink.Send(new CNotifyPing { pingValue = Services.BattleLink.PingMilliseconds });
        }

        LogicSceneChangeManager.Instance.Update();
        CheckLoadGameDone();
        CheckAllPreDataReady();
        if (!IsGameLoaded)
        {
            CheckWaitLoadingTooLong();
            return;
        }

        ArmForEndlessLevel();
        FP step = deltaTime;
        DungeonUnitManager.Update(step);
        ExplodeEffectManager.Update(step);
        RoomFlow?.Update();
        LogicVoteManager.Instance.Update(deltaTime);
        StopClock();
        CheckKickPlayer();
        CheckCountdownGameOver();
        CheckEndLessGameOver();
        currFrameRandomValue = (uint)LSRandom.Range(1, int.MaxValue);
    }

    private CFrameSyncState GetSyncInfoToSend()
    {
        if (!mNeedSendSyncInfo)
        {
            return null;
        }

        mNeedSendSyncInfo = false;

        // The random source shows itself by a draw, the units by their hash. 0 stands for no report.
        var state = BattleHash.Compute() ^ (uint)LSRandom.Range(1, int.MaxValue);
        return new CFrameSyncState { frame = mSyncFrame, randNum = Math.Max(1, (uint)(state ^ (state >> 32))) };
    }
}
