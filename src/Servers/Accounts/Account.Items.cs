/*
 * Pays, gives and counts what a player owns, and builds the part of an answer that tells of it. A
 * gift goes through Give, which asks RoomFor how much fits, puts the rest into Waiting and hands
 * the remainder to Add, where the item's type decides which collection or counter grows. The
 * changing methods set flags in Changed, and Bag sends the larger collections by these flags, so
 * Bag has to be called after the changes it should show. Bag also brings in from Waiting what fits
 * by then.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Serialization;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

// What the player owns.
public sealed partial class Account
{
    /// <summary>
    /// Diamonds for each surplus unlock. Three of an agent whom the player lacks become one agent
    /// and 200 diamonds.
    /// </summary>
    private const int inPlaceOfASecond = 100;

    /// <summary>What the request has changed so far, for the answer.</summary>
    [JsonIgnore]
    public AllItemValueChangeType Changed { get; set; }

    /// <summary>Something did not fit: the player is told.</summary>
    [JsonIgnore]
    public bool HasFullItem { get; set; }

    /// <summary>What did not fit into the bag. It comes in as soon as there is room.</summary>
    public Dictionary<int, int> Waiting { get; set; } = [];

    /// <summary>
    /// The two currencies have fields of their own and the rest lies in Info.items, where a missing
    /// entry counts as 0. SetCount splits them in the same way, and the two must agree.
    /// </summary>
    public int CountOf(int item) => item switch
    {
        Cassette => Info.cassette,
        Diamond => Info.diamond,
        _ => Info.items?.GetValueOrDefault(item) ?? 0,
    };

    /// <summary>Takes a price, or refuses the request when the player cannot pay it.</summary>
    public void Pay(int item, int amount)
    {
        // A negative price would add to the count when it is subtracted below, so it is refused
        // like one that is too high. A price of 0 passes.
        if (amount < 0 || CountOf(item) < amount)
        {
            var code = item switch
            {
                Cassette => E_Code.E_PlayerRequestFailNotEnoughCassette,
                Diamond => E_Code.E_PlayerRequestFailNotEnoughDiamond,
                GameLogic.GameConfig.Item_Material_MineUAV_ID => E_Code.E_PlayerRequestNotEnoughMineUAVMaterial,
                _ => E_Code.E_PlayerReuqestFailNotEnoughMaterial,
            };
            // AccountServer.Answer catches this, rolls the account back and sends the code, so
            // what the request changed before paying needs no undoing here.
            throw new RefusedException(code, $"item {item}: {CountOf(item)} of {amount}");
        }

        SetCount(item, CountOf(item) - amount);
        switch (item)
        {
            case Cassette:
                Info.usedCassette += amount;
                Count(TaskIdentify.TotalCostCassette, amount);
                break;
            case Diamond:
                Count(TaskIdentify.TotalCostDiamond, amount);
                break;
        }
    }

    /// <summary>Gives the player an item, whatever it stands for: a count in the bag, an agent, a mod, stamina.</summary>
    public void Give(int item, int amount)
    {
        // Nothing is taken away here: a negative amount is ignored, as 0 is.
        if (amount <= 0)
        {
            return;
        }

        // This is no RefusedException, so in AccountServer.Answer it ends as a logged internal
        // error, with the account rolled back.
        var row = ItemManager.Instance.GetItem(item) ?? throw new InvalidOperationException($"there is no item {item}");
        // Counted in full before the room is known. What has to wait is not counted again later,
        // because TakeInWaiting goes to Add and not through here.
        if (item == Cassette)
        {
            Count(TaskIdentify.GainCassette, amount);
        }

        var room = RoomFor(row);
        if (amount > room)
        {
            HasFullItem = true;
            // With room for 4, a gift of 10 adds 4 and leaves 6 waiting, on top of what waited
            // before. The sum is made in long and capped, so that it cannot wrap to a negative
            // number.
            Waiting[item] = (int)Math.Min((long)Waiting.GetValueOrDefault(item) + amount - room, int.MaxValue);
            amount = room;
        }

        if (amount > 0)
        {
            Add(row, amount);
        }
    }

    /// <summary>
    /// Checks no room itself: Give and TakeInWaiting cut the amount first. Unlocks ignore the
    /// amount, since a second one changes nothing.
    /// </summary>
    private void Add(Item row, int amount)
    {
        var item = row.ID;
        switch (row.Type)
        {
            case ItemType.Stamina:
                Info.stamina += amount;
                break;
            case ItemType.HeroUnlock:
                // The level is at least 1, because UnlockHero takes an agent at level 0 for one
                // still locked.
                UnlockHero(row.TargetID, Math.Max(1, row.TargetID2));
                break;
            case ItemType.WeaponUnlock:
                UnlockWeapon(row.TargetID);
                break;
            case ItemType.ItemTypeMod:
                AddMods(amount, item, 1);
                break;
            case ItemType.ItemTypeModExChange:
                // An exchange item never lies in the bag itself: the mod named by TargetID is
                // made, at the level in TargetID2. For artifacts below, TargetID2 gives the stars
                // and TargetID3 the level.
                AddMods(amount, row.TargetID, row.TargetID2);
                break;
            case ItemType.VA:
                AddArtifacts(amount, item, 1, 1);
                break;
            case ItemType.VAExChange:
                AddArtifacts(amount, row.TargetID, row.TargetID2, row.TargetID3);
                break;
            case ItemType.ActivityBattlePassCoin:
                SeasonPassRules.AddMarks(this, amount);
                break;
            default:
                SetCount(item, CountOf(item) + amount);
                break;
        }
    }

    /// <summary>Relics and mods lie in a bag of a certain size; of other things some have a most.</summary>
    private int RoomFor(Item row) => row.Type switch
    {
        ItemType.ItemTypeMod or ItemType.ItemTypeModExChange =>
            Math.Max(0, ModMaxSizeConfigManager.Instance.GetItem(Math.Max(1, Info.modMaxSizeLevel)).MaxSize - (Info.commonUpradeMod?.Count ?? 0)),
        ItemType.VA or ItemType.VAExChange =>
            Math.Max(0, VoidArtifactMaxSizeConfigManager.Instance.GetItem(Math.Max(1, Info.voidArtifactMaxSizeLevel)).MaxSize
                - (Info.voidArtifactInBag?.Count ?? 0) - (Info.voidArtifactOnBody?.Count ?? 0) - GameLogic.GameConfig.VoidChunk.Count(shard => CountOf(shard) > 0)),
        ItemType.Stamina or ItemType.HeroUnlock or ItemType.WeaponUnlock or ItemType.ActivityBattlePassCoin => int.MaxValue,
        _ => Math.Max(0, (row.MaxStackNum > 0 ? row.MaxStackNum : int.MaxValue) - CountOf(row.ID)),
    };

    /// <summary>Of what did not fit, as much as there is room for now.</summary>
    public void TakeInWaiting()
    {
        // Setting an existing key and removing one leave the enumeration valid; adding a new key
        // to Waiting inside this loop would make it throw.
        foreach (var (item, amount) in Waiting)
        {
            var row = ItemManager.Instance.GetItem(item);
            // An item without a row in the table stays waiting. Room is asked anew for each entry,
            // so what came in earlier in the loop is reckoned with. Of 7 waiting with room for 3,
            // 3 come in and 4 stay.
            var fits = row == null ? 0 : Math.Min(amount, RoomFor(row));
            if (fits > 0)
            {
                Waiting[item] = amount - fits;
                Add(row, fits);
            }

            if (fits == amount)
            {
                Waiting.Remove(item);
            }
        }
    }

    /// <summary>Gives several items at once and says so in the words of an answer.</summary>
    public GetItemInfo Give(IEnumerable<KeyValuePair<int, int>> items)
    {
        var got = new Dictionary<int, int>();
        foreach (var (item, count) in items)
        {
            // Must be asked before the item is given, or the first unlock would itself pass for a
            // surplus one. If a later entry names the same agent, all of that entry turns into
            // diamonds.
            var seconds = SecondsAmong(item, count);
            GiveAndTell(item, count - seconds);
            GiveAndTell(Diamond, seconds * inPlaceOfASecond);
        }

        return new GetItemInfo { getItems = got, leftItems = Bag() };

        void GiveAndTell(int item, int amount)
        {
            if (amount > 0)
            {
                Give(item, amount);
                // Tells the whole amount, including any part that Give had to put into Waiting.
                got[item] = got.GetValueOrDefault(item) + amount;
            }
        }
    }

    /// <summary>What an answer tells of the bag: the currencies, and what the request has changed.</summary>
    public AllItemValue Bag()
    {
        // Comes before the answer is built, since what is taken in alters counts and sets flags in
        // Changed that are read below.
        TakeInWaiting();
        return new()
        {
            changeMask = (int)Changed,
            cassette = Info.cassette,
            diamond = Info.diamond,
            stamina = Info.stamina,
            items = If(AllItemValueChangeType.Item, Info.items),
            voidArtifactInBag = If(AllItemValueChangeType.VoidArtifact, Info.voidArtifactInBag),
            modInBag = If(AllItemValueChangeType.Mod, Info.commonUpradeMod),
            assetLevel = If(AllItemValueChangeType.AssetLevel, Info.assetLevel),
            unlockHero = If(AllItemValueChangeType.HeroUnlock, Info.unlockHero),
            newUnlockInfo = If(AllItemValueChangeType.NewUnlockTip, Info.newUnlockInfo),
            activityInfo = If(AllItemValueChangeType.Activitys, Info.activityInfo),
            haveFullItem = HasFullItem,
        };
    }

    public void UnlockHero(int hero, int level = 1)
    {
        // An entry without a level, or with level 0, is an agent still locked. Such an entry may
        // already hold mods in its slots, and these are carried over into the new one.
        if ((Info.unlockHero ??= []).TryGetValue(hero, out var known) && known.level is { level: > 0 })
        {
            return;
        }

        Info.unlockHero[hero] = new HeroInfo { modInSlot = known?.modInSlot ?? [], level = new LevelInfo { level = level } };
        ((Info.newUnlockInfo ??= new()).newUnlockHeros ??= []).Add(hero);
        (Info.newUnlockInfo.newUnlockHerosToBeClick ??= []).Add(hero);
        Changed |= AllItemValueChangeType.HeroUnlock | AllItemValueChangeType.NewUnlockTip;
        Count(TaskIdentify.UnlockNewHeroNum);
    }

    /// <param name="weapon">Its number in the loot catalogue.</param>
    public void UnlockWeapon(int weapon)
    {
        // A missing weapon reads as level 0. One already at level 1 or higher keeps its level and
        // is not counted for tasks again.
        if ((Info.assetLevel ??= []).GetValueOrDefault(weapon) < 1)
        {
            Info.assetLevel[weapon] = 1;
            ((Info.newUnlockInfo ??= new()).newUnlockAssets ??= []).Add(weapon);
            Changed |= AllItemValueChangeType.AssetLevel | AllItemValueChangeType.NewUnlockTip;
            Count(TaskIdentify.UnlockWeapon);
        }
    }

    /// <param name="chip">The card of its first level.</param>
    public void UnlockChip(int chip)
    {
        if ((Info.chipLevel ??= []).GetValueOrDefault(chip) < 1)
        {
            Info.chipLevel[chip] = 1;
            ((Info.newUnlockInfo ??= new()).newUnlockChips ??= []).Add(chip);
            // Bag carries no chip levels, so only the tip about the new unlock is flagged.
            Changed |= AllItemValueChangeType.NewUnlockTip;
            Count(TaskIdentify.UnlockChip);
        }
    }

    /// <summary>How many of them are agents or weapons that the player has by then: a second one would change nothing.</summary>
    private int SecondsAmong(int item, int count)
    {
        // Null means that the item is no unlock, or has no row, and then nothing is surplus.
        bool? isOwned = ItemManager.Instance.GetItem(item) switch
        {
            { Type: ItemType.HeroUnlock, TargetID: var hero } => Info.unlockHero?.GetValueOrDefault(hero)?.level is { level: > 0 },
            { Type: ItemType.WeaponUnlock, TargetID: var weapon } => Info.assetLevel?.GetValueOrDefault(weapon) > 0,
            _ => null,
        };
        // Of 3, all 3 are surplus if it is owned and 2 if not. The lower bound keeps a count of 0
        // from giving -1.
        return isOwned == null ? 0 : Math.Max(0, isOwned == true ? count : count - 1);
    }

    private void AddMods(int amount, int item, int level)
    {
        for (; amount > 0; amount--)
        {
            // Mods and artifacts draw their numbers from the same counter, which is kept with the
            // account, so a mod and an artifact do not share one.
            var id = NextInstance++;
            (Info.commonUpradeMod ??= [])[id] = new ModValue { id = id, itemID = item, level = Math.Max(1, level), brands = ModRules.DrawBrands(this, level, []) };
        }

        Changed |= AllItemValueChangeType.Mod;
    }

    private void AddArtifacts(int amount, int item, int stars, int level)
    {
        for (; amount > 0; amount--)
        {
            var id = NextInstance++;
            (Info.voidArtifactInBag ??= [])[id] = new VoidArtifactValue { id = id, itemID = item, level = Math.Max(1, level), startNum = Math.Max(1, stars) };
        }

        (Info.artifactHeld ??= []).Add(item);
        Changed |= AllItemValueChangeType.VoidArtifact;
    }

    /// <summary>
    /// Writes the count as it is given, without a check: Pay makes sure that it does not fall below
    /// 0, and RoomFor limits how far a gift raises it. The currencies need no flag, because Bag
    /// sends them each time.
    /// </summary>
    private void SetCount(int item, int count)
    {
        switch (item)
        {
            case Cassette: Info.cassette = count; break;
            case Diamond: Info.diamond = count; break;
            default:
                (Info.items ??= [])[item] = count;
                Changed |= AllItemValueChangeType.Item;
                break;
        }
    }

    /// <summary>
    /// Null leaves a collection out of the answer when its flag is not set.
    /// </summary>
    private T If<T>(AllItemValueChangeType part, T value) where T : class => (Changed & part) != 0 ? value : null;
}
