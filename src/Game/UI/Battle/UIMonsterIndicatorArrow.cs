using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Points to one monster.</summary>
public sealed class UIMonsterIndicatorArrow : Component
{
    public Sprite normalArrow;
    public Sprite warningArrow;

    private Image arrowImage;

    // Asked for before the arrow shows for the first time.
    private Image ArrowImage => arrowImage ??= GetComponent<Image>();

    public void WarningState() => ArrowImage.Sprite = warningArrow;

    public void NormalState() => ArrowImage.Sprite = normalArrow;
}
