using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// What the player's files have to say when the hall first opens.
public sealed partial class PortailtHallUIManager
{
    private static void TellOfSave()
    {
        PlayerSaveData.BagFull += static () => Tell("Dialog_Have_Full_Items");
        switch (GameManager.Instance.allPlayerSaveData[SaveManager.SaveIndex].fileState)
        {
            case ReadFileState.FileBroken:
                Tell("SaveDataBroken");
                break;
            case ReadFileState.FileReadFail:
                Tell("SaveDataReadFail");
                break;
            default:
                CheckContinueGame();
                break;
        }
    }

    /// <summary>A run was left when the program ended.</summary>
    private static void CheckContinueGame()
    {
        if (GameManager.CanContinueGame)
        {
            UIManager.Instance.confirmationDialog.ShowDialog(
                null, Texts.Get("Hall_Welcome_Back"), Texts.Get("UI_Hall_Continue_Game"), static _ => GameManager.Instance.ContinueGame(), static _ => GiveUpRun());
        }
    }

    private static void GiveUpRun()
    {
        PlayerSaveData.Current.continueGameData = null;
        SaveManager.SaveAllData(PlayerSaveData.Current, true);
    }

    private static void Tell(string key) => UIManager.Instance.confirmationDialog.ShowDialog(null, Texts.Get("SaveData"), Texts.Get(key), null, null);
}
