using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Lets its effect object go once nothing on it moves any more, or its time is up.</summary>
public sealed class AutoDestroy : Component, IPoolSpawned, IAutoDestroyed
{
    private const float CheckInterval = 0.25f;

    private readonly List<TweenAnimation> dtTweens = [];
    private ParticleSystem particle;

    /// <summary>0 for no limit.</summary>
    public float destroyDelay;

    public bool receiveDestroyMsg = true;

    public float delayCount;

    private RoutineHandle check;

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
        particle = GetComponentInChildren<ParticleSystem>();
        GameObject.GetComponentsInChildren(dtTweens);
    }

    protected override void OnEnable()
    {
        if (particle != null || dtTweens.Count > 0)
        {
            check = StartRoutine(CheckAlive());
        }
    }

    protected override void OnDisable() => StopRoutine(check);

    protected override void Update()
    {
        if (destroyDelay > 0)
        {
            delayCount += GameTime.Delta;
            if (destroyDelay <= delayCount)
            {
                DoDestroy();
            }
        }
    }

    private IEnumerator<Wait> CheckAlive()
    {
        yield return Wait.NextFrame;
        while ((particle is { Alive: true } && particle.IsAlive()) || CheckDoTweenAlive())
        {
            yield return Wait.Seconds(CheckInterval);
        }

        DoDestroy();
    }
}
