using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What an item of the account looks like: like the thing that it stands for, or as the configuration says.</summary>
public static class ItemPictures
{
    private static BrindlexConfig Config => BrindlexConfig.Instance;

    /// <summary>None when what it stands for is gone.</summary>
    public static Sprite GetSprite(this Table.Item item) => TextureManager.Instance.GetLargeSprite(item.GetPicture());

    public static string GetPicture(this Table.Item item) => item.Type switch
    {
        ItemType.Cassette => Config.cassetteSrite,
        ItemType.Stamina => "icons/cup",
        ItemType.WeaponTrial or ItemType.WeaponUnlock or ItemType.WeaponUpgrade => AssetDatabase.Instance.Get(item.TargetID)?.data.displayInUISprite,
        ItemType.ChipUpgrade => UpgradeCardDatabase.Instance.Get(item.TargetID)?.displayInDungeonSprite,
        ItemType.HeroUnlock => (uint)item.TargetID < (uint)Config.heroAvatar.Length ? Config.heroAvatar[item.TargetID] : null,
        ItemType.ItemTypeMod => ModDatabase.Instance?.Get(item.TargetID)?.icon,
        ItemType.VA => VoidArtifactDatabase.Instance?.Get(item.TargetID)?.icon,
        ItemType.VAExChange or ItemType.ItemTypeModExChange => OfTarget(item),
        ItemType.VAFragment => item.TargetID == -1 ? ById(item.ID, null) : OfTarget(item),
        ItemType.Diamond => ById(item.ID, "钻石的图片不存在"),
        ItemType.Common or ItemType.ActivityBattlePassCoin or ItemType.Package or ItemType.DiamondChest => ById(item.ID, $"道具表ID:{item.ID}的图片不存在"),
        _ => null,
    };

    /// <summary>It stands for another item.</summary>
    private static string OfTarget(Table.Item item) =>
        ItemManager.Instance.GetItem(item.TargetID) is { Type: ItemType.VA or ItemType.ItemTypeMod } target ? target.GetPicture() : null;

    /// <param name="missing">What to tell when there is no picture; nothing for those that may have none.</param>
    private static string ById(int id, string missing)
    {
        if (Config.upgradeIconPath.TryGetValue(id, out var path))
        {
            return path;
        }

        if (missing != null)
        {
            Log.Error(missing);
        }

        return null;
    }
}
