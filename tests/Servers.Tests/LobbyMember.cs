using System.Collections.Generic;
using Brindlex;
using GameLogic;
using pto;
using wend_core;
using Xunit;

namespace Gravenmoor.Tests;

/// <summary>A player in lobbies, beside others of this process.</summary>
internal sealed class LobbyMember
{
    private readonly AppsManager apps = new();

    /// <summary>Logs in; the last one who did is the one whose requests are answered.</summary>
    public LobbyMember(TestClient client, string account)
    {
        Assert.True(client.Login("the key of " + account, account));
        apps.Init(client.Session.ServiceURL, client.Session.ServiceAppid, PlatformManager.Instance.GetUserId(), client.Session.ServiceToken);
        Manager = new KMBMobileMatchmakingManager(apps) { CheckStamina = static told => told(MatchmakingError.Success) };
        Manager.Init();
        client.Until(() =>
        {
            Update();
            return apps.Pusher.Connected;
        });
    }

    public KMBMobileMatchmakingManager Manager { get; }

    /// <summary>What the others see of a player with a hero.</summary>
    public static List<KeyValuePair<string, string>> DataOf(int hero) =>
    [
        new(LobbyKeys.Hero, $"{hero}"), new(LobbyKeys.StartData, SaveText.Write(new CStartBattleData { commonUpgradeData = new StartBattleText().ToString() })), new(LobbyKeys.DataReady, "true"),
    ];

    public void Update()
    {
        apps.Update(0.01f);
        Manager.Update();
    }
}
