using System.Linq;

namespace GameLogic;

/// <summary>A record that saves keep among their values of any kind.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class SavedValueAttribute : Attribute;

/// <summary>
/// Values that are declared as mere objects, as buffs and affixes save them, are stored with their kind, so that an int
/// comes back as an int. Only the kinds listed here and marked records, alone or in a list, are written or read.
/// </summary>
internal static class SavedKinds
{
    private static readonly Dictionary<string, Type> kinds = Gather();

    public static Type Find(string name) => kinds.GetValueOrDefault(name);

    public static string NameOf(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0].Name + "[]" : type.Name;

    private static Dictionary<string, Type> Gather()
    {
        var result = new Dictionary<string, Type>();
        Type[] plain = [typeof(int), typeof(long), typeof(bool), typeof(string), typeof(FP), typeof(LSVector2)];
        foreach (var type in plain.Concat(typeof(SavedKinds).Assembly.GetTypes().Where(type => type.IsDefined(typeof(SavedValueAttribute), false))))
        {
            result.Add(NameOf(type), type);
            var list = typeof(List<>).MakeGenericType(type);
            result.Add(NameOf(list), list);
        }

        return result;
    }
}
