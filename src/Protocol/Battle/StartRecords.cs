/*
 * Data records for mods, artifacts and rewards; none declares a command interface here, so they
 * serve as plain data, not as commands. BattleFixedReward nests BattleFixedRewardItem, which holds
 * drops in turn. The lists have no initial value and are null until something fills them.
 */
using System.Collections.Generic;
using Brindlex.Table;

namespace pto;

/// <summary>One slot for a mod on a hero.</summary>
[Message]
public partial class HeroInfoModSlotKey
{
    public int slotIndex { get; set; }

    /// <summary>
    /// Keys are equal by slot number, so a freshly built key finds an entry stored under another
    /// instance.
    /// </summary>
    public override bool Equals(object obj) => obj is HeroInfoModSlotKey other && other.slotIndex == slotIndex;

    /// <summary>
    /// Must agree with Equals. Changing slotIndex while the key is in a dictionary would make its
    /// entry unfindable.
    /// </summary>
    public override int GetHashCode() => slotIndex;
}

[Message]
public partial class ModValue
{
    public int id { get; set; }

    public int itemID { get; set; }

    public int level { get; set; }

    public List<int> brands { get; set; }
}

[Message]
public partial class VoidArtifactValue
{
    public int id { get; set; }

    public int itemID { get; set; }

    public int level { get; set; }

    public int startNum { get; set; }

    public int exp { get; set; }

    public int awakeLevel { get; set; }
}

/// <summary>Rewards that the server fixed when the battle began.</summary>
[Message]
public partial class BattleFixedReward
{
    public ulong battleID { get; set; }

    public List<BattleFixedRewardItem> rifts { get; set; }

    public List<BattleFixedRewardItem> chooseAwards { get; set; }

    public List<IntKeyValuePair> bossDrop { get; set; }
}

[Message]
public partial class BattleFixedRewardItem
{
    public List<IntKeyValuePair> drops { get; set; }

    public int selectIndex { get; set; }

    public int episode { get; set; }

    public int indexInEpisode { get; set; }
}
