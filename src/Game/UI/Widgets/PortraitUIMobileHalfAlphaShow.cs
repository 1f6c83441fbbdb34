using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The faded look of what is done: a claimed mission, a mail that was read.</summary>
public sealed class PortraitUIMobileHalfAlphaShow : Component
{
    [Optional] public List<GameObject> hide = [];
    [Optional] public List<GameObject> show = [];
    [Optional] public UIGroup canvasGroup;
    public float alphaValue = 0.35f;

    /// <summary>Entries are used again for other data, so both looks are set whole.</summary>
    public void ShowHalfAlpha(bool showHalf)
    {
        foreach (var obj in hide)
        {
            obj?.SetActive(!showHalf);
        }

        foreach (var obj in show)
        {
            obj?.SetActive(showHalf);
        }

        if (canvasGroup != null)
        {
            canvasGroup.Alpha = showHalf ? alphaValue : 1;
        }
    }
}
