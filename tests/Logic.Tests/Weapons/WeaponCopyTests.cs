/*
 * Checks what a single copy of a blade carries of its own and whether that survives saving and
 * restoring. xUnit builds the class anew for each test, so the constructor first fills the
 * databases and then adds the hero. The tests either clone the blade's entry and call the copy
 * directly, or put a weapon in the hero's hand and drive it through input and Battle.Step.
 * EveryFrame and Count turn affix effects into a number: the condition asks for the effect on
 * updates, and the effect raises a static counter.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

/// <summary>Levels, affixes and special attacks of single copies, and how they come through a checkpoint.</summary>
public sealed class WeaponCopyTests : BattleTest
{
    private readonly Player player;

    public WeaponCopyTests()
    {
        TestWeapons.PutBlade(Battle);
        Battle.PutAction(1, "special", new PlayerWeaponActionData { actionNames = ["special"], duration = 0.7f, fireDelay = 0.3f });
        // Of these three only affix 1 can be rolled on a low blade: 2 is on the blade's ignore
        // list below, and 3 asks for level 9. The tests rely on this to know what a random pick
        // gives.
        for (var id = 1; id <= 3; id++)
        {
            Battle.Put(WeaponAffixDatabase.Instance, id, new WeaponAffixData
            {
                price = 20,
                minimalWeaponLevel = id == 3 ? 9 : 1,
                affixData = [new AffixData { condition = new EveryFrameData { probability = FP.Half }, effects = [new CountData()] }],
            });
        }

        // The attack names its action as "1/special", the id and name put above, so the two must
        // change together.
        Battle.Put(WeaponSkillDatabase.Instance, 1, new WeaponSkillData
        {
            fixedWeaponAffix = [1],
            specialAttack = new SpecialAttackChargeAttackData { cd = 5, attackAction = new AttackActionData { action = "1/special", dmgRatio = 3, collider = TestWeapons.Cut } },
        });
        // This edits the shared database entry, so it must come before a test clones the blade or
        // takes it in hand.
        var blade = (WeaponData)AssetDatabase.Instance.Get(TestWeapons.Blade).data;
        (blade.fixedWeaponSkill, blade.price, blade.ignoreWeaponAffix) = ([1], 100, [2]);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        player = Battle.AddPlayer(LSVector2.zero);
    }

    [Fact]
    public void ACopyIsRolledOnceAndLeavesItsKindAlone()
    {
        var copy = Copy();
        var rates = new WeaponUpgradeRateData { lvlNoUpWeight = 0, lvlUp7Weight = 1, affixNoDropWeight = 0 };
        copy.GenerateRandomAffixAndLevel(50, 1, 3, rates);
        // The second call passes 6 where the first passed 3, yet the level must stay 3 with one
        // affix.
        copy.GenerateRandomAffixAndLevel(50, 1, 6, rates);
        Assert.Equal((3, 1), (copy.Level, Assert.Single(copy.randomWeaponAffix).DataId));
        // 200 for the blade and 20 for its affix make 220, and three quarters of that is 165.
        Assert.Equal(((100 * 2) + 20) * 3 / 4, copy.GetPrice());
        Assert.Equal(1.2f, copy.GetFinalWeaponDamageRatio().AsFloat(), 0.001f);
        // Fresh clones are still at level 1 without affixes, so the roll did not write through to
        // the shared entry.
        Assert.Equal((1, 0), (Copy().Level, Copy().randomWeaponAffix.Count));
    }

    [Fact]
    public void ACheckpointKeepsLevelSkillAffixesAndStrength()
    {
        var weapon = TestWeapons.Take(player, TestWeapons.Blade);
        weapon.ConfigData.GenerateRandomSpecialAttack();
        // The special attack was added to the data after the weapon was taken, so it is put on
        // again and the weapon is read anew from the hero.
        player.PutOn(weapon.Data, false);
        weapon = player.Weapon;
        weapon.ResetLevel(4);
        weapon.AddRandomAffix(true);
        var damage = player.PanelDamageInGame;
        var saved = weapon.Save();
        // Two affixes are saved: the skill's fixed one and the random one just added.
        Assert.Equal((1, 2), (saved.weaponSkillId, saved.affixData.Count));

        var asset = (AssetData)AssetDatabase.Instance.Get(TestWeapons.Blade).Clone();
        // Restoring takes two steps in this order: the saved data is on the asset before it is put
        // on, and RestoreAfterStart runs once the weapon exists.
        asset.WeaponPrepareSaveData = saved;
        player.PutOn(asset, false);
        player.Weapon.RestoreAfterStart(saved);
        Assert.Equal(damage, player.PanelDamageInGame);
        Assert.IsType<SpecialAttackChargeAttack>(player.Weapon.SpecialAttack);
        var again = player.Weapon.Save();
        Assert.Equal((saved.level, saved.weaponDamageScale), (again.level, again.weaponDamageScale));
        Assert.Equal(saved.randomWepaonAffix, again.randomWepaonAffix);
        Assert.Equal(saved.randomWepaonAffix, again.affixesFromTool);
        Assert.Equal(2, again.affixData.Count);
    }

    [Fact]
    public void AnotherWeaponInHandForAWhileIsNotSaved()
    {
        var weapon = TestWeapons.Take(player, TestWeapons.Blade);
        var own = player.PanelDamageInGame;
        // A damage ratio of 5 makes the borrowed weapon plainly stronger, so the panel damage
        // shows which one is in hand.
        var other = (WeaponData)Battle.Put(AssetDatabase.Instance, 200, new AssetData { data = new WeaponData { damageRatio = 5 } }).data;
        weapon.SwitchToWeapon(other, 0.5f, false);

        // The workbench raises the own one, whichever is in hand.
        weapon.ResetLevel(weapon.ConfigData.Level);
        Assert.True(player.PanelDamageInGame > own);
        Battle.Step(20);
        Assert.False(weapon.IsInSwitchingWeapon);
        Assert.Equal(own, player.PanelDamageInGame);
    }

    [Fact]
    public void TheSpecialAttackStrikesThenCoolsDown()
    {
        var asset = (AssetData)AssetDatabase.Instance.Get(TestWeapons.Blade).Clone();
        ((WeaponData)asset.data).GenerateRandomSpecialAttack();
        player.PutOn(asset, false);
        var dummy = Battle.AddDummy(new LSVector2(1, 0));
        player.inputData.fire2Down = true;
        Battle.Step(2);
        player.inputData.fire2Down = false;
        Battle.Step(15);
        // The attack's ratio of 3 on a base hit of 20 takes 60 of 100.
        Assert.Equal(40, dummy.Attr.Hp);
        Battle.Step(30);
        Assert.False(player.Weapon.IsCDFinish);
        // This press falls within the cooldown of 5, so the dummy must keep its 40.
        player.inputData.fire2Down = true;
        Battle.Step(30);
        Assert.Equal(40, dummy.Attr.Hp);
    }

    [Fact]
    public void AnAffixFiresForItsShareOfTheEvents()
    {
        var weapon = TestWeapons.Take(player, TestWeapons.Blade);
        weapon.AddRandomAffix(false);
        // The counter is static because the test never holds the effect object, so it has to be
        // reset here.
        Count.Fired = 0;
        Battle.Step(100);
        // A probability of one half over 100 updates must give exactly 50.
        Assert.Equal(50, Count.Fired);
        weapon.DropAllRandomAffix();
        Battle.Step(100);
        Assert.Equal(50, Count.Fired);
    }

    private static WeaponData Copy() => (WeaponData)AssetDatabase.Instance.Get(TestWeapons.Blade).data.Clone();

    private sealed class EveryFrameData : AffixProbabilityConditionData;

    private sealed class EveryFrame : AffixProbabilityCondition<EveryFrameData>
    {
        public override void OnStart()
        {
            base.OnStart();
            Owner.Owner.onUpdate += Fire;
        }

        public override void OnRemove()
        {
            // The same named method is taken off that OnStart added; otherwise the count would go
            // on rising after the affix is dropped.
            Owner.Owner.onUpdate -= Fire;
            base.OnRemove();
        }

        /// <summary>
        /// Asks on each update without a check of its own; the share is applied behind DoEffect.
        /// </summary>
        private void Fire(FP deltaTime) => DoEffect(default);
    }

    private sealed class CountData : AffixEffectData;

    private sealed class Count : AffixEffect<CountData>
    {
        public static int Fired;

        public override void DoEffect(AffixConditionContext context) => Fired++;
    }
}
