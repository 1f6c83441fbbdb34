/*
 * Checks the hall's supply boxes against a stub account, and then what a run makes of supplies
 * already bought. The first test puts an Account into Services.Profile, calls Interacted on the
 * boxes and reads the balance and the levels back from that account. The second leaves the shop
 * out: it writes the counts into GameManager.initialSupplies before it places the booths and
 * chests, then looks at what the room holds.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;
using Chest = GameLogic.Chest;

namespace Logic.Tests.Units;

/// <summary>What is bought in the hall for the next run, and what the run makes of it.</summary>
public sealed class SupplyTests() : BattleTest(content: true)
{
    private T Place<T>(string path, LSVector2 position) where T : DungeonUnit => (T)DungeonUnitManager.CreateUnitByPath(position, Battle.Room, path);

    [Fact]
    public void TheFirstWeaponBringsTheBoxThatMakesThemBetter()
    {
        var account = new Account { cassettes = 95 };
        var profile = Services.Profile;
        Services.Profile = account;
        try
        {
            var player = Battle.AddHero(new LSVector2(-5, -5), 0);
            var weapons = Place<SupplyBox>("hall/supply_weapons", new LSVector2(1, 0));
            var temper = Place<SupplyBox>("hall/supply_temper", new LSVector2(3, -2.56f));
            Battle.Step(3);
            Assert.True(weapons.CanUse(player));
            Assert.False(temper.CanUse(player));

            // It comes up where he has come from, and not between him and the next weapon.
            for (player.Position = new LSVector2(1, -2); player.InteractItem != weapons; player.Position += LSVector2.up * 0.05f)
            {
                // He climbs 0.05 at a time, with two frames to choose InteractItem anew, so he
                // stops at the first spot where the weapons are chosen.
                Battle.Step(2);
            }

            weapons.Interacted(player);
            Battle.Step(3);
            Assert.Same(weapons, player.InteractItem);
            Assert.True(temper.CanUse(player));
            // The box was placed at x = 3, so it has moved to the weapons' x of 1.
            Assert.Equal(weapons.Position.x, temper.Position.x);

            // The third weapon costs more than is left.
            weapons.Interacted(player);
            temper.Interacted(player);
            weapons.Interacted(player);
            // Two weapons and one temper took 90 of the 95. The temper reads 2 after a single
            // purchase because the level's value is stored, not the number of purchases.
            Assert.Equal((5, 2, 2), (account.cassettes, account.bought[SupplyType.Weapon], account.bought[SupplyType.WeaponMagazine]));

            // Whoever comes back finds the next level.
            var again = Place<SupplyBox>("hall/supply_weapons", new LSVector2(5, 0));
            Battle.Step(3);
            Assert.Equal(2, again.Data.level);
        }
        finally
        {
            // Put back even when an assertion fails, or later tests would buy from this account.
            Services.Profile = profile;
        }
    }

    [Fact]
    public void ARunBeginsWithWhatWasBought()
    {
        var game = GameManager.Instance;
        game.initialSupplies[0] = new() { [(int)SupplyType.Weapon] = 2, [(int)SupplyType.WeaponMagazine] = 3, [(int)SupplyType.Item] = 1 };
        for (var i = 0; i < 3; i++)
        {
            Place<InitialAssetBooth>($"devices/booth{i + 1}", new LSVector2(2 * i, 0));
        }

        var items = Place<Chest>("devices/first_item", new LSVector2(0, 3));
        var chips = Place<Chest>("devices/first_chip", new LSVector2(3, 3));
        Battle.Step(15);

        // Weapon = 2 fills two of the three booths, and WeaponMagazine = 3 sets the level of both.
        Assert.Equal([3, 3], Battle.Room.allAssetUnit.Select(static unit => ((WeaponData)unit.Data.data).Level));
        // One item was bought, so its chest stays; chips have no entry, so theirs goes.
        Assert.False(items.MarkDestroy);
        Assert.True(chips.MarkDestroy);
    }

    private sealed class Account : IRunProfile
    {
        public int cassettes;
        public readonly Dictionary<SupplyType, int> bought = [];

        /// <summary>
        /// The item id is ignored: whatever currency is asked for, the balance is the same.
        /// </summary>
        public int GetCurrency(int itemId) => cassettes;

        public void AddCurrency(int itemId, int amount) => cassettes += amount;

        public void SaveCheckPoint(LogicChaseCheckPoint checkPoint) { }

        public void DropCheckPoint() { }

        public bool IsHeroUnlocked(int heroIndex) => true;

        public void ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex) { }

        public int GetInitialSupply(SupplyType type) => bought.GetValueOrDefault(type);

        public void BuyInitialSupply(SupplyType type, SupplyData level) => bought[type] = level.value;
    }
}
