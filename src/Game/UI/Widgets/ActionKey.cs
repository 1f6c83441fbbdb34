using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The key of an action, for who has keys or buttons in his hands.</summary>
public sealed class ActionKey : Component
{
    public KeyCap keys;
    public string action = "";

    private (ControllerType Held, int Changes, bool Clicks, bool Hidden)? shownFor;
    private PlayerDisplay owner;
    private UITouchPanelController panel;

    /// <summary>Several at one device each have their own keys.</summary>
    public void TellTo(Player player)
    {
        owner = GameLogic.GameManager.Instance.IsLocalMultiPlay ? GameManager.Instance.playerDisplays.GetValueOrDefault(player.PlayerIndex) : null;
        shownFor = null;
    }

    protected override void OnEnable()
    {
        shownFor = null;
        owner = GameObject.GetComponentInParent<PlayerDisplay>() ?? owner;
        panel = GameObject.GetComponentInParent<UITouchPanelController>();
    }

    protected override void Update()
    {
        var player = owner?.RewiredInput ?? UIManager.Instance.RewiredInput;
        var held = owner == null || Hands.Touch ? Hands.Held : RewiredInputManager.Instance.GetLastActiveControllerType(player);

        // Who arranges the touch controls sees them as fingers do.
        var hidden = Hands.Touch || panel is { InEditMode: true } || (owner != null && !RewiredInputManager.HasKeys(player));
        var now = (held, ControlRemapping_Brindlex.Changes, Hands.Clicks, hidden);
        if (shownFor != now)
        {
            shownFor = now;
            keys.Show(hidden ? null : ControllerGlyphs.GetGlyph(player, held, action));
        }
    }
}
