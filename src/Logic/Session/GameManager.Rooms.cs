namespace GameLogic;

/// <summary>What a battle keeps of its rooms.</summary>
public partial class GameManager
{
    /// <summary>The exits that players can choose from a list.</summary>
    public List<IPortal> allPortals = [];

    /// <summary>All of the floor, open or not.</summary>
    public List<Rift> allRifts = [];

    /// <summary>Commands name them by their place in it.</summary>
    public List<Relic> allRelics = [];

    /// <summary>Rifts that were opened on this floor.</summary>
    public int openRiftCount;

    /// <summary>Choices of rewards that were opened on this floor.</summary>
    public int openAwardTriggerCount;

    /// <summary>How often cleared rooms dropped, by kind of drop.</summary>
    public readonly RoomCleanTempData[] roomDrops = new RoomCleanTempData[Enum.GetValues<Brindlex.Table.CleanRoomDropType>().Length];

    /// <summary>What the booths of the start room show already.</summary>
    public List<DungeonUnitData> initalBoothItems = [];

    /// <summary>What the run begins with of a kind: the most that any of its players has brought.</summary>
    public int GetInitialSupply(SupplyType type)
    {
        var most = 0;
        for (var i = 0; i < allPrePlayerData.Length; i++)
        {
            most = LSMath.Max(most, initialSupplies[i].TryGetValue((int)type, out var value) ? value : 0);
        }

        return most;
    }

    /// <summary>The highest floor that the first player has ever passed.</summary>
    public int maxPassedLevel;

    /// <summary>The map shows every room.</summary>
    public bool isShowWholeMiniMap;

    /// <summary>The bartender was met in an earlier run.</summary>
    public bool unluckVendor;

    /// <summary>The first chips of the run, once they are drawn.</summary>
    public InitialObelisCardkData InitialObeliskCard { get; set; } = new();

    /// <summary>How often the floor was made harder at its bonfire.</summary>
    public int BonfireLevel { get; set; }

    /// <summary>For a run that goes on in the middle of the floor.</summary>
    public FloorCounts Counts
    {
        get => new() { rifts = openRiftCount, awards = openAwardTriggerCount, bonfires = BonfireLevel, isMapOpen = isShowWholeMiniMap, drops = [.. roomDrops] };
        set
        {
            (openRiftCount, openAwardTriggerCount, BonfireLevel, isShowWholeMiniMap) = (value.rifts, value.awards, value.bonfires, value.isMapOpen);
            value.drops.CopyTo(roomDrops);
        }
    }

    public void AddPortal(IPortal portal)
    {
        if (!IsRoomFlowOption && !allPortals.Contains(portal))
        {
            allPortals.Add(portal);
        }
    }

    /// <summary>Before anything happens in a new room the run is saved.</summary>
    public void SaveGameCheckPointData(Scene room)
    {
        // A secret room is no place on the way: the run would go on before the one that leads there, with all that it gave.
        if (room.IsSecretRoom && RoomFlow?.GetRoomFlowSaveData() != null)
        {
            return;
        }

        // What is played from here on belongs to the next floor already, whose start is saved soon. A run that is over is not gone on with.
        if (IsGoingNextFloor || IsInGameOver)
        {
            return;
        }

        LookForPlace();
        if (gameMode != GameMode.SinglePlayer || ChapterDataManager.Instance.GetBattleType(LogicSceneChangeManager.Instance.Chapter) != BattleType.Common)
        {
            return;
        }

        // Copies of attributes draw their chances anew, and a replay saves nothing: the battle's own source stays out of it.
        var random = LSRandom.instance;
        LSRandom.Init();
        Player.SaveCheckPointData();
        LSRandom.instance = random;
        SaveGame(true);
    }

    /// <summary>Those that come next register themselves.</summary>
    private void ResetDevices()
    {
        allPortals.Clear();
        allRifts.Clear();
        allRelics.Clear();
        Array.Clear(roomDrops);
        openRiftCount = openAwardTriggerCount = 0;
    }

    private void ResetRooms()
    {
        ResetDevices();
        initalBoothItems.Clear();
        BonfireLevel = 0;
        isShowWholeMiniMap = false;
    }
}
