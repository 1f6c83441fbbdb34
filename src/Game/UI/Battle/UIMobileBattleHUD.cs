/*
 * Runs the battle display from its opening to its hiding. WindowOnShow takes the local player,
 * clears old hints, connects the events, fills the panels and starts a routine that looks at coins
 * and life once a second; WindowOnHide stops the routines and disconnects. In between, Update
 * polls what moves on by itself, such as the exit's progress, the boss's life, the tower's time
 * and the arrow. Short effects start through ShowAndPlay and are switched off by the On…End
 * methods. Without a local player no event is connected and no routine starts.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Localization = GameLogic.Localization;

namespace Brindlex.UI;

/// <summary>The display of a battle: what the player has, what the boss has left, and where to go.</summary>
/// <remarks>Told in parts: what it hears in UIMobileBattleHUD.Events, energy, chips and the arrow each in its own. It only reads the simulation.</remarks>
public sealed partial class UIMobileBattleHUD : UIWindowBase, ISampled
{
    /// <summary>
    /// Share of the greatest life at or below which UpdateStatus shows the warning.
    /// </summary>
    private const float LowLife = 0.35f;
    private const float StatusInterval = 1;
    private const float AnnounceDelay = 0.6f;

    public UIMobilePlayerInfoHUD playerInfoHUD;

    /// <summary>Smaller than the player's own. On broad screens all are alike and stand in one panel.</summary>
    [Optional] public UIMobilePlayerInfoHUD[] otherPlayerInfoHUD;
    public GameObject raidFxAni;
    public GameObject sceneExtensionFX;
    public GameObject lowHPOverlay;
    public GameObject hurtFX;
    public GameObject bonfireFXObj;
    public ValueBar nextLevelProgressBar;
    public GameObject nextLevelTipNotFullPlayer;
    public UIMobileBossHUD bossHUD;
    public GameObject newLevelEnterHint;
    public GameObject roomCleanHintObj;
    public GameObject gameOverCountDownObj;
    public GameObject endlessTimeObj;
    public Label endlessTime;

    /// <summary>A mark for each wave of the tower's room.</summary>
    public GameObject waves;
    public Image waveTemplate;
    public UIMapRoute mapRoute;
    public PortraitUIMobileAcceptFlyEnergy flights;

    /// <summary>Players who are far apart have something to say.</summary>
    public GameObject chatButton;

    /// <summary>Weapons on loan; on broad screens they stand in the pause.</summary>
    [Optional] public GameObject ticketButton;

    /// <summary>The player's own, if it does not lie among the touch controls.</summary>
    [Optional] public ItemSlot itemSlot;

    /// <summary>All who play at this device.</summary>
    private List<Player> ownPlayers;
    /// <summary>
    /// The place in this list is the place in otherPlayerInfoHUD, the value is the index in
    /// Game.allPlayers. If the own player is 1 of three, it holds 0 and 2, and player 2 has panel
    /// 1.
    /// </summary>
    private readonly List<int> otherPlayerIndexs = [];
    private CellPool<Image> waveMarks;
    /// <summary>
    /// Taken anew at each show. Null means that WindowOnShow stopped early, which WindowOnHide and
    /// SwitchBattlePanel check.
    /// </summary>
    private Player playerSelf;
    /// <summary>
    /// Set by OnShowNextLevelPrepare, read by Update, cleared by HideAllHints.
    /// </summary>
    private bool isWaitingAtExit;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        playerSelf = Game.GetLocalPlayer();
        // Comes before the check for a player, so that hints of an earlier battle vanish even if
        // there is none now.
        HideAllHints();
        if (playerSelf == null)
        {
            return;
        }

        otherPlayerIndexs.Clear();
        for (var i = 0; i < Game.allPlayers.Count; i++)
        {
            if (i != playerSelf.PlayerIndex)
            {
                otherPlayerIndexs.Add(i);
            }
        }

        ConnectEvents();
        chatButton.SetActive(Game.IsOnlineMultiPlayer);
        ticketButton?.SetActive(WeaponTickets.AreInRun);
        playerInfoHUD.InitElementPlayer(playerSelf);
        var panels = GetComponentInChildren<BattlePanel>();
        flights.energyTargetPos = energyRoot;
        // Both lookups run when they are called, not here. A player without a panel of his own in
        // BattlePanel falls back to the main panel's coins, and for vitality to this window's
        // slot, then to that of the touch controls.
        flights.coinTargetPos = player => (panels?.Of(player)?.status ?? playerInfoHUD).coin.GameObject;
        flights.vitalityTargetPos = player => (panels?.Of(player)?.itemSlot ?? itemSlot ?? InGameUIManager.instance.uiTouchController.itemSlot).flyVitalityTarget;
        SwitchBattlePanel(playerSelf.PlayerIndex, playerSelf.LiveState);
        // Goes by panels, not players: with three panels and one other player, panel 0 is filled
        // and 1 and 2 are hidden. Players beyond the last panel get none.
        for (var i = 0; i < otherPlayerInfoHUD.Length; i++)
        {
            var isThere = i < otherPlayerIndexs.Count;
            otherPlayerInfoHUD[i].GameObject.SetActive(isThere);
            if (isThere)
            {
                otherPlayerInfoHUD[i].InitElementPlayer(Game.allPlayers[otherPlayerIndexs[i]]);
                otherPlayerInfoHUD[i].ConnectEvents();
            }
        }

        StartRoutine(UpdateStatus());
        ShowCounter(true);
        RefreshEnergy();
        UpdateUpgradeCard();
        UpdateNextRoomInfo(playerSelf?.Scene is { isClosed: false });
    }

    public override void WindowOnHide()
    {
        Log.Info("MobileBattleHUD.Hide ");
        base.WindowOnHide();
        // Ends UpdateStatus, which would otherwise run without end, and an announcement that is
        // still waiting.
        StopAllRoutines();
        if (playerSelf != null)
        {
            DisConnectEvents();
        }
    }

    /// <summary>A ghost has another panel than the living.</summary>
    public void SwitchBattlePanel(int playerIndex, ActorLiveState state)
    {
        if (playerSelf == null || Game.gameMode == GameLogic.GameManager.GameMode.Hall)
        {
            return;
        }

        // Gives -1 for the own player and for unknown ones. Whoever has no panel ends up with null
        // below and is passed over.
        var other = otherPlayerIndexs.IndexOf(playerIndex);
        var panel = playerIndex == playerSelf.PlayerIndex ? playerInfoHUD
            : other >= 0 && other < otherPlayerInfoHUD.Length ? otherPlayerInfoHUD[other]
            : null;
        panel?.aliveObject.SetActive(state == ActorLiveState.Alive);
        panel?.ghostObject.SetActive(state != ActorLiveState.Alive);
    }

    /// <summary>The way through the floor shows between two fights, never over one.</summary>
    public void UpdateNextRoomInfo(bool show)
    {
        mapRoute.GameObject.SetActive(show && Game.gameMode != GameLogic.GameManager.GameMode.Hall);
        mapRoute.UpdateStatus();
    }

    public void ShowEnterNewLevelHint()
    {
        // FloorName is null where a level has no name, and then nothing is announced.
        if (Game.gameMode is not (GameLogic.GameManager.GameMode.Tutorial or GameLogic.GameManager.GameMode.Hall) && FloorName != null)
        {
            StartRoutine(Announce());
        }
    }

    /// <summary>Chapters without names of their own have the common ones; in the tower it is the level.</summary>
    private static string FloorName
    {
        get
        {
            var changes = LogicSceneChangeManager.Instance;
            if (changes.EndLessBattleData is { } tower)
            {
                return Texts.Format("Tower_Level", tower.Level);
            }

            var level = changes.Episode;
            // The chapter's own names go first, then the common ones, then an empty list, which
            // makes the result null.
            var names = GameConfig.Instance.chapterLevelNames.GetValueOrDefault(changes.Chapter) ?? GameConfig.Instance.levelNames ?? [];
            // Levels count from 1: with three names, level 1 reads names[0] and level 4 gives
            // null.
            return level >= 1 && level <= names.Length ? Localization.Get(names[level - 1]) : null;
        }
    }

    /// <summary>Once nothing lies over the room that is announced.</summary>
    private IEnumerator<Wait> Announce()
    {
        yield return Wait.Seconds(AnnounceDelay);
        // Looked at anew in each frame, as either hindrance may come or go after the delay.
        while (InputLimits.Player != null || UIManager.Instance.IsShowingLoading)
        {
            yield return Wait.NextFrame;
        }

        ShowAndPlay(newLevelEnterHint);
        TellFloor();
    }

    /// <summary>
    /// Reads the name at each call, so ShowAnew gets it in the new language by calling this again.
    /// </summary>
    private void TellFloor() => newLevelEnterHint.GetComponentInChildren<Label>(true).Text = FloorName;

    public void ShowBonfireFX() => ShowAndPlay(bonfireFXObj);

    /// <summary>
    /// Fills the display with made-up values instead of a running battle. The boss's block is
    /// switched on directly, because ShowBossHPBar would need a monster.
    /// </summary>
    public void ShowSample()
    {
        (Rarity, string)[] sample = [(Rarity.S, "icons/flame"), (Rarity.A, "icons/split"), (Rarity.B, "icons/orbit"), (Rarity.C, "icons/boot"), (Rarity.D, "icons/magnet")];
        for (var i = 0; i < sample.Length; i++)
        {
            ShowChip(i, new UpgradeAffixData { rarity = sample[i].Item1, imagePath = sample[i].Item2 });
        }

        bossHUD.content.SetActive(true);
        energyRoot.SetActive(false);
        OnShowGoTip(new ShowGoTip { show = true, targetPosition = new Lockstead.LSVector2(3, 9) });
    }

    protected override void Update()
    {
        if (!window.isVisible)
        {
            return;
        }

        // Without a current trigger the bar keeps its last value.
        if (nextLevelProgressBar.GameObject.ActiveSelf && BossTrigger.Current is { } exit)
        {
            nextLevelProgressBar.ValueF = exit.GoToNextLevelRatio.AsFloat();
        }

        // Two reasons share one tip: the exit to the next level, told by an event, and a door,
        // which is polled. The object is only touched when the result changes.
        var isWaiting = isWaitingAtExit || IsSomebodyWaiting();
        if (nextLevelTipNotFullPlayer.ActiveSelf != isWaiting)
        {
            nextLevelTipNotFullPlayer.SetActive(isWaiting);
        }

        bossHUD.UpdateBossHPBar();
        // The limit switches the clock on. The first condition grants one more call after the
        // limit has gone, and that call switches it off.
        if (endlessTimeObj.ActiveSelf || LogicSceneChangeManager.Instance.EndlessSeconds > 0)
        {
            ShowEndlessTime();
        }

        // Repeated in each frame, because the camera moves while the target stands still.
        PlaceArrow();
    }

    /// <summary>A player at this device stands in a door through which the host has to go first.</summary>
    private static bool IsSomebodyWaiting()
    {
        foreach (var player in Game.allPlayers)
        {
            if (Game.IsCanInteract(player) && LogicVoteManager.Instance.IsWaitingAtDoor(player))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>A level of the tower has to be cleared in time, which runs from its second room on.</summary>
    private void ShowEndlessTime()
    {
        var limit = LogicSceneChangeManager.Instance.EndlessSeconds;
        // Without flow data the comparison with null is false, so the clock stays hidden, as it
        // does in the first room with index 0.
        var isRunning = limit > 0 && Game.RoomFlow?.GetRoomFlowSaveData()?.roomIndex > 0;
        endlessTimeObj.SetActive(isRunning);
        waves.SetActive(isRunning && playerSelf.Scene != null);
        // After the game is over the text is no longer written, so the last time remains to be
        // read.
        if (isRunning && !Game.IsInGameOver)
        {
            endlessTime.Text = StringPool.ConcatTwoInt(Game.EndlessTime, limit);
        }

        // Active only if the player has a scene, so the scene can be read here without another
        // check.
        if (waves.ActiveSelf)
        {
            ShowWaves(playerSelf.Scene.MonsterBatchSpawn);
        }
    }

    /// <summary>Those that have come stand out.</summary>
    private void ShowWaves(MonsterBatchSpawn spawn)
    {
        var (all, left) = (spawn.GetFisrtZoneBatchCount(), spawn.GetFisrtZoneLeftBatchCount());
        var marks = (waveMarks ??= new(waveTemplate)).Show(all);
        for (var i = 0; i < all; i++)
        {
            // With five waves of which two are left, marks 0 to 2 are marigold and 3 and 4 are
            // fog.
            marks[i].Color = i < all - left ? Palette.Marigold : Palette.Fog;
        }
    }

    /// <summary>
    /// Restarting lets an effect that is still playing begin anew when its event comes again.
    /// </summary>
    private static void ShowAndPlay(GameObject obj)
    {
        obj.SetActive(true);
        Tween.RestartAll(obj);
    }

    private void HideAllHints()
    {
        raidFxAni.SetActive(false);
        sceneExtensionFX.SetActive(false);
        hurtFX.SetActive(false);
        lowHPOverlay.SetActive(false);
        bonfireFXObj.SetActive(false);
        newLevelEnterHint.SetActive(false);
        roomCleanHintObj.SetActive(false);
        goHintObj.SetActive(false);
        // Needed as well as hiding the arrow: PlaceArrow runs in each frame and could show it
        // again for a target that was kept.
        Array.Clear(goHintPriority);
        gameOverCountDownObj.SetActive(false);
        mapRoute.GameObject.SetActive(false);
        bossHUD.HideBossHPBar();
        nextLevelProgressBar.GameObject.SetActive(false);
        // Clears the flag and the tip together; with the flag left set, Update would show the tip
        // again.
        nextLevelTipNotFullPlayer.SetActive(isWaitingAtExit = false);
        chipTemplate.SetActive(false);
        endlessTimeObj.SetActive(false);
    }

    private IEnumerator<Wait> UpdateStatus()
    {
        while (true)
        {
            // Waits first, so coins and life are looked at a second after the show.
            yield return Wait.Seconds(StatusInterval);
            playerInfoHUD.coin?.UpdateValue(playerSelf.Attr.Coins, false);
            // With several players at this device the warning is left alone, as it covers a screen
            // they share.
            if (!Game.IsLocalMultiPlay)
            {
                // With a greatest life of 100, a life of 30 is low and 40 is not. While it stays
                // low, OnLowLife is told once in each pass.
                var isLow = playerSelf.Attr.ClampMaxHp * LowLife >= playerSelf.Attr.Hp;
                lowHPOverlay.SetActive(isLow);
                if (isLow)
                {
                    InGameUIManager.instance?.OnLowLife(playerSelf);
                }
            }
        }
    }

    // Buttons, and the ends of tweens
    private void OnOpenSettingUI() => InGameUIManager.instance?.ShowBreak();

    private void OnOpenChat() => UIManager.Instance.ShowChatMessagePanel(true, Hands.Held == ControllerType.Keyboard);

    /// <summary>
    /// The tutorial answers with a hint instead of opening the tickets.
    /// </summary>
    private void OnOpenWeaponTicketsUI()
    {
        if (Game.gameMode == GameLogic.GameManager.GameMode.Tutorial)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_CanNotUseWeaponTrail_InTutorial"));
        }
        else
        {
            InGameUIManager.instance?.ShowWeaponTrialTickets(true);
        }
    }

    private void OnHurtFXEnd() => hurtFX.SetActive(false);

    private void OnRaidFXShowEnd() => raidFxAni.SetActive(false);

    private void OnRoomCleanHintEnd() => roomCleanHintObj.SetActive(false);

    private void OnEnterNewLevelHintEnd() => newLevelEnterHint.SetActive(false);

    private void OnBonfireFXEnd() => bonfireFXObj.SetActive(false);
}
