/*
 * Plays generated second floors by steering a hero through rooms and checks how doors, maps,
 * gifts, rifts and fights behave there. Most tests begin with StartSecondFloor, which saves a
 * freshly started hero into a checkpoint and continues from it. They then alternate WaitForDoors,
 * which clears what keeps the current room shut, with GoThrough or StepThrough, which walk the
 * hero across a door. Room, Hero and Game stand for the running battle, so their values change as
 * it advances; a test that compares before and after keeps the old room in a local first.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Rooms;

/// <summary>Plays second floors that are laid out in their own ways.</summary>
public sealed class LaterFloorTests : ChapterTest
{
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void OnAFloorOfChoicesEveryDoorLeadsToItsRoomUpToTheBoss(uint seed)
    {
        StartSecondFloor(1, seed);
        // Fails here if this chapter's floor is not one of choices, before Route is used.
        var flow = Assert.IsType<RoomFlowOption>(Game.RoomFlow);
        // Each pass goes one room deeper, so the loop makes maxDepth - 1 moves and should end in
        // the boss room.
        for (var step = 1; step < flow.Route.sceneFlowData.maxDepth; step++)
        {
            WaitForDoors();
            var ways = flow.Route.currConnectedRoomDatas;
            foreach (var (way, scene) in ways.Select(way => (way, SceneManager.Instance.GetScene(way.sceneKeyName))))
            {
                // Side by side, and not on the room that the players come from.
                Assert.True(Distance(scene, Room) >= -0.01f);
                // The first room has no previous scene, hence the null case. The small tolerance
                // lets rooms share an edge although the conversion to float may leave a tiny
                // negative gap.
                Assert.True(flow.PrevScene == null || Distance(scene, flow.PrevScene) >= -0.01f);
                Assert.NotNull(flow.GetConnectedSceneIcon(Room, DoorTo(scene)));
            }

            // The map can show all of them.
            var inPlace = SceneManager.Instance.Scenes.FindAll(static scene => scene.IsInPlace && !scene.IsSecretRoom);
            Assert.Contains(Room, inPlace);
            // A room compared with itself would count as overlapping, since its distance is minus
            // its own size, so it is left out.
            Assert.All(inPlace, scene => Assert.DoesNotContain(inPlace, other => other != scene && Distance(scene, other) < -0.01f));

            // The way taken varies with seed and step: with seed 3, step 1 and three ways it is 4
            // % 3 = 1, the second one. The current room is kept here because Room means the next
            // one after GoThrough.
            var (before, next) = (Room, SceneManager.Instance.GetScene(ways[(int)(seed + step) % ways.Count].sceneKeyName));
            GoThrough(DoorTo(next));
            Assert.Equal(next, Room);
            Assert.True(Room.IsWalkable(Hero.Position, GroundMaterialDatabase.Instance.GroundMask));
            // The door back still knows the room it came from, but it is a broken one.
            Assert.Contains(Room.doors, door => door.BrokenDoor && flow.GetConnectedScene(Room, door) == before);
        }

        Assert.Equal(ESpawnerDataType.Boss, Room.SpawnerDataType);
        Assert.Equal(Room, BossTrigger.Current.Scene);
    }

    /// <summary>Elsewhere elites come toward the end of a floor.</summary>
    [Theory]
    [InlineData(RewardType.Health, 0)]
    [InlineData(RewardType.Coin, 1)]
    public void AFightForAHeartStaysEasyToTheEnd(RewardType reward, int elites)
    {
        // Not every floor needs to offer a late fight for this reward, so up to ten seeds are
        // tried. The first match decides the test, and finding none fails it.
        for (uint seed = 1; seed <= 10; seed++)
        {
            StartSecondFloor(1, seed);
            var route = ((RoomFlowOption)Game.RoomFlow).Route;
            while (route.currRoomData.sceneType != SceneType.Boss)
            {
                WaitForDoors();
                var ways = route.currConnectedRoomDatas;
                // Prefers a way with the wanted reward and otherwise takes the first, so that the
                // walk still goes deeper.
                GoThrough(DoorTo(SceneManager.Instance.GetScene((ways.Find(way => way.rewardType == reward) ?? ways[0]).sceneKeyName)));
                // Checked after the move, when currRoomData and currDepth describe the room just
                // entered. Fights at depth 7 or less do not count.
                if (route.currRoomData.rewardType == reward && route.currDepth > 7)
                {
                    Assert.Equal(elites, Room.currBattleLineData.eliteWeight);
                    return;
                }
            }
        }

        Assert.Fail($"no late fight for {reward}");
    }

    /// <summary>It has them by itself, and the floor names them too.</summary>
    [Fact]
    public void AFloorOfChoicesGivesARoomItsOwnWhirlsOnce()
    {
        StartSecondFloor(1, 10);
        // Walks on until the hero stands in a room with the whirls, choosing such a room as soon
        // as a door leads to one.
        while (!Room.nameKey.Contains("Windmill"))
        {
            WaitForDoors();
            var ways = Room.doors.FindAll(static door => door.CurrentState == Door.DoorState.Open);
            GoThrough(ways.Find(static door => Game.RoomFlow.GetConnectedScene(Room, door).nameKey.Contains("Windmill")) ?? ways[0]);
        }

        LogicMain.Instance.Update(Config.FrameIntervalSingle);
        // Were the room's own whirls and those named by the floor both created, there would be
        // more than two.
        Assert.Equal(2, DungeonUnitManager.FindUnitsByType<Projectile>(Room).Length);
    }

    /// <summary>Nobody comes back there: no new rift waits in them, and no way to a secret room.</summary>
    [Fact]
    public void OnAFloorOfChoicesAFireLeavesTheRoomsBehindAsTheyAre()
    {
        for (uint seed = 1; seed <= 10; seed++)
        {
            StartSecondFloor(1, seed);
            // Four moves leave several rooms behind. A rift found on arrival is used at once.
            for (var step = 0; step < 4; step++)
            {
                WaitForDoors();
                GoThrough(Room.doors.Find(static door => door.CurrentState == Door.DoorState.Open));
                DungeonUnitManager.FindUnitsByType<Rift>(Room).FirstOrDefault()?.Interacted(Hero);
            }

            WaitForDoors();
            // Both are taken before the level-up, so that the checks below look at rooms that were
            // already left. The second list holds rooms that were set up once but whose box is now
            // off.
            var (behind, gone) = (((RoomFlowOption)Game.RoomFlow).PrevScene, SceneManager.Instance.Scenes.FindAll(static scene => scene.isInitUnit && !scene.RoomBoxEnabled));
            Game.LevelUp();
            Assert.Equal(DungeonRoomState.Cleaned, behind.CurrentState);
            // Assert.All passes on an empty list, so this makes sure that there are rooms to
            // check.
            Assert.NotEmpty(gone);
            Assert.All(gone, static scene => Assert.Null(scene.ConnectedSecretName));
            // Shows that secret rooms do exist on this floor, so that finding none in the rooms
            // left behind means something.
            Assert.Contains(SceneManager.Instance.Scenes, static scene => scene.ConnectedSecretName != null);
        }
    }

    /// <summary>Another one may lie by now where the first was: he would be in it without having chosen it.</summary>
    [Fact]
    public void OnAFloorOfChoicesWhoIsCalledBackToTheFirstRoomStaysInHis()
    {
        StartSecondFloor(1, 4);
        WaitForDoors();
        // Goes on until an inactive room lies at the origin. The pattern also fails on null, so
        // the walk continues while nothing is there. The step count only varies the door that is
        // taken.
        for (var step = 0; SceneManager.Instance.FindOpenScene(LSVector2.zero) is not { CurrentState: DungeonRoomState.Inactive }; step++)
        {
            var ways = Room.doors.FindAll(static door => door.CurrentState == Door.DoorState.Open);
            GoThrough(ways[step % ways.Count]);
            WaitForDoors();
        }

        var room = Room;
        new EffectTeleportToFirstRoomData().CreateEntity(Hero).DoEffect(default);
        // Waits for the teleport to begin and then to end. The second wait alone could pass before
        // it had begun.
        Until(static () => Hero.FSM.CurrentState is PlayerTeleportState);
        Until(static () => Hero.FSM.CurrentState is not PlayerTeleportState);
        Assert.Same(room, Room);
    }

    [Fact]
    public void OnAFloorToExploreDoorsLeadThereAndBack()
    {
        StartSecondFloor(4, 7);
        // IsType wants exactly this type, so a derived flow would fail too.
        Assert.IsType<RoomFlow>(Game.RoomFlow);
        foreach (var scene in SceneManager.Instance.Scenes.Where(scene => !scene.IsSecretRoom))
        {
            var open = scene.doors.FindAll(door => door.CurrentState == Door.DoorState.Open);
            // Both sides are sorted because the order of doors need not match the order of
            // connected scenes.
            Assert.Equal(scene.connectedScenes.Order(), open.Select(door => Game.RoomFlow.GetConnectedScene(scene, door).nameKey).Order());
            // Goes to the neighbour and back through the door that answers this one; that must end
            // at the starting scene.
            Assert.All(open, door => Assert.Equal(scene, Game.RoomFlow.GetConnectedScene(Game.RoomFlow.GetConnectedScene(scene, door), Game.RoomFlow.GetConnectedDoor(scene, door))));
        }

        WaitForDoors();
        var (start, way) = (Room, Room.doors.Find(door => door.CurrentState == Door.DoorState.Open));
        var behind = Game.RoomFlow.GetConnectedScene(start, way);
        GoThrough(way);
        Assert.Equal(behind, Room);
        WaitForDoors();
        GoThrough(DoorTo(start));
        Assert.Equal(start, Room);

        // The map leads to every portal that was seen.
        var portal = Game.allPortals.OfType<RelicPortal>().First(portal => portal.Scene != start);
        // Visits a portal away from the start, so that it has been seen, then leaves its room.
        // Otherwise the last wait would be true before the portal was used.
        Hero.Teleport(portal.Position);
        Until(() => Room == portal.Scene);
        WaitForDoors();
        GoThrough(Room.doors.Find(door => door.CurrentState == Door.DoorState.Open));
        WaitForDoors();
        // A portal is named by its index in allPortals.
        Services.BattleLink.Send(new CPortal { portalID = Game.allPortals.IndexOf(portal) });
        Until(() => Room == portal.Scene);
    }

    /// <summary>In every wall, there and back.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void WhoStopsUnderAnArchStaysThereAndCanGoOn(int chapter)
    {
        StartSecondFloor(chapter, 7);
        WaitForDoors();
        foreach (var direction in new[] { Direction.Left, Direction.Right, Direction.Up, Direction.Down })
        {
            // Rooms with a gift stay shut until somebody takes it.
            var (room, door) = SceneManager.Instance.Scenes.Where(static room => room is { IsSecretRoom: false, IsChestRoom: false })
                .Select(room => (room, room.doors.Find(door => door.Data.direction == direction && door.CurrentState == Door.DoorState.Open
                    && !Game.RoomFlow.GetConnectedScene(room, door).IsChestRoom)))
                .First(static found => found.Item2 != null);
            if (Room != room)
            {
                // Only needed when the hero is not already in the chosen room.
                Hero.Teleport(room.WorldOffset);
                Until(() => Room == room);
                WaitForDoors();
            }

            // Both are looked up before the move. The second door belongs to the neighbour and is
            // the one to return through.
            var (behind, back) = (Game.RoomFlow.GetConnectedScene(room, door), Game.RoomFlow.GetConnectedDoor(room, door));
            StepThrough(door);
            Assert.Equal(behind, Room);
            WaitForDoors();
            StepThrough(back);
            Assert.Equal(room, Room);
        }
    }

    /// <summary>The hunter's stool, for the last fights of a floor.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void OnAFloorToExploreTheLastFightsAreThoseBeforeTheWayDown(int chapter)
    {
        StartSecondFloor(chapter, 7);
        Hero.AddVoidArtifact(210, 1, default);
        // Secret rooms are left out, as they are no part of the way down.
        var rooms = SceneManager.Instance.Scenes.Where(static scene => !scene.IsSecretRoom).ToList();
        var last = rooms.Find(static scene => scene.SpawnerDataType == ESpawnerDataType.Portal);
        var stronger = rooms.FindAll(room =>
        {
            // Puts the hero in each room without walking, so the artifact's effect can be probed
            // everywhere.
            Hero.SetScene(room);
            return IsStronger();
        });
        // The stronger rooms must be exactly the neighbours of the portal room, no more and no
        // fewer.
        Assert.Equal(last.connectedScenes.Order(), stronger.Select(static room => room.nameKey).Order());
    }

    /// <summary>In a row of rooms it is the one before the way down, or before the king.</summary>
    [Fact]
    public void InARowOfRoomsTheLastFightIsThatBeforeTheEnd()
    {
        Start(7);
        Until(ChoiceProcessManager.Instance.NeedWaitChoiceProcess);
        TakeWeapon();
        Hero.AddVoidArtifact(210, 1, default);
        var rooms = ((RoomFlowVertical)Game.RoomFlow).Route.Count;
        var stronger = new List<int>();
        // Room 0 is where the hero starts, so he moves on only before the later ones. Each index
        // then matches a place in the route.
        for (var room = 0; room < rooms; room++)
        {
            if (room > 0)
            {
                GoOn();
            }

            if (IsStronger())
            {
                stronger.Add(room);
            }
        }

        // Counting from zero, rooms - 1 is the last room and rooms - 2 the one before it: in a row
        // of six that is index 4.
        Assert.Equal([rooms - 2], stronger);
    }

    /// <summary>
    /// Measures the artifact through a trial attack in the hero's present scene. The attack starts
    /// at a ratio of one, so a result above one means that something strengthened it.
    /// </summary>
    private static bool IsStronger()
    {
        Hero.Update(FP.Zero);
        Hero.CalculateDamage(new FinalActionData { IsAttackAction = true, dmgRatio = FP.One });
        return Hero.CalculatedDamage.DamageRatio > FP.One;
    }

    /// <summary>He only explores nothing as long as somebody can help him up first.</summary>
    [Theory]
    [InlineData(100, 10)]
    [InlineData(400, 19)]
    public void AFallenHostLeadsOnWhenNobodyHasLifeToGive(int maxHp, int rest)
    {
        StartSecondFloor(4, 7, players: 2);
        WaitForDoors();
        // With the relive marked as used, losing all life leads to the ghost state that the wait
        // below needs.
        Hero.ReliveUsedThisBattle = true;
        Hero.ChangeHPDirect(-Hero.Attr.Hp, false, true, true);
        Until(() => Hero.FSM.CurrentState is PlayerGhostIdleState);
        var (start, guest, way) = (Room, Game.allPlayers[1], Room.doors.Find(static door => door.CurrentState == Door.DoorState.Open));
        guest.Attr.MaxHp = maxHp;
        // One point above the limit the guest can still help: 11 of 100 or 20 of 400. The limit is
        // no fixed share, since 19 of 400 is far less than a tenth.
        guest.Attr.SetHp(rest + 1, false);
        Hero.Position = way.Position;
        Services.BattleLink.Send(new CMove { moveDegree = Outwards(way), moveScale = 100 });
        var frame = Game.GetFrameNum();
        // The push against the door is never released here, so sixty frames without a change of
        // room show that the way is barred.
        Until(() => Game.GetFrameNum() > frame + 60);
        Assert.Equal(start, Room);

        // Only this one point of life changes while the push goes on, so it alone opens the way.
        // The guest must come along.
        guest.Attr.SetHp(rest, false);
        Until(() => Room != start && guest.Scene == Room);
    }

    /// <summary>The first one in a room calls everybody there. Whoever has fallen leaves the fight by it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoStoodInTheDoorAsAFriendOpenedARiftComesBackToTheRaid(bool hasFriendFallen)
    {
        StartSecondFloor(4, 7, players: 2);
        WaitForDoors();
        var (start, guest, way) = (Room, Game.allPlayers[1], Room.doors.Find(static door => door.CurrentState == Door.DoorState.Open));
        // The friend opens the rift while the hero is still in the same room, so the raid is
        // already on when he walks out.
        DungeonUnitManager.CreateUnitByName<Rift>(guest.Position, Room, "rift").Interacted(guest);
        Wait(2);
        if (hasFriendFallen)
        {
            guest.ReliveUsedThisBattle = true;
            guest.ChangeHPDirect(-guest.Attr.Hp, false, true, true);
            Until(() => !guest.IsAlive);
        }

        var hasLeft = false;
        // Remembers that the hero left, even if he is brought back at once and Room looks
        // unchanged. It is set up before he moves, and later exits of others cannot reset it.
        Scene.onSceneExitPlayer += (_, player) => hasLeft |= player == Hero;
        Hero.Position = way.Position;
        Services.BattleLink.Send(new CMove { moveDegree = Outwards(way), moveScale = 100 });
        Until(() => hasLeft);
        Wait(2);
        // With a living friend the hero ends up in the starting room again. With a fallen one he
        // stays in the next room, while the raid state remains behind.
        Assert.Equal((DungeonRoomState.Raid, hasFriendFallen), (start.CurrentState, Room != start));
        Assert.Same(Room, guest.Scene);
    }

    /// <summary>They lie there from the start of the floor.</summary>
    [Fact]
    public void GiftsAreNothingThatThePlayerHasGotMeanwhile()
    {
        StartSecondFloor(1, 7);
        WaitForDoors();
        var gift = (AwardTrigger)DungeonUnitManager.CreateUnitByPath(Hero.Position + new LSVector2(0, -3), Room, "devices/gift");
        Until(() => DungeonUnitManager.FindUnitsByType<AwardTrigger>(Room).Contains(gift));
        // The hero gets the very chip that the gift holds first, after the gift was laid out. If
        // the gift avoided owned chips only on opening, its content would change.
        Assert.True(Hero.PickUp(gift.GetSellData(0).data[0], true));
        // Counted after the pick-up, so that the last check sees only what the gift adds.
        var chips = Hero.UpgradeCards.Count;
        gift.ShowTip(Hero, true);
        ChoiceProcessManager.Instance.DoAwardTrigger(Hero, new CAwardTrigger { unitID = gift.UnitId });
        Until(() => gift.GetSellData(0).used);
        Assert.Equal(chips + 1, Hero.UpgradeCards.Count);
    }

    /// <summary>Choices open for everybody, also for who is in a fight elsewhere.</summary>
    [Fact]
    public void AGiftThatAFallenHeroChoosesWaitsUntilHeRises()
    {
        StartSecondFloor(1, 7, players: 2);
        WaitForDoors();
        BattleData.playCount = 2;
        var guest = Game.allPlayers[1];
        var gift = (AwardTrigger)DungeonUnitManager.CreateUnitByPath(Hero.Position + new LSVector2(0, -3), Room, "devices/gift");
        Until(() => DungeonUnitManager.FindUnitsByType<AwardTrigger>(Room).Contains(gift));
        gift.ShowTip(Hero, true);
        // The guest falls after the gift is shown but before he chooses from it.
        guest.Attr.SetHp(0, false);
        Until(() => guest.IsGhost);
        ChoiceProcessManager.Instance.DoAwardTrigger(guest, new CAwardTrigger { unitID = gift.UnitId });
        // His card lies in the room as a unit instead of going to him.
        Until(() => DungeonUnitManager.FindUnitsByType<UpgradeCardUnit>(Room).Length > 0);
        guest.ChangeHPAndGoToAlive(100, false, false, true);
        // Once risen he must both have the card in reach and stand idle before he can interact.
        Until(() => guest.InteractItem is UpgradeCardUnit && guest.FSM.CurrentState is PlayerIdleState);
        guest.InteractAtCurrentPosition();
        // Index 1 is the guest's own offer, as index 0 is the hero's. Single also proves that he
        // got the card just once.
        Assert.Equal(((UpgradeCardData)gift.GetSellData(1).data[0]).DataId, Assert.Single(guest.UpgradeCards).DataId);
    }

    [Fact]
    public void OnlyTheFirstFloorHasWhatWasBought()
    {
        StartSecondFloor(2, 7);
        // The checkpoint carries three bought weapons, yet none may be left as initial supply on
        // this floor.
        Assert.Equal(0, Game.GetInitialSupply(SupplyType.Weapon));
    }

    /// <summary>
    /// Continues a battle at floor index 1, the second floor. Every player gets a copy of the same
    /// saved hero, so two players start alike.
    /// </summary>
    private static void StartSecondFloor(int chapter, uint seed, int players = 1)
    {
        Start(seed);
        // Reads the hero and the start data from the running battle, so it has to be filled before
        // EndBattle.
        var checkPoint = new LogicChaseCheckPoint
        {
            randSeed = seed,
            floor = 1,
            allPlayerData = [.. Enumerable.Repeat(Hero.Save(), players)],
            allPrePlayerData = [.. Enumerable.Repeat(Game.allPrePlayerData[0].startBattleData, players).Select(static start => new PrePlayerData { startBattleData = start })],
        };
        checkPoint.allPrePlayerData[0].startBattleData.commonUpgradeData = new StartBattleText { Chapter = chapter, InitialSupplies = { [(int)SupplyType.Weapon] = 3 } }.ToString();
        LogicMain.Instance.EndBattle();
        LogicMain.Instance.StartContinueGame(checkPoint);
        // Tests use Room and Hero right after this call, so it returns only when a player stands
        // in a room.
        Until(() => Game.allPlayers.Count > 0 && Room.players.Count > 0);
    }

    /// <summary>Takes whatever is offered meanwhile.</summary>
    private static void WaitForDoors() => Until(() =>
    {
        // Rooms with a gift or a rift stay shut until somebody takes or closes it.
        DungeonUnitManager.FindUnitsByType<Rift>(Room).FirstOrDefault(static rift => Room.CurrentState != DungeonRoomState.Cleaned && rift.CanUse(Hero))?.Interacted(Hero);
        // Until evaluates this block again and again, so each action is guarded by a check that it
        // is possible now.
        if (DungeonUnitManager.FindUnitsByType<AwardTrigger>(Room).FirstOrDefault(static gift => gift.CanUse(Hero)) is { } gift)
        {
            gift.ShowTip(Hero, true);
            ChoiceProcessManager.Instance.DoAwardTrigger(Hero, new CAwardTrigger { unitID = gift.UnitId });
        }

        // A gift or a level-up may leave a choice open; it is answered here so that the wait can
        // go on.
        if (ChoiceProcessManager.Instance.NeedWaitChoiceProcess())
        {
            ChoiceProcessManager.Instance.DoChipSelect(Hero, new CEnergySelectPanel { operate = CEnergySelectPanelOperate.Select, leftChooseChipCount = Hero.LeftChooseChipCount });
        }

        // An open door alone is not enough: the room must also be cleaned and no longer closed.
        return !Room.isClosed && Room.CurrentState == DungeonRoomState.Cleaned && Room.doors.Exists(door => door is { CurrentState: Door.DoorState.Open });
    });

    /// <summary>
    /// Gives null when no open door leads there, so the doors have to be open first; call
    /// WaitForDoors before it.
    /// </summary>
    private static Door DoorTo(Scene next) => Room.doors.Find(door => door.CurrentState == Door.DoorState.Open && Game.RoomFlow.GetConnectedScene(Room, door) == next);

    private static void GoThrough(Door door)
    {
        var before = Room;
        Hero.Position = door.Position;
        // One command keeps him walking until another replaces it.
        Services.BattleLink.Send(new CMove { moveDegree = Outwards(door), moveScale = 100 });
        Until(() => Room != before);
        // A degree of -1 stops him. Otherwise he would walk on through the room he has just
        // entered.
        Services.BattleLink.Send(new CMove { moveDegree = -1, moveScale = 100 });
    }

    /// <summary>Walks through a door and rests after every step.</summary>
    private static void StepThrough(Door door)
    {
        // The door's direction points into the room, so he starts two units inside and has to
        // cross the whole arch.
        var before = Room;
        (Hero.Position, Hero.Velocity) = (door.Position + door.Data.direction.ToVector() * 2, LSVector2.zero);
        // Ends once he is in another room and at least one deep, measured at the door he left by.
        // After sixty steps it gives up, and the caller's check of the room tells whether he got
        // across.
        for (var step = 0; step < 60 && (Room == before || door.GetDepth(Hero.Position, out _) < FP.One); step++)
        {
            Services.BattleLink.Send(new CMove { moveDegree = Outwards(door), moveScale = 100 });
            Wait(4);
            Services.BattleLink.Send(new CMove { moveDegree = -1, moveScale = 100 });

            // On ice he slides on for a while.
            Wait(90);
            // After the slide has ended he must stand still for ten frames, wherever under the
            // arch he stopped. A door that pushed or pulled him would fail here.
            var place = Hero.Position;
            Wait(10);
            Assert.Equal(place, Hero.Position);
        }
    }

    /// <summary>
    /// Counts frames of the battle from now on, not time.
    /// </summary>
    private static void Wait(uint frames)
    {
        var end = Game.GetFrameNum() + frames;
        Until(() => Game.GetFrameNum() >= end);
    }

    /// <summary>
    /// Turns the inward direction around and rounds it to the whole degree that a move command
    /// takes.
    /// </summary>
    private static int Outwards(Door door) => FP.Round(LSVector2.MoveDegree(-door.Data.direction.ToVector(), true)).AsInt();

    /// <summary>Between the edges of two rooms; negative where one lies on the other.</summary>
    private static float Distance(Scene room, Scene other)
    {
        // Half of both sizes is how far apart the centres are when the edges touch. Two rooms of
        // 20 by 10 that lie 23 apart along x give 23 - 20 = 3 and 0 - 10 = -10, so the distance is
        // 3; at 15 apart it is -5, an overlap.
        var size = (room.sceneData.roomBoxData.size + other.sceneData.roomBoxData.size) / 2;
        var way = room.WorldOffset - other.WorldOffset;
        // The larger gap decides, because rooms overlap only if they do so on both axes.
        return LSMath.Max(FP.Abs(way.x) - size.x, FP.Abs(way.y) - size.y).AsFloat();
    }
}
