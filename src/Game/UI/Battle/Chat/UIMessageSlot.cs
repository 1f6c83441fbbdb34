/*
 * Draws one sentence of the ring and leaves the choice to the panel that Show was given, which
 * lights and unlights it.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A sentence in the ring.</summary>
public sealed class UIMessageSlot : Component
{
    /// <summary>The key that says it without the ring.</summary>
    public KeyCap keySprite;
    public Label text;
    public GameObject heightLight;

    private UIChatMessagePanel panel;

    public int MessageIndex { get; private set; }

    public void Show(UIChatMessagePanel owner, int index, string message, KeyGlyph key)
    {
        (panel, MessageIndex) = (owner, index);
        text.Text = message;
        keySprite.Show(key);
        // A slot shown again may still be lit.
        DeSelecte();
    }

    public void Selecte() => heightLight.SetActive(true);

    public void DeSelecte() => heightLight.SetActive(false);

    private void SendMessageCMD() => panel.Say(this);

    /// <summary>
    /// Close sends the index of whichever slot the panel holds as current, and nothing when it
    /// holds none.
    /// </summary>
    private void ClosePanelAndSendMessage() => panel.Close();
}
