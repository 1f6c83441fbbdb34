using System.Collections.Generic;
using System.IO;
using Common;

namespace Brindlex.Table;

/// <summary>A loaded table. Its rows are shared by all callers and never change.</summary>
public abstract class TableManager<TRow, TArray>
    where TRow : WireRecord<TRow>, IWireRecord<TRow>, new()
    where TArray : TableArray<TArray, TRow>, new()
{
    private readonly TArray mItemArray;
    private readonly Dictionary<long, int> mKeyIndexMap;

    /// <summary>Reads the table's resource; a damaged file or one made for other columns is refused as a whole.</summary>
    protected TableManager(string name, string tableHash)
    {
        var file = Resources.ReadBytes("TableData/" + name) ?? throw new FileNotFoundException("Table " + name + " is missing");
        try
        {
            mItemArray = TableArray<TArray, TRow>.Deserialize(file);
        }
        catch (WireFormatException e)
        {
            throw new WireFormatException($"Table {name}, offset {e.Offset}: {e.Message}", e.Offset, e);
        }

        if (mItemArray.TableHash != tableHash)
        {
            throw new InvalidDataException("表格结构与存储数据结构不一致，请检查！！");
        }

        var keys = mItemArray.Keys;
        if (keys.Count != mItemArray.Items.Count)
        {
            throw new WireFormatException($"Table {name}, offset {file.Length}: {keys.Count} keys for {mItemArray.Items.Count} rows", file.Length);
        }

        mKeyIndexMap = new Dictionary<long, int>(keys.Count);
        for (var i = 0; i < keys.Count; i++)
        {
            mKeyIndexMap[keys[i]] = i;
        }
    }

    /// <summary>Every row in file order.</summary>
    public List<TRow> GetAllItem() => mItemArray.Items;

    protected TRow Find(long key) => mKeyIndexMap.TryGetValue(key, out var index) ? mItemArray.Items[index] : null;
}

/// <summary>Makes a row's key of its key columns' values; the table files carry the same keys.</summary>
public static class TableKey
{
    public static long Of(long first) => first;

    public static long Of(long first, int second) => first | ((long)second << 32);

    public static long Of(long first, int second, int third) => Of(first, second) | ((long)third << 48);

    public static long Of(long first, int second, int third, int fourth) => Of(first, second, third) | ((long)fourth << 56);
}
