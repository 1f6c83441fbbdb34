using System.IO;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

public enum GameScene
{
    None = 0,
    Hall = 1,
    Battle = 2,
}

/// <summary>What the player is in: each scene has its own windows, and only one is open.</summary>
public static class Scenes
{
    public static GameScene Current { get; private set; }

    /// <summary>What stays through all scenes.</summary>
    public static void Begin()
    {
        var view = new GameObject("camera").AddComponent<Camera>();
        view.Background = Palette.Deep;
        view.CullingMask = ~(1u << BrindlexConfig.HideLayer | 1u << BrindlexConfig.MiniMapLayer);
        Camera.Main = view;
        view.GameObject.AddComponent<CameraRig>();
        view.GameObject.AddComponent<CameraShake>();
        view.GameObject.AddComponent<Gravenmoor.Engine.CameraTransition>();
        MiniMapCamera.Create();
        ChapterDataManager.Instance.SavedProgress = static () => (PlayerSaveData.Current.currPassedChapter.Value, PlayerSaveData.Current.currPassedEpisode.Value);
        var session = GameManager.Instance;
        session.Awake();
        if (!App.IsHeadless)
        {
            session.LogicMain.ReplayFiles = new ReplayFiles(Path.Combine(GameDevConfig.DataFolder, "race_replay"));
        }
    }

    public static void Open(GameScene scene)
    {
        GameObject.Destroy(PortailtHallUIManager.instance?.GameObject);
        GameObject.Destroy(InGameUIManager.instance?.GameObject);
        Current = scene;

        // In a battle the arrow keys walk; elsewhere they choose.
        UIEvents.FreeNavigation = scene != GameScene.Battle;
        switch (scene)
        {
            case GameScene.Hall:
                PortailtHallUIManager.Create();
                break;
            case GameScene.Battle:
                InGameUIManager.Create();
                break;
        }
    }
}
