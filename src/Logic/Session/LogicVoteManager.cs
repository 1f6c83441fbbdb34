using CustomEvents;

namespace GameLogic;

/// <summary>
/// Which way the players take where several lead on: the host chooses, also while his hero lies there. With friends online the
/// room's owner may have let all of them choose, or have the host wait until everybody has come.
/// </summary>
/// <remarks>Who goes first, and who waits in the doorway, stands in LogicVoteManager.Doors.</remarks>
public partial class LogicVoteManager
{
    /// <summary>Frames in which all have to choose, and how many are left once all have.</summary>
    private const int pollFrames = 20 * 30;
    private const int lastFrames = 3 * 30;

    /// <summary>By slot the way that each player wants; -1 for none yet.</summary>
    private readonly int[] choices = [-1, -1, -1, -1];

    /// <summary>The frame in which the vote ends; 0 for never.</summary>
    private uint pollEnd;

    /// <summary>The way that they go as soon as the fire has burned down at which they rest.</summary>
    private int? wayAfterRest;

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

        FollowGathering();
    }

    public void DeInit()
    {
        Forget();
        Polling = false;
        Counting = false;
        SelectedDoor = null;
        SelectedScene = null;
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

    private static bool IsThere(int slot) => GameManager.Instance.allPrePlayerData[slot] is { isOffline: false, isKicked: false };

    /// <summary>One question after the other: nobody is asked for a way while he chooses a chip, or decides whether he rises again. That has no end in the battle: whoever has put his game away does not answer.</summary>
    private bool IsReady() => !ChoiceProcessManager.Instance.NeedWaitChoiceProcess()
        && !GameManager.Instance.allPlayers.Exists(static player => IsThere(player.PlayerIndex) && player.rebornSelectState == Player.RebornSelectState.SelectingReborn)
        && (VoteType != VoteType.Together || !GameManager.Instance.IsOnlineMultiPlayer || HasEverybodyCome());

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
