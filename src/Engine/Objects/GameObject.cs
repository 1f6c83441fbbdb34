using System;
using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>A named thing in the scene: a place in the hierarchy and the components on it.</summary>
public sealed class GameObject
{
    // Counts the runs of this process: what an earlier one left behind is not alive in the next.
    private static int currentRun;

    private readonly List<Component> components = [];
    private readonly int run = currentRun;
    private bool destroyed;

    public GameObject(string name, Transform parent = null)
    {
        Name = name;
        Transform = new Transform(this);
        parent ??= Templates.BuildRoot;
        if (parent != null)
        {
            Transform.SetParent(parent, false);
        }
        else
        {
            ActiveInHierarchy = true;
        }
    }

    public string Name { get; set; }

    /// <summary>0 to 31; cameras choose what they draw by it.</summary>
    public int Layer { get; set; }

    public Transform Transform { get; }

    public bool ActiveSelf { get; private set; } = true;

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>False from the call of <see cref="Destroy(GameObject, float)"/> on, though its last callbacks run at the end of the frame.</summary>
    public bool Alive => !destroyed && !Doomed && run == currentRun;

    public IReadOnlyList<Component> Components => components;

    internal bool Doomed { get; set; }

    public void SetActive(bool active)
    {
        if (ActiveSelf != active)
        {
            ActiveSelf = active;
            RefreshActive();
        }
    }

    /// <summary>Gives this object and everything below it the layer.</summary>
    public void SetLayerInChildren(int layer)
    {
        Layer = layer;
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            Transform.GetChild(i).GameObject.SetLayerInChildren(layer);
        }
    }

    public T AddComponent<T>() where T : Component, new()
    {
        var component = new T();
        Attach(component);
        Lifecycle.Refresh(component);
        return component;
    }

    public T GetOrAddComponent<T>() where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    public T GetComponent<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found && Has(component))
            {
                return found;
            }
        }

        return null;
    }

    public T GetComponentInChildren<T>(bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInHierarchy)
        {
            return null;
        }

        var found = GetComponent<T>();
        for (var i = 0; found == null && i < Transform.ChildCount; i++)
        {
            found = Transform.GetChild(i).GameObject.GetComponentInChildren<T>(inactive);
        }

        return found;
    }

    /// <summary>All components of the type on this object and below, in hierarchy order.</summary>
    public void GetComponentsInChildren<T>(List<T> into, bool inactive = false) where T : class
    {
        into.Clear();
        Collect(into, inactive);
    }

    public T GetComponentInParent<T>() where T : class
    {
        for (var at = Transform; at != null; at = at.Parent)
        {
            if (at.GameObject.GetComponent<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Calls every component of the type on this object and below, inactive ones included.</summary>
    public void Send<T>(Action<T> call) where T : class
    {
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is T receiver)
            {
                call(receiver);
            }
        }

        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i);
            child.GameObject.Send(call);

            // It may have left.
            i -= i < Transform.ChildCount && Transform.GetChild(i) == child ? 0 : 1;
        }
    }

    /// <summary>Calls every component of the type on this object alone.</summary>
    public void SendSelf<T>(Action<T> call) where T : class
    {
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is T receiver)
            {
                call(receiver);
            }
        }
    }

    public static void Destroy(GameObject obj, float delay = 0)
    {
        if (obj is { Alive: true })
        {
            Lifecycle.Doom(obj, delay);
        }
    }

    public static void Destroy(Component component, float delay = 0)
    {
        if (component is { Alive: true })
        {
            Lifecycle.Doom(component, delay);
        }
    }

    /// <summary>A deep copy: references inside the copied tree point into the copy, all others stay.</summary>
    public static GameObject Instantiate(GameObject template, Transform parent = null) => Cloning.Copy(template, parent);

    public override string ToString() => Name;

    internal static void BeginRun() => currentRun++;

    /// <summary>Components that were taken off are gone; those of a destroyed object stay on it, so that who still holds it finds them, such as a closed window that an answer comes for.</summary>
    internal bool Has(Component component) => destroyed || !component.state.Doomed;

    internal void Attach(Component component)
    {
        component.GameObject = this;
        components.Add(component);
    }

    internal void RemoveComponent(Component component) => components.Remove(component);

    internal void RefreshActive()
    {
        var active = ActiveSelf && !destroyed && (Transform.Parent == null || Transform.Parent.GameObject.ActiveInHierarchy);
        if (active == ActiveInHierarchy)
        {
            return;
        }

        ActiveInHierarchy = active;
        for (var i = 0; i < components.Count && ActiveInHierarchy == active; i++)
        {
            Lifecycle.Refresh(components[i]);
        }

        for (var i = 0; i < Transform.ChildCount && ActiveInHierarchy == active; i++)
        {
            Transform.GetChild(i).GameObject.RefreshActive();
        }
    }

    internal void DestroyNow()
    {
        if (destroyed)
        {
            return;
        }

        Transform.Detach();
        DestroyTree();
    }

    private void DestroyTree()
    {
        Doomed = true;
        destroyed = true;
        for (var i = 0; i < components.Count; i++)
        {
            Lifecycle.End(components[i]);
        }

        for (var i = 0; i < Transform.ChildCount; i++)
        {
            Transform.GetChild(i).GameObject.DestroyTree();
        }

        ActiveInHierarchy = false;
    }

    private void Collect<T>(List<T> into, bool inactive) where T : class
    {
        if (!inactive && !ActiveInHierarchy)
        {
            return;
        }

        foreach (var component in components)
        {
            if (component is T found && Has(component))
            {
                into.Add(found);
            }
        }

        for (var i = 0; i < Transform.ChildCount; i++)
        {
            Transform.GetChild(i).GameObject.Collect(into, inactive);
        }
    }
}
