using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message]
public partial class PlayerRequestStartResearch : IRequest, IRequestShouldShowLoading
{
    /// <summary>True: weapon research; false: chip research.</summary>
    public bool isWeapon { get; set; }
}

[Message]
public partial class CallbackStartResearch : ICallback
{
    /// <summary>Weapon being researched (asset id; 0 when none).</summary>
    public int currentResearchWeapon { get; set; }

    /// <summary>Start of the weapon research, server time in seconds.</summary>
    public long currentResearchWeaponStartTime { get; set; }

    /// <summary>Chip being researched (card id; 0 when none).</summary>
    public int currentResearchChip { get; set; }

    /// <summary>Start of the chip research, server time in seconds.</summary>
    public long currentResearchChipStartTime { get; set; }

    /// <summary>Researches done today.</summary>
    public int todayResearchCount { get; set; }

    /// <summary>Levels of assets by asset id.</summary>
    public Dictionary<int, int> assetLevel { get; set; }

    /// <summary>Levels of chips by root card id.</summary>
    public Dictionary<int, int> chipLevel { get; set; }
}

[Message]
public partial class PlayerRequestCompleteResearch : IRequest, IRequestShouldShowLoading
{
    /// <summary>True: weapon research; false: chip research.</summary>
    public bool isWeapon { get; set; }

    /// <summary>Finish at once by watching an advert.</summary>
    public bool byAd { get; set; }
}

[Message]
public partial class CallbackCompleteResearch : ICallback
{
    /// <summary>Weapon being researched (asset id; 0 when none).</summary>
    public int currentResearchWeapon { get; set; }

    /// <summary>Start of the weapon research, server time in seconds.</summary>
    public long currentResearchWeaponStartTime { get; set; }

    /// <summary>Chip being researched (card id; 0 when none).</summary>
    public int currentResearchChip { get; set; }

    /// <summary>Start of the chip research, server time in seconds.</summary>
    public long currentResearchChipStartTime { get; set; }

    /// <summary>Researches done today.</summary>
    public int todayResearchCount { get; set; }

    /// <summary>Levels of assets by asset id, after the research.</summary>
    public Dictionary<int, int> assetLevel { get; set; }

    /// <summary>Levels of chips by root card id, after the research.</summary>
    public Dictionary<int, int> chipLevel { get; set; }
}

[Message]
public partial class PlayerRequestMineUAVUpgrade : IRequest, IRequestShouldShowLoading
{
    /// <summary>Row id of the material in the item table.</summary>
    public int itmeID { get; set; }
}

[Message]
public partial class CallbackMineUAVUpgrade : ICallback
{
    /// <summary>Mining drones by drone id.</summary>
    public Dictionary<int, MineUAVData> mineUAV { get; set; }

    /// <summary>Time of the last mining collection, UTC seconds.</summary>
    [Field(3)]
    public long lastMineUAVCollectTime { get; set; }

    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }
}

[Message]
public partial class PlayerRequestMineUAVCollect : IRequest, IRequestShouldShowLoading
{
    /// <summary>The player watched an advert for this collection.</summary>
    [Field(2)]
    public bool byAd { get; set; }
}

[Message]
public partial class CallbackMineUAVCollect : ICallback
{
    /// <summary>Mining drones by drone id.</summary>
    public Dictionary<int, MineUAVData> mineUAV { get; set; }

    /// <summary>Items collected and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>Time of the last mining collection, UTC seconds.</summary>
    public long lastMineUAVCollectTime { get; set; }
}

[Message]
public partial class PlayerRequestRapidMineUAVCollect : IRequest, IRequestShouldShowLoading
{
    /// <summary>Code for claiming double; 0 for a new claim; the code comes from the previous quick claim.</summary>
    public long doubleCode { get; set; }
}

[Message]
public partial class CallbackRapidMineUAVCollect : ICallback
{
    /// <summary>Code with which this claim can be doubled.</summary>
    public long doubleCode { get; set; }

    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItem { get; set; }

    /// <summary>Time the next quick idle reward becomes available.</summary>
    public long nextRapidAFKResetTime { get; set; }

    /// <summary>Quick idle rewards claimed today.</summary>
    public int todayRapidAFKCount { get; set; }
}

[Message]
public partial class PlayerRequestAdRewardDaily : IRequest, IRequestShouldShowLoading;

[Message]
public partial class CallbackAdRewardDaily : ICallback
{
    /// <summary>Daily advert rewards claimed today.</summary>
    public int adRewardDailyCount { get; set; }

    /// <summary>End of the cooldown, UTC seconds.</summary>
    public long nextTimeCDFinish { get; set; }

    /// <summary>Bag after the reward.</summary>
    public AllItemValue items { get; set; }
}

[Message]
public partial class PlayerRequestGetDailyTask : IRequest, IRequestShouldShowLoading;

[Message]
public partial class CallbackGetDailyTask : ICallback
{
    /// <summary>Daily tasks by task id.</summary>
    public Dictionary<int, TaskInfo> tasks { get; set; }

    /// <summary>Daily activeness rewards: 0 not claimed, 1 claimed.</summary>
    public Dictionary<int, int> taskActivenessAward { get; set; }
}

[Message]
public partial class PlayerRequestReceiveDailyTaskAward : IRequest, IRequestShouldShowLoading
{
    /// <summary>Task id.</summary>
    public int taskId { get; set; }
}

[Message]
public partial class CallbackReceiveDailyTaskAward : ICallback
{
    /// <summary>Account experience after the reward.</summary>
    public long exp { get; set; }

    /// <summary>Daily activeness after the reward.</summary>
    public int activeness { get; set; }
}

[Message]
public partial class PlayerRequestReceiveDailyActivenessAward : IRequest, IRequestShouldShowLoading
{
    /// <summary>Activeness reward id.</summary>
    public int awardId { get; set; }

    /// <summary>Code for claiming double; 0 for a new claim; the code comes from the previous reply of this request.</summary>
    public long doubleCode { get; set; }
}

[Message]
public partial class CallbackReceiveDailyActivenessAward : ICallback
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>Code with which this claim can be doubled.</summary>
    public long doubleCode { get; set; }
}

[Message]
public partial class PlayerRequestGetWeeklyTask : IRequest, IRequestShouldShowLoading;

[Message]
public partial class CallbackGetWeeklyTask : ICallback
{
    /// <summary>Weekly tasks by task id.</summary>
    public Dictionary<int, TaskInfo> tasks { get; set; }

    /// <summary>Activeness rewards: 0 not claimed, 1 claimed.</summary>
    public Dictionary<int, int> taskActivenessAward { get; set; }
}

[Message]
public partial class PlayerRequestReceiveWeeklyTaskAward : IRequest, IRequestShouldShowLoading
{
    /// <summary>Task id.</summary>
    public int taskId { get; set; }
}

[Message]
public partial class CallbackReceiveWeeklyTaskAward : ICallback
{
    /// <summary>Account experience after the reward.</summary>
    public long exp { get; set; }

    /// <summary>Weekly activeness after the reward.</summary>
    public int activeness { get; set; }
}

[Message]
public partial class PlayerRequestReceiveWeeklyActivenessAward : IRequest, IRequestShouldShowLoading
{
    /// <summary>Activeness reward id.</summary>
    public int awardId { get; set; }

    /// <summary>Code for claiming double; 0 for a new claim; the code comes from the previous reply of this request.</summary>
    public long doubleCode { get; set; }
}

[Message]
public partial class CallbackReceiveWeeklyActivenessAward : ICallback
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>Code with which this claim can be doubled.</summary>
    public long doubleCode { get; set; }
}

[Message]
public partial class PlayerRequestGetMainTasks : IRequest, IRequestShouldShowLoading;

[Message]
public partial class CallbackGetMainTasks : ICallback
{
    /// <summary>Display position to the id of the main task shown there.</summary>
    public Dictionary<int, int> currentMainTask { get; set; }

    /// <summary>Main tasks by task id.</summary>
    public Dictionary<int, TaskInfo> tasks { get; set; }
}

[Message]
public partial class PlayerRequestReceiveMainTaskAward : IRequest, IRequestShouldShowLoading
{
    /// <summary>Task id.</summary>
    public int taskId { get; set; }
}

[Message]
public partial class CallbackReceiveMainTaskAward : ICallback
{
    /// <summary>Account experience after the reward.</summary>
    public long exp { get; set; }
}

[Message]
public partial class PlayerRequestGetMainTask : IRequest, IRequestShouldShowLoading
{
    /// <summary>Main task id.</summary>
    public int id { get; set; }
}

[Message]
public partial class CallbackGetMainTask : ICallback
{
    /// <summary>Task id.</summary>
    public int taskId { get; set; }

    /// <summary>The task's state.</summary>
    public TaskInfo taskInfo { get; set; }
}

[Message]
public partial class PlayerRequestGetAccountTask : IRequest, IRequestShouldShowLoading
{
    /// <summary>Account task id.</summary>
    public int taskId { get; set; }
}

[Message]
public partial class CallbackGetAccountTask : ICallback
{
    /// <summary>The task's state.</summary>
    public TaskInfo taskInfo { get; set; }
}

[Message]
public partial class PlayerRequestReceiveAccountTaskAward : IRequest, IRequestShouldShowLoading
{
    /// <summary>Account task id.</summary>
    public int taskId { get; set; }
}

[Message]
public partial class CallbackReceiveAccountTaskAward : ICallback
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }
}

[Message]
public partial class PlayerRequestReceiveMail : IRequest, IRequestShouldShowLoading
{
    /// <summary>Mail id.</summary>
    public long mailId { get; set; }
}

[Message]
public partial class CallbackReceiveMail : ICallback
{
    /// <summary>Attachments granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }
}

[Message]
public partial class PlayerRequestReceiveMailBatch : IRequest, IRequestShouldShowLoading;

[Message]
public partial class CallbackReceiveMailBatch : ICallback
{
    /// <summary>Attachments granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }
}
