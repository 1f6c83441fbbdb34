namespace GameLogic;

// Through an open door the host's player goes first and the others follow; while he lies there, any of them leads.
public partial class LogicVoteManager
{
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

    /// <summary>The frame in which the host waits no longer; 0 for never.</summary>
    private uint gatherEnd;

    /// <summary>Frames for which all have rested at an open way out; -1 once somebody has touched the exit behind it, until one steps back.</summary>
    private int rested;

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
        var leader = players.Find(static player => Walks(player) && Leads(player));
        var isAtRest = leader.FSM.CurrentState is PlayerIdleState && !ChoiceProcessManager.Instance.NeedWaitChoiceProcess()
            && !players.Exists(static player => Walks(player) && (player.HasSomethingToUse || player.HasSomebodyToRescue));
        rested = isAtRest ? rested + 1 : 0;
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

    /// <summary>The door in which somebody stands, once all who can walk are there. Where doors stay open, only who waits in one for the host wants to get on.</summary>
    private Door FindWayOn()
    {
        var players = GameManager.Instance.allPlayers;
        Door way = null;
        foreach (var player in players)
        {
            way ??= Walks(player) && (Flow == null ? !Leads(player) : Polling) ? FindDoorway(player) : null;
        }

        foreach (var player in players)
        {
            way = way != null && Walks(player) && LSVector2.Distance(player.Position, way.Position) >= doorReach ? null : way;
        }

        return way;
    }

    /// <summary>The host waits in the door, as long as he stays there, for whoever has not come or still decides something.</summary>
    private void FollowGathering()
    {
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

    /// <summary>The host, and while he lies there whoever lives.</summary>
    private static bool Leads(Player player) => player != null
        && (GameManager.Instance.IsHostPlayer(player) || (player.IsAlive && !GameManager.Instance.GetHostPlayer().IsAlive));

    /// <summary>The others wait for him at a door. The fallen are taken along, and so is whoever has lost his line.</summary>
    private static bool Walks(Player player) => player.IsAlive && IsThere(player.PlayerIndex);

    private static bool HasEverybodyCome() => !GameManager.Instance.allPlayers.Exists(static player => Walks(player) && !IsAtDoor(player));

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
}
