using System;
using System.Collections.Generic;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Logic.Tests.Support;
using pto;

namespace Brindlex.Tests;

/// <summary>A battle with one hero, its windows, and an ear for the commands that they send.</summary>
public sealed class BattleScreens : IDisposable, IBattleLink
{
    private readonly IBattleLink before = Services.BattleLink;

    public BattleScreens()
    {
        App.Headless(1080, 1920);
        GameManager.Instance.ClearPause();
        GameComponents.Register();
        Layouts.Clear();
        OVEvent.ViewLayerEvent.Clear();
        Battle = new TestBattle(content: true);
        Player = Battle.AddHero(LSVector2.zero, 0);
        Services.BattleLink = this;
        Windows = InGameUIManager.Create();
        App.Step();
        Sent.Clear();
    }

    public TestBattle Battle { get; }

    public Player Player { get; }

    public InGameUIManager Windows { get; }

    public List<FrameSycCommand> Sent { get; } = [];

    /// <summary>The player at this device for whom the last command was sent.</summary>
    public int SentFor { get; private set; }

    public bool DisableSendFrame { get; set; }

    public int PingMilliseconds => 0;

    public void Send(FrameSycCommand command, int localIndex = 0, bool force = false)
    {
        Sent.Add(command);
        SentFor = localIndex;
    }

    /// <summary>Lets the screens hear what happened, then some time pass.</summary>
    public void Run(float seconds = 0.1f)
    {
        OVEvent.ViewLayerEvent.Update();
        Player.ReadEvent();
        for (; seconds > 0; seconds -= 0.1f)
        {
            App.Step(Math.Min(seconds, 0.1f));
        }
    }

    public void Dispose()
    {
        Windows.ShowSetting(false);
        Services.BattleLink = before;
        Battle.Dispose();
        OVEvent.ViewLayerEvent.Clear();
    }
}
