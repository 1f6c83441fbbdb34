namespace Brindlex.Table;

public enum ActivityType
{
    EA_PlayerFirstPay = 0,
    EA_SevenDayLogin = 1,
    EA_BattlePass = 2,
}

/// <summary>An activity that the server can run for a player.</summary>
[Table(nameof(ID))]
public partial class Activity
{
    public int ID { get; set; }
    [Field(3)] public string Name { get; set; }
    public ActivityType Type { get; set; }
}
