/*
 * Keeps a state and writes its sprite into the target image, both when StateType is set and when
 * the component is enabled, so a state chosen earlier shows again.
 */
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows one of four sprites by its state.</summary>
public sealed class UIHighlightImage : Component
{
    public enum State
    {
        normal = 0,
        highlighted = 1,
        pressed = 2,
        disabled = 3,
    }

    public Image target;
    public Sprite normalSprite;
    public Sprite highlightedSprite;
    public Sprite pressedSprite;
    public Sprite disabledSprite;

    private State state;

    public State StateType
    {
        get => state;
        set
        {
            state = value;
            Apply();
        }
    }

    protected override void OnEnable() => Apply();

    /// <summary>
    /// A value outside the four named states keeps the sprite that is already there.
    /// </summary>
    private void Apply() => target.Sprite = state switch
    {
        State.normal => normalSprite,
        State.highlighted => highlightedSprite,
        State.pressed => pressedSprite,
        State.disabled => disabledSprite,
        _ => target.Sprite,
    };
}
