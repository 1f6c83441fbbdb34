/*
 * Holds a player's settings and progress for a battle and turns them into one line of text and
 * back. ToString writes the fields in a fixed order, with Pairs for the dictionaries and Escape
 * for free text. TryParse splits at "#", checks each field that has a format, and only then fills
 * the plain properties. The two must be changed together with fieldCount, since a field is known
 * by its position alone. Numbers are written and read with the invariant culture, so devices with
 * different languages agree.
 */
using System.Globalization;

namespace GameLogic;

/// <summary>
/// Travels by member name, as do VoteType and AutoAttackType, so renaming a member changes the text
/// and devices with the old name refuse it.
/// </summary>
public enum AimAssistType
{
    None = 0,
    Light = 1,
    Full = 2,
}

public enum AutoAttackType
{
    AutoAttack = 0,
    StopMoveAutoAttack = 1,
    StopMoveAutoChaseAttack = 2,
    ManualAttack = 3,
}

public enum VoteType
{
    Polls = 0,
    Together = 1,
    Captain = 2,
}

/// <summary>What a player brings into a battle, and the text of 17 fields joined by "#" in which it travels.</summary>
public class StartBattleText
{
    /// <summary>
    /// Must equal the number of values in ToString; TryParse refuses a text with one more or less.
    /// </summary>
    private const int fieldCount = 17;

    public OptimizedSortedDictionary<int, int> CommonUpgrades { get; set; } = new();
    public OptimizedSortedDictionary<int, int> CardLevels { get; set; } = new();
    public OptimizedSortedDictionary<int, int> AssetLevels { get; set; } = new();
    public bool UnluckyVendor { get; set; }
    public OptimizedSortedDictionary<int, int> InitialSupplies { get; set; } = new();
    public bool PlayedWithDeveloper { get; set; }
    public int MaxPassedLevel { get; set; }
    public GameDifficulty Difficulty { get; set; } = GameDifficulty.DifficultyEasy;
    public AimAssistType AimAssist { get; set; } = AimAssistType.Light;
    public VoteType VoteType { get; set; }
    public AutoAttackType AutoAttack { get; set; } = AutoAttackType.StopMoveAutoAttack;
    public int Chapter { get; set; } = 1;
    public int Episode { get; set; } = 1;
    public string PlayerId { get; set; } = "";
    public int HeadIndex { get; set; }
    public string PlayerName { get; set; } = "";
    public int AccountLevel { get; set; }

    /// <summary>
    /// The order here is the index in TryParse: PlayerId is f[13], PlayerName f[15]. Difficulty
    /// goes as a number, unlike the other enums.
    /// </summary>
    public override string ToString() => string.Join(
        '#',
        Pairs(CommonUpgrades),
        Pairs(CardLevels),
        Pairs(AssetLevels),
        UnluckyVendor,
        Pairs(InitialSupplies),
        PlayedWithDeveloper,
        MaxPassedLevel.ToString(CultureInfo.InvariantCulture),
        ((int)Difficulty).ToString(CultureInfo.InvariantCulture),
        AimAssist,
        VoteType,
        AutoAttack,
        Chapter.ToString(CultureInfo.InvariantCulture),
        Episode.ToString(CultureInfo.InvariantCulture),
        Escape(PlayerId),
        HeadIndex.ToString(CultureInfo.InvariantCulture),
        Escape(PlayerName),
        AccountLevel.ToString(CultureInfo.InvariantCulture));

    /// <summary>All or nothing, so that every device of a battle takes or refuses the same record.</summary>
    public static bool TryParse(string text, out StartBattleText result)
    {
        // Never null, even on failure, but the dictionaries may then be partly filled, so a caller
        // has to go by the return value.
        result = new StartBattleText();
        var f = (text ?? "").Trim().Split('#', StringSplitOptions.TrimEntries);
        // Null becomes one empty field and fails the count. The fields 13 and 15 are not checked
        // here, as any text will do for id and name.
        if (f.Length != fieldCount
            || !TryPairs(f[0], result.CommonUpgrades)
            || !TryPairs(f[1], result.CardLevels)
            || !TryPairs(f[2], result.AssetLevels)
            || !bool.TryParse(f[3], out var unlucky)
            || !TryPairs(f[4], result.InitialSupplies)
            || !bool.TryParse(f[5], out var developer)
            || !TryNumber(f[6], out var maxPassed)
            || !TryNumber(f[7], out var difficulty)
            || !TryName<AimAssistType>(f[8], out var aim)
            || !TryName<VoteType>(f[9], out var vote)
            || !TryName<AutoAttackType>(f[10], out var auto)
            || !TryNumber(f[11], out var chapter)
            || !TryNumber(f[12], out var episode)
            || !TryNumber(f[14], out var head)
            || !TryNumber(f[16], out var account)
            || chapter < 1 || difficulty is < 0 or > (int)GameDifficulty.DifficultyHard)
        {
            return false;
        }

        result.UnluckyVendor = unlucky;
        result.PlayedWithDeveloper = developer;
        result.MaxPassedLevel = maxPassed;
        result.Difficulty = (GameDifficulty)difficulty;
        result.AimAssist = aim;
        result.VoteType = vote;
        result.AutoAttack = auto;
        result.Chapter = chapter;
        result.Episode = episode;
        // Undoes Escape: "a#b%" travels as "a%23b%25". Splitting has to come first, or a "#" in a
        // name would count as a separator.
        result.PlayerId = Uri.UnescapeDataString(f[13]);
        result.HeadIndex = head;
        result.PlayerName = Uri.UnescapeDataString(f[15]);
        result.AccountLevel = account;
        return true;
    }

    /// <summary>A name may hold the separator itself.</summary>
    private static string Escape(string text) => (text ?? "").Replace("%", "%25").Replace("#", "%23");

    /// <summary>
    /// Ids and values alternate: 7 with 2 and 9 with 1 give "7 2 9 1 ". An empty dictionary gives
    /// an empty field, which still counts.
    /// </summary>
    private static string Pairs(OptimizedSortedDictionary<int, int> pairs)
    {
        var text = new System.Text.StringBuilder();
        foreach (var (id, value) in pairs)
        {
            text.Append(CultureInfo.InvariantCulture, $"{id} {value} ");
        }

        return text.ToString();
    }

    /// <summary>
    /// Reads what Pairs wrote; the space at the end yields no part, and empty text is a valid empty
    /// list. "7 2 9" stores 7 with 2 and then fails for its odd count.
    /// </summary>
    private static bool TryPairs(string text, OptimizedSortedDictionary<int, int> pairs)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i + 1 < parts.Length; i += 2)
        {
            if (!TryNumber(parts[i], out var id) || !TryNumber(parts[i + 1], out var value))
            {
                return false;
            }

            pairs[id] = value;
        }

        return parts.Length % 2 == 0;
    }

    /// <summary>
    /// Takes a sign and digits only; empty text, inner spaces and values beyond int fail.
    /// </summary>
    private static bool TryNumber(string text, out int value) => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value);

    /// <summary>
    /// Enum.TryParse also takes numbers, even those without a member, so IsDefined is needed: for
    /// AimAssistType "1" passes as Light, "7" is refused.
    /// </summary>
    private static bool TryName<T>(string text, out T value) where T : struct, Enum => Enum.TryParse(text, out value) && Enum.IsDefined(value);
}
