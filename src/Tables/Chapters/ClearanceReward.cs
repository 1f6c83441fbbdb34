using System.Collections.Generic;

namespace Brindlex.Table;

public enum AwardType
{
    AwardTypeFirst = 0,
    AwardTypeScore1 = 1,
    AwardTypeScore2 = 2,
    AwardTypeScore3 = 3,
    AwardTypeScore4 = 4,
    AwardTypeScore5 = 5,
}

/// <summary>Awards of a chapter: for the first clear and for the five score grades.</summary>
[Table(nameof(Chapter), nameof(AwardType))]
public partial class ClearanceReward
{
    public int Chapter { get; set; }
    public AwardType AwardType { get; set; }
    public int Difficult { get; set; }
    public int PlayerNumber { get; set; }
    [RefersTo(typeof(Award))] public List<int> AwardID { get; set; }
    [RefersTo(typeof(Limit))] public int LimitID { get; set; }
}
