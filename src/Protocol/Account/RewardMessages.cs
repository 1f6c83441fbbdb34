using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message(116)]
public partial class PlayerRequestStartResearch : IRequest<CallbackStartResearch>, IRequestShouldShowLoading
{
    /// <summary>True: weapon research; false: chip research.</summary>
    public bool isWeapon { get; set; }
}

[Message(115)]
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

[Message(114)]
public partial class PlayerRequestCompleteResearch : IRequest<CallbackCompleteResearch>, IRequestShouldShowLoading
{
    /// <summary>True: weapon research; false: chip research.</summary>
    public bool isWeapon { get; set; }

    /// <summary>Finish at once by watching an advert.</summary>
    public bool byAd { get; set; }
}

[Message(113)]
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

[Message(120)]
public partial class PlayerRequestMineUAVUpgrade : IRequest<CallbackMineUAVUpgrade>, IRequestShouldShowLoading
{
    /// <summary>Row id of the material in the item table.</summary>
    public int itmeID { get; set; }
}

[Message(118)]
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

[Message(119)]
public partial class PlayerRequestMineUAVCollect : IRequest<CallbackMineUAVCollect>, IRequestShouldShowLoading
{
    /// <summary>The player watched an advert for this collection.</summary>
    [Field(2)]
    public bool byAd { get; set; }
}

[Message(117)]
public partial class CallbackMineUAVCollect : ICallback
{
    /// <summary>Mining drones by drone id.</summary>
    public Dictionary<int, MineUAVData> mineUAV { get; set; }

    /// <summary>Items collected and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>Time of the last mining collection, UTC seconds.</summary>
    public long lastMineUAVCollectTime { get; set; }
}

[Message(236)]
public partial class PlayerRequestRapidMineUAVCollect : IRequest<CallbackRapidMineUAVCollect>, IRequestShouldShowLoading
{
    /// <summary>Code for claiming double; 0 for a new claim; the code comes from the previous quick claim.</summary>
    public long doubleCode { get; set; }
}

[Message(235)]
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

[Message(122)]
public partial class PlayerRequestAdRewardDaily : IRequest<CallbackAdRewardDaily>, IRequestShouldShowLoading;

[Message(123)]
public partial class CallbackAdRewardDaily : ICallback
{
    /// <summary>Daily advert rewards claimed today.</summary>
    public int adRewardDailyCount { get; set; }

    /// <summary>End of the cooldown, UTC seconds.</summary>
    public long nextTimeCDFinish { get; set; }

    /// <summary>Bag after the reward.</summary>
    public AllItemValue items { get; set; }
}

[Message(186)]
public partial class PlayerRequestGetDailyTask : IRequest<CallbackGetDailyTask>, IQuestion, IRequestShouldShowLoading;

[Message(180)]
public partial class CallbackGetDailyTask : ICallback
{
    /// <summary>Daily tasks by task id.</summary>
    public Dictionary<int, TaskInfo> tasks { get; set; }

    /// <summary>Daily activeness rewards: 0 not claimed, 1 claimed.</summary>
    public Dictionary<int, int> taskActivenessAward { get; set; }
}

[Message(189)]
public partial class PlayerRequestReceiveDailyTaskAward : IRequest<CallbackReceiveDailyTaskAward>, IRequestShouldShowLoading
{
    public int taskId { get; set; }
}

[Message(183)]
public partial class CallbackReceiveDailyTaskAward : ICallback
{
    /// <summary>Account experience after the reward.</summary>
    public long exp { get; set; }

    /// <summary>Daily activeness after the reward.</summary>
    public int activeness { get; set; }
}

[Message(188)]
public partial class PlayerRequestReceiveDailyActivenessAward : IRequest<CallbackReceiveDailyActivenessAward>, IRequestShouldShowLoading
{
    /// <summary>Activeness reward id.</summary>
    public int awardId { get; set; }

    /// <summary>Code for claiming double; 0 for a new claim; the code comes from the previous reply of this request.</summary>
    public long doubleCode { get; set; }
}

[Message(182)]
public partial class CallbackReceiveDailyActivenessAward : ICallback
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>Code with which this claim can be doubled.</summary>
    public long doubleCode { get; set; }
}

[Message(187)]
public partial class PlayerRequestGetWeeklyTask : IRequest<CallbackGetWeeklyTask>, IQuestion, IRequestShouldShowLoading;

[Message(181)]
public partial class CallbackGetWeeklyTask : ICallback
{
    /// <summary>Weekly tasks by task id.</summary>
    public Dictionary<int, TaskInfo> tasks { get; set; }

    /// <summary>Activeness rewards: 0 not claimed, 1 claimed.</summary>
    public Dictionary<int, int> taskActivenessAward { get; set; }
}

[Message(191)]
public partial class PlayerRequestReceiveWeeklyTaskAward : IRequest<CallbackReceiveWeeklyTaskAward>, IRequestShouldShowLoading
{
    public int taskId { get; set; }
}

[Message(185)]
public partial class CallbackReceiveWeeklyTaskAward : ICallback
{
    /// <summary>Account experience after the reward.</summary>
    public long exp { get; set; }

    /// <summary>Weekly activeness after the reward.</summary>
    public int activeness { get; set; }
}

[Message(190)]
public partial class PlayerRequestReceiveWeeklyActivenessAward : IRequest<CallbackReceiveWeeklyActivenessAward>, IRequestShouldShowLoading
{
    /// <summary>Activeness reward id.</summary>
    public int awardId { get; set; }

    /// <summary>Code for claiming double; 0 for a new claim; the code comes from the previous reply of this request.</summary>
    public long doubleCode { get; set; }
}

[Message(184)]
public partial class CallbackReceiveWeeklyActivenessAward : ICallback
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>Code with which this claim can be doubled.</summary>
    public long doubleCode { get; set; }
}

[Message(203)]
public partial class PlayerRequestGetMainTasks : IRequest<CallbackGetMainTasks>, IQuestion, IRequestShouldShowLoading;

[Message(202)]
public partial class CallbackGetMainTasks : ICallback
{
    /// <summary>Display position to the id of the main task shown there.</summary>
    public Dictionary<int, int> currentMainTask { get; set; }

    /// <summary>Main tasks by task id.</summary>
    public Dictionary<int, TaskInfo> tasks { get; set; }
}

[Message(201)]
public partial class PlayerRequestReceiveMainTaskAward : IRequest<CallbackReceiveMainTaskAward>, IRequestShouldShowLoading
{
    public int taskId { get; set; }
}

[Message(199)]
public partial class CallbackReceiveMainTaskAward : ICallback
{
    /// <summary>Account experience after the reward.</summary>
    public long exp { get; set; }
}

[Message(200)]
public partial class PlayerRequestGetMainTask : IRequest<CallbackGetMainTask>, IQuestion, IRequestShouldShowLoading
{
    /// <summary>Main task id.</summary>
    public int id { get; set; }
}

[Message(198)]
public partial class CallbackGetMainTask : ICallback
{
    public int taskId { get; set; }

    /// <summary>The task's state.</summary>
    public TaskInfo taskInfo { get; set; }
}

[Message(225)]
public partial class PlayerRequestGetAccountTask : IRequest<CallbackGetAccountTask>, IQuestion, IRequestShouldShowLoading
{
    /// <summary>Account task id.</summary>
    public int taskId { get; set; }
}

[Message(223)]
public partial class CallbackGetAccountTask : ICallback
{
    /// <summary>The task's state.</summary>
    public TaskInfo taskInfo { get; set; }
}

[Message(226)]
public partial class PlayerRequestReceiveAccountTaskAward : IRequest<CallbackReceiveAccountTaskAward>, IRequestShouldShowLoading
{
    /// <summary>Account task id.</summary>
    public int taskId { get; set; }
}

[Message(224)]
public partial class CallbackReceiveAccountTaskAward : ICallback
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }
}

[Message(28)]
public partial class PlayerRequestReceiveMail : IRequest<CallbackReceiveMail>, IRequestShouldShowLoading
{
    public long mailId { get; set; }
}

[Message(26)]
public partial class CallbackReceiveMail : ICallback
{
    /// <summary>Attachments granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }
}

[Message(138)]
public partial class PlayerRequestReceiveMailBatch : IRequest<CallbackReceiveMailBatch>, IRequestShouldShowLoading;

[Message(137)]
public partial class CallbackReceiveMailBatch : ICallback
{
    /// <summary>Attachments granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }
}
