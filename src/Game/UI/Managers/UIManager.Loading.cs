using System;
using System.Collections.Generic;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A template on its way and what follows.</summary>
public readonly record struct LoadingTaskData(TemplateRequest asyncTask, Action onCompleteAction);

/// <summary>Loading screens, and loads that finish one at a time in the order in which they were asked for.</summary>
public sealed partial class UIManager
{
    /// <summary>Seconds without a press, after which the next one is meant for what has come up.</summary>
    private const double PressesPause = 0.5;

    private readonly Queue<LoadingTaskData> loadingTaskQueue = new();
    private LoadingTaskData? currentLoadingTask;
    private bool lastFrameIsInvokeRequest;
    private double pressingUntil;
    private RoutineHandle pump;

    /// <summary>The loading screen covers the game.</summary>
    public bool IsShowingLoading => loadingScreen.IsPanelActive();

    /// <summary>Something is awaited. The title does not say so.</summary>
    public bool NowFrameShouldShowLoading =>
        GameLogic.GameManager.Instance.gameMode != GameLogic.GameManager.GameMode.TitleMenu
        && (loadingTaskQueue.Count > 0 || currentLoadingTask != null || ServiceNetworkManager.Instance.Service.ShouldShowLoading || PlatformManager.Instance is { ShouldShowLoadingAd: true });

    /// <summary>An answer, or the next scene.</summary>
    public static bool AwaitsSomething => living.IsAlive() && (living.lastFrameIsInvokeRequest || living.IsShowingLoading);

    public void AddLoadingTask(TemplateRequest asyncTask, Action onComplete)
    {
        if (asyncTask != null)
        {
            loadingTaskQueue.Enqueue(new LoadingTaskData(asyncTask, onComplete));
        }
    }

    public void ClearLoadingTask()
    {
        loadingTaskQueue.Clear();
        loadingPanel.Close();
        currentLoadingTask = null;
    }

    public UILoadingScreen ShowNormalLoading(bool show, Action loadingAction)
    {
        Log.Info($"ShowNormalLoading {show}");
        Cover(show);
        if (show)
        {
            loadingScreen.ShowNormal(loadingAction);
        }

        return loadingScreen;
    }

    public void ShowLevelLoading(bool show, int nextLevel, Action loadingAction)
    {
        Cover(show);
        if (show)
        {
            loadingScreen.ShowLevelLoading(nextLevel, loadingAction);
        }
    }

    public void ShowCutSceneLoading(bool show, Action loadingAction)
    {
        Cover(show);
        if (show)
        {
            loadingScreen.ShowCutScene(loadingAction);
        }
    }

    public UIChangeRoomFlashScreen ShowChangeRoomFlashScreen(bool show)
    {
        if (show)
        {
            changeRoomFlashScreen.Show();
        }
        else
        {
            changeRoomFlashScreen.Close();
        }

        return changeRoomFlashScreen;
    }

    private void Cover(bool show)
    {
        if (show)
        {
            loadingScreen.Show();
        }
        else
        {
            loadingScreen.Close();
        }
    }

    private void FollowRequests()
    {
        var wanted = NowFrameShouldShowLoading;
        if (wanted && !lastFrameIsInvokeRequest)
        {
            loadingPanel.Show();
        }
        else if (!wanted && lastFrameIsInvokeRequest)
        {
            loadingPanel.Close();
        }

        lastFrameIsInvokeRequest = wanted;

        // Presses count while the game loads, too.
        var isPressingOn = IsPressingOn();

        // Like touches, which these keep off. Only the word of a lost connection lies above them.
        UIEvents.KeysWait = (wanted || IsShowingLoading || isPressingOn) && !disconnectPanel.IsPanelActive();
    }

    /// <summary>Something comes up that nobody has asked for: presses that follow at once are still meant for what lay there.</summary>
    public void AwaitPause()
    {
        pressingUntil = GameTime.UnscaledNow + PressesPause;
        UIEvents.HoldBack((float)PressesPause);
    }

    /// <summary>Whoever pressed while the game loaded, or at the title, and has not paused since does not mean what comes up.</summary>
    private bool IsPressingOn()
    {
        var isTitle = GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.TitleMenu;
        if ((isTitle || IsShowingLoading || GameTime.UnscaledNow < pressingUntil) && Hands.Presses)
        {
            pressingUntil = GameTime.UnscaledNow + PressesPause;
        }

        return !isTitle && GameTime.UnscaledNow < pressingUntil;
    }

    private IEnumerator<Wait> PumpLoads()
    {
        while (true)
        {
            if (!loadingTaskQueue.TryDequeue(out var next))
            {
                yield return Wait.NextFrame;
                continue;
            }

            currentLoadingTask = next;
            while (!next.asyncTask.IsDone)
            {
                yield return Wait.NextFrame;
            }

            try
            {
                next.onCompleteAction?.Invoke();
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }

            currentLoadingTask = null;
        }
    }
}
