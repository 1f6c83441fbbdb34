namespace GameLogic;

/// <summary>An animation of a device's skeleton, with its sounds.</summary>
public struct AnimationData
{
    public string animationName;
    public bool loop;
    public PlayFmodSoundParam startAudio;
    public PlayFmodSoundParam loopAudio;
}
