/*
 * Keeps a box of mails for each user and answers the calls to send, list, mark and delete them.
 * The box is opened through BoxOf, which first throws out what has expired, so counts and pages
 * leave that out. Both ways of sending end in Deliver, which fills in id and time, trims the box,
 * saves it and tells the receiver. Marking and deleting work on the caller's own box and then
 * save. IsDone and CanGo decide which mails may go when nobody named them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Everybody's mailbox, newest first. Only servers write to others and send attachments, and the logic server hands those out.</summary>
internal sealed class Mails(Shelf<List<MailData>> boxes, Ids ids, PushBox pushes, TimeProvider clock)
{
    /// <summary>
    /// Counts only mails that CanGo accepts. Gifts not yet taken come on top, so a box may hold
    /// more.
    /// </summary>
    private const int mostMails = 200;

    /// <summary>Of all these mails together.</summary>
    private const int mostLetters = 100_000;

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    public void Register(ServiceTable table)
    {
        table.On<MailService, SendMailArgs, SendMailReply>(Send);
        table.On<MailService, SendCustomMailArgs, SendCustomMailReply>(SendCustom);
        table.On<MailService, GetMailPageArgs, GetMailPageReply>((caller, args) =>
        {
            // Total counts all that match, not just those on the page.
            var found = BoxOf(caller.User).FindAll(mail => args.State == MailState.Any || mail.State == args.State);
            return new GetMailPageReply { Total = found.Count, Mails = Page(found, args.Page, args.PageNum) };
        });
        table.On<MailService, GetMailPageV2Args, GetMailPageV2Reply>((caller, args) =>
        {
            // Each condition that is left out lets every mail pass. Titles are compared with case,
            // and are not null because Deliver refuses such mails.
            var found = Filter(caller, args.From, args.State, args.Type).FindAll(mail =>
                (string.IsNullOrEmpty(args.Title) || mail.Title.Contains(args.Title, StringComparison.Ordinal)) && (args.Ids == null || args.Ids.Contains(mail.Id)));
            return new GetMailPageV2Reply { Total = found.Count, Mails = Page(found, args.Page, args.PageNum) };
        });
        table.On<MailService, CountMailsArgs, CountMailsReply>((caller, args) => new CountMailsReply { Total = Filter(caller, args.From, args.State, args.Type).Count });
        table.On<MailService, GetMailArgs, GetMailReply>((caller, args) => new GetMailReply
        {
            Mail = BoxOf(caller.User).Find(mail => mail.Id == args.Id) ?? throw new ServiceException(ErrMail.MailNotFound),
        });
        table.On<MailService, GetMailListArgs, GetMailListReply>((caller, args) => new GetMailListReply { MailList = Find(caller, args.Ids) });
        table.On<MailService, MarkReadArgs, MarkReadReply>(MarkRead);
        table.On<MailService, MarkReceivedArgs, MarkReceivedReply>(MarkReceived);
        table.On<MailService, DelMailArgs, DelMailReply>((caller, args) => new DelMailReply { Removed = Remove(caller, mail => args.Ids?.Contains(mail.Id) == true).Count });
        // No list means all that is done with, while an empty list removes nothing. In DelMail a
        // missing list removes nothing either.
        table.On<MailService, DelMailV2Args, DelMailV2Reply>((caller, args) => new DelMailV2Reply { Ids = Remove(caller, args.Ids == null ? IsDone : mail => args.Ids.Contains(mail.Id)) });
        table.On<MailService, DelMailInStateArgs, DelMailInStateReply>((caller, args) => new DelMailInStateReply { Removed = Remove(caller, mail => args.States?.Contains(mail.State) == true).Count });
        table.On<MailService, RemoveReadMailsArgs, RemoveReadMailsReply>((caller, _) => new RemoveReadMailsReply { Removed = Remove(caller, IsDone).Count });
        table.On<MailService, TruncateArgs, TruncateReply>(boxes.Truncate);
    }

    /// <summary>Read, and nothing in it is left to take.</summary>
    private static bool IsDone(MailData mail) => mail.State is MailState.Received or MailState.ReadReceived || (mail.State == MailState.Read && !HasAttachment(mail));

    /// <summary>Gifts wait until they are taken. Only servers send them, and few.</summary>
    private static bool CanGo(MailData mail) => IsDone(mail) || !HasAttachment(mail);

    /// <summary>
    /// An empty list written as text counts as no attachment.
    /// </summary>
    private static bool HasAttachment(MailData mail) => mail.Attachment is not (null or "" or "[]");

    private SendMailReply Send(Caller caller, SendMailArgs args)
    {
        var mail = new MailData { From = caller.User, Title = args.Title, Body = args.Content, Attachment = args.Attachment, Type = args.Type, ExpireAt = args.ExpireAt };

        // No window shows who writes: another player's letter would look like the host's.
        if (HasAttachment(mail) || args.Receiver != caller.User)
        {
            // So a player without server rights can write to himself alone, and without an
            // attachment.
            caller.MustBeServer();
        }

        return new SendMailReply { Id = Deliver(args.Receiver, mail) };
    }

    private SendCustomMailReply SendCustom(Caller caller, SendCustomMailArgs args)
    {
        // Here the request itself names sender, id and time, so the caller is checked before any
        // of it is used.
        caller.MustBeServer();
        return new SendCustomMailReply
        {
            Id = Deliver(args.Receiver, new MailData
            {
                Id = args.Id,
                From = args.From,
                Title = args.Title,
                Body = args.Content,
                Attachment = args.Attachment,
                Type = args.Type,
                Time = args.Time,
                ExpireAt = args.ExpireAt,
            }),
        };
    }

    private long Deliver(string receiver, MailData mail)
    {
        if (string.IsNullOrEmpty(receiver) || mail.Title == null || mail.Body == null)
        {
            throw new ServiceException(ErrGMail.SendMail);
        }

        var box = BoxOf(receiver);
        // 0 means that the sender gave no id or time of his own.
        mail.Id = mail.Id != 0 ? mail.Id : ids.Next();
        mail.Time = mail.Time != 0 ? mail.Time : Now;
        // A mail sent again under the same id takes the place of the old one and moves to the
        // front, so an id is in a box once at most.
        box.RemoveAll(old => old.Id == mail.Id);
        // The newest stands first. The trimming below relies on it when it takes the last as the
        // oldest.
        box.Insert(0, mail);

        // A full box loses the oldest, what is done with first.
        while (box.FindAll(CanGo) is { Count: > 1 } mails && (mails.Count > mostMails || mails.Sum(static old => old.Title.Length + old.Body.Length) > mostLetters))
        {
            // Takes the oldest mail that is done with, or else the oldest without a gift. With 201
            // such mails one goes. The loop stops at a single mail, so one that is too long by
            // itself stays.
            box.Remove(mails.FindLast(IsDone) ?? mails[^1]);
        }

        boxes.Save();
        // The event carries just id and sender, and goes out once the mail is saved.
        pushes.Send(receiver, new OnMailEvent { MailEvent = MailEventType.ME_NewMail, Id = mail.Id, From = mail.From });
        return mail.Id;
    }

    private MarkReadReply MarkRead(Caller caller, MarkReadArgs args)
    {
        var mails = Find(caller, args.Ids);
        foreach (var mail in mails)
        {
            // Reading and taking are kept in one state: New becomes Read, Received becomes
            // ReadReceived, and the others stay. ReadTime is set anew each time.
            mail.State = mail.State switch { MailState.New => MailState.Read, MailState.Received => MailState.ReadReceived, var known => known };
            mail.ReadTime = Now;
        }

        boxes.Save();
        return new MarkReadReply { Mails = mails };
    }

    private MarkReceivedReply MarkReceived(Caller caller, MarkReceivedArgs args)
    {
        var mails = Find(caller, args.Ids);
        foreach (var mail in mails)
        {
            // A New mail becomes Received, which still tells that it was not read; any other
            // becomes ReadReceived. The attachment is not handed out here, just marked with the
            // caller's OperateId.
            mail.State = mail.State == MailState.New ? MailState.Received : MailState.ReadReceived;
            mail.OperateId = args.OperateId;
            mail.RecvTime = Now;
        }

        boxes.Save();
        return new MarkReceivedReply { Mails = mails };
    }

    private List<long> Remove(Caller caller, Predicate<MailData> which)
    {
        var box = BoxOf(caller.User);
        // The ids are noted before the mails go, because callers answer with them or with their
        // count.
        var gone = box.FindAll(which).ConvertAll(static mail => mail.Id);
        box.RemoveAll(mail => gone.Contains(mail.Id));
        boxes.Save();
        return gone;
    }

    /// <summary>
    /// No list of states or types means no limit, and so does Any among the states. An empty list
    /// matches nothing.
    /// </summary>
    private List<MailData> Filter(Caller caller, string from, List<MailState> states, List<int> types) => BoxOf(caller.User).FindAll(mail =>
        (string.IsNullOrEmpty(from) || mail.From == from) && (states == null || states.Contains(mail.State) || states.Contains(MailState.Any)) && (types == null || types.Contains(mail.Type)));

    /// <summary>
    /// Ids that are not in the box are left out without an error. The mails found are the box's own
    /// objects, so what MarkRead and MarkReceived change in them is what gets saved.
    /// </summary>
    private List<MailData> Find(Caller caller, List<long> ids) => BoxOf(caller.User).FindAll(mail => ids?.Contains(mail.Id) == true);

    /// <param name="page">The first is 1.</param>
    private static List<MailData> Page(List<MailData> mails, int page, int size) => mails.Page(page - 1, size);

    /// <summary>Without what has expired.</summary>
    private List<MailData> BoxOf(string user)
    {
        var box = boxes.Open(user);
        // An ExpireAt of 0 never runs out; otherwise the mail is gone in that very second. Nothing
        // is saved here, since the next opening would sift out the same mails again.
        box.RemoveAll(mail => mail.ExpireAt != 0 && mail.ExpireAt <= Now);
        return box;
    }
}
