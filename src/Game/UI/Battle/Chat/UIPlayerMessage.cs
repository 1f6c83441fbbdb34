using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a player says, over his head for a moment. Whoever is outside the picture is read at its edge, and who answers a friend beside him above that one's words.</summary>
public sealed class UIPlayerMessage : Component
{
    private const float Seconds = 3;

    public Label text;

    private static readonly PlayFmodSoundParam sound = new() { name = "event:/ui/say" };

    private static int said;

    private float left;

    /// <summary>Grows with each sentence of anybody.</summary>
    private int turn;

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
        turn = ++said;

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
            var (place, size) = (foot.Position, bubble.Rect.Size / WorldCanvas.Units);
            foot.Position = new Vector3(GiveWay(rig, rig.KeepInView(new Vector2(place.X, place.Y), size), size), place.Z);
        }
    }

    /// <summary>To what was said before, and to who may be rescued, with which key and for how much life; downwards where there is no room above.</summary>
    private Vector2 GiveWay(CameraRig rig, Vector2 place, Vector2 size)
    {
        var above = FindRoom(place, size, true);
        return rig.KeepInView(above, size).Y >= above.Y ? above : FindRoom(place, size, false);
    }

    private Vector2 FindRoom(Vector2 place, Vector2 size, bool isUp)
    {
        var friends = GameManager.Instance.playerDisplays;
        for (var i = 0; i < 2 * friends.Count; i++)
        {
            foreach (var friend in friends.Values)
            {
                LeaveFree(friend.Sentence is { } other && other.turn < turn ? other.Place : null);
                LeaveFree(friend.RescueSign);
                LeaveFree(friend.RescueCost);
            }
        }

        return place;

        void LeaveFree(Rect? taken)
        {
            if (taken is { } other && other.Overlaps(new Rect(place.X - size.X / 2, place.Y, size.X, size.Y)))
            {
                place.Y = isUp ? other.Max.Y : other.Min.Y - size.Y;
            }
        }
    }
}
