using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Text.Json.Serialization;
using Common;
using Lockstead;

namespace GameLogic;

/// <summary>One value that a record stores.</summary>
internal sealed record SaveMember(string Name, Type Type, Func<object, object> Get, Action<object, object> Set);

/// <summary>What of a record is stored: public fields, and properties that anybody may read and that keep a value themselves.</summary>
internal static class SaveMembers
{
    private const BindingFlags OwnMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, SaveMember[]> known = new();

    /// <summary>Kinds of value that may stand where a record has just any object.</summary>
    private static readonly Dictionary<string, Type> freeKinds = GatherFreeKinds();

    public static SaveMember[] Of(Type type) => known.GetOrAdd(type, static type => Gather(type));

    public static string NameOf(Type type) => type.ToString();

    /// <summary>The named class, if it may stand in a place of the declared type: a file never chooses among other classes.</summary>
    public static Type Find(string name, Type declared)
    {
        var type = freeKinds.GetValueOrDefault(name) ?? (declared == typeof(object) || !IsPlain(name) ? null : declared.Assembly.GetType(name));
        return type is { IsAbstract: false } && declared.IsAssignableFrom(type) ? type : throw new UnreadableValueException($"{name} is no {declared.Name}");
    }

    /// <summary>Other players write such texts too. Arrays of arrays of arrays would take minutes to be made up.</summary>
    private static bool IsPlain(string name) => name.Length > 0 && name.IndexOfAny(['[', '*', '&']) < 0;

    private static SaveMember[] Gather(Type type)
    {
        var result = new List<SaveMember>();
        for (var own = type; own != null && own != typeof(object) && own != typeof(ValueType); own = own.BaseType)
        {
            foreach (var field in own.GetFields(OwnMembers))
            {
                if (IsKept(field) && (ContentMembers.IsStored(field) || type == typeof(FP)))
                {
                    var name = type == typeof(Vector2) ? field.Name.ToLowerInvariant() : field.Name;
                    result.Add(new SaveMember(name, field.FieldType, field.GetValue, field.SetValue));
                }
            }

            foreach (var property in own.GetProperties(OwnMembers))
            {
                if (IsKept(property) && property.GetMethod is { IsPublic: true } && ContentMembers.FieldOf(property) != null)
                {
                    result.Add(new SaveMember(property.Name, property.PropertyType, property.GetValue, SetterOf(property)));
                }
            }
        }

        return [.. result];
    }

    /// <summary>Only the maps that screens watch are filled and never replaced; whatever else has no setter would come back empty.</summary>
    private static Action<object, object> SetterOf(PropertyInfo property) =>
        property.SetMethod != null ? property.SetValue
        : property.PropertyType != typeof(ObservableMap<int, int>) ? throw new NotSupportedException($"{property.DeclaringType}.{property.Name} is stored, so it needs a setter")
        : static (_, _) => { };

    private static bool IsKept(MemberInfo member) => !member.IsDefined(typeof(JsonIgnoreAttribute), true) && !member.IsDefined(typeof(NotAuthoredAttribute), true);

    private static Dictionary<string, Type> GatherFreeKinds()
    {
        Type[] plain = [typeof(int), typeof(long), typeof(float), typeof(bool), typeof(string), typeof(FP), typeof(LSVector2)];
        return plain.Concat(typeof(SavedValueAttribute).Assembly.GetTypes().Where(static type => type.IsDefined(typeof(SavedValueAttribute), false)))
            .SelectMany(static type => new[] { type, typeof(List<>).MakeGenericType(type) })
            .ToDictionary(NameOf);
    }
}
