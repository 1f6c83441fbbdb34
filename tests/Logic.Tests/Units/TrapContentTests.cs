using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Units;

/// <summary>The traps as they are authored.</summary>
public sealed class TrapContentTests() : BattleTest(content: true)
{
    [Theory]
    [InlineData("slip")]
    [InlineData("tar")]
    [InlineData("frost")]
    [InlineData("grid")]
    [InlineData("clock")]
    public void WhoLingersOnAChargedFloorFeelsIt(string name)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var floor = DungeonUnitManager.CreateUnitByName<ElementFloor>(LSVector2.zero, Battle.Room, name);
        Battle.Step();
        floor.Open();
        Battle.Step(40);
        player.Position = new LSVector2(3, 0);
        Battle.Step();
        player.Position = LSVector2.zero;
        player.inputData.moveDegree = -1;
        var felt = false;
        for (var frame = 0; frame < 60; frame++)
        {
            Battle.Step();
            felt |= player.Attr.Hp < player.Attr.ClampMaxHp || player.BuffContainer.GetAllBuff().Count > 0 || player.TimePauseCount > 0;
        }

        Assert.True(felt);
    }
}
