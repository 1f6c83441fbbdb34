using CustomEvents;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>
/// Lays the light over the picture of the camera on its object: what shines is drawn by a second camera into a map of half the size,
/// and the rest lies in the dark of its floor.
/// </summary>
public sealed class LightingPostProcess : Component, IImageEffect
{
    private const float DimmingSpeed = 2;

    /// <summary>What is left beside the lamps in a room without light.</summary>
    private static readonly Color dark = Color.Hex("#3A3656");

    private static bool isDark;

    private readonly Material material = new(Shaders.LightCombine);
    private Camera mainCamera;
    private Camera lightingCamera;

    /// <summary>1 in a room without light.</summary>
    public static float Darkness { get; private set; }

    public static void OnShowSightMask(ShowSightMask e) => isDark = e.show;

    /// <summary>The rooms are gone, and the dark of one of them with it.</summary>
    public static void LeaveRooms() => (isDark, Darkness) = (false, 0);

    public void OnRenderImage(RenderTexture source, RenderTexture destination)
    {
        material.SetColor("_Ambient", Color.Lerp(LightingColors.Current, dark, Darkness));
        material.SetTextures(lightingCamera.Target);
        ImageEffects.Blit(source, destination, material);
    }

    protected override void Awake()
    {
        mainCamera = GetComponent<Camera>();
        lightingCamera = new GameObject("lighting camera").AddComponent<Camera>();
        lightingCamera.CullingMask = 1u << BrindlexConfig.LightLayer;
        lightingCamera.Background = Color.Black;

        // The map is there before the picture that it lights.
        lightingCamera.Depth = mainCamera.Depth - 1;
        FitMap();
    }

    protected override void OnEnable() => lightingCamera.Enabled = true;

    protected override void OnDisable() => lightingCamera.Enabled = isDark = false;

    protected override void OnDestroy() => GameObject.Destroy(lightingCamera.GameObject);

    protected override void LateUpdate()
    {
        Darkness = float.Clamp(Darkness + (isDark ? DimmingSpeed : -DimmingSpeed) * GameTime.Delta, 0, 1);
        FitMap();
        lightingCamera.Transform.Position = mainCamera.Transform.Position;
        lightingCamera.OrthographicSize = mainCamera.OrthographicSize;
        lightingCamera.Offset = mainCamera.Offset;
    }

    private void FitMap()
    {
        var (width, height) = (int.Max(1, App.Width / 2), int.Max(1, App.Height / 2));
        if (lightingCamera.Target is not { } map || map.Width != width || map.Height != height)
        {
            if (lightingCamera.Target != null)
            {
                RenderTexture.ReleaseTemporary(lightingCamera.Target);
            }

            lightingCamera.Target = RenderTexture.GetTemporary(width, height);
        }
    }
}
