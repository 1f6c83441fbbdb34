using System.Collections.Generic;
using System.Linq;
using pbs;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Mails lie with the platform services; what is attached to them is handed out here, once.</summary>
public static class MailRules
{
    private const int pageSize = 100;

    /// <summary>What awaits a new player, the first on top.</summary>
    private static readonly Letter[] welcome =
    [
        new("Mail_Welcome", new() { [Account.Diamond] = 200, [Account.Cassette] = 100 }),
        new("Mail_Embers", new() { [200029] = 5, [200028] = 10 }),
        new("Mail_Friends", []),
    ];

    public static void Register(RequestTable table)
    {
        table.NewPlayer += static account =>
        {
            foreach (var letter in welcome.Reverse())
            {
                Send(account, letter);
            }
        };
        table.On<PlayerRequestReceiveMail, CallbackReceiveMail>(static (account, request) =>
        {
            var found = Service(account).GetMail(ServiceKey.AppId, account.UserId, request.mailId);
            return found.Code == 0 && CanTake(found.Data.Mail)
                ? new CallbackReceiveMail { getItems = Take(account, [found.Data.Mail]) }
                : throw new RefusedException(E_Code.E_PlayerRequestFail, $"mail {request.mailId} holds nothing");
        });
        table.On<PlayerRequestReceiveMailBatch, CallbackReceiveMailBatch>(static (account, _) => new() { getItems = Take(account, Waiting(account)) });
    }

    /// <summary>It goes out with the request that is under way.</summary>
    public static void Send(Account account, Letter letter) => account.Letters.Add(NextId(account), letter);

    /// <summary>Hands over what has become the player's while he was not there to take it. One letter brings what he has not taken of the last: who never opens his box finds one of each kind.</summary>
    /// <param name="text">The letter's key.</param>
    public static void SendOwed(Account account, string text, IEnumerable<KeyValuePair<int, int>> owed)
    {
        var items = new Dictionary<int, int>();
        Add(owed);
        if (items.Count == 0)
        {
            return;
        }

        // It may have been written with this very request.
        var (id, last) = account.Letters.FirstOrDefault(letter => letter.Value.Text == text);
        if (last == null && Waiting(account, text + "_Title").FirstOrDefault() is { } mail)
        {
            (id, last) = (mail.Id, new Letter(text, mail.GetItems()));
        }

        Add(last?.Items ?? []);
        account.Letters[last == null ? NextId(account) : id] = new Letter(text, items);

        void Add(IEnumerable<KeyValuePair<int, int>> more)
        {
            foreach (var (item, count) in more)
            {
                items.Increase(item, count);
            }
        }
    }

    /// <summary>Tells the mailbox what the account knows. Told again, it is the same: a mail takes the place of one with its number.</summary>
    public static void Deliver(Account account)
    {
        foreach (var (id, letter) in account.Letters)
        {
            var (title, text, type) = letter.Title == null
                ? (MailText.Write(letter.Text + "_Title"), MailText.Write(letter.Text), 1)
                : (MailText.WriteWords(letter.Title), MailText.WriteWords(letter.Text), 0);
            Service(account).SendCustomMail(ServiceKey.AppId, id, "", account.UserId, title, text, MailText.Write(letter.Items), type, 0, 0);
        }

        if (account.MailsTaken.Count > 0)
        {
            Service(account).MarkReceived(ServiceKey.AppId, account.UserId, account.MailsTaken, $"{account.Seconds}");
        }

        account.Letters.Clear();
        account.MailsTaken.Clear();
    }

    private static MailService Service(Account account) => new(account.Services);

    private static long NextId(Account account) => new SnowflakeService(account.Services).GetUUID().Data.Id;

    /// <summary>Mails with something to take, the newest first.</summary>
    private static List<MailData> Waiting(Account account, string title = null)
    {
        var gifts = new List<MailData>();
        for (var (page, isLast) = (1, false); !isLast; page++)
        {
            var mails = Service(account).GetMailPageV2(ServiceKey.AppId, account.UserId, page, pageSize, null, [MailState.New, MailState.Read], null, title, null, false).Data.Mails;
            gifts.AddRange(mails.FindAll(CanTake));
            isLast = mails.Count < pageSize;
        }

        // A letter that comes meanwhile moves an older one on to the next page, where it is found again.
        return [.. gifts.DistinctBy(static mail => mail.Id)];
    }

    private static bool CanTake(MailData mail) => !mail.IsTaken() && mail.GetItems().Count > 0;

    private static GetItemInfo Take(Account account, List<MailData> mails)
    {
        account.MailsTaken.AddRange(mails.Select(static mail => mail.Id));

        // One of them may be about to bring more: that is taken with it.
        return account.Give(mails.SelectMany(mail => account.Letters.Remove(mail.Id, out var more) ? more.Items : mail.GetItems()));
    }
}
