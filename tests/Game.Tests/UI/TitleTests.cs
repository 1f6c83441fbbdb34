using System;
using System.Threading;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

public sealed class TitleTests : IResourceSource, IDisposable
{
    private readonly IResourceSource whole = Resources.Source;
    private readonly bool wasLoaded = GameManager.StaticDataInited;
    private byte[] damaged;

    /// <summary>Who has gone in stands in a hall.</summary>
    public void Dispose()
    {
        OpenHall.Close();
        (Resources.Source, GameManager.StaticDataInited, GameBuild.IsKeyboard) = (whole, wasLoaded, false);
    }

    /// <summary>Closing it is no wish to go in either.</summary>
    [Fact]
    public void TheDevelopersPanelKeepsWhoAsksForItAtTheTitle()
    {
        Open(whole);
        new GameObject("developer").AddComponent<DeveloperKeys>();
        Press(KeyboardKey.F1);
        StepUntil(static () => UIDebugPanel.IsOpen);
        Press(KeyboardKey.F1);
        Assert.False(UIDebugPanel.IsOpen);
        Assert.NotNull(MobileLoadManager.Instance);
        Press(KeyboardKey.Space);
        Assert.Null(MobileLoadManager.Instance);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoseGameIsDamagedIsToldSoAndDoesNotWaitForEver(bool isMissing)
    {
        damaged = isMissing ? null : [1, 2, 3];
        Open(this);
        var question = UIManager.Instance.confirmationDialog;
        StepUntil(question.IsPanelActive);
        Assert.Equal((true, Texts.Get("Start_Damaged")), (question.IsPanelActive(), question.descriptionText.Text));
    }

    /// <summary>On broad screens the first press tells what he holds.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void TheTitleWaitsForAPlayerOnBroadScreensAndForOneWhoIsAsked(bool broad, bool asked)
    {
        GameBuild.IsKeyboard = broad;
        Open(whole);
        if (asked)
        {
            UIManager.Instance.confirmationDialog.ShowDialog(null, "", "Quit?", static _ => { }, static _ => { });
        }

        StepUntil(static () => GameManager.StaticDataInited);
        for (var i = 0; i < 300 && MobileLoadManager.Instance != null; i++)
        {
            App.Step(1 / 60f);
        }

        Assert.Equal(broad || asked, MobileLoadManager.Instance is { startHint.GameObject.ActiveInHierarchy: true });
    }

    private static void Open(IResourceSource resources)
    {
        App.Headless(720, 1280);
        GameComponents.Register();
        GameInput.Configure();
        Layouts.Clear();
        (Resources.Source, GameManager.StaticDataInited) = (resources, false);
        MobileLoadManager.Create();
    }

    /// <summary>Other threads read the content, in a time of their own.</summary>
    private static void StepUntil(Func<bool> isSo)
    {
        for (var i = 0; i < 3000 && !isSo(); i++)
        {
            App.Step(1 / 60f);
            Thread.Sleep(5);
        }
    }

    private static void Press(KeyboardKey key)
    {
        foreach (var down in new[] { true, false })
        {
            Input.SetKey(key, down);
            for (var i = 0; i < 60; i++)
            {
                App.Step(1 / 60f);
            }
        }
    }

    private static bool IsDamaged(string path) => path == Database.ResourceRoot + AchievementUnlockDatabase.resPath;

    bool IResourceSource.Exists(string path) => IsDamaged(path) ? damaged != null : whole.Exists(path);

    byte[] IResourceSource.ReadBytes(string path) => IsDamaged(path) ? damaged : whole.ReadBytes(path);

    string IResourceSource.FileOf(string path) => whole.FileOf(path);
}
