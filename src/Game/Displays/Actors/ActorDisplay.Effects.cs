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
}

// What hangs on the actor: effects on its body, lines to others, numbers.
public partial class ActorDisplay
{
    private const int OrdersPerEffect = 100;

    private static readonly List<Renderer> attachedRenderers = [];
    private static readonly List<(string, int)> ended = [];

    // The same effect may be there several times under names of its own.
    private readonly Dictionary<(string Name, int Effect), BodyFXData> bodyFX = [];
    private readonly Dictionary<LineRenderer, ActorDisplay> connectLines = [];

    /// <summary>Shows or removes an effect; returns what was shown.</summary>
    public BodyFXData ShowFXOnBody(ShowFXOnBody e)
    {
        if (EffectDatabase.Instance.Get(e.effectID) is not { } effect)
        {
            return default;
        }

        var key = (e.uniqueID ?? "", e.effectID);
        if (bodyFX.TryGetValue(key, out var present))
        {
            if (e.show && effect.interval > 0 && GameTime.Now - present.startTime < effect.interval)
            {
                return default;
            }

            bodyFX.Remove(key);
            ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(present.obj);
        }

        if (!e.show)
        {
            return default;
        }

        var resolved = effect.Get(e.direction);
        var place = Position + (e.anchorOffset + resolved.offset).ToVector();
        var obj = GameManager.Instance.ShowEffect(place, effect, e.direction);
        if (obj == null)
        {
            return default;
        }

        if (e.changeLayerAsActor)
        {
            AddChild(obj, resolved.displayOnUnit switch { EffectDisplayType.Behind => -1, EffectDisplayType.Front => 1, _ => 0 });
        }
        else
        {
            obj.Transform.SetParent(allRoot.Transform);
        }

        return bodyFX[key] = new BodyFXData { obj = obj, startTime = GameTime.Now };
    }

    /// <summary>Hangs an object on the figure so that it grows with it.</summary>
    /// <param name="sign">1 draws it in front, -1 behind, 0 leaves its order.</param>
    public void AddChild(GameObject obj, int sign)
    {
        var scale = obj.Transform.LocalScale;
        obj.Transform.SetParent(internalSpawnPoolRoot.Transform);
        obj.Transform.LocalScale = scale;
        if (sign == 0)
        {
            return;
        }

        obj.GetComponentsInChildren(attachedRenderers);
        foreach (var renderer in attachedRenderers)
        {
            renderer.SortingLayer = skeletonAnimation.SortingLayer;
            renderer.SortingOrder = sign * OrdersPerEffect * (bodyFX.Count + 1);
        }
    }

    /// <summary>For displays that ride on this one.</summary>
    public void AddExternalChild(GameObject obj) => externalSpawnPoolRoot.AddChild(obj, false);

    private void OnShowFXOnBody(ShowFXOnBody e) => ShowFXOnBody(e);

    private void OnShowLineConnect(ShowLineConnect e)
    {
        if (DungeonUnitDisplayManager.Instance.GetDisplayById<ActorDisplay>(e.target.UnitId) is not { } target)
        {
            return;
        }

        var way = e.target.Position - Entity.Position;
        var obj = GameManager.Instance.ShowEffect(Position, e.lineEffectID, way);
        if (obj?.GetComponentInChildren<LineRenderer>() is { } line)
        {
            obj.Transform.SetParent(Transform);
            SetLine(line, target);
            connectLines[line] = target;
        }
    }

    private void UpdateBodyFX()
    {
        if (bodyFX.Count == 0)
        {
            return;
        }

        foreach (var (key, effect) in bodyFX)
        {
            if (!effect.obj.IsAlive() || effect.destroyDelay > 0 && GameTime.Now > effect.startTime + effect.destroyDelay)
            {
                ended.Add(key);
            }
        }

        foreach (var key in ended)
        {
            bodyFX.Remove(key, out var effect);
            ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(effect.obj);
        }

        ended.Clear();
    }

    private void UpdateLines()
    {
        foreach (var (line, target) in connectLines)
        {
            var both = IsThere(this) && target.IsAlive() && IsThere(target);
            line.GameObject.SetActive(both);
            if (both)
            {
                SetLine(line, target);
            }
        }

        static bool IsThere(ActorDisplay display) => display.Entity is { Hidden: false, MarkDestroy: false };
    }

    private void SetLine(LineRenderer line, ActorDisplay target) =>
        line.SetPositions(new Vector2(Position.X, Position.Y), new Vector2(target.Position.X, target.Position.Y));

    private void ReturnAttached()
    {
        var cache = ResourceCacheManager.Instance;
        foreach (var effect in bodyFX.Values)
        {
            cache.DeSpawnOrDestroyGameObject(effect.obj);
        }

        foreach (var line in connectLines.Keys)
        {
            cache.DeSpawnOrDestroyGameObject(line.GameObject);
        }

        bodyFX.Clear();
        connectLines.Clear();
    }
}
