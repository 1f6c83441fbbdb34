using GameLogic;

namespace CustomEvents;

public struct ShowFX
{
    public LSVector2 position;

    /// <summary>On whose body it is shown, wherever that is drawn; none for one at a place.</summary>
    public DungeonUnit on;
    public Scene scene;
    public ShowFXData fxData;
    public LSVector2 direction;
    public Player player;
}

public struct PlayAudioOneShotEvent
{
    public Player player;
    public LSVector2 position;
    public PlayFmodSoundParam param;
}

public enum FlyingSoulType
{
    Normal = 0,
    GhostSoul = 1,
    Poison = 2,
    BossRunestoneKingCube = 3,
    AnnieTalent = 4,
    Bomb = 5,
    Coin = 6,
    White = 7,
    Red = 8,
    Blue = 9,
    Yellow = 10,
}

/// <summary>A light flies to a unit, or with the id 0 to a place.</summary>
public struct ShowFlyingSoul
{
    public int targetID;
    public LSVector2 targetPosition;
    public LSVector2 startPoint;
    public FlyingSoulType type;
    public float flyTime;
}
