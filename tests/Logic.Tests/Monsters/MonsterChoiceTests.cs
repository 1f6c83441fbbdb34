/*
 * Checks how the strategy machines pick a state from the player's distance, the conditions, the
 * cool-downs and a weighted draw. Add places the player, completes the machine and starts the
 * monster. Think then rigs the random generator, forces a choice and steps one frame, after which
 * the test reads the state's name. Most states last 100 s, so that nothing changes between two
 * choices unless the test wants it. The last test forces nothing and lets a full attack bar
 * interrupt the monster by itself.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>From distance, cool-downs and the draw to what a monster does.</summary>
public sealed class MonsterChoiceTests : BattleTest
{
    private readonly Player player;

    public MonsterChoiceTests() => player = Battle.AddPlayer(LSVector2.zero);

    /// <summary>Near: claw, and three times as often roar, every 5 s. From 2 to 6: run.</summary>
    [Theory]
    [InlineData(1, 0, 9, "claw")]
    [InlineData(1, 1, 9, "roar")]
    [InlineData(1, 3, 9, "roar")]
    [InlineData(1, 3, 4.8f, "claw")]
    [InlineData(1, 3, 5.2f, "roar")]
    [InlineData(2.5f, 0, 9, "claw")]
    [InlineData(3, 0, 9, "run")]
    [InlineData(6, 0, 9, "idle")]
    public void DistanceCoolDownAndDrawChooseTheState(float distance, int draw, float sinceRoar, string expected)
    {
        // Weights 1 and 3 make four shares: draw 0 is claw, draws 1 to 3 are roar. The bands
        // overlap from 2 to 3, where the first one wins, and their upper ends are outside: at 3
        // only run is left, and at 6 nothing.
        var machine = new MonsterStrategyExFSMData
        {
            skills = [Skill("claw"), Skill("roar"), Skill("run")],
            strategy =
            [
                new() { triggerRangeMax = 3, items = [Item(1, "claw"), Item(3, "roar", 5)] },
                new() { triggerRangeMin = 2, triggerRangeMax = 6, items = [Item(1, "run")] },
            ],
        };
        var monster = Add(machine, 1);
        // The first roar starts its cool-down of 5 s, and the claw after it takes the monster out
        // of that state.
        Think(monster, 3);
        Assert.Equal("roar", monster.StateName);
        Think(monster, 0);
        // 30 frames make a second: 4.8 s are 144 frames, too few for the 150 of the cool-down, and
        // 5.2 s are 156. With roar still cooling, draw 3 ends at claw, the only item left.
        Battle.Step((int)(sinceRoar * 30));
        player.Position = new LSVector2(distance, 0);
        Think(monster, draw);
        Assert.Equal(expected, monster.StateName);
    }

    [Fact]
    public void PlainMachinesFallBackToTheNextBandAndThenToIdle()
    {
        MonsterStrategyItem Entry(MonsterStateData state) => new() { weight = 1, state = state };
        // A condition that this monster does not meet, so the item that carries it is passed over.
        var never = new SCOwnerHPData { value = 2 };
        var machine = new MonsterStrategyFSMData
        {
            strategy =
            [
                new() { triggerRangeMax = 3, items = [Entry(Pause(never)), Entry(null), Entry(Pause())] },
                new() { triggerRangeMin = 1, triggerRangeMax = 4, items = [Entry(new MonsterIdleStateData { actionData = "11/move" })] },
            ],
        };
        // One second of cool-down on the only usable item of the first band. The thinks below are
        // a frame apart, so it is still cooling in both later ones.
        machine.strategy[0].items[2].state.cdTime = 1;
        var monster = Add(machine, 2);
        Think(monster, 0);
        // The name is made of the band, the item and the state's type. Item 0 fails its condition
        // and item 1 has no state, so item 2 is taken.
        Assert.Equal("strategy_0_item_2_MonsterThinkStateData", monster.StateName);
        Think(monster, 0);
        Assert.Equal("strategy_1_item_0_MonsterIdleStateData", monster.StateName);
        // At 0.5 the player is below the second band's minimum of 1, and the first band is still
        // cooling, so idle is all that remains.
        player.Position = new LSVector2(0.5f, 0);
        Think(monster, 0);
        Assert.Equal("idle", monster.StateName);
    }

    [Fact]
    public void AComboGoesOnStepByStepUntilAStepRefuses()
    {
        MonsterStrategyExItem Combo(bool judge) => new()
        {
            weight = 1,
            judgeEveryCombo = judge,
            combos = [new() { skillName = "claw" }, new() { skillName = "roar" }, new() { skillName = "claw" }],
        };
        var machine = new MonsterStrategyExFSMData
        {
            skills = [Skill("claw"), Skill("roar")],
            strategy = [new() { triggerRangeMax = 3, items = [Combo(false)] }, new() { triggerRangeMin = 3, triggerRangeMax = 8, items = [Combo(true)] }],
        };
        // A cool-down on the skill's own state, long enough to last through the whole test once
        // roar has been used.
        machine.skills[1].state.cdTime = 100;
        var monster = Add(machine, 1);
        Think(monster, 0);
        Think(monster, 0);
        Assert.Equal("roar", monster.StateName);
        // Five thinks in all give claw, roar, claw and again claw, roar. The second roar comes in
        // spite of its cool-down, because this combo does not judge its steps.
        Think(monster, 0);
        Think(monster, 0);
        Think(monster, 0);
        Assert.Equal("roar", monster.StateName);

        // At 4 only the judging combo applies. Its roar is refused, so after claw comes claw
        // again.
        player.Position = new LSVector2(4, 0);
        Think(monster, 0);
        Think(monster, 0);
        Assert.Equal("claw", monster.StateName);
        Think(monster, 0);
        Assert.Equal("claw", monster.StateName);
    }

    [Fact]
    public void AFullBarBreaksOffWhateverTheMonsterDoesAndStandsStillWhileItAttacks()
    {
        // Walk would last 10 s, so only the bar can end it early. Both ends of attackCdRange are
        // 2, which leaves no chance in the next cool-down.
        var machine = new MonsterStrategyEx2FSMData
        {
            firstAttackCd = 1,
            attackCdRange = new LSVector2(2, 2),
            skills = [Skill("strike", 0.5f), Skill("walk", 10)],
            strategy =
            [
                new()
                {
                    triggerRangeMax = 3,
                    items =
                    [
                        new() { weight = 1, isAttackStrategy = true, combos = [new() { skillName = "strike" }, new() { skillName = "strike" }] },
                        new() { weight = 1, combos = [new() { skillName = "walk" }] },
                    ],
                },
            ],
        };
        Battle.PutActions(11, 0.3f, "idle");
        player.Position = new LSVector2(1, 0);
        var monster = Battle.AddMonster(LSVector2.zero, new MonsterData(), machine);
        // 25 frames are still short of the first second, and 10 more pass it: the attack then
        // breaks into the walk.
        Battle.Step(25);
        Assert.Equal(("walk", false), State());
        Battle.Step(10);
        Assert.Equal(("strike", true), State());

        // Two strikes of half a second each.
        Battle.Step(25);
        Assert.Equal(("strike", true), State());
        Battle.Step(10);
        Assert.Equal(("walk", false), State());
        Assert.Equal(2, monster.Attr.currentAttackCd);

        (string, bool) State() => (monster.FSM.CurrentState.Name, monster.FSM.IsInAttackStrategy);
    }

    /// <summary>
    /// Fills in what the machines share, so that a test states only skills and strategy. The
    /// monster stands at zero, so the player's x is the distance, and the sight of 20 covers the
    /// distances used.
    /// </summary>
    private TestMonster Add(MonsterStateMachineData machine, float distance)
    {
        player.Position = new LSVector2(distance, 0);
        machine.defaultStateName = "idle";
        machine.sightRange = 20;
        machine.idle = new() { actionData = "11/idle" };
        var monster = TestMonster.Add(Battle, LSVector2.zero, machine);
        Battle.Step(2);
        return monster;
    }

    /// <summary>Lets the machine choose; the draw goes to that share of the weights.</summary>
    private void Think(TestMonster monster, int draw)
    {
        // The number of shares the draws are written for. A draw must lie between 0 and 3, or the
        // search below would not end.
        const int weights = 4;
        var seed = 0u;
        do
        {
            LSRandom.instance = LSRandom.New(++seed);
        }
        while (LSRandom.Range(0, weights) != draw);

        // Looking for the seed has used up its first number. The generator is made anew from the
        // same seed, so the machine gets exactly the wanted draw first.
        LSRandom.instance = LSRandom.New(seed);
        ((Monster)monster).FSM.Think(true);
        Battle.Step();
    }

    /// <summary>
    /// Minimum and maximum are equal, so the length is fixed and uses no chance. The default of 100
    /// s keeps the state until a test forces a new choice.
    /// </summary>
    private static MonsterStrategyExSkill Skill(string name, float seconds = 100) => new()
    {
        name = name,
        state = new MonsterThinkStateData { actionData = "11/idle", delayMin = seconds, delayMax = seconds },
    };

    /// <summary>
    /// This cool-down belongs to the item, not to the skill's state, and 0 means that the item can
    /// be chosen again at once.
    /// </summary>
    private static MonsterStrategyExItem Item(int weight, string skill, float seconds = 0) =>
        new() { weight = weight, cdTime = seconds, combos = [new() { skillName = skill }] };

    /// <summary>
    /// Without arguments the conditions are an empty array, and the state may be entered freely.
    /// </summary>
    private static MonsterThinkStateData Pause(params StateConditionData[] conditions) =>
        new() { actionData = "11/idle", delayMin = 100, delayMax = 100, condtion = conditions };
}
