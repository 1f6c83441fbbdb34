/*
 * Checks the rules of machines with small, made-up settings: repair, price, refusal, hints, games
 * of chance, bonfires and portals. The base class supplies the battle, its player and the helpers
 * that place a machine and send orders. Orders and Interacted act at once in most of these tests,
 * while repairs and games take time and need steps, where half a second is fifteen. Contact is
 * often reported by calling OnTriggerEnter directly, so those tests do not depend on where things
 * stand.
 */
using System.Collections.Generic;
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Relics;

public sealed class MachineTests : RelicTest
{
    [Fact]
    public void ItIsMendedOnceAndThenUsedForCoins()
    {
        var machine = Place<RelicUpgrade>(new PrefabDataRelicUpgrade { fixTime = FP.Half, coinCost = 30, maxHpUpgrade = 2 });
        Player.Attr.Coins = 100;
        // Comes before the repair and must cost nothing, as the sum at the end shows.
        Order(machine, RelicCommandType.Use);
        Order(machine, RelicCommandType.Fix);
        // A second order to mend must not disturb the repair that has begun.
        Order(machine, RelicCommandType.Fix);
        Assert.Equal(RelicState.Fixing, machine.CurrentState);
        Battle.Step(20);
        Assert.Equal(RelicState.Fixed, machine.CurrentState);
        // Three uses at 30 take 100 coins down to 10 and add 3 * 2 to the maximum health. The
        // fourth cannot be paid, so it changes neither.
        for (var i = 0; i < 4; i++)
        {
            Order(machine, RelicCommandType.Use);
        }

        Assert.Equal((10, 106), (Player.Attr.Coins, Player.Attr.MaxHp));
        // Ids start at 1, so neither 9 nor 0 belongs to a machine here. Such orders must pass
        // without an exception and without a charge.
        Send(new CRelic { relicID = 9 });
        Send(new CRelic { relicID = 0, type = RelicCommandType.Use });
        Order(machine, RelicCommandType.Reset);
        Assert.Equal(10, Player.Attr.Coins);
    }

    [Fact]
    public void ItsNameShowsToWhoStandsThereWhileTheKeyDoesSomething()
    {
        var machine = Place<RelicUpgrade>(new PrefabDataRelicUpgrade { fixTime = FP.Half });
        var hints = TestBattle.Hear<UIShowControlHint>(machine);
        // Contact is made once, yet three hints follow: shown on arrival, hidden while the repair
        // runs and shown again when it is done.
        Player.OnTriggerEnter(new LSCollision2D { gameObject = machine });
        Order(machine, RelicCommandType.Fix);
        Battle.Step(20);
        machine.ReadEvent();
        Assert.Equal([true, false, true], hints.Select(hint => hint.show));

        // With a single game to give, the machine has nothing left to offer afterwards, so the
        // hint is hidden and does not return.
        var game = Place<RelicTigerMachine>(new PrefabDataRelicTigerMachine { isFixed = true, availableTimesMin = 1, availableTimesMax = 1, nothingWeight = 1 });
        hints = TestBattle.Hear<UIShowControlHint>(game);
        Player.OnTriggerEnter(new LSCollision2D { gameObject = game });
        game.Interacted(Player);
        Battle.Step(2);
        game.ReadEvent();
        Assert.Equal([true, false], hints.Select(hint => hint.show));
    }

    [Fact]
    public void WhoComesWhileSomebodyPlaysIsToldOnceTheGameIsOver()
    {
        var game = Place<RelicTigerMachine>(new PrefabDataRelicTigerMachine { isFixed = true, availableTimesMin = 2, availableTimesMax = 2, nothingWeight = 1, workingTime = FP.Half });
        var hints = TestBattle.Hear<UIShowControlHint>(game);
        game.Interacted(Player);
        // He arrives while the game runs. The one hint must come after it, and it comes because a
        // second game is still available.
        Player.OnTriggerEnter(new LSCollision2D { gameObject = game });
        Battle.Step(20);
        game.ReadEvent();
        Assert.True(Assert.Single(hints).show);
    }

    [Fact]
    public void WhomAMachineRefusesIsToldWhy()
    {
        // One coin more than the player will have, so that the refusals for money are as narrow as
        // they can be.
        var price = new AttributeCost { costs = [new() { type = AttributeType.Coin, value = 10 }] };
        (InteractableDungeonUnit Machine, ErrorReason Reason)[] refusals =
        [
            (Place<RelicTigerMachine>(new PrefabDataRelicTigerMachine { isFixed = true, cost = price, nothingWeight = 1 }), ErrorReason.NoEnoughMoney),
            (Place<UpgradeCardRemover>(new PrefabDataUpgradeCardRemover()), ErrorReason.NoChipToBurn),
            (Place<WeaponChangeTool>(new PrefabDataWeaponChangeTool { cost = 10 }), ErrorReason.NoEnoughMoney),
            (Place<Chest>(new PrefabDataChest { cost = 10 }), ErrorReason.NoEnoughMoney),
        ];
        var told = new List<ErrorReason>();
        void Hear(UIErrorHint hint) => told.Add(hint.errorReason);
        OVEvent.ViewLayerEvent.Connect<UIErrorHint>(Hear);
        Player.Attr.Coins = 9;
        foreach (var (machine, _) in refusals)
        {
            machine.Interacted(Player);
        }

        OVEvent.ViewLayerEvent.Update();
        // Taken off before the asserts, since the hub is static and a failure would leave the
        // listener for later tests.
        OVEvent.ViewLayerEvent.DisConnect<UIErrorHint>(Hear);
        // Compares reasons in the order of the attempts, so exactly one is told for each machine.
        Assert.Equal(refusals.Select(static refusal => refusal.Reason), told);
        Assert.Equal(9, Player.Attr.Coins);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatLiesBesideAMachineCanBeTakenOnceItHasDoneItsWork(bool isGame)
    {
        var thing = Place<RelicUpgrade>(new PrefabDataRelicUpgrade());
        Relic machine = isGame
            ? Place<RelicTigerMachine>(new PrefabDataRelicTigerMachine { isFixed = true, availableTimesMin = 1, availableTimesMax = 1, nothingWeight = 1 })
            : Place<RelicMapScaner>(new PrefabDataRelicMapScaner { fixTime = FP.Half });
        // The machine is touched last and therefore comes first, hiding the thing that was there
        // before it.
        Player.OnTriggerEnter(new LSCollision2D { gameObject = thing });
        Player.OnTriggerEnter(new LSCollision2D { gameObject = machine });
        Assert.Same(machine, Player.InteractItem);
        machine.Interacted(Player);
        // Both kinds get both orders: the game finishes by being played once, the other by being
        // mended. The older contact must then come forward without being touched again.
        Order(machine, RelicCommandType.Fix);
        Battle.Step(20);
        Assert.Same(thing, Player.InteractItem);
    }

    /// <summary>Only one end has a weight, so every game comes to it.</summary>
    [Theory]
    [InlineData(1, 0, 0, 0)]
    [InlineData(0, 1, 0, 0)]
    [InlineData(0, 0, 0, 1)]
    public void AGameOfChanceTakesItsPriceAndBreaksInTheEnd(int nothing, int bad, int loot, int chip)
    {
        // The id must equal bombProjectile below, or a lost game would have no projectile to
        // create.
        TestWeapons.PutBullet(Battle, 7);
        GameConfig.Instance.UpgradeColliders = new() { [EAssetSpawnType.Normal] = new BoxCollider2DData { size = LSVector2.one } };
        var machine = Place<RelicTigerMachine>(new PrefabDataRelicTigerMachine
        {
            isFixed = true,
            cost = new AttributeCost { costs = [new PropAttribute { type = AttributeType.Coin, value = 8 }] },
            costAdd = 5,
            maxCost = 10,
            availableTimesMin = 2,
            availableTimesMax = 2,
            nothingWeight = nothing,
            badWeight = bad,
            assetsWeight = loot,
            upgradeCardWeight = chip,
            workingTime = FP.Half,
            bombProjectile = 7,
            spawnPoints = [LSVector2.one],
        });
        Player.Attr.Coins = 50;
        var bombs = 0;
        // Three rounds against two available games, so the last must find the machine broken and
        // take nothing.
        for (var game = 0; game < 3; game++)
        {
            machine.Interacted(Player);
            // A second try while the game runs must not be charged. The first game costs 8 and the
            // second 8 + 5 = 13, held down to 10 by maxCost, so 50 coins become 32.
            machine.Interacted(Player);
            // Just over the fifteen steps of a game, so its outcome is there to be counted before
            // the next one begins.
            Battle.Step(17);
            bombs += DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Length;
        }

        Assert.Equal((RelicState.Broken, 32), (machine.CurrentState, Player.Attr.Coins));
        Assert.Equal(bad * 2, bombs);
        // Counts different chips, so the two games must not give the same one twice.
        Assert.Equal(chip * 2, Battle.Room.allUpgradeCardUnit.Select(unit => unit.Data.DataId).Distinct().Count());
    }

    [Fact]
    public void AllRestAtABonfireAndAreWholeAgain()
    {
        var other = Battle.AddPlayer(LSVector2.one);
        var fire = Place<RelicBonfire>(new PrefabDataRelicBonfire { fixTime = FP.One });
        Player.Attr.SetHp(5, false);
        // Pressed before the rest begins, so that the bonfire has a movement to cancel.
        Player.inputData.moveDegree = 90;

        // Who has gone on would miss it.
        other.SetScene(null);
        Order(fire, RelicCommandType.Fix);
        Assert.Equal(RelicState.Broken, fire.CurrentState);
        other.SetScene(Battle.Room);
        other.Teleport(LSVector2.one);
        Order(fire, RelicCommandType.Fix);
        // Being back in the room is not enough right after the teleport; the same order is
        // accepted thirty steps later.
        Assert.Equal(RelicState.Broken, fire.CurrentState);
        Battle.Step(30);
        Order(fire, RelicCommandType.Fix);
        // The rest holds everybody, not just the one who gave the order, and the negative degree
        // shows that his walk was cleared.
        Assert.True(other.blockInput.IsTrue);
        Assert.True(Player.inputData.moveDegree < FP.Zero);

        // Nor does whoever comes burning or poisoned fall before it has mended him.
        TestBattle.Hit(Player, other, new DamageData { value = 5 });
        Assert.Equal(5, Player.Attr.Hp);
        // The fire takes one second, so 35 steps see it through. Input is then free again, health
        // is full and the bonfire level has risen by one.
        Battle.Step(35);
        Assert.False(Player.blockInput.IsTrue || other.blockInput.IsTrue);
        Assert.Equal((100, 1), (Player.Attr.Hp, Game.BonfireLevel));

        // The next one burns for nothing.
        Player.Attr.SetHp(5, false);
        // A second bonfire neither heals nor raises the level, and it must not leave his input
        // blocked.
        Order(Place<RelicBonfire>(new PrefabDataRelicBonfire()), RelicCommandType.Fix);
        Battle.Step(5);
        Assert.Equal((5, 1), (Player.Attr.Hp, Game.BonfireLevel));
        Assert.False(Player.blockInput.IsTrue);
    }

    [Fact]
    public void ABonfireFurnishesTheRoomsAheadAnewAndLeavesTheOwnAsItIs()
    {
        var machine = Place<RelicUpgrade>(new PrefabDataRelicUpgrade { isFixed = true });
        Battle.PutTemplate("rift", new PrefabDataRift());
        var next = Battle.AddRoom("next");
        var rift = DungeonUnitManager.CreateUnitByName<Rift>(LSVector2.zero, next, "rift");
        // Entered by hand in the list of units that the new level replaces.
        next.allResetableUnits.Add(rift);
        Battle.Step();
        Game.LevelUp();
        Battle.Step();
        // The rift in the room ahead is marked for removal, while the machine in the room where
        // the players are stays and keeps its id.
        Assert.True(rift.MarkDestroy);
        Assert.False(machine.MarkDestroy);
        Assert.Equal(1, machine.RelicID);
    }

    [Fact]
    public void ATouchedPortalTakesPlayersBackOutsideFights()
    {
        var portal = Place<RelicPortal>(new PrefabDataRelicPortal { isFixed = true });
        // Although its data says isFixed, the portal starts out broken and gives no passage until
        // a player has touched it.
        Assert.Equal((false, RelicState.Broken), (portal.CanBeTeleport(), portal.CurrentState));
        portal.OnTriggerEnter(new LSCollision2D { gameObject = Player });
        Battle.Step(2);
        Assert.True(portal.CanBeTeleport());
        // The same command is sent with the portals off and then on. The first leaves him at (-5,
        // -5), the second brings him to the origin.
        Battle.Room.ActivePortal(false);
        Send(new CPortal());
        Battle.Step(20);
        Assert.Equal(new LSVector2(-5, -5), Player.Position);
        Battle.Room.ActivePortal(true);
        Send(new CPortal());
        Battle.Step(20);
        Assert.Equal(LSVector2.zero, Player.Position);
    }

    [Fact]
    public void TwoPortalsLeadToEachOtherAndKnowWhoWentThrough()
    {
        var here = Place<P2PPortal>(new PrefabDataP2PPortal());
        var there = Place<P2PPortal>(new PrefabDataP2PPortal());
        there.Position = new LSVector2(3, 3);
        (here.TargetP2PPortal, there.TargetP2PPortal) = (there, here);
        // Tried before the repair, so it must neither move him nor be noted in the list.
        here.Interacted(Player);
        here.Fix(null);
        there.Fix(null);
        Battle.Step(2);
        Assert.Empty(here.transferedPlayerList);
        here.Interacted(Player);
        Battle.Step(20);
        // He stands at the other portal after the wait, and the one he entered has noted him under
        // the number 0.
        Assert.Equal((there.Position, 0), (Player.Position, Assert.Single(here.transferedPlayerList)));
        there.Interacted(Player);
        // Going back strikes him off the first list and enters him in the second, so he is noted
        // at one portal at a time.
        Assert.Empty(here.transferedPlayerList);
        Assert.Single(there.transferedPlayerList);
    }
}
