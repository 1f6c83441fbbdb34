namespace GameLogic;

/// <summary>Counts what happens in a run; nothing comes back.</summary>
public interface IRunStatistics
{
    /// <summary>Adds to a statistic of the player; teammates are counted apart, and with them what no player did.</summary>
    void Count(Player player, string name, int amount);

    /// <summary>Adds to one entry of a statistic that has a count for every id.</summary>
    void CountById(Player player, string name, int id, int amount) { }

    /// <summary>What a statistic of the local player says.</summary>
    int Get(string name) => 0;

    bool IsInList(Player player, string name, int id) => false;

    /// <summary>Adds an id to a list of the player's statistics, once.</summary>
    void AddToList(Player player, string name, int id);

    /// <summary>The player has bought something there.</summary>
    void OnUseRelic(Player player, string relic) { }

    /// <param name="rifts">That the floor has.</param>
    void OnFloorStart(int episode, int rifts);

    void OnFloorEnd(int seconds, int exploredRooms) { }

    /// <summary>The boss of a floor is dead.</summary>
    void OnLevelPassed(int level) { }

    /// <summary>A player is about to enter a room, new or not.</summary>
    void OnEnterRoom() { }

    /// <summary>A player comes into a room for the first time.</summary>
    void OnExploreRoom(Player player, Scene room);

    /// <summary>The counters of a single room begin anew.</summary>
    void OnRoomStart();

    void OnRoomClean(Player player, Scene room);

    void OnMeetSceneExtension(Player player, int id);

    void OnBuyItem(Player player, Scene room);

    /// <param name="seconds">Played since the fights began.</param>
    /// <param name="floorSeconds">The whole floor's.</param>
    void OnGameOver(GameOverType type, int seconds, int floorSeconds, int exploredRooms);

    /// <summary>The player's hit points changed; a heal counts negative.</summary>
    void OnHpReduce(Player player, int amount);

    /// <summary>Something that is only told of, by the device of the player whom it concerns.</summary>
    /// <param name="from">Where it came from, or what was paid for.</param>
    /// <param name="values">Ids, or an amount.</param>
    void Report(Player player, RunEvent what, string from, string detail, params ReadOnlySpan<int> values) { }

    /// <summary>A weapon was let go after it had been held for a while.</summary>
    void OnHoldWeapon(Player player, int rootAsset, int level, int seconds) { }

    /// <summary>An item has left its player, used up or not.</summary>
    void OnHoldItem(Player player, int rootAsset, int level, int seconds) { }
}
