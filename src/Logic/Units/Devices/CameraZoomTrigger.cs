/*
 * Changes the camera zoom while the local player is inside a rectangular trigger built from the
 * configured width and height. Entering zooms to the target, and leaving goes back to 1 if the
 * data asks for it.
 */
namespace GameLogic;

public class PrefabDataCameraZoom : PrefabData
{
    public FP triggerWidth = 1;
    public FP triggerHeight = 1;
    public float targetZoom = 1;

    /// <summary>Seconds of the change.</summary>
    public float duration = 1;

    /// <summary>
    /// When false, the target zoom stays after leaving until something else changes it.
    /// </summary>
    public bool resetZoomOnExit = true;
}

/// <summary>A place that shows more or less of the room to whoever stands there.</summary>
public class CameraZoomTrigger : DungeonUnit<PrefabDataCameraZoom>
{
    public override void Awake()
    {
        base.Awake();
        var area = new BoxCollider2DData
        {
            isTrigger = true,
            size = new LSVector2(Data.triggerWidth, Data.triggerHeight),
            layer = PhysicsLayers.NameToLayer("Trigger"),
        };
        AddCollider(area, null);
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        // Other players and monsters pass through here too, and must not move this screen's
        // camera.
        if (IsLocalPlayer(collision))
        {
            GameManager.CameraZoom(Data.targetZoom, Data.duration);
        }
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        base.OnTriggerExit(collision);
        if (Data.resetZoomOnExit && IsLocalPlayer(collision))
        {
            // Returns to the fixed value 1, not to whatever zoom was set before entering.
            GameManager.CameraZoom(1, Data.duration);
        }
    }

    /// <summary>Himself, not the reach of his blows.</summary>
    private static bool IsLocalPlayer(LSCollision2D collision) =>
        collision.collider.GetInParent<Player>(false) is { } player && player == GameManager.Instance.GetLocalPlayer();
}
