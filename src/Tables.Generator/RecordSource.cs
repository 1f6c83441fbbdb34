/*
 * Builds the generated half of a record class, with a ReadFields and a WriteFields that work field
 * by field. Create wraps Body in a namespace for plain records and messages, while TableSource
 * calls Body itself to add members and further classes. The code for a single member comes from
 * Column, and Lines fits those pieces into the templates.
 */
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Tables.Generator;

internal static class RecordSource
{
    public static GeneratedSource Create(INamedTypeSymbol record, bool isMessage = false, string listEntry = "")
    {
        var source = $$"""
            namespace {{record.ContainingNamespace.ToDisplayString()}};

            {{Body(record, Column.Of(record), [], isMessage)}}
            """;
        return new GeneratedSource(FileName(record), source, listEntry);
    }

    public static string FileName(INamedTypeSymbol record) => record.ToDisplayString();

    /// <summary>The other half of the partial class.</summary>
    public static string Body(INamedTypeSymbol record, List<Column> columns, IEnumerable<string> members, bool isMessage = false)
    {
        // A member that cannot be stored stops the build with its name and type, and is left out
        // of both methods below.
        var errors = columns.Where(column => !column.CanBeStored)
            .Select(column => $"#error {record.Name}.{column.Name}: a {column.Type.ToDisplayString()} cannot be stored");
        // Fields are written by ascending number, wherever the members are declared.
        var stored = columns.Where(column => column.CanBeStored).OrderBy(column => column.Field).ToList();
        return $$"""
            {{Lines("", errors)}}partial class {{record.Name}} : global::Brindlex.Table.WireRecord<{{record.Name}}>, global::Brindlex.Table.IWireRecord<{{record.Name}}>
            {
            {{Lines("    ", members)}}    public static void ReadFields(ref global::Brindlex.Table.WireReader reader, {{record.Name}} record)
                {
            {{Lines("        ", stored.Select(column => column.Reset(isMessage)))}}        for (var field = reader.Next(); field != 0; field = reader.Next())
                    {
                        switch (field)
                        {
            {{Lines("                ", stored.Select(column => column.Read()))}}                default: reader.Skip(field); break;
                        }
                    }
                }

                public static void WriteFields(global::Brindlex.Table.WireWriter writer, {{record.Name}} record)
                {
            {{Lines("        ", stored.Select(column => column.Write(isMessage)))}}    }
            }
            """;
    }

    /// <summary>
    /// Every text ends with a line break, so the templates put the next code directly behind the
    /// call and an empty list leaves no blank line. Line breaks inside a text get the indent too,
    /// which keeps the map blocks of Column.Read aligned.
    /// </summary>
    private static string Lines(string indent, IEnumerable<string> lines) =>
        string.Concat(lines.Where(line => line != null).Select(line => indent + line.Replace("\n", "\n" + indent) + "\n"));
}
