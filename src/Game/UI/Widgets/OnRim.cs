using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Stands on the upper rim of a window, which makes room for it. Where the screen is too low for both it stands at the window's left.</summary>
public sealed class OnRim : Component
{
    private const float margin = 30;

    /// <summary>The room that it needs above the window, and beside it.</summary>
    public Vector2 room = new(420, 320);

    private UIRect place;
    private UIRect window;
    private UIRect screen;

    protected override void OnEnable()
    {
        place = GetComponent<UIRect>();
        window = Transform.Parent.GameObject.GetComponent<UIRect>();
        screen = GetComponentInParent<Canvas>().GetComponent<UIRect>();
        Fit();
    }

    /// <summary>The window's height follows its texts.</summary>
    protected override void LateUpdate() => Fit();

    private void Fit()
    {
        var size = window.Rect.Size;
        var isAbove = size.Y + room.Y + 2 * margin <= screen.Rect.Height;
        place.Position = isAbove ? Vector2.Zero : new Vector2(-(size.X + room.X) / 2, margin - size.Y);
        window.Position = isAbove ? new Vector2(0, -room.Y / 2) : Vector2.Zero;
    }
}
