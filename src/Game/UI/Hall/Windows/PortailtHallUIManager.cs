using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>
/// Makes the hall's windows, keeps them, and shows each in its layer: one main page, the bars over it, and sub pages above
/// all, which the back key closes one by one.
/// </summary>
/// <remarks>One entry for each window stands in the other parts, by subject.</remarks>
public sealed partial class PortailtHallUIManager : ManagerBase<PortailtHallUIManager>
{
    private const string Folder = "Portrait_UI_Prefabs/";
    private const int CanvasOrder = 10;

    public GameObject canvasRoot;
    public Transform mainPageCanvas;
    public Transform buttomCanvas;
    public Transform subPageCanvas;

    /// <summary>In the order in which they were made.</summary>
    private readonly OrderedDictionary<string, UIWindowBase> windows = [];
    private readonly List<UIWindow> bottomList = [];
    private readonly Stack<UIWindow> hallStack = [];
    private bool blockMainPage;

    /// <summary>Comes up as soon as the picture of what lies behind it is there.</summary>
    private UIWindow TmpWin;

    /// <summary>The window last brought to the front.</summary>
    public static Observable<UIWindow> currentWindow { get; } = new();

    public UIWindow MainPage { get; private set; }

    /// <summary>Whoever says no, or nothing, finds the invitation behind its door.</summary>
    public FriendCalls Calls { get; } = new(
        static invitation =>
        {
            if (UIMobileMultiplayerUI.HasStamina("NoticeError_NoEnoughStamina_To_AccpetBattle_Apply"))
            {
                UIMobileMultiplayerUI.Accept(invitation);
            }
        },
        static _ => { });

    /// <summary>With the one that comes up next.</summary>
    public int SubPageCount => hallStack.Count + (TmpWin is { windowType: WindowType.SubPage } ? 1 : 0);

    /// <summary>The hall of this scene, on a canvas of its own.</summary>
    public static PortailtHallUIManager Create()
    {
        var canvas = Canvas.Create("hall windows", CanvasOrder);
        var manager = canvas.GameObject.AddComponent<PortailtHallUIManager>();
        manager.canvasRoot = canvas.GameObject;
        manager.mainPageCanvas = AddLayer(canvas, "main pages");
        manager.buttomCanvas = AddLayer(canvas, "bars");
        manager.subPageCanvas = AddLayer(canvas, "sub pages");
        Layouts.Create("Hall/flights", canvas.Transform);
        App.Resized += manager.FitMainPages;
        manager.Open();
        return manager;
    }

    public T CreateWindowSync<T>(string name, bool active) where T : UIWindowBase =>
        (windows.TryGetValue(name, out var made) ? made : DoLoadWindowObj(name, Templates.Load(PathOf(name)), active)) as T;

    /// <summary>Answers at once for a window that is there, else after its turn in the queue of loads.</summary>
    public void CreateWindowAsync<T>(string name, bool active, Action<T> onSucceed, Action onFailed) where T : UIWindowBase
    {
        if (windows.ContainsKey(name))
        {
            Answer();
            return;
        }

        var load = Templates.LoadAsync(PathOf(name));
        UIManager.Instance.AddLoadingTask(load, () =>
        {
            // Two may have asked before the first load was done, and the hall may be gone.
            if (this.IsAlive() && !windows.ContainsKey(name))
            {
                DoLoadWindowObj(name, load.Template, active);
            }

            Answer();
        });

        void Answer()
        {
            if (this.IsAlive() && windows.GetValueOrDefault(name) is T window)
            {
                onSucceed?.Invoke(window);
            }
            else
            {
                onFailed?.Invoke();
            }
        }
    }

    public void CheckOutPrefab<T>(string path, Action<T> onSucceed, Action onFailed) where T : UIWindowBase
    {
        if (string.IsNullOrEmpty(path))
        {
            onFailed?.Invoke();
        }
        else
        {
            CreateWindowAsync(path, true, onSucceed, onFailed);
        }
    }

    public bool CheckOutPrefab<T>(string path, out T window) where T : UIWindowBase
    {
        window = string.IsNullOrEmpty(path) ? null : CreateWindowSync<T>(path, true);
        return window != null;
    }

    /// <summary>The main page if it is one, else the last made; loads nothing.</summary>
    public T GetWindow<T>() where T : UIWindowBase
    {
        if (MainPage?.GetComponent<T>() is { } main)
        {
            return main;
        }

        for (var i = windows.Count - 1; i >= 0; i--)
        {
            if (windows.GetAt(i).Value is T window)
            {
                return window;
            }
        }

        return null;
    }

    public Transform GetParent(WindowType kind) => kind switch
    {
        WindowType.BottomPage => buttomCanvas,
        WindowType.Mainpage => mainPageCanvas,
        WindowType.SubPage => subPageCanvas,
        _ => canvasRoot.Transform,
    };

    /// <summary>What a sub page was opened from.</summary>
    public T Below<T>(UIWindow page) where T : UIWindowBase => hallStack.SkipWhile(open => open != page).Skip(1).FirstOrDefault() is { } open
        ? open.GetComponent<T>()
        : MainPage?.GetComponent<T>() ?? beside?.GetComponent<T>();

    public void InternalShow(UIWindowBase window) => Show(window?.window);

    /// <summary>The next main page does not open.</summary>
    public void SetBlockMainPage(bool block) => blockMainPage = block;

    public void Show(UIWindow window)
    {
        if (!window.IsAlive())
        {
            return;
        }

        PlaceWaiting();
        if (!window.isVisible && App.IsFrameDrawn && window.BlurBgImg?.Get() is { } backdrop && Camera.Main?.GetComponent<UIGaussianBlurManager>() is { } blur)
        {
            // Filled already, but no part of the picture.
            TmpWin = window;
            window.GameObject.GetOrAddComponent<UIGroup>().Alpha = 0;
            blur.rImg = backdrop;
            blur.afterRenderFinishCallback = () => DelayDoAction(PlaceWaiting);
            blur.ReStart();

            // Whatever becomes of the picture.
            StartRoutine(PlaceAfterNext());
        }
        else
        {
            Place(window);
        }
    }

    /// <summary>What opens at the end of a frame has its picture taken in the next one.</summary>
    private IEnumerator<Wait> PlaceAfterNext()
    {
        yield return Wait.NextFrame;
        yield return Wait.EndOfFrame;
        PlaceWaiting();
    }

    private void PlaceWaiting()
    {
        if (TmpWin is { } window)
        {
            TmpWin = null;
            window.GetComponent<UIGroup>().Alpha = 1;
            TryToShow(window, () => Place(window));
        }
    }

    /// <summary>Once what runs in this frame is done.</summary>
    public void DelayDoAction(Action action)
    {
        if (action != null)
        {
            StartRoutine(DelayDo(action));
        }
    }

    protected override void Update()
    {
        if (!GameBuild.IsKeyboard)
        {
            OVEvent.ViewLayerEvent.Update();
        }

        RedDotManager.Update();
        FollowQuestions();
        Calls.Follow();
    }

    protected override void OnDestroy()
    {
        Log.Info("PortailtHallUIManager OnDestroy");
        App.Resized -= FitMainPages;
        GameObject.Destroy(uprightCanvas?.GameObject);
        GameObject.Destroy(flightsCanvas?.GameObject);
        ReleaseInstance();
        if (instance == null)
        {
            // The hall of the next scene has badges and windows of its own.
            RedDotManager.ClearAll();
            currentWindow.Value = null;
        }
    }

    private static IEnumerator<Wait> DelayDo(Action action)
    {
        yield return Wait.EndOfFrame;
        action();
    }

    private static Transform AddLayer(Canvas canvas, string name)
    {
        var layer = new GameObject(name, canvas.Transform);
        layer.AddComponent<UIRect>().Fill(Vector4.Zero);
        return layer.Transform;
    }

    private UIWindowBase DoLoadWindowObj(string name, GameObject template, bool active)
    {
        if (template == null)
        {
            return null;
        }

        var kind = template.GetComponent<UIWindow>().windowType;
        var obj = GameObject.Instantiate(template, GameBuild.IsKeyboard ? BroadParent(name) : GetParent(kind));
        obj.Name = name;
        UIButtonSound.AttachButtonSound(obj, false);
        var window = obj.GetComponent<UIWindowBase>();
        windows[name] = window;
        obj.SetActive(active);
        window.Init();
        window.window.blockPlayerInput |= GameBuild.IsKeyboard;
        window.window.takesKeys = kind == WindowType.SubPage;
        return window;
    }

    private void Place(UIWindow window)
    {
        switch (GameBuild.IsKeyboard ? WindowType.SubPage : window.windowType)
        {
            case WindowType.Mainpage when blockMainPage:
                blockMainPage = false;
                break;
            case WindowType.Mainpage:
                ShowMainPage(window);
                break;
            case WindowType.BottomPage:
                bottomList.Add(window);
                CalculateBottomWindow();
                break;
            default:
                isTelling = false;

                // One that lies below comes up again; it is never there twice.
                while (hallStack.Contains(window) && hallStack.Peek() != window)
                {
                    CloseTop();
                }

                if (!hallStack.TryPeek(out var top) || top != window)
                {
                    hallStack.Push(window);
                }

                window.Transform.SetAsLastSibling();
                RaiseCanvas(window);
                window.Show();
                currentWindow.Value = window;
                Focus(window);
                break;
        }
    }
}
