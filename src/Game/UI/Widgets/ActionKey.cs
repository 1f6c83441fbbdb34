using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The key of an action, for who has keys or buttons in his hands.</summary>
public sealed class ActionKey : Component
{
    public KeyCap keys;
    public string action = "";

    private (ControllerType Held, int Changes)? shownFor;
    private PlayerDisplay owner;

    protected override void OnEnable()
    {
        shownFor = null;
        owner = GameObject.GetComponentInParent<PlayerDisplay>();
    }

    protected override void Update()
    {
        var player = owner?.RewiredInput ?? UIManager.Instance.RewiredInput;
        var held = owner == null || Hands.Touch ? Hands.Held : RewiredInputManager.Instance.GetLastActiveControllerType(player);
        var now = (held, ControlRemapping_Brindlex.Changes);
        if (shownFor != now)
        {
            shownFor = now;
            keys.Show(Hands.Touch ? null : ControllerGlyphs.GetGlyph(player, held, action));
        }
    }
}
