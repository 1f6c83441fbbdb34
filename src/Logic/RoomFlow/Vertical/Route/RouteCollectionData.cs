namespace GameLogic;

/// <summary>The route of a whole chapter in short, for the progress bar and the score.</summary>
public class RouteCollectionData
{
    public int maxBoss;
    public int maxRift;
    public int maxRoom;
    public List<RouteNoteInfo> routeNoteInfos = [];

    /// <summary>Steps of each episode.</summary>
    public List<int> maxRoomOneEpisode = [];

    public void Clear()
    {
        maxBoss = maxRift = maxRoom = 0;
        routeNoteInfos.Clear();
        maxRoomOneEpisode.Clear();
    }
}

/// <summary>A step worth a mark; counted from 1 over all episodes.</summary>
public struct RouteNoteInfo
{
    public ESpawnerDataType spawnerDataType;
    public int step;
}
