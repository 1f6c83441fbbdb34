/*
 * Draws 400 monsters from a weighted group and checks how often each comes, and that an empty
 * group gives null.
 */
using System.Linq;
using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

public sealed class MonsterGroupTests() : BattleTest(true)
{
    [Fact]
    public void MonstersComeByTheirWeights()
    {
        var group = new MonsterGroupData { items = [new() { monsterID = 11, weight = 1 }, new() { monsterID = 12 }, new() { monsterID = 13, weight = 3 }] };
        // Weights 1, 0 and 3 promise about 100, none and 300, hence the wide range around 100.
        var drawn = Enumerable.Range(0, 400).Select(_ => group.GetRandomMonsterData().DataId).CountBy(id => id).ToDictionary();
        Assert.Equal([11, 13], drawn.Keys.Order());
        Assert.InRange(drawn[11], 60, 140);
        Assert.Null(new MonsterGroupData().GetRandomMonsterData());
    }
}
