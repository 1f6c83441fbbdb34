using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>On windows that are broader than the upright design, the camera on its object fills a band of that shape in the middle.</summary>
public sealed class FitCamera : Component
{
    private const float DevelopRate = Canvas.DesignHeight / Canvas.DesignWidth;

    public static void FitCameraRect(Camera camera)
    {
        var rate = (float)App.Height / App.Width;
        var width = rate < DevelopRate ? rate / DevelopRate : 1;
        camera.Viewport = new Rect((1 - width) / 2, 0, width, 1);
    }

    protected override void Awake() => FitCameraRect(GetComponent<Camera>());

    protected override void Update() => FitCameraRect(GetComponent<Camera>());
}
