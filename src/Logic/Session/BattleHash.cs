/*
 * Folds the state of the current battle into one 64-bit number without changing it. Compute walks
 * the units in the order of their collection, then adds the frame's random value; the Add
 * overloads break a player into single numbers and each number into bytes. Order counts: the same
 * values folded in another sequence give another hash.
 */
namespace GameLogic;

/// <summary>A number that is the same for two battles exactly when they stand alike: every unit's id, place and hit points, what lies about, what the players have, and the random state.</summary>
public static class BattleHash
{
    /// <summary>
    /// Starting value and multiplier of the 64-bit FNV-1a hash.
    /// </summary>
    private const ulong offset = 14695981039346656037;
    private const ulong prime = 1099511628211;

    public static ulong Compute()
    {
        var hash = offset;
        var units = DungeonUnitManager.Units;
        for (var i = 0; i < units.Count; i++)
        {
            var unit = units.GetValue(i);
            Add(ref hash, unit.UnitId);
            Add(ref hash, unit.Position.x.RawValue);
            Add(ref hash, unit.Position.y.RawValue);
            // Units that are no Actor add 0, so each unit contributes these four numbers.
            Add(ref hash, (unit as Actor)?.Attr.Hp ?? 0);
            switch (unit)
            {
                case UpgradeCardUnit chip:
                    Add(ref hash, chip.Data.DataId);
                    break;
                case AssetUnit asset:
                    Add(ref hash, asset.Data.DataId);
                    break;
                case Player player:
                    Add(ref hash, player);
                    break;
            }
        }

        Add(ref hash, GameManager.Instance.currFrameRandomValue);
        return hash;
    }

    private static void Add(ref ulong hash, Player player)
    {
        Add(ref hash, player.Attr.Coins);
        Add(ref hash, player.Attr.Energy);
        Add(ref hash, player.Weapon?.ConfigData.AssetDataID ?? 0);
        foreach (var chip in player.UpgradeCards)
        {
            Add(ref hash, chip.ConfigData.DataId);
        }
    }

    /// <summary>
    /// Takes all eight bytes, lowest first, whatever the value's size; the product wraps at 64
    /// bits.
    /// </summary>
    private static void Add(ref ulong hash, long value)
    {
        for (var i = 0; i < 8; i++)
        {
            hash = (hash ^ (byte)(value >> (i * 8))) * prime;
        }
    }
}
