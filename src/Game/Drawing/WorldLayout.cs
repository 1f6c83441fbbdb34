using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Puts a written piece of interface over a unit in the world; it needs a world canvas beside it.</summary>
public sealed class WorldLayout : Component
{
    /// <summary>A hero at the picture's edge may stand at what is so far outside, in units.</summary>
    private const float Outside = 0.5f;

    private UIRect plate;
    private DungeonUnitDisplay owner;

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

            // What lies farther away takes it along.
            var thing = (owner ??= GetComponentInParent<DungeonUnitDisplay>())?.Position ?? here;
            var (middle, reach) = (rig.Transform.Position, rig.ScreenSizeInWorldCoordinates / 2 + new Vector2(Outside));
            var away = new Vector2(thing.X - middle.X, thing.Y - middle.Y);
            plate.Position = (rig.KeepInView(foot, size) + away - Vector2.Clamp(away, -reach, reach) - foot) * WorldCanvas.Units;
        }
    }
}
