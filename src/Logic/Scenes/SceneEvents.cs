using GameLogic;

namespace CustomEvents;

/// <summary>The view loads the display of a room.</summary>
public struct LoadScene
{
    public string sceneName;
}

public struct UpdateSceneDisplay
{
    public bool updatePosition;
    public bool updateDoors;
    public bool hideRoom;

    /// <summary>The players are in it now.</summary>
    public bool realEnterRoom;

    public Scene scene;
}

/// <summary>The doors of the players' room have opened or closed.</summary>
public struct WaysOutChanged
{
    public bool open;
}

public struct ChangeMiniMapState
{
    public Scene scene;
    public bool show;
}

public struct LocalPlayerChangeScene
{
    public Scene oldScene;
    public Scene newScene;
}

public struct BattleBoss
{
    public bool show;
    public Monster boss;
}

public enum GoTipType
{
    Door = 0,
    Chest = 1,
}

/// <summary>An arrow that shows the way.</summary>
public struct ShowGoTip
{
    public bool show;
    public LSVector2 targetPosition;
    public GoTipType type;
}

public struct ShowSceneExtensionTip
{
    public bool show;
}

/// <summary>Monsters will break in, or a rift has opened.</summary>
public struct ShowRaidTip
{
    public bool show;
}

/// <summary>The time before a raid; it ends with the raid itself or is called off.</summary>
public struct ShowRaidPrepare
{
    public bool show;
    public bool cancel;
    public FP time;
}

/// <summary>Only what is near the player can be seen.</summary>
public struct ShowSightMask
{
    public bool show;
}

/// <summary>A map that lies open over the fight closes.</summary>
public struct UICloseMiniMap;

public struct ShowRoomCleanTip;

public struct ShowEnergyOnRoomClean
{
    public int energycount;

    /// <summary>It fills a level, so a chip can be chosen.</summary>
    public bool choose;
}

public struct OnMonsterDead
{
    public LSVector2 monsterpos;
    public Scene scene;
}

public struct CompleteRift;

public struct SceneLevelUp
{
    public Scene scene;
}

/// <summary>From now on the map shows every room, or no longer.</summary>
public struct ShowWholeMiniMapChanged;

// On the bus of a device.

/// <summary>What lies behind a door.</summary>
public struct ShowRewardTypeIcon
{
    public bool show;
}

/// <summary>The prompt of a boss room's altar, on the player's bus.</summary>
public struct BossTriggerEvent
{
    public Player player;
    public bool show;
    public BossTrigger bossTrigger;
}

/// <summary>Players gather for the next floor.</summary>
public struct ShowNextLevelPrepare
{
    public bool show;
    public bool playerCountFull;
    public BossTrigger bossTrigger;
}
