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
        table.On<PlayerRequestReceiveMailBatch, CallbackReceiveMailBatch>(static (account, _) =>
        {
            var gifts = new List<MailData>();
            for (var (page, isLast) = (1, false); !isLast; page++)
            {
                var mails = Service(account).GetMailPageV2(ServiceKey.AppId, account.UserId, page, pageSize, null, [MailState.New, MailState.Read], null, null, null, false).Data.Mails;
                gifts.AddRange(mails.FindAll(CanTake));
                isLast = mails.Count < pageSize;
            }

            // A letter that comes meanwhile moves an older one on to the next page, where it is found again.
            return new CallbackReceiveMailBatch { getItems = Take(account, [.. gifts.DistinctBy(static mail => mail.Id)]) };
        });
    }

    /// <summary>It goes out with the request that is under way.</summary>
    public static void Send(Account account, Letter letter) => account.Letters.Add(new SnowflakeService(account.Services).GetUUID().Data.Id, letter);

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

    private static bool CanTake(MailData mail) => !mail.IsTaken() && mail.GetItems().Count > 0;

    private static GetItemInfo Take(Account account, List<MailData> mails)
    {
        account.MailsTaken.AddRange(mails.Select(static mail => mail.Id));
        return account.Give(mails.SelectMany(static mail => mail.GetItems()));
    }
}
