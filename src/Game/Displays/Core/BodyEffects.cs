using System.Collections.Generic;
using System.Numerics;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>An effect that clings to a body.</summary>
public struct BodyFXData
{
    public GameObject obj;
    public double startTime;

    /// <summary>Seconds; 0 for until it is taken away.</summary>
    public float destroyDelay;

    internal Transform hangsOn;

    /// <summary>False once it has ended by itself; its object may then serve somebody else.</summary>
    public readonly bool IsThere => obj is { Alive: true, ActiveSelf: true } && obj.Transform.Parent == hangsOn;
}

/// <summary>The effects that cling to one body. The same effect may be there several times under names of its own.</summary>
/// <remarks>Displays make theirs when they wake: copies of a template would share it.</remarks>
public sealed class BodyEffects
{
    private readonly Dictionary<(string Name, int Effect), BodyFXData> shown = [];
    private readonly List<(string, int)> gone = [];

    public int Count => shown.Count;

    /// <summary>Shows or removes an effect. What it gives back is to be hung on the body and then kept with <see cref="Add"/>.</summary>
    public GameObject Show(in ShowFXOnBody e, Vector3 body)
    {
        if (EffectDatabase.Instance.Get(e.effectID) is not { } effect)
        {
            return null;
        }

        var key = KeyOf(e);
        if (shown.TryGetValue(key, out var present))
        {
            if (e.show && effect.interval > 0 && GameTime.Now - present.startTime < effect.interval)
            {
                return null;
            }

            Remove(key);
        }

        // The effect adds its own offset.
        return e.show ? GameManager.Instance.ShowEffect(body + e.anchorOffset.ToVector(), effect, e.direction) : null;
    }

    public BodyFXData Add(in ShowFXOnBody e, GameObject obj) =>
        shown[KeyOf(e)] = new BodyFXData { obj = obj, startTime = GameTime.Now, hangsOn = obj.Transform.Parent };

    /// <summary>Forgets what has ended.</summary>
    public void Update()
    {
        if (shown.Count == 0)
        {
            return;
        }

        foreach (var (key, effect) in shown)
        {
            if (!effect.IsThere || (effect.destroyDelay > 0 && GameTime.Now > effect.startTime + effect.destroyDelay))
            {
                gone.Add(key);
            }
        }

        RemoveGone();
    }

    /// <summary>The body vanishes: what is over in a moment would begin anew where it comes back.</summary>
    public void EndPassing()
    {
        foreach (var (key, effect) in shown)
        {
            if (effect.IsThere && effect.obj.GetComponent<AutoDestroy>() is { Lasts: false })
            {
                gone.Add(key);
            }
        }

        RemoveGone();
    }

    public void Clear()
    {
        foreach (var effect in shown.Values)
        {
            Return(effect);
        }

        shown.Clear();
    }

    private static (string, int) KeyOf(in ShowFXOnBody e) => (e.uniqueID ?? "", e.effectID);

    private static void Return(in BodyFXData effect)
    {
        if (effect.IsThere)
        {
            ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(effect.obj);
        }
    }

    private void RemoveGone()
    {
        foreach (var key in gone)
        {
            Remove(key);
        }

        gone.Clear();
    }

    private void Remove((string, int) key)
    {
        shown.Remove(key, out var effect);
        Return(effect);
    }
}
