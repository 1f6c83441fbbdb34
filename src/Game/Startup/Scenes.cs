using Brindlex.UI;
using Gravenmoor.Engine;
using PewterTools.Audio;

namespace Brindlex;

public enum GameScene
{
    None = 0,
    Hall = 1,
    Battle = 2,
    Title = 3,
    Story = 4,

    /// <summary>The cut scene that leads into the lessons.</summary>
    CutSceneTitle = 5,

    /// <summary>The hall as players with a keyboard or gamepads walk through it.</summary>
    WalkedHall = 6,
}

/// <summary>What the player is in: each scene has its own windows, and only one is open.</summary>
public static class Scenes
{
    public static GameScene Current { get; private set; }

    /// <summary>Walked or not.</summary>
    public static bool IsHall => Current is GameScene.Hall or GameScene.WalkedHall;

    /// <summary>Makes what stays through all scenes, with all content loaded.</summary>
    public static void Begin()
    {
        AddCameras();
        GameManager.Instance.Awake();
    }

    /// <summary>The same for a player who watches: the title loads the content.</summary>
    public static void BeginAt(GameScene scene)
    {
        AddCameras();
        ConfigSaveData.Read().Apply();
        Open(scene);
    }

    public static void Open(GameScene scene)
    {
        GameObject.Destroy(PortailtHallUIManager.instance?.GameObject);
        GameObject.Destroy(UIMainMenu.instance?.GameObject);
        GameObject.Destroy(InGameUIManager.instance?.GameObject);
        GameObject.Destroy(MobileLoadManager.Instance?.Transform.Parent.GameObject);
        GameObject.Destroy(StoryBoardManager.Instance?.Transform.Parent.GameObject);
        GameObject.Destroy(UICutSceneTitlePanel.Root);
        Current = scene;
        PicturePages.BeginScene();
        UIEvents.BeginScene();

        // A battle has the sounds of its planet, once that is known.
        AudioManager.Instance.PlayBGSoundByArea(scene is GameScene.Hall or GameScene.WalkedHall ? "hall" : "");

        // In a battle the arrow keys walk; elsewhere they choose.
        var walks = scene is GameScene.Battle or GameScene.WalkedHall;
        UIEvents.FreeNavigation = !walks;
        Camera.Main.GetComponent<LightingPostProcess>().Enabled = walks;
        switch (scene)
        {
            case GameScene.Title:
                MobileLoadManager.Create();
                break;
            case GameScene.Story:
                StoryBoardManager.Create();
                break;
            case GameScene.CutSceneTitle:
                UICutSceneTitlePanel.Create();
                break;
            case GameScene.Hall when GameBuild.IsKeyboard:
                ShowHallArt();
                UIMainMenu.Create();
                break;
            case GameScene.Hall:
                ShowHallArt();
                XLuaManager.Create(PortailtHallUIManager.Create().GameObject);
                break;
            case GameScene.Battle:
                // Windows come and go all through a run, and of the planets only its own is ever read.
                Sprites.Keep("interface", "battle", "cards", "figures", "worn", "fernhollow", "emberwaste", "pale_rime", "heartworks");
                Sprites.Prepare("battle");
                InGameUIManager.Create();
                break;
            case GameScene.WalkedHall:
                InGameUIManager.Create();
                UIMainMenu.CreateInHall();
                break;
        }
    }

    private static void ShowHallArt()
    {
        Sprites.Keep("interface", "worlds", "planet", "figures", "hall", "worn");
        Sprites.Prepare("hall");
        Sprites.Prepare("figures");
    }

    private static void AddCameras()
    {
        var view = new GameObject("camera").AddComponent<Camera>();
        view.Background = Palette.Deep;
        view.CullingMask = ~(1u << BrindlexConfig.HideLayer | 1u << BrindlexConfig.MiniMapLayer | 1u << BrindlexConfig.LightLayer);
        Camera.Main = view;
        view.GameObject.AddComponent<CameraRig>();
        view.GameObject.AddComponent<BattleView>();
        view.GameObject.AddComponent<HitStop>();
        view.GameObject.AddComponent<CameraShake>();
        view.GameObject.AddComponent<LightingPostProcess>();
        view.GameObject.AddComponent<UIGaussianBlurManager>().Enabled = false;
        view.GameObject.AddComponent<Gravenmoor.Engine.CameraTransition>();
        MiniMapCamera.Create();
        UICursorManager.Init();
    }
}
