using System.Collections.Concurrent;
using System.Reflection;

namespace GameLogic;

/// <summary>
/// What an affix or buff counts beyond a checkpoint: it comes along to the next floor and into the stored run. A field
/// without this mark begins anew there, as seconds and the counts of a single room may.
/// </summary>
/// <param name="key">Its name in stored runs, if that is another one.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeptAttribute(string key = null) : Attribute
{
    public string Key { get; } = key;

    /// <summary>The start asks for it already; others are set once it is over.</summary>
    public bool BeforeStart { get; init; }
}

public static class Kept
{
    private static readonly ConcurrentDictionary<Type, (FieldInfo Field, string Key, bool BeforeStart)[]> fieldsOf = [];

    public static Dictionary<string, object> Save(object owner)
    {
        var data = new Dictionary<string, object>();
        foreach (var (field, key, _) in FieldsOf(owner))
        {
            data[key] = field.GetValue(owner);
        }

        return data;
    }

    /// <summary>A field stays as it is when nothing of its name and kind was stored.</summary>
    public static void Restore(object owner, Dictionary<string, object> data, bool beforeStart)
    {
        foreach (var (field, key, isEarly) in FieldsOf(owner))
        {
            if (isEarly == beforeStart && data != null && data.TryGetValue(key, out var value) && field.FieldType.IsInstanceOfType(value))
            {
                field.SetValue(owner, value);
            }
        }
    }

    private static (FieldInfo Field, string Key, bool BeforeStart)[] FieldsOf(object owner) => fieldsOf.GetOrAdd(owner.GetType(), static type =>
    {
        var found = new List<(FieldInfo, string, bool)>();
        for (var at = type; at != null; at = at.BaseType)
        {
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.GetCustomAttribute<KeptAttribute>() is { } mark)
                {
                    found.Add((field, mark.Key ?? field.Name, mark.BeforeStart));
                }
            }
        }

        return [.. found];
    });
}
