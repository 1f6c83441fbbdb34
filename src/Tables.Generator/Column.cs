/*
 * Turns the public members of a record class into columns, and gives for each the generated C#
 * that resets, reads and writes it. Of picks and numbers the members, and the constructor works
 * out their wire types. RecordSource then puts the texts of Reset, Read and Write into the
 * record's two generated methods. CanBeStored has to be asked first, because those texts are built
 * from a wire type that is null for an unsupported member.
 */
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Tables.Generator;

/// <summary>One stored member of a record: a value, a list or set of values, or a map.</summary>
internal sealed class Column
{
    private readonly WireType key;
    private readonly WireType value;
    private readonly bool isCollection;

    private Column(string name, uint field, ITypeSymbol type)
    {
        Name = name;
        Field = field;
        Type = type;
        var arguments = (type as INamedTypeSymbol)?.TypeArguments ?? [];
        switch (type.OriginalDefinition.ToDisplayString())
        {
            case "System.Collections.Generic.List<T>" or "System.Collections.Generic.HashSet<T>":
                isCollection = true;
                value = WireType.Of(arguments[0]);
                break;
            case "System.Collections.Generic.Dictionary<TKey, TValue>":
                isCollection = true;
                key = WireType.Of(arguments[0]);
                // A map whose key cannot be stored gets no value type either, so CanBeStored,
                // which looks at the value alone, is false for it too.
                value = key == null ? null : WireType.Of(arguments[1]);
                break;
            default:
                value = WireType.Of(type);
                break;
        }
    }

    public string Name { get; }

    public uint Field { get; }

    public ITypeSymbol Type { get; }

    public bool CanBeStored => value != null;

    /// <summary>
    /// An int in field 3 has (3 &lt;&lt; 3) | 0 = 24. A map in field 3 has 26, since each entry is
    /// written as a nested block of wire type 2, whatever its value is.
    /// </summary>
    private uint Key => (Field << 3) | (key != null ? 2 : value.Wire);

    /// <summary>The settable public members in order; numbers count on from the last one set.</summary>
    public static List<Column> Of(INamedTypeSymbol record)
    {
        var columns = new List<Column>();
        uint field = 0;
        foreach (var member in record.GetMembers())
        {
            var type = member switch
            {
                IPropertySymbol { SetMethod: not null, IsIndexer: false } property => property.Type,
                IFieldSymbol { IsImplicitlyDeclared: false, IsConst: false } plain => plain.Type,
                _ => null,
            };
            if (type == null || member.IsStatic || member.DeclaredAccessibility != Accessibility.Public || Marked(member, "NotColumn") != null)
            {
                continue;
            }

            // In Activity, ID gets 1, Name is set to 3 and Type goes on with 4. Members skipped
            // above take no number, but one whose type cannot be stored does. Moving or inserting
            // a member without a set number shifts those after it, and data already written is
            // then read into other members.
            field = Marked(member, "Field") is { } set ? (uint)(int)set.ConstructorArguments[0].Value : field + 1;
            columns.Add(new Column(member.Name, field, type));
        }

        return columns;
    }

    /// <summary>
    /// A collection is made when it is null but not emptied, so reading into a filled record adds
    /// to it. Null means that nothing has to be reset, and RecordSource.Lines drops it.
    /// </summary>
    public string Reset(bool isMessage) =>
        isCollection ? $"record.{Name} ??= [];" : value.IsNumber && !isMessage ? $"record.{Name} = default;" : null;

    public string Read()
    {
        if (key != null)
        {
            // In an entry the key is field 1 and the value field 2: with an int key and a string
            // value the cases are 8 and 18. Data may lack either, so texts and records start as
            // something other than null. A key that comes twice keeps its last value.
            return $$"""
                case {{Key}}:
                {
                    {{key.Name}} key = {{Default(key)}};
                    {{value.Name}} value = {{Default(value)}};
                    var outer = reader.Begin();
                    for (var part = reader.Next(); part != 0; part = reader.Next())
                    {
                        switch (part)
                        {
                            case {{8 | key.Wire}}: {{key.Read("key")}} break;
                            case {{16 | value.Wire}}: {{value.Read("value")}} break;
                            default: reader.Skip(part); break;
                        }
                    }

                    reader.End(outer);
                    record.{{Name}}[key] = value;
                    break;
                }
                """;
        }

        return isCollection
            ? $"case {Key}: {{ {value.Name} value = default; {value.Read("value")} record.{Name}.Add(value); break; }}"
            : $"case {Key}: {value.Read("record." + Name)} break;";
    }

    public string Write(bool isMessage)
    {
        if (key != null)
        {
            return $"if (record.{Name} != null) foreach (var entry in record.{Name}) {{ var outer = writer.Begin({Key}); "
                + $"{key.Write(1, "entry.Key")} {value.Write(2, "entry.Value")} writer.End(outer); }}";
        }

        // A list repeats the column's key before each element. Outside messages a number is
        // written even when it is zero, but a null record is left out everywhere, for WriteFields
        // would read its members.
        return isCollection
            ? $"if (record.{Name} != null) foreach (var value in record.{Name}) {value.Write(Field, "value")}"
            : (value.IsRecord || isMessage ? $"if (record.{Name} != default) " : "") + value.Write(Field, "record." + Name);
    }

    private static string Default(WireType type) => type.IsRecord ? "new()" : type.Name == "string" ? "\"\"" : "default";

    private static AttributeData Marked(ISymbol member, string attribute) =>
        member.GetAttributes().FirstOrDefault(data => data.AttributeClass?.ToDisplayString() == $"Brindlex.Table.{attribute}Attribute");
}
