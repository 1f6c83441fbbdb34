namespace Brindlex.Table;

/// <summary>A main mission.</summary>
[Table("9EAEEC783989AD68818EDF07984E27E6")]
public partial class MainTask
{
    public int ID { get; set; }
    public string TaskKey { get; set; }
    public int Exp { get; set; }
    public TaskCondition Condition { get; set; }
}

/// <summary>A named run of main missions.</summary>
[Table("A507B5FBD9B9654CFB6E92FAF0EB9132")]
public partial class MainTaskConfig
{
    public int ID { get; set; }
    public string Name { get; set; }
    public int TaskBegin { get; set; }
    public int TaskEnd { get; set; }
}
