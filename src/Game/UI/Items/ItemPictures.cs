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
        ItemType.Stamina => "icons/bolt",
        ItemType.WeaponTrial or ItemType.WeaponUnlock or ItemType.WeaponUpgrade => AssetDatabase.Instance.Get(item.TargetID)?.data.displayInUISprite,
        ItemType.ChipUpgrade => UpgradeCardDatabase.Instance.Get(item.TargetID)?.displayInDungeonSprite,
        ItemType.HeroUnlock => (uint)item.TargetID < (uint)Config.heroAvatar.Length ? Config.heroAvatar[item.TargetID] : null,
        ItemType.ItemTypeMod => ModDatabase.Instance?.Get(item.TargetID)?.icon,
        ItemType.VA => VoidArtifactDatabase.Instance?.Get(item.TargetID)?.icon,
        ItemType.VAExChange or ItemType.ItemTypeModExChange => OfTarget(item),
        ItemType.VAFragment when item.TargetID > 0 => OfTarget(item),
        _ => ById(item.ID),
    };

    /// <summary>It stands for another item.</summary>
    private static string OfTarget(Table.Item item) =>
        ItemManager.Instance.GetItem(item.TargetID) is { Type: ItemType.VA or ItemType.ItemTypeMod } target ? target.GetPicture() : null;

    private static string ById(int id)
    {
        if (Config.upgradeIconPath.TryGetValue(id, out var path))
        {
            return path;
        }

        Log.Error($"道具表ID:{id}的图片不存在");
        return null;
    }
}
