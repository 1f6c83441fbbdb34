using System;
using System.Collections.Generic;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>
/// Makes the windows of a run, keeps them, and puts a shown one above all that are not sorted higher.
/// </summary>
/// <remarks>One entry for each window stands in InGameUIManager.Windows, what the battle's display passes on in InGameUIManager.Hud.</remarks>
public sealed partial class InGameUIManager : ManagerBase<InGameUIManager>
{
    private const string Folder = "Portrait_UI_Prefabs/";

    /// <summary>Windows lie above the touch controls, and so keep touches from them.</summary>
    private const int CanvasOrder = 10;
    private const int TouchCanvasOrder = 5;

    private const int defaultWindowOrder = 0;

    /// <summary>Of what tells of one thing, over the window that it was opened from.</summary>
    private const int DetailOrder = 99;

    private static readonly Dictionary<Type, int> windowsorts = new()
    {
        [typeof(UIMobileBattleHUD)] = -99,
        [typeof(PortraitUIMobileIGPickupPanel)] = -97,

        // A friend at the same device may come to a rift or an altar while another stands at a machine, whose page the back key closes.
        [typeof(UIRiftPanel)] = -96,
        [typeof(UIBossTriggerPanel)] = -96,

        // A lesson may have something new to say in the moment in which the player asks for a break.
        [typeof(UITutorialPanel)] = -1,
        [typeof(UIMobileEnergySelectChipPanel)] = 10,
        [typeof(UIAwardTriggerPanel)] = 10,

        // Whoever falls while he chooses has five seconds.
        [typeof(UIMobileRelivePanel)] = 20,
        [typeof(UIMobileGameOver)] = 50,
        [typeof(UIGameOverPanel)] = 50,
        [typeof(PortraitFirstEnergyTutorial)] = 100,
        [typeof(PortraitFirstItemTutorial)] = 101,
        [typeof(UIMobileBombDetailPanel)] = DetailOrder,
        [typeof(UIMobileItemDetailPanel)] = DetailOrder,
        [typeof(UIMobileChipDetailPanel)] = DetailOrder,
        [typeof(UIMobileWeaponDetailPanel)] = DetailOrder,
        [typeof(UIMobileWeaponTrialTicketDetail)] = DetailOrder,
        [typeof(PortraitUIMobileCommonItemPanel)] = DetailOrder,
        [typeof(PortraitUIMobileModDetailPanel)] = DetailOrder,
        [typeof(PortraitUIMobileArtifactDetailPanel)] = DetailOrder,
    };

    public GameObject canvasRoot;

    /// <summary>The slots of the local player, on a canvas of their own below the windows.</summary>
    public UITouchPanelController uiTouchController;

    /// <summary>In the order in which they were made.</summary>
    private readonly OrderedDictionary<string, UIWindowBase> windowsDic = [];

    /// <summary>The slot of carried items shows from the player's first item on, also in later runs.</summary>
    public static bool CanShowItemIcon => Game.gameMode == GameLogic.GameManager.GameMode.MultiPlayer
        || TutorialModule.StepOf(TutorialStepType.GetFirstItem) > 0 || Game.GetLocalPlayer()?.FirstItem != null;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    /// <summary>The manager of a battle, on a canvas of its own.</summary>
    public static InGameUIManager Create()
    {
        var canvas = Canvas.Create("battle windows", CanvasOrder);
        var manager = canvas.GameObject.AddComponent<InGameUIManager>();
        manager.canvasRoot = canvas.GameObject;
        return manager;
    }

    public T CreateWindow<T>(string prefabname) where T : UIWindowBase
    {
        if (windowsDic.TryGetValue(prefabname, out var made))
        {
            return made as T;
        }

        var (path, root) = HomeOf(prefabname);
        var template = Templates.Load(path) ?? throw new InvalidOperationException($"there is no window {prefabname}");
        var obj = GameObject.Instantiate(template, root);
        var window = obj.GetComponent<T>() ?? throw new InvalidOperationException($"{prefabname} is no {typeof(T).Name}");
        windowsDic.Add(prefabname, window);
        obj.SetActive(true);
        window.Init();
        window.window.takesKeys |= IsDetail(window);
        return window;
    }

    public bool CheckOutPrefab<T>(out T window, string path) where T : UIWindowBase
    {
        window = string.IsNullOrEmpty(path) ? null : CreateWindow<T>(path);
        return window != null;
    }

    public T GetWindow<T>() where T : UIWindowBase
    {
        foreach (var made in windowsDic.Values)
        {
            if (made is T window)
            {
                return window;
            }
        }

        return null;
    }

    public bool IsShowing<T>() where T : UIWindowBase => GetWindow<T>() is { window.isVisible: true };

    public static int GetSortLevel(UIWindowBase window) => windowsorts.GetValueOrDefault(window.GetType(), defaultWindowOrder);

    public T ShowByPath<T>(string path, Action<T> doWorkBeforeShow = null, Action<T> doWorkAfterShow = null) where T : UIWindowBase
    {
        if (!CheckOutPrefab(out T window, path))
        {
            return null;
        }

        if (!window.window.isVisible && UIEvents.Selected?.Transform.IsChildOf(window.Transform) == true)
        {
            // Pressed a moment ago, maybe by a friend whose turn it was: the next one does not begin at "Give up".
            UIEvents.Select(null);
        }

        Place(window);
        window.window.ShowChildren();
        try
        {
            doWorkBeforeShow?.Invoke(window);
        }
        catch (Exception e)
        {
            Log.Exception(e);
            if (window.window.responseTypeInGame == IGWindowSystemBackResponseType.Close)
            {
                // It would lie over the fight, and nothing closes what was never shown. For all others the battle waits: half a question can be answered.
                window.window.TakeAway();
                return window;
            }
        }

        window.window.Show();
        LeaveKeysAbove(window);
        doWorkAfterShow?.Invoke(window);
        if (GameBuild.IsKeyboard && window.window.blockPlayerInput && UIEvents.Selected?.Transform.IsChildOf(window.Transform) != true)
        {
            UIEvents.SelectFirst(window.GameObject);
        }

        return window;
    }

    public void CloseByPath(string path)
    {
        if (windowsDic.TryGetValue(path, out var made) && made.window.isVisible)
        {
            made.window.Hide();
        }
    }

    public void CloseAll() => CloseEach(static _ => true);

    /// <summary>What tells of one thing, once nobody can take that any more.</summary>
    public void CloseDetails() => CloseEach(IsDetail);

    /// <summary>The back key: only the topmost window answers.</summary>
    public void Back()
    {
        if ((TopOf(canvasRoot) ?? TopOf(menuRoot) ?? TopOf(hudRoot)) is not { } top)
        {
            return;
        }

        switch (top.window.responseTypeInGame)
        {
            case IGWindowSystemBackResponseType.Close:
                top.window.Hide();
                break;
            // In the lessons the key belongs to them; the button is there all the same.
            case IGWindowSystemBackResponseType.ShowSetting when GameBuild.IsKeyboard || Game.gameMode != GameLogic.GameManager.GameMode.Tutorial:
                ShowBreak();
                break;
        }
    }

    protected override void Start()
    {
        ReleaseInput();
        MakeBroadRoots();
        var controls = Canvas.Create("touch controls", TouchCanvasOrder);
        uiTouchController = Layouts.Create("MobileUI/touch_controls", controls.Transform).GetComponent<UITouchPanelController>();
        CreateWindow<UIMobileBattleHUD>(BattlePanelPath);
        ConnectFirstTimes();
        WatchFights();
        CreateWindow<PortraitUIMobileIGPickupPanel>(PickupPanelPath);
        InputMap.ControllerPreDisconnect += OnControllerLost;
    }

    protected override void OnDestroy()
    {
        InputMap.ControllerPreDisconnect -= OnControllerLost;
        Log.Info("InGameUIManager OnDestroy");
        DisConnectFirstTimes();
        UIEvents.OnlyPlayer = null;
        GameObject.Destroy(uiTouchController?.Transform.Parent.GameObject);
        GameObject.Destroy(hudRoot);
        GameObject.Destroy(menuRoot);
        ReleaseInstance();
    }

    /// <summary>Nothing of an earlier scene keeps the player's hands tied but a question, which stays until it is answered.</summary>
    private static void ReleaseInput()
    {
        while (InputLimits.Player is { } limit)
        {
            InputLimits.ReleasePlayer(limit);
        }

        var question = UIManager.Instance.confirmationDialog;
        if (question.IsPanelActive())
        {
            InputLimits.LimitPlayer(question.GameObject);
        }
    }

    private void CloseEach(Predicate<UIWindowBase> which)
    {
        for (var i = 0; i < windowsDic.Count; i++)
        {
            var made = windowsDic.GetAt(i).Value;
            if (made.window.isVisible && which(made))
            {
                made.window.Hide();
            }
        }
    }

    private static bool IsDetail(UIWindowBase window) => GetSortLevel(window) == DetailOrder;

    private static UIWindowBase TopOf(GameObject root)
    {
        for (var i = (root?.Transform.ChildCount ?? 0) - 1; i >= 0; i--)
        {
            if (root.Transform.GetChild(i).GameObject.GetComponent<UIWindowBase>() is { window.isVisible: true } top)
            {
                return top;
            }
        }

        return null;
    }

    /// <summary>Directly below the lowest visible window that is sorted higher, else on top.</summary>
    private static void Place(UIWindowBase shown)
    {
        var level = GetSortLevel(shown);
        var children = shown.Transform.Parent;
        for (var i = 0; i < children.ChildCount; i++)
        {
            if (children.GetChild(i).GameObject.GetComponent<UIWindowBase>() is { window.isVisible: true } other && GetSortLevel(other) > level)
            {
                var own = shown.Transform.SiblingIndex;
                shown.Transform.SiblingIndex = own < i ? i - 1 : i;
                return;
            }
        }

        shown.Transform.SetAsLastSibling();
    }

    /// <summary>What comes up beneath another window, such as a vote beneath a choice of chips, does not take its keys. What was open and comes up above others has them again.</summary>
    private static void LeaveKeysAbove(UIWindowBase shown)
    {
        var windows = shown.Transform.Parent;
        for (var i = shown.Transform.SiblingIndex; i < windows.ChildCount; i++)
        {
            windows.GetChild(i).GameObject.GetComponent<UIWindow>()?.KeepKeys();
        }
    }
}
