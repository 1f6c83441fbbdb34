namespace GameLogic;

/// <summary>What a number of brand marks of one kind gives.</summary>
public class BrandData : IDatabaseItem, IHasTexts
{
    public string editorName;
    public string identifyName;
    public BrandType type;

    /// <summary>Marks from which it holds.</summary>
    public int costBrandNum = 1;

    public AffixData[] affixData;

    public int DataId { get; set; }

    public string[] LocalizationKeys => [identifyName + ".Name", identifyName + ".Description"];

    public string LocalizationCategory => "Brand";

    public string LocalizedName() => Localization.Get($"Brand/{identifyName}.Name");

    public string LocalizedName(string languageName) => Localization.GetByLanguage($"Brand/{identifyName}.Name", languageName);

    public string LocalizedDescription() => Localization.Get($"Brand/{identifyName}.Description");

    public Brand CreateEntity() => new(this);
}

public sealed partial class BrandDatabase
{
    /// <summary>The brands of each kind, cheapest first.</summary>
    private readonly Dictionary<BrandType, List<BrandData>> sortedData = [];

    public override void InitInstance()
    {
        AssignDataID();
        sortedData.Clear();
        foreach (var brand in objects.Values)
        {
            if (!sortedData.TryGetValue(brand.type, out var list))
            {
                list = [];
                sortedData.Add(brand.type, list);
            }

            // Behind its equals, so that every device has the same order.
            var place = list.FindIndex(other => other.costBrandNum > brand.costBrandNum);
            list.Insert(place < 0 ? list.Count : place, brand);
        }
    }

    /// <summary>The dearest brand that so many marks pay for; nothing when they are too few.</summary>
    public BrandData GetAvailableForBrandNum(BrandType type, int num) =>
        sortedData.GetValueOrDefault(type)?.FindLast(brand => brand.costBrandNum <= num);
}

/// <summary>What a player's brand marks of one kind add up to.</summary>
public class Brand(BrandData data) : AffixCarrier<BrandSaveData>
{
    public BrandData ConfigData { get; } = data;

    public override int DataId => ConfigData.DataId;

    public override void OnStart(Player player, BrandSaveData prepare) => StartAffixes(ConfigData.affixData, player, prepare.id, prepare.affix);

    public override BrandSaveData Save() => new() { id = DataId, affix = SaveAffixes() };

    public override void RestoreAfterStart(BrandSaveData saveData) => RestoreAffixes(saveData.affix);
}
