namespace Brindlex.Table;

/// <summary>A common upgrade that stays locked until the player has passed a chapter.</summary>
[Table(nameof(ID))]
public partial class CommonUpgradeUnlockConfig
{
    public int ID { get; set; }
    public int UnlockChapter { get; set; }

    /// <summary>The hint, shown as it stands.</summary>
    public string Desc { get; set; }
}
