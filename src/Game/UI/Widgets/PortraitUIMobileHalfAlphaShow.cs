using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The faded look of what is done: a claimed mission, a mail that was read.</summary>
public sealed class PortraitUIMobileHalfAlphaShow : Component
{
    public UIGroup canvasGroup;
    public float alphaValue = 0.35f;

    public void ShowHalfAlpha(bool showHalf) => canvasGroup.Alpha = showHalf ? alphaValue : 1;
}
