using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;

namespace purchase;

/// <summary>One slot for a mod on a hero.</summary>
[Message]
public partial class HeroInfoModSlotKey : IComparable<HeroInfoModSlotKey>
{
    public int slotIndex { get; set; }

    public override bool Equals(object obj) => obj is HeroInfoModSlotKey other && other.slotIndex == slotIndex;

    public override int GetHashCode() => slotIndex;

    public int CompareTo(HeroInfoModSlotKey other) => slotIndex - other.slotIndex;
}

[Message]
public partial class ModValue
{
    /// <summary>Its own number: two mods of one kind differ in it.</summary>
    public int id { get; set; }

    public int itemID { get; set; }

    public int level { get; set; }

    /// <summary>Brand types.</summary>
    public List<int> brands { get; set; }

    public override bool Equals(object obj) => obj is ModValue other && other.id == id && other.itemID == itemID && other.level == level
        && (brands == null ? other.brands == null : other.brands != null && brands.SequenceEqual(other.brands));

    public override int GetHashCode() => HashCode.Combine(id, itemID, level, brands?.Count);
}

[Message]
public partial class VoidArtifactValue
{
    /// <summary>Its own number: two artifacts of one kind differ in it.</summary>
    public int id { get; set; }

    public int itemID { get; set; }

    public int level { get; set; }

    /// <summary>Steps taken.</summary>
    public int startNum { get; set; }

    public int exp { get; set; }

    public int awakeLevel { get; set; }

    public override bool Equals(object obj) => obj is VoidArtifactValue other && other.id == id && other.itemID == itemID && other.level == level
        && other.startNum == startNum && other.exp == exp && other.awakeLevel == awakeLevel;

    public override int GetHashCode() => HashCode.Combine(id, itemID, level, startNum, exp, awakeLevel);
}

/// <summary>Rewards that the server fixed when the battle began.</summary>
[Message]
public partial class BattleFixedReward
{
    public ulong battleID { get; set; }

    /// <summary>At most two a floor.</summary>
    public List<BattleFixedRewardItem> rifts { get; set; }

    /// <summary>At most two a floor.</summary>
    public List<BattleFixedRewardItem> chooseAwards { get; set; }

    public List<IntKeyValuePair> bossDrop { get; set; }
}

[Message]
public partial class BattleFixedRewardItem
{
    public List<IntKeyValuePair> drops { get; set; }

    /// <summary>-1 while nothing is chosen.</summary>
    public int selectIndex { get; set; }

    public int episode { get; set; }

    public int indexInEpisode { get; set; }
}
