using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Logic.Tests.Support;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Windows and pages of the hall, above and behind one another.</summary>
public sealed class HallWindowStackTests : OpenHall
{
    [Fact]
    public void SubPagesLieOverTheMapAndGoOneByOne()
    {
        Assert.IsType<PortrailUIMobileLevelMapPage>(hall.MainPage.GetComponent<UIWindowBase>());
        hall.ShowSetting();
        Wait();
        hall.ShowSettingRenameUI();
        Wait();
        Assert.Equal(2, hall.SubPageCount);

        // He writes at once, though his mouse has opened the page, and leaves his line first.
        var line = hall.GetWindow<UIMobileRename>().GameObject.GetComponentInChildren<InputField>();
        Input.Type("Moth");
        Wait();
        Assert.Equal(("Moth", true), (line.Text, line.IsEditing));
        UIManager.Instance.OnSystemBackBtnClick();
        Assert.Equal((false, 2), (line.IsEditing, hall.SubPageCount));

        UIManager.Instance.OnSystemBackBtnClick();
        var settings = hall.GetWindow<PortraitUIMobileSetting>();
        Assert.True(settings.window.isVisible);
        Assert.Equal([false, false, true], settings.resolution.Select(static size => size.IsOn));
        UIManager.Instance.OnSystemBackBtnClick();
        Assert.Equal((0, hall.MainPage), (hall.SubPageCount, PortailtHallUIManager.currentWindow.Value));
        Assert.False(UIManager.Instance.confirmationDialog.IsPanelActive());

        UIManager.Instance.OnSystemBackBtnClick();
        Assert.True(UIManager.Instance.confirmationDialog.IsPanelActive());
    }

    /// <summary>The chance to double it does not come again.</summary>
    [Fact]
    public void WhoPressesTwiceOnTheLastChestOfADayDoesNotCloseIt()
    {
        hall.ShowDailyAwardDoublePanel(new() { [GameConfig.Item_Material_Diamond_ID] = 20 }, 1, 4);
        Wait(30);
        var award = hall.GetWindow<UIMobileAwardCongratulationsDouble>();
        var way = award.GameObject.GetComponentInChildren<AfterALook>(true).GetComponentInParent<Button>().GameObject;
        Click(way);
        Assert.True(award.window.isVisible);
        Wait(30);
        Click(way);
        Assert.False(award.window.isVisible);
    }

    /// <summary>The lab is still on its way when the map is chosen.</summary>
    [Fact]
    public void TheRaisedTabIsThatOfTheSeenPageHoweverFastTheyAreChosen()
    {
        PlayerSaveData.Current.unlockFunctions = [(int)UnlockFunction.UFResearch];
        hall.ShowLab();
        hall.ShowLevelMap();
        Wait();
        Assert.IsType<PortrailUIMobileLab>(hall.MainPage.GetComponent<UIWindowBase>());
        Assert.True(hall.GetWindow<PortraitUIMobileMainBottomBar>().labPageBtn.raised.ActiveSelf);
    }

    [Fact]
    public void WhoWritesMoreThanTheLineHoldsSeesItsEndAndThenItsBeginning()
    {
        hall.ShowSettingRenameUI();
        Wait();
        var line = hall.GetWindow<UIMobileRename>().GameObject.GetComponentInChildren<InputField>();
        var place = line.Label.GetComponent<UIRect>();
        Input.Type(new string('W', 60));
        Wait();
        Assert.Equal(place.Rect.Size.X, place.Position.X + line.Label.MeasureText(line.Text), 1f);
        line.StopEditing();
        Assert.Equal(0, place.Position.X);
    }

    /// <summary>It covers the hall and has no button.</summary>
    [Fact]
    public void ACheerGoesByItselfAlsoWhileAQuestionLiesOverIt()
    {
        hall.ShowCommonCongratulationHint(null);
        Wait();
        Assert.Equal(1, hall.SubPageCount);
        var question = UIManager.Instance.confirmationDialog;
        question.ShowDialog(null, "", "", null, null);
        Wait(200);
        Assert.Equal((0, true), (hall.SubPageCount, question.IsPanelActive()));
    }

    /// <summary>Also when it comes up between two frames, as offers do.</summary>
    [Fact]
    public void AWindowIsNoPartOfThePictureBehindIt()
    {
        hall.ShowSetting();
        Wait();
        hall.Back(false);
        Camera.Main = new GameObject("view").AddComponent<Camera>();
        var seen = Camera.Main.GameObject.AddComponent<SeenWhileBlurred>();
        var blur = Camera.Main.GameObject.AddComponent<UIGaussianBlurManager>();
        blur.Enabled = false;
        seen.Window = hall.GetWindow<PortraitUIMobileSetting>();
        hall.ShowSetting();
        Wait();
        Assert.Equal([0], seen.Alphas);
        Assert.Equal((1, false), (seen.Window.GetComponent<UIGroup>().Alpha, blur.Enabled));
    }

    /// <summary>The lower one has no picture then.</summary>
    [Fact]
    public void OfTwoWindowsThatComeTogetherNoneIsBlank()
    {
        Camera.Main = new GameObject("view").AddComponent<Camera>();
        Camera.Main.GameObject.AddComponent<UIGaussianBlurManager>();
        Action[] both = [hall.ShowSetting, hall.ShowSettingRenameUI];
        foreach (var show in both)
        {
            show();
            Wait();
            hall.Back(false);
        }

        Array.ForEach(both, static show => show());
        Wait();
        Assert.Equal(2, hall.SubPageCount);
        Assert.All([hall.GetWindow<PortraitUIMobileSetting>().window, hall.GetWindow<UIMobileRename>().window], static window =>
            Assert.True(window.BlurBgImg.rImg is { Texture: not null } or { Color.A: 0 }));
    }

    /// <summary>Full screen is chosen in such a window.</summary>
    [Fact]
    public void ThePictureBehindAWindowIsNotDrawnOutOverAnotherShape()
    {
        Camera.Main = new GameObject("view").AddComponent<Camera>();
        Camera.Main.GameObject.AddComponent<UIGaussianBlurManager>();
        hall.ShowSetting();
        Wait();
        var picture = hall.GetWindow<PortraitUIMobileSetting>().window.BlurBgImg.rImg;
        Assert.Equal(1, picture.Color.A);
        var (width, height) = (App.Width, App.Height);
        App.Resize(1920, 1080);
        App.Resize(width, height);
        Assert.Equal(0, picture.Color.A);
    }

    [Fact]
    public void AnOpenWindowFitsTheScreenWhenItIsFullNoLonger()
    {
        hall.ShowSetting();
        Wait();
        var size = hall.GetWindow<PortraitUIMobileSetting>().Transform;
        App.Resize(1920, 1080);
        Assert.True(size.LocalScale.X > 1);
        App.Resize(1080, 1920);
        Assert.Equal(Vector2.One, size.LocalScale);
    }

    [Fact]
    public void AnOpenWindowComesUpAgainInsteadOfLyingThereTwice()
    {
        hall.ShowSetting();
        Wait();
        hall.ShowSettingRenameUI();
        Wait();
        hall.ShowSetting();
        Wait();
        Assert.Equal(1, hall.SubPageCount);
        Assert.True(hall.GetWindow<PortraitUIMobileSetting>().window.isVisible);
    }

    /// <summary>A newer server offers what this game does not know.</summary>
    [Fact]
    public void AWindowThatCannotBeFilledGoesAwayAndWhatWaitedForItComes()
    {
        hall.ShowSetting();
        Wait();
        var settings = PortailtHallUIManager.currentWindow.Value;
        for (var i = 0; i < 2; i++)
        {
            using var errors = new HeardErrors();
            hall.ShowShopGiftPanel(new() { id = 999 });
            Wait();
            Assert.Equal((true, 1, settings.GameObject), (errors.Any, hall.SubPageCount, InputLimits.Keys));
            Assert.False(hall.GetWindow<PortraitUIMobileShopGiftPanel>().Transform.GetChild(0).GameObject.ActiveSelf);
        }

        // So does a page beneath the window on top.
        var map = hall.MainPage;
        PlayerSaveData.Current.unlockFunctions = [(int)UnlockFunction.UFResearch];
        hall.CreateWindowSync<PortrailUIMobileLab>("MP_Lab_Page", true).window.OnShow += static () => throw new InvalidOperationException();
        hall.ShowLab();
        Assert.Equal((map, true, settings), (hall.MainPage, map.isVisible, PortailtHallUIManager.currentWindow.Value));

        hall.Back(false);
        (PlayerSaveData.Current.newUnlockHeros, PlayerSaveData.Current.newUnlockFunctions) = ([99], [(int)UnlockFunction.UFShop]);
        hall.TellNews();
        Wait(12);
        Assert.IsType<PortraitUIMobileNewFunctionPanel>(PortailtHallUIManager.currentWindow.Value.GetComponent<UIWindowBase>());
    }

    /// <summary>Who taps then means what lay there, or the clip. A moment later he has seen it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATapDoesNotCloseWhatHasJustComeUpByItself(bool isAfterClip)
    {
        if (isAfterClip)
        {
            UIManager.Instance.advertBreak.Play(() => hall.ShowRapidAFKDoublePanel([], 1));
            Wait(60 * UIManager.Instance.advertBreak.seconds);
        }
        else
        {
            hall.ShowAccountLevelUp(1, 4, null);
        }

        Wait();
        var window = PortailtHallUIManager.currentWindow.Value;
        Assert.Equal(1, hall.SubPageCount);
        TapBeside();
        Assert.True(window.isVisible);
        Wait(60);
        TapBeside();
        Assert.False(window.isVisible);

        static void TapBeside()
        {
            Input.SetMouse(new Vector2(20, 1900));
            Input.SetMouseButton(0, true);
            Wait();
            Input.SetMouseButton(0, false);
            Wait();
        }
    }

    [Fact]
    public void AWindowAskedForTwiceIsMadeOnce()
    {
        PortraitUIMobileSetting first = null, second = null;
        hall.CheckOutPrefab<PortraitUIMobileSetting>("MP_Setting", window => first = window, null);
        hall.CheckOutPrefab<PortraitUIMobileSetting>("MP_Setting", window => second = window, null);
        Wait();
        Assert.NotNull(first);
        Assert.Same(first, second);
    }

    [Fact]
    public void AWindowOfAScriptDoesWhatTheScriptSays()
    {
        using var lua = new NLua.Lua();
        XLuaUtil.Open(lua);
        hall.CreateWindowAsync<UIWindowBase>("Script_Page", true, window => lua["panel"] = window.GameObject, null);
        Wait();
        lua.DoString("""
            told = ""
            local page = XLuaUtil.GetComponent(panel, "UILuaWindowBase")
            page:SetLuaFunctions(function() told = told .. "shown " end, function() told = told .. "hidden " end, function() error("broken") end)
            page.window:OnBtnShow()
            """);
        Wait();
        Assert.Equal(("shown ", 1), (lua["told"], hall.SubPageCount));
        using (var errors = new HeardErrors())
        {
            hall.GetWindow<UILuaWindowBase>().OnWindowRefresh();
            Assert.Contains("broken", errors.ToString());
        }

        hall.GetWindow<UILuaWindowBase>().Close();
        Assert.Equal("shown hidden ", lua["told"]);
    }

    /// <summary>How much of a window is seen each time when the picture behind one is taken.</summary>
    private sealed class SeenWhileBlurred : Component, IImageEffect
    {
        public List<float> Alphas { get; } = [];

        public UIWindowBase Window { get; set; }

        public void OnRenderImage(RenderTexture source, RenderTexture destination)
        {
            if (GetComponent<UIGaussianBlurManager>().Enabled)
            {
                Alphas.Add(Window.GetComponent<UIGroup>().Alpha);
            }

            ImageEffects.Blit(source, destination);
        }
    }
}
