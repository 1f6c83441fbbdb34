/*
 * Turns a line of text into a change to the fight. Run looks the text up in one fixed table and
 * calls the handler found there with the player and a whole number. Short handlers stand in the
 * table itself, longer ones are the private methods below it. Unknown ids mostly end in a quiet
 * return, since handlers check what the databases give back. Since the same text is carried out by
 * everyone in the fight, a handler should rest on the battle's own state, such as its frame
 * number, and not on anything local to one device.
 */
using System.Globalization;

namespace GameLogic;

/// <summary>What developers may do to a fight. Each is a text that travels like every other command, so records and peers stay the same.</summary>
public static class CheatCommands
{
    /// <summary>Seconds in which dropped things slide apart.</summary>
    private static readonly FP slideTime = FP.One / 5;

    /// <summary>Of the largest that may be called.</summary>
    private static readonly FP bodyRadius = FP.One;

    /// <summary>
    /// Keys must match to the letter, case and spaces included. Each handler gets 0 when no number
    /// was typed, so "go x" alone moves the player to x = 0, and "hurt -5" passes +5 to
    /// ChangeHPDirect. The toggles and "spawn gift" ignore the number.
    /// </summary>
    private static readonly Dictionary<string, Action<Player, int>> commands = new()
    {
        ["toggle godmode"] = Toggle(CheatSwitches.GodMode),
        ["toggle dontdead"] = Toggle(CheatSwitches.DontDead),
        ["toggle noweaponcd"] = Toggle(CheatSwitches.NoWepaonCD),
        ["toggle nocostvitality"] = Toggle(CheatSwitches.NoCostVitality),
        ["toggle noautoattack"] = Toggle(CheatSwitches.NoAutoAttack),
        ["toggle moveattack"] = Toggle(CheatSwitches.MoveAttack),
        ["hurt"] = static (player, life) => player.ChangeHPDirect(-life, false, true, true),
        ["change damage"] = static (player, change) => player.Attr.damage += change,
        ["go x"] = static (player, x) => player.Position = new LSVector2(x, player.Position.y),
        ["go y"] = static (player, y) => player.Position = new LSVector2(player.Position.x, y),
        ["join"] = static (player, friend) => Join(player, GameManager.Instance.GetPlayer(friend)),
        ["use"] = static (player, unit) => DungeonUnitManager.FindUnitByID<InteractableDungeonUnit>(unit)?.Interacted(player),
        ["take chip"] = static (player, id) => player.AddUpgradeCard(id, true, default),
        ["attach buff"] = static (player, id) => player.AttachBuff(id, default, player.GetTransmitDamage(false, false)),
        ["attach long buff"] = static (player, id) => player.AttachBuff(id, new BuffExtraEnhance { freezeTime = 10 }, default),
        ["add affix"] = AddAffix,
        ["wear relic"] = static (player, id) => player.AddVoidArtifact(id, 1, default),
        ["wear mod"] = static (player, id) => player.AddMod(id, default),
        ["hold"] = static (player, id) => Hold(player, id, 0),
        ["special attack"] = static (player, id) => Hold(player, player.Weapon?.ConfigData.AssetDataID ?? 0, id),
        ["spawn asset"] = SpawnAsset,
        ["spawn chip"] = static (player, id) => UpgradeCardDatabase.Instance.Get(id)?.CreateEntity(player.Position, player.Scene, null, null),
        ["spawn monster"] = SpawnMonster,
        ["spawn apart"] = static (player, id) => DungeonUnitManager.CreateMonsterByData(player.Position + new LSVector2(100, 100), player.Scene, MonsterDatabase.Instance.Get(id)),
        ["spawn random"] = static (player, id) => AddMonster(player, MonsterGroupDatabase.Instance.Get(id)?.CreateRandomMonster(PlaceAbove(player), player.Scene)),
        ["spawn material"] = static (player, item) => AssetDatabase.Instance.CreateOutGameItemAssetUnit(player.Position + LSVector2.right, player.Scene, item, 3, player.PlayerIndex),
        ["spawn drop"] = SpawnDrop,
        ["spawn gift"] = static (player, _) => DungeonUnitManager.CreateUnitByName<AwardTrigger>(player.Position + LSVector2.up, player.Scene, "gift")?.DoGenerate(),
        ["battle level"] = static (player, level) => player.Scene.selectedBattleLevel = (BattleLevel)level,
        ["spawn group"] = SpawnGroup,
    };

    /// <summary>A command and the number it takes, such as "spawn monster 12". Nothing else does anything.</summary>
    public static void Run(Player player, string text)
    {
        // Names contain spaces themselves, so only the last one can part a name from its number:
        // "spawn monster 12" is cut at 13 into "spawn monster" and "12".
        var end = text.LastIndexOf(' ');
        if (commands.TryGetValue(text, out var command))
        {
            // The whole text is tried first; otherwise "toggle godmode" would be cut into "toggle"
            // and a number that is none.
            command(player, 0);
        }
        else if (end > 0 && commands.TryGetValue(text[..end], out command) && int.TryParse(text.AsSpan(end + 1), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
        {
            // A leading minus is allowed, as "go x -5" needs; a space after the number, a fraction
            // or a number too large for an int ends in the warning below.
            command(player, number);
        }
        else
        {
            Log.Warning("no cheat " + text);
        }
    }

    /// <summary>Puts a weapon into the hero's hands, or a kind of bomb on his belt.</summary>
    /// <param name="skill">Its special attack; 0 draws one.</param>
    private static void Hold(Player player, int id, int skill)
    {
        // An id that the database does not know gives null, which fails the pattern, and the
        // player keeps what he has.
        if (AssetDatabase.Instance.Get(id)?.Clone() is not AssetData asset)
        {
            return;
        }

        if (asset.data is WeaponData weapon)
        {
            weapon.GenerateRandomSpecialAttack();
            // Comes after the draw, so that a chosen skill replaces the drawn one; with 0 or less
            // the drawn one stays.
            weapon.weaponSkill = skill > 0 ? WeaponSkillDatabase.Instance.Get(skill) : weapon.weaponSkill;
        }

        // Equipment is put on at once, and anything else takes the path of an item picked up.
        if (asset.data is EquipData)
        {
            player.PutOn(asset, false);
        }
        else
        {
            player.PickUp(asset, true);
        }
    }

    /// <summary>To his side: another one in each frame, and never into a wall, where he would stay.</summary>
    private static void Join(Player player, Player friend)
    {
        // The angle comes from the frame number, three degrees a frame, so it is the same for all
        // peers: frame 50 gives 150, frame 130 gives 390 - 360 = 30. If the place is blocked or
        // there is no such friend, nothing moves, and the command can be sent again in a later
        // frame.
        if (friend != null && friend.Position + MethodExtension.RotateDirection(LSVector2.right, (int)GameManager.Instance.GetFrameNum() * 3 % 360) is var place
            && player.Scene.IsWalkable(place, GroundMaterialDatabase.Instance.GroundMask))
        {
            player.Position = place;
        }
    }

    /// <summary>
    /// Flips one bit and leaves the others, so sending it twice restores the state. Instance is
    /// read when the command runs, not when the table is built, so the switch lands in the current
    /// battle. God mode stays on regardless of this bit while the host's own switch is on.
    /// </summary>
    private static Action<Player, int> Toggle(CheatSwitches which) => (_, _) => DebugOptions.Instance.Switches ^= which;

    /// <summary>To the weapon in his hands.</summary>
    /// <param name="id">0 draws one.</param>
    private static void AddAffix(Player player, int id)
    {
        // Any id without an affix, not just 0, leads to the random one. Empty hands get nothing
        // either way.
        if (WeaponAffixDatabase.Instance.Get(id) is { } affix)
        {
            player.Weapon?.Add(affix);
        }
        else
        {
            player.Weapon?.AddRandomAffix(false);
        }
    }

    private static void SpawnAsset(Player player, int id)
    {
        if (AssetDatabase.Instance.Get(id)?.Clone() is AssetData asset)
        {
            // The unit is made without an owner and then marked with the player's index.
            asset.CreateAssetUnit(player.Position, player.Scene, null, null, null).OwnerIndex = player.PlayerIndex;
        }
    }

    private static void SpawnGroup(Player player, int id)
    {
        // 0 names no group and skips this check; it is handed on to the scene as it is.
        if (id != 0 && BattleGroupDatabase.Instance.Get(id) == null)
        {
            Log.Warning($"There is no fight {id}; content/databases/all_battle_group lists them.");
            return;
        }

        if (player.Scene.sceneData.commonSpawnerGroup?.spawnerGroupItemDatas is not { Length: > 0 })
        {
            // Only a warning: the group is still asked for below.
            Log.Warning("This room has no places for a fight; the next ones have.");
        }

        player.Scene.SpawnSpecificGroup(id);
    }

    private static void SpawnMonster(Player player, int id)
    {
        // The id is checked first, so an unknown one costs no search for a place.
        if (MonsterDatabase.Instance.Get(id) is { } data)
        {
            AddMonster(player, DungeonUnitManager.CreateMonsterByData(PlaceAbove(player), player.Scene, data));
        }
    }

    /// <summary>A little above him, or the nearest place where a large body stands clear of the walls.</summary>
    private static LSVector2 PlaceAbove(Player player)
    {
        var ground = GroundMaterialDatabase.Instance.GroundMask;
        var wanted = player.Position + LSVector2.up * 2;
        // The search over the scene's grid runs only when the wanted place is too narrow. If it
        // finds none, the player's own position is taken without testing its room.
        return IsRoomy(wanted) ? wanted : wanted.Nearest(player.Scene.IterateSceneGridToFind(ground, IsRoomy)) ?? player.Position;

        // Tests the centre and four points one radius away along the axes, but not the corners.
        // For a player at (10, 5) the wanted place is (10, 7), and (11, 7), (9, 7), (10, 8) and
        // (10, 6) must be walkable as well.
        bool IsRoomy(LSVector2 place) =>
            player.Scene.IsWalkable(place, ground)
            && player.Scene.IsWalkable(place + new LSVector2(bodyRadius, FP.Zero), ground) && player.Scene.IsWalkable(place - new LSVector2(bodyRadius, FP.Zero), ground)
            && player.Scene.IsWalkable(place + new LSVector2(FP.Zero, bodyRadius), ground) && player.Scene.IsWalkable(place - new LSVector2(FP.Zero, bodyRadius), ground);
    }

    /// <summary>
    /// Creating a monster and entering it in the scene are two steps; this is the second. It takes
    /// null because a random group may be unknown or yield none.
    /// </summary>
    private static void AddMonster(Player player, Monster monster)
    {
        if (monster != null)
        {
            player.Scene.AddMonster(monster);
        }
    }

    /// <summary>Everything that a drop list can give at once, spread round the player.</summary>
    private static void SpawnDrop(Player player, int id)
    {
        // An unknown list gives null, which becomes an empty collection, so the loop does nothing.
        foreach (var result in AssetDropListDatabase.Instance.Get(id)?.Generate(new DropListDropConfig()) ?? [])
        {
            // Things appear at the player's position and then slide for 0.2 seconds towards a
            // point drawn for each of them, at most 2 away on either axis.
            result.GenerateForNormal(player.Scene, true, new DropCallbacks
            {
                position = (_, _) => player.Position,
                created = unit => unit.SetMovement(slideTime, player.Position + new LSVector2(LSRandom.Range(-2, 2), LSRandom.Range(-2, 2))),
            });
        }
    }
}
