/*
 * Gives a standing monster one extension at a time and checks what it adds: shields, effects set
 * off by hits or lost life, a trail of shots, and harm by touch. Add builds the monster around a
 * single state, called subject, and steps twice so that the extension is running. Hit sends 10
 * damage from the player straight into a victim, with a direction that the shields judge by. A
 * monster starts with 100 hit points, so one hit that gets through leaves 90.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>What monsters can do whatever state they are in.</summary>
public sealed class ExtensionTests : BattleTest
{
    private readonly Player player;

    public ExtensionTests() => player = Battle.AddPlayer(new LSVector2(-5, 0));

    /// <summary>The monster faces right; a hit travels the given way.</summary>
    [Theory]
    [InlineData("front", -1, 0, true)]
    [InlineData("front", 1, 0, false)]
    [InlineData("front", -1, 1, true)]
    [InlineData("back", 1, 0, true)]
    [InlineData("left", 0, -1, true)]
    [InlineData("left", 0, 1, false)]
    [InlineData("right", 0, 1, true)]
    [InlineData("front", 0, 0, false)]
    public void AShieldTurnsAwayWhatComesFromItsSide(string side, int x, int y, bool blocked)
    {
        // The direction is the way the hit travels, so it comes from the opposite side. Facing
        // right, a monster has its left side up: a hit going (0, -1) comes from above and meets
        // the left shield. A hit without direction comes from no side and gets through.
        var shield = new FSMExtBlockData { front = side == "front", back = side == "back", left = side == "left", right = side == "right" };
        var monster = Add(shield);
        monster.FaceToDirection(LSVector2.right);
        Hit(monster, new LSVector2(x, y));
        Assert.Equal(blocked ? 100 : 90, monster.Attr.Hp);
    }

    [Fact]
    public void AShieldIsOpenWhileAStateSaysSo()
    {
        // The state lasts exactly 1 s and opens the front for that time. The first hit falls
        // inside it, the second after 45 frames, when the shield must be closed again.
        var strike = new MonsterThinkStateData { actionData = "11/idle", delayMin = 1, delayMax = 1, extension = [new SEDisableFSMExtBlockData { front = true }] };
        var monster = Add(new FSMExtBlockData { front = true }, strike);
        monster.Begin();
        Battle.Step();
        monster.FaceToDirection(LSVector2.right);
        Hit(monster, LSVector2.left);
        Assert.Equal(90, monster.Attr.Hp);
        Battle.Step(45);
        // Turned again because the monster may have moved round meanwhile, and a hit from behind
        // would pass a front shield.
        monster.FaceToDirection(LSVector2.right);
        Hit(monster, LSVector2.left);
        Assert.Equal(90, monster.Attr.Hp);
    }

    [Fact]
    public void EveryThirdHitSetsSomethingOff()
    {
        var monster = Add(new FSMExtAffixData { cond = new FSMExtAffixOnHurtData(), effects = [new FSMExtAffixEffectChangeStateData { stateName = "subject" }] });
        for (var hit = 1; hit <= 3; hit++)
        {
            // Checked before each hit, so neither the first nor the second may set off the change;
            // only the third does.
            Assert.NotEqual("subject", monster.StateName);
            Hit(monster, LSVector2.left);
            Battle.Step();
        }

        Assert.Equal("subject", monster.StateName);
    }

    [Fact]
    public void AVolleySplitsAMonsterOnce()
    {
        Battle.AddMonster(new LSVector2(4, 0), new MonsterData());
        var split = new FSMExtAffixEffectSplitData { splitMonster = TestBattle.StandingMachine };
        var monster = Add(new FSMExtAffixData { cond = new FSMExtAffixOnHurtData(), effects = [split] });
        var before = Battle.Room.monsters.Count;
        // All eight arrive without a step between them. Counted by threes they would set off the
        // split at the third and the sixth hit, but it may happen once only.
        for (var shot = 0; shot < 8; shot++)
        {
            Hit(monster, LSVector2.left);
        }

        Battle.Step(2);
        // The monster itself goes and split.num take its place: with 2 before and a num of 3, 4
        // would be left.
        Assert.Equal(before - 1 + split.num, Battle.Room.monsters.Count);
    }

    /// <summary>40 of 100 hit points within two seconds.</summary>
    [Theory]
    [InlineData(57, true)]
    [InlineData(61, false)]
    public void DamageCountsForAWhile(int framesBetween, bool enough)
    {
        // Two losses of 20 make exactly 0.4 of 100. The span is 60 frames, so after 57 the first
        // still counts, while after 61 only the second 20 is left and that is too little.
        var condition = new FSMExtAffixOnReceiveDamageData { datas = [new() { playerNum = 1, hpReduceRatio = 0.4f, duration = 2 }] };
        var monster = Add(new FSMExtAffixData { cond = condition, effects = [new FSMExtAffixEffectSetVariableData { name = "angry", value = 1 }] });
        monster.Attr.SetHp(80, true);
        Battle.Step(framesBetween);
        monster.Attr.SetHp(60, true);
        Assert.Equal(enough ? 1 : 0, monster.FSM.GetValue("angry"));
    }

    [Fact]
    public void ATrailKeepsOneShotNearItsMonster()
    {
        TestWeapons.PutBullet(Battle, 1301);
        // Without movement the shot stays where it was laid, and with a lifetime of 1 s it is gone
        // after about 30 frames.
        ProjectileDatabase.Instance.Get(1301).moveTypes = [];
        ProjectileDatabase.Instance.Get(1301).lifeTime = 1;
        var monster = Add(new FSMExtPlasmaData { plasma = 1301, plasmaDistance = 1 });
        Battle.Step(2);
        Assert.Single(Trail());
        // 1.1 is just over the distance of 1, so a second shot is laid while the first still
        // lives.
        monster.Position += new LSVector2(1.1f, 0);
        Battle.Step(2);
        Assert.Equal(2, Trail().Length);
        // Both shots have outlived their second by now. The one that is found was laid anew,
        // although the monster stood still.
        Battle.Step(40);
        Assert.Single(Trail());

        Projectile[] Trail() => DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Where(shot => shot.Owner == monster && !shot.MarkDestroy).ToArray();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatHurtsAtATouchMayWaitUntilItHasAppeared(bool waits)
    {
        var monster = Add(new FSMExtSendDamageData { waitsForSpawn = waits, collider = new CircleCollider2DData { radius = 1 } });
        monster.IsInSpawnState = true;
        // Moved onto the monster only now. During the steps in Add the player stood 5 away,
        // outside the radius of 1, so no touch came too early.
        player.Position = monster.Position;
        Battle.Step(5);
        Assert.Equal(waits, player.Attr.Hp == 100);
        monster.IsInSpawnState = false;
        Battle.Step(5);
        Assert.True(player.Attr.Hp < 100);
    }

    private TestMonster Add(StateMachineExtensionData extension, MonsterStateData subject = null)
    {
        // With a delay of 9 s the default state outlasts these tests, so the monster doesn't
        // change state by itself while an extension is being watched.
        subject ??= new MonsterThinkStateData { actionData = "11/idle", delayMin = 9, delayMax = 9 };
        var monster = TestMonster.Add(Battle, LSVector2.zero, subject, states => states.extension = [extension]);
        Battle.Step(2);
        return monster;
    }

    private void Hit(Actor victim, LSVector2 way)
    {
        var damage = new DamageData { value = 10 };
        var info = AttackInfo.Default(TransmitDamageData.Default(player, damage));
        info.damage = damage.CreateEntity(player, player);
        info.direction = way;
        victim.ReceiveDamage(info);
    }
}
