namespace GameLogic;

/// <summary>Where a run stands on its floor.</summary>
public class RoomFlowSaveData
{
    public int roomIndex;
    public int branchIndex;
    public int roomFlowSeed;
}

/// <summary>The rooms of a chapter's route.</summary>
public partial class RouteCollectionData
{
    public List<int> maxRoomOneEpisode = [];
}

/// <summary>One room of a route.</summary>
public partial class RouteRoomData;

public enum ESecretRoomType
{
    SecretRoomType_1 = 0,
    SecretRoomType_2,
    SecretRoomType_3,
    SecretRoomType_4,
    SecretRoomType_5,
    SecretRoomType_6,
    SecretRoomType_7,
    SecretRoomType_8,
    SecretRoomType_9,
    SecretRoomType_10,
    SecretRoomType_11,
    SecretRoomType_12,
    SecretRoomType_13,
    SecretRoomType_14,
    SecretRoomType_15,
}
