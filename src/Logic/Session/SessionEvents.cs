using GameLogic;

namespace CustomEvents;

/// <summary>The rooms of a floor begin to load.</summary>
public struct StartLoadBattleScenes;

public struct AllPlayersLoadGameDone;

/// <summary>The client has caught up with the others.</summary>
public struct ChaseFrameDone;

public struct WaitLoadingTooLong
{
    public bool isAllPreDataReady;
    public bool isAllPlayersLoadDone;
}

/// <summary>The local player did something.</summary>
public struct UpdateOperationFrame;

public struct GameOver
{
    public bool show;
    public GameOverType type;
    public int orginChatper;
    public int orginEpisode;

    /// <summary>In the whole run, like the steps of the notes.</summary>
    public int exploredRoomCount;
    public List<RouteNoteInfo> routeNoteInfos;
    public BattleType battleType;

    /// <summary>Picked up in the run, without what the end of it brings.</summary>
    public int originalCassette;

    /// <summary>Before this run.</summary>
    public int originalMaxPassedDifficulity;
}

public struct ShowGameOverCountdown
{
    public bool show;
}

/// <summary>A player has left the run for good.</summary>
public struct PlayerGone
{
    public string name;
}

public struct SaveGame
{
    public bool isAsync;
}

public struct ShowLevelLoading
{
    public int nextLevel;
}

public struct GoNextFloor
{
    public LogicChaseCheckPoint logicChaseCheckPoint;

    /// <summary>Number of the floor that was left.</summary>
    public int floor;
}

/// <summary>A run could not be brought back to where it was left: its floor has to begin anew.</summary>
public struct WayLost;

/// <summary>Two clients no longer compute the same battle.</summary>
public struct Unsync
{
    public SyncStatesWarp statesWarp;

    /// <summary>This device alone disagrees.</summary>
    public bool needDisconnect;
}

public struct ChangePollStatus
{
    public bool polling;
}

public struct ShowVote
{
    public bool show;
}

public struct SelectVote
{
    public int index;
}

/// <summary>Where those who have played together meet again.</summary>
public struct NextGameLobby
{
    public ulong lobby;
}

public struct ChatMessage
{
    public int playerIndex;
    public int messageIndex;
}

public struct CameraZoom
{
    public float size;
    public float duration;
}
