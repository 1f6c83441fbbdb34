using CustomEvents;

namespace GameLogic;

/// <summary>The screen at which a game begins.</summary>
public enum GameEntrance
{
    Start = 0,
    LocalMultiplayer = 1,
    OnlineMultiplayer = 2,
}

public abstract class PrefabDataEntrance : InteractablePrefabData
{
    public Collider2DData triggerBoxData;

    /// <summary>Out of order.</summary>
    public bool broke;
}

/// <summary>Where one sets out alone.</summary>
public class PrefabDataEnterGameTrigger : PrefabDataEntrance;

/// <summary>Where several set out at one screen.</summary>
public class PrefabDataEnterGameTriggerLocalMulti : PrefabDataEntrance;

/// <summary>Where one sets out with others online.</summary>
public class PrefabDataEnterGameTriggerMulti : PrefabDataEntrance;

/// <summary>A place in the hall from which one goes into a game.</summary>
public abstract class Entrance : InteractableDungeonUnit<PrefabDataEntrance>
{
    protected abstract GameEntrance Window { get; }

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.triggerBoxData, null);
    }

    public override bool CanUse(Player player) => !Data.broke;

    public override void Interacted(Player player)
    {
        if (CanUse(player))
        {
            OVEvent.ViewLayerEvent.Invoke(new ShowGameEntrance { entrance = Window });
        }
    }
}

public class EnterGameTrigger : Entrance, IConfiguredBy<PrefabDataEnterGameTrigger>
{
    protected override GameEntrance Window => GameEntrance.Start;
}

public class EnterGameTriggerLocalMulti : Entrance, IConfiguredBy<PrefabDataEnterGameTriggerLocalMulti>
{
    protected override GameEntrance Window => GameEntrance.LocalMultiplayer;
}

public class EnterGameTriggerMulti : Entrance, IConfiguredBy<PrefabDataEnterGameTriggerMulti>
{
    protected override GameEntrance Window => GameEntrance.OnlineMultiplayer;
}
