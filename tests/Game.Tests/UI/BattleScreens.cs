using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.UI;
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
        GameManager.Instance.ResetData();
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

    /// <summary>Effects that play once more, for nothing, when the screens come back for the next floor.</summary>
    public List<string> EffectsThatComeBack()
    {
        GameObject[] shown = [Windows.GetWindow<UIMobileBattleHUD>().GameObject, Windows.uiTouchController.GameObject];
        var effects = shown.SelectMany(static screen =>
        {
            var all = new List<TweenAnimation>();
            screen.GetComponentsInChildren(all, true);
            return all.FindAll(static effect => effect.Loops > 0);
        }).ToList();
        foreach (var effect in effects)
        {
            for (var node = effect.Transform; node != null; node = node.Parent)
            {
                node.GameObject.SetActive(true);
            }

            effect.Restart();
        }

        Run(5);
        Array.ForEach(shown, static screen => screen.SetActive(false));
        Run();
        Array.ForEach(shown, static screen => screen.SetActive(true));
        Run();
        return [.. effects.Where(static effect => effect.IsPlaying && effect.GameObject.ActiveInHierarchy).Select(static effect => effect.GameObject.Name).Distinct()];
    }

    public void Dispose()
    {
        Windows.ShowSetting(false);
        UIManager.Instance.CloseMachines();
        Services.BattleLink = before;
        Battle.Dispose();
        OVEvent.ViewLayerEvent.Clear();
    }
}
