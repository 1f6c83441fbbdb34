using GameLogic;

namespace CustomEvents;

public struct ShowFX
{
    public LSVector2 position;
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
