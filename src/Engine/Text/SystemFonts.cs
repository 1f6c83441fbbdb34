using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.Versioning;
using Common;
using Microsoft.Win32;
using SkiaSharp;

namespace Gravenmoor.Engine;

/// <summary>Finds fonts of the machine for characters that the game's own typeface lacks.</summary>
public static class SystemFonts
{
    // What machines usually have for the languages of the game, the best first.
    private static readonly string[] preferred =
    [
        "NotoSansSC", "NotoSansTC", "NotoSansJP", "msyhbd", "msyh", "msjhbd", "msjh",
        "YuGothB", "YuGothM", "meiryob", "meiryo", "PingFang", "Hiragino Sans GB", "ヒラギノ角ゴシック W6", "Hiragino", "STHeiti",
        "wqy-microhei", "wqy-zenhei", "DroidSansFallback", "simhei", "msgothic", "Arial Unicode",
    ];

    /// <summary>Stands for the game's own emoji among the files. Only the preferred ones come before it.</summary>
    private const string emoji = "";

    /// <summary>Whose characters have the shapes of a region: they come before the others, but for fonts that hold all regions.</summary>
    private static readonly Dictionary<string, string[]> ofRegion = new()
    {
        ["SC"] = ["NotoSansSC", "msyhbd", "msyh", "PingFang", "Hiragino Sans GB"],
        ["TC"] = ["NotoSansTC", "msjhbd", "msjh", "PingFang"],
        ["JP"] = ["NotoSansJP", "YuGothB", "YuGothM", "meiryob", "meiryo", "ヒラギノ角ゴシック W6", "ヒラギノ", "msgothic"],
    };

    private static readonly Dictionary<string, string> regions = new()
    {
        ["schinese"] = "SC", ["tchinese"] = "TC", ["japanese"] = "JP",
    };

    private static readonly Dictionary<(int, string), FontFace> byCharacter = [];
    private static readonly Dictionary<(string, int), FontFace> loaded = [];
    private static readonly Dictionary<string, List<string>> ordered = [];
    private static List<string> files;

    /// <summary>Some machines speak a language for which they have no font.</summary>
    public static bool CanWrite(string language) => !regions.ContainsKey(language) || Find(language == "japanese" ? 'の' : '的', language) != null;

    /// <summary>A font that has the character, drawn as the language writes it; null when the machine has none.</summary>
    internal static FontFace Find(int character, string language)
    {
        if (!byCharacter.TryGetValue((character, language), out var face))
        {
            face = Search(character, regions.GetValueOrDefault(language ?? "", "SC"));
            byCharacter.Add((character, language), face);
            if (face == null)
            {
                Log.Warning($"no font of this machine has U+{character:X4}");
            }
        }

        return face;
    }

    private static FontFace Search(int character, string region)
    {
        files ??= FindFiles();
        if (!ordered.TryGetValue(region, out var best))
        {
            ordered.Add(region, best = Order(files, region));
        }

        foreach (var file in best)
        {
            if (file == emoji)
            {
                if (!IsTextSign(character) && FontFace.Emoji.Find(character).Glyph != 0)
                {
                    return FontFace.Emoji;
                }

                continue;
            }

            FontFace found = null;

            // A collection holds a face for each region; they differ in how some characters are drawn.
            for (var index = 0; index < 12 && Load(file, index) is { } face; index++)
            {
                if (face.Find(character).Glyph != 0 && (found == null || Names[face].EndsWith(region, StringComparison.Ordinal)))
                {
                    found = face;
                    if (Names[face].EndsWith(region, StringComparison.Ordinal))
                    {
                        break;
                    }
                }
            }

            if (found != null)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Arrows and squares, such as "▪" before a line, are letters unless somebody asks for their pictures.</summary>
    private static bool IsTextSign(int character) => character is >= 0x2190 and < 0x2300 or >= 0x25A0 and < 0x2600;

    private static Dictionary<FontFace, string> Names { get; } = [];

    private static FontFace Load(string file, int index)
    {
        if (!loaded.TryGetValue((file, index), out var face))
        {
            var typeface = SKTypeface.FromFile(file, index);
            face = typeface == null ? null : new FontFace(typeface);
            loaded.Add((file, index), face);
            if (face != null)
            {
                Names.Add(face, typeface.FamilyName ?? "");
            }
        }

        return face;
    }

    private static List<string> FindFiles()
    {
        var found = new List<string>();
        foreach (var folder in Folders())
        {
            try
            {
                if (Directory.Exists(folder))
                {
                    found.AddRange(Directory.EnumerateFiles(folder, "*.*", new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true }));
                }
            }
            catch (IOException e)
            {
                Log.Warning($"{folder}: {e.Message}");
            }
        }

        if (OperatingSystem.IsWindows())
        {
            found.AddRange(new[] { Registry.CurrentUser, Registry.LocalMachine }.SelectMany(RegisteredElsewhere).Distinct());
        }

        found.RemoveAll(static file => Path.GetExtension(file).ToLowerInvariant() is not (".ttf" or ".ttc" or ".otf" or ".otc"));
        found.Add(emoji);
        return found;
    }

    /// <summary>Windows keeps the fonts of a single player among his own files, and wine has those of Linux.</summary>
    [SupportedOSPlatform("windows")]
    private static IEnumerable<string> RegisteredElsewhere(RegistryKey root)
    {
        using var fonts = root.OpenSubKey(@"SOFTWARE\Microsoft\Windows NT\CurrentVersion\Fonts");
        return [.. (fonts?.GetValueNames() ?? []).Select(name => fonts.GetValue(name) as string).Where(Path.IsPathRooted)];
    }

    /// <summary>The best for a region first.</summary>
    private static List<string> Order(IEnumerable<string> files, string region)
    {
        string[] names = ["NotoSansCJK-Bold", "NotoSansCJK", "SourceHanSans", .. ofRegion[region], .. preferred];
        return [.. files.OrderBy(Rank).ThenBy(static file => file, StringComparer.Ordinal)];

        int Rank(string file)
        {
            // A Mac may write ギ as two signs.
            var name = Path.GetFileName(file).Normalize();
            var rank = Array.FindIndex(names, start => name.StartsWith(start, StringComparison.OrdinalIgnoreCase));
            return rank < 0 ? names.Length : rank;
        }
    }

    private static IEnumerable<string> Folders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        yield return Environment.GetFolderPath(Environment.SpecialFolder.Fonts) is { Length: > 0 } fonts ? fonts : "/usr/share/fonts";
        if (OperatingSystem.IsMacOS())
        {
            yield return "/System/Library/Fonts";
            yield return "/Library/Fonts";
        }
        else if (!OperatingSystem.IsWindows())
        {
            yield return "/usr/share/fonts";
            yield return "/usr/local/share/fonts";
            yield return Path.Combine(home, ".fonts");
            yield return Path.Combine(home, ".local/share/fonts");
        }
    }
}
