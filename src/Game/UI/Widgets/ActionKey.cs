using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The key of an action, for who has keys or buttons in his hands.</summary>
public sealed class ActionKey : Component
{
    public KeyCap keys;
    public string action = "";

    private ControllerType? shownFor;

    protected override void OnEnable() => shownFor = null;

    protected override void Update()
    {
        if (shownFor != Hands.Held)
        {
            shownFor = Hands.Held;
            keys.Show(Hands.Touch ? null : ControllerGlyphs.GetGlyph(UIManager.Instance.RewiredInput, Hands.Held, action));
        }
    }
}
