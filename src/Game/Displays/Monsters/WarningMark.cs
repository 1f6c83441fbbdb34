using System.Numerics;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex;

/// <summary>Ground on which a leap or a shot will land. Its core reaches the rim as it does.</summary>
public sealed class WarningMark : Component, IDisplayDeSpawned
{
    /// <summary>Half a hero: so much beyond its own rim a blow reaches whoever stands there.</summary>
    public const float Margin = 0.24f;

    /// <summary>Seconds that it is shown after the blow.</summary>
    private const float Linger = 0.2f;

    /// <summary>From the middle of a hero's body, which blows meet, to his feet, at which players look.</summary>
    private static readonly Vector3 toFloor = new(0, -0.3f, 0);

    // Width of each size in units.
    private static readonly (float Width, string Template)[] sizes =
        [(1.2f, "Displays/marks/small"), (1.9f, "Displays/marks/medium"), (3.2f, "Displays/marks/large")];

    public SkeletonAnimation figure;

    private double endTime;

    /// <summary>Who warns; nobody once the mark has gone.</summary>
    public object Owner { get; private set; }

    /// <summary>It goes by itself.</summary>
    public bool IsTimed => !double.IsPositiveInfinity(endTime);

    /// <summary>Where on the floor a blow is marked.</summary>
    public static Vector3 Under(LSVector2 blow) => blow.ToVector() + toFloor;

    /// <param name="seconds">0 for until it is taken away.</param>
    public static WarningMark Show(object owner, LSVector2 blow, float radius, float seconds)
    {
        var width = 2 * (radius + Margin);
        var (drawn, template) = width < 1.5f ? sizes[0] : width < 2.5f ? sizes[1] : sizes[2];
        if (ResourceCacheManager.Instance.SpawnGameoObjectByResourcePath(template, true)?.GetComponent<WarningMark>() is not { } mark)
        {
            return null;
        }

        mark.Owner = owner;
        mark.Transform.Position = Under(blow);
        mark.Transform.LocalScale = new Vector2(width / drawn);
        mark.endTime = seconds > 0 ? GameTime.Now + seconds + Linger : double.PositiveInfinity;
        mark.figure.timeScale = seconds > 0 ? 1 / seconds : 1;
        mark.figure.ForceSetAnimation("play", false);
        return mark;
    }

    public void Hide() => ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(GameObject);

    public void OnDisplayDeSpawned() => Owner = null;

    protected override void Update()
    {
        if (GameTime.Now >= endTime)
        {
            Hide();
        }
    }
}
