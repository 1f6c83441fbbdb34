/*
 * Sets one public instance field of a config record, found by name, from the strings of a
 * placement. An unknown name or an empty value is logged and leaves the record unchanged.
 */
using System.Globalization;
using System.Reflection;

namespace GameLogic;

/// <summary>Writes the values that a placement gives into a unit's own config record.</summary>
public static class DataOverride
{
    public static void Apply(DungeonUnitData data, PrefabSceneData item)
    {
        var field = data.GetType().GetField(item.dataName, BindingFlags.Public | BindingFlags.Instance);
        if (field == null || item.dataValue is not { Length: > 0 })
        {
            Log.Error($"{data.GetType().Name} has no field {item.dataName} to override");
            return;
        }

        field.SetValue(data, Convert(item.dataValue, field.FieldType));
    }

    private static object Convert(string[] values, Type type)
    {
        if (!type.IsArray)
        {
            // A plain field takes the first string; an array gets one element per string, so "1"
            // and "2" become an int array of length 2.
            return Convert(values[0], type);
        }

        var array = Array.CreateInstance(type.GetElementType(), values.Length);
        for (var i = 0; i < values.Length; i++)
        {
            array.SetValue(Convert(values[i], type.GetElementType()), i);
        }

        return array;
    }

    private static object Convert(string value, Type type)
    {
        if (type == typeof(FP))
        {
            // The invariant culture makes "0.5" read the same under every system language.
            return (FP)float.Parse(value, CultureInfo.InvariantCulture);
        }

        // Enums are given by member name or number. Text that does not fit the type throws here
        // and is not logged by Apply.
        return type.IsEnum ? Enum.Parse(type, value) : System.Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
    }
}
