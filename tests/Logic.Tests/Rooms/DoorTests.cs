/*
 * Tests doors built from the game's own templates. One test opens a second room with and without
 * the player in it and counts the arrows that the view is told to show. The other puts a hero
 * against a closed door and checks that his shots still reach a monster beside it.
 */
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Rooms;

/// <summary>Doorways as they are authored.</summary>
public sealed class DoorTests() : BattleTest(content: true)
{
    /// <summary>Friends may open a room while he explores another.</summary>
    [Fact]
    public void AnArrowPointsToTheWayOutOfThePlayersOwnRoomOnly()
    {
        Battle.AddHero(LSVector2.zero, 0);
        var arrows = 0;
        OVEvent.ViewLayerEvent.Connect<ShowGoTip>(tip => arrows += tip.show ? 1 : 0);
        var elsewhere = Battle.AddRoom("elsewhere", static data => data.spawnDatas = [new SpawnerData { type = ESpawnerDataType.Chest }]);
        // The door is made in the first pass and serves the second too. The arrows add up over
        // both: none while he is elsewhere, one after he has joined the room.
        foreach (var (isHere, expected) in new[] { (false, 0), (true, 1) })
        {
            elsewhere.spawnpointIndex = 0;
            if (isHere)
            {
                elsewhere.players.Add(GameManager.Instance.allPlayers[0]);
            }
            else
            {
                elsewhere.doors.Add(DungeonUnitManager.CreateUnitByName<Door>(LSVector2.zero, elsewhere, "gate_up"));
                DungeonUnitManager.Start();
            }

            elsewhere.OpenDoor();
            // Events for the view are queued, so the listener hears nothing before this.
            OVEvent.ViewLayerEvent.Update();
            Assert.Equal(expected, arrows);
        }
    }

    [Theory]
    [InlineData("gate_up")]
    [InlineData("gate_down")]
    public void WhoStandsRightBeforeAClosedDoorCanShootPastIt(string template)
    {
        const int jar = 321;
        var door = DungeonUnitManager.CreateUnitByName<Door>(LSVector2.zero, Battle.Room, template);
        DungeonUnitManager.Start();
        door.SetupPathFindBlock(Battle.Room);
        door.Close();
        var into = door.Data.direction.ToVector();
        var player = Battle.AddHero(into, 0);
        Battle.Step();
        // He walks against the closed door from one unit away and ends up as close as it lets him.
        player.FootMove(-into, onlyDetectWall: false);
        var monster = DungeonUnitManager.CreateMonsterByData(player.Position + LSVector2.right * 3, Battle.Room, MonsterDatabase.Instance.Get(jar));
        // Keeps him alive for the 200 steps that follow. No command to fire is sent; the monster's
        // loss of life alone shows that shots got through.
        player.invincible.SetValue("it weeps", true);
        Battle.Step(200);
        Assert.True(monster.Attr.Hp < monster.Attr.ClampMaxHp);
    }
}
