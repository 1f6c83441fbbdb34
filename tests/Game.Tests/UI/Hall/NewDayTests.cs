using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Threading;
using Brindlex.Table;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using pbs;
using PewterTools.Localization;
using purchase;
using wend_core;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Whatever is left open while a day or a season turns shows what it shows to whoever opens it then.</summary>
public sealed class NewDayTests : AccountGame
{
    private const int Hour = 3600;
    private const int Tower = 20001;

    /// <summary>From the end of a season, which is the same moment all over the world, to the server's midnight.</summary>
    private const int ToMidnight = 5 * Hour;

    private readonly ITextLookup textsBefore = Services.Text;
    private readonly ServerTimeManager timeBefore = ServerTimeManager.Instance;
    private readonly List<string> faults = [];
    private FrameClock clock;
    private string friend;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static TaskService Server => ServiceNetworkManager.Instance.Service;

    private static ActivityData Season => Save.TryGetActivity(ActivityType.EA_BattlePass, out _, out var season) ? season : null;

    /// <summary>Tries all pages that there are: whoever makes one need not think of midnight.</summary>
    /// <param name="sleeps">The device, from the evening to the morning.</param>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void APageThatIsLeftOpenOverMidnightIsAsWhenItIsOpenedThen(bool broad, bool sleeps)
    {
        Enter(broad);
        MakeFriends();
        var ofADay = PagesOfADay(broad ? [.. HallPages(), .. MenuPages()] : HallPages());
        Assert.True(ofADay.Count > 10, string.Join(", ", ofADay));
        foreach (var page in ofADay)
        {
            if (!sleeps)
            {
                UseUpTheDay(Save.nextDailyRefreshTime);
                Leave(page, "midnight", Save.nextDailyRefreshTime);
            }

            UseUpTheDay(Season.closeTime + ToMidnight);
            Leave(page, "the season's end", Season.closeTime, sleeps ? 12 * Hour : 0);
        }

        Assert.True(faults.Count == 0, string.Join("\n\n", faults));
    }

    /// <summary>By then he has been in the store, and its badge rests until there is something new.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void WhoSpendsMidnightInTheHallIsCalledToTheStoreAgain(bool broad, bool sleeps)
    {
        Enter(broad);
        if (broad)
        {
            UIMainMenu.instance.Open("Hall_Menu");
        }

        var store = RedDotManager.All.Single(static place => place.Path == RedDotManager.Path_Root_Shop);
        StepUntil(() => store.Entity?.GetHint().ActiveSelf == true, "the badge of the store");
        clock.GoTo(Save.nextDailyRefreshTime - 20);
        Wait(8);
        Hall.ShowShopPanel();
        Wait(2);
        Hall.CloseAll();
        Wait(1);
        Assert.False(store.Entity.GetHint().ActiveSelf);
        clock.GoTo(Save.nextDailyRefreshTime + (sleeps ? 8 * Hour : 0));
        StepUntil(() => store.Entity.GetHint().ActiveSelf, "the badge of the new day");
    }

    [Fact]
    public void WhoIsInTheTowerAtMidnightHasNewTicketsThen()
    {
        Enter(false);
        Enter(Tower);
        var cost = Fall();
        Assert.Equal("8/1", cost.Text);
        clock.GoTo(Save.nextDailyRefreshTime);
        StepUntil(() => cost.Text == "9/1", "the new tickets");
        InGameUIManager.instance.GetWindow<UIMobileGameOverEndless>().OnClickRestart();
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading && !InGameUIManager.instance.IsShowing<UIMobileGameOverEndless>(), "the next run");
        Assert.Equal("8/1", Fall().Text);

        static Label Fall()
        {
            Logic.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
            StepUntil(static () => InGameUIManager.instance.GetWindow<UIMobileGameOverEndless>() is { restartBtn.ActiveInHierarchy: true }, "the way on");
            return InGameUIManager.instance.GetWindow<UIMobileGameOverEndless>().restartBtn.GetComponentInChildren<RunCost>().cost;
        }
    }

    [Fact]
    public void WhatIsAskedBeforeASeasonEndsBuysNothingAfterIt()
    {
        Enter(false);
        clock.GoTo(Season.closeTime - 30);
        Wait(8);
        Ask<CallbackActivityBattlePass>(static reply => Server.ActivityBattlePassFillScoreAsync(new() { activityID = 3, fillToLevel = 2 }, reply));
        Hall.ShowMainBattlePass();
        Wait(2);
        var page = Hall.GetWindow<PortraitUIMobileMainBattlePassPanel>();
        page.cassetteBuyNode.GetComponentInChildren<Button>().Click();
        Assert.True(UIManager.Instance.confirmationDialog.IsPanelActive());
        clock.GoTo(Season.closeTime);
        StepUntil(() => page.levelLabel.Text == "1", "the new season");
        var diamonds = Save.diamond.Value;
        UIManager.Instance.confirmationDialog.OnYesButtonClicked();
        Wait(2);
        Assert.Equal((diamonds, "1"), (Save.diamond.Value, page.levelLabel.Text));
    }

    [Fact]
    public void ShelvesThatMidnightHasFilledAreNotFilledAgain()
    {
        Enter(false);
        clock.GoTo(Save.nextDailyRefreshTime - 30);
        Wait(8);
        Ask<CallbackBuyShopItem>(static reply => Server.BuyShopItemAsync(new() { shopID = 1, level = 1, shopItemID = 101 }, reply));
        Hall.ShowShopPanel();
        Wait(2);
        var shelves = new List<PortraitUIMobileShopCategory>();
        Hall.GetWindow<PortraitUIMobileShopPanel>().GameObject.GetComponentsInChildren(shelves);
        shelves[0].OnRefreshBtnClk();
        Assert.True(UIManager.Instance.confirmationDialog.IsPanelActive());
        clock.GoTo(Save.nextDailyRefreshTime);
        StepUntil(static () => Save.shopInfos[1].buyCount is not { Count: > 0 }, "the new day");
        Wait(2);
        UIManager.Instance.confirmationDialog.OnYesButtonClicked();
        Assert.Equal(Texts.Get("NoticeError_Shelves_Full"), UIManager.Instance.commonHint.hintText.Text);
    }

    /// <summary>They are paid for before his own files are read.</summary>
    [Fact]
    public void WhoseAccountYesterdaysTasksHaveRaisedIsToldAtHome()
    {
        Enter(false);
        var next = AccountLevelManager.Instance.GetItem(Save.accountLevel.Value.level + 1);
        Ask<Callback>(reply => Server.CheatAsync(new PlayerRequestCheat { command = $"accountExp {next.RequiredExp - Save.accountLevel.Value.exp - 1}" }, reply));
        PlatformManager.Instance.SignOut();
        clock.GoTo(Save.nextDailyRefreshTime);
        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        StepUntil(static () => Hall?.GetWindow<UIMobileAccountLevelUp>() is { window.isVisible: true }, "the news");
    }

    protected override void Leave()
    {
        GameBuild.IsKeyboard = false;
        Services.Text = textsBefore;
        ServerSession.Clock = TimeProvider.System;
        ServerTimeManager.Instance = timeBefore;
        base.Leave();
    }

    private void Enter(bool broad)
    {
        App.Headless(broad ? 1920 : 1080, broad ? 1080 : 1920);
        GameInput.Configure();
        GameComponents.Register();
        GameBuild.IsKeyboard = broad;
        Services.Text = new GameTextLookup();
        ServerSession.Clock = clock = new FrameClock();
        ServerTimeManager.Instance = new ServerTimeManager(clock);
        EnterHall(true);
        StepUntil(static () => Hall is { playerDataGeted: true }, "the account");
        StepUntilAnswered();
        Wait(2);
    }

    /// <summary>Who has come first asks the one who plays then.</summary>
    private void MakeFriends()
    {
        var first = AppsManager.Instance.Invoker;
        var invoker = new DefaultHttpServiceInvoker { URL = first.URL, AppId = first.AppId, UserId = friend = first.UserId, Token = first.Token };
        PlatformManager.Instance.SignOut();
        BuildVersionConfig.Instance.GenerateRandomAccountId();
        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        StepUntil(() => AppsManager.Instance.Invoker.UserId != friend && Scenes.Current == GameScene.Hall && Hall is { playerDataGeted: true }, "the account of the other");
        var (isAsked, isFriend) = (false, false);
        new FriendService(invoker).ApplyAddFriendAsync(AppsManager.Instance.Invoker.UserId, _ => isAsked = true);
        StepUntil(
            () =>
            {
                invoker.Update(0);
                return isAsked;
            },
            "the question");
        KMBFriendsManager.Instance.AnswerAddFriendAsync(friend, true, result => isFriend = result == FriendActionResult.Success);
        StepUntil(() => isFriend, "the friend");
        StepUntilAnswered();
    }

    /// <summary>They look otherwise on the next morning.</summary>
    private List<Page> PagesOfADay(List<Page> pages)
    {
        UseUpTheDay(Season.closeTime + ToMidnight);
        clock.GoTo(Season.closeTime - Hour);
        var evening = pages.ConvertAll(Look);
        clock.GoTo(Season.closeTime + ToMidnight + Hour);
        Renew();

        // The award for seven days ends after them.
        return [.. pages.Where((page, i) => evening[i] is { } before && Look(page) is { } now && before.Difference(now).Length > 0).OrderBy(static page => page.Name != nameof(Hall.ShowSevenDay))];
    }

    /// <summary>Opened some seconds before a moment, and looked at after it.</summary>
    /// <param name="sleep">Seconds that the device sleeps meanwhile.</param>
    private void Leave(Page page, string moment, long time, int sleep = 0)
    {
        clock.GoTo(time - 12);
        Wait(6);
        var open = Open(page);
        if (sleep > 0)
        {
            clock.GoTo(time + sleep);
        }

        // Some badges are counted every ten seconds.
        Wait(25);
        clock.IsHeld = true;
        Wait(1.2);
        var left = new SeenPage(open, true);
        if (left.Difference(Look(page)) is { Length: > 0 } difference)
        {
            faults.Add($"{page.Name}, {moment}:\n{difference}");
        }

        clock.IsHeld = false;
    }

    /// <summary>Frames are long while nobody is asked.</summary>
    private static void Wait(double seconds)
    {
        for (var end = GameTime.UnscaledNow + seconds; GameTime.UnscaledNow < end;)
        {
            if (Server.IsWaiting || AppsManager.Instance.Invoker?.IsWaiting == true)
            {
                StepWithClock();
            }
            else
            {
                App.Step(0.1f);
            }
        }
    }

    /// <summary>Takes whatever is given once a day, or a few times.</summary>
    private void UseUpTheDay(long midnight)
    {
        Away();
        foreach (var (i, hoursLeft) in ((double[])[11.5, 10.4, 9.3, 8.2, 7.1, 5.9]).Index())
        {
            clock.GoTo(midnight - (long)(hoursLeft * Hour));
            foreach (var shop in ShopCategoryManager.Instance.GetAllItem())
            {
                for (var place = 0; place < shop.ShopItem.Count; place++)
                {
                    var item = ShopItemManager.Instance.GetItem(shop.ShopItem[place]);
                    for (var count = 0; count < shop.MaxBuyCount[place] && hoursLeft > 11 && PriceManager.Instance.GetItem(item.Price).CurrencyType is CurrencyType.CurrencyTypeFree or CurrencyType.CurrencyTypeAd; count++)
                    {
                        Server.BuyShopItemAsync(new() { shopID = shop.ID, level = shop.Level, shopItemIndex = place, shopItemID = item.ID }, null, false);
                    }
                }
            }

            var run = (ulong)GameTime.Frame;
            Server.StartResearchAsync(new() { isWeapon = true }, null, false);
            Server.CompleteResearchAsync(new() { isWeapon = true, byAd = true }, null, false);
            Server.RapidMineUAVCollectAsync(new(), null, false);
            Server.AdRewardDailyAsync(new(), null, false);
            Server.GainADStaminaAsync(new(), null, false);
            Server.GainRegulationTimeStaminaAsync(new(), null, false);
            Server.BattleStartAsync(new() { battleID = run + 1, chapter = Tower, playerNum = 1 }, null, false);
            Server.BattleStartAsync(new() { battleID = run, chapter = Tower + i, playerNum = 1 }, null, false);
            Server.BattleEndStatsAsync(new() { battleID = run, chapter = Tower + i, passed = true, roundTime = 1 }, null, false);
            Server.SendFriendStaminaAsync(new() { friends = [friend] }, null, false);
            Server.ActivitySevenDayLoginAsync(new() { activityID = 2 }, null, false);
            Renew();
        }

        // Nothing is told over the pages.
        Server.MarkTipWatchedAsync(new() { newUnlockAssets = Save.newUnlockAssets }, null, false);
        Save.newGetShopGift?.ForEach(static gift => Server.MarkNewGiftWatchedAsync(new() { id = gift.id, pushTime = gift.pushTime }, null, false));
        Renew();
        Away();
    }

    private static void Renew()
    {
        var (isAsked, isTold) = (false, false);
        for (var giveUp = DateTime.UtcNow.AddMinutes(5); !isTold; StepWithClock())
        {
            Assert.True(DateTime.UtcNow < giveUp, "the account did not come");
            if (!isAsked)
            {
                // Who lives through days in seconds uses up his share of a busy server: it may answer after the request has run out.
                isAsked = true;
                Server.GetPlayerFullInfoAsync(new(), (_, info) =>
                {
                    isAsked = false;
                    if (info != null)
                    {
                        Save.CopyPlayerFullInfoToSaveData(info);
                        isTold = true;
                    }
                }, false);
            }
        }

        StepUntilAnswered();
    }

    /// <summary>Frames that run ahead of the clock would lose the server before it has answered.</summary>
    private static void StepWithClock()
    {
        App.Step(0.001f);
        Thread.Sleep(1);
    }

    private static SeenPage Look(Page page) => Open(page) is { } shown ? new SeenPage(shown, true) : null;

    /// <returns>None when there is nothing to open now.</returns>
    private static GameObject Open(Page page)
    {
        // One of the two may be the page itself.
        foreach (var elsewhere in (Action[])[Hall.ShowLab, Hall.ShowLevelMap])
        {
            Away();
            if (!GameBuild.IsKeyboard)
            {
                elsewhere();
                Wait(0.2);
            }

            var before = Shown();
            page.Open();
            Wait(1);
            StepUntilAnswered();
            Wait(1);
            if (Shown() is { } shown && (shown != before || (GameBuild.IsKeyboard && !UIMainMenu.instance.Find<UIMainMenuPage>().window.isVisible)))
            {
                return shown;
            }
        }

        return null;
    }

    private static GameObject Shown() => PortailtHallUIManager.currentWindow.Value?.GameObject ?? UIMainMenu.instance?.GameObject;

    private static void Away()
    {
        UIManager.Instance.confirmationDialog.window.Hide();
        for (var i = 0; i < 9 && Hall.SubPageCount > 0; i++)
        {
            Hall.Back(false);
            Wait(0.2);
        }

        for (var i = 0; i < 9 && GameBuild.IsKeyboard && !UIMainMenu.instance.Find<UIMainMenuPage>().window.isVisible; i++)
        {
            UIMainMenu.instance.Back();
            Wait(0.2);
        }
    }

    /// <summary>But for those that show once what was just gained or chosen.</summary>
    private static List<Page> HallPages()
    {
        var entries = typeof(PortailtHallUIManager).GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            .Where(static entry => entry.Name.StartsWith("Show", StringComparison.Ordinal) && entry.Name != nameof(Hall.Show) && !entry.IsPrivate && entry.ReturnType == typeof(void)
                && !Array.Exists(entry.GetParameters(), static parameter => parameter.ParameterType != typeof(string) && parameter.ParameterType.IsAssignableTo(typeof(IEnumerable))));
        return [.. entries.SelectMany(static entry =>
        {
            var parameters = entry.GetParameters();
            return Enumerable.Range(0, parameters.Select(static parameter => Samples(parameter).Length).Append(1).Max()).Select(i =>
                new Page(i == 0 ? entry.Name : $"{entry.Name} {i}", () => entry.Invoke(Hall, Array.ConvertAll(parameters, parameter => Samples(parameter) is var some ? some[i % some.Length] : null))));
        })];
    }

    /// <summary>The broad menu lies below the hall's windows.</summary>
    private static List<Page> MenuPages()
    {
        var files = Directory.GetFiles(Path.Combine(((FolderResources)Resources.Source).Root, "UI/Landscape"), "*.bytes").Select(Path.GetFileNameWithoutExtension);
        return [.. files.Where(static name => Templates.Load("Landscape/" + name)?.GetComponent<MenuPage>() != null).Select(static name => new Page(name, () => UIMainMenu.instance.Open(name)))];
    }

    /// <summary>What a page may be opened with. Those of several kinds are tried in turn.</summary>
    private static object[] Samples(ParameterInfo parameter) => parameter switch
    {
        { HasDefaultValue: true } => [parameter.DefaultValue],
        { Name: "defaultShow" } => [0, 1, 2],
        { Name: "vipCardId" } => [1, 2, 3],
        _ when parameter.ParameterType == typeof(bool) => [false, true],
        _ => [Sample(parameter.ParameterType)],
    };

    private static object Sample(Type type)
    {
        object[] all =
        [
            1, 1L, "words",
            Save.voidArtifactInBag.Values.First(),
            Save.heroModInSlot.Values.SelectMany(static worn => worn.Values).First(),
            UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).First(),
            AssetDatabase.Instance.GetAllWeapon(false).Find(static weapon => weapon.IsRootAsset),
            AssetDatabase.Instance.GetAllWeapon(false).Find(static weapon => weapon.IsRootAsset).data,
            AssetDatabase.Instance.objects.Values.First(static asset => asset.data is BombModData).data,
            BrandDatabase.Instance.objects.Values.First(),
            ItemManager.Instance.GetAllItem()[0],
            ShopItemManager.Instance.GetItem(101),
            new ShopGiftData { id = 2, pushTime = 1, endTime = Save.nextDailyRefreshTime + 600 },
            new Planet(1),
            TowerSlotData.All()[^1],
            new FriendSimpleData(new FriendQueryData { id = "1004", nickname = "Pip" }),
            Hall.GameObject,
        ];
        return type.IsSubclassOf(typeof(Delegate)) || type.IsSubclassOf(typeof(Component)) ? null : Array.Find(all, type.IsInstanceOfType) ?? Activator.CreateInstance(type);
    }

    private sealed record Page(string Name, Action Open);

    /// <summary>Of the server and the device: it goes by frames.</summary>
    private sealed class FrameClock : TimeProvider
    {
        private DateTimeOffset start = new(2026, 7, 1, 10, 0, 0, TimeSpan.Zero);
        private double heldAt = -1;

        public bool IsHeld
        {
            set
            {
                if (!value)
                {
                    start -= TimeSpan.FromSeconds(GameTime.UnscaledNow - heldAt);
                }

                heldAt = value ? GameTime.UnscaledNow : -1;
            }
        }

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("server", TimeSpan.FromSeconds(-ToMidnight), null, null);

        public override long GetTimestamp() => TimeSpan.FromSeconds(heldAt < 0 ? GameTime.UnscaledNow : heldAt).Ticks;

        public override DateTimeOffset GetUtcNow() => start + TimeSpan.FromTicks(GetTimestamp());

        /// <summary>The device's stopwatch stands still meanwhile.</summary>
        public void GoTo(long seconds) => start += DateTimeOffset.FromUnixTimeSeconds(seconds) - GetUtcNow();
    }
}
