using System;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;
using Common;

namespace Gravenmoor.Servers;

/// <summary>What who runs the servers writes to everybody, in a file that he may change at any time. Each player gets each mail once, by its name.</summary>
internal sealed class HostMails(string file)
{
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

        written = now;
        try
        {
            mails = File.Exists(file) ? JsonSerializer.Deserialize<List<HostMail>>(File.ReadAllText(file), JsonSerializerOptions.Web) : [];
            mails.RemoveAll(static mail => mail is not { Name.Length: > 0, Title: not null, Text: not null, Items: not null });
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} goes to nobody. {e.Message}");
        }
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
