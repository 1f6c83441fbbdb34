using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The settings, in the hall and as the pause of a run. Every change holds at once.</summary>
/// <remarks>Controls stand in PortraitUIMobileSetting.Controls, the account in PortraitUIMobileSetting.Account.</remarks>
public sealed partial class PortraitUIMobileSetting : UIWindowBase
{
    [Optional] public Button laterButton;

    /// <summary>What is kept when the run is left by it.</summary>
    [Optional] public GameObject laterHint;
    [Optional] public Label runTitle;

    /// <summary>The ways out of a run. The lessons have none.</summary>
    [Optional] public GameObject waysOut;

    /// <summary>Weapons on loan.</summary>
    [Optional] public GameObject ticketButton;

    private static ConfigSaveData Settings => ConfigSaveData.Current;

    private static bool IsInHall => GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.Hall;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        UpdateSettings();
        AccountOnPageShow();
        if (runTitle != null)
        {
            runTitle.Key = GameLogic.GameManager.Instance.IsOnline ? "Battle_GoesOn" : "Battle_Paused";
        }

        ticketButton?.SetActive(WeaponTickets.AreInRun && GameLogic.GameManager.Instance.gameMode != GameLogic.GameManager.GameMode.Tutorial);
        waysOut?.SetActive(GameLogic.GameManager.Instance.gameMode != GameLogic.GameManager.GameMode.Tutorial);
        laterButton?.GameObject.SetActive(GameManager.CanLeaveForLater);
        laterHint?.SetActive(GameManager.CanLeaveForLater);
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        Settings.Save();
        if (!IsInHall)
        {
            GameManager.Instance.PauseGame(false, PauseMark.Settings);
        }
    }

    public void Close() => window.OnBtnBack();

    /// <summary>What a touch on his picture in the battle opens.</summary>
    public void ShowAgent() => InGameUIManager.instance.OnOpenHeroInfoUI(GameLogic.GameManager.Instance.GetLocalPlayer().PlayerIndex);

    public void ShowTickets() => InGameUIManager.instance.ShowWeaponTrialTickets(true);

    public void ShowControls()
    {
        if (IsInHall)
        {
            PortailtHallUIManager.instance.ShowControlSetting();
        }
        else
        {
            InGameUIManager.instance.ShowControlSetting();
        }
    }

    public void QuitGame() => UIManager.Instance.AskToQuit();

    /// <summary>The run stays as it was at the start of the room.</summary>
    public void LeaveForLater() => GameManager.Instance.LeaveForLater();

    public void BackToHall() => UIManager.Instance.confirmationDialog.AskBeforeLoss(GameManager.GiveUpQuestion, static () => GameManager.Instance.GiveUpRun(), caller: GameObject);
}
