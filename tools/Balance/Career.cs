/*
 * Plays a simulated player through a series of battles against a real account server that keeps
 * its records in a temporary folder. Play runs the loop over days: Launch picks a chapter through
 * Next, asks the server to start, plays a Run with the data from Bring and reports the outcome,
 * while Collect and Spend come between runs. Requests pass through Ask, which turns a refusal into
 * null and notes the change in currency. The class is also the clock of the server and its
 * services, so time moves only when Play or Launch sets it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using GameLogic;
using Gravenmoor.Servers;
using pto;
using purchase;

/// <summary>
/// A player from his first day on, by the game's own rules of the hall: he always plays the newest chapter that is open,
/// takes what tasks and days bring, and spends it on his agent, the upgrades, his relics and mods. He pays no money.
/// </summary>
internal sealed partial class Career : TimeProvider, IDisposable
{
    private const ulong Id = 7;
    private const int LastChapter = 4;
    private const int Hardest = 3;

    private readonly Job job;
    private readonly string folder = Directory.CreateTempSubdirectory("career").FullName;
    private readonly RecordStore records;
    private readonly PlatformServices services;
    private readonly AccountServer server;
    private readonly AccountStore store;
    /// <summary>
    /// Seeded from the job, so the same job draws the same seeds. WinsNext draws from it too, so
    /// trying the next difficulty shifts the seeds of later runs.
    /// </summary>
    private readonly Random random;
    private readonly HashSet<(int, int)> won = [];
    private Book book = new();
    private DateTimeOffset now = new(2026, 7, 1, 10, 0, 0, TimeSpan.Zero);

    public Career(Job job)
    {
        this.job = job;
        random = new Random((int)job.Seed);
        records = new RecordStore(folder);
        // The services and the server take this object as their clock, so GetUtcNow must already
        // answer here; the field initializer of now sees to that.
        services = new PlatformServices(records, Path.Combine(folder, "services"), this);
        store = new AccountStore(records);
        server = new AccountServer(store, GameRules.All(), services, this);
        server.Admit(Id);
    }

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    private Account Account => store.Find(Id);

    private CallbackGetPlayerFullInfo Info => Account.Info;

    public override DateTimeOffset GetUtcNow() => now;

    public void Dispose()
    {
        // Both work inside the folder, so they are released before it is deleted.
        services.Dispose();
        records.Dispose();
        Directory.Delete(folder, true);
    }

    public object Play()
    {
        var (runs, days) = (new List<object>(), new List<object>());
        // With Days set, days are counted; otherwise runs are, and a day is only a group of them.
        // Days 0, Runs 10 and RunsPerDay 4 give days of 4, 4 and 2 runs.
        for (var day = 1; job.Days > 0 ? day <= job.Days : runs.Count < job.Runs; day++)
        {
            // Set from the day number and not added to, so the time that runs took does not carry
            // over into the next day.
            now = new DateTimeOffset(2026, 7, 1, 19, 0, 0, TimeSpan.Zero).AddDays(day - 1);
            book = new();
            Ask(new PlayerRequestGetPlayerFullInfo());
            for (var run = 0; run < job.RunsPerDay && (job.Days > 0 || runs.Count < job.Runs); run++)
            {
                // The first lesson of the hall leads straight into the first run: nothing else can be touched before.
                if (job.Grows && runs.Count > 0)
                {
                    Collect();
                    Spend();
                }

                // A refused start ends the day, not the career.
                if (Launch(day, runs.Count) is not { } result)
                {
                    break;
                }

                runs.Add(result);
                if (job.Days == 0 && Info.chapter > LastChapter)
                {
                    return new { job.Label, job.Chapter, job.Seed, job.Attention, Runs = runs };
                }
            }

            if (job.Days > 0)
            {
                Collect();
                Spend();
                days.Add(Today(day));
            }
        }

        return new { job.Label, job.Chapter, job.Seed, job.Attention, Runs = runs, Days = days };
    }

    private object Launch(int day, int number)
    {
        var (difficulty, chapter) = Next();
        // Taken from the runs finished so far, so the first battle is 1, and a refused start
        // leaves its number to the next attempt.
        var battle = (ulong)number + 1;
        var episodes = GameConfig.ChapterMaxEpisode.GetValueOrDefault(chapter);
        var held = Ask(new PlayerRequestGenerateBattleFixedReward { battleID = battle, chapter = chapter, maxEpisode = episodes }) as CallbackGenerateBattleFixedReward;
        if (Ask(new PlayerRequestBattleStart { battleID = battle, chapter = chapter, playerNum = 1 }) is not CallbackBattleStart { success: true })
        {
            return null;
        }

        var hero = Info.unlockHero[job.Hero];
        // Read before the run, so that the result shows what he went in with and Earned is the
        // difference made since.
        var (level, cassettes) = (hero.level.level, Info.cassette);
        var task = job with { Chapter = chapter, Difficulty = difficulty, Seed = (uint)random.Next(1, int.MaxValue) };
        var run = new Run(task, Bring(hero, held?.fixedReward, task));
        run.Play();
        // The report carries whole seconds, and the clock moves a minute further: a run of 754
        // seconds puts it 814 ahead.
        now = now.AddSeconds((run.Report.roundTime = (int)run.Seconds) + 60);
        run.Report.battleID = battle;
        // Only rifts on floors he has left behind count, or all of them after a win, and no more
        // than he finished. With rifts on floors 1, 3 and 5, a loss on floor 4 and one finished
        // rift, just the one listed first among floors 1 and 3 is claimed. Without a fixed reward
        // there is nothing to claim.
        foreach (var place in held?.fixedReward?.rifts.Where(place => place.episode < run.Report.episode || run.Report.passed).Take(run.Report.finishRiftNum) ?? [])
        {
            Ask(new PlayerRequestCompleteRiftInGame { battleID = battle, episode = place.episode, indexInEpisode = place.indexInEpisode });
        }

        Ask(run.Report);
        if (run.Report.passed)
        {
            won.Add((difficulty, chapter));
        }

        // Built after the report, so AccountLevel is the new one while HeroLevel is the old.
        // NextWon stays null unless the run was won and the job wants the trial. Upgrades counts
        // level 0 as one: levels 0 and 2 give 4.
        return new
        {
            NextWon = job.TriesNext && run.Report.passed ? WinsNext(chapter, hero) : (bool?)null,
            Day = day, Chapter = chapter, Difficulty = difficulty, run.CoinsFound, run.CoinsLeft, Won = run.Report.passed, Floor = run.Report.episode, HeroLevel = level, AccountLevel = Info.accountLevel.level, run.StartHp, run.StartDamage,
            Cassettes = cassettes, Earned = Info.cassette - cassettes, Minutes = run.Seconds / 60, run.Rooms, Relics = Info.voidArtifactOnBody?.Count ?? 0, Mods = hero.modInSlot?.Count ?? 0,
            Upgrades = Info.commonUpgrade?.Values.Sum(static level => level + 1) ?? 0,
            Embers,
        };
    }

    /// <summary>The newest planet; when all are won, the first again on the next difficulty.</summary>
    private (int Difficulty, int Chapter) Next()
    {
        if (Info.chapter <= LastChapter)
        {
            return (job.Difficulty, Info.chapter);
        }

        // A lost chapter is not in won and so comes up again. From difficulty 1 with its four
        // chapters won, the next is chapter 1 on 2.
        for (var difficulty = job.Difficulty; difficulty <= Hardest; difficulty++)
        {
            for (var chapter = 1; chapter <= LastChapter; chapter++)
            {
                if (!won.Contains((difficulty, chapter)))
                {
                    return (difficulty, chapter);
                }
            }
        }

        return (Hardest, LastChapter);
    }

    /// <summary>
    /// A trial of the same chapter one step above the job's difficulty. Nothing is reported to the
    /// server, so it brings no reward and leaves won and the clock alone.
    /// </summary>
    private bool WinsNext(int chapter, HeroInfo hero)
    {
        var harder = job with { Chapter = chapter, Difficulty = job.Difficulty + 1, Seed = (uint)random.Next(1, int.MaxValue) };
        var run = new Run(harder, Bring(hero, null, harder));
        run.Play();
        return run.Report.passed;
    }

    private CStartBattleData Bring(HeroInfo hero, BattleFixedReward reward, Job job)
    {
        var text = new StartBattleText
        {
            Chapter = job.Chapter,
            Difficulty = (GameDifficulty)job.Difficulty,
            AccountLevel = Info.accountLevel.level,
            MaxPassedLevel = Info.chapter - 1,
        };
        // Fill copies in order of the keys, so what the run is given does not hang on the order in
        // which the account holds them; a missing dictionary counts as empty.
        Fill(text.CommonUpgrades, Info.commonUpgrade);
        Fill(text.CardLevels, Info.chipLevel);
        Fill(text.AssetLevels, Info.assetLevel);
        UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(text.CardLevels);
        return new CStartBattleData
        {
            selectedHero = job.Hero,
            commonUpgradeData = text.ToString(),
            talentLevel = TalentsOf(hero),
            heroLevel = hero.level.level,
            superLevel = Info.superLevel?.level ?? 0,
            heroMod = (hero.modInSlot ?? []).OrderBy(static entry => entry.Key).ToDictionary(static entry => entry.Key, static entry => entry.Value),
            voidArtifact = (Info.voidArtifactOnBody ?? []).OrderBy(static entry => entry.Key).ToDictionary(static entry => entry.Key, static entry => entry.Value),
            fixedReward = reward,
        };

        static void Fill(IDictionary<int, int> to, Dictionary<int, int> from)
        {
            foreach (var (id, value) in (from ?? []).OrderBy(static entry => entry.Key))
            {
                to[id] = value;
            }
        }
    }

    /// <summary>
    /// Pairs talents and levels by position, stops at the shorter list and drops zeros: levels 1,
    /// 0, 2 keep the first and third talent. A hero level without an entry gives no talents.
    /// </summary>
    private Dictionary<int, int> TalentsOf(HeroInfo hero) => PrefabDataPlayer.GetPlayerData(job.Hero).talents.Zip(GameConfig.HeroLevelToUnlockTalentLevel.GetValueOrDefault(hero.level.level) ?? [])
        .Where(static entry => entry.Second > 0).ToDictionary(static entry => entry.First, static entry => entry.Second);

    /// <returns>Nothing when the rules refuse it.</returns>
    private ICallback Ask(IRequest request)
    {
        // Taken before the server answers, so the book gets the signed change: 500 cassettes
        // falling to 420 are noted as -80. Refusals are noted as well.
        var (tapes, embers) = (Info.cassette, Embers);
        var reply = server.Answer(Id, request) is { Code: E_Code.E_Ok } answer ? answer.Reply : null;
        book.Note(request, reply != null, Info.cassette - tapes, Embers - embers);
        return reply;
    }
}
