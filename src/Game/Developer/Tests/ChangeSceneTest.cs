using Gravenmoor.Engine;
using Raylib_cs;

namespace Brindlex;

/// <summary>In the hall F10 goes on with the run that waits, and F12 logs when stamina went to friends and back.</summary>
public sealed class ChangeSceneTest : Component
{
    /// <summary>Circles show where units are, are seen and come to next.</summary>
    public bool showPredicted { set => DeveloperMarks.Show(DeveloperMark.ShowPlaces, value); }

    protected override void Update()
    {
        if (Input.GetKeyDown(KeyboardKey.F10) && PortailtHallUIManager.instance != null && GameManager.CanContinueGame)
        {
            GameManager.Instance.ContinueGame();
        }

        if (Input.GetKeyUp(KeyboardKey.F12))
        {
            KMBFriendsManager.Instance?.GetFriendStorage(null);
        }
    }
}
