using System;
using System.Collections.Generic;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// What the player finds on coming home.
public sealed partial class PortailtHallUIManager
{
    private readonly Queue<Action> news = new();
    private bool wasAsking;

    /// <summary>The window of a piece of news is on its way.</summary>
    private bool isTelling;

    /// <summary>There were news; the log tells when the last of them is closed.</summary>
    private bool hadNews;

    /// <summary>Something is asked, or about to be. A friends' battle may still wait for the player: whoever goes back to it would miss his news.</summary>
    private static bool IsAsking => UIManager.Instance.confirmationDialog.IsPanelActive() || UIManager.Instance.disconnectPanel.IsPanelActive() || UIManager.Instance.IsShowingLoading;

    /// <summary>The player's data is here and the first windows stand.</summary>
    public bool playerDataGeted { get; private set; }

    private void Open()
    {
        SceneChangeManager.Instance.ChangeSceneState(SceneState.InMainMenuScene);
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.Hall;
        AwakeLogic();
        FmodPlayer.PlayBGMByCurrentLevel();
    }

    public void AwakeLogic() => RefreshPlayer(Enter);

    /// <summary>A run may have changed much, so the player's state is asked for anew on every return; without an answer it is the one before.</summary>
    internal static void RefreshPlayer(Action enter)
    {
        if (!ServiceNetworkManager.Instance.HasAccount)
        {
            enter();
            return;
        }

        UIManager.Instance.ShowNormalLoading(true, null);

        // The hall that was left may still be asking for the same: its answer would not open this one.
        ServiceNetworkManager.Instance.Service.ClearInvokingMethods();
        PlatformSaveDataManager.Instance.GetPlayerFullInfoAsync(
            info =>
            {
                PlayerSaveData.Current.CopyPlayerFullInfoToSaveData(info);
                enter();
            },
            enter);
    }

    /// <summary>With what is known by now: without an answer that is the state before.</summary>
    private void Enter()
    {
        if (this.IsAlive() && !playerDataGeted)
        {
            RedDotManager.ReBuildNodeTree();
            if (ServiceNetworkManager.Instance.HasAccount)
            {
                MissionRequests.RequestMissionData();
            }

            CreatePrefabs();
            playerDataGeted = true;
            UIManager.Instance.ShowNormalLoading(false, null);
            DelayDoAction(ShowGameOverJumpPanel);
            DelayDoAction(HIDelayEventCtrl.Instance.OpenLobby);
            PortraitMainMenuTutorialManager.Create(Transform);
            PortraitMainMenuTutorialManager.instance.TryStartTutorial();
            CheckReconnect(TellOfSave);
            TellNews();
        }
    }

    /// <summary>What has come while the player was away, one window after the other.</summary>
    public void TellNews()
    {
        var save = PlayerSaveData.Current;
        if (save.newUnlockHeros is { Count: > 0 } heroes)
        {
            news.Enqueue(() => ShowNewHerosUnlock([.. heroes]));
        }

        if (save.newUnlockFunctions is { Count: > 0 })
        {
            news.Enqueue(ShowNewFunctionPanel);
        }

        if (save.newUnlockAssets is { Count: > 0 } || save.newUnlockChips is { Count: > 0 })
        {
            news.Enqueue(ShowNewAssetChipPanel);
        }

        var (told, level) = (save.toldLevel, save.accountLevel.Value.level);
        if (level > told)
        {
            news.Enqueue(() => ShowAccountLevelUp(told, level, AwardsOfLevels(told, level)));
        }

        if (HasAFKTake())
        {
            news.Enqueue(ShowAFKAwardPanel);
        }

        hadNews = news.Count > 0;
        Log.Info($"有需要教程等待的界面{hadNews}");
        ShowNextNews();
    }

    /// <summary>Questions are answered first, and one may lead to another, or out of the hall.</summary>
    private void FollowQuestions()
    {
        if (!IsAsking && !wasAsking)
        {
            ShowNextNews();
        }

        wasAsking = IsAsking;
    }

    private void ShowNextNews()
    {
        // Friends who meet again after a run wait in their room.
        if (SubPageCount > 0 || isTelling || IsAsking || HIDelayEventCtrl.Instance.OpensLobby)
        {
            return;
        }

        if (news.TryDequeue(out var show))
        {
            isTelling = true;
            show();
        }
        else if (hadNews)
        {
            hadNews = false;
            Log.Info("教程等待界面关了，如果有教程可以进行触发了");
        }
    }

    /// <summary>A gift shows itself when it is new, after all other news. Each time the page is refreshed one more comes, the newest first.</summary>
    public void OfferGift()
    {
        if (HallOffers.TakeNew(out var gift))
        {
            news.Enqueue(() => ShowShopGiftPanel(gift, true));
            ShowNextNews();
        }
    }

    public void CreatePrefabs()
    {
        CreateWindowSync<UIWindowBase>("MP_TopBar", true).window.Show();
        CreateWindowSync<UIWindowBase>("MP_BottomBar", true).window.Show();
        OpenSync("MP_LevelMap_Page");
        Select(static bar => bar.levelMapBtn);
    }
}
