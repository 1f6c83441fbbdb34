using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What lies below it is there only in windows that leave room beside a page.</summary>
public sealed class OnlyInWide : Component
{
    /// <summary>The window's width in units of the screens.</summary>
    public float leastWidth = 2700;

    protected override void OnEnable()
    {
        App.Resized += Fit;
        Fit();
    }

    protected override void OnDisable() => App.Resized -= Fit;

    private void Fit()
    {
        var isWide = App.Width * Canvas.DesignHeight / App.Height >= leastWidth;
        foreach (var child in Transform)
        {
            child.GameObject.SetActive(isWide);
        }
    }
}
