using System;
using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A row that knows its own id.</summary>
public interface ITableItem
{
    int TableItemID { get; set; }
}

/// <summary>A table that is authored as an asset: two parallel lists that become a map when the asset is loaded.</summary>
public abstract class TableDataAsset
{
    /// <summary>Label of a row for tools and messages.</summary>
    public virtual string GetRowName(int rowID) => throw new NotSupportedException(GetType().Name + " has no row names");
}

public abstract class TableDataAsset<T> : TableDataAsset
    where T : ITableItem
{
    public int internalRowID;
    public List<int> ids = [];
    public List<T> objects = [];

    private readonly Dictionary<int, T> tableData = [];

    public Dictionary<int, T> TableData => tableData;

    public int MaxRowID => internalRowID;

    /// <summary>Label of the kind of row.</summary>
    public abstract string DisplayObjName { get; }

    public bool ContainID(int rowID) => tableData.ContainsKey(rowID);

    /// <summary>The row of that id, or the type's default when there is none.</summary>
    public T GetObject(int rowID) => tableData.GetValueOrDefault(rowID);

    public virtual void OnBeforeSerialize()
    {
    }

    /// <summary>Builds the map; of two rows with one id the later one counts.</summary>
    public virtual void OnAfterDeserialize()
    {
        tableData.Clear();
        for (var i = 0; i < ids.Count; i++)
        {
            tableData[ids[i]] = objects[i];
            AssignID(ids[i]);
        }
    }

    public virtual void AssignID(int rowID)
    {
        // A row with value semantics is a copy, so it goes back into the map.
        var row = tableData[rowID];
        if (row != null)
        {
            row.TableItemID = rowID;
            tableData[rowID] = row;
        }
    }
}
