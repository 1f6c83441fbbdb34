using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using GameLogic;
using Gravenmoor.Content.Unmet;
using Lockstead;

namespace Gravenmoor.Content.Tags;

/// <summary>All that content can name by a tag, with what the comments in code say of it.</summary>
public static class ContentTags
{
    /// <summary>The tag, the class that it names, and the class that fields for it declare.</summary>
    public sealed record Entry(string Tag, Type Record, Type Kind)
    {
        /// <summary>What it does, as its record says or the class that acts by it.</summary>
        public string Sentence => Comments.Of(Record) ?? (DataFactory.RuntimeType(Record) is { } acting ? Comments.Of(acting) : null);
    }

    public static IEnumerable<Entry> All => RulesOf(Databases()).Select(static rule => new Entry(ShortName(rule.Rule), rule.Rule, rule.Kind));

    /// <summary>One line for each that the word is found in; all of a tag when it is the word, or the only one.</summary>
    /// <returns>Whether there is any.</returns>
    public static bool Print(string word, TextWriter output)
    {
        var found = All.Where(entry => entry.Tag.Equals(word, StringComparison.OrdinalIgnoreCase)).ToArray();
        if (found.Length == 0 && RecordsOf(Databases()).Select(static record => record.Record).FirstOrDefault(part => ShortName(part).Equals(word, StringComparison.OrdinalIgnoreCase)) is { } part)
        {
            found = [new Entry(ShortName(part), part, part)];
        }
        else if (found.Length == 0)
        {
            found = [.. All.Where(entry => $"{entry.Tag} {entry.Kind.Name} {entry.Sentence}".Contains(word, StringComparison.OrdinalIgnoreCase))];
        }

        foreach (var kind in found.GroupBy(static entry => entry.Kind).OrderBy(static kind => kind.Key.Name, StringComparer.Ordinal))
        {
            output.WriteLine($"{ShortName(kind.Key)}:");
            foreach (var entry in kind.OrderBy(static entry => entry.Tag, StringComparer.Ordinal))
            {
                output.WriteLine($"  !{entry.Tag}  {entry.Sentence}");
                if (found.Length == 1)
                {
                    PrintFields(entry.Record, output);
                }
            }
        }

        return found.Length > 0;
    }

    /// <summary>Every class that content can name where a field takes several, with the class that the field declares.</summary>
    internal static IEnumerable<(Type Kind, Type Rule)> RulesOf(IEnumerable<Type> databases) =>
        RecordsOf(databases).Where(static record => record.NeedsTag).Select(static record => (record.Kind, record.Record)).DistinctBy(static rule => rule.Record);

    /// <summary>Every class that content fills, with the class that the field declares; a tag says which where there are several.</summary>
    private static IEnumerable<(Type Kind, Type Record, bool NeedsTag)> RecordsOf(IEnumerable<Type> databases)
    {
        var all = typeof(Scene).Assembly.GetTypes().Where(type => type is { IsEnum: false, IsInterface: false, IsAbstract: false, ContainsGenericParameters: false }).ToArray();
        var declared = new Queue<Type>(databases);
        var seen = new HashSet<Type>(declared);
        while (declared.TryDequeue(out var kind))
        {
            var several = kind.IsAbstract || Array.Exists(all, type => type.IsSubclassOf(kind));
            foreach (var type in all.Where(kind.IsAssignableFrom))
            {
                yield return (kind, type, several);
                foreach (var inner in Library.MembersOf(type).SelectMany(member => Parts(TypeOf(member))))
                {
                    if (Library.IsRecord(inner) && inner.Assembly == typeof(Scene).Assembly && seen.Add(inner))
                    {
                        declared.Enqueue(inner);
                    }
                }
            }
        }
    }

    private static IEnumerable<Type> Databases() => typeof(Database).Assembly.GetTypes().Where(static type => typeof(Database).IsAssignableFrom(type) && !type.IsAbstract)
        .Select(static database => database.BaseType.GetGenericArguments()[0]).Append(typeof(PrefabData));

    private static void PrintFields(Type record, TextWriter output)
    {
        var usual = Activator.CreateInstance(record);
        foreach (var member in Library.MembersOf(record).Where(static member => member.Name != nameof(IDatabaseItem.DataId)).OrderBy(member => member.DeclaringType == record ? 0 : 1))
        {
            var value = member is FieldInfo field ? field.GetValue(usual) : ((PropertyInfo)member).GetValue(usual);
            output.WriteLine($"    {member.Name}: {Describe(value, member)}  {Comments.Of(member)}".TrimEnd());
        }
    }

    /// <summary>What a field is when nothing is written, or else what can be written.</summary>
    private static string Describe(object value, MemberInfo member)
    {
        if (member.GetCustomAttribute<RefAttribute>()?.database is { } database)
        {
            return $"of {database.GetCustomAttribute<DatabaseFileAttribute>()?.Name ?? database.Name}";
        }

        return value switch
        {
            _ when member.IsDefined(typeof(ActionRefAttribute)) => "an action",
            bool flag => flag ? "true" : "false",
            Enum choice => $"{choice} ({string.Join(", ", Enum.GetNames(choice.GetType()))})",
            LSVector2 => "[x, y]",
            FP or int or float or string { Length: > 0 } => Convert.ToString(value, CultureInfo.InvariantCulture),
            _ => $"{string.Join(", ", Parts(TypeOf(member)).Select(ShortName))}{(typeof(IEnumerable).IsAssignableFrom(TypeOf(member)) && TypeOf(member) != typeof(string) ? "[]" : "")}",
        };
    }

    private static Type TypeOf(MemberInfo member) => member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;

    private static IEnumerable<Type> Parts(Type type) =>
        type.IsArray ? Parts(type.GetElementType()) : type.IsGenericType ? type.GetGenericArguments().SelectMany(Parts) : [type];

    private static string ShortName(Type record) => record.Name.EndsWith("Data", StringComparison.Ordinal) ? record.Name[..^"Data".Length] : record.Name;
}
