/*
 * Turns a battle unit into a game object: the unit's data picks a template path, the resource
 * cache gives a new or reused object for it, and the object is filed under its room and tied to
 * the unit. RealCreateUnit runs these steps and does not check for a second call with the same
 * unit; CreateOnce does that before calling it. The dictionaries filled here are what
 * OnDestroyUnit later empties by unit id.
 */
using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

public sealed partial class DungeonUnitDisplayManager
{
    private void RealCreateUnit(DungeonUnit unit)
    {
        // A unit without a template never enters dic, so ReadEventsOfUnseen goes on draining its
        // events.
        if (FindTemplate(unit) is not { } path)
        {
            return;
        }

        var obj = ResourceCacheManager.Instance.SpawnGameoObjectByResourcePath(path, unit.CanDisplayRecycle, false, out var isNewInstance);
        PreLoadMonster(unit);
        if (obj == null)
        {
            return;
        }

        var display = obj.GetComponentInChildren<DungeonUnitDisplay>(true);
        // The display has no unit yet, so its inherited DisplayInAllRoom is false here; that is
        // why the unit is asked as well.
        if (display is not { DisplayInAllRoom: true } && !unit.DisplayInAllRoom)
        {
            FileUnderRoom(unit, obj);
        }

        if (display == null)
        {
            // Nothing will move it again.
            obj.Transform.Position = unit.Position.ToVector();
            obj.Transform.Rotation = unit.Transform.rotation.AsFloat();
            obj.Transform.LocalScale = new System.Numerics.Vector2(unit.Transform.scale.x.AsFloat(), unit.Transform.scale.y.AsFloat());
        }
        else
        {
            if (isNewInstance)
            {
                display.Init(unit);
            }
            else
            {
                display.SetEntity(unit);
            }

            // From here on the display must read the unit's events, since ReadEventsOfUnseen skips
            // ids in dic.
            dic[unit.UnitId] = display;
        }

        // A new display calls OnDisplaySpawned from its own Start. A reused one has started before
        // and must be told, and only after SetEntity, because it takes place and events from its
        // unit.
        if (!isNewInstance)
        {
            obj.Send<IDisplaySpawned>(static receiver => receiver.OnDisplaySpawned());
        }
    }

    private void FileUnderRoom(DungeonUnit unit, GameObject obj)
    {
        if (unit.Scene is not { } room)
        {
            return;
        }

        // Without a local player, each room counts as one the player is not in.
        var here = GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene;
        if (here == null || here.nameKey != room.nameKey)
        {
            DynamicRender.Enable(obj, false);
        }

        if (!unitInSceneDic.TryGetValue(room.nameKey, out var displays))
        {
            unitInSceneDic[room.nameKey] = displays = [];
        }

        displays[unit.UnitId] = obj;
        if (GameManager.Instance.GetSceneUnitRoot(room) is { } root)
        {
            obj.Transform.SetParent(root);
        }
    }

    /// <summary>The template that shows a unit; none for what is not seen.</summary>
    private static string FindTemplate(DungeonUnit unit) => unit.Data switch
    {
        PrefabData data => string.IsNullOrEmpty(data.displayObjPath) ? null : data.displayObjPath,
        ProjectileData data => Resource(data.displayPath),
        LaserData data => Resource(data.displayPath),
        DynamicUnitData data => Resource(data.displayPath),
        AssetData data => AssetTemplate(data),
        UpgradeCardData data => data.spawnType switch
        {
            EAssetSpawnType.Chest => "Templates/UpgradeCard_Chest_Asset_Unit_Template",
            EAssetSpawnType.Vendor => "Templates/vendor_UpgradeCard_unit_template",
            _ => "Templates/upgradecard_template",
        },
        BombData { displayPath.Length: > 0 } data when unit is Bomb bomb => Resource(data.displayPath[Math.Clamp(bomb.RangeLevel, 0, data.displayPath.Length - 1)]),
        _ => null,
    };

    /// <summary>
    /// An OutGameItemID above 0 outweighs the spawn type: such an item in a chest gets the out-game
    /// template, not the chest's.
    /// </summary>
    private static string AssetTemplate(AssetData data) => data.data is DirectUseItemData { OutGameItemID: > 0 }
        ? "Templates/out_game_item_template"
        : data.spawnType switch
        {
            EAssetSpawnType.Chest => "Templates/weaponchest_asset_unit_template",
            EAssetSpawnType.Vendor => "Templates/vendor_asset_unit_template",
            EAssetSpawnType.InitialBooth => "Templates/initial_booth_template",
            EAssetSpawnType.Normal or EAssetSpawnType.Desk => "Templates/asset_template",
            _ => null,
        };

    private static string Resource(string path) => string.IsNullOrEmpty(path) ? null : GameLogic.MethodExtension.AssetsPathToBuildResourcePath(path);

    /// <summary>The first monster of its kind brings the pictures and sounds of all.</summary>
    private void PreLoadMonster(DungeonUnit unit)
    {
        // Add is false for a DataID already in the set, so a second monster of that kind loads
        // nothing until DeInit clears it.
        if (unit is Monster monster && preloadMonsterIds.Add(monster.DataID))
        {
            var assets = new PreLoadAssetData();
            assets.PreLoadMonster(monster.DataID);
            ResourceCacheManager.Instance.PreLoadByPreLoadAssetData(assets);
        }
    }
}
