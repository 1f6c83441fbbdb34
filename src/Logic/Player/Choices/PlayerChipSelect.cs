/*
 * Builds a chip offer by random draws without replacement. SetupData has to come first, since it
 * supplies the rows, the player and the unlocked ids. GenerateSelectChip then copies the
 * collections afresh and picks the row of the player's energy level. In the first room it drains
 * one collection; otherwise it may secure one S chip and then drains the row's collections in
 * random order. If chips are still missing, it falls back on the collections of all rows. The draw
 * methods share the chips left, the result so far and the count still needed.
 */
using Brindlex.Table;

namespace GameLogic;

/// <summary>Draws offers of chips for one player. Every offer is drawn from full collections, less what the player has used.</summary>
public class PlayerChipSelect
{
    /// <summary>Chips of the collections that this offer has not drawn yet, in the order the collections are named.</summary>
    private readonly OrderedDictionary<int, List<int>> allChipCollectionWrap = [];

    /// <summary>
    /// Ids as drawn, before Upgraded swaps them, so that IsAcceptable finds duplicates by the same
    /// ids that the collections hold.
    /// </summary>
    private readonly List<int> result = [];
    private List<ChipSelectCollection> chipSelectCollection = [];
    private HashSet<int> unlockCards = [];
    private Player player;
    private int need;

    /// <summary>The pools by id.</summary>
    public Func<int, ChipCollection> Collections { get; init; } = static id => ChipCollectionManager.Instance.GetItem(id);

    /// <summary>
    /// The unlocked ids are copied here, so a chip unlocked later is not offered until this runs
    /// again.
    /// </summary>
    public void SetupData(List<ChipSelectCollection> rows, Player owner)
    {
        chipSelectCollection = rows;
        player = owner;
        unlockCards = [.. GameManager.Instance.upgradeCardLevelData[owner.PlayerIndex].GetUnlockIDs()];
    }

    public int GetCurrentMaxEnergyStackNum() => GetMaxEnergyStackNum(player.CurrentEnergyLevel);

    public int GetMaxEnergyStackNum(int level) => RowOf(level)?.MaxEnergy ?? int.MaxValue;

    private ChipSelectCollection CurrentRow => RowOf(player.CurrentEnergyLevel);

    /// <summary>
    /// Levels count from 1 and are clamped to the rows: with 3 rows, level 1 gives index 0, level 5
    /// gives index 2 and level 0 gives index 0.
    /// </summary>
    private ChipSelectCollection RowOf(int level) =>
        chipSelectCollection.Count == 0 ? null : chipSelectCollection[LSMath.Clamp(level - 1, 0, chipSelectCollection.Count - 1)];

    /// <summary>May be shorter than asked when everything is used up.</summary>
    /// <param name="isAdditional">The offer is enlarged: one of the new chips should be of the best kind.</param>
    public List<int> GenerateSelectChip(bool firstRoom, int num, bool isAdditional)
    {
        result.Clear();
        need = num;
        ResetCollections();
        if (CurrentRow is not { } row)
        {
            return [];
        }

        if (firstRoom)
        {
            Drain(row.FirstRoomChipCollection);
            FillUp($"GenerateSelectChipFirstRoom exhaustion. ID {row.FirstRoomChipCollection}");
        }
        else
        {
            if (isAdditional)
            {
                // Runs before the other draws, and a chip found here takes one of the places: of 4
                // chips, 3 remain for the collections below.
                AddOneOfRarity(row, Rarity.S);
            }

            foreach (var id in Shuffled(row.ChipCollection))
            {
                Drain(id);
            }

            FillUp($"GenerateSelectChipNormal exhaustion. IDs {string.Join(',', row.ChipCollection ?? [])}");
        }

        // ConvertAll makes a new list, so the Clear of the next call does not touch an offer
        // handed out earlier.
        return result.ConvertAll(Upgraded);
    }

    private void ResetCollections()
    {
        allChipCollectionWrap.Clear();
        foreach (var row in chipSelectCollection)
        {
            Register(row.FirstRoomChipCollection);
            foreach (var id in row.ChipCollection ?? [])
            {
                Register(id);
            }
        }
    }

    private void Register(int id)
    {
        // Several rows may name the same collection, and a second Add with its id would throw.
        if (allChipCollectionWrap.ContainsKey(id))
        {
            return;
        }

        if (Collections(id) is not { } collection)
        {
            Log.Error($"can not find chap collcetion {id}");
            return;
        }

        // Copied, because the draws remove chips from this list and the collection itself has to
        // stay full.
        allChipCollectionWrap.Add(id, [.. collection.ChipID ?? []]);
    }

    private bool IsAcceptable(int chip) =>
        unlockCards.Contains(chip) && CardOf(chip) is { FitsCompany: true } && !result.Contains(chip) && !UpgradeCardManager.Instance.IsUsedUpgradeItem(player, chip);

    /// <summary>Takes as many chips out of a collection as are needed.</summary>
    private void Drain(int collection)
    {
        if (!allChipCollectionWrap.TryGetValue(collection, out var left))
        {
            return;
        }

        // A refused chip leaves the list as well, so the loop ends. With 5 chips left and 2
        // needed, it stops at the second accepted one or after 5 draws.
        while (need > 0 && left.Count > 0)
        {
            var chip = TakeRandom(left);
            if (IsAcceptable(chip))
            {
                Add(chip);
            }
        }

        if (left.Count == 0)
        {
            allChipCollectionWrap.Remove(collection);
        }
    }

    /// <summary>The collections in the order they are drawn; each is drawn only when it is asked for.</summary>
    private IEnumerable<int> Shuffled(List<int> collections)
    {
        var left = new List<int>(collections ?? []);
        // The need is checked again after each collection, so a full offer spends no more random
        // numbers on the order.
        while (need > 0 && left.Count > 0)
        {
            yield return TakeRandom(left);
        }
    }

    private void FillUp(string title)
    {
        if (need <= 0)
        {
            return;
        }

        // Collections drained to the end are gone from the dictionary, so Drain skips them below
        // and only those with chips left add to the offer.
        Warn(title);
        foreach (var row in chipSelectCollection)
        {
            foreach (var id in row.ChipCollection ?? [])
            {
                Drain(id);
            }
        }

        if (need > 0)
        {
            Warn("GenerateSelectChipExtra exhaustion");
        }
    }

    /// <summary>
    /// Widens the search until one chip is added: the row's collections, then the registered ones,
    /// then the card database. If nothing is found, need stays as it was.
    /// </summary>
    private void AddOneOfRarity(ChipSelectCollection row, Rarity rarity)
    {
        var before = need;
        foreach (var id in Shuffled(row.ChipCollection))
        {
            TakeOfRarity(id, rarity);
            if (need < before)
            {
                return;
            }
        }

        // The keys are copied because TakeOfRarity removes emptied collections while this loop
        // runs.
        foreach (var id in new List<int>(allChipCollectionWrap.Keys))
        {
            TakeOfRarity(id, rarity);
            if (need < before)
            {
                return;
            }
        }

        var unused = UpgradeCardDatabase.Instance.objects.Keys
            .FindAll(id => CardOf(id) is { } card && card.rarity == rarity && card.RootCardID == id && card.FitsCompany && !UpgradeCardManager.Instance.IsUsedUpgradeItem(player, id));
        unused.RemoveAll(id => player.UpgradeCards.Exists(held => held.ConfigData.RootCardID == id));
        var normal = unused.FindAll(id => !CardOf(id).locked && !CardOf(id).IsCurseCard);
        // Locked and curse cards come in only when no other card of the rarity is left.
        var choice = normal.Count > 0 ? normal : unused;
        if (choice.Count > 0)
        {
            Add(choice[LSRandom.Range(0, choice.Count)]);
        }
    }

    private void TakeOfRarity(int collection, Rarity rarity)
    {
        if (!allChipCollectionWrap.TryGetValue(collection, out var left))
        {
            return;
        }

        // Only chips of the wanted rarity are tried and removed; the others stay for the later
        // draws.
        var fitting = left.FindAll(chip => CardOf(chip)?.rarity == rarity);
        while (fitting.Count > 0)
        {
            var chip = TakeRandom(fitting);
            left.Remove(chip);
            if (IsAcceptable(chip))
            {
                Add(chip);
                break;
            }
        }

        if (left.Count == 0)
        {
            allChipCollectionWrap.Remove(collection);
        }
    }

    private void Add(int chip)
    {
        result.Add(chip);
        need--;
    }

    private int Upgraded(int chip) =>
        CardOf(chip) is { } card ? UpgradeCardDatabase.Instance.GetUpgradedDataByRootCardInGame(player.PlayerIndex, card)?.DataId ?? chip : chip;

    private static UpgradeCardData CardOf(int id) => UpgradeCardDatabase.Instance.Get(id);

    private static int TakeRandom(List<int> list)
    {
        var index = LSRandom.Range(0, list.Count);
        var taken = list[index];
        list.RemoveAt(index);
        return taken;
    }

    private void Warn(string title)
    {
        var pools = UpgradeCardManager.Instance;
        Log.Warning($"{title}. playerIndex {player.PlayerIndex} playerUsedUpgradeItems count {pools.PoolCount}, detail {pools.DescribeUsed(player)}");
    }
}
