using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A room in the list.</summary>
public sealed class UIElementLobby : Component
{
    public Label lobbyName;
    public Label lobbyPlayerValue;
    public GameObject lockImage;

    /// <summary>In the order of the difficulties, from the easiest on.</summary>
    public GameObject[] difficultyMarks;

    private LobbySimpleData lobbySimpleData;

    public void UpdateLobbyData(LobbySimpleData room)
    {
        lobbySimpleData = room;
        lobbyName.Text = room.lobbyName;
        lobbyPlayerValue.Text = $"{room.numLobbyMembers}/{room.lobbyMemberLimit}";
        lockImage.SetActive(!string.IsNullOrEmpty(room.password));
        for (var i = 0; i < difficultyMarks.Length; i++)
        {
            difficultyMarks[i].SetActive(int.TryParse(room.gameDifficulty, out var difficulty) && difficulty == i + 1);
        }
    }

    private void OnEnterLobby() => GetComponentInParent<UIMultiPlayPanel>().JoinLobby(lobbySimpleData);
}
