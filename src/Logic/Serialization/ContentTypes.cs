/*
 * Adjusts how System.Text.Json handles the types of this assembly. GetTypeInfo takes the default
 * description of a type, adds the subclass names from the derived table, drops members that
 * ContentMembers does not count as stored, and makes the rest depend on a comparison with a
 * freshly made instance.
 */
using System.Reflection;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace GameLogic;

/// <summary>
/// Decides what of a record is stored: the members that are content and differ from a new record's. Where a
/// field takes several classes, a mark names the class; the classes are gathered once from this assembly.
/// </summary>
internal sealed class ContentTypes : DefaultJsonTypeInfoResolver
{
    private const string mark = "$";

    private static readonly Dictionary<Type, List<Type>> derived = GatherDerived();

    public override JsonTypeInfo GetTypeInfo(Type type, System.Text.Json.JsonSerializerOptions options)
    {
        var info = base.GetTypeInfo(type, options);
        if (info.Kind != JsonTypeInfoKind.Object || type.Assembly != typeof(ContentTypes).Assembly)
        {
            return info;
        }

        if (derived.TryGetValue(type, out var kinds))
        {
            // A SceneSpawnpointSlotData in a SceneSpawnpointData field gets "$":
            // "SceneSpawnpointSlotData". The names lack the namespace, so they must differ within
            // one family of classes.
            info.PolymorphismOptions = new JsonPolymorphismOptions { TypeDiscriminatorPropertyName = mark };
            foreach (var kind in kinds)
            {
                info.PolymorphismOptions.DerivedTypes.Add(new JsonDerivedType(kind, kind.Name));
            }
        }

        // An abstract class has no instance to compare with, so its members get no condition;
        // another type needs a public constructor without parameters.
        var fresh = type.IsAbstract ? null : Activator.CreateInstance(type);
        // Backwards, so that removing an entry does not shift those still to be visited.
        for (var i = info.Properties.Count - 1; i >= 0; i--)
        {
            var property = info.Properties[i];
            if (property.Set == null || property.AttributeProvider is not MemberInfo member || !ContentMembers.IsStored(member))
            {
                info.Properties.RemoveAt(i);
            }
            else if (fresh != null)
            {
                // A new SceneSpawnpointAssetData has isFixed true, so true is left out and false
                // is written.
                var normal = property.Get(fresh);
                property.ShouldSerialize = (_, value) => !IsSame(value, normal);
            }
        }

        return info;
    }

    /// <summary>
    /// Lists compare by reference, so an empty one counts as different from a new record's empty
    /// one. Two empty arrays count as the same, null and an empty array do not.
    /// </summary>
    private static bool IsSame(object value, object normal) =>
        Equals(value, normal) || (value is Array { Length: 0 } && normal is Array { Length: 0 });

    /// <summary>For every class with subclasses, the ones that can be made, itself included.</summary>
    private static Dictionary<Type, List<Type>> GatherDerived()
    {
        var result = new Dictionary<Type, List<Type>>();
        var records = new List<Type>();
        foreach (var type in typeof(ContentTypes).Assembly.GetTypes())
        {
            if (type is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false } && type.GetConstructor(Type.EmptyTypes) != null)
            {
                records.Add(type);
            }
        }

        foreach (var type in records)
        {
            // A class is entered under all its ancestors in this assembly, not just the nearest,
            // since a field may be declared as any of them.
            for (var parent = type.BaseType; parent != null && parent != typeof(object); parent = parent.BaseType)
            {
                if (parent.Assembly != type.Assembly)
                {
                    break;
                }

                if (!result.TryGetValue(parent, out var kinds))
                {
                    result.Add(parent, kinds = parent.IsAbstract || !records.Contains(parent) ? [] : [parent]);
                }

                kinds.Add(type);
            }
        }

        return result;
    }
}
