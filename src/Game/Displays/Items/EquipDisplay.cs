using System.Text.Json;
using System.Text.Json.Serialization;
using Brindlex.Table;
using Common;

namespace Brindlex;

/// <summary>Slots of a skeleton that an equipment dresses.</summary>
public struct EquipDisplay : ITableItem
{
    public EquipDisplayData[] data;

    public int TableItemID { get; set; }
}

public struct EquipDisplayData
{
    public string slotName;
}

/// <summary>Which slots the looks of weapons and heroes cover, by the number that records give.</summary>
public sealed class EquipDisplayDataAsset : TableDataAsset<EquipDisplay>
{
    private const string ResourcePath = "EquipDisplay/equip_display_data";

    private static EquipDisplayDataAsset loaded;

    public static EquipDisplayDataAsset Instance => loaded ??= Load();

    public override string DisplayObjName => "Display";

    public override string GetRowName(int rowID) => ContainID(rowID) ? $"{rowID},{DisplayObjName}" : $"ID:{rowID}";

    private static EquipDisplayDataAsset Load()
    {
        var asset = JsonSerializer.Deserialize(Resources.ReadBytes(ResourcePath), EquipDisplayJson.Default.EquipDisplayDataAsset);
        asset.OnAfterDeserialize();
        return asset;
    }
}

/// <summary>How it is read, written while building.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(EquipDisplayDataAsset))]
internal sealed partial class EquipDisplayJson : JsonSerializerContext;
