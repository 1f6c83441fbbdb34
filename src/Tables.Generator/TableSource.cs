/*
 * Generates everything a table row needs: its reading and writing, an array class, a manager with
 * a lookup by key, and an entry for the list of tables. Create finds the key columns named in the
 * attribute, then has RecordSource.Body write the row class with the text properties from Texts
 * added. The same digest and the same key order go into both the manager and the list entry, so
 * change them together.
 */
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Tables.Generator;

internal static class TableSource
{
    public static GeneratedSource Create(INamedTypeSymbol row, AttributeData table)
    {
        var name = row.Name;
        var columns = Column.Of(row);
        // The order is that of the attribute, not of the class. A name that is no column gives
        // null here, which is reported below.
        var keys = table.ConstructorArguments[0].Values.Select(key => columns.Find(column => column.Name == (string)key.Value)).ToList();
        if (keys.Count is 0 or > 4 || keys.Contains(null))
        {
            return new GeneratedSource(RecordSource.FileName(row), $"#error {name}: name its key, one to four of its columns, as in [Table(nameof(ID))]");
        }

        var hash = TableDigest.Of(columns);
        var parameters = string.Join(", ", keys.Select(key => $"{key.Type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat)} {Parameter(key)}"));
        var source = $$"""
            namespace {{row.ContainingNamespace.ToDisplayString()}};

            {{RecordSource.Body(row, columns, Texts(row, columns))}}

            public sealed partial class {{name}}Array : global::Brindlex.Table.TableArray<{{name}}Array, {{name}}>;

            public sealed partial class {{name}}Manager : global::Brindlex.Table.TableManager<{{name}}, {{name}}Array>
            {
                public const string TableTash = "{{hash}}";

                private static readonly global::System.Lazy<{{name}}Manager> msInstance = new(static () => new {{name}}Manager());

                private {{name}}Manager() : base("{{name}}", TableTash)
                {
                }

                public static {{name}}Manager Instance => msInstance.Value;

                public {{name}} GetItem({{parameters}}) => Find({{Key(keys, Parameter)}});
            }
            """;
        // The row's key is built by the same helper as the one in GetItem, so that both have the
        // same parts in the same order: for Activity_PlayerFirstPay, (int)row.ID and then
        // (int)row.Day.
        var entry = $"new TableInfo<{name}, {name}Array>(\"{hash}\", [{string.Join(", ", keys.Select(key => $"\"{key.Name}\""))}], "
            + $"static row => {Key(keys, key => "row." + key.Name)}, static () => {name}Manager.Instance)";
        return new GeneratedSource(RecordSource.FileName(row), source, entry);
    }

    // A column that holds a localisation key comes with the text itself.
    private static IEnumerable<string> Texts(INamedTypeSymbol row, List<Column> columns) =>
        from column in columns
        where column.Type.SpecialType == SpecialType.System_String && column.Name.EndsWith("Key") && column.Name.Length > 3
        let text = column.Name.Substring(0, column.Name.Length - 3)
        where row.GetMembers(text).IsEmpty
        select $"public string {text} => global::Brindlex.Table.TableLocalization.Get({column.Name});\n";

    private static string Parameter(Column key) => "@" + key.Name.ToLowerInvariant();

    /// <summary>
    /// A long is passed as it is and everything else is cast to int. That lets enums serve as keys,
    /// while a string key does not compile.
    /// </summary>
    private static string Key(List<Column> keys, System.Func<Column, string> value) =>
        $"global::Brindlex.Table.TableKey.Of({string.Join(", ", keys.Select(key => (key.Type.SpecialType == SpecialType.System_Int64 ? "" : "(int)") + value(key)))})";
}
