/*
 * Plays stretches of a run with three heroes and checks doors, votes, fires, gifts and portals
 * while some of them lag behind, fall, lose their line or go home. StartTogether begins a fresh
 * run and settles the opening choices, Fork leads on to a vote between several rooms, and Wait
 * lets frames of the game pass. From there the tests set positions and inputs by hand or send
 * commands through Services.BattleLink, and let the game run before they look at the outcome. Foe
 * measures how strong monsters are at that moment.
 */
using System;
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Session;

/// <summary>Three heroes in one run: who leads, who waits, and what becomes of somebody who goes home.</summary>
public sealed class CompanionTests : ChapterTest
{
    /// <summary>
    /// Looked up by place at each use, so it means somebody else once the list has closed up behind
    /// a hero who left.
    /// </summary>
    private static Player Guest => Game.allPlayers[1];

    [Fact]
    public void AGuestWaitsInTheOpenDoorUntilTheHostHasGoneThrough()
    {
        StartTogether();
        var room = Room;
        var exit = room.doors.Find(door => door.Data.direction == Direction.Down);
        Until(() => exit.CurrentState == Door.DoorState.Open);
        // At 270 degrees he walks towards greater y, from one unit before the door on through it.
        // In 120 frames he would be well past, but he is held before the door's own position.
        Guest.Position = exit.Position - new LSVector2(0, 1);
        Guest.inputData.moveDegree = 270;
        Guest.inputData.moveScale = FP.One;
        Wait(120);
        Assert.InRange((Guest.Position.y - exit.Position.y).AsFloat(), -1, 0);

        Assert.True(LogicVoteManager.Instance.IsWaitingAtDoor(Guest));
        Assert.False(LogicVoteManager.Instance.IsWaitingAtDoor(Hero));
        // With his input released, nothing but being led on can bring him into the next room.
        Guest.inputData = InputData.Default;
        GoOn();
        Until(() => Guest.Scene == Room);
    }

    /// <summary>The exit lies a step behind them, where nobody sees it. A hero whose line is gone stands where it went.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void AllWhoLiveGoOnOnceTheyStandInTheOpenDoor(bool hasHostFallen, bool isFriendAway)
    {
        StartTogether();
        Fork();
        // Counts the events that show the vote and not those that hide it, so being asked once
        // gives exactly 1.
        var asked = 0;
        Action<ShowVote> count = vote => asked += vote.show ? 1 : 0;
        OVEvent.ViewLayerEvent.Connect(count);
        if (hasHostFallen)
        {
            Hero.ReliveUsedThisBattle = true;
            Hero.ChangeHPDirect(-Hero.Attr.Hp, false, true, true);
            // A fall takes a while; the test goes on once he has become a ghost.
            Until(static () => Hero.FSM.CurrentState is PlayerGhostIdleState);
        }

        Game.allPrePlayerData[2].isOffline = isFriendAway;
        var exit = Room.doors.Find(static door => door.CurrentState == Door.DoorState.Open).Position;
        // Leaves out the first of the living, who is to come last, and whoever is away. If the
        // host has fallen, heroes 1 and 2 are alive, so only 2 is placed here and 1 follows below.
        foreach (var player in Game.AllAlivePlayers.Skip(1).Where(static player => !Game.IsPlayerDisconnect(player.PlayerIndex)))
        {
            player.Position = exit - new LSVector2(0, 0.5f);
        }

        Wait(60);
        // One of those who count is still missing, so the vote must not have been shown yet.
        Assert.Equal(0, asked);
        Game.AllAlivePlayers[0].Position = exit - new LSVector2(1, 0.8f);
        Wait(60);
        OVEvent.ViewLayerEvent.DisConnect(count);
        Assert.Equal(1, asked);
    }

    [Fact]
    public void WhileTheHostLiesThereAnyFriendLeadsOn()
    {
        StartTogether();
        Fork();
        Hero.ChangeHPDirect(-Hero.Attr.Hp, false, true, true);
        Until(static () => Hero.FSM.CurrentState is PlayerGhostIdleState);
        var (before, exit) = (Room, Room.doors.Find(static door => door.CurrentState == Door.DoorState.Open));
        Guest.Position = exit.Position - new LSVector2(0, 1);
        Guest.inputData.moveDegree = 270;
        Guest.inputData.moveScale = FP.One;
        Wait(60);
        // With the host fallen the guest gets one to two units past the door's position, where a
        // host waits for the choice of a way. Behind a living host he would be held before it.
        Assert.InRange((Guest.Position.y - exit.Position.y).AsFloat(), 1, 2);

        // Index 1 stands for the second of the connected rooms.
        Services.BattleLink.Send(new CConfirmVote { index = 1 });
        Until(() => Room != before && Game.allPlayers.TrueForAll(static player => player.Scene == Room));
    }

    /// <summary>Its doors stay open: whoever fights or rests beside one does not want to get on.</summary>
    [Fact]
    public void OnAFloorToExploreAGuestWaitsForTheHostInTheDoorwayOnly()
    {
        StartTogether();
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        Until(() => LogicSceneChangeManager.Instance.Episode == 2 && !Game.IsGoingNextFloor);
        Until(() => Room.doors.Exists(door => door.CurrentState == Door.DoorState.Open));
        var door = Room.doors.Find(door => door.CurrentState == Door.DoorState.Open);
        var into = door.Data.direction.ToVector();
        // All start one step to the same side of the door, where nobody counts as waiting.
        Game.allPlayers.ForEach(player => player.Position = door.Position + into);
        Assert.False(LogicVoteManager.Instance.IsWaitingAtDoor(Guest));
        // Two steps back lead from door + into towards door - into, and so into the doorway.
        Guest.FootMove(-2 * into, true);
        Assert.True(LogicVoteManager.Instance.IsWaitingAtDoor(Guest));
        Hero.Position = Guest.Position;
        Assert.False(LogicVoteManager.Instance.IsWaitingAtDoor(Hero));

        // Once all stand there and nobody chooses a chip, none of them has to find the threshold.
        var before = Room;
        // An open choice of a chip holds all of them in the room, though they stand where they
        // could go on. Once it is taken, nothing else is needed.
        OfferChip(Guest);
        Wait(60);
        Assert.Same(before, Room);
        TakeChip(Guest);
        Until(() => Room != before && Game.allPlayers.TrueForAll(static player => player.Scene == Room));
    }

    [Fact]
    public void NobodyWaitsForWhoWentHome()
    {
        // The first two heroes settle their opening choice, so the run waits for the third alone.
        StartTogether(choose: 2);
        Assert.True(ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        Game.TakeOut(2);
        Wait(2);
        Assert.False(ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        Assert.False(Game.allPlayers[2].IsAlive);

        // The next floor begins without him, and commands of the others still find their heroes.
        var (first, second) = (Game.allPrePlayerData[0], Game.allPrePlayerData[1]);
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        Until(() => LogicSceneChangeManager.Instance.Episode == 2 && !Game.IsGoingNextFloor);
        Assert.Equal([first, second], Game.allPrePlayerData);

        // He does not keep the run from ending either.
        Game.TakeOut(1);
        // With hero 1 gone as well and the host forced to die, nobody is left to play on.
        Hero.FSM.ChangeStateTo(Hero.FSM.Data.dead, true);
        Until(() => Game.IsInGameOver);
    }

    [Fact]
    public void WhatComesAfterAFriendHasGoneIsForThoseWhoStay()
    {
        StartTogether();
        var (foes, whileAway) = (new (int Life, int Blow, int Toughness)[3], new (int, int, int)[3]);
        // Index players - 1 holds the foe for that many heroes, and in whileAway the foe while the
        // last of them is offline but not yet taken out. With three heroes and one away, foes are
        // as for two; with two and one away, they stay as for two.
        for (var players = 3; players > 0; players--)
        {
            foes[players - 1] = Foe();
            Services.BattleLink.Send(new SNotifyPlayerStatusChangedCmd { playerIndex = (uint)players - 1, is_offline = true });
            Wait(2);
            whileAway[players - 1] = Foe();
            Game.TakeOut(players - 1);
        }

        // The last friend may come back.
        Assert.Equal([foes[0], foes[1], foes[1]], whileAway);
        // The index starts at 0, so index 2 is held against the table's row for three heroes. Both
        // sides are ratios to a lone hero, allowed to differ by 0.05.
        Assert.All(foes, (foe, friends) => Assert.Equal(Row(friends + 1) / (float)Row(1), foe.Life / (float)foes[0].Life, 0.05f));
        Assert.Equal([1, 1.25f, 1.5f], foes.Select(foe => foe.Toughness / (float)foes[0].Toughness));

        static int Row(int players) => Brindlex.Table.ChapterCollectionManager.Instance.GetItem(1, 1, players).MonsterHPRatio;
    }

    /// <summary>A changed game can tell any number.</summary>
    [Theory]
    [InlineData(BattleMode.E_OFFLINE, 2, 1.25f)]
    [InlineData(BattleMode.E_OFFLINE, 1, 1.25f)]
    [InlineData(BattleMode.E_OFFLINE, 3, 1.5f)]
    [InlineData(BattleMode.E_OFFLINE, 99, 1.5f)]
    [InlineData(BattleMode.E_OFFLINE, 0, 1.5f)]
    [InlineData(BattleMode.E_OFFLINE, -1, 1.5f)]
    [InlineData(BattleMode.E_ONLINE, 1, 1.5f)]
    public void FoesAreForSoManyAsPlayAtTheDevice(BattleMode mode, int told, float toughness)
    {
        StartTogether();
        BattleData.Instance.battleMode = mode;
        var before = Foe();
        Services.BattleLink.Send(new CSharedView { players = told });
        Wait(2);
        var foe = Foe();
        // The first foe was made for three heroes, whose factor is 1.5, so the ratio times 1.5
        // gives the new factor itself. Told 2 or 1, it falls to 1.25; 0, -1 and 99 leave it at
        // 1.5, as does any number told online. Life must fall in just the cases where toughness
        // does.
        Assert.Equal((toughness, toughness < 1.5f), (foe.Toughness * 1.5f / before.Toughness, foe.Life < before.Life));
    }

    [Fact]
    public void WhoIsLeftAloneFindsNoChipTwice()
    {
        StartTogether();
        Game.TakeOut(1);
        Game.TakeOut(2);
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        Until(() => LogicSceneChangeManager.Instance.Episode == 2 && !Game.IsGoingNextFloor);
        (Game.gameMode, BattleData.Instance.battleMode) = (GameManager.GameMode.MultiPlayer, BattleMode.E_ONLINE);
        var chip = UpgradeCardDatabase.Instance.GetAllNormalUpgradeCard().Find(static chip => !UpgradeCardManager.Instance.IsUsedUpgradeItem(Hero, chip.DataId));
        // The chip is only laid into the room and nobody takes it, yet from then on it has to
        // count as used for the one hero who is left.
        new DropListGenerateResult().CreateInternal(-1, chip, Room, default);
        Assert.True(UpgradeCardManager.Instance.IsUsedUpgradeItem(Hero, chip.DataId));
    }

    [Fact]
    public void EverybodyKeepsHisOwnHelpWhenOneBeforeHimIsGone()
    {
        StartTogether();
        // The fourth entry has no hero in this run.
        Game.aimAssistTypes = [AimAssistType.Light, AimAssistType.Full, AimAssistType.None, AimAssistType.Light];
        Game.TakeOut(1);
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        Until(() => LogicSceneChangeManager.Instance.Episode == 2 && !Game.IsGoingNextFloor);
        // Without the entry at index 1, None moves up from place 2 to place 1. What stands behind
        // the two remaining heroes is not checked.
        Assert.Equal([AimAssistType.Light, AimAssistType.None], Game.aimAssistTypes[..2]);
    }

    [Fact]
    public void OneDeviceAloneSendsNobodyToTheNextFloor()
    {
        StartTogether();
        Services.BattleLink.Send(new CGoNextFloor());
        // That nothing happens can be seen only after a while, so 200 frames pass before the floor
        // is checked.
        Wait(200);
        Assert.Equal(1, LogicSceneChangeManager.Instance.Episode);
    }

    [Fact]
    public void TheHostStaysInTheDoorUntilHeHasChosenAWay()
    {
        StartTogether();
        Fork();
        var (before, exit) = (Room, Room.doors.Find(door => door.CurrentState == Door.DoorState.Open));
        // He starts in the door and keeps walking. One to two units further on he is held, because
        // no way has been chosen.
        Hero.Position = exit.Position;
        Hero.inputData.moveDegree = 270;
        Hero.inputData.moveScale = FP.One;
        Wait(60);
        Assert.InRange((Hero.Position.y - exit.Position.y).AsFloat(), 1, 2);

        Services.BattleLink.Send(new CConfirmVote { index = 1 });
        // The guest has neither moved nor sent anything, so he must have been brought along.
        Until(() => Guest.Scene == Room && Room != before);
    }

    /// <summary>It is the only one of its floor.</summary>
    [Fact]
    public void AFireBurnsDownBeforeTheHostLeadsOn()
    {
        StartTogether();
        Fork();
        var (before, fire) = (Room, (RelicBonfire)DungeonUnitManager.CreateUnitByPath(Hero.Position, Room, "machines/bonfire"));
        Wait(1);
        Services.BattleLink.Send(new CRelic { relicID = fire.RelicID, type = RelicCommandType.Fix }, Guest.PlayerIndex);
        Wait(10);
        // The repair has begun but not ended when the way is confirmed, so what follows shows that
        // the change of room waits for it.
        Assert.Equal(RelicState.Fixing, fire.CurrentState);
        Services.BattleLink.Send(new CConfirmVote { index = 1 });
        Until(() => Room != before);
        // The old fire is still held here, so its state can be read after the room has been left.
        Assert.Equal((RelicState.Fixed, 1), (fire.CurrentState, Game.BonfireLevel));
    }

    /// <summary>He finds himself whole there. Whoever comes back while it burns loses it to nobody.</summary>
    [Fact]
    public void AFireWaitsForNobodyWhoHasClosedHisGameInAnotherRoom()
    {
        StartTogether();
        // Remembers the first room and a spot in it. Later the guest teleports back there, which
        // puts him and the host into different rooms.
        var (away, place) = (Hero.Scene, Hero.Position);
        GoOn();
        Until(() => Hero.Scene != away && !Room.isClosed);
        Guest.Teleport(place);
        Until(() => Guest.Scene == away);
        // One point less, so that his full life at the end can have come only from the fire in the
        // other room.
        Guest.ChangeHPDirect(-1, false, true, true);
        var fire = (RelicBonfire)DungeonUnitManager.CreateUnitByPath(Hero.Position, Hero.Scene, "machines/bonfire");
        Wait(1);
        // While the guest is connected but elsewhere, the fire cannot be lit; the next step takes
        // him offline.
        Assert.False(fire.CanBeFixed);
        Tell(true);
        fire.Fix(Hero);
        Wait(10);
        // He comes back in the middle of the repair, and must not be blocked by it as the host is.
        Tell(false);
        Assert.Equal((true, false), (Hero.blockInput.IsTrue, Guest.blockInput.IsTrue));
        Until(() => fire.CurrentState == RelicState.Fixed);
        Assert.Equal((1, Guest.Attr.ClampMaxHp, false), (Game.BonfireLevel, Guest.Attr.Hp, Hero.blockInput.IsTrue));

        // Index 1 is the guest. The two frames let the news take effect before the test goes on.
        static void Tell(bool isOffline)
        {
            Services.BattleLink.Send(new SNotifyPlayerStatusChangedCmd { playerIndex = 1, is_offline = isOffline });
            Wait(2);
        }
    }

    /// <summary>What a gift holds for the hall is found by its number on the floor, and so is what the next one holds.</summary>
    [Fact]
    public void AFireChangesNothingForAFriendWhoStillChoosesAtAGift()
    {
        StartTogether();
        // Two rewards on the first floor, told apart by their index: 0 holds 100001 and 1 holds
        // 100002.
        var things = new[] { 0, 1 }.Select(static index => new purchase.BattleFixedRewardItem
        {
            episode = 1, indexInEpisode = index, selectIndex = -1, drops = [new Brindlex.Table.IntKeyValuePair { ID = 100001 + index, Num = 1 }],
        });
        // Only the guest has these rewards, and they carry the number of the battle that is being
        // played.
        Game.allPlayerUnlockData[1].fixedReward = new purchase.BattleFixedReward { battleID = Services.BattleLink.BattleID, chooseAwards = [.. things] };
        var gift = Open();
        // The host has chosen and the guest has not, so the fire is lit while this gift is still
        // in use.
        gift.Buy(Hero, 0);
        ((RelicBonfire)DungeonUnitManager.CreateUnitByPath(Hero.Position, Room, "machines/bonfire")).Fix(Hero);
        Until(static () => Game.BonfireLevel == 1);
        Assert.Equal(100001, gift.GetOutGameDrops(1)?.Single().ID);
        gift.Buy(Guest, 0);
        // The second gift opened must give the second reward. Had the fire shifted the numbering,
        // another one or none would be found.
        Assert.Equal(100002, Open().GetOutGameDrops(1)?.Single().ID);

        static AwardTrigger Open()
        {
            // The count is read before the gift is made, so its opening cannot be missed.
            var opened = Game.openAwardTriggerCount;
            var gift = (AwardTrigger)DungeonUnitManager.CreateUnitByPath(Hero.Position, Room, "devices/gift");
            Until(() => Game.openAwardTriggerCount > opened);
            return gift;
        }
    }

    /// <summary>It raises them a moment later.</summary>
    [Fact]
    public void WhoGoesHomeFromAFireThatHeHasLitLeavesNoLostRunToThoseWhoLieThere()
    {
        StartTogether();
        var fire = (RelicBonfire)DungeonUnitManager.CreateUnitByPath(Hero.Position, Room, "machines/bonfire");
        foreach (var friend in Game.allPlayers.Skip(1))
        {
            // Their revival is marked as used before they fall, so what raises them later has to
            // be the fire.
            friend.ReliveUsedThisBattle = true;
            friend.ChangeHPDirect(-friend.Attr.Hp, false, true, true);
        }

        Until(static () => Guest.FSM.CurrentState is PlayerGhostIdleState);
        fire.Fix(Hero);
        // The last one alive leaves while the fire still burns. For some frames nobody lives, and
        // the run must not end in that gap.
        Game.TakeOut(0);
        Wait(120);
        Assert.Equal((true, false), (Guest.IsAlive, Game.IsInGameOver));
    }

    /// <summary>He has paid, and cannot go back.</summary>
    [Fact]
    public void WhoIsLedOnBeforeAChestHasOpenedFindsItsChipAtHisFeet()
    {
        StartTogether();
        Fork();
        var (before, chest) = (Room, (Chest)DungeonUnitManager.CreateUnitByPath(Guest.Position, Room, "chests/chip_chest"));
        // Exactly the price, so the chest can be bought once.
        Guest.Attr.Coins = chest.Data.cost;
        Wait(1);
        chest.Interacted(Guest);
        // Confirmed right after the purchase, with no frame between, so the chest has had no time
        // to open in the old room.
        Services.BattleLink.Send(new CConfirmVote { index = 0 });
        Until(() => Guest.Scene != before);
        Wait(20);
        // The search is in the room he was led to, and the kind of spawn tells the chest's chip
        // from others lying there.
        Assert.Contains(Guest.Scene.allUpgradeCardUnit, static chip => chip.Data.spawnType == EAssetSpawnType.Chest);
    }

    [Theory]
    [InlineData(VoteType.Polls)]
    [InlineData(VoteType.Captain)]
    public void NobodyIsAskedForTheWayWhileAFriendChoosesAChip(VoteType type)
    {
        StartTogether();
        Fork();
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        LogicVoteManager.Instance.VoteType = type;
        var asked = 0;
        Action<ShowVote> count = vote => asked += vote.show ? 1 : 0;
        OVEvent.ViewLayerEvent.Connect(count);
        OfferChip(Guest);
        // The host pushes on in the open door all the time, so nothing but the guest's open choice
        // holds back the vote.
        Hero.Position = Room.doors.Find(door => door.CurrentState == Door.DoorState.Open).Position + new LSVector2(0, 1);
        Hero.inputData.moveDegree = 270;
        Hero.inputData.moveScale = FP.One;
        Wait(400);
        Assert.Equal((true, 0), (ChoiceProcessManager.Instance.NeedWaitChoiceProcess(), asked));

        // Nobody waits for ever for a friend who has put his game away when he was asked whether he rises again.
        Guest.rebornSelectState = Player.RebornSelectState.SelectingReborn;
        // Once the chip is taken the vote has to show, although the guest is still marked as
        // choosing whether to rise again.
        TakeChip(Guest);
        Wait(5);
        OVEvent.ViewLayerEvent.DisConnect(count);
        Assert.Equal(1, asked);
    }

    [Fact]
    public void AFallenHostStillLeadsTheWay()
    {
        StartTogether();
        Fork();
        var before = Room;
        Hero.ChangeHPDirect(-Hero.Attr.Hp, false, true, true);
        Until(() => Hero.FSM.CurrentState is PlayerGhostIdleState);
        Services.BattleLink.Send(new CConfirmVote { index = 0 });
        // It is not enough that the room has changed: the guest has to be there, and the new room
        // must no longer be inactive.
        Until(() => Room != before && Guest.Scene == Room && Room.CurrentState != DungeonRoomState.Inactive);
    }

    [Fact]
    public void OfTwoChoicesInAFrameTheLastCounts()
    {
        StartTogether();
        Fork();
        // Read before anything is sent, because both the list of ways and the step on the route
        // belong to the room that is about to be left.
        var (ways, step) = (Game.RoomFlow.GetCurrConnectedRoomDatas(), ((RoomFlowVertical)Game.RoomFlow).RouteIndex);
        Services.BattleLink.Send(new CConfirmVote { index = 0 });
        Services.BattleLink.Send(new CConfirmVote { index = 1 });
        Wait(5);
        // The second choice decides the room, and the route moves on by one step, not by two.
        Assert.Equal((ways[1].sceneKeyName, step + 1), (Room.nameKey, ((RoomFlowVertical)Game.RoomFlow).RouteIndex));
        // The room chosen first must not stay switched on beside the one that was entered.
        Assert.False(SceneManager.Instance.GetScene(ways[0].sceneKeyName).RoomBoxEnabled);
    }

    [Fact]
    public void WhereAllChooseTheMostVotesDecide()
    {
        StartTogether();
        Fork();
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        LogicVoteManager.Instance.VoteType = VoteType.Polls;
        // The wanted room is noted now, because the list changes once they move on. It wins by two
        // votes to one against the host's.
        var (before, wanted) = (Room, Game.RoomFlow.GetCurrConnectedRoomDatas()[1].sceneKeyName);
        Services.BattleLink.Send(new CConfirmVote { index = 0 });
        Services.BattleLink.Send(new CSelectVote { index = 1 }, 1);
        // Two of three have voted. However long that lasts, the room must not change.
        Wait(100);
        Assert.Equal(before, Room);

        // Once the last one has chosen, there is a moment to change one's mind.
        Services.BattleLink.Send(new CSelectVote { index = 1 }, 2);
        Wait(60);
        // After the third vote a countdown runs first, and only when it is over does the room
        // change.
        Assert.True(LogicVoteManager.Instance.Counting);
        Until(() => Room.nameKey == wanted);
    }

    [Fact]
    public void WhoGoesIntoASecretRoomLeavesTheOthersTheirVote()
    {
        StartTogether();
        GoToHost();
        var vote = LogicVoteManager.Instance;
        Until(() => vote.Polling);
        vote.Choose(0, 0);
        var secret = SceneManager.Instance.GetScene(Room.ConnectedSecretName);
        Guest.Teleport(secret.inOutPortal.BodyPosition);
        Until(() => secret.CurrentState == DungeonRoomState.Cleaned);
        // A hero without a choice has -1, so 0 shows that the host's vote for the first way is
        // still there.
        Assert.Equal(0, vote.GetChoice(0));

        // So it is as long as somebody chooses a chip.
        secret.CloseDoor();
        Assert.True(vote.Polling);
    }

    [Fact]
    public void NobodyWaitsForTheVoteOfWhoWentHomeNorSeesIt()
    {
        StartTogether();
        Fork();
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        var vote = LogicVoteManager.Instance;
        vote.VoteType = VoteType.Polls;
        Services.BattleLink.Send(new CConfirmVote { index = 0 });
        Services.BattleLink.Send(new CSelectVote { index = 1 }, 2);
        Wait(5);
        Assert.Equal(1, vote.GetChoice(2));
        Game.TakeOut(2);
        Wait(5);
        // His choice is cleared to -1, and there is no countdown yet, because hero 1 has not
        // voted.
        Assert.Equal((-1, false), (vote.GetChoice(2), vote.Counting));
        Game.TakeOut(1);
        Wait(5);
        // Now the host alone is left, and he has voted, so the countdown begins without another
        // command.
        Assert.True(vote.Counting);
    }

    [Fact]
    public void WhereAllGoTogetherTheHostWaitsForThoseWhoDawdle()
    {
        StartTogether();
        var exit = Room.doors.Find(door => door.Data.direction == Direction.Down);
        Until(() => exit.CurrentState == Door.DoorState.Open);
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        LogicVoteManager.Instance.VoteType = VoteType.Together;
        var before = Room;
        Hero.Position = exit.Position + new LSVector2(0, 2);
        Hero.inputData.moveDegree = 270;
        Hero.inputData.moveScale = FP.One;
        Wait(90);
        // The host has walked against the door for 90 frames, and neither the room has changed nor
        // has he been let through.
        Assert.Equal(before, Room);
        Assert.True(LogicVoteManager.Instance.IsWaitingAtDoor(Hero));

        // As soon as all stand together near the door, he no longer counts as waiting.
        Game.allPlayers.ForEach(player => player.Position = exit.Position + new LSVector2(0, 1.7f));
        Wait(5);
        Assert.False(LogicVoteManager.Instance.IsWaitingAtDoor(Hero));
    }

    [Fact]
    public void WhoOpensARiftIsNotLeftAloneWithItsRaid()
    {
        StartTogether();
        var (away, place) = (Hero.Scene, Hero.Position);
        GoOn();
        Until(static () => Room.CurrentState == DungeonRoomState.Cleaned && !Room.isClosed);
        // Sends the guest back to the first room, so that he is away when the host opens the rift.
        Guest.Teleport(place);
        Until(() => Guest.Scene == away);
        DungeonUnitManager.CreateUnitByName<Rift>(Hero.Position, Room, "rift").Interacted(Hero);
        Wait(2);
        // Two frames later he stands in the host's room, without any input of his own.
        Assert.Same(Room, Guest.Scene);
    }

    /// <summary>He stood in the shut door, and his friends in the room behind it.</summary>
    [Fact]
    public void WhoIsLedOnWhileAPortalTakesHimAwayCallsHisFriendsAlong()
    {
        StartTogether();
        var (first, place) = (Room, Hero.Position);
        GoOn();
        Until(() => Room != first && !Room.isClosed);
        var before = Room;
        Hero.Teleport(place);
        // The portal must already have hold of him before he is led on, because the test is about
        // the two moves overlapping.
        Until(static () => Hero.FSM.CurrentState is PlayerTeleportState);
        GoOn();
        Until(static () => Hero.FSM.CurrentState is not PlayerTeleportState);
        Assert.NotSame(before, Room);
        // Room is compared with each hero's own scene, so neither the host nor a friend may have
        // been left in the room the portal leads to.
        Assert.All(Game.allPlayers, static player => Assert.Same(Room, player.Scene));
        // More than one unit from any door, so he has not come out in a shut one.
        Assert.All(Room.doors, static door => Assert.True(LSVector2.Distance(door.Position, Hero.Position) > 1));
    }

    [Fact]
    public void NobodyStandsInsideAnotherWhereAPortalLeads()
    {
        StartTogether();
        var (room, place) = (Hero.Scene, Hero.Position);
        GoOn();
        Until(() => Hero.Scene != room);
        // All three are sent to the very same spot in the same frame, the case in which they would
        // land on top of one another.
        Game.allPlayers.ForEach(player => player.Teleport(place));
        Wait(60);
        AssertApart();

        // The map begins on the portal of the room where they stand.
        Game.allPlayers.ForEach(player => player.Teleport(place));
        // The second jump begins in the room where it ends, so no change of room can pull them
        // apart.
        Wait(60);
        AssertApart();

        void AssertApart()
        {
            Assert.All(Game.allPlayers, player => Assert.Same(room, player.Scene));
            // Each hero is compared with the others but not with himself, whose distance would be
            // 0.
            Assert.All(Game.allPlayers, player => Assert.DoesNotContain(Game.allPlayers, other => other != player && LSVector2.Distance(other.Position, player.Position) < 0.5f));
        }
    }

    /// <summary>On to an open door with several rooms behind it.</summary>
    private static void Fork()
    {
        // The list of connected rooms is read only once a vote is open, here and after each
        // further room. A room with a single way on is passed through.
        Until(() => LogicVoteManager.Instance.Polling);
        while (Game.RoomFlow.GetCurrConnectedRoomDatas().Count < 2)
        {
            GoOn();
            Until(() => LogicVoteManager.Instance.Polling);
        }
    }

    /// <summary>
    /// Uses the same monster record each time, so differences between two calls come from the state
    /// of the run. One frame passes before the values are read, and the monster stays in the room.
    /// </summary>
    private static (int Life, int Blow, int Toughness) Foe()
    {
        var foe = DungeonUnitManager.CreateMonsterByData(Hero.Position + LSVector2.up, Room, MonsterDatabase.Instance.Get(11));
        Wait(1);
        return (foe.Attr.ClampMaxHp, foe.Attr.damage, foe.Attr.toughness);
    }

    /// <summary>
    /// Begins a fresh run with three heroes in place of whatever ran before. With choose below 3,
    /// the later heroes keep their opening choice open, and the run goes on waiting for them.
    /// </summary>
    private static void StartTogether(int choose = 3)
    {
        LogicMain.Instance.EndBattle();
        ContentDatabases.LoadContent();
        Game.gameMode = GameManager.GameMode.SinglePlayer;
        var own = new CStartBattleData { commonUpgradeData = new StartBattleText { Chapter = 1 }.ToString() };
        LogicMain.Instance.StartSingle(7, own, own, own);
        // The choices can be settled only after all three heroes exist and the run has begun to
        // wait for them.
        Until(() => Game.allPlayers.Count == 3 && ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        foreach (var player in Game.allPlayers.Take(choose))
        {
            ChoiceProcessManager.Instance.DoAwardTrigger(player, new CAwardTrigger { unitID = int.MaxValue });
        }
    }

    /// <summary>
    /// Counts frames of the game and not updates: called at frame 100 with 5, it returns once frame
    /// 105 is reached.
    /// </summary>
    private static void Wait(int frames)
    {
        var end = Game.GetFrameNum() + frames;
        Until(() => Game.GetFrameNum() >= end);
    }
}
