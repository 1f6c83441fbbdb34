/*
 * Runs bosses from the monster database in battles that each test creates and disposes itself.
 * Some tests play whole fights and look at what holds throughout, such as repeatability or how
 * long a chase lasts. Others force one named state and check what is left when it ends. Time is
 * counted in frames, 30 to the second, and bosses get some frames to appear before a state is
 * forced on them.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.Bosses;

/// <summary>The kings as the game has them, against a hero who only fires.</summary>
[Collection(BattleCollection.Name)]
public sealed class KingsTests
{
    private const int seconds = 30;

    /// <summary>Nobody has summoned the runestone king's cubes, but they are his.</summary>
    private const int runestone = 122;

    private const int runestoneKing = 121;

    [Theory]
    [InlineData(121)]
    [InlineData(123)]
    [InlineData(125)]
    [InlineData(126)]
    [InlineData(128)]
    [InlineData(129)]
    [InlineData(211)]
    [InlineData(212)]
    [InlineData(213)]
    [InlineData(214)]
    [InlineData(222)]
    [InlineData(251)]
    [InlineData(255)]
    public void TheSameSeedGivesTheSameFightAndNothingOfHimOutlivesHim(int id)
    {
        // Fight sets the same seed each time and returns its course as text, so a difference in
        // state, place or number of monsters in any sampled second shows up here. It also makes
        // its own checks on what is left after the death.
        Assert.Equal(Fight(id), Fight(id));
    }

    /// <summary>All of these are slower than a hero: whoever ran in a circle would otherwise have nothing to fear.</summary>
    [Theory]
    [InlineData(121)]
    [InlineData(123)]
    [InlineData(129)]
    [InlineData(211)]
    [InlineData(212)]
    [InlineData(214)]
    [InlineData(222)]
    [InlineData(255)]
    [InlineData(341)]
    public void AKingDoesNotOnlyRunAfterWhoRunsInACircle(int id)
    {
        const int radius = 3;
        // 360 frames, so 12 s of unbroken chase are allowed within a fight of 60 s.
        const int longest = 12 * 30;
        using var battle = new TestBattle(true);
        LSRandom.instance = LSRandom.New(7);
        var hero = battle.AddHero(new LSVector2(radius, 0), 0);
        var king = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(id));
        king.HPRatio = 100;
        var chased = 0;
        for (var frame = 0; frame < 60 * 30; frame++)
        {
            // The hero is put on his circle by hand and not by walking, so nothing the king does
            // can throw him off it.
            hero.Position = MethodExtension.RotateDirection(new LSVector2(radius, 0), frame * 3);
            // Both are healed before each step, since neither may die in a fight that has to last
            // the full minute.
            hero.Attr.SetHp(hero.Attr.ClampMaxHp, true);
            king.Attr.SetHp(king.Attr.ClampMaxHp, false);
            battle.Step();
            // Any other state sets the count back to 0, so it is the longest single chase that
            // counts and not their sum. The 361st frame in a row would fail.
            chased = king.FSM.CurrentState is MonsterChaseTargetState ? chased + 1 : 0;
            Assert.InRange(chased, 0, longest);
        }
    }

    /// <summary>Frost or a stun ends a state before its time.</summary>
    [Theory]
    [InlineData(70)]
    [InlineData(150)]
    public void TheRunestoneKingsCubesGoWithTheStateThatMadeThem(int framesToEnd)
    {
        using var battle = new TestBattle(true);
        battle.AddHero(new LSVector2(2, -4), 0).invincible.SetValue("test", true);
        var king = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(runestoneKing));
        king.HPRatio = 100;
        battle.Step(90);
        king.FSM.ChangeStateTo("split", true);
        battle.Step(framesToEnd);
        // The cubes must be there first, or their absence at the end would prove nothing.
        Assert.Contains(battle.Room.monsters, static monster => monster.DataID == runestone);
        // Leaves the state from outside, as the summary describes, at 70 or 150 frames into it.
        // The cubes then have 5 s to go.
        king.FSM.ChangeToIdle();
        battle.Step(150);
        Assert.DoesNotContain(battle.Room.monsters, static monster => monster.DataID == runestone);
    }

    /// <summary>Her landing is left out when her prey vanishes while she is in the air.</summary>
    [Fact]
    public void NobodyWalksThroughTheKestruneAfterHerLeap()
    {
        using var battle = new TestBattle(true);
        battle.AddHero(new LSVector2(4, 0), 0).invincible.SetValue("test", true);
        // Ten leaps in one battle, each by a fresh boss, so that chance gets more than one try.
        for (var fight = 0; fight < 10; fight++)
        {
            var kestrune = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(255));
            kestrune.HPRatio = 100;
            battle.Step(45);
            kestrune.FSM.ChangeStateTo("leap", true);
            battle.Step(20);
            // In the air her collider is off. This proves that the leap has got that far before
            // her target is taken away.
            Assert.False(kestrune.PlatformCollider.Body.Enabled);
            while (kestrune.FSM.CurrentState.Name == "leap")
            {
                // Cleared before each step and not just once, so that a target she finds again
                // doesn't last into the next frame.
                kestrune.AimTarget = null;
                battle.Step();
            }

            Assert.True(kestrune.PlatformCollider.Body.Enabled, kestrune.FSM.CurrentState.Name);
            // The old one has to be gone before the next appears at the same place, hence the two
            // steps after it.
            DungeonUnitManager.Destroy(kestrune);
            battle.Step(2);
        }
    }

    /// <summary>Three times under its cold sole freeze a hero; then the foot hurts itself on him and not him.</summary>
    [Fact]
    public void BigFootStubsItsToeOnWhomItHasFrozen()
    {
        using var battle = new TestBattle(true);
        var hero = battle.AddHero(new LSVector2(0, -1), 0);
        var foot = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(129));
        foot.HPRatio = 100;
        var (stubbed, lost) = (0, 0);
        for (var frame = 0; frame < 60 * 30; frame++)
        {
            // Taken before the step, because a stub is recognised by what that one step changes.
            var (wasFrozen, life, own) = (hero.InFreeze, hero.Attr.Hp, foot.Attr.Hp);
            // The hero is kept just under the foot so that its stamps find him. Once it is dead he
            // stays where he is.
            hero.Position = foot.IsAlive ? foot.Position + new LSVector2(0, -0.2f) : hero.Position;
            battle.Step();
            // A stub needs all three: he was frozen before the step, the foot lost life in it, and
            // it is now in its hurt state. His own shots alone also cost it life, so the loss is
            // not enough.
            if (wasFrozen && foot.Attr.Hp < own && foot.FSM.CurrentState.Name == "hurt")
            {
                stubbed++;
                lost += life - hero.Attr.Hp;
            }

            // Healed after the loss is counted, so he survives the ordinary stamps and starts the
            // next frame with full life.
            hero.Attr.SetHp(hero.Attr.ClampMaxHp, true);
        }

        // A sum of 0 would also come from a fight without a stub, so at least one is required.
        Assert.True(stubbed > 0);
        Assert.Equal(0, lost);
    }

    /// <summary>One that begins inside a wall neither dies nor comes back.</summary>
    [Fact]
    public void TheVatMatronReturnsThoughHerSlimesAreStuck()
    {
        using var battle = new TestBattle(true);
        battle.AddHero(new LSVector2(2, -4), 0).invincible.SetValue("test", true);
        var matron = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(341));
        matron.HPRatio = 100;
        battle.Step(90);
        matron.FSM.ChangeStateTo("melt", true);
        var away = 0;
        for (var frame = 0; frame < 20 * 30; frame++)
        {
            foreach (var slime in matron.Minions)
            {
                // Put back each frame and made invincible, so the slimes can neither reach her nor
                // be killed, and her return can't depend on them.
                slime.Position = new LSVector2(7, 7);
                slime.invincible.SetValue("test", true);
            }

            battle.Step();
            away += matron.Hidden ? 1 : 0;
        }

        // Of 600 frames she must be hidden for 300 to 540. The lower bound shows that she does
        // wait, the upper one that she is back for at least 2 s.
        Assert.InRange(away, 10 * 30, 18 * 30);
    }

    /// <summary>The last ones fall while it is resting.</summary>
    [Fact]
    public void AllRingsOfTheFirstLanternsIceHurt()
    {
        using var battle = new TestBattle(true);
        var hero = battle.AddHero(new LSVector2(2, -4), 0);
        hero.endure.SetValue("test", true);
        var lantern = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(342));
        lantern.HPRatio = 100;
        var taken = new List<int>();
        // Notes the damage of each hit as it arrives, so the refilling of his life below doesn't
        // disturb the count.
        hero.onReceiveDamageBeforeCalculate += info => taken.Add(info.damage.value);
        battle.Step(90);
        lantern.FSM.ChangeStateTo("rings", true);
        battle.Step(2);
        for (var frame = 0; frame < 110; frame++)
        {
            if (DungeonUnitManager.Units.Values.OfType<DUDropPillar>().FirstOrDefault(static ice => ice.State == DUDropPillar.StateType.Fly) is { } ice)
            {
                // He is moved to where a falling piece will land, so a ring that does harm can't
                // miss him.
                hero.Position = ice.TargetPoint;
            }

            hero.Attr.SetHp(hero.Attr.ClampMaxHp, false);
            battle.Step();
            if (lantern.FSM.CurrentState.Name != "rings")
            {
                // Holds the lantern at rest once the rings are over. An attack of another kind
                // would add hits to the count, while ice that is still falling must go on.
                lantern.FSM.ChangeToIdle();
            }
        }

        Assert.Equal(4, taken.Count);
        // Four hits of equal value: those that land during the rest may not be weaker than the
        // first.
        Assert.All(taken, value => Assert.Equal(taken[0], value));
    }

    /// <summary>
    /// Plays 30 s with a fixed seed, writes one line for each second, then kills the king and
    /// checks after 5 s more that his summons and lasting shots are gone.
    /// </summary>
    private static string Fight(int id)
    {
        using var battle = new TestBattle(true);
        // Set before hero and king are created, so that whatever they draw from the start is the
        // same in both runs.
        LSRandom.instance = LSRandom.New(7);
        battle.AddHero(new LSVector2(2, -4), 0).invincible.SetValue("test", true);
        var king = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(id));
        king.HPRatio = 100;
        var story = "";
        for (var second = 0; second < seconds; second++)
        {
            battle.Step(30);
            story += $"{king.FSM.CurrentState.Name} {king.Position} {battle.Room.monsters.Count}\n";
        }

        king.Attr.SetHp(0, true);
        battle.Step(150);
        Assert.DoesNotContain(battle.Room.monsters, static monster => monster.MinionType == MinionType.Summon || monster.DataID == runestone);
        // Shots with a lifetime above zero may still be flying; those at zero or below have none
        // to run out, so they must have gone with him.
        Assert.DoesNotContain(DungeonUnitManager.FindUnitsByType<Projectile>(battle.Room), shot => shot.Owner == king && shot.Data.lifeTime <= FP.Zero);
        return story;
    }
}
