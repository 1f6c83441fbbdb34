using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>To a room whose name or number the player knows.</summary>
public sealed class UISearchPanel : Component
{
    public InputField searchName;

    private void OnSearch()
    {
        var name = searchName.Text.Trim();
        if (name.Length == 0)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Error_Room_Name_Is_Empty"));
            return;
        }

        GetComponentInParent<UIMultiPlayPanel>().SearchLobby(name);
    }
}

/// <summary>Asks for the password of a room.</summary>
public sealed class UIPasswordInputPanel : Component
{
    public InputField password;

    private LobbySimpleData room;

    public void Open(LobbySimpleData closed)
    {
        room = closed;
        password.Text = "";
        GameObject.SetActive(true);
    }

    private void Close() => GameObject.SetActive(false);

    /// <summary>Who has mistyped it may try again, in an empty line.</summary>
    private void OnSubmit() => OnlineRooms.Join(room.lobbyID, password.Text, code =>
    {
        if (this.IsAlive() && code == (int)MatchmakingError.WrongPassword)
        {
            password.Text = "";
        }
        else if (this.IsAlive())
        {
            Close();
        }
    });
}
