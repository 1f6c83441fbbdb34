using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;
using purchase;

namespace GameLogic;

// Progress as text, for battles and for the members of a lobby. Levels stand in pairs: "3 1 7 2 ".
public sealed partial class PlayerSaveData
{
    public string GetTalentUpgradeData() => PairText(GetAllUnlockTalentLevel());

    public string GetCommonUpgradeData() => PairText(commonUpgradeLevelMap);

    public string GetInitialSupplyData() => PairText(initialSupplyMap);

    /// <summary>Only unlocked ones.</summary>
    public string GetUpgradeCardLevelData() => PairText(statData.upgradecardLevel, 1);

    /// <summary>Only unlocked ones.</summary>
    public string GetAssetLevelData() => PairText(statData.assetLevel, 1);

    /// <summary>The mods that a hero wears.</summary>
    public string GetCommonUpgradeModData(int hero) => heroModInSlot.TryGetValue(hero, out var mods) ? SaveText.Write(mods) : "";

    public static Dictionary<HeroInfoModSlotKey, ModValue> GetCommonUpgradeModInfo(string text) =>
        string.IsNullOrEmpty(text) ? [] : SaveText.Read<Dictionary<HeroInfoModSlotKey, ModValue>>(text) ?? [];

    /// <summary>Reads pairs back; another player may have written them.</summary>
    /// <exception cref="FormatException">The text has something else than numbers in it.</exception>
    public static Dictionary<int, int> GetTalentUpgradeMap(string text)
    {
        var result = new Dictionary<int, int>();
        var parts = (text ?? "").Trim().Split(' ');
        for (var i = 0; parts[0].Length > 0 && i + 1 < parts.Length; i += 2)
        {
            result[Number(parts[i])] = Number(parts[i + 1]);
        }

        return result;
    }

    private static int Number(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is no level");

    private static string PairText(IEnumerable<KeyValuePair<int, int>> levels, int lowest = int.MinValue)
    {
        var text = new StringBuilder();
        foreach (var (id, level) in levels)
        {
            if (level >= lowest)
            {
                text.Append(CultureInfo.InvariantCulture, $"{id} {level} ");
            }
        }

        return text.ToString();
    }
}
