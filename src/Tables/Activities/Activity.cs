namespace Brindlex.Table;

public enum ActivityType
{
    EA_PlayerFirstPay = 0,
    EA_SevenDayLogin = 1,
    EA_BattlePass = 2,
}

/// <summary>An activity that the server can run for a player.</summary>
[Table("F49FE936ED59517E363B22178C6D9CFF")]
public partial class Activity
{
    public int ID { get; set; }
    [Field(3)] public string Name { get; set; }
    public ActivityType Type { get; set; }
}
