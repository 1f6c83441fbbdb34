using System;
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>All that the logic server keeps of one player. Rules change it; a request that fails half-way changes nothing.</summary>
public sealed partial class Account
{
    public const int Cassette = GameLogic.GameConfig.Item_Material_Cassette_ID;
    public const int Diamond = GameLogic.GameConfig.Item_Material_Diamond_ID;

    public ulong PlayerId { get; set; }

    /// <summary>The player as the platform services know him.</summary>
    [JsonIgnore]
    public string UserId => PlayerId.ToString();

    /// <summary>The state as the player is told of it at login.</summary>
    public CallbackGetPlayerFullInfo Info { get; set; } = new();

    /// <summary>The next number for a mod or artifact.</summary>
    public int NextInstance { get; set; } = 1;

    /// <summary>What the next run will hold; the run itself once it has begun.</summary>
    public BattleFixedReward NextBattle { get; set; }

    /// <summary>The next run is drawn by this number, which stays until it has begun: asking again brings nothing else.</summary>
    public int NextDraw { get; set; } = Random.Shared.Next();

    /// <summary>The chapter for which the next run was prepared.</summary>
    public int NextChapter { get; set; }

    /// <summary>Runs that have begun and not ended, the latest last: each of the player's devices may have left one open.</summary>
    public List<Battle> Battles { get; set; } = [];

    /// <summary>Cassettes that an advert still adds to the last run's.</summary>
    public int AdvertBonus { get; set; }

    public int AdvertBonusesToday { get; set; }

    /// <summary>What the last run brought, until an advert has raised it.</summary>
    public int RunCassettes { get; set; }

    /// <summary>Runs in the tower today.</summary>
    public int TowerRuns { get; set; }

    /// <summary>Players whom he has thanked.</summary>
    public HashSet<ulong> UpvotedToday { get; set; } = [];

    /// <summary>When stamina last grew back, and when the next advert may give some. Seconds since 1970.</summary>
    public long StaminaSince { get; set; }

    public long NextStaminaAdvert { get; set; }

    /// <summary>Players who sent stamina that waits to be taken.</summary>
    public HashSet<ulong> StaminaGifts { get; set; } = [];

    /// <summary>Those whom the player sent some today.</summary>
    public HashSet<ulong> StaminaSentTo { get; set; } = [];

    /// <summary>Steps of tutorials that have brought their items: the highest of each.</summary>
    public Dictionary<int, int> TutorialAwards { get; set; } = [];

    /// <summary>The purchase that waits for its payment; the next one takes its place.</summary>
    public Order Order { get; set; }

    public int NextOrder { get; set; } = 1;

    public Receipt Receipt { get; set; }

    /// <summary>Cents paid in all.</summary>
    public int Spent { get; set; }

    /// <summary>The shares of the days up to here are taken or have lapsed. Seconds since 1970.</summary>
    public long PresentsTakenUntil { get; set; }

    /// <summary>The server does not give away without end.</summary>
    [JsonIgnore]
    public bool HasShareOfPresents { get; set; }

    /// <summary>Draws that an advert has paid for.</summary>
    public int AdvertDraws { get; set; }

    /// <summary>Doubles the last quick take of the mine; 0 when it was doubled.</summary>
    public long RapidCode { get; set; }

    /// <summary>How long each pool of relics has kept its better ones back.</summary>
    public Dictionary<int, DrawLuck> Luck { get; set; } = [];

    /// <summary>Until when each card has paid out. Seconds since 1970.</summary>
    public Dictionary<int, long> CardsPaid { get; set; } = [];

    /// <summary>When each offer that lasts only a while was last made. Seconds since 1970.</summary>
    public Dictionary<int, long> GiftsOffered { get; set; } = [];

    /// <summary>By so many days the clock went back since the last day began.</summary>
    public int DaysSetBack { get; set; }

    /// <summary>The last ones that the player has left.</summary>
    public List<Season> Seasons { get; set; } = [];

    /// <summary>What was done last, to be told again if the player has not heard it.</summary>
    public DoneRequests Requests { get; set; } = new();

    /// <summary>Names of the mails to everybody that the player has had.</summary>
    public HashSet<string> HostMails { get; set; } = [];

    /// <summary>What tasks and activities count, since the account was made, today and this week.</summary>
    public Dictionary<TaskIdentify, int> Done { get; set; } = [];

    public Dictionary<TaskIdentify, int> DoneToday { get; set; } = [];

    public Dictionary<TaskIdentify, int> DoneThisWeek { get; set; } = [];

    public TaskBook DailyTasks { get; set; } = new();

    public TaskBook WeeklyTasks { get; set; } = new();

    public TaskBook MainTasks { get; set; } = new();

    public TaskBook AccountTasks { get; set; } = new();

    /// <summary>When the request came, in the server's time zone.</summary>
    [JsonIgnore]
    public DateTimeOffset Now { get; set; } = DateTimeOffset.Now;

    /// <summary>The same, in seconds since 1970.</summary>
    [JsonIgnore]
    public long Seconds => Now.ToUnixTimeSeconds();

    /// <summary>The server's, by which days begin.</summary>
    [JsonIgnore]
    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Local;

    [JsonIgnore]
    public Random Random { get; set; } = Random.Shared;

    /// <summary>The way to other players' accounts.</summary>
    [JsonIgnore]
    public AccountStore Others { get; set; }

    /// <summary>The way to the platform services, where friends and mails are.</summary>
    [JsonIgnore]
    public NeighbourInvoker Services { get; set; }

    /// <summary>Messages that follow the answer without being asked for.</summary>
    [JsonIgnore]
    public List<ICallback> Pushes { get; } = [];

    /// <summary>Mails to the player, by their numbers, until they have gone out. That is once the request is kept: a refused one would send them again.</summary>
    public Dictionary<long, Letter> Letters { get; set; } = [];

    /// <summary>Mails whose gifts the player has, until they are marked.</summary>
    public List<long> MailsTaken { get; set; } = [];

    /// <summary>The player did something that tasks may ask for.</summary>
    public void Count(TaskIdentify what, int times = 1)
    {
        if (times <= 0)
        {
            return;
        }

        foreach (var counts in (Dictionary<TaskIdentify, int>[])[Done, DoneToday, DoneThisWeek])
        {
            counts[what] = counts.GetValueOrDefault(what) + times;
        }
    }
}

/// <param name="Text">The key of the mail's body, whose title's ends in _Title; or the words of a mail that has a title of its own.</param>
public sealed record Letter(string Text, Dictionary<int, int> Items, string Title = null);
