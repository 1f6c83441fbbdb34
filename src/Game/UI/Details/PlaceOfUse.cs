/*
 * Maps an item row to the hall page where it is used: a text key for the button, a page to ask
 * about first, and an action that opens it. Of picks by item type, and for common items by ID, and
 * gives null where no place fits. PortraitUIMobileCommonItemPanel calls Of when it shows an item,
 * labels its button with Word, and on a press asks AskWay with Way before it runs Open. Fixed
 * places are shared static values; weapon and chip upgrades get an Open that holds the item's
 * TargetID.
 */
using System;
using System.Linq;
using Brindlex.Table;
using GameLogic;

namespace Brindlex.UI;

/// <summary>Where in the hall a thing of the bag is used.</summary>
/// <param name="Word">The key of what one does there.</param>
/// <param name="Way">Who may not go there yet is told when.</param>
/// <param name="Open">A main page closes the bag; all others lie above it.</param>
public readonly record struct PlaceOfUse(string Word, JumpPage Way, Action<PortailtHallUIManager> Open)
{
    /// <summary>
    /// For an item of type WeaponUpgrade, Of copies this value and replaces only Open, so Word and
    /// Way stay the same on both routes.
    /// </summary>
    private static readonly PlaceOfUse weapons = new("UI_LevelUp", JumpPage.JPLabWeaponUpgrade, static hall => hall.ShowWeaponUpgrade());
    private static readonly PlaceOfUse mods = new("UI_LevelUp", JumpPage.JPNone, static hall => hall.ShowModList());
    private static readonly PlaceOfUse relics = new("UI_LevelUp", JumpPage.JPNone, static hall => hall.ShowAllArtifactListPanel());
    /// <summary>
    /// The selected agent is read when Open runs, not when this field is set, so a change of agent
    /// in between is followed.
    /// </summary>
    private static readonly PlaceOfUse agent = new("UI_LevelUp", JumpPage.JPNone, static hall => hall.ShowAgnetLevelUpPanel(PlayerSaveData.Current.lastSelectIndex));
    private static readonly PlaceOfUse mine = new("Hall_Mine", JumpPage.JPAFK, static hall => hall.ShowAFK());
    private static readonly PlaceOfUse pass = new("Pass_Title", JumpPage.JPNone, static hall => hall.ShowMainBattlePass());
    private static readonly PlaceOfUse store = new("Store_Title", JumpPage.JPNone, static hall => hall.ShowShopPanel());
    private static readonly PlaceOfUse kiln = new("Gacha_Draw", JumpPage.JPGacha, static hall => LeaveBag(hall, hall.ShowGachaPanel));
    private static readonly PlaceOfUse run = new("Hall_Launch", JumpPage.JPNone, static hall => LeaveBag(hall, hall.ShowLevelMap));

    /// <summary>None for what is used at once, and for what is nothing of the bag.</summary>
    public static PlaceOfUse? Of(Table.Item item) => item.Type switch
    {
        ItemType.Cassette or ItemType.Diamond => store,
        ItemType.Stamina => run,
        ItemType.ActivityBattlePassCoin => pass,
        ItemType.WeaponUpgrade => weapons with { Open = hall => ShowWeapon(hall, item.TargetID) },
        ItemType.ChipUpgrade => new("UI_LevelUp", JumpPage.JPLabChipUpgrade, hall => ShowChip(hall, item.TargetID)),
        ItemType.VA or ItemType.VAExChange => relics,
        ItemType.Common => item.ID switch
        {
            GameConfig.Item_MaterialNormalScroll or GameConfig.Item_MaterialFodderScroll => kiln,
            GameConfig.Item_Chip_Refresh_Gear or GameConfig.Item_Relive_Coin => run,
            GameConfig.Item_Material_DustCoin_ID or GameConfig.Item_Material_DustCoin_Small_ID => mods,
            GameConfig.Item_Material_MineUAV_ID => mine,
            var id when GameConfig.Item_Exp_List.Contains(id) => agent,
            var id when GameConfig.VoidChunk.Contains(id) => relics,
            var id when GameConfig.WeaponUpgradeNeedMaterial.Contains(id) => weapons,
            _ => null,
        },
        _ => null,
    };

    /// <summary>One that nobody has found yet waits in the list.</summary>
    private static void ShowWeapon(PortailtHallUIManager hall, int id)
    {
        // An id without a weapon and a weapon at level 0 both fail here and lead to the list.
        if (AssetDatabase.Instance.Get(id) is { } weapon && PortraitUIMobileWeaponUpgrader.LevelOf(id) > 0)
        {
            hall.ShowWeaponUpgradeDetail(weapon);
        }
        else
        {
            hall.ShowWeaponUpgrade();
        }
    }

    private static void ShowChip(PortailtHallUIManager hall, int root)
    {
        // Two lookups must succeed: the root card, then its upgraded form outside a run. If either
        // gives null, the list opens instead.
        if (UpgradeCardDatabase.Instance.Get(root) is { } first && UIMobileChipUpgrader.GetUpgradedDataOutGame(first) is { } chip)
        {
            hall.ShowChipUpgradeDetail(chip);
        }
        else
        {
            hall.ShowChipUpgrade();
        }
    }

    private static void LeaveBag(PortailtHallUIManager hall, Action open)
    {
        // Closing comes first; the other way round, the page just opened would be closed with the
        // rest.
        hall.CloseAll();
        open();
    }
}
