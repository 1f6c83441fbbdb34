using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Puts a written piece of interface over a unit in the world; it needs a world canvas beside it.</summary>
public sealed class WorldLayout : Component
{
    private UIRect plate;

    public string layout;

    /// <summary>At the picture's edge it moves over, and out from under the bars. Its pivot hangs in the middle of its canvas.</summary>
    public bool staysInView;

    protected override void Awake()
    {
        var canvas = GetComponent<WorldCanvas>();
        plate = Layouts.Create(layout, canvas.Content.Transform).GetComponent<UIRect>();
        canvas.Content.GameObject.SetLayerInChildren(GameObject.Layer);
    }

    protected override void LateUpdate()
    {
        if (staysInView && CameraRig.Instance is { Camera: not null } rig)
        {
            var (here, size) = (Transform.Position, plate.Rect.Size / WorldCanvas.Units);
            var foot = new Vector2(here.X, here.Y - size.Y * plate.Pivot.Y);
            plate.Position = (rig.KeepInView(foot, size) - foot) * WorldCanvas.Units;
        }
    }
}
