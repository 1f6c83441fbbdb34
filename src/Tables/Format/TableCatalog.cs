using System;
using System.Collections.Generic;
using System.Linq;

namespace Brindlex.Table;

/// <summary>All tables, for the tools that write and check them; the list is generated. The game itself asks the managers.</summary>
public static partial class TableCatalog
{
    public static IReadOnlyList<TableInfo> All { get; } = CreateAll();

    private static partial TableInfo[] CreateAll();
}

public abstract class TableInfo
{
    /// <summary>The row class's name, which is also the resource's name below TableData.</summary>
    public string Name => RowType.Name;

    public abstract Type RowType { get; }

    public string Hash { get; protected init; }

    /// <summary>Columns that make the row key, in the order of the look-up's arguments.</summary>
    public string[] KeyColumns { get; protected init; }

    public abstract long KeyOf(object row);

    /// <summary>The table file of these rows.</summary>
    public abstract byte[] Write(IEnumerable<object> rows);

    public abstract IReadOnlyList<object> Read(byte[] file);

    /// <summary>Builds the table's manager from the resources, unless it is there already.</summary>
    public abstract void Load();
}

internal sealed class TableInfo<TRow, TArray> : TableInfo
    where TRow : WireRecord<TRow>, IWireRecord<TRow>, new()
    where TArray : TableArray<TArray, TRow>, new()
{
    private readonly Func<TRow, long> key;
    private readonly Func<object> load;

    public TableInfo(string hash, string[] keyColumns, Func<TRow, long> key, Func<object> load)
    {
        Hash = hash;
        KeyColumns = keyColumns;
        this.key = key;
        this.load = load;
    }

    public override Type RowType => typeof(TRow);

    public override long KeyOf(object row) => key((TRow)row);

    public override byte[] Write(IEnumerable<object> rows)
    {
        var items = rows.Cast<TRow>().ToList();
        return TableArray<TArray, TRow>.SerializeToBytes(new TArray { Keys = items.ConvertAll(row => key(row)), Items = items, TableHash = Hash });
    }

    public override IReadOnlyList<object> Read(byte[] file) => TableArray<TArray, TRow>.Deserialize(file).Items;

    public override void Load() => load();
}
