/*
 * Hands its object back to the resource cache when its time is up, or when its particles, figure
 * and tweens are all at rest. Awake gathers these from the object and what lies below it, and
 * Update counts the time and looks at them now and then. OnAutoDestroy lets others ask for the
 * same end, if receiveDestroyMsg allows it.
 */
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Lets its effect object go once nothing on it moves any more, or its time is up.</summary>
public sealed class AutoDestroy : Component, IPoolSpawned, IAutoDestroyed
{
    /// <summary>
    /// Seconds between two looks at what moves, so that the tweens are not gone through on every
    /// update.
    /// </summary>
    private const float CheckInterval = 0.25f;

    private readonly List<TweenAnimation> dtTweens = [];
    private ParticleSystem particle;
    private SkeletonEffect figure;

    /// <summary>0 for no limit.</summary>
    public float destroyDelay;

    public bool receiveDestroyMsg = true;

    public float delayCount;

    private float untilCheck;

    /// <summary>It has no end of its own.</summary>
    public bool Lasts => destroyDelay <= 0 && (figure is { loop: true } || particle is { Loops: true } || dtTweens.Exists(static tween => tween.Loops < 0)
        || (figure == null && particle == null && dtTweens.Count == 0));

    /// <summary>
    /// An object from the pool still has the time of its last use, which would end it too early.
    /// </summary>
    public void OnSpawned() => delayCount = 0;

    public void OnAutoDestroy()
    {
        if (receiveDestroyMsg)
        {
            DoDestroy();
        }
    }

    public void DoDestroy() => ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(GameObject);

    public bool CheckDoTweenAlive()
    {
        foreach (var tween in dtTweens)
        {
            if (tween.IsPlaying)
            {
                return true;
            }
        }

        return false;
    }

    protected override void Awake()
    {
        // What lies below wakes later.
        particle = GetComponentInChildren<ParticleSystem>(true);
        figure = GetComponentInChildren<SkeletonEffect>(true);
        GameObject.GetComponentsInChildren(dtTweens, true);
    }

    /// <summary>
    /// The first update after enabling looks at once.
    /// </summary>
    protected override void OnEnable() => untilCheck = 0;

    protected override void Update()
    {
        delayCount += GameTime.Delta;
        // The limit holds even while something moves: with a delay of 2 it goes once 2 seconds are
        // counted.
        if (destroyDelay > 0 && destroyDelay <= delayCount)
        {
            DoDestroy();
        }
        else if ((particle != null || figure != null || dtTweens.Count > 0) && (untilCheck -= GameTime.Delta) <= 0)
        {
            untilCheck = CheckInterval;
            // One that still moves is enough to keep the object; an object with none of the three
            // never comes here and can only go by its time or when asked.
            if (!(particle is { Alive: true } && particle.IsAlive()) && figure is not { IsPlaying: true } && !CheckDoTweenAlive())
            {
                DoDestroy();
            }
        }
    }
}
