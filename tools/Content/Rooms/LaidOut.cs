/*
 * Picks, by the type of a template, the offsets at which it lays things out, so that RoomChecks
 * can add the position of the unit and test for floor there; a template of another type gives an
 * empty sequence.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;

namespace Gravenmoor.Content.Rooms;

/// <summary>Where a machine, chest or shop puts what players are to take, from itself.</summary>
public static class LaidOut
{
    public static IEnumerable<LSVector2> By(PrefabData template) => template switch
    {
        PrefabDataShopkeeper shop => shop.levelDatas.SelectMany(static goods => goods.items).Select(good => shop.startOffset + good.offset).Distinct(),
        PrefabDataWeaponChest chest => [chest.positionOffset],
        PrefabDataUpgradeCardChest chest => [chest.positionOffset],
        PrefabDataChest chest => chest.spawnPoints,
        PrefabDataRelicTigerMachine machine => machine.spawnPoints,
        PrefabDataRelicVendor machine => machine.vendorSpawnPoints,
        PrefabDataWeaponChangeTool rack => [rack.positionOffset],
        _ => [],
    };
}
