using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A line that tells what to do, with pictures of the keys or buttons for it: those of what the player holds.</summary>
public sealed class KeyLine : Component
{
    /// <summary>Of the text; where keys are held, its second one.</summary>
    public string key = "";

    // In turn
    public Label[] words;
    public KeyCap[] caps;

    private (ControllerType, bool, int, int)? toldFor;

    public void Tell(string text)
    {
        (key, toldFor) = (text, Hands.Reader);
        var parts = Hands.TextOf(text).Split('{', '}');
        for (var i = 0; i < words.Length; i++)
        {
            words[i].Text = i * 2 < parts.Length ? parts[i * 2].Trim() : "";
            words[i].GameObject.SetActive(words[i].Text.Length > 0);
        }

        for (var i = 0; i < caps.Length; i++)
        {
            caps[i].Show(i * 2 + 1 < parts.Length ? Hands.GlyphOf(parts[i * 2 + 1]) : null);
        }
    }

    protected override void OnEnable() => toldFor = null;

    protected override void Update()
    {
        if (key.Length > 0 && toldFor != Hands.Reader)
        {
            Tell(key);
        }
    }
}
