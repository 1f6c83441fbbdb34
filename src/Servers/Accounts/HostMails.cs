using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Serialization;
using Brindlex.Table;
using Common;

namespace Gravenmoor.Servers;

/// <summary>What who runs the servers writes to everybody, in a file that he may change at any time. Each player gets each mail once, by its name.</summary>
internal sealed class HostMails(string file)
{
    private static readonly JsonSerializerOptions byHand = new(JsonSerializerDefaults.Web)
    {
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    private List<HostMail> mails = [];
    private DateTime written;

    /// <summary>With the player's next request he has what was written since.</summary>
    public void Give(Account account)
    {
        Read();
        foreach (var mail in mails)
        {
            if (mail.IsFor(account.Now) && account.HostMails.Add(mail.Name))
            {
                MailRules.Send(account, new Letter(mail.Text, mail.Items, mail.Title));
            }
        }
    }

    private void Read()
    {
        var now = File.GetLastWriteTimeUtc(file);
        if (now == written)
        {
            return;
        }

        try
        {
            var entries = File.Exists(file) ? JsonSerializer.Deserialize<List<JsonElement>>(File.ReadAllText(file), byHand) : null;
            mails = [.. (entries ?? []).Select(Read).Where(static mail => mail != null)];
            written = now;
        }
        catch (JsonException e)
        {
            written = now;
            Log.Warning($"{file} goes to nobody. {e.Message}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // It is being written: the next request finds out.
            Log.Warning($"{file} cannot be read now. {e.Message}");
        }
    }

    /// <returns>Null for one with a mistake: sent as it is, nobody could set it right.</returns>
    private HostMail Read(JsonElement entry)
    {
        string mistake;
        try
        {
            var mail = entry.Deserialize<HostMail>(byHand);
            if (mail is not { Name.Length: > 0, Title: not null, Text: not null, Items: not null })
            {
                mistake = "It needs a name, a title and a text.";
            }
            else if (mail.Items.Any(static item => ItemManager.Instance.GetItem(item.Key) == null || item.Value < 1))
            {
                mistake = "It holds what there is not.";
            }
            else
            {
                return mail;
            }
        }
        catch (JsonException e)
        {
            mistake = e.Message;
        }

        Log.Warning($"A mail of {file} goes to nobody. {mistake} {entry}");
        return null;
    }

    private sealed record HostMail(string Name, string Title, string Text)
    {
        /// <summary>Numbers of items, and how many of each.</summary>
        public Dictionary<int, int> Items { get; init; } = [];

        public DateTimeOffset Until { get; init; } = DateTimeOffset.MaxValue;

        /// <summary>A day without an hour counts to its end.</summary>
        public bool IsFor(DateTimeOffset now) => now <= Until || (Until.TimeOfDay == TimeSpan.Zero && now.Date == Until.Date);
    }
}
