using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Brindlex.Table;

/// <summary>Names the table whose rows a column's ids stand for; 0 and below stand for none.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class RefersToAttribute(Type row) : Attribute
{
    public Type Row { get; } = row;
}

/// <summary>Names the content database (a file or folder of content/databases) whose records a column's ids stand for; 0 and below stand for none.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class NamesRecordAttribute(string database) : Attribute
{
    public string Database { get; } = database;
}

/// <summary>Names the column of the same row for whose entries this one has a number each.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class OneForEachAttribute(string column) : Attribute
{
    public string Column { get; } = column;
}

/// <summary>Finds ids and localisation keys that no row has, and lists that do not go together. For the tools that write tables.</summary>
public static class TableReferences
{
    /// <param name="tables">The rows of all tables, by row class; a table that is left out counts as empty.</param>
    /// <returns>The row and what is wrong with it.</returns>
    public static IEnumerable<(object Row, string Problem)> FindDangling(IReadOnlyDictionary<Type, IReadOnlyList<object>> tables)
    {
        var ids = TableCatalog.All.ToDictionary(table => table.RowType, table => Rows(table.RowType).Select(FirstKey(table)).ToHashSet());
        var texts = Rows(typeof(LocalizeTable)).Select(row => ((LocalizeTable)row).Key).ToHashSet();
        foreach (var table in TableCatalog.All)
        {
            foreach (var column in table.RowType.GetProperties(BindingFlags.Public | BindingFlags.Instance).Where(column => column.CanWrite))
            {
                var target = column.GetCustomAttribute<RefersToAttribute>()?.Row;
                var isText = IsText(column);
                if (column.GetCustomAttribute<OneForEachAttribute>() is { } pair)
                {
                    var others = table.RowType.GetProperty(pair.Column);
                    foreach (var row in Rows(table.RowType).Where(row => Count(column, row) != Count(others, row)))
                    {
                        yield return (row, $"{column.Name}: there are {Count(column, row)} for {Count(others, row)} of {pair.Column}");
                    }
                }

                if (target == null && !isText)
                {
                    continue;
                }

                foreach (var row in Rows(table.RowType))
                {
                    if (isText)
                    {
                        if (column.GetValue(row) is string { Length: > 0 } key && !texts.Contains(key))
                        {
                            yield return (row, $"{column.Name}: there is no text {key}");
                        }

                        continue;
                    }

                    foreach (var id in Ids(column.GetValue(row)).Where(id => id > 0 && !ids[target].Contains(id)))
                    {
                        yield return (row, $"{column.Name}: there is no {target.Name} {id}");
                    }
                }
            }
        }

        IReadOnlyList<object> Rows(Type row) => tables.TryGetValue(row, out var rows) ? rows : [];
    }

    /// <summary>The texts that a row names.</summary>
    public static IEnumerable<string> TextKeys(object row) =>
        from column in row.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance)
        where column.CanWrite && IsText(column)
        let key = (string)column.GetValue(row)
        where !string.IsNullOrEmpty(key)
        select key;

    private static int Count(PropertyInfo list, object row) => (list.GetValue(row) as IReadOnlyCollection<int>)?.Count ?? 0;

    private static bool IsText(PropertyInfo column) =>
        column.PropertyType == typeof(string) && column.Name.EndsWith("Key", StringComparison.Ordinal) && column.Name != "Key";

    private static Func<object, long> FirstKey(TableInfo table)
    {
        var column = table.RowType.GetProperty(table.KeyColumns[0]);
        return row => Convert.ToInt64(column.GetValue(row));
    }

    /// <summary>The ids that a column of ids holds.</summary>
    public static IEnumerable<int> Ids(object value) => value switch
    {
        int id => [id],
        IEnumerable<int> list => list,
        IEnumerable<IntKeyValuePair> pairs => pairs.Select(pair => pair.ID),
        IEnumerable<IntKVWPair> pairs => pairs.Select(pair => pair.ID),
        _ => [],
    };
}
