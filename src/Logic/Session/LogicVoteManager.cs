using CustomEvents;

namespace GameLogic;

/// <summary>Who leads the way: the host's player alone chooses and opens the next room, the others follow.</summary>
public class LogicVoteManager
{
    private static readonly FP doorReach = 2;
    private static readonly FP doorWidth = 2;

    /// <summary>How far beyond a door's position the others come before the host: into the doorway, where they are seen.</summary>
    private static readonly FP doorDepth = -0.5f;

    /// <summary>The host comes as far as to where the choice is shown, and stays there until he has chosen.</summary>
    private static readonly FP hostDepth = 1.6f;

    public static LogicVoteManager Instance => Battle.Current.votes;

    public VoteType VoteType { get; set; }

    /// <summary>The exits of the current room are open for choosing.</summary>
    public bool Polling { get; private set; }

    public bool Counting { get; private set; }

    public Door SelectedDoor { get; private set; }

    public Scene SelectedScene { get; private set; }

    public float PollLeftTime { get; } = 3;

    /// <summary>Only there a way is chosen; on other floors players walk through the doors.</summary>
    private static RoomFlowVertical Flow => GameManager.Instance.RoomFlow as RoomFlowVertical;

    public void BeginPoll()
    {
        if (GameManager.Instance.RoomFlow is { } flow)
        {
            SelectedScene = flow.GetCurrentScene();
            SetPolling(true);
        }
    }

    public void EndPoll()
    {
        if (Polling)
        {
            SelectedScene = null;
            SetPolling(false);
        }
    }

    public void UpdateNextRoomInfo()
    {
        if (GameManager.Instance.RoomFlow != null)
        {
            OVEvent.ViewLayerEvent.Invoke(new ChangePollStatus { polling = true });
        }
    }

    /// <summary>A player touched an exit; with one way on the host takes it at once, else the choice is shown.</summary>
    public bool TriggerChangeRoom(Player triggerPlayer)
    {
        var isHost = Flow != null && GameManager.Instance.IsHostPlayer(triggerPlayer);
        var ways = Flow?.GetCurrConnectedRoomDatas().Count ?? 0;
        if (isHost && ways > 1)
        {
            OVEvent.ViewLayerEvent.Invoke(new ShowVote { show = true });
        }
        else if (isHost)
        {
            ConfirmVote(0);
        }

        return isHost;
    }

    /// <summary>Opens the chosen way and takes the host's player to its door.</summary>
    public void ConfirmVote(int index)
    {
        if (Flow is not { } flow || index < 0 || index >= Math.Max(flow.GetCurrConnectedRoomDatas().Count, 1))
        {
            return;
        }

        var connection = flow.EnableBranchByIndex(index);
        GameManager.Instance.GetHostPlayer().Position = flow.GetConnectedDoorPosition(connection);
        OVEvent.ViewLayerEvent.Invoke(new ShowVote { show = false });
    }

    /// <summary>The player stands in an open way out, through which the host has to go first.</summary>
    public bool IsWaitingAtDoor(Player player) => Polling && Flow != null && !GameManager.Instance.IsHostPlayer(player)
        && player.Scene.doors.Exists(door => door.CurrentState == Door.DoorState.Open && LSVector2.Distance(door.Position, player.Position) < doorReach);

    /// <summary>Brings a step back that would lead a player through an open way out before the host, or the host before he has chosen; false when it leads nowhere there.</summary>
    public bool HoldInDoor(Player player, ref LSVector2 target)
    {
        if (!Polling || Flow == null || player == null)
        {
            return false;
        }

        var isHost = GameManager.Instance.IsHostPlayer(player);
        if (isHost && SceneManager.Instance.FindOpenScene(target) is { } next && next != player.Scene)
        {
            return false;
        }

        foreach (var door in player.Scene.doors)
        {
            var (way, inward) = (target - door.Position, door.Data.direction.ToVector());
            var beyond = -(way * inward) - (isHost ? hostDepth : doorDepth);
            if (door.CurrentState == Door.DoorState.Open && beyond > FP.Zero && (way - inward * (way * inward)).magnitude < doorWidth)
            {
                target += inward * beyond;
                return true;
            }
        }

        return false;
    }

    public bool CanMove(Player movePlayer, bool vertical) => GameManager.Instance.IsHostPlayer(movePlayer);

    public void Update(float deltaTime) { }

    public void DeInit()
    {
        Polling = false;
        Counting = false;
        SelectedDoor = null;
        SelectedScene = null;
    }

    private void SetPolling(bool polling)
    {
        Polling = polling;
        Counting = false;
        OVEvent.ViewLayerEvent.Invoke(new ChangePollStatus { polling = polling });
    }
}
