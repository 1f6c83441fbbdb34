using System;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Logic.Tests.Support;

namespace Brindlex.Tests;

/// <summary>Displays of real units, made from the game's own templates.</summary>
public abstract class ShownUnits : IDisposable
{
    protected readonly TestBattle battle;

    protected ShownUnits()
    {
        App.Headless();
        GameComponents.Register();

        // A window of another test may still ask for one, and nobody plays meanwhile.
        GameManager.Instance.ClearPause();
        battle = new TestBattle(content: true);
    }

    public void Dispose()
    {
        DungeonUnitDisplayManager.Instance.DeInit();

        // A run shows its screens once all its players have displays, and counts these among them.
        GameManager.Instance.playerDisplays.Clear();
        battle.Dispose();
    }

    /// <summary>The second player at a device and the first.</summary>
    protected (Player Second, Player First) ShareDevice()
    {
        var (first, second) = (battle.AddHero(LSVector2.zero, 0), battle.AddHero(LSVector2.zero, 1));
        BattleData.playCount = 2;
        BattleData.Instance.battleMode = BattleMode.E_OFFLINE;
        return (second, first);
    }

    protected static T Show<T>(DungeonUnit unit, string template) where T : DungeonUnitDisplay
    {
        DungeonUnitManager.Start();
        var display = GameObject.Instantiate(Templates.Load(template)).GetComponent<T>();
        display.Init(unit);
        App.Step(0.01f);
        return display;
    }

    /// <summary>As a battle does: other displays take note of it.</summary>
    protected static void ShowInBattle(DungeonUnit unit)
    {
        DungeonUnitDisplayManager.Instance.Init();
        OVEvent.ViewLayerEvent.Invoke(new OnUnitCreate { unit = unit });
        OVEvent.ViewLayerEvent.Update();
    }
}
