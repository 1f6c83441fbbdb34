using System.Collections.Concurrent;
using System.Linq;
using System.Reflection;

namespace GameLogic;

/// <summary>How records of a class are stored: their members that are content, and the classes that can stand in its place.</summary>
internal sealed class RecordShape
{
    /// <summary>Names the class of a record where several are possible.</summary>
    public const string Mark = "$";

    private const BindingFlags declared = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, RecordShape> shapes = [];
    private static readonly Dictionary<Type, List<Type>> derived = GatherDerived();

    private readonly Type type;
    private readonly Dictionary<string, FieldInfo> fields = [];
    private readonly Dictionary<string, Type> kinds;
    private object[] normal;

    private RecordShape(Type type)
    {
        this.type = type;
        kinds = derived.GetValueOrDefault(type)?.ToDictionary(static kind => kind.Name);
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
        {
            foreach (var member in at.GetProperties(declared).Concat<MemberInfo>(at.GetFields(declared)).Where(ContentMembers.IsStored))
            {
                fields.TryAdd(member.Name, ContentMembers.FieldOf(member));
            }
        }
    }

    public IReadOnlyDictionary<string, FieldInfo> Fields => fields;

    /// <summary>What each field of a new record has; such values are not stored.</summary>
    public object[] Normal => normal ??= ValuesOf(New());

    /// <summary>Whether a record has to say of which class it is.</summary>
    public bool HasKinds => kinds != null;

    public static RecordShape Of(Type type) => shapes.GetOrAdd(type, static type => new RecordShape(type));

    public object New() => Activator.CreateInstance(type);

    /// <summary>The shape of a class that may stand here, or null.</summary>
    public RecordShape Kind(string name) => kinds != null && kinds.TryGetValue(name, out var kind) ? Of(kind) : null;

    private object[] ValuesOf(object record) => [.. fields.Values.Select(field => field.GetValue(record))];

    /// <summary>For every class with subclasses, the ones that can be made, itself included.</summary>
    private static Dictionary<Type, List<Type>> GatherDerived()
    {
        var result = new Dictionary<Type, List<Type>>();
        foreach (var type in typeof(RecordShape).Assembly.GetTypes().Where(IsRecord))
        {
            for (var parent = type.BaseType; parent != typeof(object) && parent.Assembly == type.Assembly; parent = parent.BaseType)
            {
                if (!result.TryGetValue(parent, out var kinds))
                {
                    result.Add(parent, kinds = IsRecord(parent) ? [parent] : []);
                }

                kinds.Add(type);
            }
        }

        return result;
    }

    private static bool IsRecord(Type type) =>
        type is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false } && type.GetConstructor(Type.EmptyTypes) != null;
}
