/*
 * Keeps the table of named materials in one shared instance, read from its resource when Instance
 * is first used. If nothing can be read, an empty manager takes its place.
 */
using Brindlex.Table;
using GameLogic;

namespace Brindlex;

public struct MaterialObject : ITableItem
{
    public string name;

    public int TableItemID { get; set; }
}

/// <summary>Named materials, for the labels of tools.</summary>
public sealed class MaterialManager : TableDataAsset<MaterialObject>
{
    private const string resPath = "material_database";

    private static MaterialManager instance;

    public static MaterialManager Instance => instance ??= Load();

    public override string DisplayObjName => "Material";

    public override string GetRowName(int rowID) => $"ID:{rowID} Material:{GetObject(rowID).name}";

    private static MaterialManager Load()
    {
        var loaded = ContentSerializer.ReadResource<MaterialManager>(resPath) ?? new MaterialManager();
        // Called by hand, for the empty manager too, before Instance hands it out.
        loaded.OnAfterDeserialize();
        return loaded;
    }
}
