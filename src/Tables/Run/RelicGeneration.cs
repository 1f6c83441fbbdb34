using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Rifts and chests of a floor. The first row that fits the run counts.</summary>
[Table(nameof(ID))]
public partial class RelicGeneration
{
    public int ID { get; set; }
    public Difficulty Difficult { get; set; }
    public int Chapter { get; set; }
    public int Episode { get; set; }
    public int PlayerNum { get; set; }
    public string RiftPrefabPath { get; set; }

    /// <summary>The rift of rooms with a scene extension.</summary>
    public string RiftCursedPrefabPath { get; set; }

    /// <summary>The chest that rewards a cleared rift raid.</summary>
    public string RiftChestPrefabPath { get; set; }

    public List<string> LevelRelicPrefabPaths { get; set; }
    public List<int> LevelRelicWeights { get; set; }

    /// <summary>Candidates of a chest room, with a weight each.</summary>
    public List<string> LevelChestPrefabPaths { get; set; }

    public List<int> LevelChestWeights { get; set; }
}
