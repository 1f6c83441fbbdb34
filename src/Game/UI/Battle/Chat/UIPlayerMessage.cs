using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a player says, over his head for a moment. Whoever is outside the picture is read at its edge.</summary>
public sealed class UIPlayerMessage : Component
{
    private const float Seconds = 3;

    public Label text;

    private static readonly PlayFmodSoundParam sound = new() { name = "event:/ui/say" };

    private float left;

    /// <summary>The place on the hero on which the sentence stands.</summary>
    private Transform foot;
    private Vector3 home;
    private UIRect bubble;

    /// <summary>In the world.</summary>
    public Rect Place => bubble.Rect.Transform(bubble.Transform.WorldMatrix);

    public void Show(string message)
    {
        text.Text = message;
        left = Seconds;

        // Off and on, so that a second message comes into view like the first.
        GameObject.SetActive(false);
        GameObject.SetActive(true);
        FmodPlayer.PlayEventOneShot(Vector3.Zero, sound);
    }

    protected override void Awake()
    {
        foot = GetComponentInParent<WorldCanvas>().Transform;
        home = foot.LocalPosition;
        bubble = GetComponent<UIRect>();
    }

    protected override void Update()
    {
        if ((left -= GameTime.UnscaledDelta) <= 0)
        {
            GameObject.SetActive(false);
        }
        else if (CameraRig.Instance is { Camera: not null } rig)
        {
            foot.LocalPosition = home;
            var place = foot.Position;
            foot.Position = new Vector3(rig.KeepInView(new Vector2(place.X, place.Y), bubble.Rect.Size / WorldCanvas.Units), place.Z);
        }
    }
}
