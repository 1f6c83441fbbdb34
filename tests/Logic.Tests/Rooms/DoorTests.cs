using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Rooms;

/// <summary>Doorways as they are authored.</summary>
public sealed class DoorTests() : BattleTest(content: true)
{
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
        player.FootMove(-into, onlyDetectWall: false);
        var monster = DungeonUnitManager.CreateMonsterByData(player.Position + LSVector2.right * 3, Battle.Room, MonsterDatabase.Instance.Get(jar));
        player.invincible.SetValue("it weeps", true);
        Battle.Step(200);
        Assert.True(monster.Attr.Hp < monster.Attr.ClampMaxHp);
    }
}
