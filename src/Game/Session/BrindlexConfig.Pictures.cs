/*
 * Holds lookup data for pictures, colours and sounds as public instance fields of the partial
 * class BrindlexConfig, whose store settings share the same instance. Nothing here loads an asset:
 * pictures are given as paths without a file ending, and the code that reads a field has to
 * resolve them. The tables are filled through the indexer, so a key entered twice raises no error
 * and the later entry wins. Reading a key that is not listed through the indexer throws
 * KeyNotFoundException, so look up uncertain ids with TryGetValue.
 */
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// How what the player owns looks in every window.
public sealed partial class BrindlexConfig
{
    public string cassetteSrite = "icons/tape";
    public string cursorNormal = "interface/cursor_normal";
    public string cursorPressed = "interface/cursor_pressed";

    /// <summary>Pictures of items that stand for nothing else, by id.</summary>
    public Dictionary<int, string> upgradeIconPath = new()
    {
        [100002] = "icons/gem",
        [200001] = "items/river_clay",
        [200002] = "items/deep_glaze",
        [200003] = "items/gold_seam",
        [200005] = "items/ember_core",
        [200006] = "items/dust_coin",
        [200013] = "items/drone_part",
        [200015] = "items/dust_coin_small",
        [200016] = "icons/gear",
        [200017] = "items/second_flame",
        [200021] = "items/ember_d",
        [200022] = "items/ember_c",
        [200023] = "items/ember_b",
        [200024] = "items/ember_a",
        [200025] = "items/ember_s",
        [200026] = "items/relic_scroll",
        [200027] = "items/shard_scroll",
        [200028] = "items/shard_d",
        [200029] = "items/shard_c",
        [200030] = "items/shard_b",
        [200031] = "items/shard_a",
        [200032] = "items/shard_s",
        [200039] = "items/season_mark",
        [200061] = "items/tape_box",
    };

    /// <summary>Glaze behind a thing of that rarity.</summary>
    public Dictionary<Rarity, Color> commonRarityBackground = new()
    {
        [Rarity.D] = Palette.Haze,
        [Rarity.C] = Palette.CeladonShade,
        [Rarity.B] = Palette.CobaltShade,
        [Rarity.A] = Palette.OrchidShade,
        [Rarity.S] = Color.Hex("#A9481F"),
    };

    /// <summary>Glaze behind a thing without one.</summary>
    public Color commonBackground = Palette.Dusk;

    /// <summary>
    /// BrandType.Sword gives "icons/sword", the path that voidArtifactTypeIcons also uses for Arms,
    /// so redrawing that picture changes both, while changing the path here changes brands alone.
    /// </summary>
    public Dictionary<GameLogic.BrandType, string> modBrandTypeIcon = new()
    {
        [GameLogic.BrandType.Vitality] = "icons/bolt",
        [GameLogic.BrandType.Bomb] = "icons/bomb",
        [GameLogic.BrandType.Heart] = "icons/heart",
        [GameLogic.BrandType.Sword] = "icons/sword",
        [GameLogic.BrandType.MULTI] = "icons/split",
    };

    /// <summary>
    /// Names the same event as gainItemSfx but in a separate object, so either sound can be changed
    /// without the other.
    /// </summary>
    public PlayFmodSoundParam gainDiamondSfx = new() { name = "event:/ui/reward" };
    public PlayFmodSoundParam gainItemSfx = new() { name = "event:/ui/reward" };
}
