namespace GameLogic;

/// <summary>How much energy the next choice of chips takes, and what it offers.</summary>
public partial class ChipSelectManager
{
    private readonly Dictionary<Player, PlayerChipSelect> selects = [];

    public static ChipSelectManager Instance { get; } = new();

    public int MaxEnergyLevel => int.MaxValue;

    /// <summary>More than anyone can hold: energy opens no choice yet.</summary>
    public int GetCurrentMaxEnergyStackNum(Player player) => int.MaxValue;

    public List<int> GenerateSelectChip(Player player, bool firstRoom, int num, bool isAdditional)
    {
        if (!selects.TryGetValue(player, out var select))
        {
            select = new PlayerChipSelect();
            select.SetupData(PlayerChipSelect.RowsOfBattle(), player);
            selects.Add(player, select);
        }

        return select.GenerateSelectChip(firstRoom, num, isAdditional);
    }

    public void Reset() => selects.Clear();
}
