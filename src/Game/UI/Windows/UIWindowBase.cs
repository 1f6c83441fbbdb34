/*
 * Base classes for the scripts that stand beside a window or a page and react when it is shown or
 * hidden. Each finds its window on the same object and subscribes to its OnShow and OnHide, so
 * that a derived script only overrides the matching methods.
 */
using System.Text;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>Script of a window.</summary>
public class UIWindowBase : Component
{
    private UIWindow _window;

    public bool Inited { get; private set; }

    public virtual UIWindow window
    {
        get => _window ??= GetComponent<UIWindow>();
        set => _window = value;
    }

    /// <summary>
    /// Awake and Start both call Init, which may also be called from outside before either; the
    /// first call does the work.
    /// </summary>
    protected override void Awake() => Init();

    protected override void Start() => Init();

    public virtual void Init()
    {
        if (Inited)
        {
            return;
        }

        // Set before the check, so that a missing window is logged once and the handlers are never
        // attached twice.
        Inited = true;
        if (window == null)
        {
            var path = new StringBuilder("window is null, gameObject is " + GameObject.Name);
            // Names the object and then its parents up to the root, as in "button-panel-root", to
            // show where the script sits.
            for (var at = Transform.Parent; at != null; at = at.Parent)
            {
                path.Append('-').Append(at.GameObject.Name);
            }

            Log.Error(path.ToString());
            return;
        }

        UIButtonSound.AttachButtonSound(GameObject, false);
        window.OnShow += WindowOnShow;
        window.OnHide += WindowOnHide;
    }

    public virtual void WindowOnShow()
    {
    }

    public virtual void WindowOnHide()
    {
    }

    public virtual void OnWindowRefresh()
    {
        if (window.playShowAudioOnRefresh)
        {
            window.PlayShowAudio();
        }
    }
}

/// <summary>Script of a page inside a window.</summary>
public class UIWindowPageBase : Component
{
    private UIWindowPage _window;

    public UIWindowPage window => _window ??= GetComponent<UIWindowPage>();

    protected override void Awake()
    {
        window.OnShow += OnPageShow;
        window.OnHide += OnPageHide;
    }

    public virtual void OnPageShow()
    {
    }

    public virtual void OnPageHide()
    {
    }
}
