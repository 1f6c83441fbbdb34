using System.IO;
using Xunit;

namespace Brindlex.Tests;

public sealed class FullDiskTests : AccountGame
{
    /// <summary>The disk may fill while the title waits for a new player.</summary>
    [Fact]
    public void WhoCannotBeRememberedIsToldAndGoesOnOnceHeCan()
    {
        var file = Path.Combine(BeginServers(), "account.txt");
        Directory.CreateDirectory(file);
        var dialog = UIManager.Instance.confirmationDialog;
        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        StepUntil(dialog.IsPanelActive, "the question");
        Assert.Contains(GameDevConfig.DataFolder, dialog.descriptionText.Text);
        errors.Forget();

        Directory.Delete(file);
        dialog.OnYesButtonClicked();
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance != null, "the hall");
    }
}
