using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Fits the portrait design to the window: by its width where it is high enough, else by its height.</summary>
public sealed class FitCanvasScaler : Component
{
    public const float DevelopWidth = Canvas.DesignWidth;
    public const float DevelopHeigh = Canvas.DesignHeight;
    public const float DevelopRate = DevelopHeigh / DevelopWidth;

    /// <summary>The window can be resized, so it is read anew each time.</summary>
    public static float ScreenRate => (float)App.Height / App.Width;

    public static void FitCanvasScalerMatch(Canvas canvasScaler)
    {
        var match = DevelopRate <= ScreenRate ? 0 : 1;
        if (canvasScaler.Match != match)
        {
            canvasScaler.Match = match;
            canvasScaler.Refit();
        }
    }

    protected override void Awake() => FitCanvasScalerMatch(GetComponent<Canvas>());

    protected override void Update() => FitCanvasScalerMatch(GetComponent<Canvas>());
}
