namespace Gravenmoor.Engine;

/// <summary>One animation playing, or waiting, on a track. The state reuses it once its end was told.</summary>
public sealed class TrackEntry
{
    /// <summary>Null while the track fades to the pose at rest.</summary>
    public SkeletalAnimation Animation { get; internal set; }
    public int TrackIndex { get; internal set; }
    public bool Loop { get; set; }
    public float TimeScale { get; set; } = 1;

    /// <summary>Seconds since this entry began, over all its loops.</summary>
    public float TrackTime
    {
        get => Time;
        set
        {
            Time = value;
            Passes = Loop && Duration > 0 ? (int)(value / Duration) : 0;
            Told = value - Passes * Duration;
        }
    }

    /// <summary>Seconds a waiting entry lets the one before it play; 0 lets it end its pass.</summary>
    public float Delay { get; internal set; }

    /// <summary>Seconds in which it takes over from the pose before.</summary>
    public float MixDuration { get; set; }

    public float Duration => Animation?.Duration ?? MixDuration;

    public float AnimationTime =>
        Animation == null || Duration <= 0 ? 0 : Loop ? TrackTime % Duration : TrackTime < Duration ? TrackTime : Duration;

    public bool IsComplete => TrackTime >= Duration;

    internal TrackEntry Next;
    internal float Time;

    /// <summary>How often it has played through.</summary>
    internal int Passes;

    /// <summary>Up to where in this pass its events were told.</summary>
    internal float Told;

    internal bool InUse;
}
