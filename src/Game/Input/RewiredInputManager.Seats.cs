using System.Collections.Generic;
using System.Linq;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A controller that has taken a seat.</summary>
public sealed class AssignedPlayer
{
    /// <summary>Real time at which it joined.</summary>
    public float assignedTime;

    public InputPlayer player;
}

// Several people at one device: who joined with what.
public sealed partial class RewiredInputManager
{
    private readonly Dictionary<Controller, AssignedPlayer> playerMap = [];

    // Seats whose gamepad was lost during play, oldest first.
    private readonly List<(Controller Controller, AssignedPlayer Seat)> removedIngamePlayer = [];

    /// <summary>Whose page is open: only his controllers are heard. -1 for nobody's.</summary>
    private int pageSeat = -1;

    /// <summary>Whose gamepad has run empty may take up the keyboard, unless a friend plays with it.</summary>
    public static bool HasKeys(InputPlayer input)
    {
        for (var seat = 0; !input.HoldsDevice && seat < InputMap.Seats; seat++)
        {
            if (InputMap.Player(seat).HasKeyboard)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Of several at one device, whoever has put down what he held reads nothing, comes along with the others, and leaves them his choices.</summary>
    public static bool Plays(GameLogic.Player player) =>
        !GameLogic.GameManager.Instance.IsLocalMultiPlay || Instance.GetRewired(player.PlayerIndex) is not { Plays: false };

    /// <summary>The highest seat taken, -1 for none.</summary>
    public int GetMaxPlayerID()
    {
        var max = -1;
        foreach (var seat in playerMap.Values)
        {
            max = System.Math.Max(max, seat.player.Id);
        }

        return max;
    }

    public int GetPlayerCount() => GetMaxPlayerID() + 1;

    /// <summary>Frees a seat. In play it waits for the next gamepad; otherwise the others close up.</summary>
    public void RemoveController(int index, bool inPlayingGame)
    {
        var entry = playerMap.FirstOrDefault(pair => pair.Value.player.Id == index);
        if (entry.Key == null)
        {
            return;
        }

        playerMap.Remove(entry.Key);
        if (inPlayingGame)
        {
            removedIngamePlayer.Add((entry.Key, entry.Value));
            return;
        }

        foreach (var player in InputMap.Players)
        {
            if (player != LocalMultiPlayer)
            {
                player.ClearControllers();
            }
        }

        var next = 0;
        foreach (var (controller, seat) in playerMap.OrderBy(pair => (long)(pair.Value.assignedTime * 1000)).ToList())
        {
            seat.player = InputMap.Player(next++);
            AssignNextPlayer(controller, seat.player);
        }
    }

    /// <summary>Lets only one seat's controllers work the widgets.</summary>
    public void BindRewiredInputUI(int rewiredPlayerIndex, GameObject obj)
    {
        pageSeat = rewiredPlayerIndex;
        SwitchSeats();
        SetRewiredUIElementKeyIndex(obj, rewiredPlayerIndex);
    }

    public void ResetBindRewiredInputUI()
    {
        pageSeat = -1;
        SwitchSeats();
    }

    public void ControllerPreDisconnected(Controller controller)
    {
        var joystick = controller as JoystickController;
        hotConnectJoystickList.Remove(joystick);
        if (workMode != RewiredWorkMode.LocalMulti)
        {
            return;
        }

        Log.Info(joystick == null ? "" : $"ControllerDisconnected {joystick.Name} {joystick.Name}");
        if (joystick == null || !playerMap.TryGetValue(joystick, out var seat))
        {
            return;
        }

        var index = seat.player.Id;
        Log.Info($"ControllerDisconnected2 {playerMap.Count} {joystick.Name} {index}");
        RemoveController(index, fnOnControllerDisconnected == null);
        SwitchSeats();
        fnOnControllerDisconnected?.Invoke(index);
    }

    private static void AssignNextPlayer(Controller controller, InputPlayer player)
    {
        player.ClearControllers();
        player.AddController(controller);
        if (controller == InputMap.Keyboard)
        {
            player.AddController(InputMap.Mouse);
        }

        ControlRemapping_Brindlex.LoadJoyStickSaveData();

        Log.Info($"input player {player.Id} plays with {controller.Name}");
    }

    private void UpdateJoinToStart()
    {
        foreach (var controller in InputMap.Controllers)
        {
            if (playerMap.ContainsKey(controller) || controller.Type is not (ControllerType.Keyboard or ControllerType.Joystick) || !IsJoinPress(controller))
            {
                continue;
            }

            // Whose gamepad was lost plays on with what he takes up. Nobody else joins once every seat is taken.
            var id = FindWaiting(controller)?.Id ?? GetPlayerCount();

            // In play there are no more seats than heroes: a device that was touched stays free for whoever comes to need it.
            var isPlaying = fnOnControllerDisconnected == null && GameLogic.GameManager.Instance.IsLocalMultiPlay;
            if (id >= (isPlaying ? GameLogic.BattleData.playCount : GameLogic.GameManager.MAX_PLAYER_COUNT))
            {
                return;
            }

            var seat = new AssignedPlayer { player = InputMap.Player(id), assignedTime = (float)GameTime.UnscaledNow };
            playerMap.Add(controller, seat);
            AssignNextPlayer(controller, seat.player);
            SwitchSeats();
        }
    }

    /// <summary>Any button joins but the one that leaves the screen.</summary>
    private static bool IsJoinPress(Controller controller)
    {
        var pressed = GameInput.PollAnyButton(controller);
        var map = LocalMultiPlayer.GetMap(controller.Type, controller.Id, "UI", "Default");
        return pressed.Id >= 0 && map != null && map.OfAction("UICancel").Any(binding => binding.ElementName != pressed.Name);
    }

    /// <summary>A gamepad that woke with a press has taken a seat already; one that waits for its player goes before.</summary>
    private void SeatWaitingPlayer(JoystickController joystick)
    {
        if (removedIngamePlayer.Count > 0)
        {
            // Whoever has nothing in his hands goes before whoever plays on with something else.
            var player = FindWaiting(joystick) ?? removedIngamePlayer[0].Seat.player;
            var waiting = removedIngamePlayer.Find(lost => lost.Seat.player == player).Seat;
            removedIngamePlayer.RemoveAll(lost => lost.Seat.player == player);

            // What he took up meanwhile is free again, also when somebody else's page has switched it off.
            foreach (var (controller, taken) in playerMap)
            {
                if (taken.player == player)
                {
                    playerMap.Remove(controller);
                    Switch(controller, true);
                }
            }

            playerMap[joystick] = waiting;
        }

        if (playerMap.TryGetValue(joystick, out var seat))
        {
            AssignNextPlayer(joystick, seat.player);
        }
    }

    /// <summary>Whose gamepad was lost first among those whom no other controller serves.</summary>
    private InputPlayer FindWaiting(Controller comer) =>
        removedIngamePlayer.Find(lost => playerMap.All(taken => taken.Key == comer || taken.Value.player != lost.Seat.player)).Seat?.player;

    /// <summary>A page is the others' to close while he who worked it has nothing in his hands. Anybody says whether the game is to end.</summary>
    private void SwitchSeats()
    {
        var isWorked = false;
        foreach (var seat in playerMap.Values)
        {
            isWorked |= seat.player.Id == pageSeat && seat.player.Plays && !UIManager.IsClosingAsked;
        }

        foreach (var (controller, seat) in playerMap)
        {
            Switch(controller, !isWorked || seat.player.Id == pageSeat);
        }
    }

    /// <summary>The mouse belongs to the keyboard.</summary>
    private static void Switch(Controller controller, bool on)
    {
        controller.Enabled = on;
        if (controller == InputMap.Keyboard)
        {
            InputMap.Mouse.Enabled = on;
        }
    }
}
