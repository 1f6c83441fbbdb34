/*
 * Fills the account part of the settings window from PlayerSaveData and PlatformManager.
 * WindowOnShow calls AccountOnPageShow each time the window opens, and a change of language calls
 * it again. The buttons keep nothing here: renaming, logging out and binding are handed to the
 * hall, to UIMobileAccount and to PlatformManager.
 */
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

public sealed partial class PortraitUIMobileSetting
{
    private const int thanksScore = 10002;

    [Optional] public Label playerName;
    [Optional] public Label playerNum;
    [Optional] public Label playerLevel;

    /// <summary>How often others thanked him for a run together.</summary>
    [Optional] public Label thanks;

    /// <summary>Only for a visitor: makes his account a lasting one.</summary>
    [Optional] public GameObject btnBindAccount;

    /// <summary>The player has another name.</summary>
    public void UpdateName(string name)
    {
        if (playerName != null)
        {
            playerName.Text = name;
        }
    }

    public void ShowRenameUI() => PortailtHallUIManager.instance?.ShowSettingRenameUI();

    public void OnClickLogout() => UIMobileAccount.AskToLogOut(GameObject);

    private void ShowSettingPhone() => PlatformManager.Instance.BindAccount(null, () =>
    {
        // The answer may come after the window is gone, so the button is touched only while it
        // lives.
        if (btnBindAccount.IsAlive())
        {
            btnBindAccount.SetActive(false);
        }
    });

    private void AccountOnPageShow()
    {
        btnBindAccount?.SetActive(PlatformManager.Instance?.VistorAccount == true);
        UpdateName(PlayerSaveData.Current.nickName);
        // Stands for the whole group: a layout with playerNum must also have playerLevel and
        // thanks, which are used unchecked.
        if (playerNum != null)
        {
            playerNum.Text = $"ID {PlatformManager.Instance?.GetUserId()}";
            playerLevel.Text = Texts.Format("UI_Level", PlayerSaveData.Current.accountLevel.Value?.level ?? 1);
            // No entry reads as 0, which hides the label's parent and so the whole row.
            var times = PlayerSaveData.Current.scores.GetValueOrDefault(thanksScore);
            thanks.Transform.Parent.GameObject.SetActive(times > 0);
            thanks.Text = StringPool.GetCachedString(times);
        }
    }
}
