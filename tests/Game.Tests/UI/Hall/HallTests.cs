using System;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using Xunit;

namespace Brindlex.Tests;

public sealed class HallTests : IDisposable
{
    private readonly PortailtHallUIManager hall;

    public HallTests()
    {
        App.Headless(1080, 1920);
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        GameManager.Instance.SetupSaveData();
        PlayerSaveData.Current = new PlayerSaveData();
        hall = PortailtHallUIManager.Create();
        App.Step();
    }

    public void Dispose() => PlayerSaveData.Current = new PlayerSaveData();

    [Fact]
    public void SubPagesLieOverTheMapAndGoOneByOne()
    {
        Assert.IsType<PortrailUIMobileLevelMapPage>(hall.MainPage.GetComponent<UIWindowBase>());
        hall.ShowSetting();
        Wait();
        hall.ShowSettingRenameUI();
        Wait();
        Assert.Equal(2, hall.SubPageCount);

        UIManager.Instance.OnSystemBackBtnClick();
        Assert.True(hall.GetWindow<PortraitUIMobileSetting>().window.isVisible);
        UIManager.Instance.OnSystemBackBtnClick();
        Assert.Equal((0, hall.MainPage), (hall.SubPageCount, PortailtHallUIManager.currentWindow.Value));
        Assert.False(UIManager.Instance.confirmationDialog.IsPanelActive());

        UIManager.Instance.OnSystemBackBtnClick();
        Assert.True(UIManager.Instance.confirmationDialog.IsPanelActive());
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
    public void AHeroHasWhatTheAccountGivesHim()
    {
        var save = PlayerSaveData.Current;
        var (plain, other) = (hall.GetPlayerAttributeOutGame(0).maxHp, hall.GetPlayerAttributeOutGame(1).maxHp);
        save.heroLevel[0] = new LevelInfo { level = 5 };
        var row = Table.HeroLevelManager.Instance.GetItem(5);
        Assert.True(row.AddHP > 0);
        Assert.Equal(plain + row.AddHP, hall.GetPlayerAttributeOutGame(0).maxHp);
        Assert.Equal(other, hall.GetPlayerAttributeOutGame(1).maxHp);
    }

    /// <summary>Loads finish one a frame.</summary>
    private static void Wait()
    {
        for (var i = 0; i < 6; i++)
        {
            App.Step();
        }
    }
}
