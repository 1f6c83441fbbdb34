using CustomEvents;

namespace GameLogic;

/// <summary>
/// Who leads the way: the host's player opens the next room, the others follow; while he lies there, any of them. In company the
/// room's owner may have let all choose between several ways, or have the host wait until everybody has come.
/// </summary>
public class LogicVoteManager
{
    /// <summary>Frames in which all have to choose, and how many are left once all have.</summary>
    private const int pollFrames = 20 * 30;
    private const int lastFrames = 3 * 30;

    /// <summary>Frames that the host waits in the door for those who dawdle.</summary>
    private const int gatherFrames = 10 * 30;

    /// <summary>Frames after which whoever stands still in a doorway wants to get on.</summary>
    private const int restFrames = 30;

    private static readonly FP doorReach = 2;

    /// <summary>The host is at the door as soon as he has touched its threshold.</summary>
    private static readonly FP hostReach = 4;

    private static readonly FP doorWidth = 2;

    /// <summary>Only between its jambs anybody comes so near to a door: the wall beside it stops him before.</summary>
    private static readonly FP jambDepth = -0.6f;

    /// <summary>How far beyond a door's position the others come before the host: into the doorway, where they are seen.</summary>
    private static readonly FP doorDepth = -0.5f;

    /// <summary>The host comes as far as to where the choice is shown, and stays there until he has chosen.</summary>
    private static readonly FP hostDepth = 1.6f;

    /// <summary>By slot the way that each player wants; -1 for none yet.</summary>
    private readonly int[] choices = [-1, -1, -1, -1];

    /// <summary>The frame in which the vote ends, or the host waits no longer; 0 for never.</summary>
    private uint pollEnd;
    private uint gatherEnd;

    /// <summary>The way that they go as soon as the fire has burned down at which they rest.</summary>
    private int? wayAfterRest;

    /// <summary>Frames for which all have rested at an open way out; -1 once somebody has touched the exit behind it, until one steps back.</summary>
    private int rested;

    public static LogicVoteManager Instance => Battle.Current.votes;

    public VoteType VoteType { get; set; }

    /// <summary>The exits of the current room are open for choosing.</summary>
    public bool Polling { get; private set; }

    /// <summary>All have chosen: the last seconds in which somebody may change his mind.</summary>
    public bool Counting { get; private set; }

    /// <summary>The players choose by the number of their votes.</summary>
    public bool IsPoll => VoteType == VoteType.Polls && GameManager.Instance.IsOnlineMultiPlayer;

    public Door SelectedDoor { get; private set; }

    public Scene SelectedScene { get; private set; }

    public float PollLeftTime => pollEnd == 0 ? lastFrames / 30f : Math.Max(0, (int)(pollEnd - Frame)) / 30f;

    private static uint Frame => GameManager.Instance.GetFrameNum();

    private static int Ways => Flow?.GetCurrConnectedRoomDatas().Count ?? 0;

    /// <summary>Only there a way is chosen; on other floors players walk through the doors.</summary>
    private static RoomFlowVertical Flow => GameManager.Instance.RoomFlow as RoomFlowVertical;

    /// <summary>The exits of a room have opened. A secret room leads nowhere: whoever comes there leaves the others their vote.</summary>
    public void BeginPoll(Scene room)
    {
        if (Flow is { } flow && !room.IsSecretRoom)
        {
            SelectedScene = flow.GetCurrentScene();
            SetPolling(true);
        }
    }

    public void EndPoll(Scene room)
    {
        if (Polling && !room.IsSecretRoom)
        {
            SelectedScene = null;
            SetPolling(false);

            // A choice that came too late for the last room would lie over the fight in this one.
            OVEvent.ViewLayerEvent.Invoke(new ShowVote { show = false });
        }
    }

    public void UpdateNextRoomInfo()
    {
        if (Flow != null)
        {
            OVEvent.ViewLayerEvent.Invoke(new ChangePollStatus { polling = true });
        }
    }

    /// <summary>A player touched an exit; with one way on whoever leads takes it at once, else the choice is shown.</summary>
    public bool TriggerChangeRoom(Player triggerPlayer)
    {
        var isHost = Flow != null && Leads(triggerPlayer);
        var isShown = false;
        rested = isHost ? -1 : rested;
        if (isHost && !IsReady())
        {
            gatherEnd = Frame + gatherFrames;
        }
        else if (isHost)
        {
            isShown = BeginChoice();
        }

        Log.Info($"TriggerChangeRoom {isHost}{(isShown ? $" Invoke CustomEvents.ShowVote. room count {Ways}" : "")}");
        return isHost;
    }

    /// <summary>What a player wants, as long as the exits are open. Where all choose that is his vote, else only the host's is of interest.</summary>
    public void Choose(int slot, int index)
    {
        if (!Polling || index < 0 || index >= Ways || (!IsPoll && slot != GameManager.Instance.GetCurrHostPlayerIndex()))
        {
            return;
        }

        choices[slot] = index;
        OVEvent.ViewLayerEvent.Invoke(new SelectVote { index = index });
    }

    /// <summary>The host has decided. Where all choose, he has only begun the vote.</summary>
    public void Decide(int slot, int index)
    {
        if (!Polling || slot != GameManager.Instance.GetCurrHostPlayerIndex())
        {
            return;
        }

        if (!IsPoll || Ways < 2)
        {
            ConfirmVote(index);
            return;
        }

        if (pollEnd == 0 && IsReady())
        {
            BeginChoice();
        }

        if (pollEnd != 0)
        {
            Choose(slot, index);
        }
    }

    /// <summary>The way that the player wants; -1 for none yet, and for whoever has left.</summary>
    public int GetChoice(int slot) => IsThere(slot) ? choices[slot] : -1;

    /// <summary>Votes that were cast, and those who have one: whoever is still there.</summary>
    public int CountVotes(out int voters)
    {
        var votes = voters = 0;
        for (var slot = 0; slot < GameManager.Instance.allPrePlayerData.Length; slot++)
        {
            if (IsThere(slot))
            {
                voters++;
                votes += choices[slot] >= 0 ? 1 : 0;
            }
        }

        return votes;
    }

    /// <summary>Opens the chosen way and takes the host's player to its door.</summary>
    public void ConfirmVote(int index)
    {
        if (Flow is not { } flow || index < 0 || index >= flow.GetCurrConnectedRoomDatas().Count)
        {
            return;
        }

        if (RelicBonfire.IsBurning)
        {
            wayAfterRest = index;
            return;
        }

        Forget();
        var connection = flow.EnableBranchByIndex(index);
        GameManager.Instance.GetHostPlayer().Position = flow.GetConnectedDoorPosition(connection);
        OVEvent.ViewLayerEvent.Invoke(new ShowVote { show = false });
    }

    /// <summary>The player stands in an open way out, through which the host has to go first; or he is the host and waits for the others.</summary>
    public bool IsWaitingAtDoor(Player player) => Flow == null
        ? FindDoorway(player) != null && !Leads(player)
        : Polling && (!Leads(player) || gatherEnd != 0) && IsAtDoor(player);

    /// <summary>Brings a step back that would lead a player through an open way out before the host, or the host before he has chosen; false when it leads nowhere there.</summary>
    public bool HoldInDoor(Player player, ref LSVector2 target)
    {
        if (!Polling || Flow == null || player == null)
        {
            return false;
        }

        var isHost = Leads(player);
        if (isHost && SceneManager.Instance.FindOpenScene(target) is { } next && next != player.Scene)
        {
            return false;
        }

        foreach (var door in player.Scene.doors)
        {
            var beyond = door.GetDepth(target, out var aside) - (isHost ? hostDepth : doorDepth);
            if (door.CurrentState == Door.DoorState.Open && beyond > FP.Zero && aside < doorWidth)
            {
                target += door.Data.direction.ToVector() * beyond;
                return true;
            }
        }

        return false;
    }

    public bool CanMove(Player movePlayer, bool vertical) => Leads(movePlayer);

    public void Update(float deltaTime)
    {
        FollowRest();
        if (IsPoll && !Counting && pollEnd != 0 && CountVotes(out var voters) == voters)
        {
            Counting = true;
            pollEnd = Frame + lastFrames;
        }

        if (pollEnd != 0 && Frame >= pollEnd)
        {
            ConfirmVote(FindMostWanted());
        }

        if (wayAfterRest is { } way)
        {
            ConfirmVote(way);
        }

        if (gatherEnd != 0 && !GameManager.Instance.allPlayers.Exists(static player => Leads(player) && IsAtDoor(player)))
        {
            gatherEnd = 0;
        }
        else if (gatherEnd != 0 && (IsReady() || (Frame >= gatherEnd && !ChoiceProcessManager.Instance.NeedWaitChoiceProcess())))
        {
            gatherEnd = 0;
            BeginChoice();
        }
    }

    public void DeInit()
    {
        Forget();
        Polling = false;
        Counting = false;
        SelectedDoor = null;
        SelectedScene = null;
    }

    /// <summary>The exit lies a step behind the doorway, where nobody sees it: who stops short of it would stand there for ever. Who has friends waits there until they are at the door, too.</summary>
    private void FollowRest()
    {
        if (FindWayOn() is not { } door)
        {
            rested = 0;
            return;
        }

        if (rested < 0)
        {
            return;
        }

        var players = GameManager.Instance.allPlayers;
        var leader = players.Find(static player => player.IsAlive && Leads(player));
        rested = leader.FSM.CurrentState is PlayerIdleState && !players.Exists(static player => player.IsAlive && (player.HasSomethingToUse || player.HasSomebodyToRescue)) ? rested + 1 : 0;
        if (rested == restFrames && Flow != null)
        {
            TriggerChangeRoom(leader);
        }
        else if (rested == restFrames)
        {
            leader.Position = door.Position;
            leader.FootMove(-door.Data.direction.ToVector() * doorReach, true);
        }
    }

    /// <summary>The door in which somebody stands, once all who live are there. Where doors stay open, only who waits in one for the host wants to get on.</summary>
    private Door FindWayOn()
    {
        var players = GameManager.Instance.allPlayers;
        Door way = null;
        foreach (var player in players)
        {
            way ??= player.IsAlive && (Flow == null ? !Leads(player) : Polling) ? FindDoorway(player) : null;
        }

        foreach (var player in players)
        {
            way = way != null && player.IsAlive && LSVector2.Distance(player.Position, way.Position) >= doorReach ? null : way;
        }

        return way;
    }

    /// <summary>False when there is but one way, which is taken at once.</summary>
    private bool BeginChoice()
    {
        if (Ways < 2)
        {
            ConfirmVote(0);
            return false;
        }

        // Whoever touches the door again does not begin anew.
        pollEnd = IsPoll && pollEnd == 0 ? Frame + pollFrames : pollEnd;
        OVEvent.ViewLayerEvent.Invoke(new ShowVote { show = true });
        return true;
    }

    /// <summary>Of ways that are wanted alike the host's, or else the first.</summary>
    private int FindMostWanted()
    {
        var hosts = choices[GameManager.Instance.GetCurrHostPlayerIndex()];
        var (best, most) = (Math.Max(0, hosts), Count(hosts));
        for (var way = 0; way < Ways; way++)
        {
            if (Count(way) > most)
            {
                (best, most) = (way, Count(way));
            }
        }

        return best;

        int Count(int way)
        {
            var votes = 0;
            for (var slot = 0; slot < GameManager.Instance.allPrePlayerData.Length; slot++)
            {
                votes += way >= 0 && choices[slot] == way && IsThere(slot) ? 1 : 0;
            }

            return votes;
        }
    }

    /// <summary>The host, and while he lies there whoever lives.</summary>
    private static bool Leads(Player player) => player != null
        && (GameManager.Instance.IsHostPlayer(player) || (player.IsAlive && !GameManager.Instance.GetHostPlayer().IsAlive));

    private static bool IsThere(int slot) => GameManager.Instance.allPrePlayerData[slot] is { isOffline: false, isKicked: false };

    /// <summary>One question after the other: nobody is asked for a way while he chooses a chip, or decides whether he rises again. That has no end in the battle: whoever has put his game away does not answer.</summary>
    private bool IsReady() => !ChoiceProcessManager.Instance.NeedWaitChoiceProcess()
        && !GameManager.Instance.allPlayers.Exists(static player => IsThere(player.PlayerIndex) && player.rebornSelectState == Player.RebornSelectState.SelectingReborn)
        && (VoteType != VoteType.Together || !GameManager.Instance.IsOnlineMultiPlayer || HasEverybodyCome());

    /// <summary>The fallen are taken along.</summary>
    private static bool HasEverybodyCome() =>
        !GameManager.Instance.allPlayers.Exists(static player => player.IsAlive && IsThere(player.PlayerIndex) && !IsAtDoor(player));

    private static bool IsAtDoor(Player player)
    {
        var reach = Leads(player) ? hostReach : doorReach;
        return player.Scene?.doors.Exists(door => door.CurrentState == Door.DoorState.Open && LSVector2.Distance(door.Position, player.Position) < reach) == true;
    }

    /// <summary>The open way out in which he stands. Where doors are open all the time, only who steps into one wants to get on.</summary>
    private static Door FindDoorway(Player player)
    {
        foreach (var door in player.Scene?.doors ?? [])
        {
            if (door.CurrentState == Door.DoorState.Open && door.GetDepth(player.Position, out var aside) > jambDepth && aside < doorWidth)
            {
                return door;
            }
        }

        return null;
    }

    private void Forget()
    {
        Array.Fill(choices, -1);
        (pollEnd, gatherEnd, wayAfterRest, Counting) = (0, 0, null, false);
    }

    private void SetPolling(bool polling)
    {
        Polling = polling;
        Forget();
        OVEvent.ViewLayerEvent.Invoke(new ChangePollStatus { polling = polling });
    }
}
