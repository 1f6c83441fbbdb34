/*
 * Serves content texts in the current language and tells the labels when that language changes.
 * Lookups go through Data, which refills one dictionary from LocalizationDatabase when isDirty is
 * set or the configured language differs from the loaded one. SetCurrentLanugae stores the
 * language, hands it to the other text sources and raises OnLanguageChanged last, whereupon
 * UILocalizeText fetches its text again. The GetByLanguage methods pass over that dictionary and
 * read the database itself, and GameTextLookup offers both ways by path.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using Gravenmoor.Engine;

namespace PewterTools.Localization;

/// <summary>The language has changed: whoever shows texts fetches them again.</summary>
public struct OnLanguageChanged
{
}

/// <summary>The language of the content's texts.</summary>
public sealed class LocalizationConfig
{
    public string currentLanguage = Localization.EnglishName;

    public static LocalizationConfig Instance { get; } = new();

    public static void SetCurrentLanugae(string language)
    {
        // A name the database does not list becomes English.
        Instance.currentLanguage = LocalizationDatabase.Instance.GetLanguageIndex(language) < 0 ? Localization.EnglishName : language;
        // Forces a reload even when the same language is set again.
        Localization.isDirty = true;
        Texts.Language = Instance.currentLanguage;
        TableLocalization.CurrentLanguage = Instance.currentLanguage;
        // Comes after the assignments above, because the handlers read the language that these
        // have set.
        OVEvent.ViewLayerEvent.InvokeInternal(new OnLanguageChanged());
    }
}

/// <summary>Finds the texts of content by category and key, or by "category/key".</summary>
public static class Localization
{
    public const string ChineseName = "schinese";
    public const string EnglishName = "english";

    /// <summary>
    /// Category, then key, then text, in one language. LoadData clears and refills this same
    /// instance, so a reference taken from Data shows the new texts after a language change.
    /// </summary>
    private static readonly Dictionary<string, Dictionary<string, string>> data = [];
    private static string currentLanguage = ChineseName;

    /// <summary>
    /// Set it after editing the database: Data notices a change of language by itself, but not a
    /// change of texts.
    /// </summary>
    public static bool isDirty { get; set; } = true;

    public static LocalizationDatabase Database => LocalizationDatabase.Instance;

    public static int ChineseIndex => Database.GetLanguageIndex(ChineseName);

    /// <summary>The texts of the current language.</summary>
    public static IReadOnlyDictionary<string, Dictionary<string, string>> Data
    {
        get
        {
            var language = LocalizationConfig.Instance.currentLanguage;
            if (isDirty || currentLanguage != language)
            {
                LoadData(language);
            }

            return data;
        }
    }

    /// <summary>
    /// The default stands in for a missing key, not for a missing translation: LoadData stores that
    /// as "", which counts as existing and is returned.
    /// </summary>
    public static string Get(string category, string key, string defaultValue) => Get(category, key, out var exist) is { } text && exist ? text : defaultValue;

    public static string Get(string category, string key, out bool exist)
    {
        string text = null;
        // Empty names are refused before Data is touched, so they cause no load, and null does not
        // reach the dictionary, which would throw.
        exist = !string.IsNullOrEmpty(category) && !string.IsNullOrEmpty(key)
            && Data.TryGetValue(category, out var texts) && texts.TryGetValue(key, out text);
        return exist ? text.Trim() : null;
    }

    public static string GetByPath(string categoryAndKey, string defaultValue)
    {
        var path = CategoryKey.ReadFromString(categoryAndKey);
        return Get(path.category, path.key, defaultValue);
    }

    /// <summary>As it is stored, blanks at its ends included.</summary>
    public static string GetByLanguage(string category, string key, int languageIndex, out bool exist)
    {
        var entry = GetParam(category, key, out exist);
        // If values is null, the comparison with its length is false and the text counts as
        // missing. An entry may hold null for a language; then exist is true and the result null.
        exist = exist && languageIndex >= 0 && languageIndex < Database.languageTypes.Count && languageIndex < entry.values?.Length;
        return exist ? entry.values[languageIndex] : null;
    }

    /// <summary>
    /// An unknown language name gives index -1, which the range check of the other overload
    /// refuses.
    /// </summary>
    public static string GetByLanguage(string category, string key, string languageName, out bool exist) =>
        GetByLanguage(category, key, Database.GetLanguageIndex(languageName), out exist);

    public static string GetByLanguage(string category, string key, string languageName) => GetByLanguage(category, key, languageName, out _);

    /// <summary>
    /// Searches the list from its start and returns the first entry with the key. Without one, the
    /// default entry has null values.
    /// </summary>
    public static LocalizationDatabaseParam GetParam(string category, string key, out bool exist)
    {
        if (category != null && Database.data.TryGetValue(category, out var texts))
        {
            foreach (var entry in texts.list)
            {
                if (entry.key == key)
                {
                    exist = true;
                    return entry;
                }
            }
        }

        exist = false;
        return default;
    }

    /// <summary>
    /// An empty start finds nothing, rather than every key.
    /// </summary>
    public static string[] FindKeyStartWith(string category, string start) =>
        string.IsNullOrEmpty(start) || !Data.TryGetValue(category, out var texts) ? [] : texts.Keys.Where(key => key.StartsWith(start, StringComparison.Ordinal)).ToArray();

    public static void LoadData(string language)
    {
        var index = Database.GetLanguageIndex(language);
        if (index < 0)
        {
            Log.Error($"找不到名字叫{language}的语言");
            // Leaves before anything is cleared, so the former texts remain and Data tries again
            // at its next access.
            return;
        }

        data.Clear();
        foreach (var (category, entries) in Database.data)
        {
            var texts = new Dictionary<string, string>();
            foreach (var entry in entries.list)
            {
                if (!string.IsNullOrEmpty(entry.key))
                {
                    // A language beyond the entry's array, or null in it, becomes "": index 2 with
                    // two values gives "". Of entries with the same key the last one wins.
                    texts[entry.key] = index < entry.values?.Length ? entry.values[index] ?? "" : "";
                }
            }

            data.Add(category, texts);
        }

        // Marked as loaded after the loop, so an exception on the way leaves Data to load again.
        currentLanguage = language;
        isDirty = false;
    }
}

/// <summary>Names a text of content.</summary>
public struct CategoryKey
{
    public string category;
    public string key;

    public static CategoryKey ReadFromString(string str)
    {
        // "a/b/c" gives category "a" and key "b"; the rest is dropped. Null, or a text without a
        // slash, gives the default, whose null names find no text.
        var parts = str?.Split('/') ?? [];
        return parts.Length < 2 ? default : new CategoryKey { category = parts[0], key = parts[1] };
    }

    public readonly string GetLocalizeString() => Localization.Get(category, key, null);

    public override readonly string ToString() => string.IsNullOrEmpty(category) || string.IsNullOrEmpty(key) ? null : $"{category}/{key}";
}

/// <summary>Shows a text of content on the label of its object.</summary>
public sealed class UILocalizeText : Component
{
    public string category;
    public string key;

    protected override void Awake()
    {
        // Fills the label at once; the event would come only with the next change of language.
        Show(default);
        OVEvent.ViewLayerEvent.Connect<OnLanguageChanged>(Show);
    }

    /// <summary>
    /// Without this the event would go on calling a component whose object is gone.
    /// </summary>
    protected override void OnDestroy() => OVEvent.ViewLayerEvent.DisConnect<OnLanguageChanged>(Show);

    private void Show(OnLanguageChanged change) => GetComponent<Label>().Text = Localization.Get(category, key, defaultValue: null);
}

/// <summary>Lets the simulation ask for texts by path.</summary>
public sealed class GameTextLookup : GameLogic.ITextLookup
{
    public string Language => LocalizationConfig.Instance.currentLanguage;

    /// <summary>
    /// Content by path comes first, then Texts under the whole key, then the key itself, so a
    /// missing text shows as its key.
    /// </summary>
    public string Get(string key) => Localization.GetByPath(key, null) ?? (Texts.TryGet(key, out var text) ? text : key);

    public string GetByLanguage(string key, string language)
    {
        var path = CategoryKey.ReadFromString(key);
        return Localization.GetByLanguage(path.category, path.key, language) ?? key;
    }
}
