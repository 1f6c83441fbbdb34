using System;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// What the player's files have to say when the hall first opens.
public sealed partial class PortailtHallUIManager
{
    private static void TellOfSave()
    {
        if (!TellOfDamage())
        {
            CheckContinueGame();
        }
    }

    /// <returns>False when all that was kept is here.</returns>
    internal static bool TellOfDamage()
    {
        var text = GameManager.Instance.allPlayerSaveData[SaveManager.SaveIndex].fileState switch
        {
            ReadFileState.FileBroken => "SaveDataBroken",
            ReadFileState.FileReadFail => "SaveDataReadFail",
            _ => GameManager.Instance.HasLostOldRun ? "SaveDataOldRun" : null,
        };
        if (text != null)
        {
            GameManager.Instance.HasLostOldRun = false;
            Tell(text);
        }

        return text != null;
    }

    /// <summary>A run was left when the program ended. Who has only just put it aside is not asked at once.</summary>
    private static void CheckContinueGame()
    {
        // A lesson comes first; whoever sets out before the next start is asked then.
        if (GameManager.CanContinueGame && !GameManager.Instance.HasLeftForLater && PortraitMainMenuTutorialManager.instance is not { IsTeaching: true })
        {
            AskToContinue(null);
        }

        GameManager.Instance.HasLeftForLater = false;
    }

    /// <summary>The open run waits until the player has answered; one who says no is asked twice. Who could not set out anew keeps it.</summary>
    /// <param name="instead">What he wants to do once it is given up.</param>
    internal static void AskToContinue(Action instead)
    {
        Log.Info("显示继续游戏面板");
        var dialog = UIManager.Instance.confirmationDialog;
        dialog.ShowDialog(
            null, Texts.Get("Hall_Welcome_Back"), Texts.Get("UI_Hall_Continue_Game"), static _ => GameManager.Instance.ContinueGame(), _ => instance?.DelayDoAction(() => ChapterStart.WithStamina(() => AskToGiveUp(instead))));
        dialog.CanStayOpen = true;
    }

    private static void AskToGiveUp(Action instead) => UIManager.Instance.confirmationDialog.AskBeforeLoss(Texts.Get("Dialog_Sure_Return_To_Hall"), () =>
    {
        GiveUpRun();
        instead?.Invoke();
    });

    private static void GiveUpRun()
    {
        PlayerSaveData.Current.continueGameData = null;
        SaveManager.SaveAllData(PlayerSaveData.Current, true);
    }

    private static void Tell(string key) => UIManager.Instance.confirmationDialog.ShowDialog(null, Texts.Get("SaveData"), Texts.Get(key), null, null);
}
