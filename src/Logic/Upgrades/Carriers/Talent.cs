/*
 * Holds a talent's level records, the table that chains them, and the live talent that puts its
 * affixes together. InitInstance links the levels, and lookups by level rely on those links. On
 * start, a talent takes its void artifact ids from the save data, merges their affixes with its
 * own and gives the result to its AffixCarrier base.
 */
namespace GameLogic;

public enum VoidArtifactType
{
    Arms = 0,
    Protect = 1,
    Explore = 2,
    Common = 3,
}

/// <summary>One level of a hero's talent; the first names the others.</summary>
public class TalentData : LevelRecord, IHasTexts
{
    public string identifyName;

    /// <summary>Cassettes for this level.</summary>
    public int upgradeCost;

    public VoidArtifactType type;

    /// <summary>On the first level: the higher ones, level 2 first.</summary>
    [Ref(typeof(TalentDatabase))] public int[] upgrade;

    [Picture] public string icon;
    public AffixData[] affixData;

    public override int[] Upgrade => upgrade;

    public string[] LocalizationKeys => [identifyName + ".Name", identifyName + ".Description"];

    public string LocalizationCategory => "Talent";

    public string LocalizedName() => Localization.Get($"Talent/{identifyName}.Name");

    public string LocalizedName(string languageName) => Localization.GetByLanguage($"Talent/{identifyName}.Name", languageName);

    public string LocalizedDescription() => Localization.Get($"Talent/{identifyName}.Description");

    public Talent CreateEntity() => new(this);

    /// <summary>The talent's record of a level, 0 for not unlocked; -1 for none.</summary>
    public int GetTalentByLevel(int level)
    {
        // A record that is not the first level holds no list, so it answers with its own id
        // whatever level is asked, 0 included.
        if (!IsRoot || level == 1)
        {
            return DataId;
        }

        // With upgrade [12, 13], level 2 gives upgrade[0] = 12 and level 3 gives 13, while 0 and 4
        // give -1.
        return level < 1 || level > upgrade.Length + 1 ? -1 : upgrade[level - 2];
    }
}

public sealed partial class TalentDatabase
{
    public override void InitInstance() => MarkLevel();

    public TalentData GetByLevel(int id, int level) => LevelChains.GetByLevel(objects, id, level);

    public void MarkLevel() => LevelChains.Mark(objects);
}

/// <summary>A talent of the hero at its level. Void artifacts may add to what it does, or replace it.</summary>
public class Talent(TalentData data) : AffixCarrier<TalentSaveData>
{
    private List<int> voidArtifactOnBody;

    public TalentData ConfigData { get; } = data;

    public override int DataId => ConfigData.DataId;

    public override void OnStart(Player player, TalentSaveData prepare)
    {
        // Has to come before GetFinalAffixData, which reads this field; otherwise the artifacts
        // would be left out.
        voidArtifactOnBody = prepare.voidArtifact;
        StartAffixes([.. GetFinalAffixData()], player, prepare.id, prepare.affix);
    }

    public override void OnRemove(Player player)
    {
        base.OnRemove(player);
        voidArtifactOnBody = null;
    }

    public List<AffixData> GetFinalAffixData()
    {
        // A new list, so that the clearing and adding below never touch the record's array, which
        // all talents of this record share.
        var result = new List<AffixData>(ConfigData.affixData ?? []);
        foreach (var id in voidArtifactOnBody ?? [])
        {
            if (VoidArtifactDatabase.Instance.Get(id) is not { } artifact)
            {
                continue;
            }

            if (artifact.operateType == AffixOperateType.Replace)
            {
                // Drops all gathered so far, earlier artifacts' affixes included, so the order of
                // ids matters: own [A], then Add B, Replace C, Add D ends as [C, D].
                result.Clear();
            }

            result.AddRange(artifact.affixData ?? []);
        }

        return result;
    }

    public override TalentSaveData Save() => new() { id = DataId, voidArtifact = voidArtifactOnBody, affix = SaveAffixes() };

    public override void RestoreAfterStart(TalentSaveData saveData) => RestoreAffixes(saveData.affix);
}
