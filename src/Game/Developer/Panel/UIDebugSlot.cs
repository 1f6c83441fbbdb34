using System;
using System.Collections.Generic;
using System.Linq;

namespace Brindlex.UI;

public enum UIDebugSlotType
{
    /// <summary>A whole number between two others.</summary>
    Slider = 0,
    Trigger = 1,
    OnOff = 2,

    /// <summary>One of a few.</summary>
    CustomItems = 3,

    /// <summary>A heading.</summary>
    Static = 4,

    /// <summary>Opens a list of the content.</summary>
    DynamicItems = 5,

    /// <summary>Its command is for the server.</summary>
    Server = 6,
}

/// <summary>A row of the developers' panel. Its command has "%s" or "%d" where its value goes; several commands stand on lines of their own.</summary>
public sealed class UIDebugSlot(UIDebugSlotType slotType, string messageText, string debugCommand = "")
{
    public UIDebugSlotType SlotType => slotType;

    /// <summary>Of several rows the one that holds has a mark.</summary>
    public string MessageText => slotType == UIDebugSlotType.Trigger && BindData?.Invoke() == true ? "*" + messageText : messageText;

    public List<(string TextValue, string CommandValue)> Items { get; init; } = [];

    public UIDebugDynamicDataType DataType { get; init; }

    public int MinParam { get; init; }

    public int MaxParam { get; init; } = 1;

    public int SliderStep { get; init; } = 1;

    /// <summary>A heading that hides the rows below it, up to the next, until it is pressed.</summary>
    public bool IsGroup { get; init; }

    public bool IsFolding { get; set; } = true;

    /// <summary>What a switch shows, where something else may turn it.</summary>
    public Func<bool> BindData { get; init; }

    /// <summary>What a slider stands at, where something else has the number.</summary>
    public Func<int> BindNumber { get; init; }

    /// <summary>Value of a slider, or place of the chosen item.</summary>
    public int IntParam { get; set; }

    public bool IsOn { get; private set; }

    public string ChangableText => slotType switch
    {
        UIDebugSlotType.Slider => (BindNumber?.Invoke() ?? IntParam).ToString(),
        UIDebugSlotType.OnOff => BindData?.Invoke() ?? IsOn ? "On" : "Off",
        UIDebugSlotType.CustomItems => Items[BindNumber?.Invoke() ?? IntParam].TextValue,
        UIDebugSlotType.Static when IsGroup => IsFolding ? "+" : "−",
        _ => "",
    };

    public void Toggle() => IsOn = !(BindData?.Invoke() ?? IsOn);

    /// <summary>False at either end.</summary>
    public bool OnChangeSelection(bool right)
    {
        var before = IntParam = BindNumber?.Invoke() ?? IntParam;
        IntParam = slotType == UIDebugSlotType.CustomItems
            ? Math.Clamp(IntParam + (right ? 1 : -1), 0, Items.Count - 1)
            : Math.Clamp(IntParam + (right ? SliderStep : -SliderStep), MinParam, MaxParam);
        return IntParam != before;
    }

    public IEnumerable<string> MakeCommand()
    {
        var command = slotType switch
        {
            UIDebugSlotType.Slider => debugCommand.Replace("%d", IntParam.ToString()),
            UIDebugSlotType.OnOff => debugCommand.Replace("%s", IsOn ? "On" : "Off"),
            UIDebugSlotType.CustomItems => debugCommand.Replace("%s", Items[IntParam].CommandValue),
            UIDebugSlotType.Trigger or UIDebugSlotType.Server => debugCommand,
            _ => "",
        };
        return command.Split('\n').Where(static line => line.Length > 0);
    }
}
