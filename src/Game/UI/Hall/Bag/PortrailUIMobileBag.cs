/*
 * Fills one scrolling grid with the player's relics, mods, materials or a mix of them. A public
 * Show method picks the state, the private Show clears cells and lets one Add method per state
 * append a draw action for each slot, and the grid then calls ShowCell, which runs the action at
 * that index. The Add methods read the save and the tables anew each time, so a change in the save
 * is seen only after another Show. Buying room goes from Offer through the confirm panel to the
 * service, and Bought stores the reply and draws the page again.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All that the player owns: materials, relics and mods.</summary>
public sealed class PortrailUIMobileBag : UIWindowBase, ISampled
{
    public enum BagState
    {
        VA = 0,
        Mod = 1,
        Material = 2,
        All = 3,
    }

    public Toggle materialTab;
    public ScrollList gridView;
    public Label emptyView;
    public GameObject addCountGroup;
    public Label countText;

    /// <summary>More room can be bought.</summary>
    public GameObject addIcon;

    /// <summary>
    /// One draw action per slot, in the order of the grid. The count given to gridView.Show has to
    /// match this list, since ShowCell uses the grid's index on it unchecked.
    /// </summary>
    private readonly List<Action<PortraitUIMobileUnitDisplay>> cells = [];
    private BagState bagState = BagState.Material;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>Fragments that can be joined.</summary>
    public static int GetFragmentRedDotNum() =>
        Save.items.Count(static held => CanJoin(ItemManager.Instance.GetItem(held.Key), held.Value));

    /// <summary>
    /// Each opening goes back to the materials, whatever page was shown last. The tab is only set
    /// here; the page itself comes from ShowMaterial.
    /// </summary>
    public override void WindowOnShow()
    {
        base.WindowOnShow();
        materialTab.SetSilently(true);
        ShowMaterial();
    }

    /// <summary>
    /// Stays on the current page and asks the grid to keep its position, unlike the tab methods,
    /// which pass false.
    /// </summary>
    public override void OnWindowRefresh() => Show(bagState, true);

    public void Show(BagState page) => Show(page, false);

    public void ShowMaterial() => Show(BagState.Material, false);

    public void ShowArtifact() => Show(BagState.VA, false);

    public void ShowMods() => Show(BagState.Mod, false);

    public void ShowAllItems() => Show(BagState.All, false);

    /// <summary>
    /// Every state but VA buys room for mods; the material and mixed pages hide addCountGroup.
    /// Levels below 1 count as 1, as they do where the room is shown. The new level is read from
    /// the reply only inside the last action, which Bought runs on success, so a failed call may
    /// bring no reply.
    /// </summary>
    public void OnBuyMoreSizeBtnClick()
    {
        var service = ServiceNetworkManager.Instance.Service;
        if (bagState == BagState.VA)
        {
            Offer(VoidArtifactMaxSizeConfigManager.Instance.GetItem, static row => (row.MaxSize, row.CostDiamond), Math.Max(1, Save.voidArtifactMaxSizeLevel), "VA", () =>
                service.AddVoidArtifactMaxSizeAsync(new PlayerRequestAddVoidArtifactMaxSize(), (head, reply) => Bought(head.Errno, reply?.leftItems, () => Save.voidArtifactMaxSizeLevel = reply.voidArtifactMaxSizeLevel)));
        }
        else
        {
            Offer(ModMaxSizeConfigManager.Instance.GetItem, static row => (row.MaxSize, row.CostDiamond), Math.Max(1, Save.modMaxSizeLevel), "Mod", () =>
                service.AddModMaxSizeAsync(new PlayerRequestAddModMaxSize(), (head, reply) => Bought(head.Errno, reply?.leftItems, () => Save.modMaxSizeLevel = reply.modMaxSizeLevel)));
        }
    }

    public void Close() => window.OnBtnBack();

    /// <summary>
    /// Needs no save: the counts are made from the ids, so 200026 % 40 shows 26 and 231011 % 40
    /// shows 11. bagState stays as it was.
    /// </summary>
    public void ShowSample()
    {
        cells.Clear();
        foreach (var id in (int[])[200026, 200027, 200021, 200022, 200001, 200002, 231011])
        {
            cells.Add(cell => cell.RefreshUI(ItemManager.Instance.GetItem(id), id % 40, false));
        }

        gridView.Show(cells.Count, ShowCell);
    }

    /// <summary>
    /// The state is stored first because OnWindowRefresh and Bought reuse it. The Add method must
    /// run before the grid is shown, as it fills cells and also returns the key of the text for an
    /// empty page.
    /// </summary>
    private void Show(BagState state, bool keepPosition)
    {
        bagState = state;
        cells.Clear();
        var text = state switch
        {
            BagState.VA => AddArtifacts(),
            BagState.Mod => AddMods(),
            BagState.All => AddAll(),
            _ => AddMaterials(),
        };
        gridView.Show(cells.Count, ShowCell, keepPosition);
        emptyView.GameObject.SetActive(cells.Count == 0);
        emptyView.Text = Texts.Get(text);
    }

    /// <summary>What draws relics, what agents, weapons and chips grow by, then the rest in the order in which it came. Shards lie among the relics.</summary>
    private string AddMaterials()
    {
        addCountGroup.SetActive(false);
        var held = HeldItems();
        // All groups pick from the same held array, so Union below can drop a row that already has
        // its place. An item that fits two groups therefore appears once, in the earlier one.
        // VoidChunk items are left out of the rest because AddArtifacts shows them.
        Table.Item[] sorted =
        [
            .. Among(held, [GameConfig.Item_MaterialNormalScroll, GameConfig.Item_MaterialFodderScroll, GameConfig.Item_Relive_Coin, GameConfig.Item_Chip_Refresh_Gear, .. GameConfig.Item_Exp_List.Reverse()]),
            .. held.Where(static row => GameConfig.WeaponUpgradeNeedMaterial.Contains(row.ID)).OrderByDescending(static row => row.DisplayRarity).ThenByDescending(static row => row.ID),
            .. Plans(held),
            .. Fragments(held).ThenByDescending(static row => row.ID),
        ];
        AddItems(sorted.Union(held.Where(static row => row.Type is ItemType.Common or ItemType.VAFragment && !GameConfig.VoidChunk.Contains(row.ID))), true);
        return "UI_ContentEmpty_BagFodder";
    }

    /// <summary>Besides the materials the relics that only feed others, packages and tickets.</summary>
    private string AddAll()
    {
        addCountGroup.SetActive(false);
        var held = HeldItems();
        // Kept as an array because it is used twice: drawn first, and then taken out of the common
        // items so that nothing in it is drawn again with them. Relics go in between, which is why
        // the items are added in two calls.
        var first = Among(held, [GameConfig.Item_MaterialNormalScroll, GameConfig.Item_MaterialFodderScroll, GameConfig.Item_Chip_Refresh_Gear, GameConfig.Item_Relive_Coin, .. GameConfig.Item_Exp_List]).ToArray();
        AddItems(first, false);
        AddRelics(Sorted(Save.voidArtifactInBag.Values).Where(static relic => relic.GetArtifactData().fodderType != VAFodderType.VAFodderTypeNormal));
        AddItems(
            [
                .. held.Where(static row => row.Type == ItemType.Common).Except(first),
                .. Plans(held),
                .. held.Where(static row => row.Type == ItemType.Package).OrderByDescending(static row => row.ID),
                .. Fragments(held).ThenByDescending(static row => Save.GetItemNum(row.ID)),
                .. held.Where(static row => row.Type == ItemType.WeaponTrial),
            ],
            false);
        return "UI_ContentEmpty_BagAll";
    }

    /// <summary>
    /// Entries with a count of zero and ids without a table row are dropped, so the helpers below
    /// may read every row without a null check.
    /// </summary>
    private static Table.Item[] HeldItems() =>
        [.. Save.items.Where(static item => item.Value > 0).Select(static item => ItemManager.Instance.GetItem(item.Key)).Where(static row => row != null)];

    /// <summary>
    /// The order of ids decides, not that of held. Ids that the player does not hold find null and
    /// fall out.
    /// </summary>
    private static IEnumerable<Table.Item> Among(Table.Item[] held, int[] ids) => ids.Select(id => Array.Find(held, row => row.ID == id)).Where(static row => row != null);

    /// <summary>
    /// A plan whose target is not in the database has a null rarity and so sorts behind all the
    /// others.
    /// </summary>
    private static IEnumerable<Table.Item> Plans(Table.Item[] held) => held.Where(static row => row.Type == ItemType.WeaponUpgrade)
        .OrderByDescending(static row => AssetDatabase.Instance.Get(row.TargetID)?.data.rarity).ThenByDescending(static row => row.ID);

    /// <summary>
    /// Returned as an ordered sequence so that callers can add their own second key: the id among
    /// materials, the number held on the mixed page.
    /// </summary>
    private static IOrderedEnumerable<Table.Item> Fragments(Table.Item[] held) =>
        held.Where(static row => row.Type == ItemType.ChipUpgrade).OrderByDescending(static row => UpgradeCardDatabase.Instance.Get(row.TargetID)?.rarity);

    /// <summary>
    /// Relics without data are removed before sorting, because Weigh reads the data unchecked.
    /// Equal weights keep the order in which they came.
    /// </summary>
    private static IEnumerable<VoidArtifactValue> Sorted(IEnumerable<VoidArtifactValue> relics) => relics.Where(static one => one.GetArtifactData() != null).OrderByDescending(Weigh);

    /// <summary>What only feeds others comes last. Of the others rarity counts most, but many levels make up for a star.</summary>
    private static int Weigh(VoidArtifactValue relic)
    {
        var data = relic.GetArtifactData();
        // Ten levels weigh as much as one startNum. With fodderType 0, rarity 3 and itemID ending
        // in 07, startNum 2 at level 15 gives 3035007 and beats startNum 3 at level 4 with
        // 3034007. The last two digits of the id only settle ties.
        return -(int)data.fodderType * 10000000 + (int)data.rarity * 1000000 + relic.startNum * 10000 + relic.level * 1000 + relic.itemID % 100;
    }

    private void AddRelics(IEnumerable<VoidArtifactValue> relics) =>
        cells.AddRange(relics.Select(static relic => (Action<PortraitUIMobileUnitDisplay>)(cell => cell.RefreshUI(relic, 0, false))));

    private string AddArtifacts()
    {
        AddRelics(Sorted(Save.voidArtifactOnBody.Values.Concat(Save.voidArtifactInBag.Values)));
        // Chunks follow the relics and must be added before ShowRoom below, which takes the length
        // of cells as the room in use.
        AddItems(GameConfig.VoidChunk.Reverse().Where(static id => Save.GetItemNum(id) > 0).Select(ItemManager.Instance.GetItem), true);

        // Each kind of shards takes the room of a relic.
        ShowRoom(cells.Count, VoidArtifactMaxSizeConfigManager.Instance.GetItem(Math.Max(1, Save.voidArtifactMaxSizeLevel))?.MaxSize ?? 0, VoidArtifactMaxSizeConfigManager.Instance.GetItem(Math.Max(1, Save.voidArtifactMaxSizeLevel) + 1) != null);
        return "UI_ContentEmpty_BagArtifact";
    }

    private string AddMods()
    {
        foreach (var mod in PortraitUIMobileModListPanel.Sorted(Save.commonUpgradeMod.Select(static one => one.Value), -1))
        {
            cells.Add(cell => cell.RefreshUI(mod, 0, false));
        }

        // A level of 0 reads row 1 for the size, and row 2 then decides whether more can be
        // bought. Without a row for the level the room shows as 0.
        ShowRoom(cells.Count, ModMaxSizeConfigManager.Instance.GetItem(Math.Max(1, Save.modMaxSizeLevel))?.MaxSize ?? 0, ModMaxSizeConfigManager.Instance.GetItem(Math.Max(1, Save.modMaxSizeLevel) + 1) != null);
        return PortraitUIMobileModListPanel.WhyEmpty;
    }

    /// <param name="marksFull">Of what there can be no more, the cell says so in place of the count.</param>
    private void AddItems(IEnumerable<Table.Item> rows, bool marksFull)
    {
        foreach (var row in rows)
        {
            AddItem(row, marksFull);
        }
    }

    /// <summary>
    /// Count and fullness are worked out now and captured, so a cell scrolled into view later shows
    /// the values of the last Show. With a MaxStackNum of 5, holding 5 marks the cell full and
    /// passes 0 as the count; a MaxStackNum of 0 means no limit.
    /// </summary>
    private void AddItem(Table.Item row, bool marksFull)
    {
        var count = Save.GetItemNum(row.ID);
        var isFull = marksFull && row.MaxStackNum > 0 && count >= row.MaxStackNum;
        cells.Add(cell =>
        {
            cell.RefreshUI(row, isFull ? 0 : count, false);
            // Set for both answers, so that a cell used before for a full item loses its mark.
            cell.SetFullNode(isFull);
            if (CanJoin(row, count))
            {
                cell.SetWait();
            }
        });
    }

    /// <summary>
    /// TargetID2 is the number of pieces needed: at 30, holding 29 is too few and 30 is enough. A
    /// null row fails the pattern.
    /// </summary>
    private static bool CanJoin(Table.Item row, int held) => row is { Type: ItemType.VAFragment } && held >= row.TargetID2;

    private void ShowRoom(int taken, int room, bool more)
    {
        addCountGroup.SetActive(true);
        countText.Text = $"{taken}/{room}";
        addIcon.SetActive(more);
    }

    private void ShowCell(GameObject cell, int index)
    {
        var unit = cell.GetComponent<PortraitUIMobileUnitDisplay>();
        unit.CanShowUseItem = true;
        cells[index](unit);
    }

    /// <summary>
    /// The price stands in the row of the next level, and sizes are totals, so the gain is a
    /// difference: from 100 to 120 offers 20 more. Without a next row only a hint is shown. The buy
    /// action is handed to the panel and not run here.
    /// </summary>
    private static void Offer<T>(Func<int, T> rows, Func<T, (int Size, int Cost)> read, int level, string kind, Action buy) where T : class
    {
        if (rows(level + 1) is not { } next)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get($"Notice_{kind}_Bag_Capacity_Fulled"));
            return;
        }

        var (size, cost) = read(next);
        var more = size - (rows(level) is { } now ? read(now).Size : 0);
        PortailtHallUIManager.instance?.ShowBagExpandConfirmPanel(cost, more, Texts.Get($"Dialog_Buy_{kind}_Bag_Capacity"), buy);
    }

    /// <summary>
    /// On an error nothing changes. Otherwise the level must be stored before Show, which reads it
    /// for the room. The page drawn is the one open when the reply comes, which need not be the one
    /// the purchase began on.
    /// </summary>
    private void Bought(int error, AllItemValue left, Action keepLevel)
    {
        if (error == 0)
        {
            Save.SaveAllItemValue(left);
            keepLevel();
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Buy_Expand_Succeed"));
            Show(bagState, true);
        }
    }
}
