using System;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public sealed class TitleTests : IResourceSource, IDisposable
{
    private readonly IResourceSource whole = Resources.Source;
    private readonly bool wasLoaded = GameManager.StaticDataInited;

    public void Dispose() => (Resources.Source, GameManager.StaticDataInited) = (whole, wasLoaded);

    [Fact]
    public void WhoseGameIsDamagedIsToldSoAndDoesNotWaitForEver()
    {
        App.Headless(720, 1280);
        GameComponents.Register();
        GameInput.Configure();
        Layouts.Clear();
        (Resources.Source, GameManager.StaticDataInited) = (this, false);
        MobileLoadManager.Create();
        var question = UIManager.Instance.confirmationDialog;
        for (var i = 0; i < 600 && !question.IsPanelActive(); i++)
        {
            App.Step(1 / 60f);
        }

        Assert.Equal((true, Texts.Get("Start_Damaged")), (question.IsPanelActive(), question.descriptionText.Text));
    }

    bool IResourceSource.Exists(string path) => whole.Exists(path);

    byte[] IResourceSource.ReadBytes(string path) => path == Database.ResourceRoot + AchievementUnlockDatabase.resPath ? [1, 2, 3] : whole.ReadBytes(path);

    string IResourceSource.FileOf(string path) => whole.FileOf(path);
}
