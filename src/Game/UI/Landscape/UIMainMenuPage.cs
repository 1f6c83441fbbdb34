/*
 * Shows one of two groups of buttons and leads from them into a run or to another page of the
 * menu. WindowOnShow sets the groups right whenever the page comes up again, ShowOptions swaps
 * them, and Leave tells UIMainMenu.Back whether it may go on. A new run passes through EnterHall,
 * which drops the waiting one before the hall is opened.
 */
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The first page: into a run, alone or together, and to all that lies around it.</summary>
public sealed class UIMainMenuPage : MenuPage
{
    public GameObject continueGameButton;
    public GameObject mainButtonGroup;
    public GameObject optionButtonGroup;
    public Label version;

    /// <summary>What has led to the options.</summary>
    private GameObject door;

    protected override void Start()
    {
        base.Start();
        var build = BuildVersionConfig.Instance;
        Log.Info($"current game version is {build.version} Revision: {build.revision}");
    }

    public override void WindowOnShow()
    {
        continueGameButton.SetActive(GameManager.CanContinueGame);
        // Nothing here closes the options when a page opens above, so the main group follows their
        // state and exactly one of the two is on.
        mainButtonGroup.SetActive(!optionButtonGroup.ActiveSelf);
        version.Text = BuildVersionConfig.Instance.VersionText;
        base.WindowOnShow();
    }

    public override bool Leave()
    {
        // With the options open the way back only closes them, and false stops UIMainMenu.Back;
        // the next time true lets it go on.
        if (!optionButtonGroup.ActiveSelf)
        {
            return true;
        }

        OnReturnMainButtonGroupBtnClick();
        return false;
    }

    private void ContinueGame() => GameManager.Instance.ContinueGame();

    /// <summary>A run that waits would be lost, so the player is asked, and hears it when he could not set out anew.</summary>
    private void SinglePlayer()
    {
        if (GameManager.CanContinueGame)
        {
            // The cost of a run is added to the question only for an account that is short of
            // stamina.
            var lacksStamina = ServiceNetworkManager.Instance.HasAccount && !StaminaManager.Instance.StamaEnough;
            UIManager.Instance.confirmationDialog.AskBeforeLoss(
                Texts.Get("Dialog_Restart_Game") + (lacksStamina ? "\n\n" + UIMobileSingleplayUI.RunCost : ""), EnterHall, caller: GameObject);
        }
        else
        {
            EnterHall();
        }
    }

    /// <summary>Also a run of another build is over then.</summary>
    private static void EnterHall()
    {
        PlayerSaveData.Current.continueGameData = null;
        PlayerSaveData.Current.ResetTodayGain();
        GameManager.Instance.WalkHall();
    }

    private void LocalMultiPlay() => Menu.OpenLocalRoom();

    private void OnlineMultiPlay() => Menu.OpenOnlineRooms();

    private void OnOptionBtnClick() => ShowOptions(true);

    private void OnReturnMainButtonGroupBtnClick() => ShowOptions(false);

    private void OnSettingBtn() => Menu.Open("Settings");

    private void OnFriendsBtnClick() => Menu.Open("Friends");

    private void OnAchievementsBtnClick() => Menu.Open("Achievements");

    private void OnCreditsBtnClick() => Menu.Open("Credits");

    private void OnSwitchSaveDataBtn() => Menu.Open("Save_Slots");

    private void ShowOptions(bool show)
    {
        // Must be read before the groups are switched, while the button that opened the options is
        // still selected. Closing keeps the value; where it is null, the main group gets the
        // focus.
        door = show ? UIEvents.Selected : door;
        mainButtonGroup.SetActive(!show);
        optionButtonGroup.SetActive(show);
        UIEvents.SelectFirst(show ? optionButtonGroup : door ?? mainButtonGroup);
    }
}
