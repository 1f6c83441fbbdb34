using System;
using System.Globalization;
using System.IO;
using Brindlex;
using Common;

namespace GameLogic;

/// <summary>Stores and finds every file of the player. Main thread only.</summary>
/// <remarks>What changes in a record after it was handed over does not reach a save that waits.</remarks>
public static class SaveManager
{
    public const string playerFileName = "data.sav";
    public const string configFileName = "settings.sav";
    public const string achievementFileName = "achievements.sav";

    // Written and read at once, with SaveLocal and ReadLocal.

    /// <summary>Floor of an online run, to come back to.</summary>
    public const string levelSavePath = "LevelSave";
    public const string reconnectPath = "ReconnectData";
    public const string zonePath = "ZoneData";
    public const string reportPath = "ReportData";
    public const string localGameConfigPath = "LocalGameConfig";
    public const string matchmakingRootPath = "MatchmakingData";

    /// <summary>The slot that is played.</summary>
    public const int SaveIndex = 0;

    public static event Action saveAsyncStart;

    /// <summary>The last save that waited is done.</summary>
    public static event Action saveAsyncEnd;

    /// <summary>What the game keeps on this device, whoever plays; nothing while it keeps nothing.</summary>
    public static string DataFolder { get; private set; }

    /// <summary>How often the player's save was asked for, and up to which time the disk has it. What the disk does not take counts as well: it is tried again.</summary>
    public static long Asked { get; private set; }
    public static long Saved { get; private set; }

    public static IStorage StoragePlatform { get; set; } = new Storage_Memory();

    /// <summary>The player has logged in, but what he has saved is not read yet: nothing is written over it.</summary>
    public static bool IsReadingPlayer { get; set; }

    /// <summary>From here on files are kept in a folder.</summary>
    public static void Open(string dataFolder)
    {
        DataFolder = dataFolder;
        StoragePlatform = new Storage_Local();
        SetRoot(dataFolder);
    }

    /// <summary>Each account has files of its own, once its player has logged in. All servers begin with the same numbers, so those of others are told apart by when the account was made.</summary>
    /// <param name="madeElsewhere">Seconds since 1970; 0 for an account of this device's own servers.</param>
    public static void InitStoragePlatform(ulong playerId, ulong madeElsewhere = 0, bool isNew = false)
    {
        var folder = Path.Combine(DataFolder ?? "", playerId.ToString(CultureInfo.InvariantCulture));
        var elsewhere = $"{folder}-{madeElsewhere}";
        SetRoot(madeElsewhere > 0 && (isNew || Directory.Exists(elsewhere) || !Directory.Exists(folder) || TryCopy(folder, elsewhere)) ? elsewhere : folder);
        StoragePlatform.TakeFolder();
    }

    /// <summary>Reports what has been saved and read; once per rendered frame.</summary>
    public static void Update() => StoragePlatform.Update();

    public static void SaveAllData(PlayerSaveData data, bool isAsync) => SaveAllData(SaveIndex, data, isAsync);

    public static void SaveAllData(int index, PlayerSaveData data, bool isAsync, Action<SaveFileState> onComplete = null)
    {
        if (index < 0)
        {
            Log.Info("index Error");
            return;
        }

        if (IsReadingPlayer)
        {
            Log.Info("The player's save is still being read");
            return;
        }

        Stamp(data);
        var number = ++Asked;
        if (isAsync)
        {
            SaveAsync(SlotFile(index), data, Complete);
        }
        else
        {
            SaveSync(SlotFile(index), data);
            Complete(SaveFileState.OK);
        }

        void Complete(SaveFileState state)
        {
            // What waits for a save that another window has made old is not done any more.
            Saved = StoragePlatform.HasLostFolder ? Saved : Math.Max(Saved, number);
            onComplete?.Invoke(state);
        }
    }

    public static PlayerSaveData ReadAllDataByIndex(int index, out ReadFileState state) => ReadSync<PlayerSaveData>(SlotFile(index), out state);

    public static void ReadAllDataByIndex_Async(int index, Action<int, PlayerSaveData, ReadFileState> onComplete) =>
        ReadAsync<PlayerSaveData>(SlotFile(index), (data, state) => onComplete(index, data, state));

    public static void DeleteAllDataByIndex(int index) => Delete(SlotFile(index));

    public static void SaveLocal(string fileName, object record)
    {
        Log.Info("SaveDataLocalStart:" + PathOf(fileName));
        StoragePlatform.SaveSync(fileName, SaveFile.Write(record));
        if (!StoragePlatform.WaitsForDisk)
        {
            Log.Info("SaveDataLocalDone");
        }
    }

    public static void SaveSync(string fileName, object record)
    {
        Log.Info("SaveRemote_Sync:" + fileName);
        StoragePlatform.SaveSync(fileName, SaveFile.Write(record));
    }

    /// <summary>Nothing when the file is not there or damaged.</summary>
    public static T ReadLocal<T>(string fileName) where T : class
    {
        var file = PathOf(fileName);
        Log.Info("ReadLocalStart:" + file);
        var record = Read<T>(fileName, file, out var state);
        Log.Info(state == ReadFileState.FileNotExist ? "byteArray is null" : "ReadLocalDone: " + record?.GetType().FullName);
        return record;
    }

    public static void SaveAsync(string fileName, object record, Action<SaveFileState> onComplete = null)
    {
        Log.Info("SaveRemote_Async:" + fileName);
        saveAsyncStart?.Invoke();
        TrackBinFile.BeginSample();
        var taken = SaveText.Copy(record);
        TrackBinFile.EndSample(TrackSample.Saving);
        StoragePlatform.SaveAsync(fileName, () => SaveFile.Write(taken), state =>
        {
            if (StoragePlatform.CheckSaveComplete)
            {
                saveAsyncEnd?.Invoke();
            }

            onComplete?.Invoke(state);
        });
    }

    public static T ReadSync<T>(string fileName, out ReadFileState state) where T : class
    {
        Log.Info("ReadRemoteStart:" + fileName);
        return Read<T>(fileName, fileName, out state);
    }

    public static void ReadAsync<T>(string fileName, Action<T, ReadFileState> onComplete) where T : class =>
        StoragePlatform.ReadAsync(fileName, (content, read) => onComplete(Open<T>(fileName, fileName, content, read, out var state), state));

    public static void Delete(string fileName)
    {
        Log.Info("DeleteDataRemote:" + fileName);
        StoragePlatform.Delete(fileName);
    }

    public static void DeleteLocal(string fileName)
    {
        if (StoragePlatform.CheckFileExists(fileName))
        {
            Log.Info("DeleteDataLocal:" + PathOf(fileName));
        }

        // It may also wait to be written.
        StoragePlatform.Delete(fileName);
    }

    private static string PathOf(string fileName) => Path.Combine(StoragePlatform.path, fileName);

    /// <param name="told">How the log calls it.</param>
    private static T Read<T>(string fileName, string told, out ReadFileState state) where T : class
    {
        try
        {
            var content = StoragePlatform.ReadSync(fileName);
            return Open<T>(fileName, told, content, content == null ? ReadFileState.FileNotExist : ReadFileState.OK, out state);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error(e.Message);
            state = ReadFileState.FileReadFail;
            return null;
        }
    }

    /// <summary>A damaged file is told of, and kept beside the one that will take its place.</summary>
    private static T Open<T>(string fileName, string told, byte[] content, ReadFileState read, out ReadFileState state) where T : class
    {
        state = read;
        if (read != ReadFileState.OK)
        {
            return null;
        }

        if (!SaveFile.TryOpen(content, out var text))
        {
            Log.Warning("Decrypt Fail");
        }

        if (SaveText.Read<T>(text) is { } record)
        {
            return record;
        }

        Log.Warning("Saved Data error(ret is null):" + told);
        state = ReadFileState.FileBroken;
        StoragePlatform.SaveSync(fileName + ".damaged", content);
        return null;
    }

    /// <summary>data.sav, data2.sav, data3.sav.</summary>
    private static string SlotFile(int index) =>
        index == 0 ? playerFileName : playerFileName.Replace(".", (index + 1).ToString(CultureInfo.InvariantCulture) + ".");

    private static void Stamp(PlayerSaveData data)
    {
        var build = BuildVersionConfig.Instance;
        data.gameVersion = data.statData.version = build.version;
        data.revision = data.statData.revision = build.revision;
        data.statData.buildnumber = build.buildNumber;
        data.lastSaveTick = DateTime.UtcNow.Ticks;
        if (data.continueGameData is { needSetVersion: true } run)
        {
            run.gameVersion = build.version;
            run.needSetVersion = false;
        }
    }

    /// <summary>Accounts of the same number once shared their files. Without room for a second copy they go on doing so.</summary>
    private static bool TryCopy(string from, string to)
    {
        try
        {
            var fresh = Directory.CreateDirectory(to + ".new").FullName;
            foreach (var file in Directory.GetFiles(from))
            {
                File.Copy(file, Path.Combine(fresh, Path.GetFileName(file)), true);
            }

            DropWhatWaits(Path.Combine(fresh, playerFileName));
            Directory.Move(fresh, to);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error(e.Message);
            return false;
        }
    }

    /// <summary>A run that is paid, and what is still to be asked and told, belong to one account. Only the run and requests that an earlier build has left may be of the one that gets the copy.</summary>
    private static void DropWhatWaits(string file)
    {
        if (File.Exists(file) && SaveFile.TryOpen(File.ReadAllBytes(file), out var text) && SaveText.Read<PlayerSaveData>(text) is { } save)
        {
            save.toldLevel = 0;
            if (save.revision == BuildVersionConfig.Instance.revision)
            {
                (save.continueGameData, save.errands) = (null, []);
            }

            File.WriteAllBytes(file, SaveFile.Write(save));
        }
    }

    private static void SetRoot(string folder)
    {
        StoragePlatform.path = folder;
        try
        {
            if (DataFolder != null)
            {
                Directory.CreateDirectory(folder);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error(e.Message);
        }
    }
}
