namespace Brindlex.Table;

[Table("6C918C91987816D6EC9AB21B4C4AD190")]
public partial class AdRewardChestKey
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
}

[Table("6C918C91987816D6EC9AB21B4C4AD190")]
public partial class AdRewardChipUnlock
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
}

[Table("6C918C91987816D6EC9AB21B4C4AD190")]
public partial class AdRewardHeroTrial
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
}

[Table("6C918C91987816D6EC9AB21B4C4AD190")]
public partial class AdRewardRefreshObelisk
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
}

[Table("6C918C91987816D6EC9AB21B4C4AD190")]
public partial class AdRewardRelive
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
}
