using System.Linq.Expressions;
using System.Reflection;

namespace GameLogic;

/// <summary>Ties a config record to the runtime class that it configures.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class DataForAttribute(Type type) : Attribute
{
    public Type type = type;
}

/// <summary>Creates runtime objects from their config records; each record class is looked at once.</summary>
public static class DataFactory
{
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, Func<object>> creators = [];

    /// <summary>The runtime class of a record class, or null when it names none.</summary>
    public static Type RuntimeType(Type dataType) => dataType.GetCustomAttribute<DataForAttribute>(false)?.type;

    /// <summary>A new runtime object for the record, or null when the record names none or one of another kind.</summary>
    public static T Create<T>(object data) where T : class =>
        creators.GetOrAdd(data.GetType(), static dataType => Constructor(RuntimeType(dataType)))?.Invoke() as T;

    /// <summary>The compiled parameterless constructor of a class, or null when it has none.</summary>
    public static Func<object> Constructor(Type type)
    {
        if (type == null || type.IsAbstract || type.GetConstructor(Type.EmptyTypes) == null)
        {
            return null;
        }

        return Expression.Lambda<Func<object>>(Expression.New(type)).Compile();
    }
}
