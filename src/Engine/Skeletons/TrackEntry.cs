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
    public float TrackTime { get; set; }

    /// <summary>Seconds a waiting entry lets the one before it play; 0 lets it end its pass.</summary>
    public float Delay { get; internal set; }

    /// <summary>Seconds in which it takes over from the pose before.</summary>
    public float MixDuration { get; set; }

    public float Duration => Animation?.Duration ?? MixDuration;

    public float AnimationTime =>
        Animation == null || Duration <= 0 ? 0 : Loop ? TrackTime % Duration : TrackTime < Duration ? TrackTime : Duration;

    public bool IsComplete => TrackTime >= Duration;

    internal TrackEntry Next;
    internal float LastTime = -1;
    internal bool InUse;
}
