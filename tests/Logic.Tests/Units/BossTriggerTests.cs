using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Units;

/// <summary>The altar through which a floor is left.</summary>
public sealed class BossTriggerTests() : BattleTest(content: true)
{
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
}
