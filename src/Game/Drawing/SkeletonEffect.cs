using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>An effect that a skeleton draws: plays from its beginning whenever it appears and goes when it is over.</summary>
public sealed class SkeletonEffect : Component
{
    public string animation = "play";

    /// <summary>Repeats until whoever showed it takes it away.</summary>
    public bool loop;

    private SkeletonAnimation figure;

    protected override void Awake()
    {
        figure = GetComponentInChildren<SkeletonAnimation>(true);
        figure.State.Complete += OnComplete;
    }

    protected override void OnEnable() => figure.ForceSetAnimation(animation, loop);

    private void OnComplete(TrackEntry entry)
    {
        if (!loop)
        {
            ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(GameObject);
        }
    }
}
