/*
 * Holds void artifact records, the table that chains their levels, and the live artifact that runs
 * a record's affixes. The table links levels in InitInstance, which GetByLevel needs when it is
 * given the id of a higher level. The live artifact leaves affixes to its AffixCarrier base and
 * adds one value of its own, AttrEnhanceLevel, which is saved beside them.
 */
using Brindlex.Table;

namespace GameLogic;

public enum AffixOperateType
{
    Add = 0,
    Replace = 1,
}

/// <summary>One level of a void artifact; the first names the others.</summary>
public class VoidArtifactData : LevelRecord, IHasTexts
{
    /// <summary>On the first level: the higher ones, level 2 first.</summary>
    [Ref(typeof(VoidArtifactDatabase))] public int[] upgrade;

    public string identifyName;
    [Picture] public string icon;
    public VoidArtifactType type;
    public VoidArtifactRarity rarity;
    public VAFodderType fodderType;

    /// <summary>It changes one talent instead of acting itself.</summary>
    public bool specifyTalent;

    [Ref(typeof(TalentDatabase))] public int targetRootTalent;

    /// <summary>What its affixes do to those of the talent.</summary>
    public AffixOperateType operateType;

    public AffixData[] affixData;

    public override int[] Upgrade => upgrade;

    public string[] LocalizationKeys => [identifyName + ".Name", identifyName + ".Description", identifyName + ".AffixDesc"];

    public string LocalizationCategory => "VoidArtifact";

    public string LocalizedName() => Localization.Get($"VoidArtifact/{identifyName}.Name");

    public string LocalizedName(string languageName) => Localization.GetByLanguage($"VoidArtifact/{identifyName}.Name", languageName);

    public string LocalizedDescription() => Localization.Get($"VoidArtifact/{identifyName}.Description");

    public string LocalizedAffixDesc() => Localization.Get($"VoidArtifact/{identifyName}.AffixDesc");

    /// <summary>
    /// The level given here counts only for a fresh start; OnStart replaces it when there is a
    /// save.
    /// </summary>
    public VoidArtifact CreateEntity(int attrEnhanceLevel) => new(this, attrEnhanceLevel);
}

public sealed partial class VoidArtifactDatabase
{
    public override void InitInstance() => MarkLevel();

    /// <summary>
    /// For a root 20 with upgrade [21, 22], id 22 and level 2 go through RootID to 20 and return
    /// record 21; level 4 returns null.
    /// </summary>
    public VoidArtifactData GetByLevel(int id, int level) => LevelChains.GetByLevel(objects, id, level);

    public void MarkLevel() => LevelChains.Mark(objects);
}

/// <summary>
/// Starts the record's affixes as they are listed; operateType plays no part here, but is read when
/// a Talent merges its list.
/// </summary>
public class VoidArtifact(VoidArtifactData data, int attrEnhanceLevel) : AffixCarrier<VoidArtifactSaveData>
{
    public VoidArtifactData ConfigData { get; } = data;

    public int AttrEnhanceLevel { get; private set; } = attrEnhanceLevel;

    public override int DataId => ConfigData.DataId;

    public override void OnStart(Player player, VoidArtifactSaveData prepare)
    {
        // A saved id above 0 makes the saved level win, even a saved 0. Built with 2, a save
        // holding 5 gives 5, while a prepare with id 0 keeps 2.
        AttrEnhanceLevel = prepare.id > 0 ? prepare.attrEnhanceLevel : AttrEnhanceLevel;
        StartAffixes(ConfigData.affixData, player, prepare.id, prepare.affix);
    }

    public override void OnRemove(Player player)
    {
        base.OnRemove(player);
        AttrEnhanceLevel = 0;
    }

    public override VoidArtifactSaveData Save() => new() { id = DataId, affix = SaveAffixes(), attrEnhanceLevel = AttrEnhanceLevel };

    public override void RestoreAfterStart(VoidArtifactSaveData saveData) => RestoreAffixes(saveData.affix);
}
