using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Stands in a note that lies over its page, such as the rules of it: keys reach only what the note shows, and the back key closes it alone.</summary>
public sealed class PageNote : Component
{
    private static PageNote top;

    public static PageNote Top => top.IsAlive() ? top : null;

    private GameObject Note => Transform.Parent.GameObject;

    public void Close() => Note.SetActive(false);

    /// <summary>A page that opens shows all its parts for a moment; that is no note yet.</summary>
    protected override void Update()
    {
        if (Top != this)
        {
            top = this;
            InputLimits.LimitUI(Note);
            UIEvents.SelectFirst(Note);
        }
    }

    protected override void OnDisable()
    {
        if (Top == this)
        {
            top = null;
            InputLimits.ReleaseUI(Note);
        }
    }
}
