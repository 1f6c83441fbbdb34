using System;
using System.Collections.Generic;
using System.Text.Json;
using Brindlex.Table;
using Common;
using GameLogic;

namespace pbs;

/// <summary>What stands in a mail: its texts and attachment are JSON, and come from outside.</summary>
public static class MailText
{
    private const string wordsKey = "cn";

    /// <summary>Of another player.</summary>
    private const int longestWords = 1000;

    /// <summary>Items and their numbers, in order; what is no item is left out. None when there is nothing to take.</summary>
    public static Dictionary<int, int> GetItems(this MailData mail)
    {
        var items = new Dictionary<int, int>();
        foreach (var part in Read<List<Part>>(mail.Attachment) ?? [])
        {
            if (part.Num > 0 && ItemManager.Instance.GetItem(part.Item) != null)
            {
                items[part.Item] = items.GetValueOrDefault(part.Item) + part.Num;
            }
        }

        return items;
    }

    /// <summary>Nothing can be taken from it any more.</summary>
    public static bool IsTaken(this MailData mail) => mail.State is MailState.Received or MailState.ReadReceived;

    /// <summary>Nothing is lost with it: it was read, and holds nothing that can still be taken.</summary>
    public static bool CanDeleteThis(this MailData mail) => mail != null && (mail.IsTaken() || (mail.State == MailState.Read && mail.GetItems().Count == 0));

    public static string GetTitle(this MailData mail) => Show(mail, mail.Title);

    public static string GetBody(this MailData mail) => Show(mail, mail.Body);

    /// <summary>An attachment as it is written.</summary>
    public static string Write(IEnumerable<KeyValuePair<int, int>> items)
    {
        var parts = new List<Part>();
        foreach (var (item, num) in items)
        {
            parts.Add(new Part { Item = item, Num = num });
        }

        return MessageJson.Write(parts);
    }

    /// <summary>A text of the game by its key.</summary>
    public static string Write(string key, params string[] contentParams) => MessageJson.Write(new Line { Key = key, ContentParams = [.. contentParams] });

    /// <summary>Words that are no text of the game.</summary>
    public static string WriteWords(string words) => MessageJson.Write(new Dictionary<string, string> { [wordsKey] = words });

    private static string Show(MailData mail, string text)
    {
        var shown = mail.Type < 1 ? Read<Dictionary<string, string>>(text)?.GetValueOrDefault(wordsKey) ?? "" : Fill(Read<Line>(text));
        return string.IsNullOrEmpty(mail.From) ? shown : ForeignText.Plain(shown, longestWords);
    }

    /// <summary>Mails of type 0 bring their own words, the others name a text of the game.</summary>
    private static string Fill(Line line)
    {
        var found = line?.Key == null ? "" : Localization.Get(line.Key);
        try
        {
            return line?.ContentParams is { Count: > 0 } values ? string.Format(found, [.. values]) : found;
        }
        catch (FormatException)
        {
            return found;
        }
    }

    private static T Read<T>(string text) where T : class
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : MessageJson.Read<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private sealed class Part
    {
        public int Item { get; set; }
        public int Num { get; set; }
    }

    private sealed class Line
    {
        public string Key { get; set; }
        public List<string> ContentParams { get; set; }
    }
}
