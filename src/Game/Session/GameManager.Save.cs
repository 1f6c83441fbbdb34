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

    /// <summary>Each slot with what came of reading it.</summary>
    public DataStruct<PlayerSaveData>[] allPlayerSaveData { get; private set; } = [];

    /// <summary>A run of this build waits to be continued.</summary>
    public static bool CanContinueGame => PlayerSaveData.Current is { continueGameData: not null } save && save.revision == BuildVersionConfig.Instance.revision;

    /// <summary>Reads the settings and all slots. What is missing or damaged begins anew.</summary>
    public void SetupSaveData()
    {
        ConfigSaveData.Read().Apply();
        ReadSlots(null);
        Services.Profile = new RunProfile();
        Services.Statistics = statistics;
    }

    /// <summary>The player has logged in: his own files, and what the server knows of him.</summary>
    public void InstallPlayer(ulong playerId, CallbackGetPlayerFullInfo info)
    {
        SaveManager.InitStoragePlatform(playerId);
        ReadSlots(info);
    }

    /// <param name="text">Settings as the server keeps them; none for a player who never changed any.</param>
    public static void InstallSettings(string text)
    {
        var settings = string.IsNullOrEmpty(text) ? null : SaveText.Read<ConfigSaveData>(text);
        settings?.Apply();
        ConfigSaveData.Current.Save(false, false);
    }

    private void ReadSlots(CallbackGetPlayerFullInfo info)
    {
        allPlayerSaveData = new DataStruct<PlayerSaveData>[BrindlexConfig.Instance.maxSaveCount];
        for (var i = 0; i < allPlayerSaveData.Length; i++)
        {
            allPlayerSaveData[i].data = SaveManager.ReadAllDataByIndex(i, out allPlayerSaveData[i].fileState);
        }

        SetPlayerSaveData(allPlayerSaveData[SaveManager.SaveIndex].data ?? new PlayerSaveData(), info);
    }

    /// <param name="info">What the server knows of the player, if he has logged in.</param>
    public static void SetPlayerSaveData(PlayerSaveData data, CallbackGetPlayerFullInfo info)
    {
        PlayerSaveData.Current = data;
        if (info != null)
        {
            data.CopyFullInfo(info);
        }

        data.InitializeStatAndAchievement();
        StatAndAchievementManager.Instance.Initialize();
        if (StaticDataInited)
        {
            ListenForUnlocks(data);
        }
    }

    /// <summary>What the player does from here on may unlock something.</summary>
    private static void ListenForUnlocks(PlayerSaveData data)
    {
        var record = new UnlockRecord(data);
        record.CheckOnGameStart();
        UnlockManager.Instance.Initialize(record);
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

    public void DeletePlayerSaveData(int index)
    {
        allPlayerSaveData[index] = default;
        SaveManager.DeleteAllDataByIndex(index);
    }

    private static void OnSaveGame(SaveGame e) => SaveManager.SaveAllData(PlayerSaveData.Current, e.isAsync);
}
