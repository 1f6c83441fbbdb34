using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a player says, over his head for a moment.</summary>
public sealed class UIPlayerMessage : Component
{
    private const float Seconds = 3;

    public Label text;

    /// <summary>Also from outside the picture: he may be calling for help.</summary>
    private static readonly PlayFmodSoundParam sound = new() { name = "event:/ui/say" };

    private float left;

    public void Show(string message)
    {
        text.Text = message;
        left = Seconds;

        // Off and on, so that a second message comes into view like the first.
        GameObject.SetActive(false);
        GameObject.SetActive(true);
        FmodPlayer.PlayEventOneShot(Vector3.Zero, sound);
    }

    protected override void Update()
    {
        if ((left -= GameTime.UnscaledDelta) <= 0)
        {
            GameObject.SetActive(false);
        }
    }
}
