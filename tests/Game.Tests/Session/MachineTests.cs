using System.Collections.Generic;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Machines of a run and their pages.</summary>
public sealed class MachineTests : WholeGame
{
    [Theory]
    [InlineData("scanner", "FixingTip")]
    [InlineData("bonfire", "Bonfire_Resting")]
    public void TheSecondAtADeviceIsToldOfTheMachineThatIsMendedBesideHim(string name, string told)
    {
        BeginRun("seed=7,players=2,weapon=111");
        var (first, second) = (Logic.allPlayers[0], Logic.allPlayers[1]);
        var machine = (Relic)DungeonUnitManager.CreateUnitByPath(first.Position + new LSVector2(0, -4), first.Scene, "machines/" + name);
        second.Position = machine.Position + LSVector2.down;
        Step(10);
        machine.Fix(second);
        Step(10);
        var display = DungeonUnitDisplayManager.Instance.GetDisplayById<RelicDisplay>(machine.UnitId);
        var tip = display.uiFixProgress.GetComponentInChildren<UIRelicFixTip>(true);
        Assert.True(tip.GameObject.ActiveSelf);
        Assert.StartsWith(Texts.Get(told).Split('{')[0], tip.fixLabel.Text);
        Assert.Contains(display.uiFixProgress.GetComponentInChildren<UIRelicFixingProgressBar>().fixingTime.Text, tip.fixLabel.Text);
    }

    [Fact]
    public void WhoWaitsForAnotherObeliskReadsThatItHasSomethingForHim()
    {
        BeginRun("seed=7,weapon=111");
        var player = Logic.GetLocalPlayer();
        var obelisk = DungeonUnitManager.CreateUnitByPath(player.Position + new LSVector2(-2, 2), player.Scene, "machines/obelisk");
        var refresher = (ObeliskRefresher)DungeonUnitManager.CreateUnitByPath(player.Position + new LSVector2(2, 2), player.Scene, "machines/refresher");
        Step(10);
        player.Attr.Energy = refresher.RealCost;
        refresher.Interacted(player);
        player.Position = obelisk.Position + new LSVector2(0, -0.6f);
        StepUntil(() => obelisk.MarkDestroy, "the other obelisk");
        Step(20);
        var other = Assert.Single(DungeonUnitManager.FindUnitsByType<RelicObelisk>(player.Scene));
        var display = DungeonUnitDisplayManager.Instance.GetDisplayById<RelicObeliskDisplay>(other.UnitId);
        Assert.Equal((true, false), (display.commonHint.ActiveSelf, display.notAvailableHint.ActiveSelf));
    }

    [Fact]
    public void ARiftGoesOnTellingWhoeverOfTwoAtADeviceStaysThere()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var (reader, other) = (Logic.allPlayers[0], Logic.allPlayers[1]);
        var rift = DungeonUnitManager.CreateUnitByName<Rift>(reader.Position + new LSVector2(0, -3), reader.Scene, "rift");
        var away = reader.Position;
        foreach (var (player, comes, tells) in new[] { (reader, true, true), (other, true, true), (other, false, true), (reader, false, false) })
        {
            player.Position = comes ? rift.Position + LSVector2.down : away;
            Step(20);
            Assert.Equal((comes, tells), (player.InteractItem == rift, InGameUIManager.instance.IsShowing<UIRiftPanel>()));
        }
    }

    /// <summary>A friend uses it, or he himself burns his last chip or takes the one that he may have.</summary>
    [Theory]
    [InlineData("machines/rift", false)]
    [InlineData("altars/exit", false)]
    [InlineData("machines/furnace", false)]
    [InlineData("machines/obelisk_gift", false)]
    [InlineData("machines/bonfire", true)]
    [InlineData("machines/scanner", true)]
    public void WhoStandsAtAThingThatIsUsedUpIsNoLongerAskedToPress(string path, bool hasPage)
    {
        var before = BattleData.Instance.battleMode;
        var exit = (PrefabDataBossTrigger)PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByName("exit"));
        var boss = exit.bossID;
        GameBuild.IsKeyboard = !hasPage;
        try
        {
            BeginRun("seed=7,players=2,weapon=111");
            BattleData.Instance.battleMode = BattleMode.E_ONLINE;
            exit.bossID = 18;
            var (reader, friend) = (Logic.allPlayers[0], Logic.allPlayers[1]);
            reader.AddUpgradeCard(UpgradeCardDatabase.Instance.GetAllNormalUpgradeCard()[0].DataId, true, default);
            reader.Attr.Coins = 1000;
            reader.Position += new LSVector2(4, -3);
            var thing = (InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(reader.Position, reader.Scene, path);
            (thing as BossTrigger)?.CurrentState = BossTriggerState.Active;
            StepUntil(() => reader.InteractItem == thing, "his coming");
            if (hasPage)
            {
                thing.Interacted(reader);
            }

            StepUntil(IsAsked, "what he can press");
            switch (thing)
            {
                case RelicObelisk obelisk:
                    obelisk.Upgrade(reader, 0);
                    break;
                case Relic relic:
                    relic.Fix(friend);
                    break;
                case UpgradeCardRemover furnace:
                    furnace.Remove(reader, 0);
                    break;
                default:
                    thing.Interacted(friend);
                    break;
            }

            Step(30);
            Assert.False(IsAsked());

            bool IsAsked()
            {
                var windows = InGameUIManager.instance;
                var display = DungeonUnitDisplayManager.Instance.GetDict().GetValueOrDefault(thing.UnitId);
                if (display is RelicObeliskDisplay { commonHint: var invites })
                {
                    return invites.ActiveInHierarchy;
                }

                Component place = thing switch
                {
                    Rift => windows.GetWindow<UIRiftPanel>(),
                    BossTrigger => windows.GetWindow<UIBossTriggerPanel>(),
                    RelicBonfire => windows.GetWindow<UIBonfirePanel>(),
                    Relic => UIManager.Instance.GameObject.GetComponentInChildren<UIRelicPanel>(),
                    _ => display,
                };
                return place is { GameObject: { ActiveInHierarchy: true } seen } && (hasPage ? seen.GetComponentInChildren<Button>() != null : seen.GetComponentInChildren<ActionKey>() != null);
            }
        }
        finally
        {
            GameManager.Instance.ReturnToMainMenu(true);
            (exit.bossID, BattleData.Instance.battleMode, GameBuild.IsKeyboard) = (boss, before, false);
        }
    }

    /// <summary>With others somebody else may go on, call the boss or open a rift.</summary>
    [Theory]
    [InlineData("bench", "boss")]
    [InlineData("bench", "rift")]
    [InlineData("bench", "next room")]
    [InlineData("obelisk", "next room")]
    [InlineData("bonfire", "next room")]
    [InlineData("furnace", "next room")]
    public void NobodyComesIntoAFightBehindThePageOfAMachine(string machine, string fight)
    {
        BeginRun("seed=7,weapon=111");
        StepUntil(static () => Logic.allPlayers[0].Scene.doors.Exists(static door => door.CurrentState == Door.DoorState.Open), "the first door");
        var player = Logic.allPlayers[0];
        player.AddUpgradeCard(2021, false, default);
        var unit = (InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(player.Position, player.Scene, "machines/" + machine);
        Step(10);
        unit.Interacted(player);
        Step(5);
        Assert.NotNull(InputLimits.Player);
        if (fight == "boss")
        {
            var boss = DungeonUnitManager.CreateMonsterByData(player.Position, player.Scene, MonsterDatabase.Instance.Get(18));
            OVEvent.ViewLayerEvent.Invoke(new CustomEvents.BattleBoss { show = true, boss = boss });
        }
        else if (fight == "rift")
        {
            ((Rift)DungeonUnitManager.CreateUnitByPath(player.Position, player.Scene, "machines/rift")).Interacted(player);
        }
        else
        {
            LogicVoteManager.Instance.ConfirmVote(0);
        }

        StepUntil(
            () =>
            {
                player.Position += fight == "next room" ? new LSVector2(0, 0.1f) : LSVector2.zero;
                return player.Scene.monsters.Count > 0 || player.Scene.CurrentState == DungeonRoomState.Raid;
            },
            "the fight");
        Step(5);
        Assert.Null(InputLimits.Player);
    }

    [Theory]
    [InlineData("bench")]
    [InlineData("obelisk")]
    [InlineData("rift")]
    public void WhatAMachineShowsGoesWithItsFloor(string machine)
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var (windows, player) = (InGameUIManager.instance, Logic.allPlayers[0]);
        var unit = (InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(player.Position, player.Scene, "machines/" + machine);
        Step(10);
        if (unit is RelicObelisk obelisk)
        {
            obelisk.Interacted(player);
            windows.ShowInitialUpgradeMachinePanel(true, player, obelisk);
        }
        else if (unit is WeaponUpgradeTool)
        {
            unit.Interacted(player);
        }

        Step(5);
        Assert.True(IsOpen());
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        Step(5);
        Assert.False(IsOpen());

        bool IsOpen() => windows.IsShowing<UIMobileWeaponUpgrade>() || windows.IsShowing<UIMobileInitialChipVendor>() || windows.IsShowing<UIRiftPanel>();
    }

    /// <summary>No machine serves him, and he is asked nothing once he has had his second life.</summary>
    [Theory]
    [InlineData("bench")]
    [InlineData("furnace")]
    public void WhoFallsAtAMachineNoLongerStandsBeforeItsPage(string machine)
    {
        BeginRun("seed=7,players=2,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue }, 1);
        Step(60);
        var player = Logic.allPlayers[0];
        player.AddUpgradeCard(2021, false, default);
        player.ReliveUsedThisBattle = true;
        ((InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(player.Position, player.Scene, "machines/" + machine)).Interacted(player);
        Step(5);
        Assert.NotNull(InputLimits.Player);
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        StepUntil(() => player.FSM.CurrentState is PlayerGhostIdleState, "the fall");
        Step(5);
        Assert.Null(InputLimits.Player);
    }
}
