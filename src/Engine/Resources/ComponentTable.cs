/*
 * Turns the tags and attribute texts of XML templates into components and typed values by
 * reflection. Register lists the settable members of a component type under a tag, and Find hands
 * that list out; a type that RegisterAll has only noted by name is registered when Find is first
 * asked for it. The caller then adds the component with Entry.Add, converts text with ReadValue
 * and passes the result to Member.Set. The tables are static, so a program's own types and readers
 * must be registered before a template that uses them is read.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Reflection;

namespace Gravenmoor.Engine;

/// <summary>What the record in this field holds is written like members of the component itself.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SpreadAttribute : Attribute;

/// <summary>The components that written templates may use, by tag, and how their values are read from text.</summary>
public static class ComponentTable
{
    internal sealed class Entry
    {
        public Func<GameObject, Component> Add;
        public Dictionary<string, Member> Members;
    }

    /// <summary>
    /// Set takes the component first and the boxed value second. The value must already be of Type,
    /// as reflection does not parse text.
    /// </summary>
    internal readonly record struct Member(Type Type, Action<object, object> Set);

    /// <summary>
    /// Tags must match in case, unlike member names. Registering a tag again replaces its entry.
    /// </summary>
    private static readonly Dictionary<string, Entry> entries = new(StringComparer.Ordinal);
    /// <summary>
    /// Noted by RegisterAll under their simple names; their members are not looked at until Find
    /// needs them.
    /// </summary>
    private static readonly Dictionary<string, Type> types = [];
    /// <summary>
    /// Parts left out become zero where a reader allows it: "1 2" as a Vector3 gives (1, 2, 0) and
    /// "4" as a Vector4 gives (4, 0, 0, 0). A Vector3 of one number, or a Rect without exactly
    /// four, is a FormatException.
    /// </summary>
    private static readonly Dictionary<Type, Func<string, object>> readers = new()
    {
        [typeof(string)] = static text => text,
        [typeof(float)] = static text => Number(text),
        [typeof(int)] = static text => int.Parse(text, CultureInfo.InvariantCulture),
        [typeof(uint)] = static text => uint.Parse(text, CultureInfo.InvariantCulture),
        [typeof(bool)] = static text => bool.Parse(text),
        [typeof(Vector2)] = static text => ReadVector2(text),
        [typeof(Vector3)] = static text => Numbers(text) is { Length: > 1 } n ? new Vector3(n[0], n[1], n.Length > 2 ? n[2] : 0) : throw new FormatException(text),
        [typeof(Vector4)] = static text => Numbers(text) is var n ? new Vector4(n[0], n.ElementAtOrDefault(1), n.ElementAtOrDefault(2), n.ElementAtOrDefault(3)) : default,
        [typeof(Color)] = static text => Palette.TryRead(text, out var color) ? color : throw new FormatException($"there is no colour {text}"),
        [typeof(Rect)] = static text => Numbers(text) is { Length: 4 } n ? new Rect(n[0], n[1], n[2], n[3]) : throw new FormatException(text),
        [typeof(Sprite)] = static text => Sprites.Get(text),
        [typeof(SkeletonData)] = static text => SkeletonData.Load(text),
        [typeof(List<Sprite>)] = static text => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Sprites.Get).ToList(),
    };

    /// <summary>
    /// The field initialisers above run before this body, so entries exists when Register fills it.
    /// </summary>
    static ComponentTable()
    {
        Register<SpriteRenderer>();
        Register<SortingGroup>();
        Register<SpriteAnimator>();
        Register<SkeletonAnimation>();
        Register<LineRenderer>();
        Register<TextMesh>();
        Register<ParticleSystem>();
        Register<TweenAnimation>();
        Register<RigidBody2D>();
        Register<TouchButton>();
        Register<TouchJoystick>();
        Register<Repeated>();
    }

    /// <summary>Lets templates use the component under its own name or another.</summary>
    public static void Register<T>(string tag = null) where T : Component, new()
    {
        var members = new Dictionary<string, Member>(StringComparer.OrdinalIgnoreCase);
        foreach (var property in typeof(T).GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            if (property.SetMethod is { IsPublic: true })
            {
                members[property.Name] = new Member(property.PropertyType, property.SetValue);
            }
        }

        // Fields come after properties and replace one of the same name, even if only the case
        // differs. The parts of a spread field likewise replace what was entered before them.
        foreach (var field in typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            members[field.Name] = new Member(field.FieldType, field.SetValue);
            foreach (var part in field.GetCustomAttribute<SpreadAttribute>() == null ? [] : field.FieldType.GetFields(BindingFlags.Instance | BindingFlags.Public))
            {
                members[part.Name] = new Member(part.FieldType, (component, value) =>
                {
                    // For a struct, GetValue gives a boxed copy, so the change is lost unless the
                    // record is stored back. Reading it afresh each time keeps the parts that were
                    // set earlier.
                    var record = field.GetValue(component);
                    part.SetValue(record, value);
                    field.SetValue(component, record);
                });
            }
        }

        entries[tag ?? typeof(T).Name] = new Entry { Add = static obj => obj.AddComponent<T>(), Members = members };
    }

    /// <summary>How a type of value is written; for types that the engine does not know.</summary>
    public static void RegisterValue<T>(Func<string, T> read) => readers[typeof(T)] = text => read(text);

    /// <summary>Lets templates and layouts use every component of a program under its own name.</summary>
    public static void RegisterAll(Assembly program)
    {
        foreach (var type in program.GetTypes())
        {
            // Register can only be closed over a concrete type with a public parameterless
            // constructor. Of two types with the same simple name, the later one stays.
            if (typeof(Component).IsAssignableFrom(type) && type is { IsAbstract: false, IsGenericTypeDefinition: false } && type.GetConstructor([]) != null)
            {
                types[type.Name] = type;
            }
        }
    }

    internal static Entry Find(string tag)
    {
        // A tag that is already registered wins over a noted type of the same name. An unknown tag
        // gives null, which the caller has to report.
        if (!entries.ContainsKey(tag) && types.TryGetValue(tag, out var type))
        {
            // The type is known only at run time, so the generic method is closed by reflection.
            // Looking it up by name alone needs Register to have a single public overload; a
            // second would make GetMethod throw.
            typeof(ComponentTable).GetMethod(nameof(Register)).MakeGenericMethod(type).Invoke(null, [tag]);
        }

        return entries.GetValueOrDefault(tag);
    }

    internal static object ReadValue(Type type, string text)
    {
        // A float? member is read as a float, since a boxed float can be set on it.
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Readers come before the enum rule, so RegisterValue can also change how an enum is
        // written.
        return readers.TryGetValue(type, out var read) ? read(text)
            : type.IsEnum ? Enum.Parse(type, text, true)
            : throw new FormatException($"no way to write a {type.Name}");
    }

    /// <summary>"x y", or one number for both.</summary>
    internal static Vector2 ReadVector2(string text) => Numbers(text) is var n && n.Length > 1 ? new Vector2(n[0], n[1]) : new Vector2(n[0]);

    /// <summary>
    /// This style allows no thousands separators, so "1,5" is an error rather than 15, whatever the
    /// machine's culture.
    /// </summary>
    internal static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    private static float[] Numbers(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number).ToArray();
}
