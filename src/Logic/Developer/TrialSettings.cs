using System.Globalization;
using System.Linq;
using Brindlex.Table;

namespace GameLogic;

/// <summary>
/// What the fight of a trial is given by numbers: "chapter=1,seed=7,hero=2". Wrong ones are refused, for whoever mistypes a weapon
/// would measure another fight.
/// </summary>
public static class TrialSettings
{
    /// <exception cref="FormatException">Says what is wrong.</exception>
    public static Dictionary<string, int> Read(string text)
    {
        var settings = new Dictionary<string, int>();
        foreach (var part in (text ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            var at = part.IndexOf('=');
            if (at < 0 || !int.TryParse(part.AsSpan(at + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var value))
            {
                throw new FormatException($"{part}: a name, = and a number are needed");
            }

            if (FaultOf(part[..at], value) is { } fault)
            {
                throw new FormatException($"{part}: {fault}");
            }

            settings[part[..at]] = value;
        }

        return FaultOf(settings.GetValueOrDefault("chapter", 1), settings.GetValueOrDefault("players", 1)) is { } both ? throw new FormatException(both) : settings;
    }

    /// <summary>What is wrong with so many players there, or nothing. The tower is for one.</summary>
    public static string FaultOf(int chapter, int players) =>
        ChapterCollectionManager.Instance.GetAllItem().Exists(row => row.Chapter == chapter && row.PlayerNum == players) ? null : $"chapter {chapter} is not for {players} players";

    /// <summary>What is wrong with a number, or nothing.</summary>
    public static string FaultOf(string name, int value) => name switch
    {
        "chapter" => ChapterCollectionManager.Instance.GetAllItem().Exists(row => row.Chapter == value) ? null : "there is no such chapter",
        "hero" => Within(value, 0, GameManager.MAX_HERO_COUNT - 1),
        "players" => Within(value, 1, GameManager.MAX_PLAYER_COUNT),
        "difficulty" => Within(value, (int)GameDifficulty.DifficultyEasy, (int)GameDifficulty.DifficultyHard),
        "weapon" => value == 0 || IsWeapon(value) ? null : "there is no such weapon",
        "talents" => Within(value, 0, HeroLevelManager.Instance.GetAllItem().Max(static row => row.UnlockTalentLevel)),
        "seed" => null,
        _ => "chapter, hero, talents, weapon, seed, difficulty and players can be set",
    };

    private static string Within(int value, int least, int most) => value >= least && value <= most ? null : $"a number from {least} to {most} is needed";

    /// <summary>Mostly asked before the databases are loaded.</summary>
    private static bool IsWeapon(int id)
    {
        if (AssetDatabase.Instance is { } assets)
        {
            return assets.Get(id)?.data is WeaponData;
        }

        var all = ContentSerializer.ReadResource<DataCollection<AssetData>>(Database.ResourceRoot + AssetDatabase.resPath).objects;
        return all.TryGetValue(id, out var asset) && asset.data is WeaponData;
    }
}
