using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message(271)]
public partial class PlayerRequestGenerateBattleFixedReward : IRequest<CallbackGenerateBattleFixedReward>, IRequestShouldShowLoading
{
    /// <summary>Id of the battle about to start.</summary>
    public ulong battleID { get; set; }

    /// <summary>Chapter about to be played.</summary>
    public int chapter { get; set; }

    /// <summary>Number of episodes of this chapter; the boss is in the last.</summary>
    public int maxEpisode { get; set; }
}

[Message(268)]
public partial class CallbackGenerateBattleFixedReward : ICallback
{
    /// <summary>This player's rewards for the chapter.</summary>
    public BattleFixedReward fixedReward { get; set; }
}

[Message(98)]
public partial class PlayerRequestBattleStart : IRequest<CallbackBattleStart>
{
    /// <summary>Battle id of the current battle.</summary>
    public ulong battleID { get; set; }

    /// <summary>Chapter being played.</summary>
    public int chapter { get; set; }

    /// <summary>Number of players.</summary>
    public int playerNum { get; set; }

    /// <summary>The hero levels of the players differ by at least the stamina table's rookie-bringer level difference.</summary>
    public bool levelGap { get; set; }
}

[Message(92)]
public partial class CallbackBattleStart : ICallback
{
    /// <summary>Battle id, as sent.</summary>
    public ulong battleID { get; set; }

    /// <summary>Chapter, as sent.</summary>
    public int chapter { get; set; }

    /// <summary>Number of players, as sent.</summary>
    public int playerNum { get; set; }

    /// <summary>The start was accepted.</summary>
    public bool success { get; set; }

    /// <summary>Stamina charged.</summary>
    public int costStamina { get; set; }

    /// <summary>Stamina left.</summary>
    public int stamina { get; set; }
}

[Message(30)]
public partial class PlayerRequestBattleData : IRequest<CallbackBattleData>, IQuestion, IRequestShouldShowLoading
{
    /// <summary>Hero chosen for the battle.</summary>
    public int selectedHeroId { get; set; }
}

[Message(29)]
public partial class CallbackBattleData : ICallback
{
    /// <summary>Serialised battle data.</summary>
    public byte[] battleData { get; set; }

    /// <summary>Battle token.</summary>
    public string token { get; set; }
}

[Message(269)]
public partial class PlayerRequestChooseAwardInGame : IRequest<Callback>
{
    public ulong battleID { get; set; }

    /// <summary>Floor (episode) number.</summary>
    public int episode { get; set; }

    /// <summary>Index of the question-mark room within the floor.</summary>
    public int indexInEpisode { get; set; }

    /// <summary>Index finally chosen; -1 when none.</summary>
    public int selectIndex { get; set; }
}

[Message(270)]
public partial class PlayerRequestCompleteRiftInGame : IRequest<Callback>
{
    public ulong battleID { get; set; }

    /// <summary>Floor (episode) number.</summary>
    public int episode { get; set; }

    /// <summary>Index of the rift room within the floor.</summary>
    public int indexInEpisode { get; set; }
}

[Message(127)]
public partial class PlayerRequestUseReliveCoin : IRequest<CallbackUseReliveCoin>, IForNow, IRequestShouldShowLoading
{
    /// <summary>No save remembers that the run has been paid for.</summary>
    [NotColumn]
    public bool IsForNow { get; set; }
}

[Message(125)]
public partial class CallbackUseReliveCoin : ICallback
{
    /// <summary>Bag after using the coin.</summary>
    public AllItemValue items { get; set; }
}

[Message(126)]
public partial class PlayerRequestUseChipRefreshGear : IRequest<CallbackUseChipRefreshGear>, IForNow, IRequestShouldShowLoading;

[Message(124)]
public partial class CallbackUseChipRefreshGear : ICallback
{
    /// <summary>Bag after using the gear.</summary>
    public AllItemValue items { get; set; }
}

[Message(36)]
public partial class PlayerRequestBattleEndStats : IRequest<CallbackBattleEndStats>, IRequestShouldShowLoading
{
    /// <summary>Battle id of the run.</summary>
    public ulong battleID { get; set; }

    /// <summary>Game mode of the run.</summary>
    public int gameMode { get; set; }

    /// <summary>The run was won.</summary>
    public bool passed { get; set; }

    /// <summary>Difficulty of the run.</summary>
    public int gameDifficulty { get; set; }

    /// <summary>Number of players in the run.</summary>
    [Field(6)]
    public int playerNumber { get; set; }

    /// <summary>Rooms explored in the run.</summary>
    public int roomExploredNumber { get; set; }

    /// <summary>Coins the local player holds at the end.</summary>
    public int moneyNumber { get; set; }

    /// <summary>Monsters killed by the local player and by teammates.</summary>
    public int killMonsterNumber { get; set; }

    /// <summary>Cassettes picked up in the run.</summary>
    public int pickCassetteNumber { get; set; }

    /// <summary>Local player's hit points at the end.</summary>
    public int hp { get; set; }

    /// <summary>Local player's maximum hit points.</summary>
    public int maxHp { get; set; }

    /// <summary>Local player's shield at the end.</summary>
    public int shield { get; set; }

    /// <summary>Local player's maximum shield.</summary>
    public int maxShield { get; set; }

    /// <summary>Local player's vitality at the end.</summary>
    public int vitaliy { get; set; }

    /// <summary>Local player's maximum vitality.</summary>
    public int maxVitaliy { get; set; }

    /// <summary>Local player's bombs at the end.</summary>
    public int bomb { get; set; }

    /// <summary>Local player's maximum bombs.</summary>
    public int maxBomb { get; set; }

    /// <summary>Local player's damage value shown on the panel.</summary>
    public int damage { get; set; }

    /// <summary>Local player's energy at the end.</summary>
    public int energy { get; set; }

    /// <summary>Rooms passed per floor; their sum equals roomExploredNumber.</summary>
    public List<int> roomExploredNumberEveryLevel { get; set; }

    /// <summary>Bosses killed by the local player and by teammates.</summary>
    public int killBossNumber { get; set; }

    /// <summary>Rifts completed.</summary>
    public int finishRiftNum { get; set; }

    /// <summary>Question-mark rooms visited.</summary>
    public int questionRoomNum { get; set; }

    /// <summary>Coins picked up in this run.</summary>
    public int pickCoinNum { get; set; }

    /// <summary>A bonfire was used.</summary>
    public bool usedBonfire { get; set; }

    /// <summary>Hero played.</summary>
    public int heroIndex { get; set; }

    /// <summary>Total duration of the run, seconds.</summary>
    public int roundTime { get; set; }

    /// <summary>Duration per floor, seconds.</summary>
    public List<int> roundTimeEveryFloor { get; set; }

    /// <summary>Chapter where the run ended.</summary>
    public int chapter { get; set; }

    /// <summary>Episode where the run ended.</summary>
    public int episode { get; set; }

    /// <summary>Bosses of the chapter's route.</summary>
    public int maxBossNum { get; set; }

    /// <summary>Rifts of the chapter's route.</summary>
    public int maxRiftNum { get; set; }

    /// <summary>Rooms of the chapter's route.</summary>
    public int maxRoomNum { get; set; }
}

[Message(33)]
public partial class CallbackBattleEndStats : ICallback
{
    /// <summary>Cassettes awarded for the run.</summary>
    [Field(3)]
    public int awardCassette { get; set; }

    /// <summary>Chapter now reached.</summary>
    public int chapter { get; set; }

    /// <summary>Episode now reached.</summary>
    public int episode { get; set; }

    /// <summary>First-clear rewards (item id to count).</summary>
    public Dictionary<int, int> firstClearanceItems { get; set; }

    /// <summary>Items obtained (item id to count).</summary>
    public Dictionary<int, int> scoreAwardItems { get; set; }

    /// <summary>Watching an advert gives a bonus.</summary>
    public bool watchADReward { get; set; }

    /// <summary>Multiplier of the advert bonus.</summary>
    public int watchADRewardRate { get; set; }

    /// <summary>The advert offer has the higher multiplier.</summary>
    public bool isHigherAdRewardRate { get; set; }

    /// <summary>Chapter the player entered.</summary>
    public int enteredChapter { get; set; }

    /// <summary>Stars obtained.</summary>
    public int endlessStar { get; set; }

    /// <summary>Time taken.</summary>
    public int roundTime { get; set; }

    /// <summary>Mask of the rewards obtained before.</summary>
    public int lastEndlessGainAwardMask { get; set; }

    /// <summary>Mask of the rewards obtained this time.</summary>
    public int currEndlessGainAwardMask { get; set; }

    /// <summary>Previous best time in endless mode.</summary>
    public int lastBestTime { get; set; }

    /// <summary>Bag contents now.</summary>
    public AllItemValue items { get; set; }

    /// <summary>The fixed rewards generated in advance (item id to count).</summary>
    public Dictionary<int, int> battleFixedReward { get; set; }

    /// <summary>Total number of lost battles of this player.</summary>
    public int missionFailedTimes { get; set; }

    /// <summary>Functions newly unlocked by this battle.</summary>
    [Field(21)]
    public NewUnlockInfo newUnlockInfo { get; set; }
}

[Message(112)]
public partial class PlayerRequestADGainClearanceReward : IRequest<CallbackADGainClearanceReward>, IRequestShouldShowLoading;

[Message(111)]
public partial class CallbackADGainClearanceReward : ICallback
{
    /// <summary>The extra clear reward.</summary>
    public GetItemInfo awardItems { get; set; }
}

[Message(68)]
public partial class PlayerRequestAdRoundBonus : IRequest<CallbackAdRoundBonus>, IRequestShouldShowLoading
{
    /// <summary>The reward amount before the bonus.</summary>
    public int cassette { get; set; }
}

[Message(61)]
public partial class CallbackAdRoundBonus : ICallback
{
    /// <summary>Advert bonuses used.</summary>
    public int nowAdCount { get; set; }

    /// <summary>Cassettes awarded.</summary>
    public int finalCassetteAward { get; set; }

    /// <summary>Cassettes left.</summary>
    public int leftCassette { get; set; }
}

[Message(103)]
public partial class PlayerRequestStamina : IRequest<CallbackStamina>, IQuestion;

[Message(97)]
public partial class CallbackStamina : ICallback
{
    /// <summary>Current stamina.</summary>
    public int stamina { get; set; }

    /// <summary>Milliseconds left until the next stamina regeneration.</summary>
    public int nextSettleLeftTime { get; set; }
}

[Message(99)]
public partial class PlayerRequestGainADStamina : IRequest<CallbackGainADStamina>, IRequestShouldShowLoading
{
    /// <summary>True: the request only inquires about the time left until the next advert claim.</summary>
    public bool inquireADStaminaLeftTime { get; set; }
}

[Message(93)]
public partial class CallbackGainADStamina : ICallback
{
    /// <summary>Stamina after the claim.</summary>
    public int stamina { get; set; }

    /// <summary>Advert claims today.</summary>
    public int staminaAwardByAd { get; set; }

    /// <summary>Time left until the next advert claim.</summary>
    public int gainADStaminaLeftTime { get; set; }
}

[Message(100)]
public partial class PlayerRequestGainRegulationTimeStamina : IRequest<CallbackGainRegulationTimeStamina>, IRequestShouldShowLoading;

[Message(94)]
public partial class CallbackGainRegulationTimeStamina : ICallback
{
    /// <summary>Stamina after the claim.</summary>
    public int stamina { get; set; }

    /// <summary>Mask of today's timed claims.</summary>
    public int staminaAwardByTime { get; set; }
}

[Message(129)]
public partial class PlayerRequestCheckStamina : IRequest<CallbackCheckStamina>, IQuestion, IRequestShouldShowLoading
{
    /// <summary>Chapter to be played.</summary>
    public int chapter { get; set; }

    /// <summary>The battle is played online with others.</summary>
    public bool multiPlayer { get; set; }
}

[Message(128)]
public partial class CallbackCheckStamina : ICallback
{
    /// <summary>Chapter, as sent.</summary>
    public int chapter { get; set; }

    /// <summary>As sent.</summary>
    public bool multiPlayer { get; set; }
}

[Message(102)]
public partial class PlayerRequestSendFriendStamina : IRequest<CallbackSendFriendStamina>, IRequestShouldShowLoading
{
    /// <summary>User ids of the friends to send stamina to.</summary>
    public List<string> friends { get; set; }
}

[Message(96)]
public partial class CallbackSendFriendStamina : ICallback
{
    /// <summary>User ids the stamina was sent to.</summary>
    public List<string> friends { get; set; }
}

[Message(101)]
public partial class PlayerRequestReceiveFriendStamina : IRequest<CallbackReceiveFriendStamina>, IRequestShouldShowLoading
{
    /// <summary>User ids of the friends whose gifts are taken.</summary>
    public List<string> friends { get; set; }
}

[Message(95)]
public partial class CallbackReceiveFriendStamina : ICallback
{
    /// <summary>User ids whose gifts were taken.</summary>
    public List<string> friends { get; set; }

    /// <summary>Stamina after receiving.</summary>
    public int stamina { get; set; }

    /// <summary>Gifts received today.</summary>
    public int staminaReceiveCount { get; set; }

    /// <summary>Gifts sent today.</summary>
    public int staminaSendCount { get; set; }
}

[Message(81)]
public partial class PlayerRequestUpvote : IRequest<CallbackUpvote>, IRequestShouldShowLoading
{
    /// <summary>User id of the player to upvote.</summary>
    public string userID { get; set; }
}

[Message(85)]
public partial class CallbackUpvote : ICallback
{
    /// <summary>Result code.</summary>
    public int result { get; set; }

    /// <summary>Result text.</summary>
    public string msg { get; set; }
}

[Message(82)]
public partial class PlayerRequestFriendGear : IRequest<CallbackFriendGear>, IRequestShouldShowLoading
{
    /// <summary>User id of the friend.</summary>
    public string firendUserID { get; set; }
}

[Message(86)]
public partial class CallbackFriendGear : ICallback
{
    /// <summary>Result code.</summary>
    public int result { get; set; }

    /// <summary>User id of the friend.</summary>
    public string friendID { get; set; }
}

[Message(83)]
public partial class PlayerRequestAllFriendGear : IRequest<CallbackAllFriendGear>, IRequestShouldShowLoading;

[Message(87)]
public partial class CallbackAllFriendGear : ICallback
{
    /// <summary>Result code.</summary>
    public int result { get; set; }

    /// <summary>Result text.</summary>
    public string msg { get; set; }
}
