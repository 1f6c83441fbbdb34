using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

public static class TextExtension
{
    /// <summary>Ends a text that is too long for its label in "…".</summary>
    public static void SetTextWithEllipsis(this Label textComponent, string value)
    {
        var s = string.IsNullOrEmpty(value) ? "text" : value;
        var visible = textComponent.CountFitting(s);
        textComponent.Text = visible > 0 && visible < s.Length ? s[..(visible - 1)] + "…" : s;
    }
}
