/*
 * Checks the mail box: attachments taken once, the limits of a full box, the growing letter of a
 * card, tidying up, and the lookup of profiles. TestPlayer serves where game requests and the
 * player's diamonds matter, while TestServices is enough for mail calls alone. Mail with
 * attachments is sent through a NeighbourInvoker, which acts as the server, because players are
 * refused that. The game requests and MailService look at the same box, so a test can send or find
 * a letter on one side and take it on the other.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Brindlex;
using Brindlex.Table;
using Gravenmoor.Servers;
using pbs;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class MailTests
{
    /// <summary>
    /// The states asked for where a page should show letters whether or not they were read or
    /// emptied.
    /// </summary>
    private static readonly List<MailState> alive = [MailState.New, MailState.Read, MailState.ReadReceived, MailState.Received];

    [Fact]
    public void AttachmentsAreTakenOnce()
    {
        using var player = new TestPlayer();
        var mails = new MailService(new NeighbourInvoker(player.Services));
        var found = mails.GetMailPageV2("", "7", 1, 20, null, alive, null, null, null, false).Ok().Mails;
        var first = found.First(static mail => mail.GetItems().Count > 0);
        var before = player.Info.diamond;

        var got = player.Ask<CallbackReceiveMail>(new PlayerRequestReceiveMail { mailId = first.Id }).getItems;

        Assert.Equal(first.GetItems(), got.getItems);
        // The diamonds have to match what the letter itself held, so the balance is read before it
        // is taken.
        Assert.Equal(before + first.GetItems()[Account.Diamond], player.Info.diamond);
        Assert.Equal(E_Code.E_PlayerRequestFail, player.Refused(new PlayerRequestReceiveMail { mailId = first.Id }));
        Assert.Equal(E_Code.E_PlayerRequestFail, player.Refused(new PlayerRequestReceiveMail { mailId = found.Last().Id }));
        Assert.NotEmpty(player.Ask<CallbackReceiveMailBatch>(new PlayerRequestReceiveMailBatch()).getItems.getItems);
        // The second batch is Ok but brings nothing, as the first has emptied the box.
        Assert.Empty(player.Ask<CallbackReceiveMailBatch>(new PlayerRequestReceiveMailBatch()).getItems.getItems);
    }

    [Fact]
    public void NothingPushesGiftsOutOfAFullBoxNorLettersOutOfOneFullOfGifts()
    {
        using var player = new TestPlayer();
        var before = player.Info.diamond;
        var server = new MailService(new NeighbourInvoker(player.Services));
        for (var i = 0; i < 250; i++)
        {
            player.Services.Answer("MailService.SendMail", new Caller("8", true), """{"receiver":"7","title":"a","content":"b"}""");
            server.SendMail("", "", "7", "{}", "{}", MailText.Write([new(Account.Diamond, 1)]), 0, 0).Ok();
        }

        // Of 250 letters from user 8, 200 remain: the plain ones have a limit of their own.
        Assert.Equal(200, server.CountMails("", "7", "8", null, null).Ok().Total);
        // All 250 gifts of one diamond are still there. The other 200 diamonds were in the box
        // before; they are not the 200 letters, which hold nothing.
        Assert.Equal(200 + 250, player.Ask<CallbackReceiveMailBatch>(new PlayerRequestReceiveMailBatch()).getItems.getItems[Account.Diamond]);
        Assert.Equal(before + 200 + 250, player.Info.diamond);
        Assert.Contains("error", Encoding.UTF8.GetString(player.Services.Answer("MailService.SendMail", new Caller("8", false), """{"receiver":"7","title":"a","content":"b"}""")));
    }

    /// <summary>On the last day his first request takes the letter that is growing just then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoNeverOpensHisBoxFindsOneLetterOfHisCardWithAllItsDays(bool isFirstRequest)
    {
        const int days = 300;
        using var player = StoreRulesTests.Player(cassettes: 0, diamonds: 0);
        // Emptying the box first leaves only the card's diamonds to be counted.
        player.Ask<CallbackReceiveMailBatch>(new PlayerRequestReceiveMailBatch());
        StoreRulesTests.Buy<CallbackBuyVIPCard>(player, new PlayerRequestBuyVIPCard { cardID = 4 }, static reply => reply.product);
        for (var i = 0; i < days; i++)
        {
            player.Now += TimeSpan.FromDays(1);
            // Reading Info is what lets the player's day pass. In the second case it is left out
            // on day 300, so that taking the letter is the first thing to happen on that day.
            _ = i < days - 1 || !isFirstRequest ? player.Info : null;
        }

        var letter = new MailService(new NeighbourInvoker(player.Services)).GetMailPageV2("", "7", 1, 20, null, [MailState.New], null, "Mail_Card", null, false).Ok().Mails.Single();
        var got = player.Ask<CallbackReceiveMail>(new PlayerRequestReceiveMail { mailId = letter.Id }).getItems.getItems;
        // One letter holds a single entry with the sum of all days: 300 times the daily award of
        // card 4.
        Assert.Equal([new(Account.Diamond, days * VIPCardManager.Instance.GetItem(4).AwardsPerDay.Single().Num)], got);
        Assert.Equal(E_Code.E_PlayerRequestFail, player.Refused(new PlayerRequestReceiveMail { mailId = letter.Id }));
    }

    [Fact]
    public void TidyingUpKeepsWhatCanStillBeTaken()
    {
        using var services = new TestServices();
        var game = services.Join("1");
        var (mails, heard) = (new MailService(game), game.Hear<OnMailEvent>());
        var server = new MailService(new NeighbourInvoker(services.Services));
        var gift = server.SendMail("", "", "1", "{}", "{}", MailText.Write([new(Account.Diamond, 5)]), 0, 0).Ok().Id;
        var note = mails.SendMail("1", "{}", "{}", "", 0, 0).Ok().Id;

        Assert.Equal(gift, game.Next(heard, static push => push.MailEvent == MailEventType.ME_NewMail).Id);
        Assert.Equal(2, mails.CountMails(null, [MailState.New], null).Ok().Total);
        // With one letter to a page, the first page shows the note, which was sent last: the
        // newest comes first.
        Assert.Equal([note], mails.GetMailPageV2(1, 1, null, alive, null, null, null, false).Ok().Mails.Select(static mail => mail.Id));
        Assert.Equal(MailState.Read, mails.MarkRead([gift]).Ok().Mails.Single().State);
        mails.MarkRead([note]).Ok();
        // Both letters are read, but tidying up removes only the note, because the gift has not
        // been taken. Naming the gift, as in the next call, does delete it.
        Assert.Equal([note], mails.DelMailV2(null).Ok().Ids);
        Assert.Equal(1, mails.DelMail([gift], MailState.Read).Ok().Removed);
        // The server could send this very attachment, but a player may not.
        Assert.Equal(403, mails.SendMail("1", "{}", "{}", MailText.Write([new(Account.Diamond, 5)]), 0, 0).Code);
    }

    [Fact]
    public void ProfilesAreFoundByIdAndByName()
    {
        using var services = new TestServices();
        services.Accounts.Admit(7);
        services.Accounts.Answer(7, new PlayerRequestSetNickname { nickname = "Ashling" });

        var game = services.Join("8", false);

        var found = JsonClient.Read<Profile[]>(Get("player/searchname?name=shl")).Single();

        Assert.Equal(("7", "Ashling", 1), (found.id, found.nickname, found.chapter));
        // Only user 7 has an account, so asking for 7 and 8 gives one profile. It was read anew
        // and still equals the first, so profiles compare by their values.
        Assert.Equal(found, JsonClient.Read<Profile[]>(Get("player/info?ids=7,8")).Single());
        game.Token = "";
        Assert.Null(Get("player/info?ids=7"));

        string Get(string path)
        {
            // The answer may be null, as it is without a token, so a flag of its own tells that it
            // has come.
            var (text, isHere) = ("", false);
            game.GetAsync(path, answer => (text, isHere) = (answer, true));
            game.Until(() => isHere);
            return text;
        }
    }
}
