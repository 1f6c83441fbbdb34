using System;
using System.Collections.Generic;
using System.Globalization;
using Common;

namespace Gravenmoor.Engine;

/// <summary>The screens' fixed labels and messages by key, in the current language.</summary>
public static class Texts
{
    private static readonly Dictionary<string, string[]> terms = [];
    private static readonly HashSet<string> missing = [];
    private static readonly List<string> languages = [];
    private static string language = "english";
    private static int index;
    private static bool loaded;

    /// <summary>Labels have taken their new texts when this is called.</summary>
    public static event Action Changed;

    /// <summary>Grows with every change of the language.</summary>
    public static int Version { get; private set; }

    public static IReadOnlyList<string> Languages
    {
        get
        {
            Load();
            return languages;
        }
    }

    /// <summary>One the game does not have becomes English.</summary>
    public static string Language
    {
        get => language;
        set
        {
            Load();
            index = Math.Max(0, languages.IndexOf(value));
            value = languages.Count > 0 ? languages[index] : "english";
            if (value != language)
            {
                language = value;
                Version++;
                Labels.Refresh();
                Changed?.Invoke();
            }
        }
    }

    public static bool Has(string key)
    {
        Load();
        return key != null && terms.ContainsKey(key);
    }

    /// <summary>The text, or the key itself when there is none, which is logged once.</summary>
    public static string Get(string key)
    {
        if (TryGet(key, out var text))
        {
            return text;
        }

        if (missing.Add(key ?? ""))
        {
            Log.Error($"there is no text \"{key}\"");
        }

        return key ?? "";
    }

    /// <summary>The text with {0}, {1} ... filled in.</summary>
    public static string Format(string key, params object[] values) => string.Format(CultureInfo.InvariantCulture, Get(key), values);

    public static bool TryGet(string key, out string text)
    {
        Load();
        text = null;
        if (string.IsNullOrEmpty(key) || !terms.TryGetValue(key, out var all))
        {
            return false;
        }

        text = all[index];
        return true;
    }

    /// <summary>Reads everything anew, for other resources.</summary>
    public static void Clear()
    {
        terms.Clear();
        languages.Clear();
        missing.Clear();
        (loaded, index, language) = (false, 0, "english");
        Version++;
    }

    private static void Load()
    {
        if (loaded)
        {
            return;
        }

        loaded = true;
        if (Resources.ReadBytes(TextTable.Path) is not { } bytes)
        {
            Log.Error($"there is no {TextTable.Path}; the content was not compiled");
            return;
        }

        var table = TextTable.Read(bytes);
        languages.AddRange(table.Languages);
        foreach (var (key, texts) in table.Categories.GetValueOrDefault(TextTable.Terms) ?? [])
        {
            terms[key] = texts;
        }
    }
}
