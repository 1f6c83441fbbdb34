/*
 * Drives each component through Awake, OnEnable, Start, OnDisable and OnDestroy, with flags in its
 * state recording how far it has come. Refresh compares the wanted state with the current one and,
 * when a component begins to run, Enlist queues its Start and adds it to the frame lists.
 * Destruction has two steps: Doom marks a target at once, and RunDestruction later calls End on
 * what was marked. Flags are set before the callback they belong to, since a callback may lead
 * back into this class.
 */
using System;
using System.Collections.Generic;
using Common;

namespace Gravenmoor.Engine;

/// <summary>Wakes, starts, steps and destroys the components of all objects.</summary>
internal static class Lifecycle
{
    /// <summary>
    /// Components waiting for RunStarts, in the order they first ran; StartQueued is true while one
    /// is in here.
    /// </summary>
    private static readonly Queue<Component> starting = new();
    /// <summary>
    /// Targets here still count as alive; Left is counted down by the delta given to
    /// RunDestruction.
    /// </summary>
    private static readonly List<(object Target, float Left)> delayed = [];
    private static readonly List<object> doomed = [];

    public static readonly CallbackList Updates = new(Callbacks.Update);
    public static readonly CallbackList LateUpdates = new(Callbacks.LateUpdate);
    public static readonly CallbackList FixedUpdates = new(Callbacks.FixedUpdate);
    public static readonly CallbackList Pauses = new(Callbacks.OnApplicationPause);
    public static readonly CallbackList Focuses = new(Callbacks.OnApplicationFocus);
    public static readonly CallbackList Quits = new(Callbacks.OnApplicationQuit);

    /// <summary>Brings a component's callbacks in line with its own and its object's active state.</summary>
    public static void Refresh(Component component)
    {
        // There is no object yet when Enabled is set in a component's constructor; Attach and a
        // later Refresh make up for it.
        var obj = component.GameObject;
        if (obj == null || component.state.Destroyed)
        {
            return;
        }

        var active = obj.ActiveInHierarchy;
        // Enabled is not asked here, so a disabled component wakes as well. A Refresh from within
        // Awake finds Awoken set and does not call it again.
        if (active && !component.state.Awoken)
        {
            component.state.Awoken = true;
            Guard(component, static c => c.Awake());
        }

        // Awake may have switched the component or its object off.
        var run = component.Enabled && obj.ActiveInHierarchy && component.state.Awoken;
        // Also ends the outer call when Awake itself changed Enabled and the nested Refresh has
        // done the work.
        if (run == component.state.Running)
        {
            return;
        }

        component.state.Running = run;
        if (run)
        {
            Enlist(component);
            Guard(component, static c => c.OnEnable());
        }
        else
        {
            // Disabling the component alone lets its routines go on; only an inactive object stops
            // them.
            if (!obj.ActiveInHierarchy)
            {
                Routines.StopAll(component);
            }

            Guard(component, static c => c.OnDisable());
        }
    }

    private static void Enlist(Component component)
    {
        var callbacks = CallbackTable.Of(component);
        // Switching off and on again before RunStarts must not queue a second Start.
        if (!component.state.Started && !component.state.StartQueued)
        {
            component.state.StartQueued = true;
            starting.Enqueue(component);
        }

        if ((callbacks & Callbacks.Update) != 0)
        {
            Updates.Add(component);
        }

        if ((callbacks & Callbacks.LateUpdate) != 0)
        {
            LateUpdates.Add(component);
        }

        if ((callbacks & Callbacks.FixedUpdate) != 0)
        {
            FixedUpdates.Add(component);
        }

        if ((callbacks & (Callbacks.OnApplicationPause | Callbacks.OnApplicationFocus | Callbacks.OnApplicationQuit)) != 0)
        {
            if ((callbacks & Callbacks.OnApplicationPause) != 0)
            {
                Pauses.Add(component);
            }

            if ((callbacks & Callbacks.OnApplicationFocus) != 0)
            {
                Focuses.Add(component);
            }

            if ((callbacks & Callbacks.OnApplicationQuit) != 0)
            {
                Quits.Add(component);
            }
        }

        if (component is Renderer renderer)
        {
            RenderScene.Add(renderer);
        }
    }

    public static void RunStarts()
    {
        // A Start may create more objects: they start in the same pass, and so before their first Update.
        while (starting.TryDequeue(out var component))
        {
            // Cleared even if the component is not running now, so that Enlist can queue it again
            // when it is next enabled.
            component.state.StartQueued = false;
            if (component.state.Running && !component.state.Started)
            {
                component.state.Started = true;
                Guard(component, static c => c.Start());
            }
        }
    }

    public static void Doom(object target, float delay)
    {
        // Zero or a negative delay marks the target right away.
        if (delay > 0)
        {
            delayed.Add((target, delay));
            return;
        }

        switch (target)
        {
            case GameObject obj when !obj.Doomed:
                obj.Doomed = true;
                doomed.Add(obj);
                break;
            case Component component when !component.state.Doomed:
                component.state.Doomed = true;
                doomed.Add(component);
                break;
        }
    }

    /// <summary>Destroys at the end of a frame all that was marked during it.</summary>
    public static void RunDestruction(float delta)
    {
        // Backwards, so that RemoveAt shifts only entries already visited. With a delay of 0.5 and
        // a delta of 0.2, 0.3 and then 0.1 are left, and the third call destroys the target.
        for (var i = delayed.Count - 1; i >= 0; i--)
        {
            var (target, left) = delayed[i];
            if (left - delta <= 0)
            {
                delayed.RemoveAt(i);
                Doom(target, 0);
            }
            else
            {
                delayed[i] = (target, left - delta);
            }
        }

        // Count is read anew each time, as OnDisable or OnDestroy may doom more targets, which are
        // then handled in this same pass.
        for (var i = 0; i < doomed.Count; i++)
        {
            if (doomed[i] is GameObject obj)
            {
                obj.DestroyNow();
            }
            else
            {
                var component = (Component)doomed[i];
                component.GameObject?.RemoveComponent(component);
                End(component);
            }
        }

        doomed.Clear();
    }

    public static void End(Component component)
    {
        // A component can get here twice, doomed by itself and again with its object's tree.
        if (component.state.Destroyed)
        {
            return;
        }

        if (component.state.Running)
        {
            component.state.Running = false;
            Guard(component, static c => c.OnDisable());
        }

        component.state.Doomed = true;
        component.state.Destroyed = true;
        Routines.StopAll(component);
        // A component that was never active gets no OnDestroy, just as it got no Awake.
        if (component.state.Awoken)
        {
            Guard(component, static c => c.OnDestroy());
        }
    }

    /// <summary>
    /// Drops what is waiting without calling Start, OnDisable or OnDestroy on it.
    /// </summary>
    public static void Clear()
    {
        starting.Clear();
        delayed.Clear();
        doomed.Clear();
        Updates.Clear();
        LateUpdates.Clear();
        FixedUpdates.Clear();
        Pauses.Clear();
        Focuses.Clear();
        Quits.Clear();
    }

    /// <summary>
    /// An exception is logged and goes no further, so one failing component does not keep the
    /// others from their callbacks. The state flags stay as set, and the call is not repeated.
    /// </summary>
    private static void Guard(Component component, Action<Component> call)
    {
        try
        {
            call(component);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }
}
