using System.Collections.Generic;
using System.Reflection;
using Common;

namespace Gravenmoor.Engine;

/// <summary>The methods that a layout has bound to the events of a widget. Copies of the widget call the copied script.</summary>
public sealed class LayoutCallbacks : Component, IAnimationListener
{
    private readonly List<string> events = [];
    private readonly List<Component> targets = [];
    private readonly List<MethodInfo> methods = [];

    internal void Add(string name, Component target, MethodInfo method)
    {
        events.Add(name);
        targets.Add(target);
        methods.Add(method);
    }

    public void OnAnimationEvent(string name) => Call(name, null);

    /// <summary>Calls what the layout has bound to that event of the component's object.</summary>
    public static void Raise(Component source, string name, object value = null) => source.GetComponent<LayoutCallbacks>()?.Call(name, value);

    private void Call(string name, object value)
    {
        for (var i = 0; i < events.Count; i++)
        {
            if (events[i] == name && targets[i].IsAlive())
            {
                try
                {
                    methods[i].Invoke(targets[i], methods[i].GetParameters().Length == 0 ? null : [value]);
                }
                catch (TargetInvocationException e)
                {
                    Log.Exception(e.InnerException ?? e);
                }
            }
        }
    }
}
