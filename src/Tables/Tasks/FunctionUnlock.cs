namespace Brindlex.Table;

/// <summary>Functions of the hall that open with the player's progress.</summary>
public enum UnlockFunction
{
    UFFirstPay = 0,
    UFTasks = 1,
    UFNewPlayerGift = 2,
    UFAFK = 3,
    UFRapidAFK = 4,
    UFTower = 5,
    UFResearch = 6,
    UFShop = 7,
    UFGacha = 8,
}

/// <summary>The episode that opens a function and its texts.</summary>
[Table(nameof(Type))]
public partial class FunctionUnlock
{
    public UnlockFunction Type { get; set; }
    public int Chapter { get; set; }
    public int Episode { get; set; }

    /// <summary>Hint while it is locked.</summary>
    [Field(5)] public string TipsKey { get; set; }

    /// <summary>Text when it has opened.</summary>
    public string DescKey { get; set; }
}
