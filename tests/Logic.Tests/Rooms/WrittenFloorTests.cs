/*
 * Checks floors whose rooms are written down or picked by number. The first test walks the hero
 * through the rooms by way of the connections the room flow reports; the second empties the scene
 * manager and fills it by floor number.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Rooms;

public sealed class WrittenFloorTests : ChapterTest
{
    [Fact]
    public void ItsRoomsJoinFromLeftToRightAndTheirSlotsAreFilled()
    {
        StartWritten(7);
        var scenes = SceneManager.Instance;
        var rooms = scenes.Scenes.FindAll(static scene => scene.isInitUnit);
        // The last two parts of a name tell the rooms apart and show their order.
        Assert.Equal(["Fork_Starter", "Well_Challenge", "Workshop_Relic", "Den_Boss"], rooms.Select(static room => string.Join('_', room.name.Split('_')[^2..])));
        // The outer rooms have one neighbour and the inner ones two, and only doors that lead
        // somewhere are open.
        Assert.Equal([1, 2, 2, 1], rooms.Select(static room => room.doors.Count(static door => door.CurrentState == Door.DoorState.Open)));
        Assert.Equal(3, rooms[2].allResetableUnits.Count);
        Until(static () => Room?.CurrentState == DungeonRoomState.Cleaned);
        foreach (var (room, next) in rooms.Zip(rooms.Skip(1)))
        {
            var door = room.doors.Find(door => Game.RoomFlow.GetConnectedScene(room, door) == next);
            // He is put at the door on the far side, so the game itself has to notice the change
            // of room.
            Hero.Position = Game.RoomFlow.GetConnectedDoor(room, door).Position;
            Until(() => Room == next);
        }

        // The index just past the last room gives null and does not throw.
        Assert.Null(scenes.LoadScene(scenes.Scenes.Count));
    }

    /// <summary>All rooms whose names say so, one above the other.</summary>
    [Fact]
    public void AFloorCanBeMadeOfTheRoomsOfItsNumber()
    {
        StartWritten(7);
        var scenes = SceneManager.Instance;
        // The written floor has to go first, or its scenes would be among those loaded below.
        scenes.DeInit();
        string[] names = [.. SceneDataCacheManager.Instance.LoadSceneSimpleDataSync(2, "Build_FernhollowFL01_s01_Workshop_Relic").Select(static record => record.nameKey)];
        Assert.Contains("Build_EmberwasteFL02_s01_Fork_Starter", names);
        foreach (var name in names)
        {
            scenes.AddNewScene(name);
        }

        scenes.LoadScenesByFloor(2);
        var loaded = scenes.Scenes.FindAll(static scene => scene.isLoaded);
        Assert.Equal(names[..^1], loaded.Select(static scene => scene.nameKey));
        // Rooms are stacked 30 apart, so the first three lie at 0, 30 and 60.
        Assert.Equal(Enumerable.Range(0, loaded.Count).Select(static index => (FP)(30 * index)), loaded.Select(static scene => scene.WorldOffset.y));
    }
}
