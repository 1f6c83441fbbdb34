using System.Collections.Concurrent;
using System.Reflection;

namespace GameLogic;

/// <summary>
/// Ties a runtime class to the config record that it is made from. Most classes say it by their generic base,
/// as in <c>class EffectShareDamage : AffixEffect&lt;EffectShareDamageData&gt;</c>.
/// </summary>
public interface IConfiguredBy<TData>;

/// <summary>Creates runtime objects from their config records; each record class is looked at once.</summary>
public static class DataFactory
{
    private static readonly ConcurrentDictionary<Assembly, Lazy<Dictionary<Type, Type>>> runtimeTypes = new();
    private static readonly ConcurrentDictionary<Type, Func<object>> creators = new();

    /// <summary>The runtime class of a record class, or null when none is made from it.</summary>
    public static Type RuntimeType(Type dataType) =>
        runtimeTypes.GetOrAdd(dataType.Assembly, static assembly => new(() => RuntimeTypes(assembly))).Value.GetValueOrDefault(dataType);

    /// <summary>A new runtime object for the record, or null when none is made from it or one of another kind.</summary>
    public static T Create<T>(object data) where T : class => creators.GetOrAdd(data.GetType(), type => Constructor(RuntimeType(type)))?.Invoke() as T;

    /// <summary>Makes objects of a class; null when it cannot be made from nothing.</summary>
    public static Func<object> Constructor(Type type) =>
        type == null || type.IsAbstract || type.GetConstructor(Type.EmptyTypes) == null ? null : () => Activator.CreateInstance(type);

    private static Dictionary<Type, Type> RuntimeTypes(Assembly assembly)
    {
        var types = new Dictionary<Type, Type>();
        foreach (var type in assembly.GetTypes())
        {
            if (type is { IsClass: true, IsAbstract: false } && DataType(type) is { } data)
            {
                types.Add(data, type);
            }
        }

        return types;
    }

    /// <summary>The record that a class names itself or by its generic base; what its other bases name is theirs.</summary>
    private static Type DataType(Type type)
    {
        var inherited = type.BaseType;
        while (inherited is { IsGenericType: true })
        {
            inherited = inherited.BaseType;
        }

        var others = inherited?.GetInterfaces() ?? [];
        foreach (var candidate in type.GetInterfaces())
        {
            if (candidate.IsGenericType && candidate.GetGenericTypeDefinition() == typeof(IConfiguredBy<>) && !others.Contains(candidate))
            {
                return candidate.GenericTypeArguments[0];
            }
        }

        return null;
    }
}
