using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A note over its page, such as the rules of it: keys reach only what it shows, and the back key closes it alone.</summary>
public sealed class PageNote : Component
{
    public static PageNote Top { get; private set; }

    /// <summary>A page that opens shows all its parts for a moment; that is no note yet.</summary>
    protected override void Update()
    {
        if (Top != this)
        {
            Top = this;
            InputLimits.LimitUI(GameObject);
            UIEvents.SelectFirst(GameObject);
        }
    }

    protected override void OnDisable()
    {
        if (Top == this)
        {
            Top = null;
            InputLimits.ReleaseUI(GameObject);
        }
    }
}
