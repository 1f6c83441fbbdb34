using System;
using System.Numerics;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What a battle needs of the shared screens.</summary>
public sealed partial class UIManager
{
    internal const string ChatPanel = "Message_Panel";

    /// <summary>The controls of the player at this device.</summary>
    public InputPlayer RewiredInput => RewiredInputManager.Instance.GetRewired(GameLogic.GameManager.Instance.GetLocalPlayer()?.PlayerIndex ?? 0);

    /// <summary>Picked up in the run that has just ended.</summary>
    public int OriginalCassette { get; private set; }

    /// <summary>Before the run that has just ended.</summary>
    public int OriginalMaxPassedDifficulity { get; private set; }

    /// <summary>The local player is there, at the start of a run and of every floor.</summary>
    public void DoBattleUIStart()
    {
        OVEvent.ViewLayerEvent.Connect<GameOver>(OnGameOver);
        OVEvent.ViewLayerEvent.Connect<UIErrorHint>(OnUIErrorHint);
    }

    /// <param name="bClearViewEvent">The run is over; otherwise the next floor follows.</param>
    public void DoBattleUIEnd(bool bClearViewEvent)
    {
        if (bClearViewEvent)
        {
            OVEvent.ViewLayerEvent.Clear();
        }
        else
        {
            OVEvent.ViewLayerEvent.DisConnect<GameOver>(OnGameOver);
            OVEvent.ViewLayerEvent.DisConnect<UIErrorHint>(OnUIErrorHint);
        }

        DestroyBattlePanels();
        closingQuestion.window.DoHide();
        InGameUIManager.instance?.CloseMachines();
        InGameUIManager.instance?.ShowChooseRoom(false);
        InGameUIManager.instance?.ShowBattlePanel(false);
    }

    public void ShowHint(ErrorReason reason)
    {
        var key = reason switch
        {
            ErrorReason.NoEnoughMoney => "Error_Hint_Not_Enough_Money",
            ErrorReason.NoEnoughEnergy => "Error_Hint_Not_Enough_Energy_Tip",
            ErrorReason.OverRefreshNum => "Error_Hint_Over_RefreshNum",
            ErrorReason.SameChip => "Error_Hint_Same_Chip_Hint",
            ErrorReason.NotHurt => "Error_Hint_Not_Hurt",
            ErrorReason.CannotHeal => "Error_Hint_Cannot_Heal",
            ErrorReason.NoChipToBurn => "Error_Hint_No_Chip_To_Burn",
            _ => null,
        };
        if (key != null)
        {
            commonHint.ShowHint(Texts.Get(key));
        }
    }

    /// <summary>Opens the sentences that players far apart can say to each other, or closes them.</summary>
    public void ShowChatMessagePanel(bool show, bool isKeyboard)
    {
        if (!GameLogic.GameManager.Instance.IsOnlineMultiPlayer)
        {
            return;
        }

        if (GetPanel<UIChatMessagePanel>(ChatPanel) is { GameObject.ActiveSelf: true })
        {
            ClosePanel(ChatPanel);
        }
        else if ((show || GetPanel<UIChatMessagePanel>(ChatPanel) != null) && ShowPanel<UIChatMessagePanel>(ChatPanel, 0, PanelMutexLevel.PanelMutexNone) is { } panel)
        {
            panel.isKeyBoard = isKeyboard;
            panel.SetData();
        }
    }

    /// <summary>A sentence's key does what a tap on it does while the ring is open.</summary>
    /// <returns>False when there is no ring, or not that sentence in it.</returns>
    public bool SayInRing(int message)
    {
        var ring = GetPanel<UIChatMessagePanel>(ChatPanel);
        var slot = ring is { GameObject.ActiveSelf: true } ? Array.Find(ring.messageSlotList, slot => slot.GameObject.ActiveSelf && slot.MessageIndex == message) : null;
        if (slot != null)
        {
            ring.Say(slot);
        }

        return slot != null;
    }

    public void PlayUpgradeSuccessSFX() => FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.commonSuccessSfx);

    /// <summary>The connection was lost for good: there is only the way back.</summary>
    public void ShowDisconnectPanel(bool show, string text)
    {
        Log.Info($"ShowDisconnectPanel, show {show} text {text} DisconnectPanel {disconnectPanel}");
        if (show)
        {
            disconnectPanel.Show(PanelState.OutGameReconnect, false);
            disconnectPanel.SetText(text);
            disconnectPanel.EnableBackAction();
        }
        else
        {
            disconnectPanel.Close();
        }
    }

    /// <summary>The lessons are done with: a last word, then the hall.</summary>
    public void ShowTutorialOverPanel()
    {
        if (ShowPanel<UITutorialOverPanel>(UITutorialOverPanel.Path, 0, PanelMutexLevel.PanelMutexNone) == null)
        {
            ShowNormalLoading(true, GameManager.Instance.ReturnToHall);
        }
    }

    /// <summary>Where keys are chosen and touch controls arranged the battle would not be seen to ask something. What the player has changed there is kept.</summary>
    public void CloseControls()
    {
        if (controlRemapping.IsPanelActive())
        {
            controlRemapping.CloseAtOnce();
        }

        if (customControl.IsPanelActive())
        {
            customControl.Keep();
        }
    }

    private void OnGameOver(GameOver e)
    {
        // The fight is no longer heard, nor its drums, nor a boss's music.
        GameManager.Instance.ShowsResult = true;
        FmodPlayer.PlayBGMByCurrentLevel();
        FmodPlayer.BGMIntensity = MusicIntensity.Chill;
        if (GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.Tutorial)
        {
            ShowTutorialOverPanel();
            return;
        }

        ClosePanel(ChatPanel);

        // Nobody is to be brought back into a run that is over.
        BattleNet.Instance.OnDisconnectCallback = static () => Log.Info("battle net disconnect in game over");
        if (GameLogic.GameManager.Instance.IsOnlineMultiPlayer)
        {
            HIDelayEventCtrl.Instance.Begin(e.orginChatper);
        }

        // The account may have come further on another device.
        (OriginalCassette, OriginalMaxPassedDifficulity) = (e.originalCassette, Math.Max(e.originalMaxPassedDifficulity, PlayerSaveData.Current.maxPassedDifficulty));
        if (IsGameMended(e) && ShowPanel<UICutSceneTailPanel>("CutSceneTail_Panel", 0, PanelMutexLevel.PanelMutexNone) is { } tail)
        {
            tail.Ended += () => ShowResult(e);
        }
        else
        {
            ShowResult(e);
        }

        if (GameLogic.GameManager.Instance.IsOnline)
        {
            NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
        }
    }

    /// <summary>The last chapter of the last planet was won.</summary>
    private static bool IsGameMended(in GameOver e)
    {
        if (!e.show || e.type != GameOverType.MissionComplete || e.battleType != BattleType.Common)
        {
            return false;
        }

        var chapters = ChapterDataManager.Instance;
        chapters.GetPlanetByChapter(e.orginChatper, out var planet, out var chapter);
        return planet == chapters.GetPlanetCount() && chapter == chapters.GetChapterCount(planet);
    }

    private static void ShowResult(in GameOver e) =>
        InGameUIManager.instance?.ShowGameOverPanel(e.orginChatper, e.battleType, e.show, e.type, e.exploredRoomCount, e.routeNoteInfos);

    private void OnUIErrorHint(UIErrorHint e)
    {
        if (GameLogic.GameManager.Instance.IsCanInteract(e.player))
        {
            ShowHint(e.errorReason);
        }
    }
}
