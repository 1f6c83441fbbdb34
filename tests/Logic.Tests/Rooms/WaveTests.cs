/*
 * Checks how a fight in a room runs: when waves come, where monsters appear and when the room
 * opens again. The constructor builds one arena above the player's starting point and a battle
 * group of two waves, which OneFight gives to the spawner. Each test calls Enter to start the
 * fight, moves time on with Battle.Step and reads the arena's monsters, state and lock. Changes to
 * spawn points or monster data have to come before Enter.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Rooms;

public sealed class WaveTests : BattleTest
{
    private const int common = 1;
    private const int sniper = 2;
    /// <summary>
    /// Key of the battle group; OneFight returns the same number, which ties the fight to the waves
    /// stored in the constructor.
    /// </summary>
    private const int group = 5;

    private readonly Player player;
    private readonly Scene arena;

    public WaveTests()
    {
        Battle.PutStandingMachine();
        Battle.PutTemplate("foe", new PrefabDataMonster { fsm = TestBattle.StandingMachine, attr = new MonsterAttribute() });
        Battle.Put(MonsterDatabase.Instance, common, new MonsterData { path = "foe", originMaxHP = 100 });
        Battle.Put(MonsterDatabase.Instance, sniper, new MonsterData { path = "foe", originMaxHP = 100, monsterSubType = EMonsterSubType.Sniper });
        Battle.Put(BattleGroupDatabase.Instance, group, new BattleGroupData
        {
            batches =
            [
                new BattleGroupBatch { items = [new BattleGroupItem { monsterID = common, count = 2 }] },
                new BattleGroupBatch { items = [new BattleGroupItem { monsterID = common, count = 1 }, new BattleGroupItem { monsterID = sniper, count = 1 }] },
            ],
        });
        GameManager.Instance.RoomFlow = new OneFight();
        player = Battle.AddPlayer(LSVector2.zero);
        arena = Battle.AddRoom("Build_TestFL01_s01_Arena_Challenge", Furnish, room =>
        {
            // The arena lies 40 above the player, who starts at zero, so no fight begins until
            // Enter moves him.
            room.sceneWorldOffset = room.cacheInitSceneWorldOffset = new LSVector(0, 40, 0);
            room.spawnpointIndex = 0;
        });
    }

    [Fact]
    public void AFightLocksTheRoomUntilItsLastWaveIsBeaten()
    {
        Enter();
        Assert.Equal((DungeonRoomState.Active, true), (arena.CurrentState, arena.isClosed));
        Battle.Step(20);
        Assert.Equal([common, common], Ids());

        // Little is left of the first wave, but not little enough.
        arena.monsters[0].Attr.SetHp(0, false);
        arena.monsters[1].Attr.SetHp(70, false);
        Battle.Step(60);
        Assert.Equal(2, arena.monsters.Count);

        arena.monsters[1].Attr.SetHp(30, false);
        Battle.Step(60);
        Assert.Equal([common, common, common, sniper], Ids());

        Kill(3);
        Assert.Equal((DungeonRoomState.Active, true), (arena.CurrentState, arena.isClosed));
        // The state changes in the step after the last kill, but the lock is only checked 15 steps
        // later.
        Kill(1);
        Assert.Equal(DungeonRoomState.Cleaned, arena.CurrentState);
        Battle.Step(15);
        Assert.False(arena.isClosed);
    }

    [Fact]
    public void MonstersStandAtThePlacesMadeForThem()
    {
        Enter();
        Battle.Step(20);
        Kill(2);
        Battle.Step(60);
        // The sniper's place is at 4, 0 within the room, and the room's offset of 40 is added to
        // it.
        Assert.Equal(new LSVector2(4, 40), arena.monsters.Single(monster => monster.DataID == sniper).Position);
    }

    /// <summary>He comes in where one of them would stand.</summary>
    [Fact]
    public void NobodyAppearsUponAPlayer()
    {
        Enter();
        Battle.Step(20);
        // The common places are -4 and 0, but the player stands at 0. The second monster moves to
        // 4, although that place is marked for a sniper.
        Assert.Equal([-4, 4], arena.monsters.Select(monster => monster.Position.x.AsInt()).Order());
    }

    [Fact]
    public void TwoWhoMakeRoomForHimDoNotAppearInOnePlace()
    {
        // Both common places, 0 and 1, are now too near the player, so both monsters need another
        // one at the same time. They must take -4 and 4, not the same place twice.
        arena.sceneData.commonSpawnerGroup.spawnerGroupItemDatas[0].monsterSpawnPoints =
            [Place(0, EMonsterSubType.Common), Place(1, EMonsterSubType.Common), Place(-4, EMonsterSubType.Sniper), Place(4, EMonsterSubType.Sniper)];
        Enter();
        Battle.Step(20);
        Assert.Equal([-4, 4], arena.monsters.Select(monster => monster.Position.x.AsInt()).Order());
    }

    [Fact]
    public void MonstersThatWereStillToComeStayAwayFromARoomThatIsGone()
    {
        Enter();
        // Entering has already set the first wave going, but its monsters are not out yet; none
        // may appear once the room is gone.
        arena.DeInit();
        Battle.Step(60);
        Assert.Empty(DungeonUnitManager.FindUnitsByType<Monster>(arena));
    }

    [Fact]
    public void ARoomIsClearWhenNobodyButSomebodyWhoDoesNotCountIsStillToCome()
    {
        Battle.PutTemplate("stroller", new PrefabDataMonster { fsm = TestBattle.StandingMachine, attr = new MonsterAttribute(), ignoreFromMonsterList = true });
        Battle.Put(MonsterDatabase.Instance, sniper, new MonsterData { path = "stroller", originMaxHP = 100, monsterSubType = EMonsterSubType.Sniper });
        // The third place is the sniper's, so the stroller of the second wave is still delayed
        // when all who count are dead.
        arena.sceneData.commonSpawnerGroup.spawnerGroupItemDatas[0].monsterSpawnPoints[2].delayTime = 2;
        Enter();
        for (var frame = 0; frame < 200; frame++)
        {
            // With no monsters Kill destroys nobody but still steps, so the loop goes on through
            // the pauses between waves.
            Kill(arena.monsters.Count);
        }

        Assert.Equal(DungeonRoomState.Cleaned, arena.CurrentState);
    }

    private void Enter()
    {
        // Moving the player changes no scene by itself; the step lets the game notice him, and the
        // assertion stops tests whose fight would not have begun.
        player.Position = new LSVector2(0, 40);
        Battle.Step();
        Assert.Same(arena, player.Scene);
    }

    private void Kill(int count)
    {
        // Destroying a monster may change the list, so the loop runs over a copy. The step
        // afterwards lets the room react.
        foreach (var monster in arena.monsters.Take(count).ToArray())
        {
            DungeonUnitManager.Destroy(monster);
        }

        Battle.Step();
    }

    /// <summary>
    /// Sorted, so the tests do not depend on the order in which a wave appears.
    /// </summary>
    private IEnumerable<int> Ids() => arena.monsters.Select(monster => monster.DataID).Order();

    private static void Furnish(SceneData data)
    {
        data.spawnDatas = [new SpawnerData { type = ESpawnerDataType.Challenge }];
        data.commonSpawnerGroup = new CommonSpawnerGroup
        {
            spawnerGroupItemDatas = [new SpawnerGroupItemData { monsterSpawnPoints = [Place(-4, EMonsterSubType.Common), Place(0, EMonsterSubType.Common), Place(4, EMonsterSubType.Sniper)] }],
        };
    }

    private static SceneSpawnpointMonsterData Place(int x, EMonsterSubType subType) =>
        new() { type = ESpawnPointType.Monster, spawnTime = ESpawnTime.SceneActived, position = new LSVector2(x, 0), monsterSubType = subType };

    private sealed class OneFight : RoomFlowCommon
    {
        public override int GetCurrBattleGroupID() => group;
    }
}
