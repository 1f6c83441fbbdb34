/*
 * Lets a condition read a public field of RoomFlowBHTree by its name and compare it with a text,
 * which is parsed to suit the type of the field's value.
 */
using System.Globalization;

namespace GameLogic;

/// <summary>Compares a field of the walk through a floor's rules with a text.</summary>
public class CheckRuntimeValue : BHCondition
{
    public string valueName;

    /// <summary>Only for numbers; all else must be equal.</summary>
    public CompareType compareType = CompareType.Equal;

    public string compareValue;

    public override string Info => $"{valueName} {compareType}\n than {compareValue}";

    protected override bool OnCheck(BHTree tree)
    {
        // GetField without flags finds public fields only and minds upper and lower case, so
        // private fields and properties such as State are not found. A null name becomes an empty
        // one, which ends here too.
        if (typeof(RoomFlowBHTree).GetField(valueName ?? "") is not { } field)
        {
            Log.Error($"Runtime value {valueName} not find.");
            return false;
        }

        switch (field.GetValue(field.IsStatic ? null : RoomFlowBHTree.Instance))
        {
            case bool value:
                return value == bool.Parse(compareValue);
            case string value:
                return value == compareValue;
            case int value:
                return MethodExtension.Compare(compareType, value, int.Parse(compareValue, CultureInfo.InvariantCulture));
            case float value:
                // The invariant culture makes "0.5" mean one half whatever language the machine
                // uses.
                return MethodExtension.Compare(compareType, value, float.Parse(compareValue, CultureInfo.InvariantCulture));
            default:
                Log.Error($"Unsupported type of {valueName},Type {field.FieldType.Name}");
                return false;
        }
    }
}
