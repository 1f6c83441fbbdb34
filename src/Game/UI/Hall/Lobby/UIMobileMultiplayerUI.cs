using System;
using Common;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Ways to companions for the chosen chapter: whoever waits, a room of one's own, or one that is known.</summary>
public sealed class UIMobileMultiplayerUI : UIWindowBase, ISampled
{
    public Label chapterLabel;

    private static MatchmakingManager Manager => MatchmakingManager.Instance;

    private static int Chapter => GameManager.Instance.GameStartPresetDataInstance.PresetChapter;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        ShowChapter();
    }

    public void ShowSample() => ShowChapter();

    public static void JoinLobby(string lobbyID) => Begin(() => JoinLobbyNoShowUI(lobbyID, OpenLobbyMenu));

    /// <summary>Who lacks the stamina for a run with others is told before he sets out.</summary>
    /// <param name="refusal">Key of what he is told.</param>
    public static bool HasStamina(string refusal = "Notice_No_Enough_Staminna")
    {
        var stamina = StaminaManager.Instance;
        if (stamina.Stamina >= stamina.StaminaConfig.MultiPlayerConsumeStaminaOneTime)
        {
            return true;
        }

        UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(refusal));
        return false;
    }

    /// <summary>By the number that the player was told. A closed room asks for its password.</summary>
    public static void SearchRoom(string number, string password = null) => Begin(() => JoinLobbyNoShowUI(number, (success, code) =>
    {
        UIManager.Instance.commonTip.Hide();
        if (code == (int)MatchmakingError.WrongPassword && PortailtHallUIManager.instance is { } hall)
        {
            hall.ShowInputDialog(Texts.Get(password == null ? "Lobby_Password" : "Lobby_Wrong_Password"), typed => SearchRoom(number, typed));
        }
        else
        {
            OpenLobbyMenu(success, code);
        }
    }, password));

    /// <summary>Follows a friend's call.</summary>
    public static void Accept(InviteDataWrap invitation) => Begin(() => JoinLobbyNoShowUI(invitation.lobbySimpleData.lobbyID, (success, code) =>
    {
        MatchmakingInviteManager.Instance.OnTried(invitation, code);
        PortailtHallUIManager.instance?.GetWindow<PortrailUIMobileLevelMapPage>()?.ShowInviteButton();
        OpenLobbyMenu(success, code);
    }, invitation.lobbySimpleData.password));

    /// <param name="password">Others are asked for it before they come in.</param>
    /// <param name="again">After a run, for all who were in it.</param>
    public static void CreateLobbyNoShowUI(string password, Action<bool, int> done, bool again = false) =>
        Manager.CreateLobby(done, UpdateLobbyMembers, LobbyValues.OfNewLobby(false, password, again), LobbyValues.OfPlayer());

    public static void JoinLobbyNoShowUI(string lobbyID, Action<bool, int> done, string password = null) =>
        Manager.JoinLobby(lobbyID, done, UpdateLobbyMembers, LobbyValues.OfPlayer(), password);

    /// <summary>The player is in a lobby, or is told why not.</summary>
    public static void OpenLobbyMenu(bool success, int errorCode)
    {
        UIManager.Instance.commonTip.Hide();
        if (success)
        {
            Log.Info("UIMobileMultiplayerUI.OpenLobbyMenuEx");
            PortailtHallUIManager.instance?.ShowLobbyPanelSync();
        }
        else
        {
            Refuse(WhyNot(errorCode));
        }
    }

    /// <summary>Why a list shows no lobby; null when there simply is none.</summary>
    public static string WhyNone(LastUpdateLobbySimpleData page) => page.isMissing ? Unanswered.Services : page.areOfOtherVersion ? Texts.Get("Room_Other_Version") : null;

    /// <summary>Why the player is in no lobby.</summary>
    public static string WhyNot(int code) => Unanswered.Is(code) ? Unanswered.Services : Texts.Get((MatchmakingError)code switch
    {
        MatchmakingError.InvalidLobbyName or MatchmakingError.InvalidLobbyName2 => "Erro_InvalidLobbyName",
        MatchmakingError.NotFoundLobby => "Error_NotFoundLobby",
        MatchmakingError.NotFoundInLobby => "Error_NotFoundInLobby",
        MatchmakingError.UserMaximum => "Error_UserMaximum",
        MatchmakingError.DuplicateLobbyNname => "Error_DuplicateLobbyNname",
        MatchmakingError.Blocked => "Room_Sent_Away",
        MatchmakingError.WrongPassword => "Lobby_Wrong_Password",
        MatchmakingError.GameBeginAlready => "Error_GameBeginAlready",
        MatchmakingError.GameVersionNotMatch => "Error_GameVersionNotMatch",
        MatchmakingError.EnterLobbyOutTime => "Error_EnterLobbyOutTime",
        MatchmakingError.StaminaNotEnough => "Notice_No_Enough_Staminna",
        _ => "FailToJoinRoom",
    });

    public static void CreatePrivateRoom() => Begin(static () => CreateLobbyNoShowUI("", OpenLobbyMenu));

    public static void JoinMatch() => Begin(static () => ((KMBMobileMatchmakingManager)Manager).JoinMatch(Chapter, OpenLobbyMenu, UpdateLobbyMembers, LobbyValues.OfNewLobby(true), LobbyValues.OfPlayer()));

    public void ShowCreateRoom() => PortailtHallUIManager.instance.ShowCreateRoom(false);

    public void ShowMatchRoom() => PortailtHallUIManager.instance.ShowCreateRoom(true);

    public void ShowJoinPrivateUI() => PortailtHallUIManager.instance.ShowSearchRoomSync();

    public void OpenRoomList() => PortailtHallUIManager.instance.ShowRoomListSync();

    private static void UpdateLobbyMembers() => PortailtHallUIManager.instance?.GetWindow<UIMobileLobby>()?.UpdateMembers();

    private static void Begin(Action way)
    {
        if (MatchmakingManager.Instance == null)
        {
            Refuse(Texts.Get("FailToJoinRoom"));
            return;
        }

        UIManager.Instance.commonTip.ShowTip("", Texts.Get("Joining") + "...");
        way();
    }

    private static void Refuse(string why) => UIManager.Instance.confirmationDialog.ShowDialog(null, "", why, null, null);

    private void Close() => window.OnBtnBack();

    private void ShowChapter() => chapterLabel.Text = Planet.NameOf(Chapter);
}
