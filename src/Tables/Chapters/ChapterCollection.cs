using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>How an episode is played. Every chapter, episode and number of players that can be played has a row, episodes in ascending order.</summary>
[Table(nameof(Chapter), nameof(Episode), nameof(PlayerNum))]
public partial class ChapterCollection
{
    public int Chapter { get; set; }
    public int Episode { get; set; }
    public int PlayerNum { get; set; }
    public int EntranceFee { get; set; }

    /// <summary>The route, rows of <see cref="Flow"/>.</summary>
    [RefersTo(typeof(Flow))] public int FlowID { get; set; }

    public int SecretRoomCount { get; set; }

    // Drop lists that a cleared room generates from, by its drop type.
    [NamesRecord("all_asset_drop_list")] public List<int> SceneDropTypeEnergy { get; set; }
    [NamesRecord("all_asset_drop_list")] public List<int> SceneDropTypeItem { get; set; }
    [NamesRecord("all_asset_drop_list")] public List<int> SceneDropTypeCoin { get; set; }
    [NamesRecord("all_asset_drop_list")] public List<int> SceneDropTypeHealth { get; set; }
    [NamesRecord("all_asset_drop_list")] public List<int> SceneDropTypeToken { get; set; }
    [NamesRecord("all_asset_drop_list")] public List<int> SceneDropTypeExtension { get; set; }

    /// <summary>Offers of the award trigger, with a weight each.</summary>
    public List<SelectAward> SelectAward { get; set; }

    public List<int> SelectAwardWeight { get; set; }

    // Percentages; 100 leaves a monster as it is.
    public int MonsterHPRatio { get; set; }
    public int MonsterDamageRatio { get; set; }
    public int BossHPRatio { get; set; }
    public int BossDamageRatio { get; set; }
}

/// <summary>One offer: an item of each drop list.</summary>
[Record]
public partial class SelectAward
{
    [NamesRecord("all_asset_drop_list")] public List<int> Droplist { get; set; }
}
