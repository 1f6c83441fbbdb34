using Brindlex.UI;
using Common;
using Gravenmoor.Engine;
using Raylib_cs;

namespace Brindlex;

/// <summary>F6 goes into a certain lobby, as if a friend had called.</summary>
public sealed class TestSceneManager : Component
{
    private const float SlowMotion = 0.005f;

    public string lobbyID = "";

    public static void Slow() => GameTime.Speed = SlowMotion;

    protected override void Update()
    {
        if (!Input.GetKeyUp(KeyboardKey.F6))
        {
            return;
        }

        Log.Info("InviteJoinLobby");
        if (GameBuild.IsKeyboard)
        {
            OnlineRooms.Join(lobbyID);
        }
        else
        {
            UIMobileMultiplayerUI.SearchRoom(lobbyID);
        }
    }
}
