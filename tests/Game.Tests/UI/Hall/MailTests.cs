using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Brindlex.UI;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public sealed class MailTests : OpenHall
{
    [Fact]
    public void ALetterThatIsThrownAwayCloses()
    {
        hall.ShowMailDetail(new pbs.MailData { Title = "Hello", State = pbs.MailState.Read });
        Wait();
        var letter = hall.GetWindow<UIMobileMailDetail>();
        Press(letter.GameObject, "Mail_Throw_Away");
        UIManager.Instance.confirmationDialog.OnYesButtonClicked();
        Assert.Equal((0, false), (hall.SubPageCount, letter.window.isVisible));
    }

    [Fact]
    public void AllOtherLettersCanStillBeReadWhenOneIsThrownAway()
    {
        using var post = new Post();
        var window = Open();
        window.gridView.NormalizedPosition = default;
        Wait();
        Assert.Equal(40, window.gridView.Count);

        window.DeleteMail(post.Letters[4]);
        for (var i = 0; i < 4; i++)
        {
            window.gridView.NormalizedPosition = default;
            Wait();
        }

        Assert.Equal(44, window.gridView.Count);
    }

    /// <summary>It moves each of the others a place on, also from one page to the next.</summary>
    [Fact]
    public void AllLettersCanStillBeReadWhenAnotherOneComesMeanwhile()
    {
        using var post = new Post();
        var window = Open();
        post.Letters.Insert(0, new pbs.MailData { Id = 46, Title = "News" });
        for (var i = 0; i < 3; i++)
        {
            window.gridView.NormalizedPosition = default;
            Wait();
        }

        Assert.Equal(45, window.gridView.Count);
    }

    [Fact]
    public void ALetterThatComesWhileTheyAreReadIsShownAtOnce()
    {
        using var post = new Post();
        using var watch = MailBadge.Watch(static () => { });
        hall.ShowMail();
        Wait();
        post.Letters.Insert(0, new pbs.MailData { Id = 46, Title = pbs.MailText.WriteWords("A present") });
        post.FireObject(nameof(pbs.OnMailEvent), new pbs.OnMailEvent { MailEvent = pbs.MailEventType.ME_NewMail });
        Wait();
        List<UIMobileMailItem> shown = [];
        hall.GetWindow<UIMobileMail>().GameObject.GetComponentsInChildren(shown);
        Assert.Contains(shown, static letter => letter.title.Text == "A present");
    }

    [Fact]
    public void WhatThePlayerHasLeftUnreadIsNoNewsAfterTheNextRun()
    {
        using var post = new Post();
        MailBadge.Forget();
        Assert.Equal(45, UnreadAfterARun());
        hall.ShowMail();
        Assert.Equal(0, UnreadAfterARun());
        post.Letters.Insert(0, new pbs.MailData { Id = 46, Title = "News", Time = 32503680000 });
        Assert.Equal(46, UnreadAfterARun());

        static int UnreadAfterARun()
        {
            using var watch = MailBadge.Watch(static () => { });
            Wait();
            return MailBadge.Unread;
        }
    }

    [Theory]
    [InlineData(4, 4, "")]
    [InlineData(5, 3, "+2")]
    [InlineData(9, 3, "+6")]
    public void ALetterWithManyGiftsShowsAFewInTheListAndAllWhenOpened(int kinds, int listed, string more)
    {
        using var post = new Post();
        var gifts = ItemManager.Instance.GetAllItem().Take(kinds).Select(static item => KeyValuePair.Create(item.ID, 2));
        post.Letters[0].Attachment = pbs.MailText.Write(gifts);
        List<UIMobileMailItem> shown = [];
        Open().GameObject.GetComponentsInChildren(shown);
        Assert.Equal((listed, more), (Things(shown[0]), shown[0].more.GameObject.ActiveSelf ? shown[0].more.Text : ""));

        shown[0].ShowMailDetail();
        Wait();
        Assert.Equal(kinds, Things(hall.GetWindow<UIMobileMailDetail>()));

        static int Things(Component page)
        {
            List<PortraitUIMobileUnitDisplay> things = [];
            page.GameObject.GetComponentsInChildren(things);
            return things.Count;
        }
    }

    [Fact]
    public void WhoLooksAgainWhileTheServicesAreSilentIsToldSo()
    {
        using var post = new Post();
        var window = Open();
        hall.Back(false);
        Wait();
        post.IsSilent = true;
        hall.ShowMail();
        Wait();
        Assert.Equal((0, true), (window.gridView.Count, window.emptyView.ActiveSelf));
    }

    [Theory]
    [InlineData(pbs.MailState.New, false, false)]
    [InlineData(pbs.MailState.Read, false, true)]
    [InlineData(pbs.MailState.Read, true, false)]
    [InlineData(pbs.MailState.ReadReceived, true, true)]
    public void NoLetterIsThrownAwayWithItsGifts(pbs.MailState state, bool hasGift, bool can)
    {
        hall.ShowMailDetail(new pbs.MailData { Title = "Hello", State = state, Attachment = hasGift ? pbs.MailText.Write([new(100002, 200)]) : null });
        Wait();
        Assert.Equal(can, hall.GetWindow<UIMobileMailDetail>().throwAway.Interactable);
    }

    private UIMobileMail Open()
    {
        hall.ShowMail();
        Wait();
        return hall.GetWindow<UIMobileMail>();
    }

    /// <summary>Answers at once for the service that keeps the letters.</summary>
    private sealed class Post : wend_core.IHttpServiceInvoker, IDisposable
    {
        public Post() => wend_core.AppsManager.Instance.Init(this);

        public List<pbs.MailData> Letters { get; } = [.. Enumerable.Range(1, 45).Select(static id => new pbs.MailData { Id = id, Title = "Hello", Time = 1 })];

        public bool IsSilent { get; set; }

        public void Dispose() => wend_core.AppsManager.Instance.Destroy();

        public override wend_core.HttpRequest CallAsync<T>(string method, pbs.IMessage args, Action<pbs.Response<T>> cb)
        {
            object data = IsSilent ? null : args switch
            {
                pbs.GetMailPageV2Args page => new pbs.GetMailPageV2Reply { Total = Letters.Count, Mails = [.. Letters.Skip((page.Page - 1) * page.PageNum).Take(page.PageNum)] },
                pbs.GetMailPageArgs page => new pbs.GetMailPageReply { Total = Letters.Count, Mails = [.. Letters.Take(page.PageNum)] },
                pbs.DelMailArgs gone => new pbs.DelMailReply { Removed = Letters.RemoveAll(letter => gone.Ids.Contains(letter.Id)) },
                _ => null,
            };
            cb(data is T answer ? new pbs.Response<T> { Data = answer } : new pbs.Response<T> { Code = 500, Error = method });
            return null;
        }
    }
}
