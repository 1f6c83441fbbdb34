using Gravenmoor.Engine;

namespace Brindlex;

public enum ButtonState
{
    None = 0,
    Normal = 1,
    WaitForInput = 2,
    Conflict = 3,
}

/// <summary>An action and the key or button that does it.</summary>
public sealed class InputFieldInfo_Brindlex : Component, ISelect, IDeselect
{
    public Label actionText;
    public GameObject tipText;
    public KeyCap keyIcon;

    /// <summary>Its colour tells the row's state.</summary>
    public ClayPanel whiteLine;

    private ButtonState state = ButtonState.Normal;

    public Button button => GetComponent<Button>();

    /// <summary>What the row changes; none for what the device does not do.</summary>
    public ActionElementMap Binding { get; set; }

    public string actionName { get; set; }

    /// <summary>In the player's language, or as the game calls it.</summary>
    public void ShowName() => actionText.Text = (Texts.TryGet("ActionReMap/" + actionName, out var text) ? text : actionName) + " : ";

    public void RefleshIcon(KeyGlyph glyph) => keyIcon.Show(glyph);

    public void StatChange(ButtonState next)
    {
        if (next == state)
        {
            return;
        }

        state = next;
        tipText.SetActive(next == ButtonState.WaitForInput);
        keyIcon.GameObject.SetActive(next != ButtonState.WaitForInput);
        button.Interactable = next != ButtonState.WaitForInput;
        whiteLine.Glaze = next switch
        {
            ButtonState.WaitForInput => Palette.MarigoldShade,
            ButtonState.Conflict => Palette.Persimmon,
            _ => null,
        };
        Shake();
    }

    /// <summary>The row on which the player stands is not marked: he mends it just now.</summary>
    public void OnSelect()
    {
        if (state == ButtonState.Conflict)
        {
            whiteLine.Glaze = null;
        }
    }

    public void OnDeselect()
    {
        if (state == ButtonState.Conflict)
        {
            whiteLine.Glaze = Palette.Persimmon;
        }
    }

    /// <summary>For a key that does something else already.</summary>
    public void Shake()
    {
        if (state == ButtonState.Conflict)
        {
            Tween.RestartAll(whiteLine.GameObject);
        }
    }
}
