using System;
using System.IO;
using GameLogic;
using Gravenmoor.Engine;
using wend_core;
using Xunit;

namespace Brindlex.Tests;

/// <summary>The game with its own servers and a new player.</summary>
public abstract class AccountGame : WholeGame
{
    private readonly string before = GameDevConfig.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory("player").FullName;

    /// <param name="grown">He owns some of everything.</param>
    protected void EnterHall(bool grown = false)
    {
        ServerSession.Grown = grown;
        BeginServers();
        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance != null, "the hall");
    }

    /// <returns>The player's folder.</returns>
    protected string BeginServers()
    {
        GameDevConfig.DataFolder = folder;
        GameServerConfig.Instance = null;
        Scenes.Begin();
        ServerSession.Begin(null);
        return folder;
    }

    protected static T Ask<T>(Action<MarlowNet.RpcCallback<T>> request) where T : class
    {
        T answer = null;
        request((head, reply) =>
        {
            Assert.True(head.Errno == 0, $"{head.Errno}: {head.Error}");
            answer = reply;
        });
        StepUntil(() => answer != null, typeof(T).Name);
        return answer;
    }

    /// <summary>As long as anything is awaited the back key does nothing, and a tip may hold the other keys.</summary>
    protected static void StepUntilAnswered() => StepUntil(
        static () => !ServiceNetworkManager.Instance.Service.IsWaiting && AppsManager.Instance.Invoker?.IsWaiting != true
            && !UIManager.Instance.NowFrameShouldShowLoading && !UIManager.Instance.commonTip.IsPanelActive(),
        "the answers");

    protected static void Enter(int chapter)
    {
        PortailtHallUIManager.EnterChapter(chapter);
        StepUntil(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
    }

    protected override void Leave()
    {
        ServerSession.Grown = false;
        BrindlexConfig.Instance.skipIGTutorial = true;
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
