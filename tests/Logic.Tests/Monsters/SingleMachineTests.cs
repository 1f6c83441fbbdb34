/*
 * Checks which state a FirstReadyStateMachineData enters first when several are possible. Choices
 * pairs a machine with a player's distance and the name of the expected state. The test adds the
 * player and the parts that the machines have in common, runs through spawning and reads the
 * state.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>What machines of single monsters choose first, alone and with a player at some distance.</summary>
public sealed class SingleMachineTests : BattleTest
{
    private static readonly MonsterWanderStateData wander = new() { actionData = "11/move" };
    private static readonly MonsterChaseTargetStateData chase = new() { actionData = "11/move" };
    private static readonly MonsterMeleeAttackStateData attack = new() { actionData = new() { action = "11/hit" } };
    /// <summary>
    /// The same attack, but not ready for its first 50 seconds, far longer than the test lasts.
    /// </summary>
    private static readonly MonsterMeleeAttackStateData tired = new() { actionData = new() { action = "11/hit" }, firstCD = 50 };
    /// <summary>
    /// Its condition holds with the player at 1 and fails at 3, which the cases below use both
    /// ways.
    /// </summary>
    private static readonly MonsterJumpExplodeStateData burst = new() { jumpAction = "11/hit", explodeAction = new() { action = "11/hit" }, condtion = [new SCAimPlayerDistanceData { distance = 2 }] };

    /// <summary>
    /// Read in pairs, the cases show the order: teleport, attack and charge come before chase, and
    /// the charge before the attack. What is cooling down is passed over. The same attack at the
    /// same distance is not chosen when the machine has no chase.
    /// </summary>
    public static TheoryData<MonsterStateMachineData, int, string> Choices => new()
    {
        { new FirstReadyStateMachineData { wander = wander, chase = chase, attack = tired, teleport = new() { disappearAction = "11/hit" } }, 3, "teleport" },
        { new FirstReadyStateMachineData { wander = wander, chase = chase, rangeAttack = new() { firstCD = 50 } }, 3, "chase" },
        { new FirstReadyStateMachineData { wander = wander, chase = chase, attack = attack }, 3, "attack" },
        { new FirstReadyStateMachineData { wander = wander, chase = chase, attack = attack }, 0, "wander" },
        { new FirstReadyStateMachineData { wander = wander, attack = attack }, 3, "wander" },
        { new FirstReadyStateMachineData { chase = chase, jumpExplode = burst }, 1, "jumpExplode" },
        { new FirstReadyStateMachineData { chase = chase, jumpExplode = burst }, 3, "chase" },
        { new FirstReadyStateMachineData { wander = wander, chase = chase, attack = attack, charge = new() { chargePre = "11/aim", charge = new() { action = "11/hit" } } }, 3, "charge" },
    };

    [Theory]
    [MemberData(nameof(Choices))]
    public void TheFirstThingThatItCanDoIsDone(MonsterStateMachineData machine, int distance, string expected)
    {
        // A distance of 0 means that there is no player at all.
        if (distance > 0)
        {
            Battle.AddPlayer(new LSVector2(distance, 0));
        }

        // Wide enough for the distances in the cases, so that sight does not decide the outcome.
        machine.sightRange = 20;
        machine.spawn = new() { actionData = "11/spawn" };
        machine.idle = new() { actionData = "11/idle" };
        var monster = TestMonster.Add(Battle, LSVector2.zero, machine);
        // Enough for spawning to end and a first choice to be made, and little enough for that
        // choice still to be running.
        Battle.Step(11);
        Assert.Equal(expected, monster.StateName);
    }
}
