/*
 * Runs the rows of MonsterDatabase through real battles and checks what comes out. A test opens a
 * TestBattle, sets the difficulty, makes a monster with Create, drives it with Step (thirty steps
 * to a second) and empties the room with Rest before the next row. The long tests gather failures
 * as text and assert once at the end, so that one run names them together. For rulers,
 * ForEachStateOfARuler brings a new ruler into a state and hands it to a callback that does the
 * checking. The difficulty has to be set before Create, because it decides which machine the
 * monster gets.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>Over all monsters of the game, with every machine that a difficulty gives them.</summary>
[Collection(BattleCollection.Name)]
public sealed class MonsterRecordsTests
{
    /// <summary>
    /// It is public because a public test method takes it as a parameter, which C# allows only for
    /// a type that is as visible.
    /// </summary>
    public enum Blow
    {
        None,
        Frost,
        Stun,
    }

    /// <summary>
    /// EveryFightWithARulerComesToItsEnd picks from this by seed % 3, so a change in length has to
    /// be carried over there.
    /// </summary>
    private static readonly GameDifficulty[] difficulties = [GameDifficulty.DifficultyEasy, GameDifficulty.DifficultyNormal, GameDifficulty.DifficultyHard];

    /// <summary>
    /// Six seeds over three difficulties give two fights on each. It is unsigned like the seed that
    /// it bounds.
    /// </summary>
    private const uint Fights = 6;

    /// <summary>The debuff by which heroes freeze others.</summary>
    private const int frozen = 2;

    /// <summary>From the beginning of a state to what ends it.</summary>
    private static readonly int[] moments = [2, 25, 60];

    [Fact]
    public void EachRowMakesTheMonsterThatItsTemplateIsFor()
    {
        // The battle is opened before the table is read; Rulers opens one for that purpose alone.
        using var battle = new TestBattle(true);
        foreach (var row in MonsterDatabase.Instance.objects.Values)
        {
            var monster = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, row);
            // The types must be equal: a monster of a class derived from the expected one fails
            // too.
            Assert.Equal(DataFactory.RuntimeType(monster.Data.GetType()), monster.GetType());
            Assert.NotNull(monster.FSM);
        }
    }

    [Fact]
    public void AnEliteIsTheCommonOneWithTheIdAThousandHigherAndMore()
    {
        using var battle = new TestBattle(true);
        // An eliteID of 0 means that there is no elite, so those rows are passed over.
        foreach (var row in MonsterDatabase.Instance.objects.Values.Where(row => row.eliteID != 0))
        {
            var elite = MonsterDatabase.Instance.Get(row.eliteID);
            // A common row 16 must lead to an elite 1016, and that row must itself be of type
            // Elite.
            Assert.Equal((row.DataId + 1000, ActorType.Elite), (elite.DataId, elite.monsterType));
            // The type stands a second time in the prefab data, found by the hash of the row's
            // path. The cast throws if the path leads to something other than a monster.
            Assert.Equal(ActorType.Elite, ((PrefabDataMonster)PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByPath(elite.path))).actorType);
        }
    }

    [Fact]
    public void EveryKindOfMonsterIsStrongInTheTower()
    {
        using var battle = new TestBattle(true);
        // Many rows share a growth type, so each one is asked for only once per level.
        var kinds = MonsterDatabase.Instance.objects.Values.Select(static row => row.hpGrowType).Distinct();
        // The pattern also fails on null, so a level that lacks an entry for a kind is reported
        // just like one with zero hit points or damage.
        Assert.All(EndLessBattleDataManager.Instance.GetAllItem(), level => Assert.All(kinds, kind => Assert.True(level.GetMonster((int)kind) is { HP: > 0, Damage: > 0 }, $"{kind} on level {level.Level}")));
    }

    [Fact]
    public void CoalsRollAwayWhenTheirMotherBreaksUnlessTheyBreakThemselves()
    {
        using var battle = new TestBattle(true);
        battle.AddHero(new LSVector2(-6, 0), 0);
        var mother = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(104));
        // Two seconds give the mother time to have her minions; with fewer than two of them the
        // next line would throw.
        battle.Step(60);
        var (breaking, whole) = (mother.Minions[0], mother.Minions[1]);
        // One coal dies before its mother does. Her end must then leave it dead and send only the
        // other one rolling.
        breaking.FSM.ChangeToDead();
        battle.Step(2);
        DungeonUnitManager.Destroy(mother);
        battle.Step(2);
        Assert.Equal((ActorLiveState.Dead, "Roll"), (breaking.LiveState, whole.FSM.CurrentState.Name));
    }

    /// <summary>A minute against somebody who walks about and is hit now and then, as the monster is.</summary>
    [Theory]
    [InlineData(GameDifficulty.DifficultyEasy)]
    [InlineData(GameDifficulty.DifficultyNormal)]
    [InlineData(GameDifficulty.DifficultyHard)]
    public void EveryMonsterFightsWithoutAFault(GameDifficulty difficulty)
    {
        using var battle = new TestBattle(true);
        // This comes before the first Create, since a machine is chosen by the difficulty in
        // force.
        GameManager.Instance.CurrGameDifficulty = difficulty;
        var hero = battle.AddHero(new LSVector2(2, -4), 0);
        // One hero serves for the whole table, so he must outlast every fight in it.
        hero.invincible.SetValue("test", true);
        var faults = new List<string>();
        foreach (var row in MonsterDatabase.Instance.objects.Values)
        {
            // The chapter is set before the monster is made, to one for which it has attributes.
            LogicSceneChangeManager.Instance.Chapter = FirstChapterOf(row.DataId);
            // Opened before Create, so that errors while the monster is being made count too, and
            // anew for each row, so that they are put down to the right one.
            using var errors = new HeardErrors();
            Create(battle, row);
            for (var second = 0; second < 60 && battle.Room.monsters.Count > 0; second++)
            {
                // The walk is fixed, so a failure can be repeated: (-5, -4), (2, -1), (-2, 2), (5,
                // -4) and so on. x runs through -5 to 5, y only through -4, -1 and 2.
                hero.Position = new LSVector2(second * 7 % 11 - 5, second * 3 % 9 - 4);
                // The loop's condition has just made sure that there is a first monster. One point
                // of damage provokes it without ending the fight early, as Create gives it a
                // hundredfold hit points.
                TestBattle.Hit(battle.Room.monsters[0], hero, new DamageData { value = 1 });
                battle.Step(30);
            }

            if (errors.Any)
            {
                faults.Add($"{row.DataId} {row.identifyName}: {errors}");
            }

            Rest(battle);
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Who has stepped out of the lane that it showed is safe.</summary>
    [Theory]
    [InlineData(GameDifficulty.DifficultyEasy)]
    [InlineData(GameDifficulty.DifficultyNormal)]
    [InlineData(GameDifficulty.DifficultyHard)]
    public void WhoeverAimsItsChargeDoesNotTurnOnTheWay(GameDifficulty difficulty)
    {
        using var battle = new TestBattle(true);
        GameManager.Instance.CurrGameDifficulty = difficulty;
        // He stands off the line y = 0 on which the charge is sent, so a charge that turned
        // towards him would leave that line.
        battle.AddHero(new LSVector2(4, 3), 0).invincible.SetValue("test", true);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        var (tried, turning) = (0, new List<string>());
        foreach (var row in MonsterDatabase.Instance.objects.Values)
        {
            var monster = Create(battle, row);
            // Only machines that also have a state for aiming are tried; the others give an empty
            // array and go straight to Rest.
            var charges = monster.FSM.States.Any(static state => state is MonsterPreAttackState) ? monster.FSM.States.OfType<MonsterChargeState>().ToArray() : [];
            foreach (var charge in charges)
            {
                // Lets the spawning, or the charge tried before, pass before the monster is put at
                // its starting place.
                battle.Step(70);
                monster.Position = new LSVector2(-4, 0);
                // The callback gives the new state its direction, straight to the right, instead
                // of one towards the hero.
                monster.FSM.ChangeStateTo(charge.Name, true, static state => ((MonsterState)state).ForceAimDirection = LSVector2.right);
                charge.UseForceAimDirection = true;
                battle.Step();
                var strayed = FP.Zero;
                // Watches 19 frames at the most and stops as soon as another state takes over,
                // whose movement is no longer the charge's.
                for (var frame = 1; frame < 20 && monster.FSM.CurrentState == charge; frame++)
                {
                    // The charge starts at y = 0 and goes to the right, so the greatest distance
                    // from y = 0 is how far it has strayed.
                    strayed = LSMath.Max(strayed, FP.Abs(monster.Position.y));
                    battle.Step();
                }

                // From x = -4 it must pass -2 to count as tried. A charge that hardly moves cannot
                // stray and proves nothing.
                tried += monster.Position.x > -2 ? 1 : 0;
                if (strayed > 0.1f)
                {
                    turning.Add($"{row.DataId} {row.identifyName}: {charge.Name}");
                }
            }

            Rest(battle);
        }

        // Without at least six charges that really went somewhere, the empty list below would mean
        // little.
        Assert.True(tried > 5);
        Assert.Empty(turning);
    }

    /// <summary>A ring of an even number has its gap where it aims.</summary>
    [Theory]
    [InlineData(17, "toll")]
    [InlineData(206, "ring")]
    [InlineData(321, "weep")]
    public void WhoeverStandsStillIsMetByARing(int id, string ring)
    {
        using var battle = new TestBattle(true);
        var hero = battle.AddHero(new LSVector2(4, 0), 0);
        var monster = Create(battle, MonsterDatabase.Instance.Get(id));
        battle.Step(70);
        // It may have moved during the 70 steps, so it is put back where the hero is exactly to
        // its right.
        monster.Position = LSVector2.zero;
        monster.FSM.ChangeStateTo(ring, true);
        var hits = 0;
        // Counting begins only after the ring has been ordered, so earlier hurts do not help the
        // test to pass.
        hero.onHurtAfterCalculate += _ => hits++;
        battle.Step(60);
        Assert.True(hits > 0);
    }

    /// <summary>It comes down to him only until its feet are before his face.</summary>
    [Fact]
    public void ANodderBitesWhomItStandsBehind()
    {
        using var battle = new TestBattle(true);
        var hero = battle.AddHero(LSVector2.zero, 0);
        var monster = Create(battle, MonsterDatabase.Instance.Get(302));
        var hits = 0;
        hero.onHurtAfterCalculate += _ => hits++;
        for (var frame = 0; frame < 120; frame++)
        {
            // Both are put back before every step. The bite has to come from 0.85 behind him, and
            // neither can walk into a better place.
            hero.Position = LSVector2.zero;
            monster.Position = new LSVector2(0, 0.85f);
            battle.Step();
        }

        Assert.True(hits > 0);
    }

    /// <summary>Whatever a monster strikes with does harm, flies if its kind does, and serves an elite no worse than a common one.</summary>
    [Fact]
    public void EveryHitIsWorthIt()
    {
        using var battle = new TestBattle(true);
        // Two levels of lookup, by monster and then by the name of the hit. ToDictionary throws if
        // one monster has two kinds of the same name; lasting harm is left out.
        var hits = MonsterDatabase.Instance.objects.Values.ToDictionary(static row => row.DataId, static row => StrikeTrial.OfMonster(row, GameDifficulty.DifficultyHard, 1).Where(static kind => kind.Name != HitLog.Lasting).ToDictionary(static kind => kind.Name));

        // Big foot stubs its toe on whom it has frozen; of the elite shardwing's splinters half meet at once.
        hits[129].Remove("kick");
        hits[129].Remove("land");
        hits[1016].Remove("523 splinter");
        // A kind is at fault if some of it stands still, if it fails at times, or if the common
        // monster does more with the same name. For 1016 that is 16: 12 against the elite's 10 is
        // a fault. Without a counterpart the comparison is with null, which is false.
        var faults = hits.SelectMany(monster => monster.Value.Values.Where(kind => kind.Stuck > 0 || kind.FailsAtTimes || (kind.Count > 0 && hits.GetValueOrDefault(monster.Key - 1000)?.GetValueOrDefault(kind.Name)?.Most > kind.Most))
            .Select(kind => $"{monster.Key} {kind.Name}: {kind.Most}, {kind.Stuck} stand still"));
        Assert.Empty(faults);
    }

    /// <summary>Who seems dead and comes back as another pays as well.</summary>
    [Fact]
    public void EveryEliteLeavesSomething()
    {
        var stingy = new List<int>();
        using var battle = new TestBattle(true);
        var hero = battle.AddHero(new LSVector2(2, -4), 0);
        hero.invincible.SetValue("test", true);

        // Coins act at a touch: whoever falls at his feet leaves them in his purse.
        var taken = 0;
        // What he picks up is gone from the units before they are counted, so it is counted here.
        hero.onPickUp += _ => taken++;
        foreach (var row in MonsterDatabase.Instance.objects.Values.Where(static row => row.DataId > 1000))
        {
            Create(battle, row);
            for (var second = 0; second < 60 && battle.Room.monsters.Count > 0; second++)
            {
                // The list is copied because a hit may take a monster out of the room. An eighth
                // of the maximum works whatever the hit points are, and whoever appears in the
                // place of a fallen one is hit as well.
                battle.Room.monsters.ToList().ForEach(monster => TestBattle.Hit(monster, hero, new DamageData { value = monster.Attr.ClampMaxHp / 8 }));
                battle.Step(30);
            }

            // Who fell in the last frame has still to drop it.
            battle.Step(15);
            // An array, so that destroying these units below does not disturb the collection being
            // walked through.
            var left = DungeonUnitManager.Units.Values.OfType<AssetUnit>().ToArray();
            if (left.Length + taken == 0)
            {
                stingy.Add(row.DataId);
            }

            // The counter and what lies about are cleared, or the next elite would be credited
            // with this one's leavings.
            taken = 0;
            Array.ForEach(left, DungeonUnitManager.Destroy);
            Rest(battle);
        }

        Assert.Empty(stingy);
    }

    /// <summary>Frost ends a state like this, whatever the ruler is about.</summary>
    [Fact]
    public void WhateverEndsAStateTheRulerIsThereAndCanBeHit()
    {
        var gone = new List<string>();
        ForEachStateOfARuler((battle, ruler, name) =>
        {
            // Going to idle stands for whatever cuts a state short. Two steps later the ruler must
            // have undone what the state did to it.
            ruler.FSM.ChangeToIdle();
            battle.Step(2);
            var isInWall = !battle.Room.IsWalkable(ruler.Position, GroundMaterialDatabase.Instance.GroundMask);
            // A ruler that died in the meantime is not judged. For a living one, a single one of
            // these conditions is enough to be reported.
            if (ruler.IsAlive && (ruler.Hidden || isInWall || !(ruler.PlatformCollider?.Body.Enabled ?? true) || ruler.invincible.IsTrue))
            {
                gone.Add($"{name}: hidden {ruler.Hidden}, in a wall {isInWall}, no body {!ruler.PlatformCollider.Body.Enabled}, invincible {ruler.invincible.IsTrue}");
            }
        });
        Assert.True(gone.Count == 0, string.Join('\n', gone));
    }

    [Theory]
    [InlineData(Blow.None)]
    [InlineData(Blow.Frost)]
    [InlineData(Blow.Stun)]
    public void WhoeverKillsARulerHasTheRoomToHimself(Blow before)
    {
        var left = new List<string>();
        ForEachStateOfARuler((battle, ruler, name) =>
        {
            // The blow falls in the middle of the state, before the ruler is killed, so that dying
            // is also tried out of frost and stun.
            Strike(battle, ruler, before);

            // The first potter has a second life, and takes it only between two attacks.
            for (var life = 0; life < 4 && battle.Room.monsters.Count > 0; life++)
            {
                // The same ruler is brought to zero each time, with ten seconds for its death or
                // its next life, four times at the most.
                ruler.Attr.SetHp(0, true);
                battle.Step(300);
            }

            // The whole room is looked at, so minions that outlive their ruler are a failure too.
            if (battle.Room.monsters.Count > 0)
            {
                left.Add($"{name}: {string.Join(' ', battle.Room.monsters.Select(monster => $"{monster.DataID}/{monster.FSM.CurrentState?.Name}"))}");
            }
        });
        Assert.True(left.Count == 0, string.Join('\n', left));
    }

    /// <summary>From the first roar to the empty room, against a hero who walks about and hits now and then.</summary>
    [Fact]
    public void EveryFightWithARulerComesToItsEnd()
    {
        var endless = new List<string>();
        foreach (var id in Rulers())
        {
            for (uint seed = 1; seed <= Fights; seed++)
            {
                // A new battle for each fight, so that nothing is carried over from one seed to
                // the next.
                using var battle = new TestBattle(true);
                // The hero's places are drawn from this generator as well, so the seed in a
                // failure's message is enough to repeat its fight.
                LSRandom.instance = LSRandom.New(seed);
                // Seed 1 is normal, 2 hard, 3 easy, and 4 begins again with normal.
                GameManager.Instance.CurrGameDifficulty = difficulties[seed % 3];
                var hero = battle.AddHero(new LSVector2(2, -4), 0);
                hero.invincible.SetValue("test", true);
                // A ratio of 1 leaves the hit points as they are, unlike the hundredfold that
                // Create gives by default.
                var ruler = Create(battle, MonsterDatabase.Instance.Get(id), 1);
                // Declared outside the loop because its last value tells afterwards whether time
                // ran out.
                var second = 0;
                for (; second < 180 && battle.Room.monsters.Count > 0; second++)
                {
                    if (second % 3 == 0)
                    {
                        hero.Position = new LSVector2(LSRandom.Range(-6, 6), LSRandom.Range(-6, 6));
                    }

                    // Whoever is there is hit, so that minions fall too.
                    foreach (var monster in battle.Room.monsters.ToArray())
                    {
                        // A ruler loses a fortieth of its maximum each second, so about 40 full
                        // hits would do. The limit of 180 leaves time for phases in which it
                        // cannot be hurt.
                        TestBattle.Hit(monster, hero, new DamageData { value = monster == ruler ? monster.Attr.ClampMaxHp / 40 : 30 });
                    }

                    battle.Step(30);
                }

                // A fight that has used up its three minutes counts as endless.
                if (second == 180)
                {
                    endless.Add($"{ruler.DataID} seed {seed}: {string.Join(' ', battle.Room.monsters.Select(monster => $"{monster.DataID}/{monster.Attr.Hp}/{monster.FSM.CurrentState?.Name}"))}");
                }
            }
        }

        Assert.True(endless.Count == 0, string.Join('\n', endless));
    }

    /// <summary>What a ruler suffers before the last blow. Frost reaches those too who are immune to it.</summary>
    private static void Strike(TestBattle battle, Monster ruler, Blow blow)
    {
        if (blow == Blow.Frost)
        {
            ruler.AttachBuff(frozen, new BuffExtraEnhance { ignoreFreezeCard = true }, default);
            // If the frost did not take, the test would quietly become the one without a blow, so
            // it fails here instead.
            Assert.True(ruler.InFreeze);
            battle.Step(10);
        }
        else if (blow == Blow.Stun)
        {
            // Needs a hero in the battle, which ForEachStateOfARuler has added.
            var hero = GameManager.Instance.allPlayers[0];
            var info = AttackInfo.Default(TransmitDamageData.Default(hero, new DamageData()));
            info.damage = new DamageData { forceType = AttackForceType.Hurt }.CreateEntity(hero, hero);
            // The hurt is forced and given straight to the machine, so it does not depend on a hit
            // getting through.
            info.forceDoHurt = true;
            ruler.FSM.DoHurt(info);
            battle.Step(3);
        }
    }

    /// <summary>
    /// Answers ids and not rows: the battle opened here ends with the method, and callers look the
    /// rows up again in their own. The spread fills the array before that happens.
    /// </summary>
    private static int[] Rulers()
    {
        using var content = new TestBattle(true);
        return [.. MonsterDatabase.Instance.objects.Values.Where(static row => row.monsterType is ActorType.Boss or ActorType.Raid).Select(static row => row.DataId)];
    }

    /// <summary>
    /// The callback gets the battle, a ruler that entered the named state some steps ago, and a
    /// label for messages. It may kill the ruler, as a new one is made for each call.
    /// </summary>
    private static void ForEachStateOfARuler(System.Action<TestBattle, Monster, string> end)
    {
        foreach (var id in Rulers())
        {
            // Difficulties may share a machine. If easy and normal have the same one, its states
            // are gone through for easy only.
            var machines = new HashSet<int>();
            foreach (var difficulty in difficulties)
            {
                using var battle = new TestBattle(true);
                GameManager.Instance.CurrGameDifficulty = difficulty;
                var hero = battle.AddHero(new LSVector2(2, -4), 0);
                hero.invincible.SetValue("test", true);
                var row = MonsterDatabase.Instance.Get(id);
                var names = Create(battle, row).FSM.States.Select(static state => state.Name).ToArray();
                // The first ruler is made only to read its states; Rest removes it and answers
                // which machine it had.
                if (!machines.Add(Rest(battle).DataId))
                {
                    continue;
                }

                // Spawning and dying are left out, being the beginning and the end and not
                // something to interrupt.
                foreach (var name in names.Where(static name => name is not ("spawn" or "dead")))
                {
                    foreach (var moment in moments)
                    {
                        var ruler = Create(battle, row);
                        // Lets the ruler get through its spawning before it is forced into the
                        // state.
                        battle.Step(70);
                        ruler.FSM.ChangeStateTo(name, true);
                        battle.Step(moment);
                        end(battle, ruler, $"{row.identifyName} {difficulty} {name} after {moment}");
                        Rest(battle);
                    }
                }
            }
        }
    }

    /// <summary>
    /// Tries chapters 1 to 4 in order. A monster that has attributes only from chapter 3 on gives
    /// 3, and one without any gives 1.
    /// </summary>
    private static int FirstChapterOf(int monster) =>
        Enumerable.Range(1, 4).FirstOrDefault(chapter => MonsterAttrManager.Instance.GetItem(monster, chapter, 1) != null, 1);

    /// <summary>
    /// Makes whatever monster the row describes. The ratio multiplies its hit points and is set
    /// before the first step, in which they are worked out. The default of 100 keeps it alive
    /// through long trials.
    /// </summary>
    private static Monster Create(TestBattle battle, MonsterData row, int hpRatio = 100)
    {
        var ruler = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, row);
        ruler.HPRatio = hpRatio;
        battle.Step();
        return ruler;
    }

    /// <summary>The room is empty again; answers the machine of whoever ruled it.</summary>
    private static MonsterStateMachineData Rest(TestBattle battle)
    {
        // Read before the monsters go. In an empty room this is null, so a caller that uses the
        // answer must have a monster there.
        var machine = battle.Room.monsters.FirstOrDefault()?.FSM.Data;
        // Goes through a copy, since destroying monsters changes the room's list.
        foreach (var monster in battle.Room.monsters.ToArray())
        {
            DungeonUnitManager.Destroy(monster);
        }

        battle.Step(2);
        return machine;
    }
}
