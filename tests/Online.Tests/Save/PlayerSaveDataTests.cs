/*
 * Feeds PlayerSaveData with bags, hero records, cards and encoded text, and checks the state that
 * results. The constructor loads the content tables first, since the tests look up items, cards
 * and hero templates. The save is new for each test because xUnit creates the class anew for each.
 */
using System.Collections.Generic;
using Brindlex.Table;
using Common;
using purchase;
using Xunit;

namespace GameLogic.Tests;

public sealed class PlayerSaveDataTests
{
    private readonly PlayerSaveData save = new();

    public PlayerSaveDataTests() => ContentDatabases.LoadContent();

    [Fact]
    public void AReplyTouchesOnlyWhatDiffers()
    {
        save.items.CopyFrom(new Dictionary<int, int> { [1] = 1, [2] = 2, [3] = 3 });
        var told = new List<(MapChange, int)>();
        save.items.EntryChanged += (change, item, _) => told.Add((change, item));
        save.items.CopyFrom(new Dictionary<int, int> { [2] = 20, [4] = 4 });
        // Entries of the new map are handled first, in its order: 2 changes from 2 to 20 and 4 is
        // added. Then 1 and 3, which it lacks, are removed.
        Assert.Equal([(MapChange.Replace, 2), (MapChange.Add, 4), (MapChange.Remove, 1), (MapChange.Remove, 3)], told);
        // The same pairs in another order are no change, so no further event is raised and the
        // count stays at 4.
        save.items.CopyFrom(new Dictionary<int, int> { [4] = 4, [2] = 20 });
        Assert.Equal(4, told.Count);
    }

    [Fact]
    public void ABagTellsWhichPartsItBrings()
    {
        save.SetItemNum(5, 1);
        // With no mask set, the currencies and the stamina are taken over and the items are left
        // alone, so item 5 keeps its 1.
        save.SaveAllItemValue(new AllItemValue { cassette = 7, diamond = 8, stamina = 9 });
        Assert.Equal((7, 8, 1), (save.GetItemNum(GameConfig.Item_Material_Cassette_ID), save.GetItemNum(GameConfig.Item_Material_Diamond_ID), save.GetItemNum(5)));
        Assert.Equal(9, Brindlex.StaminaManager.Instance.Stamina);
        // The mask names the items and the bag brings none, so this means "no items" and empties
        // the map.
        save.SaveAllItemValue(new AllItemValue { changeMask = (int)AllItemValueChangeType.Item });
        Assert.Empty(save.items);

        // A draw does not introduce what came from elsewhere.
        save.SaveAllItemValue(new AllItemValue { changeMask = (int)AllItemValueChangeType.VoidArtifact, voidArtifactInBag = new() { [1] = new VoidArtifactValue { itemID = 240101 } } });
        Assert.Equal([240101], save.artifactHeld);
    }

    /// <summary>As much as it then gives in a battle.</summary>
    [Fact]
    public void ARelicPromisesNoPointTooMany()
    {
        new VoidArtifactValue { itemID = 240201, startNum = 3, level = 11, awakeLevel = 2 }.GetAttrNum(out var life, out _);
        Assert.Equal(30, life);
    }

    [Fact]
    public void AHeroOfLevelZeroWearsModsButIsLocked()
    {
        // Hero 3 has level 2 and hero 1 has level 0. Both get an entry for mods, but only hero 3
        // gets a level and counts as unlocked.
        save.SaveHeroInfoData(new() { [3] = new HeroInfo { level = new LevelInfo { level = 2 } }, [1] = new HeroInfo { level = new LevelInfo() } });
        Assert.Equal([3], save.unlockHeroIndex);
        Assert.Equal([3], save.heroLevel.Keys);
        Assert.Equal([3, 1], save.heroModInSlot.Keys);
    }

    [Fact]
    public void ALastingCardEndsAdverts()
    {
        // A card that is counted in days is not enough to remove adverts; the one with
        // ForeverVipCardId is.
        save.SaveVIPCardInfo(new() { [VIPCardManager.Instance.GetAllItem().Find(card => card.Day > 0).ID] = new VIPCardData() });
        Assert.False(save.VIPRemoveAD);
        save.SaveVIPCardInfo(new() { [GameConfig.ForeverVipCardId] = new VIPCardData() });
        Assert.True(save.VIPRemoveAD);
    }

    [Fact]
    public void LevelsTravelAsPairs()
    {
        save.statData.upgradecardLevel.CopyFrom(new Dictionary<int, int> { [3] = 1, [5] = 0, [7] = 2 });
        // Each number is followed by a space, the last one too. Card 5 is left out because its
        // level is 0.
        Assert.Equal("3 1 7 2 ", save.GetUpgradeCardLevelData());
        // The 9 at the end has no partner and is dropped, whereas text that is not a number
        // throws.
        Assert.Equal(new() { [3] = 1, [7] = 2 }, PlayerSaveData.GetTalentUpgradeMap("3 1 7 2 9"));
        Assert.Empty(PlayerSaveData.GetTalentUpgradeMap(""));
        Assert.Throws<System.FormatException>(static () => PlayerSaveData.GetTalentUpgradeMap("3 x"));
    }

    [Fact]
    public void ModsTravelAsText()
    {
        var mods = new Dictionary<HeroInfoModSlotKey, ModValue> { [new HeroInfoModSlotKey { slotIndex = 2 }] = new() { id = 4, itemID = 5, level = 6, brands = [1, 4] } };
        save.heroModInSlot[1] = mods;
        Assert.Equal(mods, PlayerSaveData.GetCommonUpgradeModInfo(save.GetCommonUpgradeModData(1)));
        // Hero 0 has no mods, and what is written for him must read back as an empty map.
        Assert.Empty(PlayerSaveData.GetCommonUpgradeModInfo(save.GetCommonUpgradeModData(0)));
    }

    [Fact]
    public void AFreshHeroIsAsHisTemplateSays()
    {
        var attributes = PrefabDataPlayer.GetPlayerAttribute(1);
        // This save holds no upgrades, so nothing is added to the template's maxHp and damage.
        Assert.Equal(new PlayerSaveData.HeroAttrOutGame(attributes.maxHp, attributes.damage), save.GetFinalHeroAttrOutGame(1));
    }
}
