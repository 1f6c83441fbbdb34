/*
 * Checks when the exit altar opens and that loot beside it stays within reach. The altar is
 * created from its content path and driven by setting its CurrentState, while changes of the
 * room's state and single frames do the rest.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Units;

/// <summary>The altar through which a floor is left.</summary>
public sealed class BossTriggerTests() : BattleTest(content: true)
{
    /// <summary>
    /// Only the spawn time differs. A monster due when the scene becomes active turns the altar's
    /// Active into Disable until the room is Cleaned; one due with a raid lets it go to
    /// ReadyToNextLevel at once.
    /// </summary>
    [Theory]
    [InlineData(ESpawnTime.SceneActived, BossTriggerState.Disable)]
    [InlineData(ESpawnTime.Raid, BossTriggerState.ReadyToNextLevel)]
    public void AKingOfTheRoomKeepsTheWayOutShutUntilHeFalls(ESpawnTime time, BossTriggerState before)
    {
        Battle.AddHero(new LSVector2(-5, -5), 0);
        var room = Battle.Room;
        room.spawnPointsList.Add([new SceneSpawnpointData { type = ESpawnPointType.MonsterByID, spawnTime = time, dataID = 125 }]);
        room.spawnpointIndex = 0;
        var altar = (BossTrigger)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, room, "altars/exit");
        room.CurrentState = DungeonRoomState.Active;
        altar.CurrentState = BossTriggerState.Active;
        Assert.Equal(before, altar.CurrentState);
        room.CurrentState = DungeonRoomState.Cleaned;
        Assert.Equal(BossTriggerState.ReadyToNextLevel, altar.CurrentState);
    }

    /// <summary>He walks over it into the ring; the run goes on two seconds later.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void LootAtTheEdgeOfTheWayOutCanBeTaken(int players)
    {
        var hero = Battle.AddHero(new LSVector2(3, 0), 0);
        for (var i = 1; i < players; i++)
        {
            Battle.AddHero(new LSVector2(-7, -7), i);
        }

        var altar = (BossTrigger)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, Battle.Room, "altars/exit");
        var loot = AssetDatabase.Instance.Get(111).CreateAssetUnit(new LSVector2(1.2f, 0), Battle.Room, null, null, null);
        Battle.Step(2);
        altar.CurrentState = BossTriggerState.ReadyToNextLevel;
        // From x = 3 to the loot at 1.2 this takes about 18 steps of 0.1, with a frame after each,
        // so that he comes up to the loot gradually instead of in one jump.
        while (hero.Position.x > loot.Position.x)
        {
            hero.Position += LSVector2.left / 10;
            Battle.Step();
        }

        hero.InteractAtCurrentPosition();
        Assert.True(loot.MarkDestroy);
    }
}
