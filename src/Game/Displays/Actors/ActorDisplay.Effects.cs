using System.Collections.Generic;
using System.Numerics;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// What hangs on the actor: effects on its body, lines to others, numbers.
public partial class ActorDisplay
{
    private const int OrdersPerEffect = 100;

    private static readonly List<Renderer> attachedRenderers = [];

    private BodyEffects bodyFX;

    // Displays serve again, so a line goes to a unit and not to whatever shows it.
    private readonly Dictionary<LineRenderer, (ActorDisplay Display, int UnitId)> connectLines = [];

    /// <summary>Shows or removes an effect; returns what was shown.</summary>
    public BodyFXData ShowFXOnBody(ShowFXOnBody e)
    {
        if (bodyFX.Show(e, Position) is not { } obj)
        {
            return default;
        }

        if (e.changeLayerAsActor)
        {
            var side = EffectDatabase.Instance.Get(e.effectID).Get(e.direction).displayOnUnit;
            AddChild(obj, side switch { EffectDisplayType.Behind => -1, EffectDisplayType.Front => 1, _ => 0 });
        }
        else
        {
            obj.Transform.SetParent(allRoot.Transform);
        }

        return bodyFX.Add(e, obj);
    }

    /// <summary>Hangs an object on the figure so that it grows with it.</summary>
    /// <param name="sign">1 draws it in front, -1 behind, 0 leaves its order.</param>
    public void AddChild(GameObject obj, int sign)
    {
        var scale = obj.Transform.LocalScale;
        obj.Transform.SetParent(internalSpawnPoolRoot.Transform);
        obj.Transform.LocalScale = scale;
        if (obj.GetComponent<SortingGroup>() is { } own)
        {
            // Neither in front nor behind: on the ground, for one, where everybody stands on it.
            own.SortAtRoot = sign == 0;
        }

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
    public void AddExternalChild(GameObject obj)
    {
        externalSpawnPoolRoot.AddChild(obj, false);
        SortExternal();
    }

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
            line.Enabled = true;
            SetLine(line, target);
            connectLines[line] = (target, e.target.UnitId);
        }
    }

    private void UpdateLines()
    {
        foreach (var (line, (target, id)) in connectLines)
        {
            if (!target.IsAlive() || target.Entity is not { MarkDestroy: false } unit || unit.UnitId != id)
            {
                connectLines.Remove(line);
                ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(line.GameObject);
                continue;
            }

            // Its object stays active: the cache takes no other ones back.
            var both = IsThere(this) && IsThere(target);
            line.Enabled = both;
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
        // Beams of a drone hang on who made it, and burn on without him.
        while (externalSpawnPoolRoot is { Transform.ChildCount: > 0 } external)
        {
            external.Transform.GetChild(0).SetParent(Transform.Parent);
        }

        var cache = ResourceCacheManager.Instance;
        foreach (var line in connectLines.Keys)
        {
            cache.DeSpawnOrDestroyGameObject(line.GameObject);
        }

        bodyFX.Clear();
        connectLines.Clear();
    }
}
