using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using System.Text;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows a walk through a floor's rules: the room that it is in and what lies on each side. What it leaves behind falls away.</summary>
public sealed class RoomFlowBHTreeWatcher : Component
{
    private const int FramesPerText = 10;
    private const string LogTag = "Watcher";

    /// <summary>From the middle of a room to the next.</summary>
    private static readonly Vector2 step = new(5.2f, 3.4f);

    private static readonly Direction[] forwards = [Direction.Down, Direction.Left, Direction.Right, Direction.Up];

    private readonly Dictionary<Direction, GameObject> roomsNear = [];
    private readonly List<GameObject> ways = [];
    private GameObject nowRoom;
    private Vector2 playerPoint;
    private int frameCounter;

    /// <summary>Follows the walk: the camera, with all that hangs on it.</summary>
    public Transform player;

    /// <summary>Takes what the walk tells; it may be left out.</summary>
    public TextMesh info;

    // What it tells.
    public bool showRestScenesInfo = true;
    public bool showContinueAppeareInfo;
    public bool showEnteredRoomInfo = true;
    public bool showRewardListInfo;

    private static RoomFlowBHTree Runtime => RoomFlowBHTree.Instance;

    protected override void OnEnable()
    {
        Runtime.OnReset += ResetWatcher;
        Runtime.OnFinishSpawn += DoGoAndSpawnRooms;
    }

    protected override void OnDisable()
    {
        Runtime.OnReset -= ResetWatcher;
        Runtime.OnFinishSpawn -= DoGoAndSpawnRooms;
    }

    protected override void FixedUpdate() => player.Position = Vector3.Lerp(player.Position, new Vector3(playerPoint, 0), 0.1f);

    protected override void Update()
    {
        if (++frameCounter == FramesPerText)
        {
            frameCounter = 0;
            info?.Text = Describe();
        }
    }

    private void DoGoAndSpawnRooms(Direction forward, bool isFirst)
    {
        if (isFirst)
        {
            RoomFlowBHTreeLogger.logd("Setup Start Room", LogTag);
            nowRoom = FloorModels.AddRoom(playerPoint, $"Start(1,{RewardType.None})", RoomFlowCommon.ScenePrefix + Runtime.data.startScene);
        }
        else
        {
            DropOldRoomsExcept(forward);
            nowRoom = roomsNear[forward];
            roomsNear.Clear();
            playerPoint += ToVector(forward) * step;
        }

        foreach (var side in forwards)
        {
            if (Runtime.SceneExists(side))
            {
                var offset = ToVector(side) * step;
                ways.Add(FloorModels.AddWay(playerPoint + offset / 2, side is Direction.Left or Direction.Right));
                roomsNear[side] = FloorModels.AddRoom(
                    playerPoint + offset,
                    $"{Runtime.GetBranchType(side)}({Runtime.GetNowDepth() + 1},{Runtime.GetBranchSceneReward(side)})",
                    Runtime.GetBranchName(side));
            }
        }
    }

    private void DropOldRoomsExcept(Direction forward)
    {
        RoomFlowBHTreeLogger.logd("Drop now room", LogTag);
        FloorModels.Drop(nowRoom);
        foreach (var (side, room) in roomsNear)
        {
            if (side != forward)
            {
                RoomFlowBHTreeLogger.logd("Drop forward " + side, LogTag);
                FloorModels.Drop(room);
            }
        }

        ways.ForEach(FloorModels.Drop);
        ways.Clear();
    }

    private void ResetWatcher()
    {
        foreach (var old in (IEnumerable<GameObject>)[.. ways, .. roomsNear.Values, .. nowRoom == null ? (GameObject[])[] : [nowRoom]])
        {
            FloorModels.Drop(old);
        }

        ways.Clear();
        roomsNear.Clear();
        nowRoom = null;
        playerPoint = Vector2.Zero;
    }

    /// <summary>The room that the walk is in, and what the floor has left.</summary>
    private string Describe()
    {
        var text = new StringBuilder();
        if (showRestScenesInfo)
        {
            text.AppendLine("RestScenesInfo:");
            foreach (var (type, scenes) in Runtime.restScenes)
            {
                scenes.ForEach(scene => text.AppendLine(CultureInfo.InvariantCulture, $"{type}-{scene}"));
            }
        }

        text.AppendLine();
        if (showContinueAppeareInfo)
        {
            Add("ContinueAppeareInfo:", Runtime.continuityAppearedCounter);
        }

        text.AppendLine();
        if (showEnteredRoomInfo)
        {
            text.AppendLine("EnteredRoomInfo:");
            if (Runtime.enteredScenes is [.., var room])
            {
                text.AppendLine(CultureInfo.InvariantCulture, $"type:{room.sceneType}");
                text.AppendLine(CultureInfo.InvariantCulture, $"name:{room.sceneKeyName}");
                text.AppendLine(CultureInfo.InvariantCulture, $"depth:{room.depth}");
                text.AppendLine(CultureInfo.InvariantCulture, $"branch:{room.branchCount}");
                text.AppendLine(CultureInfo.InvariantCulture, $"node:{room.nodeType}");
                text.AppendLine(CultureInfo.InvariantCulture, $"prevGo:{room.prevGoForward}");
            }
        }

        text.AppendLine();
        if (showRewardListInfo)
        {
            Add("RewardListInfo(Min):", Runtime.rewardMinList);
            Add("RewardListInfo(Extra):", Runtime.rewardExtraList);
        }

        return text.AppendLine().ToString();

        void Add<T>(string title, Dictionary<T, int> counts)
        {
            text.AppendLine(title);
            foreach (var (type, count) in counts)
            {
                text.AppendLine(CultureInfo.InvariantCulture, $"{type}-{count}");
            }
        }
    }

    /// <summary>A door to the left is entered from the right.</summary>
    private static Vector2 ToVector(Direction forward) => forward switch
    {
        Direction.Right => -Vector2.UnitX,
        Direction.Up => -Vector2.UnitY,
        Direction.Left => Vector2.UnitX,
        _ => Vector2.UnitY,
    };
}
