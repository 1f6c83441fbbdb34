using System;
using System.Collections.Generic;
using System.Linq;

namespace wend_core;

/// <summary>Events by name: pushed records come under the names of their classes, each step as <see cref="UpdateEvent"/>.</summary>
public abstract partial class IHttpServiceInvoker
{
    private readonly Dictionary<string, Handler[]> handlers = [];
    private readonly UpdateEvent upEvent = new();
    private int frame;

    public void On<T>(Action<T> handler) => On(typeof(T).Name, handler);

    public void Off<T>(Action<T> handler) => Off(typeof(T).Name, handler);

    /// <summary>The same handler is kept once.</summary>
    public void On<T>(string ev, Action<T> handler)
    {
        var known = handlers.GetValueOrDefault(ev, []);
        if (!known.Any(entry => entry.Given.Equals(handler)))
        {
            handlers[ev] = [.. known, new Handler(handler, arg => handler((T)arg))];
        }
    }

    public void Off<T>(string ev, Action<T> handler)
    {
        if (handlers.TryGetValue(ev, out var known))
        {
            handlers[ev] = [.. known.Where(entry => !entry.Given.Equals(handler))];
        }
    }

    /// <summary>Calls whoever listens to the name.</summary>
    public virtual void FireObject(string type, object arg) => doFire(type, arg);

    public virtual void Invoke(Action action) => action();

    /// <summary>Once per rendered frame.</summary>
    public virtual void Update(float deltaTime)
    {
        frame++;
        upEvent.deltaTime = deltaTime;
        doFire(nameof(UpdateEvent), upEvent);
    }

    /// <summary>Nobody listens any more.</summary>
    public void Clear() => handlers.Clear();

    protected void doFire(string type, object arg)
    {
        if (handlers.TryGetValue(type, out var known))
        {
            foreach (var handler in known)
            {
                handler.Call(arg);
            }
        }
    }

    private readonly record struct Handler(Delegate Given, Action<object> Call);
}
