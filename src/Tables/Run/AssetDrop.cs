using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Destructible chunks of a floor. The first row that fits the run counts.</summary>
[Table(nameof(ID))]
public partial class AssetDrop
{
    public int ID { get; set; }
    public Difficulty Difficult { get; set; }
    public int Chapter { get; set; }
    public int Episode { get; set; }
    public int PlayerNum { get; set; }
    [NamesRecord("all_asset_drop_list")] public int AssetDropList { get; set; }

    /// <summary>The chunk that opens the way to the secret room.</summary>
    public string ChunkPortalPrefabPath { get; set; }

    /// <summary>The plain chunk.</summary>
    public string ChunkPurePrefabPath { get; set; }

    /// <summary>Candidates for every free chunk place, with a weight each.</summary>
    public List<string> ChunkItemPaths { get; set; }

    public List<int> ChunkItemWeights { get; set; }
}
