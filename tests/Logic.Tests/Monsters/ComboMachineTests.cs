/*
 * Drives a small boss by single thoughts and compares the states it enters with the expected list.
 * Start adds the boss to the battle and fills in its combos under one tag. Play then makes it
 * think and notes the state after each thought. ThinkInternal is the rule under test together with
 * its base class: go on with the running combo, else rest if there was one, else draw a new one.
 */
using System.Collections.Generic;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>A boss that builds its combos in code.</summary>
public sealed class ComboMachineTests : BattleTest
{
    [Fact]
    public void ACombosStepsFollowEachOtherUntilOneRefuses()
    {
        var data = new BossData();
        // The third step has a condition. While it is false the combo isn't even begun, hence the
        // idle at first; if it turns false after the second step, the combo breaks off there.
        var boss = Start(data, FSMCombo.Init(1, [data.first, data.second, data.third], [null, null, () => data.mayGoOn]));
        Assert.Equal(["idle"], boss.Play(1));
        data.mayGoOn = true;
        Assert.Equal(["first", "second", "third", "idle"], boss.Play(4));
        Assert.Equal(["first", "second"], boss.Play(2));
        data.mayGoOn = false;
        Assert.Equal(["idle"], boss.Play(1));
    }

    /// <summary>The last step of the first combo is not ready: another is drawn, whatever the weights say.</summary>
    [Fact]
    public void OnlyAComboThatCouldBePlayedWholeIsBegun()
    {
        var data = new BossData();
        // Set before the boss is created. The cooldown at the start keeps the heaviest combo, with
        // weight 100, from being whole, and the weight of 0 rules out the next, so third is what
        // remains.
        data.second.firstCD = 50;
        var boss = Start(data, FSMCombo.Init(100, [data.first, data.second]), FSMCombo.Init(0, [data.first]), FSMCombo.Init(1, [data.third]));
        Assert.Equal(["third", "idle", "third"], boss.Play(3));
    }

    private Boss Start(BossData data, params FSMCombo[] combos)
    {
        var boss = (Boss)((Monster)TestMonster.Add(Battle, LSVector2.zero, data)).FSM;
        boss.Fill(combos);
        return boss;
    }

    public sealed class BossData : MonsterStateMachineData
    {
        /// <summary>
        /// The tests expect state names equal to the names of these fields, so renaming one means
        /// changing the lists too.
        /// </summary>
        public MonsterThinkStateData first = new() { actionData = "11/aim" };
        public MonsterThinkStateData second = new() { actionData = "11/aim" };
        public MonsterThinkStateData third = new() { actionData = "11/aim" };
        public bool mayGoOn;

        public BossData()
        {
            defaultStateName = "idle";
            idle = new() { actionData = "11/idle", faceToTarget = false };
        }
    }

    public sealed class Boss : MonsterComboStateMachine<BossData>
    {
        private const string tag = "near";

        public override void DoHurt(AttackInfo info) { }

        public void Fill(FSMCombo[] combos)
        {
            foreach (var combo in combos)
            {
                AddCombo(tag, combo);
            }
        }

        /// <summary>What it enters at each thought; it rests after every combo.</summary>
        public List<string> Play(int thoughts)
        {
            var entered = new List<string>();
            for (var i = 0; i < thoughts; i++)
            {
                Think(true);
                // No time passes here, so the boss moves on by its thoughts and not because a
                // state has run out.
                OnUpdate(FP.Zero);
                entered.Add(CurrentState.Name);
            }

            return entered;
        }

        protected override void ThinkInternal(bool forceRestart)
        {
            // Read before the attempt to continue, which may end the combo and change the index.
            // After third this is true and the boss goes idle; at the thought after that it is
            // false and a combo is drawn.
            var rests = CurrentComboIndex >= 0;
            if (!ContinueThinkAndChange(forceRestart) && (rests || !ThinkAndChange(tag, forceRestart)))
            {
                ChangeToIdle();
            }
        }
    }
}
