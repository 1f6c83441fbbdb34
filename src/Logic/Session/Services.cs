namespace GameLogic;

/// <summary>Sends a player's commands into the battle: to the local frame queue or to the battle server.</summary>
public interface IBattleLink
{
    void SendFrameSync(int protocolId, byte[] body);

    int PingMilliseconds { get; }
}

/// <summary>What a run reads and writes of the player's save.</summary>
public interface IRunProfile
{
    int GetCurrency(int itemId);

    void AddCurrency(int itemId, int amount);

    /// <summary>Keeps the run's checkpoint, so that it can be continued.</summary>
    void SaveCheckPoint();
}

/// <summary>Counts what happens in a run; nothing comes back.</summary>
public interface IRunStatistics
{
    /// <summary>Adds to a statistic of the player; teammates are counted apart.</summary>
    void Count(Player player, string name, int amount);

    void OnReceiveSpecialDamage(Player player, DamageType type);

    /// <summary>The player's hit points changed; a heal counts negative.</summary>
    void OnHpReduce(Player player, int amount);
}

/// <summary>Switches for developers; all off in a normal game.</summary>
public interface IDeveloperSwitches
{
    bool GodMode { get; }
}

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
    public static IBattleLink BattleLink { get; set; } = new NoServices();

    public static IRunProfile Profile { get; set; } = new NoServices();

    public static IRunStatistics Statistics { get; set; } = new NoServices();

    public static IDeveloperSwitches Developer { get; set; } = new NoServices();

    public static ITextLookup Text { get; set; } = new NoServices();

    private sealed class NoServices : IBattleLink, IRunProfile, IRunStatistics, IDeveloperSwitches, ITextLookup
    {
        private readonly Dictionary<int, int> currencies = [];

        public int PingMilliseconds => 0;

        public void SendFrameSync(int protocolId, byte[] body) { }

        public int GetCurrency(int itemId) => currencies.GetValueOrDefault(itemId);

        public void AddCurrency(int itemId, int amount) => currencies[itemId] = GetCurrency(itemId) + amount;

        public void SaveCheckPoint() { }

        public bool GodMode => false;

        public void Count(Player player, string name, int amount) { }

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
