using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The player's first choice of a chip: all is dark but one card.</summary>
public sealed class PortraitUIMobileFirstChooseChipPanel : Component
{
    /// <summary>The hole; the dark lies around it.</summary>
    public UIRect maskRect;

    private UIRect target;

    public void Show(UIRect card)
    {
        target = card;
        GameObject.SetActive(card != null);
    }

    /// <summary>Cards come flying in, and are of several sizes.</summary>
    protected override void Update()
    {
        if (target != null)
        {
            var (min, max) = (ToHere(target.Rect.Min), ToHere(target.Rect.Max));
            (maskRect.Size, maskRect.Position) = (max - min, (min + max) / 2);
        }
    }

    private Vector2 ToHere(Vector2 point) => Transform.InverseTransformPoint(target.Transform.TransformPoint(point));
}
