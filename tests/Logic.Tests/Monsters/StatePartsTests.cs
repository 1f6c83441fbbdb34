/*
 * Checks the conditions that guard a monster's state and the extensions that run beside it. Add
 * builds a monster whose machine has one extra state, "hop", made from the data under test. The
 * tests switch between "hop" and "idle" by hand and count steps, thirty to a second, to see when
 * something becomes possible or appears. Until asserts that something holds for a stretch of time.
 */
using System;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>Conditions under which a state may be entered, and what happens beside it.</summary>
public sealed class StatePartsTests : BattleTest
{
    private readonly Player player;

    public StatePartsTests() => player = Battle.AddPlayer(new LSVector2(3, 0));

    /// <summary>
    /// Each case is a condition, the player's offset from the monster, and whether it holds. The
    /// cross of (1, 0.5) reaches half its size to either side: x = 0.5 is still inside, 0.75 is
    /// not, and y = 0.25 is inside again. A value that was never set counts as 0, but a condition
    /// without a name fails.
    /// </summary>
    public static TheoryData<StateConditionData, float, float, bool> Conditions => new()
    {
        { new SCAimPlayerDistanceData { distance = 3 }, 3, 0.3f, false },
        { new SCAimPlayerDistanceData { compare = CompareType.LessEqual, distance = 3 }, 3, 0.3f, true },
        { new SCAimPlayerInCrossData { wh = new LSVector2(1, 0.5f) }, 0.5f, 3, true },
        { new SCAimPlayerInCrossData { wh = new LSVector2(1, 0.5f) }, 0.75f, 3, false },
        { new SCAimPlayerInCrossData { wh = new LSVector2(1, 0.5f) }, 3, 0.25f, true },
        { new SCGetValueData { name = "never set", compareType = CompareType.Equal }, 3, 0, true },
        { new SCGetValueData { name = "set", compareType = CompareType.GreaterEqual, value = 2 }, 3, 0, true },
        { new SCGetValueData { compareType = CompareType.Equal }, 3, 0, false },
        { new SCMinionsCountData { compareType = CompareType.Equal, num = 1 }, 3, 0, true },
        { new SCMinionsCountData { minionType = MinionType.MirrorImage }, 3, 0, false },
        { new SCOwnerHPData { compareType = CompareType.LessEqual, value = FP.Half }, 3, 0, true },
        { new SCOwnerHPData { compareType = CompareType.GreaterEqual, value = 1 }, 3, 0, false },
    };

    [Theory]
    [MemberData(nameof(Conditions))]
    public void AConditionAsksForOneThing(StateConditionData condition, float x, float y, bool holds)
    {
        var monster = Add(null);
        // The cases count on what is set up here: one minion of type Summon, "set" at 2 and half
        // of the hit points.
        monster.SummonMinionByData(LSVector2.zero, MonsterDatabase.Instance.Get(monster.DataID), 0, MinionType.Summon, -1);
        monster.FSM.SetValue("set", 2);
        monster.Attr.SetHp(monster.Attr.ClampMaxHp / 2, false);
        // Measured from body to body, so the offset does not depend on where the bodies sit on
        // their units.
        player.BodyPosition = monster.BodyPosition + new LSVector2(x, y);
        // Given by hand, because Add makes a monster that sees nothing.
        monster.AimTarget = player;
        Assert.Equal(holds, condition.CanEnter(monster, null));
    }

    /// <summary>Somebody bursts, and what was in him comes later than his death is over.</summary>
    [Fact]
    public void ARoomWaitsForThoseWhoAreStillToAppear()
    {
        var burst = Add(new MonsterThinkStateData { actionData = "99/idle", extension = [new SESpawnMonsterData { delay = 1, monster = TestBattle.StandingMachine, num = 2 }] });
        var cleaned = 0;
        Scene.onSceneCleaned += _ => cleaned++;
        Battle.Room.CurrentState = DungeonRoomState.Active;
        burst.FSM.ChangeStateTo("hop");
        // A tenth of a second, well before the delay of one second is over, so it dies with both
        // still to come.
        Battle.Step(3);
        DungeonUnitManager.Destroy(burst);
        Battle.Step(60);
        // The room stood empty for a while and was not declared clean, because two were still due.
        Assert.Equal((2, 0), (Battle.Room.monsters.Count, cleaned));
        Battle.Room.monsters.ToList().ForEach(DungeonUnitManager.Destroy);
        Battle.Step(3);
        // Once these two are gone as well, it is cleaned exactly once.
        Assert.Equal(1, cleaned);
    }

    [Fact]
    public void ACoolDownCountsFromTheEndOfAStateAndTheFirstOneFromTheStart()
    {
        // The delay of 100 keeps the state from ending by itself while the test looks at it.
        var monster = Add(new MonsterThinkStateData { actionData = "99/idle", delayMin = 100, delayMax = 100, firstCD = 1, cdTime = 2 });
        var state = (MonsterState)monster.FSM.GetStateByName("hop");
        // Checked up to just before the second is over; six more steps carry it safely past.
        Until(0.9f, () => !state.CanEnter(true));
        Battle.Step(6);
        Assert.True(state.CanEnter(true));

        monster.FSM.ChangeStateTo("hop");
        Battle.Step(90);
        // Three seconds inside the state are longer than cdTime, yet it may be entered when asked
        // with false. That it may not be right after leaving shows that the count starts at the
        // end.
        Assert.Equal((true, false), (state.CanEnter(false), state.CanEnter(true)));
        monster.FSM.ChangeStateTo("idle");
        Battle.Step();
        Until(1.9f, () => !state.CanEnter(false));
        Battle.Step(6);
        Assert.True(state.CanEnter(false));
    }

    [Fact]
    public void SomeThingsRunOut()
    {
        var monster = Add(new MonsterIdleStateData { actionData = "99/idle", condtion = [new SCTimesLeftData { times = 2 }] });
        // Entering uses up one of the two times, so the third question is answered with no.
        foreach (var left in new[] { true, true, false })
        {
            Assert.Equal(left, monster.FSM.CanEnterState("hop", true));
            monster.FSM.ChangeStateTo("hop");
            Battle.Step();
            monster.FSM.ChangeStateTo("idle");
            Battle.Step();
        }
    }

    [Fact]
    public void OthersAppearOneAfterTheOtherWhenTheirStateBegins()
    {
        var calls = new SESpawnMonsterData { delay = FP.Half, monster = TestBattle.StandingMachine, num = 3, inheritHPType = SESpawnMonsterData.InheritHPType.Spawner, inheritHPRatio = FP.Half };
        var monster = Add(new MonsterIdleStateData { actionData = "99/idle", extension = [calls] });
        monster.AimTarget = player;
        monster.FSM.ChangeStateTo("hop");
        // Exactly the delay of half a second: only the caller is there. The first of the others
        // comes within the next three steps and the last within eight more.
        Battle.Step(15);
        Assert.Single(Battle.Room.monsters);
        Battle.Step(3);
        Assert.Equal(2, Battle.Room.monsters.Count);
        Battle.Step(8);
        var others = Battle.Room.monsters.Where(other => other != monster).ToArray();
        Assert.Equal(3, others.Length);
        // Half of the caller's 100, as the ratio is taken from the spawner.
        Assert.All(others, other => Assert.Equal((FP)50, other.Attr.ClampMaxHp));
        // Those who are called this way are in the room but do not belong to the caller as
        // minions.
        Assert.Empty(monster.Minions);
    }

    /// <summary>
    /// Asks before each step, so 0.9 seconds are 27 questions, the first of them at once.
    /// </summary>
    private void Until(float seconds, Func<bool> holds)
    {
        for (var frame = 0; frame < seconds * 30; frame++)
        {
            Assert.True(holds());
            Battle.Step();
        }
    }

    /// <summary>
    /// The sight range of 0 keeps it from finding a target by itself. A null for the state is
    /// enough where only conditions are asked.
    /// </summary>
    private Monster Add(MonsterStateData hop)
    {
        var machine = new MonsterStrategyExFSMData { skills = [new() { name = "hop", state = hop }], sightRange = 0 };
        var monster = Battle.AddMonster(LSVector2.zero, new MonsterData { originMaxHP = 100 }, machine);
        Battle.Step();
        return monster;
    }
}
