using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>An effect that a skeleton draws: plays from its beginning whenever it appears, and goes when all on it is over.</summary>
public sealed class SkeletonEffect : Component
{
    public string animation = "play";

    /// <summary>Repeats until whoever showed it takes it away.</summary>
    public bool loop;

    /// <summary>How long one play takes; 0 as it is drawn.</summary>
    public float seconds;

    private SkeletonAnimation figure;

    public bool IsPlaying { get; private set; }

    protected override void Awake()
    {
        figure = GetComponentInChildren<SkeletonAnimation>(true);
        figure.State.Complete += OnComplete;
        GameObject.GetOrAddComponent<AutoDestroy>();
    }

    protected override void OnEnable()
    {
        figure.Enabled = IsPlaying = true;
        figure.ForceSetAnimation(animation, loop);
        figure.timeScale = seconds > 0 ? figure.State.GetCurrent(0).Animation.Duration / seconds : 1;
    }

    private void OnComplete(TrackEntry entry)
    {
        // Sparks may still fly.
        if (!loop)
        {
            figure.Enabled = IsPlaying = false;
        }
    }
}
