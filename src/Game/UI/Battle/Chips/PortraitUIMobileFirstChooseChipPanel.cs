using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The player's first choice of a chip: all is dark but one card.</summary>
public sealed class PortraitUIMobileFirstChooseChipPanel : Component
{
    /// <summary>Keys draw it around the card.</summary>
    private const float ring = 10;

    /// <summary>The hole; the dark lies around it.</summary>
    public UIRect maskRect;

    /// <summary>What the choice is about.</summary>
    public GameObject speech;

    private UIRect target;

    public void Show(UIRect card)
    {
        InputLimits.ReleaseKeys(target?.GameObject);
        target = card;
        GameObject.SetActive(card != null);
    }

    /// <summary>Cards come flying in, and are of several sizes.</summary>
    protected override void Update()
    {
        if (target != null)
        {
            // The lesson about energy may lie above, and has words of its own there.
            speech.SetActive(InGameUIManager.instance?.IsShowing<PortraitFirstEnergyTutorial>() != true);
            var (min, max) = (ToHere(target.Rect.Min), ToHere(target.Rect.Max));
            (maskRect.Size, maskRect.Position) = (max - min + new Vector2(ring * 2), (min + max) / 2);

            // Like the pointer they reach nothing in the dark, also when the window has taken them anew.
            if (InputLimits.Keys is { } window && window != target.GameObject && target.Transform.IsChildOf(window.Transform))
            {
                InputLimits.ReleaseKeys(target.GameObject);
                InputLimits.LimitKeys(target.GameObject);
            }
        }
    }

    private Vector2 ToHere(Vector2 point) => Transform.InverseTransformPoint(target.Transform.TransformPoint(point));
}
