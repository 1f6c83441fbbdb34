/*
 * Plays the chips of the loaded content on heroes in a battle: adding and removing them, saving
 * and restoring them, and how they act in fights, for friends and for the fallen. Chips are named
 * by their content ids, so the expected numbers hold for that content. Most tests add a chip
 * directly, bring about its occasion by hand through input, a buff, a reported kill or a cleaned
 * room, and step the battle before they look. Steps stand for time at 30 to the second, which
 * matters for cooldowns and rests. Tests of chance repeat their deed, and tests of the next floor
 * restore a save into a new hero.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>The chips that players find.</summary>
public sealed class ChipContentTests() : BattleTest(content: true)
{
    /// <summary>
    /// Adds and removes one chip after another on the same hero and compares his serialized save
    /// around each, so the message names the chip that left something.
    /// </summary>
    [Fact]
    public void EveryChipDoesSomethingAndTakesItBackAsItGoes()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        foreach (var id in UpgradeCardDatabase.Instance.objects.Keys)
        {
            // Life is set low before and after, so a chip that heals on being taken does not count
            // as leaving something behind.
            player.Attr.SetHp(10, false);
            var before = State(player);
            var card = player.AddUpgradeCard(id, true, default);
            // A chip of the plain type can act only through its affixes and must have some. Chips
            // of derived types pass, as they may act through code of their own.
            Assert.True(card.ConfigData.GetType() != typeof(UpgradeAffixData) || card.ConfigData is UpgradeAffixData { affixData.Length: > 0 }, $"{id} has no effect");
            player.RemoveUpgradeCard(0, true, FP.Zero, true);
            (player.Attr.Bomb, player.Attr.energy) = (3, 0);
            // Bombs, energy and life may be given once and kept, so they go back to fixed values
            // before the comparison. The 3 bombs and the empty energy must match what the hero
            // starts with.
            player.Attr.SetHp(10, false);
            Assert.True(before == State(player), $"{id} leaves something behind:\n{before}\n{State(player)}");
        }
    }

    /// <summary>All that a checkpoint keeps of the hero.</summary>
    private static string State(Player player) => System.Text.Encoding.UTF8.GetString(ContentSerializer.Write(player.Save()));

    /// <summary>Wards against three blows: of a golden bowl, a rift, a miner's candle.</summary>
    [Theory]
    [InlineData(111)]
    [InlineData(1103)]
    public void ANewWardIsWholeHoweverMuchWasLeftOfTheLast(int ward)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var warded = Battle.AddDummy(LSVector2.one);
        // The Select is lazy: wards and blows happen only as the assertion reads the results,
        // first the round of two blows, then the round of four.
        var lost = new[] { 2, 4 }.Select(blows =>
        {
            warded.AttachBuff(ward, default, default);
            for (var i = 0; i < blows; i++)
            {
                TestBattle.Hit(warded, player, new DamageData { value = 10 });
            }

            return 100 - warded.Attr.Hp;
        });
        // Two blows leave one charge and cost nothing. The new ward stops three of the next four,
        // so one blow of 10 gets through. A ward that added to the leftover would show 0, and one
        // that kept it would show 30.
        Assert.Equal([0, 10], lost);
    }

    /// <summary>A friend to whom it went along would keep it for ever, and get more from every wave.</summary>
    [Fact]
    public void WhatCountsTheFoesOfARoomStaysWithItsHero()
    {
        const int shareAlike = 3481;
        const int poison = 1;
        const int frost = 2;
        var player = Battle.AddHero(LSVector2.zero, 0);
        var friend = Battle.AddHero(LSVector2.one, 0);
        var foe = Battle.AddDummy(new LSVector2(0, 3));
        // This chip hands the hero's buffs on to a friend nearby, which is what the counting buffs
        // below must withstand.
        player.AddUpgradeCard(shareAlike, true, default);
        // Chips are found by their type and not by id, so the test follows the content.
        foreach (var chip in UpgradeCardDatabase.Instance.objects.Values.OfType<UpgradeCardAddDmgPerMonsterData>().ToArray())
        {
            player.AddUpgradeCard(chip.DataId, true, default);
            foe.AttachBuff(poison, default, default);
            foe.AttachBuff(frost, default, default);
            Battle.Step(2);
            // Both halves matter: the hero must really have the buff, or its absence on the friend
            // would mean nothing.
            Assert.Equal((true, false), (player.BuffContainer.Holds(chip.buffID), friend.BuffContainer.Holds(chip.buffID)));
        }
    }

    /// <summary>The whole way: energy, an offer, a pick that works at once and goes along to the next floor.</summary>
    [Fact]
    public void FullEnergyBringsAChipThatStays()
    {
        var game = GameManager.Instance;
        // Offers are drawn from unlocked chips, so the unlocking and the setup of levels come
        // before the hero gathers energy.
        UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(game.upgradeCardLevelData[0].levels);
        ChipSelectManager.Instance.SetupData(BattleData.Instance.GetGameLevelDataInfo());
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        // One full charge and 3 more: the charge turns into level 2 and one open choice, and the 3
        // stay as energy.
        player.Attr.Energy += ChipSelectManager.Instance.GetCurrentMaxEnergyStackNum(player) + 3;
        Assert.Equal((3, 2, 1), (player.Attr.Energy, player.CurrentEnergyLevel, player.LeftChooseChipCount));
        Assert.Equal(3, player.EnergySelectChips.cards.Count);
        // The offer is drawn by chance, so its second card is replaced by a known one, which the
        // pick with index 1 then takes.
        player.EnergySelectChips.cards[1] = ObelisCardkSellData.DefaultCard(5021, FP.One);
        var damage = player.Attr.extrDamageRatio;
        ChoiceProcessManager.Instance.DoChipSelect(player, new CEnergySelectPanel { operate = CEnergySelectPanelOperate.Select, index = 1, leftChooseChipCount = 1 });
        Assert.Equal(5021, Assert.Single(player.UpgradeCards).DataId);
        Assert.True(player.Attr.extrDamageRatio > damage);

        // An odd life shows that the restored hero got his life from the save and not from his
        // start.
        player.Attr.SetHp(7, false);
        var next = Battle.AddHero(LSVector2.one, 0);
        // The save goes through the serializer and back, so a field that is lost in writing would
        // show up here.
        next.RestoreAfterStart(ContentSerializer.Read<PlayerLevelSaveData>(ContentSerializer.Write(player.Save()), "test"));
        Assert.Equal((player.Attr.extrDamageRatio, player.Attr.ClampMaxHp, 7), (next.Attr.extrDamageRatio, next.Attr.ClampMaxHp, next.Attr.Hp));
    }

    /// <summary>What burns down in every room is taken back late. Who goes on as a ghost has none of it, and all of it once he rises.</summary>
    [Fact]
    public void FirstLightGoesOutWithTheFallenAndBurnsAgain()
    {
        var fallen = Battle.AddHero(LSVector2.zero, 0);
        // Measured before the chip, as the value he must fall back to while he is a ghost.
        var plain = fallen.Attr.extrDamageRatio;
        fallen.AddUpgradeCard(2111, true, default);
        Battle.Step(10);
        var lit = fallen.Attr.extrDamageRatio;
        fallen.ChangeHPDirect(-fallen.Attr.Hp, false, true, true);
        Battle.Step(60);
        var next = Battle.AddHero(LSVector2.one, 0);
        // He is saved as a ghost, so the new hero must come up without the bonus and yet remember
        // the chip.
        next.RestoreAfterStart(ContentSerializer.Read<PlayerLevelSaveData>(ContentSerializer.Write(fallen.Save()), "test"));
        Battle.Step(10);
        Assert.Equal(plain, next.Attr.extrDamageRatio);
        next.ChangeHPAndGoToAlive(next.Attr.RescueHP, false, false, false);
        Battle.Step(10);
        // The bonus must come back at exactly its old size, neither lost nor doubled by the fall
        // and the restoring.
        Assert.Equal(lit, next.Attr.extrDamageRatio);
        Assert.True(lit > plain);
        // Gives the room a challenge to enter, and the event is then raised by hand. After that
        // the bonus must have begun to shrink.
        Battle.Room.sceneData.spawnDatas = [new SpawnerData { type = ESpawnerDataType.Challenge }];
        Battle.Room.spawnpointIndex = 0;
        next.onEnterUnExplodeScene(Battle.Room);
        Battle.Step(10);
        Assert.True(next.Attr.extrDamageRatio < lit);
    }

    /// <summary>Chips that act by chance or count do so within twenty blows.</summary>
    [Fact]
    public void ChipsOfTheFightDoWhatTheySay()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var monster = Battle.AddDummy(LSVector2.one, 9999);
        // Assert.All serves as a plain loop here; it checks nothing but that adding does not
        // throw.
        Assert.All([3031, 5011, 5051, 4061, 3021], id => player.AddUpgradeCard(id, true, default));
        Battle.Step();
        for (var i = 0; i < 20; i++)
        {
            // Each round reports a stroke that begins and then lands a blow, so chips that wait
            // for either get their chance.
            player.OnWeaponComboItemBegin([], 0, LSVector2.up);
            TestBattle.Hit(monster, player, new DamageData { value = 1 });
        }

        Assert.True(monster.InPoison);
        Assert.Single(monster.BuffContainer.GetBuffByID(5002));
        Battle.Step(5);
        Assert.InRange(Sparks(), 2, 40);

        player.Attr.SetHp(50, false);
        DungeonUnitManager.Destroy(monster);
        // Lets the sparks of the blows die out, so that those counted at the end come from the
        // kills alone.
        Battle.Step(60);
        for (var i = 0; i < 4; i++)
        {
            player.OnKilledMonster(monster, monster.LastHurtInfo);
        }

        Battle.Step(6);
        // Four reported kills bring 2 life in all and 24 sparks, which is six for each kill.
        Assert.Equal((52, 24), (player.Attr.Hp, Sparks()));

        // Counts the projectiles of the whole battle, whoever sent them.
        static int Sparks() => DungeonUnitManager.Units.Values.Count(unit => unit is Projectile);
    }

    /// <summary>However many fall: the last trophy is measured without the one before.</summary>
    [Theory]
    [InlineData(4101, 38)]
    [InlineData(4102, 42)]
    [InlineData(4103, 44)]
    public void TrophiesDoNotPileUp(int chip, int damage)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        player.AddUpgradeCard(chip, true, default);
        var prey = Battle.AddDummy(LSVector2.one, 80);
        for (var i = 0; i < 3; i++)
        {
            // The kill is only reported and the prey lives on, so it can serve three times. If a
            // trophy were measured with the last one still in force, the damage would climb from
            // round to round.
            player.OnKilledMonster(prey, default);
            Battle.Step(5);
            Assert.Equal(damage, player.PanelDamageInGame);
        }
    }

    /// <summary>A mortar of the hero's own turns into one that sheds sparks as well.</summary>
    [Theory]
    [InlineData(101)]
    [InlineData(161)]
    [InlineData(162)]
    public void SecondOpinionTurnsEveryWeapon(int own)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        TestWeapons.Take(player, own);
        player.AddUpgradeCard(5331, true, default);
        var prey = Battle.AddDummy(LSVector2.one);
        Battle.Step();
        // A real blow comes first, because the kills reported below pass on the prey's last hurt.
        TestBattle.Hit(prey, player, new DamageData { value = 1 });
        for (var i = 0; i < 6; i++)
        {
            player.OnKilledMonster(prey, prey.LastHurtInfo);
        }

        Battle.Step(5);
        Assert.True(player.Weapon.IsInSwitchingWeapon);
    }

    /// <summary>Whether he comes into it on his way through his portals or walks in and jumps a moment later.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoJumpsIntoARoomGetsWhatItBrings(bool jumpsIn)
    {
        // The chip brings a bomb on entering a room, and the test changes rooms at two moments:
        // while the hero is hidden in his jump, or 9 steps before he jumps.
        const int oneBigPot = 5091;
        var player = Battle.AddHero(LSVector2.zero, 3);
        var next = Battle.AddRoom("next");
        player.AddUpgradeCard(oneBigPot, true, default);
        Battle.Step();
        var bombs = player.Attr.Bomb;
        if (!jumpsIn)
        {
            next.ChangePhysicsWorld(player, next);
            Battle.Step(9);
        }

        player.inputData.skillDown = true;
        Battle.Step(2);
        // Makes sure that he is really between his portals, for the first case changes the room
        // right now.
        Assert.True(player.Hidden);
        if (jumpsIn)
        {
            next.ChangePhysicsWorld(player, next);
        }

        Battle.Step(20);
        // Exactly one bomb more: it is neither swallowed by the jump nor given twice.
        Assert.Equal(bombs + 1, player.Attr.Bomb);
    }

    /// <summary>Whichever came first, the chip's pot takes the place of Sedge's three, and gives it back.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OneBigPotGoesBeforeThreeSmallOnes(bool chipFirst)
    {
        var player = Battle.AddHero(LSVector2.zero, 1);
        Battle.Step();
        var plain = player.Attr.BombDamageRatio;
        player.AddUpgradeCard(5091, true, default);
        var great = player.Attr.BombDamageRatio;
        // Either the chip stays while the talent arrives, or it goes and comes only after it. Both
        // ways must end in the same damage and a single pot.
        if (!chipFirst)
        {
            player.RemoveUpgradeCardById(5091, true, FP.Zero, true);
        }

        player.AddTalent(2011, default);
        player.AddUpgradeCard(5091, true, default);
        Assert.Equal((great, 1), (player.Attr.BombDamageRatio, Drop()));
        player.RemoveUpgradeCardById(5091, true, FP.Zero, true);
        // Without the chip the talent is in force again and drops three.
        Assert.Equal(3, Drop());
        player.Talents[0].OnRemove(player);
        // With both gone the damage and the single pot are back as they were before either.
        Assert.Equal((plain, 1), (player.Attr.BombDamageRatio, Drop()));

        int Drop()
        {
            // Earlier pots may still lie in the room, so only the difference counts.
            var before = DungeonUnitManager.FindUnitsByType<Bomb>(Battle.Room).Length;
            player.DropBomb(player.Position, false, 0, default, false);
            Battle.Step();
            return DungeonUnitManager.FindUnitsByType<Bomb>(Battle.Room).Length - before;
        }
    }

    /// <summary>Smaller bombs that hit a tenth harder hit a tenth harder than they did.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2011)]
    [InlineData(2013)]
    [InlineData(2011, 218)]
    public void ABonusIsAShareOfWhatThePlayerSees(int talent, params int[] relics)
    {
        var player = Battle.AddHero(LSVector2.zero, 1);
        Battle.Step();
        player.AddTalent(talent, new TalentSaveData { voidArtifact = [.. relics] });
        // What the player sees is the whole factor, one plus the bonus, and not the bonus alone.
        var before = 1 + player.BombBonus;
        player.Attr.AddEnhance(new AttributeEnhance { bombDamageRatio = 0.1f }, 1);
        // The new tenth must multiply that factor. From 1 it goes to 1.1, and from 0.7 it must go
        // to 0.77; simply adding a tenth would make it 0.8.
        Assert.Equal(1.1f, ((1 + player.BombBonus) / before).AsFloat(), 0.001f);
    }

    /// <summary>
    /// The last chip added exchanges the others by chance, hence the 20 rounds. The one curse left
    /// must be the one put there: it was not exchanged, and the plain chip did not turn into
    /// another curse.
    /// </summary>
    [Fact]
    public void SecondGuessDealsNoCursesAndKeepsThoseThatAreThere()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        for (var i = 0; i < 20; i++)
        {
            player.AddUpgradeCard(5941, true, default);
            player.AddUpgradeCard(5011, true, default);
            player.AddUpgradeCard(4111, true, default);
            Assert.Equal(5941, Assert.Single(player.UpgradeCards, static card => card.IsCurseCard).DataId);
            // Empties the hand, so that each round starts from the same chips.
            while (player.UpgradeCards.Count > 0)
            {
                player.RemoveUpgradeCard(0, true, FP.Zero, true);
            }
        }
    }

    /// <summary>Whoever holds it has unlocked it, so it is among the chips that may come.</summary>
    [Fact]
    public void SecondGuessLeavesAsManyChipsAsThereWere()
    {
        // Marks the chip as unlocked at level 1, so that it can itself be drawn in the exchange.
        GameManager.Instance.upgradeCardLevelData[0].levels[4111] = 1;
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        // Curses and the chip itself are left out, so the five taken below are all open to
        // exchange.
        var others = UpgradeCardManager.Instance.GetAllUpgradeCards(player, Brindlex.Table.Rarity.A).FindAll(static card => !card.IsCurseCard && card.DataId != 4111);
        for (var i = 0; i < 20; i++)
        {
            others.GetRange(0, 5).ForEach(card => player.AddUpgradeCard(card.DataId, true, default));
            player.AddUpgradeCard(4111, true, default);
            // Five others and the chip itself make six. An exchange that lost a chip, or joined
            // two into one, would leave fewer.
            Assert.Equal(6, player.UpgradeCards.Count);
            while (player.UpgradeCards.Count > 0)
            {
                player.RemoveUpgradeCard(0, true, FP.Zero, true);
            }
        }
    }

    /// <summary>It cannot be exchanged itself then, and must not begin anew for ever.</summary>
    [Fact]
    public void SecondGuessComesToAnEndForWhoeverHoldsAllOthers()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        var others = UpgradeCardManager.Instance.GetAllUpgradeCards(player, Brindlex.Table.Rarity.A).FindAll(static card => !card.IsCurseCard);
        // With all others in hand there is nothing new to draw. The test passes if the next call
        // returns at all and the count has grown by one.
        others.ForEach(card => player.AddUpgradeCard(card.DataId, true, default));
        player.AddUpgradeCard(4111, true, default);
        Assert.Equal(others.Count + 1, player.UpgradeCards.Count);
    }

    /// <summary>A choice may still be open when he falls. The others may take him along to the next floor before they help him up.</summary>
    [Theory]
    [InlineData(1041, false, 4, 0, false)]
    [InlineData(1041, true, 4, 0, false)]
    [InlineData(4111, false, 0, 30, false)]
    [InlineData(5021, true, 0, 0, true)]
    public void WhatAChipGivesOnceWaitsForAFallenHeroToRise(int chip, bool onNextFloor, int bombs, int energy, bool heals)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.AddHero(LSVector2.one, 1);
        Battle.Step();
        // Both are read before the fall: the bombs to compare with, and the life with which a
        // helped hero gets up.
        var (had, rises) = (player.Attr.Bomb, player.Attr.RescueHP);
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        Battle.Step(60);
        player.AddUpgradeCard(chip, true, default);
        if (onNextFloor)
        {
            var before = player.Save();
            // From here on the variable means the hero of the next floor, who is still a ghost and
            // has yet to get what the chip gives once.
            player = Battle.AddHero(LSVector2.zero, 2);
            player.RestoreAfterStart(before);
            Battle.Step(60);
        }

        player.ChangeHPAndGoToAlive(rises, false, false, true);
        Battle.Step(90);
        // Life above what rising gives can only come from the chip's healing. The other rows must
        // show none, along with their exact bombs and energy.
        Assert.Equal((had + bombs, energy, heals), (player.Attr.Bomb, player.Attr.Energy, player.Attr.Hp > rises));
    }

    /// <summary>
    /// The offer is worked out anew at each call, so the second hero's arrival between the two is
    /// all that differs.
    /// </summary>
    [Fact]
    public void ChipsForCompanyAreForCompany()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Assert.DoesNotContain(Offered(), static card => card.onlyForMultiplay);
        Battle.AddHero(LSVector2.one, 1);
        Assert.Contains(Offered(), static card => card.onlyForMultiplay);

        System.Collections.Generic.List<UpgradeCardData> Offered() => UpgradeCardManager.Instance.GetAllNormalUpgradeCard(player);
    }

    /// <summary>One who uses an item, sends out a special attack, stands near and falls.</summary>
    [Fact]
    public void ChipsForCompanyAnswerWhatAFriendDoes()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var friend = Battle.AddHero(LSVector2.one, 1);
        Battle.Step(30);
        Assert.All([1391, 2541, 3481, 3491], id => player.AddUpgradeCard(id, true, default));
        // Read before the next step, when the bonus for a friend nearby is not yet in force. The
        // same strength is expected again once he has gone away.
        var (vitality, strength) = (player.Attr.Vitality, player.Attr.extrDamageRatio);
        // Reports the use of an item without one; the 15 vitality must come to the hero and not to
        // the friend who used it.
        friend.OnAfterUseItem();
        Battle.Step();
        Assert.Equal((vitality + 15, true), (player.Attr.Vitality, player.Attr.extrDamageRatio > strength));

        player.AttachBuff(101, default, default);
        Battle.Step();
        Assert.True(friend.BuffContainer.Holds(101));

        // Out of reach, so the bonus must vanish wholly and not only shrink.
        friend.Position = new LSVector2(6, 0);
        Battle.Step();
        Assert.Equal(strength, player.Attr.extrDamageRatio);
        // The friend's death must reach the hero as a buff of his own.
        friend.FSM.ChangeToDead();
        Battle.Step(2);
        Assert.True(player.BuffContainer.Holds(105));
    }

    /// <summary>Special attacks call for each other; what breaks mends a fallen friend, and a clean room puts him back on his feet, once in 90 seconds.</summary>
    [Fact]
    public void ChipsForCompanyHelpAFriend()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var friend = Battle.AddHero(LSVector2.one, 1);
        TestWeapons.Take(player, 111, 1);
        TestWeapons.Take(friend, 111, 1);
        // Passes 91 seconds, so that a rest of 90 seconds cannot stand in the way of the help at
        // the end.
        Battle.Step(91 * 30);
        Assert.All([2551, 2561, 3501, 4471], id => player.AddUpgradeCard(id, true, default));
        player.Weapon.LeftCDTime = 5;
        friend.inputData.fire2Down = true;
        Battle.Step(10);
        // Ten steps are a third of a second and would leave about 4.7 of the 5 seconds. Falling
        // below 4 therefore needs the friend's special attack.
        Assert.InRange(player.Weapon.LeftCDTime.AsFloat(), 3, 4);

        player.Weapon.LeftCDTime = FP.Zero;
        player.inputData.fire2Down = true;
        // Sparks come and go within the 40 steps, so their ids are gathered step by step and each
        // is counted once.
        var sparks = new System.Collections.Generic.HashSet<int>();
        for (var frame = 0; frame < 40; frame++)
        {
            Battle.Step();
            sparks.UnionWith(DungeonUnitManager.Units.Where(static item => item.Value is Projectile { Data.DataId: 23 }).Select(static item => item.Key));
        }

        Assert.Equal(2, sparks.Count);

        friend.ChangeHPDirect(-friend.Attr.Hp, false, true, true);
        Battle.Step(60);
        var foe = DungeonUnitManager.CreateMonsterByData(new LSVector2(0, -1), Battle.Room, MonsterDatabase.Instance.Get(15));
        Battle.Room.AddMonster(foe);
        (player.inputData.aimDegree, player.inputData.fire1Down, player.inputData.holdFire1) = (90, true, true);
        // Fights until the monster holds the buff, for 600 steps at most. Both lives are refilled
        // at each step, so neither falls too soon.
        for (var frame = 0; frame < 600 && !foe.BuffContainer.Holds(1034); frame++)
        {
            player.Attr.SetHp(player.Attr.ClampMaxHp, false);
            foe.Attr.SetHp(foe.Attr.ClampMaxHp, false);
            Battle.Step();
        }

        var life = friend.Attr.currentResuceHP;
        foe.ChangeHPDirect(-foe.Attr.Hp, false, true, true);
        Battle.Step(10);
        // The kill gives the ghost 5 towards his rescue but does not raise him; that is left to
        // the cleaned room below.
        Assert.Equal((true, life + 5), (friend.IsGhost, friend.Attr.currentResuceHP));

        Scene.onSceneCleaned(Battle.Room);
        Battle.Step(60);
        Assert.True(friend.IsAlive);
    }

    /// <summary>It rests for 90 seconds only after it has helped.</summary>
    [Fact]
    public void ARoomInWhichNobodyFellLeavesTheNextHelpReady()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var friend = Battle.AddHero(LSVector2.one, 1);
        Battle.Step(91 * 30);
        player.AddUpgradeCard(4471, true, default);
        // Nobody is down, so this cleaning must not use up the help.
        Scene.onSceneCleaned(Battle.Room);
        Assert.True(GetsUp());
        // The second fall comes a few seconds after the first help, well inside the 90 seconds of
        // rest, so he stays down.
        Assert.False(GetsUp());

        // One round: the friend falls, the room is cleaned, and the answer is whether he stands 60
        // steps later. A round lasts 210 steps, or 7 seconds.
        bool GetsUp()
        {
            Battle.Step(90);
            friend.ChangeHPDirect(-friend.Attr.Hp, false, true, true);
            Battle.Step(60);
            Scene.onSceneCleaned(Battle.Room);
            Battle.Step(60);
            return friend.IsAlive;
        }
    }

    /// <summary>
    /// Chest and chip are each used twice in a row. The second time must neither sell another chip
    /// nor give the same one again.
    /// </summary>
    [Fact]
    public void AChestSellsOneChipThatCanBePickedUp()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var chest = DungeonUnitManager.CreateUnitByName<UpgradeCardChest>(LSVector2.zero, Battle.Room, "chip_chest");
        Battle.Step();
        // Exactly the price, so a purse of 0 afterwards shows that it was paid in full.
        player.Attr.coins = chest.Data.cost;
        chest.Interacted(player);
        chest.Interacted(player);
        Battle.Step(20);
        var found = Assert.Single(Battle.Room.allUpgradeCardUnit);
        Assert.Equal((0, EAssetSpawnType.Chest), (player.Attr.Coins, found.Data.spawnType));
        // The chip counts as used while it still lies on the floor, before anyone has picked it
        // up.
        Assert.True(UpgradeCardManager.Instance.IsUsedUpgradeItem(player, found.Data.RootCardID));
        found.Interacted(player);
        found.Interacted(player);
        Battle.Step();
        Assert.Equal(found.Data.DataId, Assert.Single(player.UpgradeCards).DataId);
        Assert.Empty(Battle.Room.allUpgradeCardUnit);
    }

    /// <summary>
    /// Compares the ids both ways: a pool with a curse or a later level fails, and so does a chip
    /// that no pool holds. Pools are merged into a set, so a chip may stand in more than one.
    /// </summary>
    [Fact]
    public void EveryPoolHoldsFirstLevelsAndEveryChipIsInOne()
    {
        var pooled = Brindlex.Table.ChipCollectionManager.Instance.GetAllItem().SelectMany(row => row.ChipID).ToHashSet();
        var roots = UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).Where(static card => !card.IsCurseCard).Select(static card => card.DataId);
        Assert.Equal(roots.Order(), pooled.Order());
    }

    /// <summary>
    /// Levels 1 to 3 take 30, 45 and 60 energy after the setup for this run. The manager must name
    /// the same amount for the hero's present level as the hero does himself.
    /// </summary>
    [Fact]
    public void EveryChoiceTakesTheEnergyOfItsLevelInThisRun()
    {
        ChipSelectManager.Instance.SetupData(BattleData.Instance.GetGameLevelDataInfo());
        var player = Battle.AddHero(LSVector2.zero, 0);
        Assert.Equal([30, 45, 60], Enumerable.Range(1, 3).Select(player.GetMaxEnergyStackNum));
        Assert.Equal(player.GetMaxEnergyStackNum(player.CurrentEnergyLevel), ChipSelectManager.Instance.GetCurrentMaxEnergyStackNum(player));
    }
}
