/*
 * Gives ContentReader and ContentWriter one untyped face on generic dictionaries. Of makes the
 * generic subclass by reflection for a dictionary type and keeps it; that object then sets and
 * lists entries through plain casts.
 */
using System.Collections.Concurrent;
using System.Linq;

namespace GameLogic;

/// <summary>Reads and fills dictionaries whose types are known only while the program runs.</summary>
internal abstract class MapAccess(Type key, Type value)
{
    /// <summary>
    /// Null is kept as well, so a type found to be no dictionary is not examined again.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, MapAccess> known = [];

    public Type Key { get; } = key;

    public Type Value { get; } = value;

    /// <summary>Null when the type is no dictionary.</summary>
    public static MapAccess Of(Type type) => known.GetOrAdd(type, static type =>
        type.GetInterface("IDictionary`2") is { } map ? (MapAccess)Activator.CreateInstance(typeof(MapAccess<,>).MakeGenericType(map.GetGenericArguments())) : null);

    public abstract void Set(object map, object key, object value);

    public abstract IEnumerable<(object Key, object Value)> Entries(object map);
}

internal sealed class MapAccess<TKey, TValue>() : MapAccess(typeof(TKey), typeof(TValue))
{
    /// <summary>
    /// The casts unbox exactly, so key and value must already have the types in Key and Value; an
    /// existing key is overwritten.
    /// </summary>
    public override void Set(object map, object key, object value) => ((IDictionary<TKey, TValue>)map)[(TKey)key] = (TValue)value;

    public override IEnumerable<(object Key, object Value)> Entries(object map) =>
        ((IDictionary<TKey, TValue>)map).Select(static entry => ((object)entry.Key, (object)entry.Value));
}
