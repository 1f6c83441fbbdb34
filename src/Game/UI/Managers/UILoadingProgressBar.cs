/*
 * Passes progress on to a bar, a percentage and a line of text. Either setter ends in
 * CurrentValuePercent, which calls OnComplete once the bar stands at its maximum; without a bar
 * both do nothing.
 */
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>How much of a known amount is loaded.</summary>
public sealed class UILoadingProgressBar : Component
{
    public string inProgressText = "";
    public string completeText = "";
    [Optional] public ValueBar bar;
    public Label progressText;
    public Label hintText;

    public int CurrentValue
    {
        set
        {
            if (bar != null)
            {
                CurrentValuePercent = value / bar.Max;
                bar.Value = value;
            }
        }
    }

    /// <summary>From 0 to 1.</summary>
    public float CurrentValuePercent
    {
        set
        {
            if (bar == null)
            {
                return;
            }

            bar.ValueF = value;
            // The cast cuts off the rest, so 0.999 still reads 99%.
            progressText.Text = StringPool.GetCachedString((int)(value * 100)) + "%";
            if (bar.Value == bar.Max)
            {
                OnComplete();
            }
        }
    }

    /// <summary>
    /// Only stores the texts: the label changes with the next Reset or OnComplete.
    /// </summary>
    public void Setup(string inProgressText, string completeText) => (this.inProgressText, this.completeText) = (inProgressText, completeText);

    public void Reset()
    {
        hintText.Text = inProgressText;
        if (bar != null)
        {
            bar.Value = 0;
        }
    }

    public void OnComplete() => hintText.Text = completeText;

    protected override void Awake() => hintText.Text = inProgressText;
}
