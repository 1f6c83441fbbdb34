/*
 * Holds the texts in memory and turns them into bytes and back. The bytes carry the languages
 * first, then each category with its name, its number of entries, and for each entry a key and its
 * texts in the order of Languages. Nothing in them marks what comes next, so Read and Write must
 * go through the same steps in the same order.
 */
using System;
using System.Collections.Generic;
using System.IO;

namespace Gravenmoor.Engine;

/// <summary>All texts of the game: categories of keys with a text for each language. Compiled into one resource.</summary>
public sealed class TextTable
{
    public const string Path = "Data/localization_data";

    /// <summary>The category of the screens' fixed labels and messages.</summary>
    public const string Terms = "Terms";

    public List<string> Languages { get; } = [];

    public Dictionary<string, List<(string Key, string[] Texts)>> Categories { get; } = [];

    public static TextTable Read(byte[] bytes)
    {
        var table = new TextTable();
        using var reader = new BinaryReader(new MemoryStream(bytes));
        for (var i = reader.ReadInt32(); i > 0; i--)
        {
            table.Languages.Add(reader.ReadString());
        }

        for (var i = reader.ReadInt32(); i > 0; i--)
        {
            var name = reader.ReadString();
            var entries = new List<(string, string[])>();
            for (var j = reader.ReadInt32(); j > 0; j--)
            {
                var key = reader.ReadString();
                // The number of texts is not stored with the entry; it follows from the languages,
                // which therefore have to be read first.
                var texts = new string[table.Languages.Count];
                for (var k = 0; k < texts.Length; k++)
                {
                    texts[k] = reader.ReadString();
                }

                entries.Add((key, texts));
            }

            // A category's name may come only once, or this throws; repeated keys within a
            // category all stay in the list.
            table.Categories.Add(name, entries);
        }

        return table;
    }

    public byte[] Write()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(Languages.Count);
        Languages.ForEach(writer.Write);
        writer.Write(Categories.Count);
        foreach (var (name, entries) in Categories)
        {
            writer.Write(name);
            writer.Write(entries.Count);
            foreach (var (key, texts) in entries)
            {
                writer.Write(key);
                // No count is written, so each entry needs exactly one text per language: with two
                // texts for three languages, Read would take the next key for the third.
                Array.ForEach(texts, writer.Write);
            }
        }

        writer.Flush();
        return stream.ToArray();
    }
}
