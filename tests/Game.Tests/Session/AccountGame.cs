using System.IO;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.Tests;

/// <summary>The game with its own servers and a new player.</summary>
public abstract class AccountGame : WholeGame
{
    private readonly string before = GameDevConfig.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory("player").FullName;

    /// <param name="grown">He owns some of everything.</param>
    protected void EnterHall(bool grown = false)
    {
        GameDevConfig.DataFolder = folder;
        GameServerConfig.Instance = null;
        SaveManager.StoragePlatform = new Storage_Memory();
        ServerSession.Grown = grown;
        Scenes.Begin();
        ServerSession.Begin(null);
        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance != null, "the hall");
    }

    protected override void Leave()
    {
        ServerSession.Grown = false;
        ServiceNetworkManager.Instance.DeInit();
        GameObject.Destroy(ServerSession.Instance?.GameObject);
        Step();
        GameDevConfig.DataFolder = before;
        PlayerSaveData.Current = new PlayerSaveData();
        LogicSceneChangeManager.Instance.Chapter = GameManager.Instance.GameStartPresetDataInstance.PresetChapter = 1;
        GameServerConfig.Instance = null;
        Directory.Delete(folder, true);
    }
}
