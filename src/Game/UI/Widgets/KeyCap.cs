using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows a key or button as it lies under the finger.</summary>
public sealed class KeyCap : Component
{
    public Label letters;
    public ClayPanel cap;

    public void Show(KeyGlyph glyph)
    {
        GameObject.SetActive(glyph != null);
        if (glyph != null)
        {
            letters.Text = glyph.Letters;
            cap.Glaze = glyph.Glaze;
        }
    }
}
