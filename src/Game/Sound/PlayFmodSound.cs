/*
 * Ties a sound to the life of its object: Start begins the music or a sound attached to the
 * object, and OnDestroy ends it, since FmodPlayer leaves stopping an attached sound to its caller.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Sounds for as long as its object is there.</summary>
public sealed class PlayFmodSound : Component
{
    public PlayFmodSoundParam sound;
    public bool isBGM;

    private SoundInstance instance;

    protected override void Start()
    {
        if (isBGM)
        {
            FmodPlayer.PlayBGM(sound);
        }
        else
        {
            instance = FmodPlayer.PlayEventOnObj(Transform.Position, GameObject, sound);
        }
    }

    protected override void OnDestroy()
    {
        if (isBGM)
        {
            FmodPlayer.StopBGM();
        }
        else
        {
            instance.DetachAndStopAudio();
        }
    }
}
