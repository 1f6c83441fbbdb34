/*
 * Plays battles with one or more heroes and checks what becomes of them when one falls, is helped
 * up, is carried through a portal or leaves the game. The tests put heroes into the battle of the
 * base class, write to inputData as a player's controls would, move time on with Battle.Step and
 * then read state machines, attributes and buffs. An input or a change of state shows after the
 * next steps, so the number of steps is part of what is tested. Fell is the shared way to bring a
 * hero down; ChangeHPAndGoToAlive brings him back up. Events reach a test after it has connected
 * to them and had them read or updated.
 */
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

/// <summary>Friends who fall, are helped up and go.</summary>
public sealed class CompanyTests() : BattleTest(content: true)
{
    private const int rashAir = 3;
    private const int rash = 902;
    private const int heavyPurse = 3123;
    private const int coins = 22;

    /// <summary>He strikes by himself whenever a foe is in reach.</summary>
    [Fact]
    public void WhoStrikesCanHelpAFriendUp()
    {
        var (friend, fallen) = (Battle.AddHero(LSVector2.zero, 0), Battle.AddHero(LSVector2.one, 1));
        // The second number is the dummy's life, set so high that it outlasts the blows and the
        // friend keeps having something to strike.
        Battle.AddDummy(new LSVector2(3, 0), 100000);
        Battle.Step();
        Fell(fallen);
        friend.inputData.holdFire1 = true;
        Battle.Step(60);
        // After sixty steps he may be between two blows, so the test goes on frame by frame until
        // he is in the middle of one. The limit of 60 makes it fail rather than run forever if he
        // does not attack.
        for (var frames = 0; friend.FSM.CurrentState is not PlayerWeaponAttackState; frames++)
        {
            Assert.True(frames < 60);
            Battle.Step();
        }

        // Fire is still held here, so the press has to break into a running attack and also win
        // against the next one.
        friend.inputData.rescueDown = true;
        Battle.Step(3);
        Assert.IsType<PlayerRescueState>(friend.FSM.CurrentState);
    }

    /// <summary>Those at one device use a portal together. Left behind, he would hold the picture between two rooms.</summary>
    [Fact]
    public void WhoIsBusyIsTakenAlongThroughAPortal()
    {
        var friend = Battle.AddHero(LSVector2.zero, 0);
        // The wait between picking up a card and the teleport grows from 1 to 19 steps, so the
        // jump meets the pickup at a different point in each round.
        for (var frames = 1; frames < 20; frames++)
        {
            friend.FSM.ChangeToPickupCard();
            Battle.Step(frames);
            // The x of the goal changes between 1 and 0: round 1 goes to (1, 3), round 2 to (0,
            // 3). A teleport that did nothing would leave him at the goal of the round before and
            // be noticed.
            var goal = new LSVector2(frames % 2, 3);
            friend.Teleport(goal);
            Battle.Step(30);
            // The count stands on both sides so that a failure names the wait at which it
            // happened.
            Assert.Equal((frames, goal), (frames, friend.Position));
        }
    }

    /// <summary>Many a king is fought around the altar that called him.</summary>
    [Theory]
    [InlineData("altars/exit", true)]
    [InlineData("chests/chip_chest", false)]
    public void OnlyWhatCanBeUsedGoesBeforeARescue(string path, bool helps)
    {
        var (friend, fallen) = (Battle.AddHero(LSVector2.zero, 0), Battle.AddHero(LSVector2.right, 1));
        var thing = DungeonUnitManager.CreateUnitByPath(LSVector2.zero, Battle.Room, path);
        // The altar is put into the state it has once it was used, while the chest stays as it was
        // created and can still be opened. That difference decides whether the press goes to the
        // thing or to the fallen friend.
        if (thing is BossTrigger altar)
        {
            altar.CurrentState = BossTriggerState.BossTriggerred;
        }

        Battle.Step(5);
        Fell(fallen);
        // In both cases the thing is what he would interact with, so the outcome below cannot come
        // from its being out of reach.
        Assert.Equal(thing, friend.InteractItem);
        friend.inputData.rescueDown = true;
        Battle.Step(3);
        Assert.Equal(helps, friend.FSM.CurrentState is PlayerRescueState);
    }

    /// <summary>Over a long line a press may be heard when he has gone on.</summary>
    [Theory]
    [InlineData("machines/keeper", false)]
    [InlineData("machines/refresher", false)]
    [InlineData("machines/press", false)]
    [InlineData("chests/chip_chest", true)]
    public void WhatHasSomethingToSayOrToAskNeedsHimToStandThere(string path, bool answers)
    {
        var hero = Battle.AddHero(LSVector2.zero, 0);
        (hero.Attr.Energy, hero.Attr.Coins) = (100, 100);
        var thing = (InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(new LSVector2(1.5f, 0), Battle.Room, path);
        Battle.Step(5);
        // Reading the events before anyone listens clears those that came with the creation, or
        // they would be counted as answers.
        thing.ReadEvent();
        var (words, states, windows) = (TestBattle.Hear<UIShowTips>(thing), TestBattle.Hear<StateChanged>(thing), TestBattle.Hear<UIShowBrandRefresherPanel>(hero));
        // At 1.5 away the thing is not within his reach. The input below names it by its id all
        // the same, like a press that arrives after he has walked on.
        Assert.Null(hero.InteractItem);
        (hero.inputData.interactDown, hero.inputData.interactUnit) = (true, thing.UnitId);
        Battle.Step(5);
        thing.ReadEvent();
        hero.ReadEvent();
        // A tip, a change of state or an opened window each count as an answer, so one sum serves
        // all four things. The machines must give none of them; the chest must still give at least
        // one.
        Assert.Equal(answers, words.Count + states.Count + windows.Count > 0);
    }

    [Fact]
    public void WhoHasLeftLiesStill()
    {
        Battle.AddHero(LSVector2.zero, 0);
        var gone = Battle.AddHero(LSVector2.one, 1);
        GameManager.Instance.allPrePlayerData = [new PrePlayerData(), new PrePlayerData()];
        Battle.Step(5);
        // The argument is the place among the players, counted from 0, so this takes out the
        // second hero.
        GameManager.Instance.TakeOut(1);
        // Two ways of moving him on are tried, a plain change to idle and then a dash, with steps
        // after each. Neither may bring him out of the dead state.
        gone.FSM.ChangeToIdle();
        Battle.Step(5);
        gone.FSM.ChangeStateTo(gone.FSM.Data.dash);
        Battle.Step(60);
        Assert.Equal((ActorLiveState.Dead, true), (gone.LiveState, gone.FSM.CurrentState is PlayerDeadState));
    }

    [Fact]
    public void WhoHasLeftTakesNothingAndIsCountedNoMore()
    {
        var (friend, gone, fallen) = (Battle.AddHero(new LSVector2(-5, 0), 0), Battle.AddHero(LSVector2.one, 1), Battle.AddHero(new LSVector2(5, 0), 2));
        GameManager.Instance.allPrePlayerData = [new PrePlayerData(), new PrePlayerData(), new PrePlayerData()];
        Battle.Step(5);
        GameManager.Instance.TakeOut(1);
        Fell(fallen);
        // The fallen one still belongs to the company, the one who left does not.
        Assert.Equal([friend, fallen], GameManager.Instance.Company);
        var before = friend.Attr.Coins + fallen.Attr.Coins;
        Battle.Room.CurrentState = DungeonRoomState.Cleaned;
        // The coin appears right where the one who left is, five or more away from both friends,
        // so he would be first to get it if he still counted.
        var coin = ((AssetData)AssetDatabase.Instance.Get(coins).Clone()).CreateAssetUnit(gone.Position, Battle.Room, null, null, null);
        Battle.Step(90);
        // It does not matter which friend gets the coin, so their purses are added up. Together
        // with MarkDestroy this shows that it was collected and not merely gone.
        Assert.Equal((true, true), (coin.MarkDestroy, friend.Attr.Coins + fallen.Attr.Coins > before));
        ChoiceProcessManager.Instance.AddChipSelectCountDown(gone);
        // A countdown begun for him leaves no time to wait for, so his choice holds up nobody.
        Assert.InRange(ChoiceProcessManager.Instance.GetLeftTime(gone), -1, 0);
    }

    /// <summary>One leads all at a device through a portal, whatever holds them.</summary>
    [Fact]
    public void IceThatMeltsOnTheWayCallsNobodyBack()
    {
        const int frozenByTheFloor = 6002;
        var hero = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step(30);
        hero.AttachBuff(frozenByTheFloor, default, default);
        // The assertion below makes sure that he is still frozen when the teleport begins. The
        // ninety steps after it are long enough for the ice to end meanwhile, which must neither
        // pull him back nor leave him stuck.
        Battle.Step(28);
        Assert.True(hero.InFreeze);
        hero.Teleport(new LSVector2(5, 5));
        Battle.Step(90);
        Assert.Equal((new LSVector2(5, 5), true), (hero.Position, hero.FSM.CurrentState is PlayerIdleState));
    }

    [Fact]
    public void TheAirOfARoomIsThereForWhoRisesInIt()
    {
        Battle.Room.AddSceneExtensions([rashAir]);
        Battle.Room.CurrentState = DungeonRoomState.Active;
        var (friend, fallen) = (Battle.AddHero(LSVector2.zero, 0), Battle.AddHero(LSVector2.one, 1));
        Battle.Step(5);
        Assert.True(fallen.BuffContainer.Holds(rash));
        // Falling takes the buff of the room away, and the room does not become active a second
        // time. When he rises, the extension has to give the buff to him again, while the friend
        // who stayed up keeps his.
        Fell(fallen);
        Assert.False(fallen.BuffContainer.Holds(rash));
        fallen.ChangeHPAndGoToAlive(1000, false, false, true);
        Battle.Step(60);
        Assert.Equal((true, true), (fallen.IsAlive, fallen.BuffContainer.Holds(rash)));
        Assert.True(friend.BuffContainer.Holds(rash));
    }

    /// <summary>Whoever opens a room is taken out of its doorway in the same frame.</summary>
    [Fact]
    public void NoWhirlStandsWhereOneComesIn()
    {
        const int storm = 99;
        // The data has to be in the database before the extension is added by its id. A hundred
        // whirls are so many that some would almost surely stand near the hero if his surroundings
        // were not kept free.
        Battle.Put(SceneExtensionDatabase.Instance, storm, new SceneExtensionTornadoData { tornadoID = 903, oneRoom = new TornadoConfig { minNum = 100, durationMin = 9, durationMax = 9 } });
        Battle.Room.AddSceneExtensions([storm]);
        Battle.Room.CurrentState = DungeonRoomState.Active;
        var hero = Battle.AddHero(LSVector2.zero, 0);
        // He is moved after he was added, so the free space has to lie around where he is when the
        // whirls come, not around where he was put first.
        hero.Position = new LSVector2(3, 0);
        Battle.Step(2);
        var whirls = DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room);
        Assert.Equal(100, whirls.Count());
        Assert.All(whirls, whirl => Assert.True(LSVector2.Distance(whirl.Position, hero.Position) > 1.8));

        // Nor does one hurt whoever runs on into it before he can have seen it.
        var life = hero.Attr.Hp;
        // Without this, invincibility could be the reason why his life stays the same.
        hero.SetInvincible(false, false, FP.Zero);
        hero.Position = whirls.First().Position;
        Battle.Step(10);
        Assert.Equal(life, hero.Attr.Hp);
        Battle.Step(5);
        // The place is read again since a whirl may have moved. Twelve steps after it appeared it
        // had done no harm; now, from the seventeenth on, it must.
        hero.Position = whirls.First().Position;
        Battle.Step(2);
        Assert.True(hero.Attr.Hp < life);
    }

    [Fact]
    public void AFriendWhoComesAfterHimDoesNotHideTheAirOfARoom()
    {
        Battle.Room.AddSceneExtensions([rashAir]);
        Battle.Room.CurrentState = DungeonRoomState.Active;
        // Holds what the last tip said, so a hide that came with the second hero would turn it
        // back to false.
        var isShown = false;
        void Show(ShowSceneExtensionTip tip) => isShown = tip.show;
        OVEvent.ViewLayerEvent.Connect<ShowSceneExtensionTip>(Show);
        Battle.AddHero(LSVector2.zero, 0);
        Battle.AddHero(LSVector2.one, 1);
        OVEvent.ViewLayerEvent.Update();
        // Disconnected before the assertion, so that a failure does not leave the handler behind
        // for later tests.
        OVEvent.ViewLayerEvent.DisConnect<ShowSceneExtensionTip>(Show);
        Assert.True(isShown);
    }

    /// <summary>Coins that counted for ten on the floor where he fell count for five on the next.</summary>
    [Fact]
    public void AHeavyPurseIsWeighedAnewWhenItsOwnerGetsUp()
    {
        var fallen = Battle.AddHero(LSVector2.one, 1);
        Battle.Step();
        var plain = fallen.Attr.damage;
        fallen.Attr.coins = 400;
        fallen.AddUpgradeCard(heavyPurse, true, default);
        Assert.Equal(plain + 10, fallen.Attr.damage);
        Fell(fallen);
        // Counts as moving on to the next floor while he lies down. The same 400 coins then give 5
        // damage instead of 10, so the bonus has to be worked out again on rising and not put back
        // as it was.
        LogicSceneChangeManager.Instance.ChangeTimes++;
        fallen.ChangeHPAndGoToAlive(1000, false, false, true);
        Assert.Equal(plain + 5, fallen.Attr.damage);
        // Removal must take off the 5 that is in force now. Taking off the first 10 would end at
        // five below plain.
        fallen.RemoveUpgradeCardById(heavyPurse, true, FP.Zero, true);
        Assert.Equal(plain, fallen.Attr.damage);
    }

    /// <summary>A choice may still be open when he falls.</summary>
    [Fact]
    public void AChipThatIsTakenLyingDownWorksOnceItsOwnerIsUp()
    {
        var fallen = Battle.AddHero(LSVector2.one, 1);
        Battle.Step();
        var plain = fallen.Attr.damage;
        fallen.Attr.coins = 400;
        Fell(fallen);
        fallen.AddUpgradeCard(heavyPurse, true, default);
        Assert.Equal(plain, fallen.Attr.damage);
        fallen.ChangeHPAndGoToAlive(1000, false, false, true);
        // Exactly 10 more: the chip neither stays without effect nor works twice, once for the
        // taking and once for the rising.
        Assert.Equal(plain + 10, fallen.Attr.damage);
    }

    /// <summary>Three marks of the sword give a twentieth more damage, once.</summary>
    [Fact]
    public void WhatTheMarksOfSuchChipsAddUpToWorksOnceToo()
    {
        var fallen = Battle.AddHero(LSVector2.one, 1);
        Battle.Step();
        var plain = fallen.Attr.extrDamageRatio;
        Fell(fallen);
        fallen.AddBrands([BrandType.Sword, BrandType.Sword, BrandType.Sword]);
        Assert.Equal(plain, fallen.Attr.extrDamageRatio);
        // Three marks of one kind are saved as a single brand, even while its owner lies down.
        Assert.Single(fallen.Save().brands);
        fallen.ChangeHPAndGoToAlive(1000, false, false, true);
        Assert.Equal(0.05f, (fallen.Attr.extrDamageRatio - plain).AsFloat(), 0.001f);
        // One mark less leaves two, which is too few, so the whole bonus goes.
        fallen.RemoveBrands([BrandType.Sword]);
        Assert.Equal(plain, fallen.Attr.extrDamageRatio);
    }

    /// <summary>Or he would have both on the next floor.</summary>
    [Fact]
    public void AChipThatAFallenHeroExchangesIsGone()
    {
        const int secondGuess = 4111;
        var fallen = Battle.AddHero(LSVector2.one, 1);
        Battle.Step();
        fallen.AddUpgradeCard(heavyPurse, true, default);
        Fell(fallen);
        // Taking this chip gives up the one he had, and that has to happen at once although he is
        // down.
        fallen.AddUpgradeCard(secondGuess, true, default);
        Assert.DoesNotContain(fallen.UpgradeCards, static card => card.DataId == heavyPurse);
        // What is saved must match what he holds, or the old chip would return on loading. Both
        // lists are sorted because their order does not matter.
        Assert.Equal(fallen.UpgradeCards.Select(static card => card.DataId).Order(), fallen.Save().upgradeCards.Select(static card => card.id).Order());
    }

    /// <summary>
    /// Takes off exactly the life he has and lets sixty steps pass until he is a ghost. The check
    /// at the end stops a test here if he did not fall. The steps run for the whole battle, so the
    /// others act meanwhile too.
    /// </summary>
    private void Fell(Player player)
    {
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        Battle.Step(60);
        Assert.True(player.IsGhost);
    }
}
