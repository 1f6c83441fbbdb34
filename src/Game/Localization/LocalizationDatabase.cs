/*
 * Keeps content texts in memory, where a text's place in its values array is the place of its
 * language in languageTypes. Instance reads the compiled table on first use and keeps the result
 * until Clear. Edits through SetValue, RemoveKey and RefreshData change that copy in memory and
 * keep the changed lists sorted. AddLanguage, RemoveLanguageAt and ReplaceLanguage change the
 * values arrays alone, so the caller has to change languageTypes in the same way or the indexes no
 * longer match.
 */
using System;
using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace PewterTools.Localization;

/// <summary>A language and whether it can be chosen.</summary>
public struct LanguageTypeData
{
    public string name;
    public bool enable;
}

/// <summary>One text in all languages, in the order of the database's list.</summary>
public struct LocalizationDatabaseParam
{
    public string key;
    public string[] values;
}

/// <summary>The texts of a category.</summary>
public sealed class LocalizationCategoryData
{
    /// <summary>
    /// The order here is the order of display: Sort uses the index as rank.
    /// </summary>
    private static readonly string[] suffixes = [".Name", ".Description", ".SkillDesc", ".AffixDesc"];

    public List<LocalizationDatabaseParam> list = [];

    /// <summary>
    /// The languageIndex must lie within the values array; it is not checked. An empty key is
    /// ignored.
    /// </summary>
    public void SetValue(string key, int languageIndex, string value, int languages)
    {
        if (string.IsNullOrEmpty(key))
        {
            return;
        }

        var index = list.FindIndex(item => item.key == key);
        if (index >= 0)
        {
            // The list hands out a copy of the struct, but the copy shares its array, so the write
            // reaches the stored entry.
            list[index].values[languageIndex] = value;
            return;
        }

        // The other languages stay null until they are set.
        var added = new LocalizationDatabaseParam { key = key, values = new string[languages] };
        added.values[languageIndex] = value;
        list.Add(added);
        Sort();
    }

    public void RemoveKey(string key)
    {
        list.RemoveAll(item => item.key == key);
        Sort();
    }

    /// <summary>The texts of one thing stand together: its name, then what describes it.</summary>
    public void Sort()
    {
        list.Sort(static (a, b) =>
        {
            // "Sword.Description" and "Sword.Name" both split to "Sword", with ranks 1 and 0, so
            // the name comes first.
            var (first, firstRank) = Split(a.key);
            var (second, secondRank) = Split(b.key);
            var order = string.Compare(first, second, StringComparison.InvariantCulture);
            return order != 0 ? order : firstRank - secondRank;
        });
    }

    private static (string Name, int Rank) Split(string key)
    {
        for (var i = 0; i < suffixes.Length; i++)
        {
            if (key.EndsWith(suffixes[i], StringComparison.Ordinal))
            {
                return (key[..^suffixes[i].Length], i);
            }
        }

        // A key without a known suffix ranks behind those with one: "Sword" follows
        // "Sword.AffixDesc".
        return (key, 999);
    }
}

/// <summary>All texts by category and key, in every language.</summary>
public sealed class LocalizationDatabase
{
    private static LocalizationDatabase instance;

    public List<LanguageTypeData> languageTypes = [];
    public Dictionary<string, LocalizationCategoryData> data = [];

    /// <summary>
    /// An empty database from a failed load is kept as well, until Clear.
    /// </summary>
    public static LocalizationDatabase Instance => instance ??= Load();

    /// <summary>The first language of that name, or -1.</summary>
    public int GetLanguageIndex(string name) => languageTypes.FindIndex(language => language.name == name);

    /// <summary>
    /// Creates the category when it is missing, even if the key then turns out to be empty.
    /// </summary>
    public void SetValue(string category, string key, int languageIndex, string value)
    {
        if (!data.TryGetValue(category, out var entries))
        {
            data.Add(category, entries = new LocalizationCategoryData());
        }

        entries.SetValue(key, languageIndex, value, languageTypes.Count);
    }

    public void RemoveKey(string category, string key) => data.GetValueOrDefault(category)?.RemoveKey(key);

    /// <summary>Cleans every text: no carriage returns, no blanks at its ends, no full stop "。" at its end.</summary>
    public void RefreshData()
    {
        foreach (var entries in data.Values)
        {
            for (var i = 0; i < entries.list.Count; i++)
            {
                var entry = entries.list[i];
                // Fits the array to the number of languages: surplus values are cut off, and
                // places that the old array lacked stay null.
                var values = new string[languageTypes.Count];
                for (var j = 0; j < Math.Min(values.Length, entry.values?.Length ?? 0); j++)
                {
                    values[j] = Clean(entry.values[j]);
                }

                // The entry is a copy of a struct, so it has to be written back into the list.
                entries.list[i] = entry with { values = values };
            }

            entries.Sort();
        }
    }

    public void AddLanguage() => ChangeValues(static values => [.. values, null]);

    /// <summary>
    /// Index 1 of [a, b, c] leaves [a, c]. An index outside the array throws.
    /// </summary>
    public void RemoveLanguageAt(int index) => ChangeValues(values => [.. values[..index], .. values[(index + 1)..]]);

    public void ReplaceLanguage(int a, int b) => ChangeValues(values =>
    {
        (values[a], values[b]) = (values[b], values[a]);
        return values;
    });

    /// <summary>Reads the resource anew on next use.</summary>
    public static void Clear() => instance = null;

    private static string Clean(string text)
    {
        // Trimmed before the test, so that blanks or a line break behind the full stop do not hide
        // it. Null becomes "".
        text = text?.Replace("\r", "").Trim() ?? "";
        if (!text.EndsWith('。'))
        {
            return text;
        }

        Log.Info($"{text} -> {text[..^1]}");
        return text[..^1];
    }

    /// <summary>
    /// The function gets the stored array itself and may change it in place, as ReplaceLanguage
    /// does, or return a new one.
    /// </summary>
    private void ChangeValues(Func<string[], string[]> change)
    {
        foreach (var entries in data.Values)
        {
            for (var i = 0; i < entries.list.Count; i++)
            {
                entries.list[i] = entries.list[i] with { values = change(entries.list[i].values) };
            }
        }
    }

    private static LocalizationDatabase Load()
    {
        var database = new LocalizationDatabase();
        if (Resources.ReadBytes(TextTable.Path) is not { } bytes)
        {
            Log.Error($"there is no {TextTable.Path}; the content was not compiled");
            // With no languages listed, GetLanguageIndex answers -1 for any name.
            return database;
        }

        var table = TextTable.Read(bytes);
        foreach (var language in table.Languages)
        {
            // The order of the table fixes the language indexes, since the values below are taken
            // over in that same order.
            database.languageTypes.Add(new LanguageTypeData { name = language, enable = true });
        }

        foreach (var (category, entries) in table.Categories)
        {
            // Terms are left out, so lookups by category do not find them here.
            if (category != TextTable.Terms)
            {
                var texts = new LocalizationCategoryData();
                foreach (var (key, values) in entries)
                {
                    texts.list.Add(new LocalizationDatabaseParam { key = key, values = values });
                }

                texts.Sort();
                database.data.Add(category, texts);
            }
        }

        return database;
    }
}
