using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

public enum MiniMapMode
{
    MiniMapSmall,
    MiniMapFull,
}

/// <summary>Films the shapes of the rooms: a little around the players, or the floor as a whole, to be dragged about.</summary>
public sealed class MiniMapCamera : Component
{
    public Vector3 position;
    public Vector3 cameraOffset;

    /// <summary>Half the height of what each mode shows, in units.</summary>
    public float smallOrthographicSize = 11;
    public float fullOrthographicSize = 27;

    /// <summary>Floors that are explored spread to all sides.</summary>
    public float exploredOrthographicSize = 48;

    public static MiniMapCamera Instance { get; private set; }

    /// <summary>How much more of the floor the map shows than usual. Its signs grow with it.</summary>
    public static float Widening => Instance is { } map && GameLogic.GameManager.Instance.IsRoomFlowFixed ? map.exploredOrthographicSize / map.fullOrthographicSize : 1;

    public Camera miniMapCamera { get; private set; }

    /// <summary>Each mode films into its own; without one it rests.</summary>
    public RenderTexture miniMapRenderTexture { get; set; }

    public RenderTexture miniMapSmallRenderTexture { get; private set; }

    public MiniMapMode currMiniMapMode { get; private set; }

    private static Vector3 GameView => Camera.Main.IsAlive() ? Camera.Main.Transform.Position : Vector3.Zero;

    public static MiniMapCamera Create()
    {
        var camera = new GameObject("minimap camera").AddComponent<Camera>();
        camera.Enabled = false;
        camera.Depth = -1;
        camera.CullingMask = 1u << BrindlexConfig.MiniMapLayer;
        camera.Background = Color.Clear;
        return camera.GameObject.AddComponent<MiniMapCamera>();
    }

    public void SetMiniMapMode(MiniMapMode mode)
    {
        if (mode == currMiniMapMode)
        {
            return;
        }

        currMiniMapMode = mode;
        miniMapCamera.Target = mode == MiniMapMode.MiniMapFull ? miniMapRenderTexture : miniMapSmallRenderTexture;
        miniMapCamera.Enabled = miniMapCamera.Target != null;
        Follow();
    }

    /// <summary>Where the small mode films into; none lets it rest.</summary>
    public void FilmSmall(RenderTexture into)
    {
        miniMapSmallRenderTexture = into;
        if (currMiniMapMode == MiniMapMode.MiniMapSmall)
        {
            miniMapCamera.Target = into;
            miniMapCamera.Enabled = into != null;
        }
    }

    /// <summary>Nothing holds the map: whoever has lost the way opens it anew.</summary>
    public void Move(Vector3 offset)
    {
        cameraOffset += offset;
        Transform.Position = position + cameraOffset;
    }

    /// <summary>Back to what the game shows.</summary>
    public void Center()
    {
        position = GameView;
        cameraOffset = Vector3.Zero;
    }

    protected override void Awake()
    {
        miniMapCamera = GetComponent<Camera>();
        Instance = this;
    }

    protected override void OnEnable() => position = GameView;

    protected override void OnDestroy() => Instance = Instance == this ? null : Instance;

    protected override void Update() => Follow();

    private void Follow()
    {
        if (currMiniMapMode == MiniMapMode.MiniMapFull)
        {
            Transform.Position = position + cameraOffset;
            miniMapCamera.OrthographicSize = GameLogic.GameManager.Instance.IsRoomFlowFixed ? exploredOrthographicSize : fullOrthographicSize;
            return;
        }

        position = GameView;
        Transform.Position = position;
        miniMapCamera.OrthographicSize = smallOrthographicSize;
    }
}
