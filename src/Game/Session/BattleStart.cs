using System;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex;

/// <summary>Opens the battle's screen and goes into a run; when it is over, into the next.</summary>
public static class BattleStart
{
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
        var start = new StartBattleText { Chapter = 1, PlayerName = "Wick" };
        GameManager.Instance.StartSinglePlayer((uint)Random.Shared.Next(1, int.MaxValue), new CStartBattleData { commonUpgradeData = start.ToString() });
    }
}
