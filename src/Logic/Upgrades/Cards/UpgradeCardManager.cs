namespace GameLogic;

/// <summary>Which chips each player can still find: all but those it holds, was offered or had dropped for it.</summary>
public class UpgradeCardManager
{
    /// <summary>Roots of the chips that are out of a player's pool, in the order they left it.</summary>
    private readonly Dictionary<Player, List<int>> playerUsedUpgradeItems = [];

    public static UpgradeCardManager Instance => Battle.Current.upgradeCards;

    private static UpgradeCardDatabase Database => UpgradeCardDatabase.Instance;

    /// <summary>A new floor; the chips that the players carried over are used.</summary>
    public void Start()
    {
        var players = GameManager.Instance.allPlayers;
        var saved = LogicSceneChangeManager.Instance.AllPlayerData;
        for (var i = 0; i < players.Count; i++)
        {
            playerUsedUpgradeItems[players[i]] = saved != null && i < saved.Count ? saved[i].upgradeCards.ConvertAll(static card => card.id) : [];
        }
    }

    /// <summary>What was offered or dropped and left behind can be found again, but for what the player's next choice holds already.</summary>
    public void ResetToCurrentPlayerState()
    {
        playerUsedUpgradeItems.Clear();
        foreach (var player in GameManager.Instance.allPlayers)
        {
            playerUsedUpgradeItems[player] = player.UpgradeCards.ConvertAll(static card => card.DataId);

            // The root as well, or a higher level could be offered to whoever holds it.
            foreach (var card in player.UpgradeCards)
            {
                RemoveUpgradeCard(player, card.DataId);
            }

            foreach (var entry in player.EnergySelectChips?.cards ?? [])
            {
                RemoveUpgradeCard(player, entry.cardID);
            }
        }
    }

    public void Reset() => playerUsedUpgradeItems.Clear();

    /// <summary>Takes a chip, whatever its level, out of the player's pool.</summary>
    public void RemoveUpgradeCard(Player player, int upgradeCardID)
    {
        var used = UsedOf(player);
        var root = RootOf(upgradeCardID);
        if (!used.Contains(root))
        {
            used.Add(root);
        }
    }

    /// <summary>The player can find the chip again, unless it has got it elsewhere meanwhile.</summary>
    public void ReturnUpgradeCard(Player player, int upgradeCardID)
    {
        var root = RootOf(upgradeCardID);
        if (!player.UpgradeCards.Exists(held => held.ConfigData.RootCardID == root))
        {
            UsedOf(player).Remove(root);
        }
    }

    public bool IsUsedUpgradeItem(Player player, int cardID)
    {
        if (player != null && playerUsedUpgradeItems.TryGetValue(player, out var used))
        {
            return used.Contains(cardID);
        }

        Log.Error($"cant not find player {player?.PlayerIndex.ToString() ?? "null"}");
        return true;
    }

    /// <param name="playerIndex">Below 0: used by anyone.</param>
    public bool IsUsed(int playerIndex, int id)
    {
        var players = GameManager.Instance.allPlayers;
        return playerIndex >= 0 ? IsUsedUpgradeItem(players[playerIndex], id) : players.Exists(player => IsUsedUpgradeItem(player, id));
    }

    /// <summary>Players who have a pool.</summary>
    public int PoolCount => playerUsedUpgradeItems.Count;

    public string DescribeUsed(Player player) => UsedOf(player).GetListString();

    /// <summary>A player's pool of a rarity, roots only.</summary>
    public List<UpgradeCardData> GetRandomUpgradeCards(Player player, bool ignoreRarity, Rarity rarity) =>
        Unused(player, Merge(
            Database.GetUpgradeCardByRarity(rarity, ignoreRarity, false),
            Database.GetUnlockUpgradeCardByRarity(LevelsOf(player.PlayerIndex).GetUnlockIDs(), rarity)));

    /// <summary>A player's pool of a tag, roots only.</summary>
    public List<UpgradeCardData> GetRandomUpgradeCards(Player player, int tagID, bool ignoreLevel) =>
        Unused(player, Merge(
            Database.GetUpgradeCardByTag(tagID, false, ignoreLevel),
            Database.GetUnlockUpgradeCardByTag(LevelsOf(player.PlayerIndex).GetUnlockIDs(), tagID)));

    public List<UpgradeCardData> GetAllNormalUpgradeCard(Player player) => Unused(player, Database.GetAllNormalUpgradeCard());

    /// <summary>Used ones among them.</summary>
    public List<UpgradeCardData> GetAllUpgradeCards(Player player, Rarity rarity) => Merge(
        Database.GetUpgradeCardByRarity(rarity, false, false),
        Database.GetUnlockUpgradeCardByRarity(LevelsOf(player.PlayerIndex).GetUnlockIDs(), rarity));

    /// <summary>What a drop list may choose from, for one player or, below 0, for all.</summary>
    /// <param name="minimumGuarantee">Something must come of it: any chip will do.</param>
    public List<UpgradeCardData> GetAvailableUpgradeCards(int playerIndex, int[] dropTag, bool ignoreRarity, Rarity rarity, bool minimumGuarantee)
    {
        var players = GameManager.Instance.allPlayers;
        var asked = playerIndex >= 0 ? [players[playerIndex]] : GameManager.Instance.Company;
        if (minimumGuarantee)
        {
            var unlocked = LevelsOf(LSMath.Max(playerIndex, 0));
            return Database.GetAllUpgradeCards(true).FindAll(card =>
                !card.IsCurseCard && card.FitsCompany && (!card.locked || unlocked.IsUnlock(card.DataId)) && !asked.Exists(player => IsUsedUpgradeItem(player, card.DataId)));
        }

        var result = new List<UpgradeCardData>();
        foreach (var player in asked)
        {
            result = Merge(result, GetRandomUpgradeCards(player, ignoreRarity, rarity).FindAll(card => card.ContainTag(dropTag)));
        }

        return result;
    }

    private static UpgradeCardLevelData LevelsOf(int playerIndex) => GameManager.Instance.upgradeCardLevelData[playerIndex];

    private static int RootOf(int id) => Database?.Get(id)?.RootCardID ?? id;

    /// <summary>A hero takes its first chips while it is being made, before the pools start.</summary>
    private List<int> UsedOf(Player player)
    {
        if (!playerUsedUpgradeItems.TryGetValue(player, out var used))
        {
            used = [];
            playerUsedUpgradeItems.Add(player, used);
        }

        return used;
    }

    private List<UpgradeCardData> Unused(Player player, List<UpgradeCardData> cards)
    {
        cards.RemoveAll(card => IsUsedUpgradeItem(player, card.DataId));
        return cards;
    }

    /// <summary>Appends what is new.</summary>
    private static List<UpgradeCardData> Merge(List<UpgradeCardData> cards, List<UpgradeCardData> more)
    {
        foreach (var card in more)
        {
            if (!cards.Contains(card))
            {
                cards.Add(card);
            }
        }

        return cards;
    }
}
