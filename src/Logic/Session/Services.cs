using pto;

namespace GameLogic;

/// <summary>Sends a player's commands into the battle: to the local frame queue or to the battle server.</summary>
public interface IBattleLink
{
    /// <summary>While the client catches up it sends nothing.</summary>
    bool DisableSendFrame { get; set; }

    /// <param name="localIndex">Which player of this device gives the command.</param>
    /// <param name="force">Send even while catching up.</param>
    void Send(FrameSycCommand command, int localIndex = 0, bool force = false);

    int PingMilliseconds { get; }

    /// <summary>The battle's number at the server that has fixed its rewards; 0 for one that no server knows.</summary>
    ulong BattleID { get => 0; set { } }
}

/// <summary>What a run reads and writes of the player's save.</summary>
public interface IRunProfile
{
    int GetCurrency(int itemId);

    void AddCurrency(int itemId, int amount);

    /// <summary>Keeps the run's checkpoint, so that it can be continued.</summary>
    void SaveCheckPoint(LogicChaseCheckPoint checkPoint);

    void DropCheckPoint();

    bool IsHeroUnlocked(int heroIndex);

    /// <summary>From 0; -1 for an upgrade that was never bought.</summary>
    int GetCommonUpgradeLevel(int id) => -1;

    /// <summary>The player in the hall becomes another hero, if the account has it.</summary>
    void ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex);

    /// <summary>How much of it waits for the next run.</summary>
    int GetInitialSupply(SupplyType type) => 0;

    void BuyInitialSupply(SupplyType type, SupplyData level) { }

    /// <summary>The run that they were meant for has begun.</summary>
    void SpendInitialSupplies() { }

    /// <summary>He was met in a run and waits in the hall from then on.</summary>
    bool HasMetBartender { get => false; set { } }

    /// <summary>Later runs find the same first chips.</summary>
    void SaveInitialObelisk(InitialObelisCardkData data) { }

    /// <summary>The next run finds a fresh choice of first chips.</summary>
    void OnBossKilled() { }
}

/// <summary>Counts what happens in a run; nothing comes back.</summary>
public interface IRunStatistics
{
    /// <summary>Adds to a statistic of the player; teammates are counted apart, and with them what no player did.</summary>
    void Count(Player player, string name, int amount);

    /// <summary>Adds to one entry of a statistic that has a count for every id.</summary>
    void CountById(Player player, string name, int id, int amount) { }

    /// <summary>What a statistic of the local player says.</summary>
    int Get(string name) => 0;

    bool IsInList(Player player, string name, int id) => false;

    /// <summary>Adds an id to a list of the player's statistics, once.</summary>
    void AddToList(Player player, string name, int id);

    /// <summary>The player has bought something there.</summary>
    void OnUseRelic(Player player, string relic) { }

    void OnReceiveSpecialDamage(Player player, DamageType type);

    /// <param name="rifts">That the floor has.</param>
    void OnFloorStart(int episode, int rifts);

    void OnFloorEnd(int seconds, int exploredRooms) { }

    /// <summary>The boss of a floor is dead.</summary>
    void OnLevelPassed(int level) { }

    /// <summary>A player comes into a room for the first time.</summary>
    void OnExploreRoom(Player player, Scene room);

    /// <summary>The counters of a single room begin anew.</summary>
    void OnRoomStart();

    void OnRoomClean(Player player, Scene room);

    void OnMeetSceneExtension(Player player, int id);

    void OnBuyItem(Player player, Scene room);

    void OnGameOver(GameOverType type, int seconds, int exploredRooms);

    /// <summary>The player's hit points changed; a heal counts negative.</summary>
    void OnHpReduce(Player player, int amount);

    /// <summary>Something that is only told of, by the device of the player whom it concerns.</summary>
    /// <param name="from">Where it came from, or what was paid for.</param>
    /// <param name="values">Ids, or an amount.</param>
    void Report(Player player, RunEvent what, string from, string detail, params ReadOnlySpan<int> values) { }

    /// <summary>A weapon was let go after it had been held for a while.</summary>
    void OnHoldWeapon(Player player, int rootAsset, int level, int seconds) { }

    /// <summary>An item has left its player, used up or not.</summary>
    void OnHoldItem(Player player, int rootAsset, int level, int seconds) { }
}

/// <summary>Switches for developers; all off in a normal game.</summary>
public interface IDeveloperSwitches
{
    bool GodMode { get; }

    /// <summary>Developers' commands act in this battle.</summary>
    bool IsDeveloperBattle { get; }
}

public sealed record DeveloperSwitches(bool GodMode = false, bool IsDeveloperBattle = false) : IDeveloperSwitches;

/// <summary>Finds visible text by key.</summary>
public interface ITextLookup
{
    string Language { get; }

    string Get(string key);

    string GetByLanguage(string key, string language);
}

/// <summary>What the simulation asks of its surroundings; a host sets what it has, the defaults serve headless runs and tests.</summary>
public static class Services
{
    public static ref IBattleLink BattleLink => ref Battle.Current.services.BattleLink;

    public static ref IRunProfile Profile => ref Battle.Current.services.Profile;

    public static ref IRunStatistics Statistics => ref Battle.Current.services.Statistics;

    public static ref IDeveloperSwitches Developer => ref Battle.Current.services.Developer;

    public static ref ITextLookup Text => ref Battle.Current.services.Text;

    /// <summary>Those of one battle.</summary>
    internal sealed class Set
    {
        public IBattleLink BattleLink = new LocalBattleLink();
        public IRunProfile Profile = new NoServices();
        public IRunStatistics Statistics = new NoServices();
        public IDeveloperSwitches Developer = new NoServices();
        public ITextLookup Text = new NoServices();
    }

    private sealed class NoServices : IRunProfile, IRunStatistics, IDeveloperSwitches, ITextLookup
    {
        private readonly Dictionary<int, int> currencies = [];

        public int GetCurrency(int itemId) => currencies.GetValueOrDefault(itemId);

        public void AddCurrency(int itemId, int amount) => currencies[itemId] = GetCurrency(itemId) + amount;

        public void SaveCheckPoint(LogicChaseCheckPoint checkPoint) { }

        public void DropCheckPoint() { }

        public bool IsHeroUnlocked(int heroIndex) => heroIndex == 0;

        public void ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex) { }

        public void OnFloorStart(int episode, int rifts) { }

        public void OnExploreRoom(Player player, Scene room) { }

        public void OnRoomStart() { }

        public void OnRoomClean(Player player, Scene room) { }

        public void OnMeetSceneExtension(Player player, int id) { }

        public void OnBuyItem(Player player, Scene room) { }

        public void OnGameOver(GameOverType type, int seconds, int exploredRooms) { }

        public bool GodMode => false;

        public bool IsDeveloperBattle => false;

        public void Count(Player player, string name, int amount) { }

        public void AddToList(Player player, string name, int id) { }

        public void OnReceiveSpecialDamage(Player player, DamageType type) { }

        public void OnHpReduce(Player player, int amount) { }

        public string Language => "english";

        public string Get(string key) => key;

        public string GetByLanguage(string key, string language) => key;
    }
}

/// <summary>Visible text by key, in the player's language.</summary>
public static class Localization
{
    public static string Get(string key) => Services.Text.Get(key);

    public static string GetByLanguage(string key, string language) => Services.Text.GetByLanguage(key, language);
}
