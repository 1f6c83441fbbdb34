/*
 * Plays whole floors with a hero and checks the way from room to room: doors, votes, portals,
 * secret rooms, chips, falling and saved runs. A test calls Start with a seed or a single room,
 * and Until then runs the game until a condition holds. In a normal run the first room waits for a
 * choice, so the usual order is to wait for it, take a weapon and then GoOn into the next room.
 * Hero, Room and Game are looked up in the running game, so a test that needs an earlier room
 * keeps it in a variable.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Rooms;

/// <summary>Walks through the floors of the game's own first chapter.</summary>
public sealed class FloorTests : ChapterTest
{
    [Fact]
    public void TheSameSeedBuildsTheSameFloor()
    {
        // Each call starts a new run, so the second 7 also shows that nothing of the run before
        // reaches the draw.
        var (first, again, other) = (Layout(7), Layout(7), Layout(8));
        Assert.Equal(first, again);
        Assert.NotEqual(first, other);
        Assert.Equal(first.Count, first.Select(room => room.Name).Distinct().Count());
        var kinds = first.ConvertAll(room => RoomFlowCommon.GetSpawnerDataType(room.Name));
        Assert.Equal((ESpawnerDataType.Starter, ESpawnerDataType.Portal), (kinds[0], kinds[^1]));
        // Only challenges and rifts have a fight, so only they have a battle group above 0.
        Assert.All(first.Zip(kinds), room => Assert.Equal(room.Second is ESpawnerDataType.Challenge or ESpawnerDataType.Rift, room.First.Group > 0));
    }

    /// <summary>One of each kind: also those without doors, and those from which no way leads on.</summary>
    [Fact]
    public void ARunCanBeginInAnyRoom()
    {
        var rooms = ContentSerializer.ReadResource<string[]>(SceneManager.SceneListPath).Where(static name => !name.Contains("RandomScene"));
        // One room for each pair of type and length stands for all of its kind, which keeps the
        // number of runs small.
        foreach (var room in rooms.DistinctBy(static name => (RoomFlowCommon.GetSpawnerDataType(name), RoomFlowCommon.GetRoomLength(name))))
        {
            using var errors = new HeardErrors();
            // Start takes the name without the prefix, while Room.name carries it, so the
            // comparison below uses the whole name.
            Start(7, room: room[RoomFlowCommon.ScenePrefix.Length..]);
            Until(static () => Room.CurrentState != DungeonRoomState.Inactive);
            Assert.Equal((room, true), (Room.name, Hero.Weapon != null));
            errors.AssertNone();
        }
    }

    [Theory]
    [InlineData("FernhollowFL01_s01_Gate_Starter")]
    [InlineData("EmberwasteFL01_s01_Ramp_Starter")]
    [InlineData("PaleRimeFL01_s01_Step_Starter")]
    [InlineData("HeartworksFL01_s01_Lift_Starter")]
    public void WhoOpensWhatHePaidForFindsItAtHisFeet(string room)
    {
        Start(7, false, room, SupplyType.Item, SupplyType.UpgradeCard);
        Until(static () => Room.CurrentState != DungeonRoomState.Inactive);
        TakeWeapon();
        // Two supplies were asked for at the start, which makes two chests. They are gathered
        // once, before opening them brings new units into the room.
        var chests = DungeonUnitManager.Units.Values.OfType<InitialAssetChest>().Where(static chest => !chest.MarkDestroy).ToArray();
        Assert.Equal(2, chests.Length);
        foreach (var chest in chests)
        {
            // He stands just above the chest and is not moved again. What comes out has to land
            // within his reach, or the last wait of the round does not end.
            Hero.Position = chest.Position + LSVector2.up * (FP)0.6f;
            Until(() => Hero.InteractItem == chest);
            chest.Interacted(Hero);
            Until(static () => Hero.InteractItem is AssetUnit or UpgradeCardUnit);
        }
    }

    [Fact]
    public void ABossRoomThatIsTriedOutCallsItsBoss()
    {
        Start(7, room: "EmberwasteFL01_s01_Throne_Boss");
        Until(static () => BossTrigger.Current.CurrentState == BossTriggerState.Active);
        BossTrigger.Current.Interacted(Hero);
        Assert.Equal(BossTriggerState.BossTriggerred, BossTrigger.Current.CurrentState);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void WhoFallsAtTheWayOutLosesTheRunOnce(bool isLeaving, int floor)
    {
        Start(7, room: "FernhollowFL01_s01_Landing_Portal");
        Until(static () => BossTrigger.Current?.CurrentState == BossTriggerState.ReadyToNextLevel);
        var lost = 0;
        // Is kept in a variable because DisConnect needs the same delegate that was connected.
        Action<GameOver> count = _ => lost++;
        OVEvent.ViewLayerEvent.Connect(count);
        // Marks his revival as used, so that the blow below ends the run.
        Hero.ReliveUsedThisBattle = true;
        Hero.Position = BossTrigger.Current.Position;
        // The two cases fall at different moments: before the floor is left, when the run ends on
        // floor 1, or when the change is already under way, when it ends on floor 2.
        Until(() => isLeaving ? Game.IsGoingNextFloor : BossTrigger.Current.CurrentState == BossTriggerState.GotoNextLevel);
        Hero.ChangeHPDirect(-Hero.Attr.Hp, false, true, true);
        Until(() => lost > 0);
        // Waits 200 frames more after the first message, since a second one would come late.
        var end = Game.GetFrameNum() + 200;
        Until(() => Game.GetFrameNum() > end);
        OVEvent.ViewLayerEvent.DisConnect(count);
        Assert.Equal((1, floor), (lost, LogicSceneChangeManager.Instance.Episode));
    }

    /// <summary>The choice of a way stays open for a moment after the hero has fallen.</summary>
    [Fact]
    public void ALostRunIsNotKeptWhenAWayIsChosenTooLate()
    {
        Start(7);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        Until(() => LogicVoteManager.Instance.Polling);
        var before = Room;
        Hero.ReliveUsedThisBattle = true;
        Hero.ChangeHPDirect(-Hero.Attr.Hp, false, true, true);
        Until(() => Game.IsInGameOver);
        // Clears the flag by hand, so that if it is set at the end, only the late vote can have
        // done it.
        LogicSceneChangeManager.Instance.protectFromDeInit = false;
        LogicVoteManager.Instance.ConfirmVote(0);
        Until(() => Room != before);
        Assert.False(LogicSceneChangeManager.Instance.protectFromDeInit);
    }

    /// <summary>His portals take him back in the very moment in which he is let through.</summary>
    [Fact]
    public void WhoJumpsBackOutOfTheNextRoomComesThereAtHisSecondTry()
    {
        Start(7);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        Until(() => LogicVoteManager.Instance.Polling);
        var before = Hero.Position;
        LogicVoteManager.Instance.ConfirmVote(0);
        // No frame passes between the vote, the step and the jump back, so the game sees them all
        // at the same moment. The vote counts as taken then, and GoOn has to find a way again.
        Hero.FootMove(LSVector2.down, onlyDetectWall: true);
        Hero.Position = before;
        GoOn();
    }

    /// <summary>The first room is no longer seen by then, and the next one shuts without whoever comes back out of it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoIsCalledBackToTheFirstRoomStaysWhereAWayLeadsOn(bool isLedOnMeanwhile)
    {
        Start(7);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        GoOn();
        GoOn();
        Until(() => LogicVoteManager.Instance.Polling);
        // By now he is two rooms past the first one, and the effect would take him back there.
        new EffectTeleportToFirstRoomData().CreateEntity(Hero).DoEffect(default);
        Until(() => Hero.FSM.CurrentState is PlayerTeleportState);
        if (isLedOnMeanwhile)
        {
            GoOn();
        }

        // Is read after the optional GoOn, so in both cases it is the room that was current while
        // the teleport still ran.
        var room = Room;
        Until(() => Hero.FSM.CurrentState is not PlayerTeleportState);
        Assert.Same(room, Room);
    }

    /// <summary>He has not come as far as the exit behind it.</summary>
    [Fact]
    public void WhoStopsInADoorwayGoesOnButNotWhoStopsBeforeItOrHasComeIn()
    {
        Start(7);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        GoOn();
        Until(() => LogicVoteManager.Instance.Polling);
        // Room changes when he goes on, so the one he starts from is kept. The count takes only
        // votes that are shown, not those that are hidden.
        var (room, asked) = (Room, 0);
        Action<ShowVote> count = vote => asked += vote.show ? 1 : 0;
        OVEvent.ViewLayerEvent.Connect(count);
        Rest();
        var door = room.doors.Find(static door => door.CurrentState == Door.DoorState.Open);
        // One unit along the door's direction is still inside the room, so no vote may be shown.
        Hero.Position = door.Position + door.Data.direction.ToVector();
        Rest();
        Assert.Equal((room, 0), (Room, asked));

        // One question after the other.
        OfferChip(Hero);
        // Half a unit the other way is in the doorway. The chip offered just before still waits
        // for his choice, so the vote has to hold back until it is taken.
        Hero.Position = door.Position - door.Data.direction.ToVector() * FP.Half;
        Rest();
        Assert.Equal((true, room, 0), (ChoiceProcessManager.Instance.NeedWaitChoiceProcess(), Room, asked));
        TakeChip(Hero);
        Rest();
        // Either he is through already or the vote has been shown. The second rest then makes sure
        // that it is not shown again and again while he stands there.
        Assert.True(Room != room || asked == 1);
        Rest();
        OVEvent.ViewLayerEvent.DisConnect(count);
        Assert.InRange(asked, 0, 1);

        static void Rest()
        {
            // Sixty frames give the game time to react to where he stands.
            var end = Game.GetFrameNum() + 60;
            Until(() => Game.GetFrameNum() > end);
        }
    }

    [Fact]
    public void WhoStrikesInAHallGoesOnSeeingAllOfIt()
    {
        Start(7, room: "EmberwasteFL01_s01_Throne_Boss");
        var zooms = 0;
        Action<CameraZoom> count = _ => zooms++;
        // Counting starts before the trigger is active and goes on for 90 frames of held fire. One
        // zoom in all means that the blows add none that would narrow the view.
        OVEvent.ViewLayerEvent.Connect(count);
        Until(static () => BossTrigger.Current.CurrentState == BossTriggerState.Active);
        Services.BattleLink.Send(new CHoldFire1 { hold = true }, 0);
        var end = Game.GetFrameNum() + 90;
        Until(() => Game.GetFrameNum() > end);
        OVEvent.ViewLayerEvent.DisConnect(count);
        Assert.Equal(1, zooms);
    }

    [Fact]
    public void TheLastMarkOfTheWayStandsWhereTheDoorsCountTo()
    {
        Start(7);
        var changes = LogicSceneChangeManager.Instance;
        Assert.Equal(changes.GetCurrChapterMaxRoom, changes.RouteCollectionData.routeNoteInfos[^1].step);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void TheWayMarksEachFloorAtItsFirstRoom(int chapter)
    {
        Start(7);
        var way = new DungeonCookEx.GenFlowControl();
        way.GenerateChapterRoute(chapter, 1);
        var (rooms, marks) = (way.GetRouteCollectionData().maxRoomOneEpisode, way.GetRouteCollectionData().routeNoteInfos);
        // A floor begins one room after all those before it: with floors of 5 and 7 rooms, the
        // first rooms are 1, 6 and 13, and each of them needs a mark.
        Assert.All(rooms.Select((_, floor) => rooms.Take(floor).Sum() + 1), first => Assert.Contains(marks, mark => mark.step == first));
    }

    [Fact]
    public void AFloorLeadsFromRoomToRoomToTheNextFloor()
    {
        Start(7);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        Assert.True(Room.isClosed);
        TakeWeapon();
        // The last step is left out because no room follows it; from there the trigger leads to
        // the next floor.
        foreach (var ways in ((RoomFlowVertical)Game.RoomFlow).Route.SkipLast(1).Select(static step => step.nextList))
        {
            // The doors of a room with a rift wait for somebody who opens that.
            var (before, way) = (Room, ways.FindLastIndex(static room => !room.sceneKeyName.EndsWith("_Rift")));
            GoOn(way);
            Assert.Equal(ways[way].sceneKeyName, Room.nameKey);
            Assert.True(Room.IsWalkable(Hero.Position, GroundMaterialDatabase.Instance.GroundMask));

            // The way back is shut.
            Assert.All(Room.doors.Where(static door => door.Data.direction == Direction.Up), door => Assert.Equal((Door.DoorState.Close, before), (door.CurrentState, Game.RoomFlow.GetConnectedScene(Room, door))));
            // The doors ahead open only after the fight, so the next GoOn has to wait for it.
            Until(() => Room.CurrentState == DungeonRoomState.Cleaned);
        }

        Hero.Position = BossTrigger.Current.Position;
        // The episode changes before the players are back, so both are awaited.
        Until(() => LogicSceneChangeManager.Instance.Episode == 2 && Game.allPlayers.Count > 0);
    }

    /// <summary>The window would open over the last blow, and the energy fly behind it.</summary>
    [Fact]
    public void AChipThatIsPaidByWhatIsGainedOnEnergyWaitsForTheEnergyToo()
    {
        Start(7, withChips: true);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        (Hero.CurrentEnergyLevel, Hero.Attr.energyIncreateRate) = (12, 3);
        var isTold = false;
        // Each message overwrites the flag, so it holds what was said last. By the time a chip can
        // be chosen, the view must have been told to expect one.
        OVEvent.ViewLayerEvent.Connect<ShowEnergyOnRoomClean>(room => isTold = room.choose);
        GoOn();
        Until(() => Hero.LeftChooseChipCount > 0);
        Assert.True(isTold);
    }

    /// <summary>Thick Bottom and Hot Temper count blows in each new room; who was hit in none of them has no more of it.</summary>
    [Theory]
    [InlineData(4431, 2)]
    [InlineData(4433, 4)]
    [InlineData(2431, 2)]
    [InlineData(2432, 3)]
    public void WhatEveryRoomGivesIsNotSavedUp(int chip, int blows)
    {
        Start(7);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        Hero.AddUpgradeCard(chip, true, default);
        for (var rooms = 0; rooms < 3; rooms++)
        {
            GoOn();
            Until(() => Room.CurrentState == DungeonRoomState.Cleaned);
            // Adds up the stacks of all his buffs after each room. The sum has to be the same
            // three times: with 2 per room, leftovers would make it 2, 4 and 6.
            Assert.Equal(blows, Hero.BuffContainer.GetAllBuff().Sum(static buff => buff.StackNum));
        }
    }

    [Fact]
    public void AFallenHeroWhoRisesInANewRoomWakesIt()
    {
        Start(7);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        Hero.ChangeHPDirect(-Hero.Attr.Hp, false, true, true);
        // Waits until he is a ghost, because only then can he go on to the next room without being
        // alive.
        Until(() => Hero.FSM.CurrentState is PlayerGhostIdleState);
        GoOn();
        // A ghost alone does not start the fight. The room stays inactive until he rises, and then
        // it can be cleaned and left as usual.
        Assert.Equal((true, DungeonRoomState.Inactive), (Hero.IsGhost, Room.CurrentState));

        Hero.ChangeHPAndGoToAlive(500, false, false, true);
        Until(() => Room.CurrentState == DungeonRoomState.Cleaned);
        GoOn();
    }

    /// <summary>Most hidden rooms have one gate; into the slide one falls at one end and leaves it at the other.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABombOpensTheWayBehindRubbleAndBack(bool isSlide)
    {
        // Tries seeds from 1 upwards until the floor has a slide, or has none, as the case asks.
        uint seed = 0;
        do
        {
            Start(++seed);
        }
        while (SceneManager.Instance.Scenes.Exists(static scene => scene.nameKey.Contains("Slide")) != isSlide);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        GoToHost();
        var (host, bombs) = (Room, Hero.Attr.Bomb);
        Until(() => host.CurrentState == DungeonRoomState.Cleaned);
        var rubble = DungeonUnitManager.FindUnitsByType<ChunkPortal>(host).Single();
        // The rubble lies in the upper or the lower wall, which its height against the room's
        // offset tells. He stands two units before it on the inner side and faces it, so that the
        // bomb goes off there.
        var ahead = rubble.Position.y > host.WorldOffset.y ? LSVector2.up : LSVector2.down;
        Hero.Position = rubble.Position - ahead * 2;
        Hero.FaceToDirection(ahead);
        Services.BattleLink.Send(new CButton { type = ButtonCommandType.UseBomb, down = true });
        // The portal is made only after the explosion, so both are awaited before the list is
        // read.
        Until(() => rubble.CurrentState == ChunkState.Exploded && host.chunkPortals.Count > 0);
        Assert.Equal(bombs - 1, Hero.Attr.Bomb);

        Hero.Position = rubble.Position;
        Until(() => host.chunkPortals[0].Active);
        host.chunkPortals[0].Interacted(Hero);
        Until(() => Room.IsSecretRoom);
        Assert.True(Room.IsWalkable(Hero.Position, GroundMaterialDatabase.Instance.GroundMask));
        Until(() => Room.inOutPortal.Active);
        // Only the slide has a portal of its own for going in. Elsewhere it is null and the call
        // below does nothing.
        Assert.Equal(isSlide, Room.inPortal != null);
        Room.inPortal?.Interacted(Hero);
        // Whether he slid or not, he has to be standing again and still be in the secret room
        // before he takes the way out.
        Until(() => Hero.FSM.CurrentState is PlayerIdleState);
        Assert.True(Room.IsSecretRoom);
        Room.inOutPortal.Interacted(Hero);
        Until(() => Room == host);

        // The next time he leaves by the map, which no longer shows him behind the portal either.
        host.chunkPortals[0].Interacted(Hero);
        Until(() => Room.IsSecretRoom);
        // The portal remembers who went through it. Leaving by the map goes past it, and the entry
        // must be removed all the same.
        Assert.Single(host.chunkPortals[0].transferedPlayerList);
        Hero.Teleport(rubble.Position);
        Until(() => Room == host);
        Assert.Empty(host.chunkPortals[0].transferedPlayerList);
        GoOn();
    }

    /// <summary>One can miss it, and a fire opens a new way to it, with new things behind.</summary>
    [Fact]
    public void OneRoomHidesTheWayToASecretRoom()
    {
        for (uint seed = 1; seed <= 20; seed++)
        {
            // The floor of the last seed is still there after the loop and is used for the fire
            // below.
            Start(seed);
            Assert.Single(SceneManager.Instance.Scenes, static scene => scene.ConnectedSecretName != null);
        }

        var secret = SceneManager.Instance.Scenes.Find(static scene => scene.IsSecretRoom);
        // Makes the secret room look visited, so that its return to inactive can be put down to
        // the fire.
        secret.CurrentState = DungeonRoomState.Cleaned;
        Game.LevelUp();
        Assert.Equal(DungeonRoomState.Inactive, secret.CurrentState);
        Assert.Single(SceneManager.Instance.Scenes, static scene => scene.ConnectedSecretName != null);
    }

    /// <summary>Who goes on with the run later finds no other way there.</summary>
    [Fact]
    public void WhatLiesBehindAWayThatWasNotTakenIsOutOfReach()
    {
        // The first fork is to lead to it.
        Scene host;
        uint seed = 0;
        do
        {
            Start(++seed);
            host = SceneManager.Instance.Scenes.Find(static scene => scene.ConnectedSecretName != null);
        }
        while (!Game.RoomFlow.GetCurrConnectedRoomDatas().Exists(way => way.sceneKeyName == host.nameKey));
        // The loop has left a floor where the room with the hidden way is one of the first
        // choices. Now another way is taken, which puts that room and the secret behind it out of
        // reach.
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        GoOn(Game.RoomFlow.GetCurrConnectedRoomDatas().FindIndex(way => way.sceneKeyName != host.nameKey));
        Assert.False(Game.RoomFlow.IsAhead(host));
        // The save names the secret room as passed, so that a continued run knows it too.
        Assert.Equal([host.ConnectedSecretName], Game.RoomFlow.GetRoomFlowSaveData().passedSecretRooms);
    }

    [Fact]
    public void TheFirstFightBringsAChipAndTheDoorsWaitForThePick()
    {
        Start(2, withChips: true);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        GoOn();
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        Assert.Equal(DungeonRoomState.Cleaned, Room.CurrentState);
        // Is remembered before the choice, because the panel may change afterwards. Index 2 is
        // also the one picked below.
        var chip = Hero.EnergySelectChips.cards[2].cardID;
        Assert.All(Room.doors, door => Assert.Equal(Door.DoorState.Close, door.CurrentState));

        // What still flies in may bring a second choice.
        Until(() =>
        {
            // Runs again with each check until no choice is waiting. The count of open choices is
            // read anew each time, as it changes with every pick and with energy that arrives
            // late.
            ChoiceProcessManager.Instance.DoChipSelect(Hero, new CEnergySelectPanel { operate = CEnergySelectPanelOperate.Select, index = 2, leftChooseChipCount = Hero.LeftChooseChipCount });
            return !ChoiceProcessManager.Instance.NeedWaitChoiceProcess();
        });
        GoOn();
        // Later picks are added behind the first, so the chip that was remembered is at index 0.
        Assert.Equal(chip, Hero.UpgradeCards[0].DataId);
    }

    [Fact]
    public void ARoomThatIsTriedOutHasTheFightThatItsFloorHasThere()
    {
        Start(7, room: "FernhollowFL01_s01_Scullery_Challenge");
        var king = Brindlex.Table.BattlegroupCollectionManager.Instance.GetItem(3).BattlegroupCollectionS01;
        // Although the room was started alone, its battle group must come from the collection that
        // belongs to it.
        Assert.Contains(Game.RoomFlow.GetCurrBattleGroupID(), king);
    }

    /// <summary>Nor does a fire take the others away: nothing would put them there again.</summary>
    [Fact]
    public void OfDarkBombsOnlyThoseOfAKingGoWithTheFight()
    {
        Start(7, room: "HeartworksFL01_s01_Tanks_Challenge");
        Until(() => Room.allEnergyBombs.Count == 2);
        // The copy keeps both bombs in view, even if the room's own list loses one of them.
        var bombs = Room.allEnergyBombs.ToArray();
        // Makes only the first bomb one that goes with the fight. The second must survive both the
        // end of the fight and the fire.
        bombs[0].destroyOnBomb = true;
        Until(() => Room.CurrentState == DungeonRoomState.Cleaned);
        Room.LevelUp();
        Assert.Equal([true, false], bombs.Select(static bomb => bomb.MarkDestroy));
    }

    [Fact]
    public void ASavedRunGoesOnInItsRoom()
    {
        Start(7);
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        GoOn();
        GoOn();
        var (floor, room) = (Layout(), Room.nameKey);
        // The save is made in the third room. The run then goes one room further before it ends,
        // so coming back to the saved room cannot be mistaken for simply staying in the last one.
        var checkPoint = new LogicChaseCheckPoint
        {
            randSeed = 7,
            allPlayerData = [Hero.Save()],
            allPrePlayerData = [.. Game.allPrePlayerData],
            roomFlowSaveData = Game.RoomFlow.GetRoomFlowSaveData(),
        };
        GoOn();
        LogicMain.Instance.EndBattle();

        LogicMain.Instance.StartContinueGame(checkPoint);
        // Players come back before they are placed, so the test also waits until the room has one.
        Until(() => Game.allPlayers.Count > 0 && Room.players.Count > 0);
        Assert.Equal(floor, Layout());
        Assert.Equal(room, Room.nameKey);
        Assert.True(Room.IsWalkable(Hero.Position, GroundMaterialDatabase.Instance.GroundMask));
        Until(() => Room.CurrentState == DungeonRoomState.Cleaned);
        GoOn();
    }

    private static List<(string Name, int Group)> Layout(uint seed)
    {
        Start(seed);
        return Layout();
    }

    /// <summary>
    /// Pairs each scene with the battle group at the same index, so both lists have to keep the
    /// same order. Names alone would miss a floor with the same rooms but other fights.
    /// </summary>
    private static List<(string Name, int Group)> Layout() => [.. SceneManager.Instance.Scenes.Select(scene => scene.nameKey).Zip(Game.RoomFlow.GetAllBattleGroupID())];
}
