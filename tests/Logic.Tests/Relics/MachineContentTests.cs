/*
 * Runs the game's real machines in a started chapter, and compares shop data with the account
 * upgrades that enlarge a shop. A table maps each machine's prefab name to what a player does with
 * it; the theory prepares a hero, creates the machine beside him and runs that entry. Orders go
 * over the battle link and take effect some frames later, so nearly every order is followed by
 * Until, which waits for a result that can be seen. The commands name a machine by its RelicID or
 * UnitId, while Press walks up to it and uses the button.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Relics;

/// <summary>Uses the game's own machines as players do, by commands.</summary>
public sealed class MachineContentTests : ChapterTest
{
    /// <summary>
    /// The keys are prefab names below "machines/" and also feed the theory, so a new entry here is
    /// a new test case.
    /// </summary>
    private static readonly Dictionary<string, Action<DungeonUnit>> uses = new()
    {
        ["obelisk"] = TakeChip,
        ["obelisk_tags"] = TakeChip,
        ["obelisk_one"] = TakeChip,
        ["obelisk_gift"] = TakeChip,
        ["obelisk_first"] = TakeChip,
        ["jar"] = machine =>
        {
            // It has to be mended before it can be used; the use then adds 10 to the maximum
            // health.
            Mend(machine);
            var before = Hero.Attr.MaxHp;
            Order(machine, RelicCommandType.Use);
            Until(() => Hero.Attr.MaxHp == before + 10);
        },
        ["kiosk"] = machine =>
        {
            Mend(machine);
            Until(() => Goods().Length == 3);
            var first = Goods();
            Order(machine, RelicCommandType.Use);
            // Waits for three goods of which none was there before, so a partial exchange does not
            // pass.
            Until(() => Goods() is { Length: 3 } others && !others.Intersect(first).Any());

            // After a bonfire the room has everything anew.
            first = Goods();
            Room.LevelUp();
            Until(() => Goods() is { Length: 3 } others && !others.Intersect(first).Any());

            // Others may lead him on while its window is open: he pays for nothing that he cannot see.
            GoOn();
            // Nothing visible is to happen, so there is no result to wait for. Twenty frames are
            // let pass instead, and the coins must be the same afterwards.
            var (coins, end) = (Hero.Attr.Coins, Game.GetFrameNum() + 20);
            Order(machine, RelicCommandType.Use);
            Until(() => Game.GetFrameNum() >= end);
            Assert.Equal(coins, Hero.Attr.Coins);
        },
        ["bonfire"] = machine =>
        {
            Hero.Attr.SetHp(1, false);
            var place = Hero.Position;
            Order(machine, RelicCommandType.Fix);
            // Sent right behind the order to rest, so he would walk off to the right if the
            // bonfire did not hold him. Less than half a unit of drift is allowed.
            Services.BattleLink.Send(new CMove { moveDegree = 0, moveScale = 100 });
            Until(() => ((Relic)machine).CurrentState == RelicState.Fixed);
            Assert.True(LSVector2.Distance(place, Hero.Position) < FP.Half);
            Assert.Equal(Hero.Attr.ClampMaxHp, Hero.Attr.Hp);
        },
        ["scanner"] = machine =>
        {
            Mend(machine);
            Assert.True(Game.isShowWholeMiniMap);
        },
        ["tiger"] = machine =>
        {
            Press(machine);
            // The game costs 10 of the 300 coins that the theory hands out. Afterwards the machine
            // has to return to Fixed, ready for another game.
            Until(() => Hero.Attr.Coins == 290);
            Until(() => ((Relic)machine).CurrentState == RelicState.Fixed);
        },
        ["bench"] = machine =>
        {
            Services.BattleLink.Send(new CWeaponUpgradeTool { toolID = machine.UnitId, workIndex = 1 });
            Until(() => Hero.Weapon.ConfigData.Level == 2);
        },
        ["rack"] = machine =>
        {
            Press(machine);
            // The pattern matches exactly one thing on the floor, and it must be a weapon.
            Until(() => Loot() is [{ Data.data: WeaponData }]);
        },
        ["arms"] = machine =>
        {
            Press(machine);
            Until(() => Loot() is [{ Data.data: WeaponData }]);
        },
        ["furnace"] = machine =>
        {
            // There must be a card to burn, and index 0 means this one only as long as he holds no
            // other.
            Hero.AddUpgradeCard(1011, true, default);
            Services.BattleLink.Send(new CCardRemover { removerID = machine.UnitId, cardIndex = 0 });
            Until(() => Hero.UpgradeCards.Count == 0);
        },
        ["refresher"] = machine =>
        {
            // Gives the refresher something to exchange. One obelisk must remain, under another
            // prefab name than the plain one placed here.
            DungeonUnitManager.CreateUnitByPath(Hero.Position + new LSVector2(2, 0), Room, "machines/obelisk");
            Press(machine);
            Until(() => DungeonUnitManager.FindUnitsByType<RelicObelisk>(Room) is [{ Data.prefabName: not "obelisk" }]);
        },
        ["rift"] = machine =>
        {
            Press(machine);
            Until(() => Room.CurrentState == DungeonRoomState.Raid);
        },
    };

    public static TheoryData<string> Machines => [.. uses.Keys];

    [Theory]
    [MemberData(nameof(Machines))]
    public void EveryMachineServes(string name)
    {
        Start(7, withChips: true);
        // The start of the run brings a choice, which must be waiting before a weapon can be
        // taken.
        Until(() => ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        TakeWeapon();
        // Set after the start so that prices can be met, and the entries above count from this
        // sum.
        Hero.Attr.Coins = 300;
        Hero.Attr.energy = 99;
        var machine = DungeonUnitManager.CreateUnitByPath(Hero.Position + new LSVector2(0, -1), Room, "machines/" + name);
        // A created unit is not found in the room at once, and an order given earlier could miss
        // it.
        Until(() => DungeonUnitManager.FindUnitsByType<InteractableDungeonUnit>(Room).Contains(machine));
        uses[name](machine);
    }

    /// <summary>Things and chips.</summary>
    private static DungeonUnit[] Goods() => [.. Loot(), .. DungeonUnitManager.FindUnitsByType<UpgradeCardUnit>(Room)];

    private static AssetUnit[] Loot() => DungeonUnitManager.FindUnitsByType<AssetUnit>(Room);

    /// <summary>
    /// Works for relics alone because of the cast; the bench and the furnace are no concern of it
    /// and are named by UnitId.
    /// </summary>
    private static void Order(DungeonUnit machine, RelicCommandType type) => Services.BattleLink.Send(new CRelic { relicID = ((Relic)machine).RelicID, type = type });

    /// <summary>
    /// Waits for the repair to end, so the caller's next order does not meet a machine still being
    /// mended.
    /// </summary>
    private static void Mend(DungeonUnit machine)
    {
        Order(machine, RelicCommandType.Fix);
        Until(() => ((Relic)machine).CurrentState == RelicState.Fixed);
    }

    /// <summary>Walks up to it and presses the interact button.</summary>
    private static void Press(DungeonUnit machine)
    {
        Hero.Position = machine.Position + new LSVector2(0, 0.6f);
        // The button acts on whatever the hero has in reach, so the press must wait until that is
        // this machine.
        Until(() => Hero.InteractItem == machine);
        Services.BattleLink.Send(new CButton { type = ButtonCommandType.Interact, down = true });
    }

    private static void TakeChip(DungeonUnit machine)
    {
        Order(machine, RelicCommandType.Upgrade);
        // Counts from zero: the hero must hold no card when the order is sent.
        Until(() => Hero.UpgradeCards.Count == 1);
    }

    /// <summary>Accounts buy more stands.</summary>
    [Theory]
    [InlineData("vendor")]
    [InlineData("vendor_far")]
    [InlineData("vendor_farther")]
    public void AShopHasARowOfGoodsForEveryNumberOfStands(string name)
    {
        ContentDatabases.LoadContent();
        var prefabs = PrefabDataManager.Instance;
        var shop = (PrefabDataShopkeeper)prefabs.GetPrefaData(prefabs.GetPrefaDataHashCodeByName(name));
        var bought = CommonUpgradeDatabase.Instance.objects.Values.First(static upgrade => upgrade.attr == CommonUpgradeAttribute.ShopKeeperSlotNum);
        var most = bought.levelData.Max(static level => level.values[0].AsInt());
        // There must be a row for the basic number of stands and for each one that can be bought.
        // With 3 stands and at most 2 more, the rows need 3, 4 and 5 items, in that order.
        Assert.Equal(Enumerable.Range(shop.slotNum, most + 1), shop.levelDatas.Select(static row => row.items.Length));
    }
}
