using System;
using System.Collections.Generic;
using Brindlex;
using GameLogic;
using pbs;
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
        apps.Init(new Line(this) { URL = client.Session.ServiceURL, AppId = client.Session.ServiceAppid, UserId = PlatformManager.Instance.GetUserId(), Token = client.Session.ServiceToken });
        Manager = new KMBMobileMatchmakingManager(apps) { CheckStamina = static told => told(MatchmakingError.Success) };
        Manager.Init();
        client.Until(() =>
        {
            Update();
            return apps.Pusher.Connected;
        });
    }

    public KMBMobileMatchmakingManager Manager { get; }

    /// <summary>The next time that he makes this call, or writes this value into his lobby, it does not arrive.</summary>
    public string Loses { get; set; }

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

    private sealed class Line(LobbyMember member) : DefaultHttpServiceInvoker
    {
        public override HttpRequest CallAsync<T>(string method, IMessage args, Action<Response<T>> cb)
        {
            if (!method.EndsWith("." + member.Loses, StringComparison.Ordinal) && (args is not SetMetadataArgs written || !written.Actions.Exists(action => action.Key == member.Loses)))
            {
                return base.CallAsync(method, args, cb);
            }

            member.Loses = null;
            Invoke(() => cb(new Response<T> { Code = 500, Error = "lost" }));
            return null;
        }
    }
}
