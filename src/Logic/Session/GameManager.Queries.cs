namespace GameLogic;

/// <summary>Who plays, and which rooms of the floor are known.</summary>
public partial class GameManager
{
    public bool IsRoomFlowOption => RoomFlow is RoomFlowOption;

    public bool IsRoomFlowVertical => RoomFlow is RoomFlowVertical;

    public bool IsRoomFlowFixed => RoomFlow is RoomFlow;

    /// <summary>The luck of the run: the players' average, a little more with each of them.</summary>
    public int GetLucky()
    {
        var company = Company;
        if (company.Count == 0)
        {
            return 0;
        }

        var sum = 0;
        foreach (var player in company)
        {
            sum += player.Attr.Lucky;
        }

        return (int)(((company.Count - 1) * 0.15f + 1) * (sum / company.Count));
    }

    public Player GetLocalPlayer()
    {
        var index = (int)BattleData.Instance.CurrentPlayerIndex;
        return index < allPlayers.Count ? allPlayers[index] : null;
    }

    /// <summary>The player of a slot; what belongs to nobody is the local player's.</summary>
    public Player GetPlayer(int slot) => slot >= 0 && slot < allPlayers.Count ? allPlayers[slot] : GetLocalPlayer();

    /// <summary>The players at this device whom something concerns.</summary>
    public List<Player> GetLocalPlayers(Player assignPlayer = null) => IsLocalMultiPlay ? allPlayers : [assignPlayer ?? GetLocalPlayer()];

    public PrePlayerData GetLocalPrePlayerData() =>
        BattleData.Instance.CurrentPlayerIndex < allPrePlayerData.Length ? allPrePlayerData[BattleData.Instance.CurrentPlayerIndex] : null;

    public bool IsGameOwner => GetLocalPlayer() is { PlayerIndex: 0 };

    /// <summary>All but those who have left for good. Once everybody has, the battle is over and they all count.</summary>
    public List<Player> Company =>
        allPlayers.Exists(static player => player.HasLeft) && allPlayers.FindAll(static player => !player.HasLeft) is { Count: > 0 } company ? company : allPlayers;

    public List<Player> AllAlivePlayers => allPlayers.FindAll(player => player.LiveState == ActorLiveState.Alive);

    /// <summary>Draws one; none when nobody is alive.</summary>
    public Player GetRandomAlivePlayer() => AllAlivePlayers is { Count: > 0 } alive ? alive[LSRandom.Range(0, alive.Count)] : null;

    public int GetOnlinePlayerCount() => allPrePlayerData.Length - Array.FindAll(allPrePlayerData, data => data.isOffline).Length;

    /// <summary>Foes are as strong as so many players need it. Whoever is away does not help. Who is left alone meets foes for two as long as a friend may come back.</summary>
    public int OpposedPlayerCount
    {
        get
        {
            var company = LSMath.Max(BattleData.Instance.UnkickedPlayerCount, 1);
            return LSMath.Clamp(IsLocalMultiPlay && playersAtDevice > 0 ? playersAtDevice : GetOnlinePlayerCount(), LSMath.Min(company, 2), company);
        }
    }

    public bool IsPlayerDisconnect(int index) => allPrePlayerData[index].isOffline;

    /// <summary>His choices are made at this device.</summary>
    public bool IsCanInteract(Player player) => IsLocalMultiPlay || player == GetLocalPlayer();

    public int GetCurrHostPlayerIndex() => Math.Max(0, Array.FindIndex(allPrePlayerData, data => !data.isOffline));

    public Player GetHostPlayer() => allPlayers[GetCurrHostPlayerIndex()];

    public bool IsHostPlayer(Player player) => player.PlayerIndex == GetCurrHostPlayerIndex();

    public bool IsSinglePlayer => BattleData.playCount == 1;

    /// <summary>A server counts the frames: the battle waits for nobody, also when only one player is left in it.</summary>
    public bool IsOnline => BattleData.Instance is { battleMode: BattleMode.E_ONLINE, isReplay: false };

    public bool IsOnlineMultiPlayer => BattleData.playCount > 1 && BattleData.Instance.battleMode == BattleMode.E_ONLINE;

    public bool IsLocalMultiPlay => BattleData.playCount > 1 && BattleData.Instance.battleMode == BattleMode.E_OFFLINE;

    /// <summary>One player's run through a chapter waits in his save when he leaves it. All others are never kept, and leave alone what waits there.</summary>
    public bool IsKept => gameMode == GameMode.SinglePlayer && !IsLocalMultiPlay && !BattleData.Instance.isReplay
        && ChapterDataManager.Instance.GetBattleType(LogicSceneChangeManager.Instance.Chapter) == BattleType.Common;

    public bool IsExploredScene(string name) => Contains(allExploredScenes, name);

    public bool IsDiscoveriedScene(string name) => Contains(allDiscoveriedScenes, name);

    /// <summary>Whether the minimap shows the room: where the way is chosen, only the one the player is in.</summary>
    public bool IsViewScene(string name) => IsRoomFlowOption ? IsLocalPlayerIn(name) : IsExploredScene(name);

    public bool IsViewDiscoveriedScene(string name) => IsRoomFlowOption ? IsLocalPlayerIn(name) : IsDiscoveriedScene(name);

    /// <summary>The hardest runs decide over the rooms themselves.</summary>
    public bool IsOutOfControlMode => IsRoomFlowOption && CurrGameDifficulty == GameDifficulty.DifficultyHard;

    public void OnPlayerBeginEnterScene(Player player, Scene scene) => RoomFlow?.OnEnterRoom(scene.nameKey);

    private static bool Contains(List<Scene> rooms, string name)
    {
        foreach (var room in rooms)
        {
            if (room.nameKey == name)
            {
                return true;
            }
        }

        return false;
    }

    private bool IsLocalPlayerIn(string room) => GetLocalPlayer()?.Scene?.nameKey == room;
}
