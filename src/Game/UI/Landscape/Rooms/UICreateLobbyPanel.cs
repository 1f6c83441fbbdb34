using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A room of one's own.</summary>
public sealed class UICreateLobbyPanel : Component
{
    public InputField lobbyNameInput;
    public InputField passwordInput;

    /// <summary>Whoever has not come far yet does not choose it.</summary>
    public GameObject voteChoice;

    /// <summary>How the players will vote; in the order of the kinds.</summary>
    public Toggle[] votebuttons;

    protected override void Awake() => SettingRows.Listen(votebuttons, static choice => GameManager.ChangeVoteType((VoteType)choice));

    protected override void OnEnable()
    {
        voteChoice.SetActive(!Difficulties.IsHardLocked);
        SettingRows.Show(votebuttons, (int)VoteManager.Instance.RoomVoteType);
    }

    private void OnCreateLobby()
    {
        var name = lobbyNameInput.Text.Trim();
        OnlineRooms.Create(name.Length > 0 ? name : Texts.Format("Lobby_Default_Name", MatchmakingManager.Instance.GetPlayerName()), passwordInput.Text);
    }
}
