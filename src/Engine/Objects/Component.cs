using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>
/// What gives a <see cref="GameObject"/> its behaviour. Override only the callbacks you need: which ones a type has is
/// looked up once, and the others cost nothing in a frame.
/// </summary>
public abstract class Component
{
    internal ComponentState state;
    private bool enabled = true;

    public GameObject GameObject { get; internal set; }

    public Transform Transform => GameObject.Transform;

    /// <summary>False once this or its object was destroyed.</summary>
    public bool Alive => !state.Doomed && GameObject is { Alive: true };

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled != value)
            {
                enabled = value;
                Lifecycle.Refresh(this);
            }
        }
    }

    /// <summary>Enabled, on an object that is active in the scene.</summary>
    public bool IsActiveAndEnabled => enabled && GameObject is { ActiveInHierarchy: true };

    public T GetComponent<T>() where T : class => GameObject.GetComponent<T>();

    public T GetComponentInChildren<T>(bool inactive = false) where T : class => GameObject.GetComponentInChildren<T>(inactive);

    public T GetComponentInParent<T>() where T : class => GameObject.GetComponentInParent<T>();

    /// <summary>Runs step by step with the frames until it ends, is stopped, or its object is switched off or destroyed.</summary>
    public RoutineHandle StartRoutine(IEnumerator<Wait> steps) => Routines.Start(this, steps);

    public void StopRoutine(RoutineHandle handle) => Routines.Stop(handle);

    public void StopAllRoutines() => Routines.StopAll(this);

    /// <summary>Once, when its object is first active in the scene, even while the component is disabled.</summary>
    protected internal virtual void Awake()
    {
    }

    protected internal virtual void OnEnable()
    {
    }

    /// <summary>Once, before the first Update.</summary>
    protected internal virtual void Start()
    {
    }

    protected internal virtual void Update()
    {
    }

    protected internal virtual void LateUpdate()
    {
    }

    protected internal virtual void FixedUpdate()
    {
    }

    /// <summary>After a camera has drawn; only for components on the camera's own object.</summary>
    protected internal virtual void OnPostRender()
    {
    }

    protected internal virtual void OnDisable()
    {
    }

    protected internal virtual void OnDestroy()
    {
    }

    protected internal virtual void OnApplicationPause(bool paused)
    {
    }

    protected internal virtual void OnApplicationFocus(bool focused)
    {
    }

    protected internal virtual void OnApplicationQuit()
    {
    }

    /// <summary>On a fresh copy, for fields that a copy must not share and that are neither collections nor components.</summary>
    protected internal virtual void OnCloned(Component source)
    {
    }

    internal Component Clone()
    {
        var copy = (Component)MemberwiseClone();
        copy.state = default;
        copy.GameObject = null;
        return copy;
    }
}

internal struct ComponentState
{
    public bool Awoken;
    public bool Running;
    public bool Started;
    public bool StartQueued;
    public bool Doomed;
    public bool Destroyed;

    /// <summary>The frame lists that hold the component.</summary>
    public Callbacks Listed;
}

public static class ComponentExtensions
{
    public static bool IsAlive(this Component component) => component is { Alive: true };

    public static bool IsAlive(this GameObject obj) => obj is { Alive: true };
}
