using System.Text;

namespace GameLogic;

/// <summary>A weighted list from which chests, monsters and rooms drop.</summary>
public partial class AssetDropListData : IDatabaseItem
{
    public string name;
    public List<DropTypeFilter> dropList = [];

    /// <summary>How many drops to roll, for one to four players.</summary>
    public DropNumberForPlayers[] playerGenerateCount = [new(), new(), new(), new()];

    public WeaponUpgradeRateData weaponUpgradeData;

    public virtual int DataId { get; set; }

    public DropListGenerateResult[] Generate(DropListDropConfig config)
    {
        var number = playerGenerateCount[GameManager.Instance.Company.Count - 1];
        return Generate(LSRandom.Range(number.min, number.max + 1), null, config);
    }

    /// <summary>Rolls the list; entries without tags mean that nothing drops.</summary>
    public DropListGenerateResult[] Generate(int count, List<int> ignoreIndex, DropListDropConfig config)
    {
        var candidates = new List<DropTypeFilter>();
        for (var i = 0; i < dropList.Count; i++)
        {
            var entry = dropList[i];
            entry.IndexInDropList = i;
            if (ignoreIndex == null || !ignoreIndex.Contains(i))
            {
                candidates.Add(entry);
            }
        }

        if (candidates.Count == 0)
        {
            return [];
        }

        var thresholds = Thresholds(candidates, config.extraDropRate);
        var results = new DropListGenerateResult[count];
        for (var i = 0; i < count; i++)
        {
            var draw = LSRandom.Range(0f, 1f);
            var chosen = candidates[WeightedPick.ByThreshold(thresholds, draw)];
            if (config.forceType == DropListDropForceType.ForceSingle)
            {
                chosen.generateForEveryOne = default;
            }

            results[i] = new DropListGenerateResult
            {
                dropListID = DataId,
                indexInDropList = chosen.IndexInDropList,
                config = config,
                filter = chosen,
                upgradeWeaponData = weaponUpgradeData,
            };
        }

        return results;
    }

    /// <summary>Running shares of the entries; the extra rate moves from empty entries to real ones.</summary>
    private static FP[] Thresholds(List<DropTypeFilter> candidates, FP extraDropRate)
    {
        var sum = 0;
        var real = 0;
        foreach (var candidate in candidates)
        {
            sum += candidate.weight;
            real += candidate.IsEmpty ? 0 : 1;
        }

        var more = real == 0 ? FP.Zero : extraDropRate / real;
        var less = real == 0 || real == candidates.Count ? FP.Zero : extraDropRate / (candidates.Count - real);
        var thresholds = new FP[candidates.Count];
        var share = FP.Zero;
        for (var i = 0; i < thresholds.Length; i++)
        {
            share += (FP)candidates[i].weight / sum;
            share = candidates[i].IsEmpty ? share - less : share + more;
            thresholds[i] = share;
        }

        return thresholds;
    }
}

/// <summary>Both bounds included.</summary>
public class DropNumberForPlayers
{
    public int min;
    public int max = 1;
}

/// <summary>Chances that a dropped weapon is better than its least level, or has an affix.</summary>
public class WeaponUpgradeRateData
{
    public int lvlUp1Weight;
    public int lvlUp2Weight;
    public int lvlUp3Weight;
    public int lvlUp4Weight;
    public int lvlUp5Weight;
    public int lvlUp6Weight;
    public int lvlUp7Weight;
    public int lvlNoUpWeight = 100;
    public int affixNoDropWeight = 20;

    /// <summary>By the number of levels up.</summary>
    public int[] LevelWeights =>
        [lvlNoUpWeight, lvlUp1Weight, lvlUp2Weight, lvlUp3Weight, lvlUp4Weight, lvlUp5Weight, lvlUp6Weight, lvlUp7Weight];
}

/// <summary>One entry of a drop list.</summary>
public struct DropTypeFilter
{
    /// <summary>The entry gives a chip.</summary>
    public bool upgradeCard;

    /// <summary>None: the entry gives nothing.</summary>
    [Ref(typeof(AssetTagDatabase))] public int[] dropTags;

    public bool ignoreRarity;
    public Rarity rarity;
    public int weight;
    public DropTypeFilterGenerateForEveryOne generateForEveryOne;

    public int IndexInDropList { get; set; }

    public readonly bool IsEmpty => dropTags is not { Length: > 0 };

    public override readonly string ToString()
    {
        var text = new StringBuilder($"index:{IndexInDropList},isUpgradeCard:{upgradeCard},ignoreRarity:{ignoreRarity},rarity:{rarity},weight:{weight},"
            + $"generateForEveryOne:onlineMulti:{generateForEveryOne.inOnlineMultiPlay},localMulti:{generateForEveryOne.inLocalMultiPlay}dropTags:[");
        foreach (var tag in dropTags ?? [])
        {
            text.Append(tag).Append(',');
        }

        return text.Append(']').ToString();
    }
}

/// <summary>In these games every player gets an own drop.</summary>
public struct DropTypeFilterGenerateForEveryOne
{
    public bool inOnlineMultiPlay;
    public bool inLocalMultiPlay;
}

public enum DropListDropForceType
{
    None = 0,
    ForceSingle = 1,
}

/// <summary>How a caller wants a list rolled.</summary>
public struct DropListDropConfig
{
    /// <summary>When no chip fits, take one of the guaranteed ones.</summary>
    public bool guaranteeUpgradeCard;

    public FP extraDropRate;
    public DropListDropForceType forceType;

    public static DropListDropConfig Shop => new() { guaranteeUpgradeCard = true, forceType = DropListDropForceType.ForceSingle };
}
