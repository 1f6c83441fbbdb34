/*
 * Pairs a mod's table record with the live object that CreateEntity builds from it. The live
 * object keeps no affix state itself: it passes the record's affixes and the saved ones to its
 * AffixCarrier base, which starts, saves, restores and clears them. Owner is set from OnStart
 * until OnRemove and is null outside that span.
 */
using Brindlex.Table;

namespace GameLogic;

public class ModData : IDatabaseItem, IHasTexts
{
    /// <summary>
    /// CommonUpgradeData uses this for amplifiers too; the "Mod/" literals below have to stay equal
    /// to it.
    /// </summary>
    internal const string Category = "Mod";

    public string identifyName;
    [Picture] public string icon;
    public ModType modType;
    public ModEnhanceType enhanceType;
    public AffixData[] affixData;

    public int DataId { get; set; }

    public string[] LocalizationKeys => [identifyName + ".Name", identifyName + ".Description"];

    public string LocalizationCategory => Category;

    public string LocalizedName() => Localization.Get($"Mod/{identifyName}.Name");

    public string LocalizedName(string languageName) => Localization.GetByLanguage($"Mod/{identifyName}.Name", languageName);

    public string LocalizedDescription() => Localization.Get($"Mod/{identifyName}.Description");

    public Mod CreateEntity() => new(this);
}

/// <summary>A mod in one of the hero's slots.</summary>
public class Mod(ModData data) : AffixCarrier<ModSaveData>
{
    public ModData ConfigData { get; } = data;

    public Player Owner { get; private set; }

    public override int DataId => ConfigData.DataId;

    public override void OnStart(Player player, ModSaveData prepare)
    {
        // With prepare.id at 0 the base ignores prepare.affix and starts the affixes fresh.
        StartAffixes(ConfigData.affixData, player, prepare.id, prepare.affix);
        Owner = player;
    }

    public override void OnRemove(Player player)
    {
        base.OnRemove(player);
        Owner = null;
    }

    public override ModSaveData Save() => new() { id = DataId, affix = SaveAffixes() };

    public override void RestoreAfterStart(ModSaveData saveData) => RestoreAffixes(saveData.affix);
}
