using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.UI;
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
        var post = new Post();
        wend_core.AppsManager.Instance.Init(post);
        try
        {
            hall.ShowMail();
            Wait();
            var window = hall.GetWindow<UIMobileMail>();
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
        finally
        {
            wend_core.AppsManager.Instance.Destroy();
        }
    }

    /// <summary>It moves each of the others a place on, also from one page to the next.</summary>
    [Fact]
    public void AllLettersCanStillBeReadWhenAnotherOneComesMeanwhile()
    {
        var post = new Post();
        wend_core.AppsManager.Instance.Init(post);
        try
        {
            hall.ShowMail();
            Wait();
            post.Letters.Insert(0, new pbs.MailData { Id = 46, Title = "News" });
            var window = hall.GetWindow<UIMobileMail>();
            for (var i = 0; i < 3; i++)
            {
                window.gridView.NormalizedPosition = default;
                Wait();
            }

            Assert.Equal(45, window.gridView.Count);
        }
        finally
        {
            wend_core.AppsManager.Instance.Destroy();
        }
    }

    [Fact]
    public void ALetterThatComesWhileTheyAreReadIsShownAtOnce()
    {
        var post = new Post();
        wend_core.AppsManager.Instance.Init(post);
        using var watch = MailBadge.Watch(static () => { });
        try
        {
            hall.ShowMail();
            Wait();
            post.Letters.Insert(0, new pbs.MailData { Id = 46, Title = pbs.MailText.WriteWords("A present") });
            post.FireObject(nameof(pbs.OnMailEvent), new pbs.OnMailEvent { MailEvent = pbs.MailEventType.ME_NewMail });
            Wait();
            List<UIMobileMailItem> shown = [];
            hall.GetWindow<UIMobileMail>().GameObject.GetComponentsInChildren(shown);
            Assert.Contains(shown, static letter => letter.title.Text == "A present");
        }
        finally
        {
            wend_core.AppsManager.Instance.Destroy();
        }
    }

    [Fact]
    public void WhoLooksAgainWhileTheServicesAreSilentIsToldSo()
    {
        var post = new Post();
        wend_core.AppsManager.Instance.Init(post);
        try
        {
            hall.ShowMail();
            Wait();
            var window = hall.GetWindow<UIMobileMail>();
            hall.Back(false);
            Wait();
            post.IsSilent = true;
            hall.ShowMail();
            Wait();
            Assert.Equal((0, true), (window.gridView.Count, window.emptyView.ActiveSelf));
        }
        finally
        {
            wend_core.AppsManager.Instance.Destroy();
        }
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

    /// <summary>Answers at once for the service that keeps the letters.</summary>
    private sealed class Post : wend_core.IHttpServiceInvoker
    {
        public List<pbs.MailData> Letters { get; } = [.. Enumerable.Range(1, 45).Select(static id => new pbs.MailData { Id = id, Title = "Hello" })];

        public bool IsSilent { get; set; }

        public override wend_core.HttpRequest CallAsync<T>(string method, pbs.IMessage args, Action<pbs.Response<T>> cb)
        {
            object data = IsSilent ? null : args switch
            {
                pbs.GetMailPageV2Args page => new pbs.GetMailPageV2Reply { Total = Letters.Count, Mails = [.. Letters.Skip((page.Page - 1) * page.PageNum).Take(page.PageNum)] },
                pbs.DelMailArgs gone => new pbs.DelMailReply { Removed = Letters.RemoveAll(letter => gone.Ids.Contains(letter.Id)) },
                _ => null,
            };
            cb(data is T answer ? new pbs.Response<T> { Data = answer } : new pbs.Response<T> { Code = 500, Error = method });
            return null;
        }
    }
}
