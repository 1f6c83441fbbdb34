using System;
using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>Gives the keys and buttons of the battle to other actions. It closes only when no key does two things.</summary>
/// <remarks>Rows stand in ControlRemapping_Brindlex.Rows, what a press changes in ControlRemapping_Brindlex.Listening, what is kept in ControlRemapping_Brindlex.Maps.</remarks>
public sealed partial class ControlRemapping_Brindlex : Component, IUIManagerPanel, ISampled
{
    public Label controllerNameUIText;
    public Label statusUIText;
    public GameObject conflictTip;
    public GameObject blockTip;
    public Toggle[] tabs;

    private LayoutTypeData selectedControllerType = layoutTypes[0];
    private Action onClose;

    /// <summary>Of several gamepads the one with which the player has come to their buttons.</summary>
    private JoystickController held;

    private UIWindow Window => GetComponent<UIWindow>();

    /// <summary>The shown layout's device; none while no gamepad is there.</summary>
    private Controller Controller
    {
        get
        {
            if (selectedControllerType.type == ControllerType.Keyboard)
            {
                return InputMap.Keyboard;
            }

            JoystickController first = null;
            foreach (var pad in Player.Joysticks)
            {
                if (pad == held)
                {
                    return pad;
                }

                first ??= pad;
            }

            return first;
        }
    }

    private ControllerMap ControllerMap => Controller is { } controller ? MapOf(controller, selectedControllerType) : null;

    /// <param name="mode">What the mouse is about to do, where that is not in force yet.</param>
    public void Open(int playerIndex, Action closed = null, KeyboardMode? mode = null)
    {
        bindPlayerIndex = playerIndex;
        onClose = closed;
        var usesPad = RewiredInputManager.Instance.GetLastActiveControllerType(Player) == ControllerType.Joystick;
        if (GameLogic.GameManager.Instance.IsLocalMultiPlay)
        {
            RewiredInputManager.Instance.BindRewiredInputUI(playerIndex, GameObject);
        }

        Window.Show();
        InputMap.ControllerConnected += OnControllerConnect;
        InputMap.ControllerPreDisconnect += OnControllerChanged;
        ConnectMapper();
        LoadJoyStickSaveData();
        BuildRows();

        // The mouse decides which keys are in force. Those of the other page would do nothing.
        var keyboard = (mode ?? Settings.keyboardMode) == KeyboardMode.WithMouse ? 1 : 0;
        tabs[keyboard].GameObject.SetActive(true);
        tabs[1 - keyboard].GameObject.SetActive(false);
        SetSelectedController(usesPad ? 2 : keyboard);
        SelectFirstRow();
    }

    /// <summary>Not while a key does two things: the player would lose one of them.</summary>
    public void Close()
    {
        if (!TellConflict())
        {
            Leave();
        }
    }

    /// <summary>The battle does not wait until the player has chosen. With a key that does two things all keys stay as they were kept last.</summary>
    public void CloseAtOnce()
    {
        inputMapper.Stop();
        Leave();
    }

    public void ShowSample() => Open(0);

    public bool IsPanelActive() => Window.isVisible;

    /// <summary>Not while a key is awaited: what other devices send meanwhile is no wish to leave.</summary>
    public void OnSystemBackBtnClick()
    {
        if (!inputMapper.IsListening)
        {
            Close();
        }
    }

    public void ShowRestorePanel()
    {
        inputMapper.Stop();
        UIManager.Instance.confirmationDialog.ShowDialog(
            GameObject, Texts.Get("RestoreDefaults"), Texts.Get("RestoreDefaultsContext"), _ => ResetController(), _ => SelectFirstRow(), false, false);
    }

    protected override void Awake()
    {
        for (var i = 0; i < tabs.Length; i++)
        {
            var index = i;
            tabs[i].Refuses = TellConflict;
            tabs[i].OnChanged += on =>
            {
                if (on)
                {
                    ChangeTab(index);
                }
            };
        }
    }

    private void Leave()
    {
        DisconnectMapper();
        InputMap.ControllerConnected -= OnControllerConnect;
        InputMap.ControllerPreDisconnect -= OnControllerChanged;
        RewiredInputManager.Instance.ResetBindRewiredInputUI();
        Window.Hide();

        // Friends at this device may hold gamepads of the same kind.
        LoadSaveData();
        onClose?.Invoke();
    }

    /// <summary>True while a key does two things: the screen stays as it is until the player has chosen.</summary>
    private bool TellConflict()
    {
        inputMapper.Stop();
        if (hasConflict)
        {
            ShowTip(conflictTip);
        }

        return hasConflict;
    }

    /// <summary>In place of the other one.</summary>
    private void ShowTip(GameObject tip)
    {
        HideTips();
        tip.SetActive(true);
        Tween.RestartAll(tip);
    }

    private void HideTips()
    {
        conflictTip.SetActive(false);
        blockTip.SetActive(false);
    }

    private void ChangeTab(int index)
    {
        Log.Info("OnControllerSelected");
        LoadJoyStickSaveData();

        // Of several at this device whoever turns to a page finds his own there.
        bindPlayerIndex = InGameUIManager.WhoPressed("UISubmit")?.PlayerIndex ?? bindPlayerIndex;
        SetSelectedController(index);
    }

    /// <summary>Not while a key does two things.</summary>
    private void Keep()
    {
        if (hasConflict)
        {
            return;
        }

        // Gamepads of one kind share what is kept: the others would put their old buttons in its place.
        if (Controller is JoystickController shown)
        {
            foreach (var pad in Player.Joysticks)
            {
                if (pad != shown && pad.Name == shown.Name)
                {
                    Player.AddMap(pad, ControllerMap.Clone());
                }
            }
        }

        Save(selectedControllerType);
    }

    private void SetSelectedController(int index)
    {
        selectedControllerType = layoutTypes[index];
        held = Player.LastActiveController as JoystickController ?? held;
        for (var i = 0; i < tabs.Length; i++)
        {
            tabs[i].SetSilently(i == index);
        }

        if (selectedControllerType.type == ControllerType.Keyboard)
        {
            LoadKeyBoardControlByKeyboardMode(selectedControllerType);
        }

        RedrawUI();
    }

    private void ResetController()
    {
        if (selectedControllerType.type == ControllerType.Keyboard)
        {
            UseKeyboard(selectedControllerType, null);
        }
        else
        {
            UseDefaultButtons(Player);
        }

        RedrawUI();
        Keep();
        SelectFirstRow();
    }

    private void OnControllerConnect(Controller controller)
    {
        Log.Info("Controller Connect");
        OnControllerChanged(controller);
    }

    private void OnControllerChanged(Controller controller) => StartRoutine(FollowController());

    /// <summary>A gamepad that has just come is handed to the players some frames later, also while the battle stands still.</summary>
    private IEnumerator<Wait> FollowController()
    {
        yield return Wait.RealSeconds(0.2f);
        if (IsPanelActive())
        {
            inputMapper.Stop();
            LoadJoyStickSaveData();
            RedrawUI();
        }
    }
}
