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

    /// <summary>What a room is called to which nobody gives a name.</summary>
    private static string DefaultName => KMBMatchmakingManager.RoomName(Texts.Format("Lobby_Default_Name", MatchmakingManager.Instance?.GetPlayerName()));

    protected override void Awake() => SettingRows.Listen(votebuttons, static choice => GameManager.ChangeVoteType((VoteType)choice));

    protected override void OnEnable()
    {
        lobbyNameInput.Placeholder.GetComponent<Label>().Text = DefaultName;
        voteChoice.SetActive(!Difficulties.IsHardLocked);
        SettingRows.Show(votebuttons, (int)VoteManager.Instance.RoomVoteType);
    }

    private void OnCreateLobby()
    {
        var name = KMBMatchmakingManager.RoomName(lobbyNameInput.Text);
        OnlineRooms.Create(name.Length > 0 ? name : DefaultName, passwordInput.Text);
    }
}
