/*
 * Connects the battle display to the events of the view layer and turns each of them into a change
 * on the screen. WindowOnShow calls ConnectEvents once a local player is known, and WindowOnHide
 * calls DisConnectEvents under the same condition, so the two stay paired. Damage is heard from
 * the local players themselves, the rest from the shared view layer. Handlers mostly switch an
 * object or restart its tweens, while the one for the exit also leaves a flag that Update reads in
 * each frame.
 */
using System.Collections.Generic;
using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;

namespace Brindlex.UI;

/// <summary>What happens in the battle and is shown here.</summary>
public sealed partial class UIMobileBattleHUD
{
    /// <summary>
    /// Seconds from a cleared room until the timer in OnShowRoomCleanTip lowers InClearRoomFX.
    /// </summary>
    private const float ClearRoomTime = 3;

    /// <summary>Buttons that a fight with a boss takes away.</summary>
    [Optional] public GameObject systemBar;

    /// <summary>A room was cleared a moment ago: numbers of coins wait until they no longer cover one another.</summary>
    public static bool InClearRoomFX { get; private set; }

    private void ConnectEvents()
    {
        var view = OVEvent.ViewLayerEvent;
        // Kept in the field because DisConnectEvents has to reach the very players connected here,
        // even if the game's list has changed by then.
        ownPlayers = [.. Game.GetLocalPlayers()];
        ownPlayers.ForEach(player => player.ConnectEvent<PlayerBeDamaged>(OnPlayerBeDamaged));
        view.Connect<ShowEnergyOnRoomClean>(OnShowEnergyOnRoomClean);
        view.Connect<ShowRaidPrepare>(OnShowRaidPrepare);
        view.Connect<ShowRaidTip>(OnShowRaidTip);
        view.Connect<ShowSceneExtensionTip>(OnShowSceneExtensionTip);
        view.Connect<BattleBoss>(OnBattleBoss);
        view.Connect<ShowNextLevelPrepare>(OnShowNextLevelPrepare);
        view.Connect<ShowRoomCleanTip>(OnShowRoomCleanTip);
        view.Connect<LocalPlayerChangeScene>(OnLocalPlayerChangeScene);
        view.Connect<ShowGoTip>(OnShowGoTip);
        view.Connect<ShowGameOverCountdown>(OnShowGameOverCountdown);
        view.Connect<SceneLevelUp>(OnSceneLevelUp);
        view.Connect<ShowVote>(OnShowVote);
        view.Connect<SelectVote>(OnSelectVote);
        view.Connect<UpdateUpgradeCard>(OnUpdateUpgradeCard);
        view.Connect<AddOneEnergy>(OnAddOneEnergy);
        view.Connect<OnEnergyValueChange>(OnEnergyValueChange);
        view.Connect<LastEnergyArrived>(OnLastEnergyArrived);
        view.Connect<OnLanguageChanged>(ShowAnew);
        view.Connect<ChaseFrameDone>(OnChaseFrameDone);
    }

    private void DisConnectEvents()
    {
        ownPlayers.ForEach(player => player.DisConnectEvents(this));
        OVEvent.ViewLayerEvent.DisConnect(this);
    }

    /// <summary>
    /// These texts are written once and not in each frame, so a change of language has to write
    /// them again. Without a boss ShowName leaves an empty name, so this may come at any time.
    /// </summary>
    private void ShowAnew(OnLanguageChanged e)
    {
        Panels().ForEach(static panel => panel.ShowWho());
        bossHUD.ShowName();
        TellFloor();
        InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>()?.TellAgain();
    }

    /// <summary>Of all players.</summary>
    private List<UIMobilePlayerInfoHUD> Panels()
    {
        var panels = new List<UIMobilePlayerInfoHUD>();
        GameObject.GetComponentsInChildren(panels, true);
        return panels;
    }

    private void OnPlayerBeDamaged(PlayerBeDamaged e) => ShowAndPlay(hurtFX);

    /// <summary>
    /// A cancel takes the effect away; otherwise it plays only when show is false and the room is
    /// not a boss's. With cancel and show both true it is hidden, with show alone nothing changes
    /// here.
    /// </summary>
    private void OnShowRaidPrepare(ShowRaidPrepare e)
    {
        if (e.cancel)
        {
            raidFxAni.SetActive(false);
        }
        else if (!e.show && playerSelf.Scene.sceneData.roomType != RoomType.Boss)
        {
            ShowAndPlay(raidFxAni);
        }
    }

    /// <summary>
    /// Uses the same object as OnShowRaidPrepare, so the later of the two events decides what is
    /// seen.
    /// </summary>
    private void OnShowRaidTip(ShowRaidTip e)
    {
        raidFxAni.SetActive(e.show);
        if (e.show)
        {
            Tween.RestartAll(raidFxAni);
        }
    }

    private void OnSceneLevelUp(SceneLevelUp e) => mapRoute.UpdateStatus();

    private void OnShowSceneExtensionTip(ShowSceneExtensionTip e) => sceneExtensionFX.SetActive(e.show);

    /// <summary>
    /// The counter and the system bar are the reverse of the boss's block. The music changes at
    /// once, while the bar waits in UIMobileBossHUD until the boss has spawned. The map route is
    /// only hidden here; the end of the fight does not bring it back, UpdateNextRoomInfo does.
    /// </summary>
    private void OnBattleBoss(BattleBoss e)
    {
        ShowCounter(!e.show);
        systemBar?.SetActive(!e.show);
        if (e.show)
        {
            mapRoute.GameObject.SetActive(false);
            bossHUD.ShowBossHPBar(e.boss);
            FmodPlayer.PlayBGM(e.boss.Data.bgm);
        }
        else
        {
            bossHUD.HideBossHPBar();
            FmodPlayer.PlayBGMByCurrentLevel();
        }
    }

    /// <summary>
    /// The bar and the waiting tip exclude each other: at the exit with all players the bar shows,
    /// at the exit without all of them the flag is set, and away from it neither. The trigger is
    /// not read when show is false. Update turns the flag into the tip.
    /// </summary>
    private void OnShowNextLevelPrepare(ShowNextLevelPrepare e)
    {
        var here = e.show && e.bossTrigger.ContainLocalPlayer;
        nextLevelProgressBar.GameObject.SetActive(here && e.playerCountFull);
        isWaitingAtExit = here && !e.playerCountFull;
    }

    private void OnShowRoomCleanTip(ShowRoomCleanTip e)
    {
        FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.roomCleanSfx);
        ShowAndPlay(roomCleanHintObj);
        // Lowered by a timer and not by the end of the hint's tween, so it lasts its full time
        // even if a change of scene hides the hint earlier.
        InClearRoomFX = true;
        Timers.inst.Add(ClearRoomTime, 1, static () => InClearRoomFX = false);
    }

    /// <summary>What was cleared is behind him; the next fight is not to be read through it.</summary>
    private void OnLocalPlayerChangeScene(LocalPlayerChangeScene e) => roomCleanHintObj.SetActive(false);

    private void OnShowGameOverCountdown(ShowGameOverCountdown e) => gameOverCountDownObj.SetActive(e.show);

    private void OnShowVote(ShowVote e) => InGameUIManager.instance.ShowChooseRoom(e.show);

    private void OnSelectVote(SelectVote e) => InGameUIManager.instance.ShowChooseRoomButton(e.index);

    private void OnUpdateUpgradeCard(UpdateUpgradeCard e) => UpdateUpgradeCard();
}
