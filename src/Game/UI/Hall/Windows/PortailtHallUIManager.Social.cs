/*
 * Opens the hall's windows for friends, rooms and settings, each by the name of its prefab, which
 * must match exactly since nothing checks it at build time. Callers that have data for a window
 * pass a callback that hands it over. Refreshes go through GetWindow instead, which loads nothing,
 * so they do nothing while the window has not been made.
 */
using System;
using Brindlex.UI;

namespace Brindlex;

// Friends, the lobby and the settings.
public sealed partial class PortailtHallUIManager
{
    public void ShowFriendsPanel()
    {
        // With a keyboard the friends are shown by the main menu, so this returns before the badge
        // and the tab of the bar are touched.
        if (GameBuild.IsKeyboard)
        {
            CloseAll();
            UIMainMenu.instance.Open("Friends");
            return;
        }

        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Friend);
        // The tab is selected in the last callback, the place where ShowShopPanel passes its
        // onSucceed, and not before the call.
        Open<UIMobileFriends>("MP_Friend_Page", null, _ => Select(static bar => bar.friendBtn));
    }

    public void ShowFriendSetting() => Open("MP_Friend_Setting");

    /// <summary>Somebody wants to be a friend.</summary>
    public void RefreshFriendSetting() => GetWindow<UIMobileFriendSetting>()?.RefreshRequests();

    public void ShowFriendDetail(UpdateDataType type, FriendSimpleData player) => Open<UIMobileFriendDetail>("MP_Friend_Detail", window => window.UpdateData(type, player));

    public void ShowSocialPanel() => Open("MP_Discord");

    public void ShowSetting() => Open("MP_Setting");

    /// <summary>For whoever walks through the hall.</summary>
    public void ShowMobileSettings() => Open("Mobile_Settings");

    public void ShowControlSetting() => Open("Setting_Controls");

    public void ShowInputDialog(string question, Action<string> then) => Open<UIMobileInputDialog>("MP_Input_Dialog", panel => panel.Ask(question, then));

    public void ShowSettingRenameUI() => Open("Setting_Rename_UI");

    public void ShowMultiplayerWindowSync() => OpenSync("LeveMap_Multiplay");

    /// <param name="isMatch">With strangers.</param>
    public void ShowCreateRoom(bool isMatch) => Open<UIMobileCreateRoomUI>("LeveMap_Create_Room", window => window.Show(isMatch));

    public void ShowLobbyPanelSync() => OpenSync("LeveMap_LobbyPanel");

    public void ShowRoomListSync() => OpenSync("LeveMap_Room_List");

    public void ShowSearchRoomSync() => OpenSync("LeveMap_Search_Room");

    public void ShowFriendInviteListSync() => OpenSync("LeveMap_Lobby_Invite_List");

    public void ShowAcceptInviteListSync() => OpenSync("LeveMap_Invite_List");

    /// <summary>The player is called otherwise from now on.</summary>
    public void OnRenamed(string name)
    {
        // Both lookups stand alone: a settings window that was never made gives null and is
        // skipped, and the top bar is still updated.
        GetWindow<PortraitUIMobileSetting>()?.UpdateName(name);
        GetWindow<HallTopBar>()?.GetComponentInChildren<PortraitUIMobilePlayerNameAndAvtar>()?.UpdateName(name);
    }
}
