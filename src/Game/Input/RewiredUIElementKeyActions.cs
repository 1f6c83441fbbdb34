using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Gives a widget a key or button of its own: pressing it does what a click on the widget does.</summary>
public sealed class RewiredUIElementKeyActions : Component, IRewiredKeyAction
{
    private const float AtOnce = 0.01f;

    /// <summary>The action of the player's controls that it waits for.</summary>
    public string action = "UICancel";

    /// <summary>Waits for the lower end of the action's axis.</summary>
    public bool negative;

    /// <summary>Seconds for which it has to be held.</summary>
    public float activationTime;

    /// <summary>Goes on as long as it is held.</summary>
    public bool continous;

    private int rewiredPlayerID;
    private bool firedInActiveTime;

    private InputPlayer Player => InputMap.Player(rewiredPlayerID);

    public void SetRewiredPlayerID(int index) => rewiredPlayerID = index;

    protected override void Update()
    {
        if (Player is not { } player || UIEvents.Selected?.GetComponent<InputField>() is { IsEditing: true })
        {
            return;
        }

        var held = negative ? player.GetNegativeButton(action) : player.GetButton(action);
        firedInActiveTime &= held;
        var pressed = activationTime > AtOnce
            ? held && !firedInActiveTime && player.GetButtonTime(action) >= activationTime
            : negative ? player.GetNegativeButtonDown(action) : player.GetButtonDown(action);
        if (pressed || (continous && held && player.GetButtonTime(action) >= activationTime))
        {
            firedInActiveTime = true;
            Activate();
        }
    }

    private void Activate()
    {
        if (!InputLimits.CanReceiveKeys(GameObject))
        {
            return;
        }

        if (GetComponent<Button>() is { } button)
        {
            button.Click();
        }
        else
        {
            LayoutCallbacks.Raise(this, "click");
        }
    }
}
