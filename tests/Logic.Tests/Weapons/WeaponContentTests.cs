/*
 * Tries the authored weapons, skills, companions and puddles by their ids. A few tests read the
 * records alone; the others put a hero into a battle, give him a weapon, set his input and step
 * on, 30 frames to the second, before they count hits, strokes or lost hit points. Hits are
 * gathered through events of the player, so the handlers are attached before the input is set.
 * Helpers place walls whose near face is known, and the positions expected afterwards are measured
 * against that face.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

/// <summary>The weapons as they are authored.</summary>
public sealed class WeaponContentTests() : BattleTest(content: true)
{
    /// <summary>What strengthens ranged weapons strengthens the mortar too.</summary>
    [Fact]
    public void WhateverShootsIsARangedWeapon() =>
        Assert.All(AssetDatabase.Instance.objects.Values.Select(static asset => asset.data).OfType<WeaponData>(), static weapon => Assert.Equal(weapon.normalAttack is NormalAttackShootData, weapon.IsRangeWeapon));

    /// <summary>Also what was drawn for one copy alone, and what a relic lends.</summary>
    [Fact]
    public void WhatAWeaponShowsIsLoadedAhead()
    {
        var weapons = AssetDatabase.Instance.objects.Values.Select(static asset => asset.data).OfType<WeaponData>().ToList();
        foreach (var (weapon, skill) in weapons.SelectMany(static weapon => weapon.fixedWeaponSkill.Select(skill => (weapon, skill))))
        {
            // The skill is set on a clone, so the shared record keeps what it had for the tests
            // and weapons after it.
            var copy = (WeaponData)weapon.Clone();
            copy.weaponSkill = WeaponSkillDatabase.Instance.Get(skill);
            // The first set is the one that must contain the second: the paths collected for the
            // weapon have to include those of the skill drawn for it.
            Assert.Subset(PathsOf(copy), PathsOf(copy.weaponSkill));
        }

        const int changeOfMind = 307;
        Assert.Subset(PathsOf(VoidArtifactDatabase.Instance.Get(changeOfMind)), PathsOf(AssetDatabase.Instance.Get(162).data));

        static HashSet<string> PathsOf(object record)
        {
            // A fresh collector for every record, or paths gathered earlier would hide one that is
            // missing.
            var all = new PreLoadAssetData();
            all.PreLoad(record);
            return [.. all.OriginPath.Keys];
        }
    }

    [Theory]
    [InlineData(101, 0.7f, 0, 5)]
    [InlineData(101, -0.7f, 0, 5)]
    [InlineData(101, 0, 0.7f, 5)]
    [InlineData(101, 0, -4, 5)]
    [InlineData(111, 0.7f, 0, 5)]
    [InlineData(111, -1.2f, -1.2f, 5)]
    [InlineData(121, 1.4f, 0, 5)]
    [InlineData(121, 0, -1.4f, 5)]
    [InlineData(131, 0, 0.9f, 5)]
    [InlineData(131, -0.9f, 0, 5)]
    [InlineData(141, 2.8f, 0, 5)]
    [InlineData(141, 0, -2.8f, 5)]
    [InlineData(161, 4, 3, 5)]
    [InlineData(161, -1, 0, 5)]
    [InlineData(171, -3, 2, 5)]
    [InlineData(171, 0, 0.7f, 5)]
    [InlineData(181, 0.7f, 0, 5)]
    [InlineData(191, 0, -4, 5)]
    [InlineData(201, -1.8f, 0, 5)]
    public void AMonsterInReachLosesItsHitPointsInGoodTime(int weapon, float x, float y, int seconds)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        TestWeapons.Take(player, weapon);
        var dummy = Battle.AddDummy(new LSVector2(x, y));
        player.inputData.holdFire1 = true;
        // Five seconds make 150 frames at most; the loop ends sooner once the monster is dead. No
        // aim is set, so the weapon has to find it on whichever side it stands.
        for (var frame = 0; frame < seconds * 30 && dummy.Attr.Hp > 0; frame++)
        {
            Battle.Step();
        }

        Assert.True(dummy.Attr.Hp <= 0, $"{dummy.Attr.Hp} hit points are left");
    }

    /// <summary>Cards that speak of the weapon's hits mean the first one too.</summary>
    [Theory]
    [InlineData(111)]
    [InlineData(131)]
    [InlineData(751)]
    public void EveryHitOfAWeaponCountsAsOne(int weapon)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        TestWeapons.Take(player, weapon);
        Battle.AddDummy(new LSVector2(0.9f, 0), 100000);
        var hits = new List<DamageFromType>();
        player.onBeforeAttackToMonster += (_, info) => hits.Add(info.damage.FromType);
        player.inputData.holdFire1 = true;
        Battle.Step(60);
        // Asked first, since Assert.All is content with an empty list.
        Assert.NotEmpty(hits);
        Assert.All(hits, static from => Assert.Equal(DamageFromType.WeaponNormal, from));
    }

    /// <summary>What one stroke was promised, all that comes of it has: bites, shots, and whoever strikes for the hero.</summary>
    [Theory]
    [InlineData(131, 0)]
    [InlineData(101, 0)]
    [InlineData(101, 3)]
    [InlineData(111, 1)]
    [InlineData(141, 15)]
    [InlineData(161, 702)]
    public void AStrokeThatIsRightIsCriticalToItsEnd(int weapon, int skill)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        TestWeapons.Take(player, weapon, skill);
        Battle.AddDummy(new LSVector2(1, 0), 99999);
        player.AddUpgradeCard(3391, true, default);
        // With this rate the card is expected to work on every stroke, so that a single plain hit
        // is enough to fail the test.
        player.Attr.TalentSkillRate = 1;
        var (critical, plain) = (0, 0);
        player.onBeforeAttackToMonster += (_, info) =>
        {
            // Hits that are no entity attack, or whose source is Default, are not counted as part
            // of the stroke.
            if (info.entityAttack && info.damage.FromType != DamageFromType.Default)
            {
                (critical, plain) = info.damage.IsCritical ? (critical + 1, plain) : (critical, plain + 1);
            }
        };
        (player.inputData.holdFire1, player.inputData.fire2Down) = (skill == 0, skill > 0);
        // Without a skill the normal attack is held, with one the special attack is pressed. After
        // 10 frames the input is released, and 90 more let shots and helpers that came of the
        // stroke arrive.
        Battle.Step(10);
        player.inputData.ResetAll();
        Battle.Step(90);
        // At least one critical hit is demanded, or a stroke that hit nobody would pass.
        Assert.True(critical > 0 && plain == 0, $"{critical} hits are critical, {plain} are not");
    }

    /// <summary>They cut on their way out and on their way back.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(2.5f)]
    public void PlatesComeBackFromAWallAsFromTheOpen(float distance)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        TestWeapons.Take(player, 781, 0);
        Battle.AddDummy(new LSVector2(1.5f, 0), 99999);
        var hits = 0;
        player.onBeforeAttackToMonster += (_, _) => hits++;
        // This count is dropped. Both rounds that are compared thus begin with a weapon that has
        // already been used and put to rest.
        Hits();
        var open = Hits();
        // Half of its width is added to the distance, so the near face lies at 4 or 2.5, in both
        // cases behind the dummy at 1.5.
        TestBattle.AddWall(Battle.Room, new LSVector2(distance + 0.5f, 0), new LSVector2(1, 8));
        Assert.True(open > 0);
        Assert.Equal(open, Hits());

        int Hits()
        {
            hits = 0;
            player.inputData.holdFire1 = true;
            // The hero throws for 160 frames and then rests for 60, so that plates still on their
            // way are counted in their own round and not in the next.
            Battle.Step(160);
            player.inputData.ResetAll();
            Battle.Step(60);
            return hits;
        }
    }

    /// <summary>A hivebox sets props up where its foe stands, and only its own spark breaks them.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void WhoStandsInAPropShootsOutOfIt(int ahead, bool hits)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var monster = Battle.AddDummy(new LSVector2(2, 0));
        player.PutOn((AssetData)AssetDatabase.Instance.Get(101).Clone(), false);
        // The prop belongs to the monster's side. At 0 it stands on the hero, whose shots must get
        // out; at 1 it is between him and the monster at 2 and has to stop them.
        DynamicUnitDatabase.Instance.Get(706).CreateDynamicUnit(new LSVector2(ahead, 0), player.Scene, monster.AttackGroupMask, monster.GetTransmitDamage(true, false));
        Battle.Step();
        player.inputData.holdFire1 = true;
        Battle.Step(60);
        Assert.Equal(hits, monster.Attr.Hp < monster.Attr.MaxHp);
    }

    /// <summary>Of the chip Banked Fire, the special attack Mud Bath and the mud pot.</summary>
    [Theory]
    [InlineData(41)]
    [InlineData(706)]
    [InlineData(707)]
    public void PuddlesLieBeforeWallsNotInThem(int puddle)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        AddWallBeside();
        var damage = player.GetTransmitDamage(false, false);
        // Eight puddles are thrown in a ring around the hero, so some of them head for the wall,
        // whose near face is at x = 0.5.
        var ring = new FireModeCircle2Data { number = 8 }.CreateEntity().Shoot(puddle, player.BodyPosition, player.BodyPosition + LSVector2.right, damage);
        Battle.Step(30);
        Assert.All(ring, static shot => Assert.False(shot.MarkDestroy));
        Assert.All(ring, static shot => Assert.InRange(shot.Position.x.AsFloat(), -2, 0.5f));
        // Without this, puddles that all stayed at the hero's feet would pass as well; on the open
        // side they must still spread.
        Assert.Contains(ring, static shot => shot.Position.x < -0.8f);
    }

    /// <summary>Of the chip Lighthouse and a relic. They hover beside the hero, who stands right below the wall.</summary>
    [Theory]
    [InlineData(1007)]
    [InlineData(1101)]
    public void ALampShinesBeforeAWallNotInIt(int lamp)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var wall = AddWallAbove(player);
        CallCompanion(lamp, player);
        Laser[] beams = [];
        // Waits up to 90 frames for the first beams, since the lamp does not shine at once. The
        // array is kept, so the end points are read from these same beams one frame later.
        for (var i = 0; i < 90 && beams.Length == 0; i++)
        {
            Battle.Step();
            beams = [.. DungeonUnitManager.FindUnitsByType<Laser>(Battle.Room)];
        }

        Battle.Step();
        // One beam has to reach far down into the open, which shows that the lamp is not stuck in
        // the wall; none may end above the wall's lower edge.
        Assert.Contains(beams, static beam => beam.EndPoint.y < -5);
        Assert.All(beams, beam => Assert.True(beam.EndPoint.y < wall + 0.01f));
    }

    [Fact]
    public void ACompanionHitsAlsoWhenItsHeroStandsAtAWall()
    {
        const int glowmoth = 71;
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        AddWallAbove(player);
        var foe = Battle.AddDummy(new LSVector2(3, -1), 1000);
        CallCompanion(glowmoth, player);
        // Fire is not pressed and the hero is on manual attack, so whatever the foe loses in these
        // 5 s comes from the companion.
        Battle.Step(150);
        Assert.True(foe.Attr.Hp < 1000);
    }

    private FP AddWallAbove(Player player)
    {
        // The lower edge is 0.15 above the hero's body. The wall is 2 high and centred 1 above
        // that edge, and the edge is returned for comparison with the beams.
        var edge = player.BodyPosition.y + 0.15f;
        Battle.Room.AddColliderToScene(Battle.Room, new BoxCollider2DData { layer = PhysicsLayers.NameToLayer("Wall"), offset = new LSVector2(0, edge + 1), size = new LSVector2(12, 2) }, null);
        return edge;
    }

    private void CallCompanion(int id, Player player) =>
        DynamicUnitDatabase.Instance.Get(id).CreateDynamicUnit(player.Position, Battle.Room, player.AttackGroupMask, player.GetTransmitDamage(false, false));

    [Fact]
    public void MarblesHeldBesideAWallFlyBackFromIt()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        AddWallBeside();
        var hold = (SpecialAttackChargeProjectileData)WeaponSkillDatabase.Instance.Get(710).specialAttack;
        var damage = player.GetTransmitDamage(false, false);
        // Shoots with the skill's own fire mode and bullet but without charging, so that the
        // marbles start right beside the wall.
        var marbles = hold.fireMode.CreateEntity().Shoot(hold.bulletID, player.BodyPosition, player.BodyPosition + LSVector2.right, damage);
        Battle.Step(60);
        Assert.All(marbles, static marble => Assert.InRange(marble.Position.x.AsFloat(), -9, 0.5f));
    }

    private void AddWallBeside() =>
        Battle.Room.AddColliderToScene(Battle.Room, new BoxCollider2DData { layer = PhysicsLayers.NameToLayer("Wall"), offset = new LSVector2(1, 0), size = new LSVector2(1, 8) }, null);

    [Fact]
    public void APlateThatTurnsAtAWallDoesNotHangInTheAir()
    {
        const int plate = 727;
        var player = Battle.AddHero(new LSVector2(6.5f, 0), 0);
        var damage = player.GetTransmitDamage(false, false);
        var thrown = ProjectileDatabase.Instance.Get(plate).CreateProjectileByDir(player.BodyPosition, Battle.Room, damage, damage, player.AttackGroupMask, LSVector2.right);
        // One frame is given to the plate before positions are compared, so its start does not
        // count as hanging.
        Battle.Step();
        // The last position is taken over after each pass. A plate that neither moves nor ends
        // within a frame fails at once, also at the moment when it turns.
        for (var before = thrown.Position; !thrown.MarkDestroy; before = thrown.Position)
        {
            Battle.Step();
            Assert.True(thrown.MarkDestroy || thrown.Position != before);
        }
    }

    /// <summary>Each special attack with the weapon that has it, on an enemy in its reach.</summary>
    [Theory]
    [InlineData(101, 2, -1.2f, 60)]
    [InlineData(101, 3, -3, 70)]
    [InlineData(111, 1, -1.2f, 60)]
    [InlineData(121, 11, -4, 20)]
    [InlineData(131, 13, -4, 50)]
    [InlineData(131, 14, -4, 50)]
    [InlineData(141, 15, -1.4f, 20)]
    [InlineData(161, 17, -5, 40)]
    [InlineData(171, 19, -1.3f, 60)]
    [InlineData(181, 20, -1.2f, 60)]
    [InlineData(181, 21, -5, 70)]
    [InlineData(131, 25, -1.5f, 55)]
    [InlineData(111, 26, -2, 60)]
    [InlineData(101, 702, -2.5f, 60)]
    public void ASpecialAttackHurts(int weapon, int skill, float y, int left)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        // An aim of 90 points down the negative y axis, where the dummies of all the rows stand.
        player.inputData.aimDegree = 90;
        TestWeapons.Take(player, weapon, skill);
        var dummy = Battle.AddDummy(new LSVector2(0, y));
        player.inputData.fire2Down = true;
        Battle.Step(75);
        // The last number of a row is the most that may be left after 2.5 s: with 60, a dummy of
        // 100 must have lost at least 40. The lower bound leaves room for damage beyond death.
        Assert.InRange(dummy.Attr.Hp, -500, left);
        // A cooldown still running shows that the special attack was really used.
        Assert.False(player.Weapon.IsCDFinish);
    }

    /// <summary>Whoever takes up another one in the middle of a stroke leaves the stroke behind with the old one.</summary>
    [Theory]
    [InlineData(101, 2)]
    [InlineData(111, 26)]
    [InlineData(121, 11)]
    [InlineData(131, 25)]
    [InlineData(141, 15)]
    [InlineData(161, 702)]
    [InlineData(171, 19)]
    [InlineData(181, 4)]
    [InlineData(721, 708)]
    [InlineData(781, 718)]
    public void AnotherWeaponMayBeTakenAtAnyMoment(int weapon, int skill)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        Battle.AddDummy(new LSVector2(1, 0), 100000);
        // The stroke is cut off after 1 to 39 frames, one more each time. Odd moments interrupt
        // the special attack, even ones the normal attack.
        for (var moment = 1; moment < 40; moment++)
        {
            TestWeapons.Take(player, weapon, skill);
            player.inputData.holdFire1 = moment % 2 == 0;
            player.inputData.fire2Down = moment % 2 == 1;
            Battle.Step(moment);
            // Every third time the hero takes 101, otherwise 111, so both follow an unfinished
            // stroke.
            TestWeapons.Take(player, moment % 3 == 0 ? 101 : 111);
            player.inputData.holdFire1 = false;
            // Fire has been released, so if the new weapon is still in use after a second,
            // something of the old stroke has stayed with it.
            Battle.Step(30);
            Assert.False(player.Weapon.IsUsing);

            // For a while only: the own one comes back at rest.
            TestWeapons.Take(player, weapon, skill);
            player.inputData.fire2Down = true;
            Battle.Step(moment);
            player.Weapon.SwitchToWeapon((WeaponData)((AssetData)AssetDatabase.Instance.Get(191).Clone()).data, FP.Half, false);
            // The lent weapon stays for 0.5 s, or 15 frames, so after 40 the own one must be back,
            // with neither the stroke nor the switch going on.
            Battle.Step(40);
            Assert.False(player.Weapon.IsUsing || player.Weapon.IsInSwitchingWeapon);
        }
    }

    /// <summary>What waits for the end of a row works with the saw as well.</summary>
    [Theory]
    [InlineData(111)]
    [InlineData(131)]
    [InlineData(101)]
    public void EveryWeaponTellsWhenAStrokeAndARowEnd(int weapon)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        TestWeapons.Take(player, weapon);
        var (strokes, rows) = (0, 0);
        player.onWeaponComboItemEnd += (_, _) => strokes++;
        player.onWeaponAllComboEnd += () => rows++;
        player.inputData.holdFire1 = true;
        Battle.Step(150);
        // A row has at least one stroke, so there can be no more rows than strokes; at least 3
        // rows must end within the 5 s.
        Assert.InRange(rows, 3, strokes);
    }

    [Fact]
    public void AMortarAtItsTopHasASawInThePocketThatIsAsGood()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var weapon = TestWeapons.Take(player, 165, 22);
        player.inputData.fire2Down = true;
        Battle.Step(60);
        Assert.True(weapon.IsInSwitchingWeapon);
        // While the saw is lent, ConfigData is still compared as the mortar's own record and
        // CurrentWeaponData as that of the weapon in hand.
        Assert.Equal(weapon.ConfigData.damageRatio, weapon.CurrentWeaponData.damageRatio);

        // Once it is put away, it rests like any special attack.
        player.Attr.AddEnhance(new AttributeEnhance { weaponCDRatio = -FP.Half }, 1);
        weapon.ResumeBackup(true);
        Assert.Equal(7, weapon.LeftCDTime);
    }

    /// <summary>As far as the lent one reaches, whatever the hero's own does; and who walks shoots at nobody.</summary>
    [Theory]
    [InlineData(161, 131, -1, false)]
    [InlineData(111, 161, -1, true)]
    [InlineData(111, 161, 0, false)]
    public void ALentWeaponStrikesByItselfAtWhomItReaches(int own, int lent, int walks, bool strikes)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        TestWeapons.Take(player, own).SwitchToWeapon(lent, 8, false, false);
        // Four units off, the monster is in reach of 161 but not of 131 or 111, so the lent
        // weapon's reach decides, not that of the own one.
        Battle.AddDummy(new LSVector2(0, -4), 1000);
        var strokes = 0;
        player.onNormalAttack += () => strokes++;
        // With -1 the hero stands still; 0 is a direction, so he walks. Fire is not pressed in
        // either case, and strokes come by themselves or not at all.
        player.inputData.moveDegree = walks;
        Battle.Step(30);
        Assert.Equal(strikes, strokes > 0);
    }

    /// <summary>Without a mouse; the blade itself does not reach that far.</summary>
    [Theory]
    [InlineData(111)]
    [InlineData(131)]
    public void WhoHasAShortBladeThrowsBombsAtWhoeverIsAtArmsLength(int blade)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        TestWeapons.Take(player, blade);
        Battle.AddDummy(new LSVector2(0, -2.1f), 100000);
        var hits = new List<DamageFromType>();
        player.onBeforeAttackToMonster += (_, info) => hits.Add(info.damage.FromType);
        // The blade gets a second to strike by itself first; had it reached the monster, its hits
        // would be in the list and spoil the result.
        Battle.Step(30);
        player.inputData.useBombDown = true;
        // The button is down for a single frame, and the 120 frames after the reset give the bomb
        // time to land.
        Battle.Step();
        player.inputData.ResetAll();
        Battle.Step(120);
        // The bomb may hit more than once, hence Distinct, but it has to hit, and no other source
        // may appear.
        Assert.Equal([DamageFromType.Bomb], hits.Distinct());
    }
}
