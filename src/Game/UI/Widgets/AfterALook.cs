using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Lies in what leads on from a page. Keys stand there after a closer look at anything else on it: the same key goes on then, and does not open it again.</summary>
public sealed class AfterALook : Component
{
    private bool isCovered;

    protected override void Update()
    {
        var wasCovered = isCovered;
        isCovered = InputLimits.Keys is { } top && !Transform.IsChildOf(top.Transform);
        if (wasCovered && !isCovered)
        {
            UIEvents.SelectFirst(Transform.Parent.GameObject);
        }
    }
}
