using CustomEvents;

namespace GameLogic;

/// <summary>A trap or a device like one, which a room switches on and off.</summary>
public interface ISwitchable
{
    bool CanBeClosedByPlayer();

    void Open();

    void Close();
}

/// <summary>A way out of a room that is no door.</summary>
public interface IPortal
{
    bool MarkSelectTip { get; set; }

    void Active(bool value);

    bool CanBeTeleport();

    void Teleport(Player player);

    void Reset();

    LSVector2 GetPosition();
}

/// <summary>What opens and closes with a fight: doors, traps, portals.</summary>
public partial class Scene
{
    private const float firstLook = 0.3f;
    private const float nextLook = 1;

    /// <summary>In rooms of these kinds an arrow shows the way on.</summary>
    private static readonly ESpawnerDataType[] goTipWhiteList = [ESpawnerDataType.Chest, ESpawnerDataType.Challenge, ESpawnerDataType.Rift];

    private readonly List<ISwitchable> switchableTraps = [];

    public readonly List<Door> doors = [];
    public readonly List<SwitchDoor> switchDoors = [];
    public IPortal scenePortal;
    public P2PPortal inPortal;
    public P2PPortal inOutPortal;
    public List<P2PPortal> chunkPortals = [];
    public Shopkeeper shop;
    public ObeliskRefresher refresher;
    public bool isClosed;

    /// <summary>Must be used before the doors open.</summary>
    private AwardTrigger awardTrigger;

    public void OpenDoor()
    {
        doors.ForEach(door => door.Open());
        isClosed = false;
        ShowWayOut();
        ActivePortal(true);
        LogicVoteManager.Instance.BeginPoll(this);
        OVEvent.ViewLayerEvent.Invoke(new WaysOutChanged { open = true });
    }

    public void CloseDoor()
    {
        doors.ForEach(door => door.Close());
        isClosed = true;
        OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { type = GoTipType.Door });
        ActivePortal(false);
        LogicVoteManager.Instance.EndPoll(this);
        OVEvent.ViewLayerEvent.Invoke(default(WaysOutChanged));
    }

    /// <summary>Opens the doors as soon as nothing is left to be handed out or chosen.</summary>
    public void DoOpenDoor()
    {
        var run = spawnRun;
        LogicTimer.Get().Start(firstLook, nextLook, task =>
        {
            if (run != spawnRun)
            {
                task.Stop();
            }
            else if (!absorbingEnergy && IsAwardSettled() && !ChoiceProcessManager.Instance.NeedWaitChoiceProcess())
            {
                OpenDoor();
                task.Stop();
            }
        });
    }

    public void ActivePortal(bool state)
    {
        scenePortal?.Active(state);
        foreach (var portal in (ReadOnlySpan<P2PPortal>)[inPortal, inOutPortal, .. chunkPortals])
        {
            if (portal != null)
            {
                portal.Active = state;
            }
        }
    }

    public void OpenTraps() => switchableTraps.ForEach(trap => trap.Open());

    public void CloseTraps() => switchableTraps.ForEach(trap => trap.Close());

    /// <summary>Those that let themselves be closed by a player.</summary>
    public void CloseTrapsByPlayer()
    {
        foreach (var trap in switchableTraps)
        {
            if (trap.CanBeClosedByPlayer())
            {
                trap.Close();
            }
        }
    }

    public void AddSwitchableTrap(ISwitchable trap)
    {
        switchableTraps.Add(trap);
        if (SpawnerDataType == ESpawnerDataType.Rift)
        {
            trap.Close();
        }
    }

    private bool IsAwardSettled() => awardTrigger == null || !GameManager.Instance.Company.Exists(awardTrigger.CanUse);

    private void ShowWayOut()
    {
        if (HasLocalPlayer && Array.IndexOf(goTipWhiteList, SpawnerDataType) >= 0 && GameManager.Instance.gameMode != GameManager.GameMode.Tutorial
            && doors.Find(door => door.CurrentState == Door.DoorState.Open) is { } open)
        {
            OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { show = true, targetPosition = open.Position, type = GoTipType.Door });
        }
    }
}
