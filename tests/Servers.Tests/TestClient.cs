using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using Brindlex;
using Gravenmoor.Servers;
using MarlowNet;
using Xunit;

namespace Gravenmoor.Tests;

/// <summary>A game's whole way to its servers, over the network of this computer.</summary>
internal sealed class TestClient : IAccountView, IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("client").FullName;
    private readonly string before = GameDevConfig.DataFolder;
    private GameServers servers;

    private readonly Func<string, GameServers> start;

    /// <param name="start">Servers for a folder; none for those that the game runs for one player.</param>
    public TestClient(Func<string, GameServers> start = null)
    {
        this.start = start ?? (static folder => new GameServers(folder));
        GameDevConfig.DataFolder = folder;
        // The test before may have ended in a battle.
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.TitleMenu;
        PlatformManagerCreator.Create();
        StartServers();
    }

    public GameServers Servers => servers;

    /// <summary>Of the servers and the game.</summary>
    public string Folder => folder;

    public ServiceNetworkManager Session => ServiceNetworkManager.Instance;

    /// <summary>What the player was told.</summary>
    public List<string> Shown { get; } = [];

    public List<int> Hints { get; } = [];

    /// <summary>What the player says to questions.</summary>
    public bool SaysYes { get; set; }

    public static BuildVersionConfig Build => BuildVersionConfig.Instance;

    /// <summary>New servers and a new game, which know no more than their files.</summary>
    public void StartServers(TimeProvider clock = null)
    {
        RestartServers();
        StartGame(clock);
    }

    /// <summary>The game that ran does not end: it is gone.</summary>
    public void StartGame(TimeProvider clock = null) => ServiceNetworkManager.Instance = new ServiceNetworkManager(clock) { View = this };

    public void RestartServers()
    {
        servers?.Dispose();
        servers = start(folder);
        GameServerConfig.Instance = new GameServerConfig { areaId = "here", battleServicePort = servers.BattlePort, serverConfig = { ["here"] = new ConfigData { loginBaseURL = servers.Address } } };
    }

    /// <returns>Whether the player is in.</returns>
    public bool Login(string key = null, string account = null)
    {
        bool? result = null;
        Shown.Clear();
        Session.LogicFullLogin(true, account ?? Build.DebugAccountId, "LoginType_Common", key ?? AccountKey.Secret, "", () => result = true, () => result = false);
        Until(() => result != null || Shown.Count > 0);
        return result == true;
    }

    public T Ask<T>(Action<RpcCallback<T>> request) where T : class
    {
        var (head, reply) = Try(request);
        Assert.True(head.Errno == 0, $"{head.Errno}: {head.Error}");
        return reply;
    }

    public (NetHead Head, T Reply) Try<T>(Action<RpcCallback<T>> request) where T : class
    {
        (NetHead, T)? answer = null;
        request((head, reply) => answer = (head, reply));
        Until(() => answer != null);
        return answer.Value;
    }

    /// <summary>Lets frames go by until something has happened.</summary>
    public void Until(Func<bool> happened)
    {
        var giveUp = DateTime.UtcNow.AddSeconds(60);
        while (!happened())
        {
            Assert.True(DateTime.UtcNow < giveUp, "nothing happened");
            Session.Update(0.005f);
            GameLogic.SaveManager.Update();
            NetConnectorManager.Instance.Update();
            Thread.Sleep(5);
        }
    }

    public void Dispose()
    {
        Session.DeInit();
        servers.Dispose();
        GameDevConfig.DataFolder = before;
        Directory.Delete(folder, true);
    }

    void IAccountView.ShowDialog(string text, Action confirmed, bool staysThroughScenes)
    {
        Shown.Add(text);
        confirmed?.Invoke();
    }

    void IAccountView.Ask(string text, Action<bool> answered) => answered(SaysYes);

    void IAccountView.ShowErrorHint(int errorNumber) => Hints.Add(errorNumber);
}
