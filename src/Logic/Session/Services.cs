/*
 * Gives the simulation one place to reach its host: link, profile, statistics, developer switches
 * and texts. Each property looks into the Set of Battle.Current, so the same call reaches
 * different services when another battle is current, and a battle must be current before any is
 * used. A new Set is already complete, with a local link and NoServices for the rest, so callers
 * need no null checks unless a host puts null there.
 */
namespace GameLogic;

/// <summary>What the simulation asks of its surroundings; a host sets what it has, the defaults serve headless runs and tests.</summary>
public static class Services
{
    /// <summary>
    /// Returned by ref, so a host replaces the service by assigning to the property; this changes
    /// the current battle's Set and no other.
    /// </summary>
    public static ref IBattleLink BattleLink => ref Battle.Current.services.BattleLink;

    public static ref IRunProfile Profile => ref Battle.Current.services.Profile;

    public static ref IRunStatistics Statistics => ref Battle.Current.services.Statistics;

    public static ref IDeveloperSwitches Developer => ref Battle.Current.services.Developer;

    public static ref ITextLookup Text => ref Battle.Current.services.Text;

    /// <summary>Those of one battle.</summary>
    internal sealed class Set
    {
        /// <summary>
        /// The four NoServices below are separate instances, so currencies added through Profile
        /// are not seen through the others.
        /// </summary>
        public IBattleLink BattleLink = new LocalBattleLink();
        public IRunProfile Profile = new NoServices();
        public IRunStatistics Statistics = new NoServices();
        public IDeveloperSwitches Developer = new NoServices();
        public ITextLookup Text = new NoServices();
    }

    private sealed class NoServices : IRunProfile, IRunStatistics, IDeveloperSwitches, ITextLookup
    {
        private readonly Dictionary<int, int> currencies = [];

        /// <summary>
        /// An id that was never added counts as 0.
        /// </summary>
        public int GetCurrency(int itemId) => currencies.GetValueOrDefault(itemId);

        /// <summary>
        /// Kept in memory only and without a lower bound: adding 5 and then -7 leaves -2.
        /// </summary>
        public void AddCurrency(int itemId, int amount) => currencies[itemId] = GetCurrency(itemId) + amount;

        public void SaveCheckPoint(LogicChaseCheckPoint checkPoint) { }

        public void DropCheckPoint() { }

        /// <summary>
        /// Without a profile the first hero is the only one to play.
        /// </summary>
        public bool IsHeroUnlocked(int heroIndex) => heroIndex == 0;

        public void ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex) { }

        public void OnFloorStart(int episode, int rifts) { }

        public void OnExploreRoom(Player player, Scene room) { }

        public void OnRoomStart() { }

        public void OnRoomClean(Player player, Scene room) { }

        public void OnMeetSceneExtension(Player player, int id) { }

        public void OnBuyItem(Player player, Scene room) { }

        public void OnGameOver(GameOverType type, int seconds, int floorSeconds, int exploredRooms) { }

        public bool GodMode => false;

        public bool IsDeveloperBattle => false;

        public string Room => null;

        public void Count(Player player, string name, int amount) { }

        public void AddToList(Player player, string name, int id) { }

        public void OnHpReduce(Player player, int amount) { }

        public string Language => "english";

        /// <summary>
        /// The key itself comes back, so a missing text shows up by its key and not as null.
        /// </summary>
        public string Get(string key) => key;

        public string GetByLanguage(string key, string language) => key;
    }
}
