using Common;
using CommonUtility;

namespace Brindlex.Table;

/// <summary>The texts that tables name by key. Texts of the screens themselves have a localisation of their own.</summary>
public static class TableLocalization
{
    private const string defaultLanguage = "tchinese";
    private const string fallbackLanguage = "schinese";

    /// <summary>The language that the player reads.</summary>
    public static string CurrentLanguage { get; set; } = defaultLanguage;

    /// <summary>Never null; a key without a text gives an empty one.</summary>
    public static string Get(string key)
    {
        var text = GetByLanguage(key, CurrentLanguage);
        return string.IsNullOrEmpty(text) ? GetByLanguage(key, fallbackLanguage) : text;
    }

    public static string GetByLanguage(string key, string language)
    {
        if (string.IsNullOrEmpty(key))
        {
            return "";
        }

        var row = LocalizeTableManager.Instance.GetItem(Crc32.Compute(key));
        if (row == null)
        {
            Log.Warning($"Key: {key} is missing in Localization Table");
            return "";
        }

        return language switch
        {
            "schinese" => row.schinese,
            "tchinese" => row.tchinese,
            "english" => row.english,
            "japanese" => row.japanese,
            _ => null,
        } ?? "";
    }
}
