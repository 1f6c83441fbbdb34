using System;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex;

/// <summary>Opens the battle's screen and goes into a run; when it is over, into the next.</summary>
public static class BattleStart
{
    /// <summary>Of the runs; none draws one for each.</summary>
    public static uint? Seed { get; set; }

    public static void Run()
    {
        var view = new GameObject("camera").AddComponent<Camera>();
        view.Background = Palette.Deep;
        view.CullingMask = ~(1u << BrindlexConfig.HideLayer | 1u << BrindlexConfig.MiniMapLayer);
        Camera.Main = view;
        view.GameObject.AddComponent<CameraRig>();
        GameManager.Instance.Awake();
        InGameUIManager.Create();
        UIEvents.FreeNavigation = false;
        StartRun();
    }

    private static void StartRun()
    {
        UIManager.Instance.ShowNormalLoading(true, null);
        OVEvent.ViewLayerEvent.Connect<GameOver>(OnGameOver);
        var start = new StartBattleText { Chapter = 1, PlayerName = "Wick" };
        UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(start.CardLevels);
        GameManager.Instance.StartSinglePlayer(Seed ?? (uint)Random.Shared.Next(1, int.MaxValue), new CStartBattleData { commonUpgradeData = start.ToString() });
    }

    private static void OnGameOver(GameOver e)
    {
        if (e.show)
        {
            // Not in the middle of the view's events.
            Timers.inst.Add(0, 1, StartAnew);
        }
    }

    private static void StartAnew()
    {
        UIManager.Instance.DoBattleUIEnd(true);
        GameManager.Instance.DeInit();
        LogicMain.Instance.EndBattle();
        ResourceCacheManager.Instance.ClearAll();
        StartRun();
    }
}
