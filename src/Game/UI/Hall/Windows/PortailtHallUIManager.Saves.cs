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
        if (!TellOfDamage())
        {
            CheckContinueGame();
        }
    }

    /// <returns>False when the player's file is sound.</returns>
    internal static bool TellOfDamage()
    {
        var text = GameManager.Instance.allPlayerSaveData[SaveManager.SaveIndex].fileState switch
        {
            ReadFileState.FileBroken => "SaveDataBroken",
            ReadFileState.FileReadFail => "SaveDataReadFail",
            _ => null,
        };
        if (text != null)
        {
            Tell(text);
        }

        return text != null;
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
