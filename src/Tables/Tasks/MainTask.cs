/*
 * Defines main missions and the named runs that group them by a begin and an end number.
 */
namespace Brindlex.Table;

/// <summary>A main mission.</summary>
[Table(nameof(ID))]
public partial class MainTask
{
    public int ID { get; set; }
    public string TaskKey { get; set; }
    public int Exp { get; set; }
    public TaskCondition Condition { get; set; }
}

/// <summary>A named run of main missions.</summary>
[Table(nameof(ID))]
public partial class MainTaskConfig
{
    public int ID { get; set; }
    public string Name { get; set; }
    /// <summary>
    /// Neither bound carries RefersTo, so TableReferences does not look them up.
    /// </summary>
    public int TaskBegin { get; set; }
    public int TaskEnd { get; set; }
}
