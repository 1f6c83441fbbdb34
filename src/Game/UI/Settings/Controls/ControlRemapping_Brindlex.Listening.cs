using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

// The next press becomes the chosen row's.
public sealed partial class ControlRemapping_Brindlex
{
    /// <summary>They leave, confirm and choose in every window, or belong to the window itself.</summary>
    private static readonly HashSet<string> ignoreKeyCodeList = ["Escape", "Enter", "KpEnter", .. GameInput.WindowKeys];

    private readonly InputMapper inputMapper = new();
    private InputFieldInfo_Brindlex currentInputField;
    private int tempElementIdentifierId;
    private AxisRange tempRange;

    /// <summary>What is pressed from here on is meant for something else.</summary>
    public void StopListening() => inputMapper.Stop();

    private void ConnectMapper()
    {
        inputMapper.ConflictFound += OnCoflict;
        inputMapper.Stopped += OnStopped;
    }

    private void DisconnectMapper()
    {
        inputMapper.ConflictFound -= OnCoflict;
        inputMapper.Stopped -= OnStopped;
    }

    private void StartRemapping(InputFieldInfo_Brindlex row)
    {
        Log.Info("Click");
        if (Controller == null)
        {
            return;
        }

        // Whoever holds the other device could not answer.
        var holdsPad = RewiredInputManager.Instance.GetLastActiveControllerType(Player) == ControllerType.Joystick;
        if (holdsPad != (selectedControllerType.type == ControllerType.Joystick))
        {
            statusUIText.Text = Texts.Get(holdsPad ? "ActionReMap_By_Keys" : "ActionReMap_By_Gamepad");
            return;
        }

        // Another row may wait that was meant to be this one.
        inputMapper.Stop();
        HideTips();
        currentInputField = row;
        (tempElementIdentifierId, tempRange) = (row.Binding.ElementId, row.Binding.Range);
        row.StatChange(ButtonState.WaitForInput);
        statusUIText.Text = Texts.Get("ActionReMap_Listening");
        inputMapper.Start(Player, row.Binding.Action, ControllerMap, row.Binding);
    }

    /// <summary>On a gamepad every button has its use, so the other action gets the one that has become free.</summary>
    private void OnCoflict(ActionElementMap binding, IReadOnlyList<ActionElementMap> conflicts)
    {
        if (selectedControllerType.type == ControllerType.Joystick && Glyph(binding) != null)
        {
            foreach (var other in conflicts)
            {
                (other.ElementId, other.Range) = (tempElementIdentifierId, tempRange);
            }
        }
    }

    /// <summary>Something was pressed, or nobody pressed in time.</summary>
    private void OnStopped()
    {
        // The press was for this row: it neither leaves the screen, nor chooses the row again or another one.
        UIEvents.IgnoreDirection();
        foreach (var player in InputMap.Players)
        {
            player.IgnoreHeld();
        }

        statusUIText.Text = Texts.Format("ActionReMap_Rows", rows.FindAll(static row => row.GameObject.ActiveSelf).Count);
        var binding = currentInputField.Binding;
        var refused = Glyph(binding) == null || selectedControllerType.type == ControllerType.Keyboard && (ignoreKeyCodeList.Contains(binding.ElementName) || Walks(binding));
        if (refused)
        {
            (binding.ElementId, binding.Range) = (tempElementIdentifierId, tempRange);
        }

        var field = currentInputField;
        RedrawUI();
        Keep();
        field.Shake();
        UIEvents.Select(field.button.GameObject);

        // It may have been selected all the time.
        field.OnSelect();
        if (refused)
        {
            ShowTip(blockTip);
        }
    }

    /// <summary>The key does something that has no row here, so the player could not give that another one.</summary>
    private bool Walks(ActionElementMap binding) =>
        InputMapper.Conflicts(Player, binding).Exists(other => !rows.Exists(row => row.Binding?.ActionId == other.ActionId));
}
