using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Servers;
using pto;
using purchase;

/// <summary>
/// A player from his first day on, by the game's own rules of the hall: he always plays the newest chapter that is open,
/// takes what tasks and days bring, and spends it on his agent, the upgrades, his relics and mods. He pays no money.
/// </summary>
internal sealed class Career : TimeProvider, IDisposable
{
    private const ulong Id = 7;
    private const int LastChapter = 4;

    private readonly Job job;
    private readonly string folder = Directory.CreateTempSubdirectory("career").FullName;
    private readonly RecordStore records;
    private readonly PlatformServices services;
    private readonly AccountServer server;
    private readonly AccountStore store;
    private readonly Random random;
    private DateTimeOffset now = new(2026, 7, 1, 10, 0, 0, TimeSpan.Zero);

    public Career(Job job)
    {
        this.job = job;
        random = new Random((int)job.Seed);
        records = new RecordStore(folder);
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
        services.Dispose();
        records.Dispose();
        Directory.Delete(folder, true);
    }

    public object Play()
    {
        var runs = new List<object>();
        for (var day = 1; runs.Count < job.Runs; day++)
        {
            now = new DateTimeOffset(2026, 7, 1, 10, 0, 0, TimeSpan.Zero).AddDays(day - 1);
            Ask(new PlayerRequestGetPlayerFullInfo());
            Ask(new PlayerRequestActivitySevenDayLogin { activityID = ActivityManager.Instance.GetAllItem().Find(static row => row.Type == ActivityType.EA_SevenDayLogin).ID });
            for (var run = 0; run < job.RunsPerDay && runs.Count < job.Runs; run++)
            {
                if (job.Grows)
                {
                    Spend();
                }

                if (Launch(day, runs.Count) is not { } result)
                {
                    break;
                }

                runs.Add(result);
                if (Info.chapter > LastChapter)
                {
                    return new { job.Label, job.Chapter, job.Seed, job.Attention, Runs = runs };
                }
            }
        }

        return new { job.Label, job.Chapter, job.Seed, job.Attention, Runs = runs };
    }

    private object Launch(int day, int number)
    {
        var chapter = Math.Min(Info.chapter, LastChapter);
        var battle = (ulong)number + 1;
        var episodes = GameConfig.ChapterMaxEpisode.GetValueOrDefault(chapter);
        var held = Ask(new PlayerRequestGenerateBattleFixedReward { battleID = battle, chapter = chapter, maxEpisode = episodes }) as CallbackGenerateBattleFixedReward;
        if (Ask(new PlayerRequestBattleStart { battleID = battle, chapter = chapter, playerNum = 1 }) is not CallbackBattleStart { success: true })
        {
            return null;
        }

        var hero = Info.unlockHero[job.Hero];
        var (level, cassettes) = (hero.level.level, Info.cassette);
        var run = new Run(job with { Chapter = chapter, Seed = (uint)random.Next(1, int.MaxValue) }, Bring(hero, held?.fixedReward, job with { Chapter = chapter }));
        run.Play();
        now = now.AddSeconds((run.Report.roundTime = (int)run.Seconds) + 60);
        run.Report.battleID = battle;
        foreach (var place in held?.fixedReward?.rifts.Where(place => place.episode < run.Report.episode || run.Report.passed).Take(run.Report.finishRiftNum) ?? [])
        {
            Ask(new PlayerRequestCompleteRiftInGame { battleID = battle, episode = place.episode, indexInEpisode = place.indexInEpisode });
        }

        Ask(run.Report);
        return new
        {
            NextWon = job.TriesNext && run.Report.passed ? WinsNext(chapter, hero) : (bool?)null,
            Day = day, Chapter = chapter, Won = run.Report.passed, Floor = run.Report.episode, HeroLevel = level, AccountLevel = Info.accountLevel.level, run.StartHp, run.StartDamage,
            Cassettes = cassettes, Earned = Info.cassette - cassettes, Minutes = run.Seconds / 60, run.Rooms, Relics = Info.voidArtifactOnBody?.Count ?? 0, Mods = hero.modInSlot?.Count ?? 0,
            Upgrades = Info.commonUpgrade?.Values.Sum(static level => level + 1) ?? 0,
            Exp = GameConfig.Item_Exp_List.Sum(item => Account.CountOf(item) * ItemManager.Instance.GetItem(item).TargetID),
        };
    }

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
        Fill(text.CommonUpgrades, Info.commonUpgrade);
        Fill(text.CardLevels, Info.chipLevel);
        Fill(text.AssetLevels, Info.assetLevel);
        UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(text.CardLevels);
        var talents = PrefabDataPlayer.GetPlayerData(job.Hero).talents;
        var levels = GameConfig.HeroLevelToUnlockTalentLevel.GetValueOrDefault(hero.level.level) ?? [];
        return new CStartBattleData
        {
            selectedHero = job.Hero,
            commonUpgradeData = text.ToString(),
            talentLevel = talents.Zip(levels).Where(static entry => entry.Second > 0).ToDictionary(static entry => entry.First, static entry => entry.Second),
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

    private void Spend()
    {
        MainTaskManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestReceiveMainTaskAward { taskId = row.ID }));
        DailyTaskManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestReceiveDailyTaskAward { taskId = row.ID }));
        DailyTaskAwardManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestReceiveDailyActivenessAward { awardId = row.ID }));
        while (Account.CountOf(200026) > 0 && Ask(new PlayerRequestGacha { type = Account.Luck.Count == 0 ? 100003 : 100001 }) != null)
        {
        }

        while (Account.CountOf(200027) > 0 && Ask(new PlayerRequestGacha { type = 100002 }) != null)
        {
        }

        while (RaiseHero())
        {
        }

        WearRelics();
        Ask(new PlayerRequestOneKeyEquipMod { hero = job.Hero });
        foreach (var (slot, mod) in Info.unlockHero[job.Hero].modInSlot?.ToArray() ?? [])
        {
            var same = Info.commonUpradeMod?.Values.Where(other => other.itemID == mod.itemID && other.level == mod.level).Take(2).Select(static other => other.id).ToList();
            if (same?.Count == 2)
            {
                Ask(new PlayerRequestUpgradeModOnHero { hero = job.Hero, slotIndex = slot.slotIndex, useMods = same });
            }
        }

        // Life and damage first, then what is cheap.
        foreach (var upgrade in (int[])[1, 2, 1, 2, 4, 3, 5])
        {
            Ask(new PlayerRequestCommonUpgrade { commonUpgrade = upgrade });
        }

        foreach (var weapon in PrefabDataPlayer.GetPlayerData(job.Hero).defaultWeapons)
        {
            Ask(new PlayerRequestUpgradeAsset { assetID = weapon });
        }

        foreach (var item in Info.items?.Where(static item => item.Value > 0).ToArray() ?? [])
        {
            if (ItemManager.Instance.GetItem(item.Key) is { Type: ItemType.ChipUpgrade } chip)
            {
                Ask(new PlayerRequestUpgradeChip { cardID = chip.TargetID });
            }
        }
    }

    private bool RaiseHero()
    {
        var level = Info.unlockHero[job.Hero].level;
        if (HeroLevelManager.Instance.GetItem(level.level + 1) is not { } next || Info.cassette < next.CostCassette)
        {
            return false;
        }

        var (need, use) = (next.CostExp - level.exp, new Dictionary<int, int>());
        foreach (var item in GameConfig.Item_Exp_List)
        {
            var worth = ItemManager.Instance.GetItem(item).TargetID;
            var count = Math.Min(Account.CountOf(item), Math.Max(0, (need + worth - 1) / worth));
            if (count > 0)
            {
                use[item] = count;
                need -= count * worth;
            }
        }

        return need <= 0 && Ask(new PlayerRequestUpgradeHeroLevel { hero = job.Hero, useItem = use }) != null;
    }

    /// <summary>The rarest of each kind; the spare ones and all chunks feed the first.</summary>
    private void WearRelics()
    {
        for (var slot = 0; slot < Account.Level.MaxVoidArtifact; slot++)
        {
            var worn = Info.voidArtifactOnBody?.GetValueOrDefault(slot);
            foreach (var relic in Info.voidArtifactInBag?.Values.OrderByDescending(static relic => relic.itemID).ToArray() ?? [])
            {
                if ((worn == null || relic.itemID / 100 > worn.itemID / 100) && Ask(new PlayerRequestEquipVoidArtifact { slotIndex = slot, artifactID = relic.id }) != null)
                {
                    break;
                }
            }
        }

        foreach (var slot in Info.voidArtifactOnBody?.Keys.ToArray() ?? [])
        {
            foreach (var item in GameConfig.VoidChunk)
            {
                for (var count = Account.CountOf(item); count > 0 && Ask(new PlayerRequestUpgradeVoidArtifactOnBody { slotIndex = slot, useItems = new() { [item] = count }, useArtifacts = [] }) == null; count /= 2)
                {
                }
            }
        }
    }

    /// <returns>Nothing when the rules refuse it.</returns>
    private ICallback Ask(IRequest request) => server.Answer(Id, request) is { Code: E_Code.E_Ok } answer ? answer.Reply : null;
}
