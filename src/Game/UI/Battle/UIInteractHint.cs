using System.Collections.Generic;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The name over something that a player can use.</summary>
public sealed class UIInteractHint : Component
{
    private readonly List<TweenAnimation> animations = [];
    private UIRect plate;
    private WorldCanvas canvas;

    public Label interactName;
    [Optional] public ActionKey useKey;

    protected override void Awake()
    {
        GameObject.GetComponentsInChildren(animations, true);
        plate = GetComponent<UIRect>();
        canvas = GetComponentInParent<WorldCanvas>();
    }

    protected override void OnEnable()
    {
        foreach (var animation in animations)
        {
            animation.Restart();
        }
    }

    /// <summary>At the picture's edge it moves over.</summary>
    protected override void LateUpdate()
    {
        if (canvas != null && CameraRig.Instance is { Camera: not null } rig)
        {
            var here = canvas.Transform.Position;
            var place = rig.KeepInView(new Vector2(here.X, here.Y), plate.Rect.Size / WorldCanvas.Units);
            plate.Position = new Vector2((place.X - here.X) * WorldCanvas.Units, 0);
        }
    }
}
