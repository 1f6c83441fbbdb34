/*
 * Draws the weapons that a player can start with. DoGenerateWeaponList empties both lists, lets
 * DrawForStart take the Draw callback, and reports the resulting ids. Draw takes at most one unit
 * for each of the chapter's three drop lists and appends a copy and its id together, so that an
 * index chosen from one list fits the other.
 */
namespace GameLogic;

/// <summary>The weapons from which a player chooses at the start of a run. Both lists have the same order.</summary>
public class StartWeaponChoiceData
{
    private const string from = "StartWeaponSelect";

    public List<DungeonUnitData> weaponUnitDataList = [];
    public List<int> weaponIDList = [];

    public void DoGenerateWeaponList(Player player)
    {
        weaponUnitDataList.Clear();
        weaponIDList.Clear();
        // Without a chapter both lists stay empty, and OpenWeapons then opens no choice.
        if (LogicSceneChangeManager.Instance.ChapterConfig is not { } chapter)
        {
            return;
        }

        LogicSceneChangeManager.Instance.DrawForStart(player.PlayerIndex, () => Draw(player, chapter));
        Services.Statistics.Report(player, RunEvent.WeaponAppear, from, null, [.. weaponIDList]);
    }

    private void Draw(Player player, Brindlex.Table.ChapterConfig chapter)
    {
        var offered = new List<DungeonUnitData>();
        foreach (var dropList in (ReadOnlySpan<int>)[chapter.StartWeaponDroplistID1, chapter.StartWeaponDroplistID2, chapter.StartWeaponDroplistID3])
        {
            if (AssetDropListDatabase.Instance.Get(dropList) == null || Offer(player, dropList, offered) is not { } unit)
            {
                continue;
            }

            // Recorded even if the unit is rejected below, so Offer sees it in later rounds.
            offered.Add(unit);
            if (unit.Clone() is not AssetData { data: EquipData equip } copy)
            {
                Log.Error($"DoGenerateWeaponList error. {unit} is not weapon");
                continue;
            }

            if (equip is WeaponData weapon)
            {
                weapon.GenerateRandomAffixAndLevel(GameManager.Instance.GetLucky(), 1, GameConfig.Instance.maxWeaponLevel, null);
                weapon.GenerateRandomSpecialAttack();
                copy.FromLocation1 = from;
            }

            weaponUnitDataList.Add(copy);
            weaponIDList.Add(equip.AssetDataID);
        }
    }

    /// <summary>
    /// The player's own weapon can come only while nothing has been offered. If the first drop list
    /// does not exist, the second one gets this chance.
    /// </summary>
    private static DungeonUnitData Offer(Player player, int dropList, List<DungeonUnitData> offered) =>
        offered.Count == 0 && player.Data is { offersOwnWeapon: true, defaultWeapons: { Length: > 0 } own } && AssetDatabase.Instance.Get(own[0]) is { } weapon
            ? AssetDatabase.Instance.GetAssetDataByRootCardInGame(player.PlayerIndex, weapon)
            : AssetDropListData.GenerateOneForShop(player.PlayerIndex, dropList, offered);
}
