using Brindlex.Table;
using GameLogic;

namespace DungeonCookEx;

/// <summary>Chooses the rooms of a floor from the tables of its chapter.</summary>
/// <remarks>Told in parts: the floor's route here, its rooms in Rooms, the chapter in short in Summary, secret rooms in SecretRooms.</remarks>
public partial class GenFlowControl
{
    /// <summary>Rows from this step on describe secret rooms.</summary>
    private const int firstSecretID = 10000;

    private const int maxChoice = 3;

    private readonly List<RoomRelationData> allRoomData = [];
    private readonly List<Flow> currFlows = [];
    private readonly List<Flow> currSecretFlows = [];

    public ChapterCollection currChapterCollection { get; private set; }

    public DropTypeExtra dropTypeExtra { get; private set; } = new();

    /// <summary>The steps of the route; the first one's room is where the floor starts.</summary>
    public List<RoomRelationData> GetAllRoomDatas() => allRoomData;

    /// <summary>Every room of the route once, in order.</summary>
    public List<RoomSimpleData> GetAllScenes()
    {
        var scenes = new List<RoomSimpleData> { allRoomData[0].curr };
        foreach (var relation in allRoomData)
        {
            scenes.AddRange(relation.nextList);
        }

        return scenes;
    }

    /// <summary>False when the tables do not make a route; the log says why.</summary>
    public bool GenerateFlow(int chapter, int episode, int playerNum, int seed)
    {
        GenerateChapterRoute(chapter, playerNum);
        Rnd.SetSeed(seed);
        currChapterCollection = ChapterCollectionManager.Instance.GetAllItem()
            .Find(row => row.Chapter == chapter && row.Episode == episode && row.PlayerNum == playerNum);
        if (currChapterCollection is not { } collection)
        {
            Log.Error($"there is no chapter {chapter}, episode {episode} for {playerNum} players");
            return false;
        }

        secretRoomNum = collection.SecretRoomCount;
        dropTypeExtra = new DropTypeExtra(collection);
        currFlows.Clear();
        currSecretFlows.Clear();
        foreach (var flow in FlowManager.Instance.GetAllItem())
        {
            if (flow.ID == collection.FlowID)
            {
                (flow.Step < firstSecretID ? currFlows : currSecretFlows).Add(flow);
            }
        }

        if (currFlows.Count == 0)
        {
            Log.Error("flow zero error " + collection.FlowID);
            return false;
        }

        return GenerateSteps();
    }

    private bool GenerateSteps()
    {
        allRoomData.Clear();
        pools.Clear();
        usedKeys.Clear();
        RoomSimpleData previous = null;
        foreach (var flow in currFlows)
        {
            if (GetCandidates(flow) is not { } rooms)
            {
                return false;
            }

            if (flow.Choice < 1)
            {
                Log.Error("Choice error " + flow.Choice);
                return false;
            }

            while (rooms.Count > Math.Min(flow.Choice, maxChoice))
            {
                rooms.RemoveAt(Rnd.Next(0, rooms.Count));
            }

            // The first step is only the start room; it has none before it.
            if (previous != null)
            {
                allRoomData.Add(new RoomRelationData { curr = previous, prev = previous, nextList = rooms });
            }

            previous = rooms[0];
        }

        allRoomData.Add(new RoomRelationData { curr = previous, prev = previous });
        return true;
    }
}
