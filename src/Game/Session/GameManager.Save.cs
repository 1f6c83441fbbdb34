using System;
using Common;
using CustomEvents;
using GameLogic;
using purchase;

namespace Brindlex;

// The player's save: read when the program starts, kept current while it runs.
public sealed partial class GameManager
{
    private readonly RunStatistics statistics = new();
    private bool isSaveDue;

    /// <summary>Each slot with what came of reading it.</summary>
    public DataStruct<PlayerSaveData>[] allPlayerSaveData { get; } = new DataStruct<PlayerSaveData>[BrindlexConfig.Instance.maxSaveCount];

    /// <summary>A run of this build waits to be continued.</summary>
    public static bool CanContinueGame => PlayerSaveData.Current is { continueGameData: not null } save && save.revision == BuildVersionConfig.Instance.revision;

    /// <summary>The run that the player had left open belonged to another build, and he has not been told.</summary>
    public bool HasLostOldRun { get; set; }

    /// <summary>Reads the settings and all slots, for a player who has not logged in. What is missing or damaged begins anew.</summary>
    public void SetupSaveData()
    {
        Services.Profile = new RunProfile(statistics);
        Services.Statistics = statistics;
        ConfigSaveData.Read().Apply();
        Log.Info("OnConfigDataReadCompleteCallBack");
        Log.Info("CurrentLanguage:" + Gravenmoor.Engine.Texts.Language);
        ReadOptions();
        for (var i = 0; i < allPlayerSaveData.Length; i++)
        {
            allPlayerSaveData[i].data = SaveManager.ReadAllDataByIndex(i, out allPlayerSaveData[i].fileState);
        }

        Log.Info("OnAllDataReadCompleteCallBack");
        SetPlayerSaveData(null);
    }

    /// <summary>The player has logged in: reads his own files, while the game goes on.</summary>
    /// <param name="info">What the server knows of him.</param>
    public void InstallPlayer(ulong playerId, CallbackGetPlayerFullInfo info, Action done)
    {
        // He may be installed already, and asked for what has just been answered.
        ServiceNetworkManager.Instance.Service.Errands.Update();
        SaveManager.StoragePlatform.Flush();
        SaveManager.IsReadingPlayer = true;
        HasLeftForLater = false;
        PortailtHallUIManager.ForgetFiles();
        var before = SaveManager.StoragePlatform.path;
        SaveManager.InitStoragePlatform(playerId, ServerSession.HasOwnServers ? 0 : info.createtime, ServiceNetworkManager.Instance.IsNewPlayer);

        // What the first reading has found is not there any more when the same player is installed again.
        HasLostOldRun &= SaveManager.StoragePlatform.path == before;
        ReadOptions();
        Log.Info("Read All Data");
        var left = allPlayerSaveData.Length;
        for (var i = 0; i < allPlayerSaveData.Length; i++)
        {
            SaveManager.ReadAllDataByIndex_Async(i, (index, data, state) =>
            {
                allPlayerSaveData[index] = new DataStruct<PlayerSaveData> { data = data, fileState = state };
                if (--left == 0)
                {
                    Log.Info("Finished Read All PlayerSave Data");
                    SetPlayerSaveData(info);
                    done();
                }
            });
        }
    }

    /// <param name="text">Settings as the server keeps them; none for a player who never changed any.</param>
    public static void InstallSettings(string text)
    {
        var settings = string.IsNullOrEmpty(text) ? null : SaveText.Read<ConfigSaveData>(text);
        var here = SaveManager.ReadSync<ConfigSaveData>(SaveManager.configFileName, out _);

        // Where the game died or the power went, the server may not have the last change.
        var isNews = here?.changes > (settings?.changes ?? 0);
        settings = isNews ? here : settings;
        settings?.KeepWindowsOf(ConfigSaveData.Current);
        settings?.Apply();
        if (settings == null)
        {
            // They were another player's until now.
            ConfigSaveData.Current.changes = 0;
        }

        ConfigSaveData.Current.Save(false, isNews);
    }

    /// <summary>The player's own, whatever others have chosen for a run with him.</summary>
    public static GameDifficulty ChosenDifficulty { get; private set; } = GameDifficulty.DifficultyEasy;

    public static void ChangeGameDifficulty(GameDifficulty difficulty)
    {
        if (ChosenDifficulty != difficulty)
        {
            ChosenDifficulty = difficulty;
            SaveOptions();
        }
    }

    public static void ChangeVoteType(VoteType voteType)
    {
        if (VoteManager.Instance.RoomVoteType != voteType)
        {
            (VoteManager.Instance.PreVoteType, VoteManager.Instance.HasChosen) = (voteType, true);
            SaveOptions();
        }
    }

    public void ResetPlayerSaveData(int index, bool saveNow, Action<SaveFileState> onComplete = null)
    {
        allPlayerSaveData[index] = new DataStruct<PlayerSaveData> { data = new PlayerSaveData() };
        if (saveNow)
        {
            SaveManager.SaveAllData(index, allPlayerSaveData[index].data, true, state =>
            {
                allPlayerSaveData[index].fileState = state == SaveFileState.OK ? ReadFileState.OK : allPlayerSaveData[index].fileState;
                onComplete?.Invoke(state);
            });
        }
    }

    /// <summary>At the game's own servers the player's account goes with his slot. He is at the title then, and comes in as a new player.</summary>
    public void BeginAnew() => ServiceNetworkManager.Instance.Service.CheatAsync(new PlayerRequestCheat { command = PlayerRequestCheat.BeginAnew }, (head, _) =>
    {
        if (head.Errno == 0)
        {
            ReturnToTitleScreen();
            DeletePlayerSaveData(SaveManager.SaveIndex);
        }
    });

    /// <summary>Who plays with this slot goes on without what this device has kept of him.</summary>
    public void DeletePlayerSaveData(int index)
    {
        allPlayerSaveData[index] = default;
        SaveManager.DeleteAllDataByIndex(index);
        if (index == SaveManager.SaveIndex)
        {
            PlayerSaveData.Current.Forget();
            ListenForUnlocks(PlayerSaveData.Current);
        }
    }

    /// <summary>Plays on with the slot in use.</summary>
    private void SetPlayerSaveData(CallbackGetPlayerFullInfo info)
    {
        var save = allPlayerSaveData[SaveManager.SaveIndex].data ?? new PlayerSaveData();
        if (info != null)
        {
            save.CopyPlayerFullInfoToSaveData(info);
            if (PaidRun.BattleID is > 0 and var paid && save.continueGameData?.levelData.battleID == paid)
            {
                // The disk was full when it ended.
                save.continueGameData = null;
            }
        }

        // The next save names this build, and the old run would pass for one of its own.
        if (save.continueGameData != null && save.revision != BuildVersionConfig.Instance.revision)
        {
            save.continueGameData = null;
            HasLostOldRun = true;
        }

        save.initialObelisk = save.continueGameData?.initialObelisk ?? new();
        save.InitializeStatAndAchievement();
        PlayerSaveData.Current = save;
        SaveManager.IsReadingPlayer = false;
        StatAndAchievementManager.Instance.Initialize();
        if (StaticDataInited)
        {
            ListenForUnlocks(save);
        }
    }

    /// <summary>What the player does from here on may unlock something.</summary>
    private static void ListenForUnlocks(PlayerSaveData save)
    {
        var record = new UnlockRecord(save);
        record.CheckOnGameStart();
        UnlockManager.Instance.Initialize(record);
    }

    private static void ReadOptions()
    {
        var options = SaveManager.ReadLocal<LocalGameConfig>(SaveManager.localGameConfigPath) ?? new LocalGameConfig { hasChosenVoteType = false };
        ChosenDifficulty = options.gameDifficulty;
        (VoteManager.Instance.PreVoteType, VoteManager.Instance.HasChosen) = (options.voteType, options.hasChosenVoteType);
    }

    private static void SaveOptions() => SaveManager.SaveLocal(
        SaveManager.localGameConfigPath,
        new LocalGameConfig
        {
            gameDifficulty = ChosenDifficulty,
            voteType = VoteManager.Instance.PreVoteType,
            hasChosenVoteType = VoteManager.Instance.HasChosen,
        });

    /// <summary>Doors and deeds have enough to do in their own picture, and often ask more than once: the next one saves for all.</summary>
    private void OnSaveGame(SaveGame e)
    {
        isSaveDue = e.isAsync;
        if (!e.isAsync)
        {
            SaveManager.SaveAllData(PlayerSaveData.Current, false);
        }
    }

    private void SaveWhatIsDue()
    {
        if (isSaveDue)
        {
            isSaveDue = false;
            SaveManager.SaveAllData(PlayerSaveData.Current, true);
        }
    }
}
