/*
 * Turns a rolled drop into a unit on the floor. CreateUnit and GenerateForShop choose the final
 * record through GetFinalDungeonUnitData and hand it to CreateInternal, which adds this drop's
 * weapon data and list id and calls the static Lay. Lay clones the record, builds the unit and
 * answers through DropCallbacks. GenerateForNormal goes through CreateUnit and learns from those
 * callbacks alone whether anything came out, so it wraps them before it starts and rolls again
 * while they stay silent.
 */
namespace GameLogic;

/// <summary>What the one who drops something decides: where it lies, and what happens with it.</summary>
public struct DropCallbacks
{
    /// <summary>Where a player's copy lies; the copy may still be changed. None: the room's origin.</summary>
    public Func<int, DungeonUnitData, LSVector2> position;

    /// <summary>
    /// Runs after OwnerIndex is set and, for a chip, after the step that takes it from the pool.
    /// </summary>
    public Action<LootUnit> created;

    /// <summary>Called in place of laying energy down.</summary>
    public Action energy;
}

public partial struct DropListGenerateResult
{
    private const string fromDropList = "DropList";

    public readonly void CreateInternal(int playerIndex, DungeonUnitData finalData, Scene scene, DropCallbacks callbacks) =>
        Lay(playerIndex, finalData, scene, upgradeWeaponData, fromDropList, dropListID.ToString(), callbacks);

    /// <summary>Lays a copy of an entry or chip down; a chip then leaves the pool.</summary>
    public static void Lay(int playerIndex, DungeonUnitData finalData, Scene scene, WeaponUpgradeRateData upgradeData, string location1, string location2, DropCallbacks callbacks)
    {
        // A null record matches no case: nothing is laid and no callback runs. The position
        // callback is given this clone, so what it changes goes into the unit and not into the
        // catalogue's record.
        switch (finalData?.Clone())
        {
            // Tested before the general asset case, which would take energy too and lay it as a
            // unit.
            case AssetData { DataId: GameConfig.AssetDatabase_EnergyID }:
                callbacks.energy?.Invoke();
                break;
            case AssetData asset:
                var unit = asset.CreateAssetUnit(Position(asset), scene, upgradeData, location1, location2);
                unit.OwnerIndex = playerIndex;
                callbacks.created?.Invoke(unit);
                break;
            case UpgradeCardData card:
                var cardUnit = card.CreateEntity(Position(card), scene, location1, location2);
                cardUnit.OwnerIndex = playerIndex;
                var game = GameManager.Instance;
                // Index -1 means no particular player. In single player it stands for player 0, as
                // Max(-1, 0) = 0; in other modes a chip laid for -1 stays in the pool.
                if ((playerIndex >= 0 || game.gameMode == GameManager.GameMode.SinglePlayer || game.IsSinglePlayer) && game.GetPlayer(LSMath.Max(playerIndex, 0)) is { } player)
                {
                    UpgradeCardManager.Instance.RemoveUpgradeCard(player, card.DataId);
                }

                callbacks.created?.Invoke(cardUnit);
                break;
        }

        LSVector2 Position(DungeonUnitData copy) => callbacks.position?.Invoke(playerIndex, copy) ?? scene.WorldOffset;
    }

    public readonly void CreateUnit(Scene scene, bool canBeEmpty, DropCallbacks callbacks)
    {
        var game = GameManager.Instance;
        // Each flag counts in its own mode alone. Without a match there is one drop for -1, which
        // all share; otherwise every player of the company gets a separate draw, so their drops
        // can differ.
        var everyone = (game.IsLocalMultiPlay && filter.generateForEveryOne.inLocalMultiPlay)
            || (game.IsOnlineMultiPlayer && filter.generateForEveryOne.inOnlineMultiPlay);
        if (!everyone)
        {
            CreateInternal(-1, GetFinalDungeonUnitData(-1, null, !canBeEmpty), scene, callbacks);
            return;
        }

        foreach (var player in game.Company)
        {
            CreateInternal(player.PlayerIndex, GetFinalDungeonUnitData(player.PlayerIndex, null, !canBeEmpty), scene, callbacks);
        }
    }

    /// <summary>Lays the drop down; an entry that has nothing to give is replaced by another of its list.</summary>
    public readonly void GenerateForNormal(Scene scene, bool logEmptyError, DropCallbacks callbacks)
    {
        // Set by both wrapped callbacks: energy makes no unit, and without its own mark it would
        // pass for an empty drop and be rolled again.
        var made = false;
        var wrapped = new DropCallbacks
        {
            position = callbacks.position,
            created = unit =>
            {
                made = true;
                callbacks.created?.Invoke(unit);
            },
            energy = () =>
            {
                made = true;
                callbacks.energy?.Invoke();
            },
        };
        var tried = new List<int>();
        var current = this;
        while (!current.IsEmpty)
        {
            current.CreateUnit(scene, true, wrapped);
            if (made)
            {
                return;
            }

            // Noted before the new roll: after entries 2 and 0 gave nothing, Generate receives [2,
            // 0]. It has to leave these out, or the loop could meet the same entry again.
            tried.Add(current.indexInDropList);
            var next = AssetDropListDatabase.Instance.Get(dropListID).Generate(1, tried, config);
            if (next.Length == 0)
            {
                if (logEmptyError)
                {
                    Log.Error($"No asset drop normal by id : {dropListID}");
                }

                return;
            }

            current = next[0];
        }
    }

    /// <summary>Lays a shop's good down; what the shop has already is left out.</summary>
    public readonly void GenerateForShop(Scene scene, List<DungeonUnitData> shopItemList, Func<DungeonUnitData, LSVector2> position, Action<LootUnit> created)
    {
        // The record joins the shop's list before it is laid, so a later call with the same list
        // passes over its root id. A null record is not listed, and Lay does nothing with it.
        var final = GetFinalDungeonUnitData(-1, shopItemList, false);
        if (final != null)
        {
            shopItemList?.Add(final);
        }

        // A missing position has to stay null here: wrapped in a lambda it would look present to
        // Lay, which would call it instead of falling back to the room's origin.
        CreateInternal(-1, final, scene, new DropCallbacks { position = position == null ? null : (_, copy) => position(copy), created = created });
    }
}
