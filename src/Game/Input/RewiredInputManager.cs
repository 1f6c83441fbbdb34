/*
 * Devices are dealt out to input players by mode: in Single each device feeds all of them, in
 * LocalMulti it goes to one shared player until a press of a button gives it a seat. SetWorkMode
 * notes the wanted mode, and UpdateWorkMode applies it, within the call or in the next Update,
 * dropping the old seats. Gamepads that connect wait in a list for a few Updates, then
 * HandOutJoysticks deals them out by the mode in force. Seats, lost seats and the open page are
 * state shared with the joining code.
 */
using System;
using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

public enum RewiredWorkMode
{
    /// <summary>No change pending.</summary>
    Unset = 0,

    /// <summary>Every device drives every player.</summary>
    Single = 1,

    /// <summary>Each device takes a seat by a press of a button.</summary>
    LocalMulti = 2,
}

/// <summary>A shortcut of a widget that listens to one input player.</summary>
public interface IRewiredKeyAction
{
    void SetRewiredPlayerID(int index);
}

/// <summary>Decides which devices feed which input player, also when gamepads come and go.</summary>
public sealed partial class RewiredInputManager : Component
{
    private static RewiredInputManager instance;

    private readonly List<JoystickController> hotConnectJoystickList = [];
    private RewiredWorkMode workMode;
    private RewiredWorkMode newWorkMode;
    /// <summary>
    /// Counts Updates, not seconds: from 2, two of them count down and the third hands out the
    /// gamepads.
    /// </summary>
    private int delayProcessHotConnect = 2;
    private int workModeDelay;

    public static RewiredInputManager Instance
    {
        get
        {
            if (!instance.IsAlive())
            {
                instance = new GameObject("rewired_input_manager").AddComponent<RewiredInputManager>();
            }

            return instance;
        }
    }

    /// <summary>While the lobby is open it drops the seat of a lost gamepad itself.</summary>
    public Action<int> fnOnControllerDisconnected;

    /// <summary>
    /// Asking for LocalMulti switches it on, even when that mode is already pending; asking for
    /// Single leaves it alone. It has an effect only in LocalMulti.
    /// </summary>
    public bool EnableUpdateJoinToStart { get; set; }

    public static bool HasKeyboard => InputMap.Keyboard != null;

    public static bool HasJoystick
    {
        get
        {
            foreach (var _ in InputMap.Joysticks)
            {
                return true;
            }

            return false;
        }
    }

    private static InputPlayer LocalMultiPlayer => InputMap.Player(GameInput.LocalMulti);

    public void Init() => SetWorkMode(RewiredWorkMode.Single, false);

    /// <summary>
    /// The mode in force: after a delayed request it is still the old one until the next Update.
    /// </summary>
    public RewiredWorkMode GetWorkMode() => workMode;

    /// <summary>
    /// A mode that is already pending returns early, so asking again without delay does not hasten
    /// it. Otherwise a request without delay is applied before the call returns.
    /// </summary>
    public void SetWorkMode(RewiredWorkMode mode, bool delayUpdate)
    {
        EnableUpdateJoinToStart |= mode == RewiredWorkMode.LocalMulti;
        if (mode == newWorkMode)
        {
            return;
        }

        newWorkMode = mode;
        if (!delayUpdate)
        {
            UpdateWorkMode();
        }
    }

    /// <summary>The input player of a logic player; online there is only the one at this device.</summary>
    public InputPlayer GetRewired(int index) =>
        InputMap.Player(GameLogic.GameManager.Instance.IsOnlineMultiPlayer ? 0 : index);

    /// <summary>
    /// What was used last wins, then the keyboard, then the first gamepad; null when the player has
    /// none of them.
    /// </summary>
    public Controller GetLastActiveController(InputPlayer player)
    {
        if (player.LastActiveController is { } last)
        {
            return last;
        }

        if (player.HasKeyboard)
        {
            return InputMap.Keyboard;
        }

        foreach (var joystick in player.Joysticks)
        {
            return joystick;
        }

        return null;
    }

    public ControllerType GetLastActiveControllerType(InputPlayer player) => GetLastActiveController(player)?.Type ?? ControllerType.Keyboard;

    public void SetRewiredUIElementKeyIndex(GameObject obj, int index)
    {
        var actions = new List<IRewiredKeyAction>();
        obj.GetComponentsInChildren(actions, true);
        foreach (var action in actions)
        {
            action.SetRewiredPlayerID(index);
        }
    }

    public void ControllerConnected(Controller controller)
    {
        Log.Info("ControllerConnected " + (controller as JoystickController)?.Name);
        if (controller is not JoystickController joystick || hotConnectJoystickList.Contains(joystick))
        {
            return;
        }

        TakeFromPlayers(joystick);
        hotConnectJoystickList.Add(joystick);
        // Arrivals add to the wait, so gamepads that come close together are handed out together:
        // a second one at 1 makes it 3, and three more Updates count down first.
        delayProcessHotConnect = delayProcessHotConnect < 1 ? 2 : delayProcessHotConnect + 2;
    }

    protected override void Awake()
    {
        InputMap.ControllerConnected += ControllerConnected;
        InputMap.ControllerPreDisconnect += ControllerPreDisconnected;
    }

    protected override void OnDestroy()
    {
        // InputMap goes on without this component: a handler left behind would still be called
        // beside that of the next manager.
        InputMap.ControllerConnected -= ControllerConnected;
        InputMap.ControllerPreDisconnect -= ControllerPreDisconnected;
    }

    protected override void Update()
    {
        UpdateWorkMode();
        if (delayProcessHotConnect < 1)
        {
            HandOutJoysticks();
        }
        else
        {
            delayProcessHotConnect--;
        }

        // Whoever touches something while the run begins would take a seat that has no hero in it.
        if (workMode == RewiredWorkMode.LocalMulti && workModeDelay < 0 && EnableUpdateJoinToStart && !UIManager.AwaitsSomething)
        {
            UpdateJoinToStart();
        }

        // Whether the page is still worked changes with what its player holds and with a question
        // about closing, so the switches are set anew while it is open.
        if (pageSeat >= 0)
        {
            SwitchSeats();
        }

        workModeDelay--;
    }

    private static void TakeFromPlayers(Controller controller)
    {
        foreach (var player in InputMap.Players)
        {
            player.RemoveController(controller);
        }
    }

    private void UpdateWorkMode()
    {
        if (newWorkMode == RewiredWorkMode.Unset)
        {
            return;
        }

        var mode = newWorkMode;
        newWorkMode = RewiredWorkMode.Unset;
        if (mode == workMode)
        {
            return;
        }

        // Seats and pages belong to the old mode. A request for the mode in force has returned
        // above and keeps them.
        removedIngamePlayer.Clear();
        playerMap.Clear();
        pageSeat = -1;
        workMode = mode;
        var devices = new List<Controller>(InputMap.Joysticks) { InputMap.Keyboard, InputMap.Mouse };
        foreach (var device in devices)
        {
            TakeFromPlayers(device);
            // SwitchSeats may have switched it off for a page, and no seat is left through which
            // to switch it on.
            device.Enabled = true;
            if (mode == RewiredWorkMode.LocalMulti)
            {
                LocalMultiPlayer.AddController(device);
                continue;
            }

            foreach (var player in InputMap.AllPlayers)
            {
                player.AddController(device);
            }
        }

        // The key that left a page would leave the next one too.
        foreach (var player in InputMap.Players)
        {
            player.IgnoreHeld();
        }

        ControlRemapping_Brindlex.LoadJoyStickSaveData();
        // Joins are heard below 0: from 3, four Updates pass and the fifth listens, so a press
        // right after the change takes no seat.
        workModeDelay = mode == RewiredWorkMode.LocalMulti ? 3 : workModeDelay;
    }

    private void HandOutJoysticks()
    {
        foreach (var joystick in hotConnectJoystickList)
        {
            TakeFromPlayers(joystick);
            if (workMode == RewiredWorkMode.Single)
            {
                foreach (var player in InputMap.AllPlayers)
                {
                    player.AddController(joystick);
                }
            }
            else
            {
                LocalMultiPlayer.AddController(joystick);
                SeatWaitingPlayer(joystick);
            }

            // Has to come before SwitchSeats below, which may switch it off again while somebody
            // else's page is open.
            joystick.Enabled = true;
        }

        if (hotConnectJoystickList.Count > 0)
        {
            // A friend's page is still none of theirs.
            SwitchSeats();
            hotConnectJoystickList.Clear();
            ControlRemapping_Brindlex.LoadJoyStickSaveData();
        }
    }
}
