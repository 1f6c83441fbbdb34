using System;
using System.Collections.Generic;
using System.Reflection;
using Common;

namespace Gravenmoor.Engine;

[Flags]
internal enum Callbacks
{
    None = 0,
    Update = 2,
    LateUpdate = 4,
    FixedUpdate = 8,
    OnPostRender = 16,
    OnApplicationPause = 32,
    OnApplicationFocus = 64,
    OnApplicationQuit = 128,

    /// <summary>Held by the scene's list of renderers.</summary>
    Drawn = 256,
}

/// <summary>Which callbacks a component type overrides, looked up once a type.</summary>
internal static class CallbackTable
{
    private static readonly Dictionary<Type, Callbacks> byType = [];

    public static Callbacks Of(Component component)
    {
        var type = component.GetType();
        if (!byType.TryGetValue(type, out var found))
        {
            foreach (var callback in Enum.GetValues<Callbacks>())
            {
                var method = type.GetMethod(callback.ToString(), BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public,
                    callback is Callbacks.OnApplicationPause or Callbacks.OnApplicationFocus ? [typeof(bool)] : Type.EmptyTypes);
                if (method != null && method.IsVirtual && method.GetBaseDefinition().DeclaringType == typeof(Component)
                    && method.DeclaringType != typeof(Component))
                {
                    found |= callback;
                }
            }

            byType.Add(type, found);
        }

        return found;
    }
}

/// <summary>
/// The running components that have one callback, in the order they were switched on. One that stops is dropped at the
/// next pass, so switching a room full of objects on and off searches nothing.
/// </summary>
internal sealed class CallbackList(Callbacks callback)
{
    private readonly List<Component> items = [];

    public void Add(Component component)
    {
        if ((component.state.Listed & callback) == 0)
        {
            if (callback is Callbacks.OnApplicationQuit or Callbacks.OnApplicationPause or Callbacks.OnApplicationFocus)
            {
                // Their next pass may be the end of the program: nothing may be held until then.
                items.RemoveAll(Forget);
            }

            component.state.Listed |= callback;
            items.Add(component);
        }
    }

    public void Clear() => items.Clear();

    /// <summary>True for one that has stopped.</summary>
    private bool Forget(Component component)
    {
        if (component.state.Running)
        {
            return false;
        }

        component.state.Listed &= ~callback;
        return true;
    }

    public void Run(bool argument = false)
    {
        // What is added meanwhile has its first turn in the next pass.
        var count = items.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var component = items[i];
            if (Forget(component))
            {
                continue;
            }

            items[kept++] = component;
            try
            {
                Call(component, argument);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        if (kept < count)
        {
            items.RemoveRange(kept, count - kept);
        }
    }

    private void Call(Component component, bool argument)
    {
        switch (callback)
        {
            case Callbacks.Update:
                component.Update();
                break;
            case Callbacks.LateUpdate:
                component.LateUpdate();
                break;
            case Callbacks.FixedUpdate:
                component.FixedUpdate();
                break;
            case Callbacks.OnApplicationPause:
                component.OnApplicationPause(argument);
                break;
            case Callbacks.OnApplicationFocus:
                component.OnApplicationFocus(argument);
                break;
            case Callbacks.OnApplicationQuit:
                component.OnApplicationQuit();
                break;
        }
    }
}
