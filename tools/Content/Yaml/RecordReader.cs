/*
 * Builds an object of a given type from a YAML node by reflection. Read picks a reader by the
 * node's kind and the wanted type, and the readers of records, lists and maps call Read again for
 * their parts. What does not fit is reported to the context through Wrong, gives null, and reading
 * goes on, so one run can tell many errors. Along the way Note gathers ids in References and state
 * names in askedStates, which are checked once a machine's record is filled. The class table and
 * the member cache are shared by all readers; the two lists belong to one.
 */
using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Yaml;

/// <summary>
/// Fills the game's own records from YAML. A tag names the class where a field takes several: <c>!CircleCollider2DData</c>,
/// or short <c>!Circle</c>. Everything that does not fit is an error with its line.
/// </summary>
public sealed class RecordReader(ContentContext context, string file)
{
    /// <summary>
    /// Tags are looked up here by short class name. Where several classes share one, the first
    /// found is kept and a tag cannot reach the others. Abstract and open generic classes are left
    /// out because no instance can be made of them.
    /// </summary>
    private static readonly Dictionary<string, Type> types = typeof(Scene).Assembly.GetTypes()
        .Where(type => type is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false })
        .GroupBy(type => type.Name).ToDictionary(group => group.Key, group => group.First());

    /// <summary>Several readers may work at once.</summary>
    private static readonly ConcurrentDictionary<Type, Dictionary<string, MemberInfo>> members = [];

    /// <summary>Fields that name a state of the machine that they stand in.</summary>
    private static readonly string[] stateFields =
        [nameof(StateMachineData.defaultStateName), nameof(MonsterStrategyComboItem.skillName), nameof(MonsterHurtStateData.changeToState), nameof(FSMExtAffixEffectChangeStateData.stateName)];

    /// <summary>Fields that name what is no record, and whose it is.</summary>
    private static readonly Dictionary<string, Type> named = new()
    {
        [nameof(MonsterCommandStateData.ComboItem.skills)] = typeof(StateMachineData),
        [nameof(PrefabDataObeliskRefresher.obeliskNames)] = typeof(PrefabData),
        [nameof(InteractedWithAllRelicData.targetRelic)] = typeof(PrefabData),
        [nameof(AnimationData.animationName)] = typeof(SkeletalAnimation),
        [nameof(PrefabDataRelicPortal.activeAnimation)] = typeof(SkeletalAnimation),
        [nameof(PrefabDataRelicPortal.inactiveAnimation)] = typeof(SkeletalAnimation),
    };

    /// <summary>States that were named and not yet looked for.</summary>
    private readonly List<(string Name, YamlNode Node)> askedStates = [];

    /// <summary>Ids that records name in other databases.</summary>
    public List<Reference> References { get; } = [];

    /// <summary>Never less than written: .66 of 100 is 66, and 1 - .3 leaves 7 of 10 where the record says -.3.</summary>
    public static FP Stored(decimal written) => FP.FromRaw((long)decimal.Ceiling(written * FP.ONE));

    /// <summary>
    /// Null comes back both for a written null and for a value that was refused. The error is noted
    /// by then, so callers need not add one.
    /// </summary>
    public object Read(YamlNode node, Type type)
    {
        // An int? is read as an int, which reflection can store in either. The type is then a
        // value type, so the null case below serves reference types only.
        type = Nullable.GetUnderlyingType(type) ?? type;
        // The first case that fits wins. The null case has to come before the scalars, or a bare ~
        // would become the string "~"; a quoted "" is not plain and stays an empty string. A tag
        // without fields, such as "!Circle", arrives as an empty scalar and is read as a record
        // with that tag and no fields.
        return node switch
        {
            YamlScalarNode { Value: null or "" or "~" or "null", Style: YamlDotNet.Core.ScalarStyle.Plain } when !type.IsValueType && node.Tag.IsEmpty => null,
            YamlScalarNode scalar when IsScalar(type) => ReadScalar(scalar, type),
            YamlScalarNode scalar when type == typeof(PlayFmodSoundParam) => ReadSound(scalar),
            YamlSequenceNode list when type == typeof(LSVector2) => new LSVector2(Number(list, 0), Number(list, 1)),
            YamlSequenceNode list when type == typeof(LSVector) => new LSVector(Number(list, 0), Number(list, 1), Number(list, 2)),
            YamlSequenceNode list when type.IsArray || IsList(type) => ReadList(list, type),
            YamlMappingNode map when IsMap(type) => ReadMap(map, type),
            YamlMappingNode map when !IsScalar(type) && !type.IsArray && !IsList(type) => ReadRecord(map, type),
            YamlScalarNode { Value: "" or null } when !node.Tag.IsEmpty => ReadRecord(new YamlMappingNode { Tag = node.Tag }, type),
            _ => Wrong(node, $"a {Name(type)} was expected"),
        };
    }

    private object ReadRecord(YamlMappingNode node, Type type)
    {
        var actual = Resolve(node, type);
        if (actual == null)
        {
            return null;
        }

        // Members that the YAML does not name keep what the parameterless constructor gives them.
        var record = Activator.CreateInstance(actual);
        var known = Members(actual);
        foreach (var (key, (keyNode, value)) in Merged(node))
        {
            if (!known.TryGetValue(key, out var member))
            {
                Wrong(keyNode, $"{actual.Name} has no field \"{key}\"");
                continue;
            }

            var memberType = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
            var read = member.IsDefined(typeof(LayerAttribute)) ? ReadLayer(value) : Read(value, memberType);
            // A value that could not be read leaves a value type as the constructor set it. A
            // reference type is set to null instead.
            if (read == null && memberType.IsValueType)
            {
                continue;
            }

            Note(member, read, value);
            if (member is FieldInfo f)
            {
                f.SetValue(record, read);
            }
            else
            {
                ((PropertyInfo)member).SetValue(record, read);
            }
        }

        WarnIfUnset(node, actual, known);
        // The check waits until all fields are set, since StatesOf looks at their values and a
        // field may name a state that stands further down in the YAML.
        if (record is StateMachineData machine)
        {
            CheckStates(machine);
        }

        return record;
    }

    /// <summary>The record's own fields, with those of its "&lt;&lt;" records below them.</summary>
    private Dictionary<string, (YamlNode Key, YamlNode Value)> Merged(YamlMappingNode node)
    {
        // Parents go in first and own fields after them, wherever "<<" stands. With x: 1 in a, x:
        // 2 in b and "<<: [*a, *b]", x is 1, as TryAdd keeps the earlier parent; an own x: 3
        // replaces it.
        var merged = new Dictionary<string, (YamlNode, YamlNode)>();
        foreach (var (key, value) in node.Children)
        {
            if (key is not YamlScalarNode { Value: "<<" })
            {
                continue;
            }

            // A single parent is handled as a list of one. A scalar gets this far too and is
            // refused by the check below.
            foreach (var parent in value is YamlSequenceNode several ? several.Children : [value])
            {
                if (parent is not YamlMappingNode record)
                {
                    Wrong(value, "\"<<\" takes a record, as in \"<<: *base\"");
                    continue;
                }

                // The parent's own "<<" is resolved by this call, so a grandparent's field counts
                // only where the parent has none.
                foreach (var inherited in Merged(record))
                {
                    merged.TryAdd(inherited.Key, inherited.Value);
                }
            }
        }

        foreach (var (key, value) in node.Children)
        {
            if (key is not YamlScalarNode name)
            {
                Wrong(key, "a name was expected");
            }
            else if (name.Value != "<<")
            {
                merged[name.Value] = (key, value);
            }
        }

        return merged;
    }

    /// <summary>
    /// Looks at the node's own tag only, as Merged passes on fields and no tag. A record that
    /// inherits by "&lt;&lt;" still needs a tag of its own where the declared type is abstract.
    /// </summary>
    private Type Resolve(YamlMappingNode node, Type declared)
    {
        if (node.Tag.IsEmpty || node.Tag.IsNonSpecific)
        {
            if (declared.IsAbstract)
            {
                Wrong(node, $"say which {declared.Name} it is: !{Choices(declared)}");
                return null;
            }

            return declared;
        }

        var tag = node.Tag.Value.TrimStart('!');
        // For !Circle where a Collider2DData is declared, the names tried are Circle, CircleData,
        // CircleCollider2DData and Collider2DDataCircle. A class of the right name that does not
        // fit the declared type does not end the search.
        foreach (var name in (string[])[tag, tag + "Data", tag + declared.Name, declared.Name + tag])
        {
            if (types.TryGetValue(name, out var type) && declared.IsAssignableFrom(type))
            {
                return type;
            }
        }

        Wrong(node, $"there is no {declared.Name} called {tag}; there are {Choices(declared)}");
        return null;
    }

    private static string Choices(Type declared) => string.Join(", ", types.Values.Where(declared.IsAssignableFrom).Select(type => type.Name).Order());

    private object ReadList(YamlSequenceNode node, Type type)
    {
        var item = type.GetElementType() ?? type.GetGenericArguments()[0];
        var values = Array.CreateInstance(item, node.Children.Count);
        for (var i = 0; i < values.Length; i++)
        {
            // An item that gives null leaves its slot at the default, so the others keep their
            // places and the length stays as written.
            if (Read(node.Children[i], item) is { } value)
            {
                values.SetValue(value, i);
            }
        }

        // A type that is no array needs a constructor that takes a collection of its items, as
        // List has.
        return type.IsArray ? values : Activator.CreateInstance(type, values);
    }

    /// <summary>
    /// A dictionary can be enumerated as well, so maps are ruled out here. A string is not generic
    /// and never counts as a list.
    /// </summary>
    private static bool IsList(Type type) => type.IsGenericType && typeof(IEnumerable).IsAssignableFrom(type) && !IsMap(type);

    private static bool IsMap(Type type) => type.IsGenericType && type.GetInterfaces().Any(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IDictionary<,>));

    private object ReadMap(YamlMappingNode node, Type type)
    {
        var arguments = type.GetGenericArguments();
        var map = Activator.CreateInstance(type);
        var add = type.GetMethod("Add", arguments);
        // Merged lets "<<" work in maps too. The key nodes are read again as the key type, so keys
        // may be numbers or enums; an entry whose key or value gives null is left out.
        foreach (var (key, value) in Merged(node).Values)
        {
            if (Read(key, arguments[0]) is { } name && Read(value, arguments[1]) is { } item)
            {
                add.Invoke(map, [name, item]);
            }
        }

        return map;
    }

    private static bool IsScalar(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(FP) || type == typeof(decimal);

    private object ReadScalar(YamlScalarNode node, Type type)
    {
        var text = node.Value;
        if (type == typeof(string))
        {
            return text;
        }

        if (type.IsEnum)
        {
            // Enum.TryParse also takes a bare number such as 3, whether or not a member has that
            // value, and the digit check refuses it. The first character is looked at only after a
            // successful parse, so empty text is no problem.
            return Enum.TryParse(type, text, out var value) && !char.IsAsciiDigit(text[0]) ? value : Wrong(node, $"\"{text}\" is no {type.Name}; there are {string.Join(", ", Enum.GetNames(type))}");
        }

        if (type == typeof(FP))
        {
            // Parsed as decimal, so that .66 is exact until Stored rounds it up to the next raw
            // step.
            return decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && Math.Abs(number) < int.MaxValue
                ? Stored(number)
                : Wrong(node, $"\"{text}\" is no number");
        }

        try
        {
            // "1.5" for an int is a FormatException and "300" for a byte an OverflowException;
            // both become an error with a line. Other exceptions pass through.
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            return Wrong(node, $"\"{text}\" is no {Name(type)}");
        }
    }

    /// <summary>A sound is named by its file below content/sounds.</summary>
    private object ReadSound(YamlScalarNode node) =>
        File.Exists(Path.Combine(context.Source, "sounds", node.Value + ".yaml"))
            ? new PlayFmodSoundParam { name = "event:/" + node.Value }
            : Wrong(node, $"there is no sound \"{node.Value}\"");

    private object ReadLayer(YamlNode node)
    {
        // The name of a layer is tried first. Whatever gives no layer is read as a plain int, so a
        // misspelt name is reported there as no Int32.
        var layer = node is YamlScalarNode scalar ? PhysicsLayers.NameToLayer(scalar.Value) : -1;
        return layer >= 0 ? layer : Read(node, typeof(int));
    }

    /// <summary>
    /// A coordinate that is missing counts as 0: [1] read as LSVector2 is (1, 0). One that is no
    /// number is also 0, but ReadScalar reports it.
    /// </summary>
    private FP Number(YamlSequenceNode node, int index) =>
        index < node.Children.Count && node.Children[index] is YamlScalarNode scalar && ReadScalar(scalar, typeof(FP)) is FP value ? value : (FP)0;

    private void Note(MemberInfo member, object value, YamlNode node)
    {
        if (stateFields.Contains(member.Name) && value is string { Length: > 0 } state)
        {
            askedStates.Add((state, node));
        }

        // The first mark that applies decides. For pictures and sounds the attribute's type itself
        // stands as the target, as they belong to no database; the table of names comes last and
        // only for strings.
        var target = member.GetCustomAttribute<RefAttribute>()?.database
            ?? (member.IsDefined(typeof(ActionRefAttribute)) ? (member.DeclaringType == typeof(AttackActionData) || member.DeclaringType == typeof(RangeAttackActionData) ? typeof(WeaponActionData) : typeof(ActionDatabase)) : null)
            ?? Array.Find([typeof(PictureAttribute), typeof(SoundAttribute)], mark => member.IsDefined(mark))
            ?? ((value is string or string[]) ? named.GetValueOrDefault(member.Name) : null);
        if (target == null || value == null)
        {
            return;
        }

        // A string is a sequence of characters, so it has to be kept whole here. The value [3, 0,
        // 5] gives references to "3" and "5", both with the line where the whole value starts,
        // since 0, null and "" name nothing.
        foreach (var id in value is IEnumerable several and not string ? several : new[] { value })
        {
            if (id is not (null or 0 or ""))
            {
                References.Add(new Reference(target, Convert.ToString(id, CultureInfo.InvariantCulture), file, node.Start.Line));
            }
        }
    }

    /// <summary>Nothing happens where a machine is sent to a state that it has not.</summary>
    private void CheckStates(StateMachineData machine)
    {
        var states = StatesOf(machine).ToHashSet();
        foreach (var (name, node) in askedStates.Where(asked => !states.Contains(asked.Name)))
        {
            Wrong(node, $"the machine has no state {name}");
        }

        // Without this the next machine would be checked for the names of this one.
        askedStates.Clear();
    }

    /// <summary>
    /// A state is known by the name of the field that holds it, and only while that field is not
    /// null. The skills of the two strategy machines count by their own names.
    /// </summary>
    public static IEnumerable<string> StatesOf(StateMachineData machine)
    {
        var skills = machine switch
        {
            MonsterStrategyExFSMData data => data.skills,
            MonsterStrategyEx2FSMData data => data.skills,
            _ => [],
        };
        return machine.GetType().GetFields().Where(field => field.GetValue(machine) is StateData).Select(static field => field.Name).Concat(skills.Select(static skill => skill.name));
    }

    private void WarnIfUnset(YamlMappingNode node, Type type, Dictionary<string, MemberInfo> known)
    {
        var given = Merged(node);
        foreach (var (name, member) in known)
        {
            // Inherited fields count as given. Where the mark names another field in With, the
            // warning comes only if that one is given.
            if (!given.ContainsKey(name) && member.GetCustomAttribute<SetItAttribute>() is { } mark && (mark.With == null || given.ContainsKey(mark.With)))
            {
                context.Warning(file, node.Start.Line, $"{type.Name}.{name} is not set: {mark.Why}");
            }
        }
    }

    /// <summary>
    /// Two threads may both build the table for a type, but GetOrAdd hands out only one of them,
    /// and it is not changed afterwards.
    /// </summary>
    private static Dictionary<string, MemberInfo> Members(Type type) => members.GetOrAdd(type, static type =>
    {
        var found = new Dictionary<string, MemberInfo>();
        foreach (var member in type.GetMembers(BindingFlags.Public | BindingFlags.Instance))
        {
            // ReadRecord casts what is no field to a property, so IsStored must let only these two
            // kinds through.
            if (ContentMembers.IsStored(member))
            {
                found.TryAdd(member.Name, member);
            }
        }

        return found;
    });

    /// <summary>
    /// Gives null so that a reader can report and return in one expression.
    /// </summary>
    private object Wrong(YamlNode node, string message)
    {
        context.Error(file, node.Start.Line, message);
        return null;
    }

    private static string Name(Type type) => type == typeof(FP) ? "number" : type.Name;
}

/// <summary>An id of a database, and where it stands.</summary>
public sealed record Reference(Type Database, string Id, string File, long Line);
