using Brindlex.UI;

namespace Brindlex;

// Friends, the lobby and the settings.
public sealed partial class PortailtHallUIManager
{
    public void ShowFriendsPanel() => Open("MP_Friend_Page");

    public void ShowFriendSetting() => Open("MP_Friend_Setting");

    public void ShowSocialPanel() => Open("MP_Discord");

    public void ShowSetting() => Open("MP_Setting");

    public void ShowControlSetting() => Open("Setting_Controls");

    public void ShowSettingRenameUI() => Open("Setting_Rename_UI");

    public void ShowMultiplayerWindowSync() => OpenSync("LeveMap_Multiplay");

    public void ShowLobbyPanelSync() => OpenSync("LeveMap_LobbyPanel");

    public void ShowRoomListSync() => OpenSync("LeveMap_Room_List");

    public void ShowSearchRoomSync() => OpenSync("LeveMap_Search_Room");

    public void ShowFriendInviteListSync() => OpenSync("LeveMap_Lobby_Invite_List");

    public void ShowAcceptInviteListSync() => OpenSync("LeveMap_Invite_List");

    /// <summary>The player is called otherwise from now on.</summary>
    public void OnRenamed(string name)
    {
        GetWindow<PortraitUIMobileSetting>()?.UpdateName(name);
        GetWindow<HallTopBar>()?.GetComponentInChildren<PortraitUIMobilePlayerNameAndAvtar>()?.UpdateName(name);
    }
}
