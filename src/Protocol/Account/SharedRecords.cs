using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message]
public partial class AllItemValue
{
    /// <summary>Bit set of AllItemValueChangeType: which collection fields changed.</summary>
    public int changeMask { get; set; }

    /// <summary>Cassettes held after the change.</summary>
    public int cassette { get; set; }

    /// <summary>Diamonds held after the change.</summary>
    public int diamond { get; set; }

    /// <summary>Stamina after the change.</summary>
    public int stamina { get; set; }

    /// <summary>Materials and other items, item id to count (bit 1).</summary>
    public Dictionary<int, int> items { get; set; }

    /// <summary>Void artifacts in the bag, by instance id (bit 2).</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactInBag { get; set; }

    /// <summary>Mods in the bag, by instance id (bit 4).</summary>
    public Dictionary<int, ModValue> modInBag { get; set; }

    /// <summary>Levels of assets (weapons and items) by asset id (bit 8).</summary>
    public Dictionary<int, int> assetLevel { get; set; }

    /// <summary>Unlocked heroes by hero id (bit 16).</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }

    /// <summary>Some item reached its capacity.</summary>
    public bool haveFullItem { get; set; }

    /// <summary>New unlocks to announce (bit 32).</summary>
    public NewUnlockInfo newUnlockInfo { get; set; }

    /// <summary>Data of the open activities, by activity id (bit 64).</summary>
    public Dictionary<int, ActivityData> activityInfo { get; set; }

    public bool TypeDataChanged(AllItemValueChangeType types) => (changeMask & (int)types) != 0;
}

[Message]
public partial class GetItemInfo
{
    /// <summary>Items obtained, item id to count; shown to the player.</summary>
    public Dictionary<int, int> getItems { get; set; }

    /// <summary>Bag contents after the grant.</summary>
    public AllItemValue leftItems { get; set; }
}

[Message]
public partial class NewUnlockInfo
{
    /// <summary>Newly unlocked assets to announce.</summary>
    public HashSet<int> newUnlockAssets { get; set; }

    /// <summary>Newly unlocked chips to announce.</summary>
    public HashSet<int> newUnlockChips { get; set; }

    /// <summary>Newly unlocked functions to announce.</summary>
    public HashSet<int> newUnlockFunctions { get; set; }

    /// <summary>Newly unlocked heroes to announce.</summary>
    public HashSet<int> newUnlockHeros { get; set; }

    /// <summary>Heroes flagged as new on the hero button.</summary>
    public HashSet<int> newUnlockHerosToBeClick { get; set; }
}

[Message]
public partial class LevelInfo
{
    /// <summary>Current level.</summary>
    public int level { get; set; }

    /// <summary>Current experience.</summary>
    public int exp { get; set; }
}

[Message]
public partial class AccountLevelInfo
{
    /// <summary>Account level.</summary>
    public int level { get; set; }

    /// <summary>Experience within the level.</summary>
    public long exp { get; set; }
}

[Message]
public partial class HeroInfo
{
    /// <summary>Mods in the slots.</summary>
    [Field(3)]
    public Dictionary<HeroInfoModSlotKey, ModValue> modInSlot { get; set; }

    /// <summary>The hero's level and experience.</summary>
    public LevelInfo level { get; set; }
}

[Message]
public partial class MineUAVData
{
    /// <summary>Drone level.</summary>
    public int level { get; set; }

    /// <summary>Server UTC time, seconds.</summary>
    public long startTime { get; set; }

    public override bool Equals(object obj) => obj is MineUAVData other && other.level == level && other.startTime == startTime;

    public override int GetHashCode() => System.HashCode.Combine(level, startTime);
}

[Message]
public partial class ShopInfo
{
    /// <summary>Row id in the shop table.</summary>
    public int id { get; set; }

    public int level { get; set; }

    /// <summary>Next refresh of the shop, UTC seconds.</summary>
    public long nextResetTime { get; set; }

    /// <summary>Purchases per item index in this period.</summary>
    public Dictionary<int, int> buyCount { get; set; }

    /// <summary>Refreshes in this period; 0 after each reset.</summary>
    public int refreshCount { get; set; }
}

[Message]
public partial class ShopGiftData
{
    /// <summary>Row id in the limited-time offer table.</summary>
    public int id { get; set; }

    /// <summary>Time the offer was pushed, UTC seconds.</summary>
    public long pushTime { get; set; }

    /// <summary>End of the offer, UTC seconds.</summary>
    public long endTime { get; set; }

    public override bool Equals(object obj) => obj is ShopGiftData other && other.id == id && other.pushTime == pushTime && other.endTime == endTime;

    public override int GetHashCode() => System.HashCode.Combine(id, pushTime, endTime);
}

[Message]
public partial class VIPCardData
{
    /// <summary>Expiry time, UTC seconds.</summary>
    public long expireTime { get; set; }
}

[Message]
public partial class ActivityData
{
    /// <summary>Statistics the activity uses.</summary>
    public Dictionary<int, int> statData { get; set; }

    /// <summary>Custom data of the activity.</summary>
    public Dictionary<string, string> customData { get; set; }

    /// <summary>Start time, UTC seconds.</summary>
    public long startTime { get; set; }

    /// <summary>End time, UTC seconds.</summary>
    public long endTime { get; set; }

    /// <summary>Close time, UTC seconds.</summary>
    public long closeTime { get; set; }
}

[Message]
public partial class ChapterBattlePassData
{
    /// <summary>The pass was bought.</summary>
    public bool buyed { get; set; }

    /// <summary>Chapters whose rewards are unlocked.</summary>
    public HashSet<int> unlockChapter { get; set; }

    /// <summary>Chapters whose free reward was claimed.</summary>
    public HashSet<int> receivedFreeChapter { get; set; }

    /// <summary>Chapters whose paid reward was claimed.</summary>
    public HashSet<int> receivedPayedChapter { get; set; }
}

[Message]
public partial class ProductInfo
{
    /// <summary>Price row id; used to look up display data.</summary>
    public int priceID { get; set; }

    /// <summary>Store product id; always the one the server sent last.</summary>
    public string productID { get; set; }

    /// <summary>One string naming the shop item of the order; used to find the item when the payment answers.</summary>
    public string memo { get; set; }

    /// <summary>The store takes the money before anything is granted.</summary>
    public bool ShouldBuyProduct => !string.IsNullOrEmpty(productID);
}

[Message]
public partial class EndlessChapterLevelData
{
    public int bestTime { get; set; }

    /// <summary>Mask of the rewards obtained.</summary>
    public int gainAwardMask { get; set; }
}

[Message]
public partial class TaskInfo
{
    /// <summary>State of the task.</summary>
    public TaskStatus taskStatus { get; set; }

    /// <summary>Progress.</summary>
    public int currentValue { get; set; }

    /// <summary>Progress needed.</summary>
    public int targetValue { get; set; }
}

[Message]
public partial class AdRewardCount
{
    /// <summary>Claims used.</summary>
    public int nowCount { get; set; }

    /// <summary>Claims allowed.</summary>
    public int maxCount { get; set; }
}

[Message]
public partial class BattleRegion
{
    /// <summary>Region id.</summary>
    public int id { get; set; }

    /// <summary>Zone name.</summary>
    public string name { get; set; }

    /// <summary>Zone name shown to the player.</summary>
    public string uiName { get; set; }

    /// <summary>Battle-server front-end host.</summary>
    public string ip { get; set; }

    /// <summary>Battle-server front-end port.</summary>
    public int port { get; set; }
}

[Message]
public partial class TutorialFinishStep
{
    /// <summary>Main tutorial step.</summary>
    public int mainStep { get; set; }

    /// <summary>Counts from 1; 0 means never finished.</summary>
    public int subStep { get; set; }
}

[Message]
public partial class BattleData
{
    /// <summary>Hero chosen for the battle.</summary>
    public int selectedHeroId { get; set; }

    /// <summary>Heroes by hero id.</summary>
    public Dictionary<int, HeroInfo> heroInfo { get; set; }

    /// <summary>Common upgrade levels by upgrade id.</summary>
    public Dictionary<int, int> commonUpgrade { get; set; }

    /// <summary>Unlocked upgrade cards (chips).</summary>
    public List<int> unlockedUpgradeCard { get; set; }

    public List<int> unlockedAsset { get; set; }

    /// <summary>The unlucky vendor was rescued.</summary>
    public bool unluckVendor { get; set; }

    public int gameDifficulty { get; set; }
    public int voteType { get; set; }
    public string initialCardShop { get; set; }

    /// <summary>Highest level cleared.</summary>
    public int maxPassedLevel { get; set; }
}
