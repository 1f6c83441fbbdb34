using System.Collections.Generic;
using System.Linq;
using pbs;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Mails lie with the platform services; what is attached to them is handed out here, once.</summary>
public static class MailRules
{
    private const int mostMails = 100;

    /// <summary>What awaits a new player, the first on top.</summary>
    private static readonly (string Text, Dictionary<int, int> Items)[] welcome =
    [
        ("Mail_Welcome", new() { [Account.Diamond] = 200, [Account.Cassette] = 500 }),
        ("Mail_Embers", new() { [200022] = 5, [200021] = 10 }),
        ("Mail_Friends", []),
    ];

    public static void Register(RequestTable table)
    {
        table.NewPlayer += static account =>
        {
            foreach (var (text, items) in welcome.Reverse())
            {
                Send(account, text, items);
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
            var mails = Service(account).GetMailPageV2(ServiceKey.AppId, account.UserId, 1, mostMails, null, [MailState.New, MailState.Read], null, null, null, false).Data.Mails;
            return new CallbackReceiveMailBatch { getItems = Take(account, mails.FindAll(CanTake)) };
        });
    }

    /// <param name="text">The key of the body; the title's ends in _Title.</param>
    public static void Send(Account account, string text, Dictionary<int, int> items) =>
        Service(account).SendMail(ServiceKey.AppId, "", account.UserId, MailText.Write(text + "_Title"), MailText.Write(text), MailText.Write(items), 1, 0);

    private static MailService Service(Account account) => new(account.Services);

    private static bool CanTake(MailData mail) => !mail.IsTaken() && mail.GetItems().Count > 0;

    private static GetItemInfo Take(Account account, List<MailData> mails)
    {
        var got = account.Give(mails.SelectMany(static mail => mail.GetItems()));
        Service(account).MarkReceived(ServiceKey.AppId, account.UserId, mails.ConvertAll(static mail => mail.Id), $"{account.Seconds}");
        return got;
    }
}
