/*
 * Checks on the game's own content that a chip lying near a tiger machine is what the hero reaches
 * for when he stands on it. The test tries four places around each spawn point of the machine and
 * walks to each from eight directions.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Relics;

public sealed class ReachTests() : BattleTest(content: true)
{
    /// <summary>Whichever way he comes, or he would pay for another game.</summary>
    [Fact]
    public void WhoStandsOnTheChipThatATigerThrewTakesTheChip()
    {
        const int chip = 1011;
        FP[] scatter = [-0.5f, 0.5f];
        var hero = Battle.AddHero(new LSVector2(5, 5), 0);
        var tiger = (RelicTigerMachine)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, Battle.Room, "machines/tiger");
        foreach (var place in tiger.Data.spawnPoints.SelectMany(point => scatter.SelectMany(x => scatter.Select(y => point + new LSVector2(x, y)))))
        {
            var thrown = ((UpgradeCardData)UpgradeCardDatabase.Instance.Get(chip).Clone()).CreateEntity(place, Battle.Room, null, null);
            for (var way = 0; way < 360; way += 45)
            {
                // He comes in small steps with a battle step after each, so that an item picked on
                // the way, such as the machine, has to give way to the chip at the end.
                for (FP distance = 4; distance >= FP.Zero; distance -= 0.125f)
                {
                    hero.Position = place + Player.MoveDegreeToDir(way) * distance;
                    Battle.Step();
                }

                Assert.True(hero.InteractItem == thrown, $"{place} from {way}: {hero.InteractItem}");
            }

            DungeonUnitManager.Destroy(thrown);
            Battle.Step();
        }
    }
}
