using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The player's account, beside the settings of broad screens: his name, which he can change, and the way out.</summary>
public sealed class UIMobileAccount : Component
{
    public Label playerName;
    public Label playerNum;

    /// <summary>Only for a visitor: makes his account a lasting one.</summary>
    [Optional] public GameObject btnBindAccount;

    /// <summary>It is not to be changed in a run, and there may be none.</summary>
    public static bool IsAtHand => PortailtHallUIManager.instance != null && ServiceNetworkManager.Instance.HasAccount;

    public static void AskToLogOut(GameObject asks)
    {
        UIManager.Instance.confirmationDialog.AskBeforeLoss(Texts.Get("Dialog_Login_Out_Current_Account"), static () => PlatformManager.Instance.SignOut(), caller: asks);

        // Its "Yes" may lie under the pointer: the second press of a double click is no answer.
        UIManager.Instance.AwaitPause();
    }

    protected override void OnEnable()
    {
        playerNum.Text = $"ID {PlatformManager.Instance?.GetUserId()}";
        btnBindAccount?.SetActive(PlatformManager.Instance?.VistorAccount == true);
    }

    /// <summary>He may be called otherwise by now.</summary>
    protected override void Update() => playerName.Text = PlayerSaveData.Current.nickName;

    private void ShowRenameUI() => PortailtHallUIManager.instance.ShowSettingRenameUI();

    private void ShowSettingPhone() => PlatformManager.Instance.BindAccount(null, static () => { });

    private void OnClickLogout() => AskToLogOut(GameObject);
}
