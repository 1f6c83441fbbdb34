using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Items for a step of a tutorial.</summary>
[Table(nameof(ID), nameof(Step))]
public partial class TutorialAward
{
    public int ID { get; set; }
    public int Step { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> Awards { get; set; }
}
