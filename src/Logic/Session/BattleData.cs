using Brindlex.Net;
using pto;

namespace GameLogic;

public enum BattleState : byte
{
    E_BATTLE_INIT = 0,
    E_BATTLE = 1,
    E_BATTLE_INTERRUPT = 2,
    E_BATTLE_END = 3,
}

public enum BattleMode : byte
{
    E_NONE = 0,
    E_ONLINE = 1,
    E_OFFLINE = 2,
    E_REPLAY = 3,
}

/// <summary>The level that a battle plays, for choosing table rows.</summary>
public class GameLevelDataInfo
{
    public int battleFloor;
    public GameDifficulty gameDifficulty;
    public int chapter;
    public int episode;
    public int playCount;
}

/// <summary>State of the battle that this process takes part in.</summary>
public class BattleData
{
    /// <summary>From a player's number in the battle protocol to its slot; -1 for none.</summary>
    private readonly int[] playerIndexMap = [0, -1, -1, -1];

    private uint currentPlayerIndex;

    public static BattleData Instance => Battle.Current.data;

    /// <summary>Number of player slots of the battle.</summary>
    public static ref int playCount => ref Battle.Current.playCount;

    public FrameReceiver frameReceiver;
    public BattleState battleState;
    public BattleMode battleMode;
    public bool isReplay;

    public uint CurrentPlayerIndex
    {
        get => currentPlayerIndex;
        set
        {
            Log.Info($"Set current player index {currentPlayerIndex} {value}");
            currentPlayerIndex = value;
        }
    }

    public int UnkickedPlayerCount => Array.FindAll(GameManager.Instance.allPrePlayerData, data => !data.isKicked).Length;

    public int GetPlayerIndexFormProtocolPlayerIndex(byte index)
    {
        if (index < playerIndexMap.Length)
        {
            return playerIndexMap[index];
        }

        Log.Error($"GetPlayerIndexFormProtocolPlayerIndex {index}");
        return -1;
    }

    public void SetPlayerCount(GameManager game, int count)
    {
        Log.Info($"SetPlayerCount {count} {currentPlayerIndex}");
        playCount = count;
        game.allPlayers.Clear();
        game.allPrePlayerData = new PrePlayerData[count];
        for (var i = 0; i < count; i++)
        {
            game.allPrePlayerData[i] = new PrePlayerData();
        }

        RearrangePlayerIndex(game);
    }

    public void RearrangePlayerIndex(GameManager game)
    {
        Array.Fill(playerIndexMap, -1);
        for (var i = 0; i < game.allPrePlayerData.Length; i++)
        {
            var original = game.allPrePlayerData[i].originalPlayerIndex;
            playerIndexMap[original == -1 ? i : original] = i;
        }
    }

    public GameLevelDataInfo GetGameLevelDataInfo()
    {
        var changes = LogicSceneChangeManager.Instance;
        return new GameLevelDataInfo
        {
            gameDifficulty = GameManager.Instance.CurrGameDifficulty,
            battleFloor = changes.CurrentLevel,
            chapter = changes.Chapter,
            episode = changes.Episode,
            playCount = playCount,
        };
    }

    /// <summary>A table counts its difficulties one step higher; 0 fits every battle.</summary>
    public static bool IsMatchGameLevelDataInfo(GameLevelDataInfo info, Brindlex.Table.Difficulty difficulty, int chapter, int episode, int playerNum) =>
        (difficulty == 0 || (int)difficulty == (int)info.gameDifficulty) && chapter == info.chapter && episode == info.episode && playerNum == info.playCount;
}

/// <summary>One player slot: who plays, with what, and how far the loading is.</summary>
public class PrePlayerData
{
    private const int loaded = 100;
    private int pingValue;
    private bool sendedLoadDone;

    public bool isPreDataInit;
    public int loadProcess;
    public int selectedHeroIndex;
    public int selectedWeaponIndex;
    public string playerName = "";
    public bool isOffline;
    public bool isPingUpdate;
    public CStartBattleData startBattleData;
    public bool isKicked;

    /// <summary>Frame at which the player went offline, -1 while online.</summary>
    public int disconnectFrame = -1;

    /// <summary>The player's number in the battle once slots have moved, -1 while it is the slot.</summary>
    public int originalPlayerIndex = -1;

    public int lastCountdownGameOverFrame = -1;
    public string playerID;
    public int headIndex;
    public int accountLevel;

    public bool IsGameLoadDone => loadProcess == loaded;

    public int PingValue
    {
        get
        {
            isPingUpdate = false;
            return pingValue;
        }

        set
        {
            pingValue = value;
            isPingUpdate = true;
        }
    }

    public void ResetLoadState()
    {
        sendedLoadDone = false;
        isPreDataInit = false;
        loadProcess = 0;
    }

    /// <summary>Tells everyone that this slot has loaded; once a floor.</summary>
    public void SendLoadDone(int slot)
    {
        Log.Info($"SendLoadDone {slot} {IsGameLoadDone} {sendedLoadDone}");
        if (!IsGameLoadDone && !sendedLoadDone)
        {
            sendedLoadDone = true;
            Services.BattleLink.Send(new CLoadGameProgress { progress = (slot << 8) + loaded }, slot, true);
        }
    }
}
