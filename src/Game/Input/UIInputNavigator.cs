using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>
/// Stands around a line to type in, so that keys and gamepad can pass over it: they meet this button first, and only its
/// press, or a letter, begins to type. Whoever is done stands on the button again.
/// </summary>
public sealed class UIInputNavigator : Component
{
    [Optional] public InputField inputField;

    public bool isActiveInput { get; private set; }

    /// <summary>Letters are meant for what is marked. After a click nothing may be, and they go where keys stand, or would begin.</summary>
    private bool HearsLetters =>
        (UIEvents.Marked ?? UIEvents.Selected) is { } there ? there == GameObject : GetComponent<Button>().First && InputLimits.CanReceiveKeys(GameObject);

    public void ActiveInput()
    {
        isActiveInput = true;
        if (inputField != null)
        {
            UIEvents.Select(inputField.GameObject);
        }
    }

    public void CancelInput()
    {
        isActiveInput = false;
        if (UIEvents.Selected == null || UIEvents.Selected == inputField?.GameObject)
        {
            UIEvents.Select(GameObject);
        }
    }

    protected override void Awake()
    {
        GetComponent<Button>().OnClick += ActiveInput;
        if (inputField != null)
        {
            inputField.AutoNavigation = false;
        }
    }

    protected override void Update()
    {
        if (inputField?.IsEditing == true)
        {
            // Maybe by a click on the line itself.
            isActiveInput = true;
        }
        else if (isActiveInput && inputField != null)
        {
            CancelInput();
        }
        else if (HearsLetters)
        {
            InputMethod.Want();
            if (Input.Typed.Length > 0 && !InputMethod.HearsRepeats)
            {
                ActiveInput();
            }
        }
    }
}
