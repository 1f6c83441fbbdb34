using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Over a relic that is being mended: how far it is, and how long it still takes.</summary>
public sealed class UIRelicFixingProgressBar : Component
{
    public Image progressImage;
    public Label fixingTime;

    private float value;
    private int told = -1;

    public float Value
    {
        get => value;
        set => progressImage.Amount = this.value = value;
    }

    public void SetTime(float seconds)
    {
        var left = (int)MathF.Round(seconds);
        if (left != told)
        {
            told = left;
            fixingTime.Text = Texts.Format("FixTimeLeft", left);
        }
    }
}
