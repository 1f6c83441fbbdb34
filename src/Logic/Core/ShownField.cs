using System.Collections.Concurrent;
using System.Linq;
using System.Reflection;

namespace GameLogic;

/// <summary>A field of a record that names something to show, or that holds records which may.</summary>
/// <param name="Database">Where its numbers lead; null when they are no references.</param>
internal sealed record ShownField(FieldInfo Info, Type Database, bool IsAction)
{
    private const BindingFlags declared = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, ShownField[]> known = [];

    /// <summary>Those of a class, its bases' included; each class is looked at once.</summary>
    public static ShownField[] Of(Type type) => known.GetOrAdd(type, static type => [.. Gather(type)]);

    private static IEnumerable<ShownField> Gather(Type type)
    {
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
        {
            foreach (var member in at.GetFields(declared).Concat<MemberInfo>(at.GetProperties(declared)).Where(ContentMembers.IsStored))
            {
                var field = ContentMembers.FieldOf(member);
                var database = member.GetCustomAttribute<RefAttribute>()?.database;
                var isAction = member.IsDefined(typeof(ActionRefAttribute));
                if (database != null || isAction || member.IsDefined(typeof(DisplayTemplateAttribute)) || HoldsRecords(field.FieldType))
                {
                    yield return new ShownField(field, database, isAction);
                }
            }
        }
    }

    private static bool HoldsRecords(Type type) =>
        type.IsArray ? HoldsRecords(type.GetElementType())
        : type.IsGenericType ? type.GetGenericArguments().Any(HoldsRecords)
        : type.Assembly == typeof(ShownField).Assembly && !type.IsEnum;
}
