using Brindlex.UI;
using Quillon.General.UI;

namespace Brindlex;

// What the player finds on coming home.
public sealed partial class PortailtHallUIManager
{
    /// <summary>The player's data is here and the first windows stand.</summary>
    public bool playerDataGeted { get; private set; }

    private void Open()
    {
        SceneChangeManager.Instance.ChangeSceneState(SceneState.InMainMenuScene);
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.Hall;
        UIWindow.Opener = static window =>
        {
            instance?.Show(window);
            return instance != null;
        };
        FmodPlayer.PlayBGMByCurrentLevel();
        CreatePrefabs();
        playerDataGeted = true;
    }

    public void CreatePrefabs()
    {
        CreateWindowSync<UIWindowBase>("MP_TopBar", true).window.Show();
        CreateWindowSync<UIWindowBase>("MP_BottomBar", true).window.Show();
        InternalShow(CreateWindowSync<PortrailUIMobileLevelMapPage>("MP_LevelMap_Page", true));
        Select(static bar => bar.levelMapBtn);
    }
}
