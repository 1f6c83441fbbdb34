/*
 * Waits in the input stage for the first element that goes down on the controller of the given
 * map, and writes it into a new or an existing binding. Start hooks Listen in; a press, the
 * timeout or a call to Stop unhooks it and raises Stopped. A map that is not null marks a wait in
 * progress.
 */
using System;
using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>Waits for the next key or button and binds it to an action.</summary>
public sealed class InputMapper
{
    private InputPlayer player;
    private ControllerMap map;
    private ActionElementMap replaced;
    private InputAction action;
    private float left;

    /// <summary>Seconds until it gives up; 0 waits for ever.</summary>
    public float TimeOut { get; set; } = 5;

    public bool IsListening => map != null;

    /// <summary>Bindings of the same player that use the new element too.</summary>
    public event Action<ActionElementMap, IReadOnlyList<ActionElementMap>> ConflictFound;

    public event Action Stopped;

    public void Start(InputPlayer who, InputAction what, ControllerMap into, ActionElementMap replacing = null)
    {
        // Ends an earlier wait first, so that Listen is never hooked in twice.
        Stop();
        (player, action, map, replaced) = (who, what, into, replacing);
        left = TimeOut;
        App.On(Stage.Input, Listen);
    }

    public void Stop()
    {
        if (map != null)
        {
            // Cleared before Stopped is raised, so that a handler sees the wait as over and may
            // start another.
            map = null;
            App.Off(Stage.Input, Listen);
            Stopped?.Invoke();
        }
    }

    /// <summary>All bindings of the player's maps of that kind of controller that use the element, the given one left out.</summary>
    public static List<ActionElementMap> Conflicts(InputPlayer player, ActionElementMap binding)
    {
        var found = new List<ActionElementMap>();
        foreach (var other in player.Maps)
        {
            // The layout is not compared, so maps of other layouts count too.
            if (other.ControllerType != binding.Map.ControllerType || other.Category != binding.Map.Category || other.ControllerId != binding.Map.ControllerId)
            {
                continue;
            }

            foreach (var candidate in other.Bindings)
            {
                if (candidate != binding && candidate.ElementId == binding.ElementId && candidate.Range == binding.Range)
                {
                    found.Add(candidate);
                }
            }
        }

        return found;
    }

    private void Listen()
    {
        left -= GameTime.UnscaledDelta;
        foreach (var controller in player.Controllers)
        {
            if (controller.Type != map.ControllerType || controller.Id != map.ControllerId)
            {
                continue;
            }

            // Only a crossing of the halfway mark counts, so a key already held must be let go
            // first. Axes count for joysticks alone, or moving the mouse would bind it.
            var element = controller.PollFirstElementDown(controller is JoystickController);
            if (element.Id >= 0)
            {
                // A stick pushed to -0.7 binds its negative half; a key reads 1 and binds the
                // positive one.
                Bind(element, controller.GetValue(element.Id) < 0 ? AxisRange.Negative : AxisRange.Positive);
                return;
            }
        }

        if (TimeOut > 0 && left <= 0)
        {
            Stop();
        }
    }

    private void Bind(ControllerElement element, AxisRange range)
    {
        // A replaced binding keeps its action and sign; only element and range change.
        var binding = replaced ?? map.Add(new ActionElementMap { ActionId = action.Id });
        binding.ElementId = element.Id;
        binding.Range = range;
        var conflicts = Conflicts(player, binding);
        if (conflicts.Count > 0)
        {
            ConflictFound?.Invoke(binding, conflicts);
        }

        Stop();
    }
}
