/*
 * Drives the UI manager in an app without a window and checks what the player sees and what the
 * keys do: loading screens, queued loads, dialogs, the back key, hints, news and the server
 * notice. The constructor sets up the app and its content and takes UIManager.Instance; xUnit
 * creates a new object of the class for each test case, so this setup precedes every one. A test
 * then calls the manager or one of its panels, lets time pass through App.Step or the Step helper,
 * and reads panel state or UIEvents. Much of the state sits in singletons and static members,
 * which is why some tests put values back in a finally block.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Quillon.General.UI;
using Xunit;

namespace Brindlex.Tests;

public sealed class UIManagerTests
{
    private readonly UIManager manager;

    /// <summary>
    /// Components are registered and content is loaded before UIManager.Instance is read, so the
    /// manager is taken in an app that is ready for it. The game mode lives in a singleton and
    /// could still hold the value of an earlier test, so it is set here. The closing frame lets
    /// what was just created start before a test looks at it.
    /// </summary>
    public UIManagerTests()
    {
        App.Headless(1080, 1920);
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.SinglePlayer;
        manager = UIManager.Instance;
        App.Step();
    }

    [Fact]
    public void LoadingActionRunsOnceAndTheLatestCounts()
    {
        var ran = new List<string>();
        manager.ShowNormalLoading(true, () => ran.Add("first"));
        manager.ShowLevelLoading(true, 1, () => ran.Add("second"));
        // Showing a loading screen must not run its action inside the call; the action waits for a
        // later frame.
        Assert.Empty(ran);
        Step(1);
        Assert.Equal(["second"], ran);
        manager.ShowNormalLoading(true, () => ran.Add("dropped"));
        // Hiding the screen before a frame has passed also discards the waiting action, so
        // "dropped" must not turn up in the list.
        manager.ShowNormalLoading(false, null);
        Step(1);
        Assert.Equal(["second"], ran);
    }

    /// <summary>A press is heard at the beginning of a frame, which is drawn at its end.</summary>
    [Fact]
    public void WhatAPressLoadsWaitsUntilTheLoadingScreenIsSeen()
    {
        var ran = false;
        // The request has to come from within the frame, at the input stage, because a call made
        // between two frames would not show whether the action runs too early in the same frame.
        App.On(Stage.Input, Press);
        App.Step();
        // The handler is taken off again, otherwise the second frame would ask for the loading
        // screen anew and the test could not tell which request ran.
        App.Off(Stage.Input, Press);
        Assert.False(ran);
        App.Step();
        Assert.True(ran);

        void Press() => manager.ShowNormalLoading(true, () => ran = true);
    }

    [Fact]
    public void BackKeyIsSwallowedWhileLoadingAndAskedAboutOtherwise()
    {
        manager.ShowNormalLoading(true, null);
        // While the loading screen is up the key has no effect. Once it is hidden, the first press
        // opens the confirmation dialog and the second closes it.
        manager.OnSystemBackBtnClick();
        Assert.False(manager.confirmationDialog.IsPanelActive());
        manager.ShowNormalLoading(false, null);
        manager.OnSystemBackBtnClick();
        Assert.True(manager.confirmationDialog.IsPanelActive());
        manager.OnSystemBackBtnClick();
        Assert.False(manager.confirmationDialog.IsPanelActive());

        // The way into the lessons is skipped by it.
        UICutSceneTitlePanel.Create();
        manager.OnSystemBackBtnClick();
        Step(1);
        Assert.Equal((true, false), (UICutSceneTitlePanel.Instance.skip.IsIn, manager.confirmationDialog.IsPanelActive()));
        // The title panel is reached through static members, so it is removed here instead of
        // being left standing for whatever runs next.
        GameObject.Destroy(UICutSceneTitlePanel.Root);
    }

    /// <summary>The last world is mended, and the run has brought more than there is room for.</summary>
    [Fact]
    public void AFullBagIsNotToldOfInTheMiddleOfTheEnd()
    {
        manager.EnableShow = false;
        // The full bag is reported while showing is disabled. The five seconds that follow prove
        // that the message is held back, and the two seconds after enabling prove that it was
        // postponed and not lost.
        PlayerSaveData.Current.SaveAllItemValue(new purchase.AllItemValue { haveFullItem = true });
        Step(5);
        Assert.False(manager.confirmationDialog.IsPanelActive());
        manager.EnableShow = true;
        Step(2);
        Assert.True(manager.confirmationDialog.IsPanelActive());
    }

    [Fact]
    public void TheBackKeyClosesWhatOnlyTellsSomethingAndAnswersNothingElse()
    {
        var (dialog, done) = (manager.confirmationDialog, false);
        // With both callbacks null there is nothing to answer, so the back key may close the
        // dialog. The second dialog has a callback: the key must neither close it nor call it,
        // hence the expected pair (true, false).
        dialog.ShowDialog(null, "", "The bag is full.", null, null);
        manager.OnSystemBackBtnClick();
        Assert.False(dialog.IsPanelActive());
        dialog.ShowDialog(null, "", "Your time is over.", _ => done = true, null);
        manager.OnSystemBackBtnClick();
        Assert.Equal((true, false), (dialog.IsPanelActive(), done));
    }

    /// <summary>With the ring of sentences open one can still go to a machine.</summary>
    [Theory]
    [InlineData("Message_Panel", "Relic_Menu")]
    [InlineData("Relic_Menu", "Message_Panel")]
    public void OfTwoPanelsTheBackKeyClosesTheUpperOne(string lower, string upper)
    {
        // Array.ConvertAll shows both panels at once and in order, so the second lies on top
        // before the key is pressed; a lazy Select would show them only when enumerated. The two
        // data rows swap the names, which proves that the order of showing decides and not the
        // kind of panel.
        var panels = Array.ConvertAll([lower, upper], path => manager.ShowPanel<UIPanelBase>(path, 0, PanelMutexLevel.PanelMutexNone).GameObject);
        manager.OnSystemBackBtnClick();
        Assert.Equal([true, false], panels.Select(static panel => panel.ActiveSelf));
        manager.OnSystemBackBtnClick();
        Assert.False(panels[0].ActiveSelf);
    }

    [Fact]
    public void WhatWasAskedBeforeNeitherClosesTheNextQuestionNorHoldsTheKeys()
    {
        var dialog = manager.confirmationDialog;
        var asks = new GameObject("asks").AddComponent<UIWindow>();
        asks.Show();
        // The first question is given the window "asks" as its object and suggests "no". The next
        // question has no such object, so neither that link nor the suggestion may carry over to
        // it.
        dialog.ShowDialog(asks.GameObject, "", "Lose it?", null, static _ => { }, false, false);
        dialog.SetDialogType(true);
        dialog.ShowDialog(null, "", "The line is gone.", null, null);
        Assert.Equal(dialog.yesButton.GameObject, UIEvents.Selected);
        // Hiding the old window and reporting a reconnect are both events that could close the
        // earlier question; the dialog now shows another one and has to stay.
        asks.Hide();
        dialog.OnTutorialReconnect();
        Assert.True(dialog.IsPanelActive());
    }

    /// <summary>A friend may call while the player reads that others wait for him.</summary>
    [Fact]
    public void KeysAnswerTheQuestionThatLiesAboveAndThenTheOther()
    {
        var (dialog, lost) = (manager.confirmationDialog, manager.disconnectPanel);
        lost.Show(PanelState.OutGameReconnect, true);
        lost.EnableAction();
        // The dialog is opened after the disconnect panel, yet the keys must stay with the
        // reconnect button, so the later opening does not decide who lies above. When the panel
        // closes, the selection passes to the dialog without a new call to it.
        dialog.ShowDialog(null, "", "Come along?", null, static _ => { });
        App.Step();
        Assert.Equal(lost.reconnectAction.GameObject, UIEvents.Selected);
        lost.Close();
        App.Step();
        Assert.Equal(dialog.yesButton.GameObject, UIEvents.Selected);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void KeysBeginOnTheAnswerThatAQuestionSuggests(bool yes)
    {
        var dialog = manager.confirmationDialog;
        // The sixth argument names the suggested answer: true selects the yes button, false the no
        // button, in the same call and without waiting for a frame.
        dialog.ShowDialog(null, "", "Hire Moth for 500 diamonds?", null, static _ => { }, yes, false);
        Assert.Equal((yes ? dialog.yesButton : dialog.noButton).GameObject, UIEvents.Selected);
    }

    [Fact]
    public void LoadsFinishInOrderEvenWhenOneFails()
    {
        Templates.Register("slow", static () => new GameObject("slow"));
        var done = new List<int>();
        // The first callback throws on purpose. The tasks behind it must still finish in the order
        // they were added, giving 2 and then 3, and the queue must end empty enough that no
        // loading screen is wanted.
        manager.AddLoadingTask(Templates.LoadAsync("slow"), () => throw new InvalidOperationException("on purpose"));
        manager.AddLoadingTask(Templates.LoadAsync("slow"), () => done.Add(2));
        manager.AddLoadingTask(Templates.LoadAsync("slow"), () => done.Add(3));
        Step(1);
        Assert.Equal([2, 3], done);
        Assert.False(manager.NowFrameShouldShowLoading);
    }

    [Fact]
    public void WhatAHintLiesOverCanBeTouched()
    {
        manager.commonHint.ShowHint("Pot mortar comes along");
        // The pointer is placed 290 pixels from the middle of the screen's height. The hint must
        // be showing while no widget is reported under the pointer, otherwise it would catch
        // touches meant for what lies beneath.
        Input.SetMouse(new(App.Width / 2f, App.Height / 2f - 290));
        Step(0.3f);
        Assert.True(manager.commonHint.GameObject.ActiveSelf);
        Assert.False(UIEvents.IsOverWidget);
    }

    [Fact]
    public void WhatGoesByItselfStaysUntilItHasBeenRead()
    {
        var (hint, news) = (manager.commonHint, manager.achievementHint);
        hint.ShowHint(Texts.Get("Rescue_Fallen"));
        news.Tell("icons/crown", "Pest control", "Break 50 gnawers, 50 spitters, 25 rammers and 25 fusebugs.");
        // The time on screen depends on the length of the text: both long messages outlast four
        // seconds and are gone after eight, while the single word "Saved" is gone after two.
        Step(4);
        Assert.True(hint.GameObject.ActiveSelf && news.achievementBGAni.ActiveSelf);
        Step(4);
        Assert.False(hint.GameObject.ActiveSelf || news.achievementBGAni.ActiveSelf);
        hint.ShowHint("Saved");
        Step(2);
        Assert.False(hint.GameObject.ActiveSelf);
    }

    [Fact]
    public void WhoWaitsOnlyForHisFriendsReadsSoInPlaceOfTips()
    {
        Battle.Current = new Battle();
        (BattleData.Instance.battleMode, BattleData.playCount) = (BattleMode.E_ONLINE, 2);
        var (session, told) = (GameManager.Instance, manager.loadingScreen.loadingLabel);
        try
        {
            manager.ShowNormalLoading(true, null);
            Step(5);
            // Five seconds of loading do not bring up the waiting text as long as the player's own
            // data has not been sent.
            Assert.Null(told.Key);

            // From here the player waits for the others alone. The text is still missing after
            // about two seconds and present after about four, so the delay counts from this moment
            // and not from the start of loading.
            session.isSendPrePlayerData = true;
            Step(2);
            Assert.Null(told.Key);
            Step(2);
            Assert.Equal("Battle_WaitForOthers", told.Key);
        }
        finally
        {
            // The session and the current battle outlive this test, so both are reset even when an
            // assertion fails.
            session.isSendPrePlayerData = false;
            manager.ShowNormalLoading(false, null);
            Battle.Current = null;
        }
    }

    /// <summary>Some deeds are done by leaving a floor.</summary>
    [Fact]
    public void NewsOfDeedsWaitsForTheEndOfTheLoadingScreen()
    {
        var news = manager.achievementHint;
        news.Tell("icons/mirror", "Clean sheet", "Leave the first floor without losing life.");
        Step(0.5f);
        manager.ShowNormalLoading(true, null);
        // Eight seconds is long enough for a longer message to vanish in
        // WhatGoesByItselfStaysUntilItHasBeenRead. That this one still shows three seconds after
        // loading ends proves that the time behind the loading screen is not counted.
        Step(8);
        manager.ShowNormalLoading(false, null);
        Step(3);
        Assert.True(news.achievementBGAni.ActiveSelf);
    }

    [Fact]
    public void OnlyALongWaitIsSeen()
    {
        // What lies beneath a wait cannot be pressed from the first moment on.
        var panel = manager.loadingPanel;
        Input.SetMouse(new(App.Width / 2f, App.Height / 2f));
        // A bare request stays unfinished, so the wait lasts until ClearLoadingTask. After 0.3
        // seconds no image is found but the pointer is already blocked; after about 0.8 seconds
        // the animation shows.
        manager.AddLoadingTask(new TemplateRequest(), null);
        Step(0.3f);
        Assert.Equal((null, true), (panel.GameObject.GetComponentInChildren<Image>(), UIEvents.IsOverWidget));
        Step(0.5f);
        Assert.True(panel.aniObj.ActiveSelf);
        manager.ClearLoadingTask();
        Assert.False(panel.GameObject.ActiveSelf);

        manager.commonTip.ShowTip();
        Step(0.2f);
        // The tip follows the same rule by other means: it is fully transparent at first, yet
        // already stops touches.
        Assert.Equal((0f, true), (manager.commonTip.look.Alpha, UIEvents.IsOverWidget));
        manager.commonTip.Hide();
        Step(0.2f);
        Assert.False(UIEvents.IsOverWidget);
    }

    [Fact]
    public void LastMarkStandsForTheLastFloor()
    {
        var marks = manager.loadingScreen.episodeMark;
        ChapterDataManager.Instance.GetCurrentChapterByEnter = 1;
        var floors = ChapterDataManager.Instance.GetEpisodeCount(1);
        manager.ShowLevelLoading(true, floors, null);
        Assert.Equal(floors, marks.Count(static mark => mark.GameObject.ActiveSelf));
        // The last mark of the array stands for the last floor, whatever the number of floors, and
        // the marks in use must match that number. On floor 1 the player's mark has to sit on
        // marks[0]; Single fails if a second mark still carries it from the call before.
        Assert.True(marks[^1].playerMark.ActiveSelf);
        manager.ShowLevelLoading(true, 1, null);
        Assert.Equal(marks[0], marks.Single(static mark => mark.GameObject.ActiveSelf && mark.playerMark.ActiveSelf));
    }

    /// <summary>Also when they set out from the hall, where another agent has walked.</summary>
    [Fact]
    public void OfSeveralAtOneDeviceTheFirstIsSeenOnTheWayToTheFirstFloor()
    {
        using var hall = new BattleScreens();
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        preset.LocalHeroIndexs = [1, 2];
        try
        {
            // The manager is asked for again because the hall was built after the constructor
            // stored its own reference. With heroes 1 and 2 at the device, the avatar of hero 1 is
            // expected.
            UIManager.Instance.ShowLevelLoading(true, 1, null);
            Assert.Equal(TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[1]), UIManager.Instance.loadingScreen.episodeMark[0].playerAvatar.Sprite);
        }
        finally
        {
            preset.LocalHeroIndexs = [];
        }
    }

    /// <summary>A long text is scrolled; its heading and the way out stay on the glass.</summary>
    [Theory]
    [InlineData(1080, 1920, false)]
    [InlineData(1920, 1080, true)]
    public void NewsOfAnyLengthCanBeClosed(int width, int height, bool broad)
    {
        try
        {
            App.Headless(width, height);
            GameBuild.IsKeyboard = broad;
            var notice = UIManager.Instance.notice;
            // Eighty lines are far more than fit, so the text has to scroll while the controls
            // stay in place.
            notice.GetNoticeInfoSuccessCallback(new() { data = [new() { content = new() { show_title = "News", show_msg = string.Join('\n', Enumerable.Repeat("The servers sleep tonight.", 80)) } }] });
            notice.window.Show();
            Step(1);
            var parts = new List<Selectable>();
            notice.GameObject.GetComponentsInChildren(parts);
            foreach (var part in parts.Select(static button => button.GameObject).Append(notice.title.GameObject))
            {
                var area = AreaOf(part);
                // A rectangle equals its intersection with another only if it lies wholly inside
                // it, so a button that sticks out by any amount fails and is named in the message.
                Assert.True(area == area.Intersect(AreaOf(notice.GameObject)), $"{part.Name}: {area}");
            }
        }
        finally
        {
            GameBuild.IsKeyboard = false;
        }

        static Rect AreaOf(GameObject part) => part.GetComponent<UIRect>().Rect.Transform(part.Transform.WorldMatrix);
    }

    /// <summary>Whoever runs the server may have mistyped a word.</summary>
    [Fact]
    public void ANoticeThatSaysNothingDoesNotLieOverTheTitle()
    {
        // One entry for each way of saying nothing: a null entry, one without content, content
        // without texts, and a title made of a blank. A message without a title is enough to count
        // as a notice.
        manager.notice.GetNoticeInfoSuccessCallback(new() { data = [null, new(), new() { content = new() }, new() { content = new() { show_title = " " } }] });
        Assert.False(manager.notice.HasInfo);
        manager.notice.GetNoticeInfoSuccessCallback(new() { data = [new() { content = new() { show_msg = "We play at eight." } }] });
        Assert.True(manager.notice.HasInfo);
        manager.notice.GetNoticeInfoFailureCallback();
    }

    [Fact]
    public void WhateverDoesNotWorkAmongFriendsIsSaid()
    {
        // The loop takes the results from the enum itself, so a newly added failure without a text
        // makes this test fail. The hint is hidden first, since one left from the previous result
        // would pass for an answer.
        foreach (var result in Enum.GetValues<FriendActionResult>())
        {
            manager.commonHint.Hide();
            FriendTexts.Answer(result);
            Assert.Equal(result != FriendActionResult.Success, manager.commonHint.GameObject.ActiveSelf);
        }
    }

    /// <summary>
    /// Lets time pass in frames of 0.1 seconds, since one long frame would skip what happens in
    /// between. Step(0.5f) gives about five frames; repeated subtraction rounds, so a span can come
    /// out a frame longer, and checks should not hang on a single frame.
    /// </summary>
    private static void Step(float seconds)
    {
        for (; seconds > 0; seconds -= 0.1f)
        {
            App.Step(0.1f);
        }
    }
}
