using System;
using System.Text;
using System.Text.Json;

namespace GameLogic;

/// <summary>Saved records as text. Files hold the indented form, servers and logs get the short one.</summary>
public static class SaveText
{
    private const int DeepestRecord = 256;

    public static string Write(object record, bool indented = false)
    {
        using var writer = new SaveTextWriter(indented);
        return Encoding.UTF8.GetString(writer.Write(record));
    }

    /// <summary>Nothing when the text holds no such record. A value that does not fit its member leaves it as a new record has it.</summary>
    public static T Read<T>(string text) where T : class
    {
        try
        {
            using var json = JsonDocument.Parse(ToUsualEscapes(text), new JsonDocumentOptions { MaxDepth = DeepestRecord });
            return new SaveTextReader().Read(json.RootElement, typeof(T), null) as T;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or UnreadableValueException)
        {
            return null;
        }
    }

    /// <summary>Shares nothing with the record that it was made from.</summary>
    public static T Copy<T>(T record) where T : class => (T)new SaveCopier().Copy(record);

    /// <summary>The text names the characters 7 and 0 in a way of its own.</summary>
    private static string ToUsualEscapes(string text)
    {
        if (!text.Contains(@"\a") && !text.Contains(@"\0"))
        {
            return text;
        }

        var result = new StringBuilder(text.Length + 16);
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] != '\\' || i + 1 == text.Length)
            {
                result.Append(text[i]);
                continue;
            }

            i++;
            result.Append(text[i] switch { 'a' => @"\u0007", '0' => @"\u0000", var other => "\\" + other });
        }

        return result.ToString();
    }
}

/// <summary>A stored value is of another kind than its place.</summary>
internal sealed class UnreadableValueException(string message) : Exception(message);
