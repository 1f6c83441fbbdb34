using CustomEvents;

namespace GameLogic;

public enum GameOverType
{
    GameOver = 0,
    MissionComplete = 1,
}

/// <summary>The end of a run, and the tear-down of a floor.</summary>
public partial class GameManager
{
    private const long offlineFrames = Config.OfflineGameOverTime / Config.FrameInterval;
    private const long kickFrames = Config.DisconnectedKickTime / Config.FrameInterval;
    private const int longGone = -(int)kickFrames - 2;
    private static readonly FP countdownEndDelay = 1;

    /// <summary>The second of the last blow, once the run is won: what follows takes none of its time.</summary>
    private int? wonAt;

    /// <summary>The last blow has fallen, though the run is written down only when whom it has struck is gone.</summary>
    public bool IsRunWon => allPlayers.Exists(static player => player.Scene is { IsFightWon: true, EndsRun: true });

    private int Clock => wonAt ?? (int)LogicTimer.Get().CurTime;

    /// <summary>Ends the run once; the result screen follows after a delay in logic time. Who falls on the way to the next floor ends there. What is won is not lost any more, nor while a fire burns, which raises all.</summary>
    public void GameOver(GameOverType type, FP showDelay)
    {
        if (IsInGameOver || IsGoingNextFloor || (type == GameOverType.GameOver && (IsRunWon || RelicBonfire.IsBurning)))
        {
            return;
        }

        IsStartBattle = false;
        IsInGameOver = true;
        foreach (var player in allPlayers)
        {
            player.inputData = InputData.Default;
            player.FSM.ChangeToIdle();
            player.invincible.SetValue("Game_Over", true);
            player.blockInput.SetValue("Game_OVer", true);
        }

        var changes = LogicSceneChangeManager.Instance;
        var payload = new GameOver
        {
            show = true,
            type = type,
            orginChatper = changes.Chapter,
            orginEpisode = changes.Episode,
            exploredRoomCount = Services.Statistics.Get("stat_OneGameRoomExplored"),
            routeNoteInfos = changes.RouteCollectionData?.routeNoteInfos,
            battleType = ChapterDataManager.Instance.GetBattleType(changes.Chapter),
            originalCassette = Services.Statistics.Get("stat_OneGameGetCassette"),
            originalMaxPassedDifficulity = Services.Statistics.Get("stat_maxPassedDifficulty"),
        };
        LogicTimer.Get().Start(showDelay.AsFloat(), _ => OVEvent.ViewLayerEvent.Invoke(payload));
        CountRun(type);
        if (gameMode == GameMode.Tutorial)
        {
            return;
        }

        if (IsKept)
        {
            Services.Profile.DropCheckPoint();
        }

        SaveGame(true);
    }

    /// <summary>The battle is gone or closed to this player: what was done in it counts as a lost run, unless the last blow had fallen.</summary>
    public void SettleBattle()
    {
        if (!IsInGameOver && allPlayers.Count > 0)
        {
            CountRun(IsRunWon ? GameOverType.MissionComplete : GameOverType.GameOver);
            SaveGame(true);
        }
    }

    public void SaveGame(bool async)
    {
        if (!async)
        {
            Log.Info("Call Save Game Sync");
        }

        OVEvent.ViewLayerEvent.Invoke(new SaveGame { isAsync = async });
    }

    /// <summary>Seconds until the run is lost because nobody is left to play on; -1 while someone is.</summary>
    public int GetCountdownGameOverSecond()
    {
        var start = LocalCountdownStart;
        if (start == -1)
        {
            return -1;
        }

        var rest = start + offlineFrames - mFrameNum;
        return rest < 1 ? 0 : (int)MathF.Ceiling(rest * Config.FrameIntervalSingle);
    }

    /// <summary>Removes players who have been gone for too long.</summary>
    public void CheckKickPlayer()
    {
        for (var i = 0; i < allPrePlayerData.Length; i++)
        {
            var data = allPrePlayerData[i];
            if (data.isOffline && !data.isKicked && data.disconnectFrame != -1 && mFrameNum - (long)data.disconnectFrame > kickFrames)
            {
                TakeOut(i);
            }
        }
    }

    /// <summary>A player does not come back: his hero falls for good, and the monsters are scaled for those who stay. The next floor begins without him.</summary>
    public void TakeOut(int slot)
    {
        if (allPrePlayerData[slot].isKicked)
        {
            return;
        }

        if (slot >= allPlayers.Count)
        {
            // Between two floors: as soon as the next one stands.
            (allPrePlayerData[slot].isOffline, allPrePlayerData[slot].disconnectFrame) = (true, longGone);
            return;
        }

        Log.Info($"Kick Player Index {slot} name {allPrePlayerData[slot].playerName}");
        allPrePlayerData[slot].isOffline = allPrePlayerData[slot].isKicked = true;
        for (var i = 0; i < allPrePlayerData.Length; i++)
        {
            if (allPrePlayerData[i].originalPlayerIndex == -1)
            {
                allPrePlayerData[i].originalPlayerIndex = i;
            }
        }

        SetupMonsterAttrRate();
        var hero = allPlayers[slot];
        if (!hero.IsLocalPlayer)
        {
            OVEvent.ViewLayerEvent.Invoke(new PlayerGone { name = allPrePlayerData[slot].playerName });
        }

        hero.inputData = InputData.Default;
        hero.rebornSelectState = Player.RebornSelectState.SelectEnd;
        if (!IsInGameOver)
        {
            // What he carries must not fight on without him.
            if (!hero.IsGhost)
            {
                hero.SaveGhostData();
            }

            hero.FSM.ChangeStateTo(hero.FSM.Data.dead, true);
        }
    }

    /// <summary>Tears the floor down, for the next one or for the way back.</summary>
    public void DeInit()
    {
        IsInGameOver = false;
        IsStartBattle = false;
        LogicTimer.Get().Clear();
        Damage.Restart();
        AimWarning.Restart();
        allPlayers.Clear();
        allHeros.Clear();
        allExploredScenes.Clear();
        allDiscoveriedScenes.Clear();
        ResetRooms();
        SceneManager.Instance.Reset();
        BattleGroupManager.Instance.Reset();
        DungeonUnitManager.Reset();
        ExplodeEffectManager.Reset();
        UpgradeCardManager.Instance.Reset();
        Player.ResetStatics();
        MonsterDatabase.Instance?.ClearAttrCalculate();
        RoomFlow = null;
        BattleController.Instance = null;
        ScaleBattleController.Instance = null;
        SyncStateManager.Instance.Reset();
        LogicVoteManager.Instance.DeInit();
        ChoiceProcessManager.Instance.DeInit();
        ChipSelectManager.Instance.Reset();
        currFrameRandomValue = 0;
        ContentDatabases.ClearSamples();
    }

    private void CountRun(GameOverType type)
    {
        var floorSeconds = Clock;
        Services.Statistics.OnGameOver(type, floorSeconds - StartBattleTime, floorSeconds, allExploredScenes.Count);
    }

    private void StopClock() => wonAt = IsInGameOver ? wonAt : IsRunWon ? Clock : null;

    private int LocalCountdownStart => allPrePlayerData[(int)BattleData.Instance.CurrentPlayerIndex].lastCountdownGameOverFrame;

    private void CheckCountdownGameOver()
    {
        if (IsInGameOver)
        {
            return;
        }

        var anyOffline = false;
        var allOut = true;
        for (var i = 0; i < allPlayers.Count && allOut; i++)
        {
            var data = allPrePlayerData[i];
            anyOffline |= data.isOffline;
            allOut = data.isOffline || data.isKicked || (!allPlayers[i].IsAlive && !allPlayers[i].IsReliving);
        }

        if (LocalCountdownStart == -1)
        {
            if (allOut && anyOffline)
            {
                SetCountdown((int)mFrameNum);
            }
        }
        else if (!allOut)
        {
            SetCountdown(-1);
        }

        if (anyOffline && LocalCountdownStart != -1 && mFrameNum - (long)LocalCountdownStart > offlineFrames)
        {
            Log.Info("GAME OVER BY COUNT DOWN");
            GameOver(GameOverType.GameOver, countdownEndDelay);
        }
    }

    private void SetCountdown(int startFrame)
    {
        OVEvent.ViewLayerEvent.Invoke(new ShowGameOverCountdown { show = startFrame != -1 });
        foreach (var data in allPrePlayerData)
        {
            data.lastCountdownGameOverFrame = startFrame;
        }
    }
}
