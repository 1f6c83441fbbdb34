using Brindlex.Table;

namespace GameLogic;

/// <summary>Energy opens choices of chips: how much each takes in this run, and what it offers.</summary>
public class ChipSelectManager
{
    private readonly Dictionary<Player, PlayerChipSelect> playerChipSelectDict = [];

    /// <summary>The run's rows; the first is for energy level 1.</summary>
    private List<ChipSelectCollection> chipSelectCollection = [];

    public static ChipSelectManager Instance => Battle.Current.chipSelects;

    public int MaxEnergyLevel => chipSelectCollection.Count;

    /// <summary>A floor begins. Where the tables have no rows for it, those of the first floor hold.</summary>
    public void SetupData(GameLevelDataInfo gameLevelDataInfo)
    {
        playerChipSelectDict.Clear();
        chipSelectCollection = Rows(gameLevelDataInfo.chapter, gameLevelDataInfo.episode, gameLevelDataInfo.playCount);
        if (chipSelectCollection.Count == 0)
        {
            chipSelectCollection = Rows(1, 1, 1);
        }
    }

    public PlayerChipSelect GetPlayerChipSelect(Player player)
    {
        if (!playerChipSelectDict.TryGetValue(player, out var select))
        {
            select = new PlayerChipSelect();
            select.SetupData(chipSelectCollection, player);
            playerChipSelectDict.Add(player, select);
        }

        return select;
    }

    /// <summary>Energy that the player's next choice takes.</summary>
    public int GetCurrentMaxEnergyStackNum(Player player) => GetPlayerChipSelect(player).GetCurrentMaxEnergyStackNum();

    public List<int> GenerateSelectChip(Player player, bool firstRoom, int num, bool isAdditional)
    {
        var result = GetPlayerChipSelect(player).GenerateSelectChip(firstRoom, num, isAdditional);
        Log.Info($"GenerateSelectChip. PlayerIndex {player.PlayerIndex}firstRoom {firstRoom} num {num} result cards {result.GetListString()} player used cards {UpgradeCardManager.Instance.DescribeUsed(player)}");
        return result;
    }

    public void Reset() => playerChipSelectDict.Clear();

    private static List<ChipSelectCollection> Rows(int chapter, int episode, int playerNum)
    {
        var rows = ChipSelectCollectionManager.Instance.GetAllItem()
            .FindAll(row => row.Chapter == chapter && row.Episode == episode && row.PlayerNum == playerNum);
        rows.Sort(static (a, b) => a.Level.CompareTo(b.Level));
        return rows;
    }
}
