using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a player says, over his head for a moment.</summary>
public sealed class UIPlayerMessage : Component
{
    private const float Seconds = 3;

    public Label text;

    private float left;

    public void Show(string message)
    {
        text.Text = message;
        left = Seconds;

        // Off and on, so that a second message comes into view like the first.
        GameObject.SetActive(false);
        GameObject.SetActive(true);
    }

    protected override void Update()
    {
        if ((left -= GameTime.UnscaledDelta) <= 0)
        {
            GameObject.SetActive(false);
        }
    }
}
