using System;
using System.Collections.Generic;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;

namespace Brindlex;

/// <summary>The windows of the machines that stand in rooms. While the battle catches up none of them opens.</summary>
public sealed partial class InGameUIManager
{
    private readonly HashSet<string> machineWindows = [];

    /// <summary>Friends may go on to the next floor while the player still stands at something.</summary>
    public void CloseMachines()
    {
        foreach (var path in machineWindows)
        {
            CloseByPath(path);
        }
    }

    /// <summary>With others the next room, the boss of this one or a raid comes while the player is busy at a machine or reads: what only tells of a thing goes by itself.</summary>
    private void WatchFights()
    {
        OVEvent.ViewLayerEvent.Connect<LocalPlayerChangeScene>(e =>
        {
            if (e.oldScene != null)
            {
                LookUp();
            }
        });
        OVEvent.ViewLayerEvent.Connect<BattleBoss>(e =>
        {
            if (e is { show: true, boss.Scene.HasLocalPlayer: true })
            {
                LookUp();
            }
        });
        OVEvent.ViewLayerEvent.Connect<ShowRaidTip>(_ => LookUp());
    }

    /// <summary>Something happens to the player that he has to see.</summary>
    private void LookUp()
    {
        leftPage = null;
        foreach (var path in machineWindows)
        {
            if (windowsDic.TryGetValue(path, out var machine) && machine.window.blockPlayerInput)
            {
                machine.window.Hide();
            }
        }

        UIManager.Instance.CloseMachines();
        if (!GameManager.Instance.bPauseGame)
        {
            CloseByPath(MapPath);
            CloseByPath(HeroInfoPath);
            CloseDetails();
        }
    }

    public void ShowBonfirePanel(bool show, RelicBonfire relic) => ShowMachine<UIBonfirePanel>(show, "InGame_Bonfire_UI", panel => panel.SetData(relic));

    public void ShowRelicObeliskUpgradePanel(bool show, Player player, RelicObelisk relic) =>
        ShowMachine<UIMobileChipVendor>(show, "IG_ChipMachine", panel => panel.SetData(player, relic), player);

    /// <summary>Keys, gamepads and broad screens have a window of their own.</summary>
    public void ShowInitialUpgradeMachinePanel(bool show, Player player, RelicObelisk relic)
    {
        if (GameBuild.IsKeyboard || !Hands.Touch)
        {
            ShowMachine<UIInitialUpgradeMachinePanel>(show, "InGame_Initial_UpgradeMachine_Keys", panel => panel.SetData(player, relic), player);
        }
        else
        {
            ShowMachine<UIMobileInitialChipVendor>(show, "InGame_Initial_UpgradeMachine_UI", panel => panel.SetData(player, relic));
        }
    }

    public void ShowRiftMenu(bool show, Player player, Rift rift) => ShowMachine<UIRiftPanel>(show, "InGame_Rift_Tip_UI", panel => panel.SetData(player, rift));

    public void ShowBossTriggerTip(bool show, Player player, BossTrigger bossTrigger) =>
        ShowMachine<UIBossTriggerPanel>(show, "InGame_Boss_Portal_UI", panel => panel.SetData(player, bossTrigger));

    /// <summary>Whoever has caught up with a battle may stand at a rift or an altar, and was not told of it on the way.</summary>
    public void TellOfPlaces()
    {
        foreach (var player in Game.GetLocalPlayers())
        {
            if (player?.InteractItem is { } place and (Rift or BossTrigger) && player.CanTriggerUnitInCurrentState(place))
            {
                place.ShowTip(player, true);
            }
        }
    }

    public void ShowWeaponUpgradePanel(bool show, Player p, WeaponUpgradeTool tool) =>
        ShowMachine<UIMobileWeaponUpgrade>(show, "IG_WeaponUpgrade", panel => panel.RefreshUI(p, tool), p);

    /// <param name="payer">What is ordered there is his; none where it concerns all.</param>
    private void ShowMachine<T>(bool show, string path, Action<T> before, Player payer = null) where T : UIWindowBase
    {
        if (!show || (!Game.IsChaseFrame && !(UIManager.ServesNobody && CreateWindow<T>(path).window.blockPlayerInput)))
        {
            machineWindows.Add(path);
            Show(show, path, before);
            if (show && payer != null && Game.IsLocalMultiPlay)
            {
                GiveKeysTo(customer = RewiredInputManager.Instance.GetRewired(payer.PlayerIndex));
            }
        }
    }
}
