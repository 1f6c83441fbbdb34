using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using Ease = Gravenmoor.Engine.Ease;

namespace Brindlex.UI;

/// <summary>Shows what the player has just been given, one thing after the other.</summary>
public sealed class UIMobileAwardCongratulations : UIWindowBase, ISampled
{
    /// <summary>More than so many fill a broad screen from side to side.</summary>
    private const int manyAwards = 20;

    /// <summary>A broad screen holds no more.</summary>
    private const int mostAwards = 36;

    private const int usualColumns = 5;
    private const int broadColumns = 9;

    public PortraitUIMobileUnitDisplay displayTempate;
    public float aniDelay = 0.5f;

    private readonly List<Action<PortraitUIMobileUnitDisplay>> awards = [];
    private CellPool<PortraitUIMobileUnitDisplay> cells;
    private RoutineHandle refresh;

    /// <param name="weaponDatas">With their counts; may be none.</param>
    /// <param name="chipdatas">With their counts; may be none.</param>
    public void RefreshUI(List<ItemAttachment> itemAttachments, Dictionary<WeaponData, int> weaponDatas, Dictionary<UpgradeCardData, int> chipdatas)
    {
        awards.Clear();
        foreach (var award in SplitVA(itemAttachments))
        {
            var item = ItemManager.Instance.GetItem(award.item);
            awards.Add(cell => cell.RefreshUI(item, award.num, false, TellOfMod(item)));
        }

        foreach (var (weapon, count) in weaponDatas ?? [])
        {
            awards.Add(cell => cell.RefreshUI(weapon, count, false));
        }

        foreach (var (chip, count) in chipdatas ?? [])
        {
            awards.Add(cell => cell.RefreshUI(chip, count, false));
        }

        StopRoutine(refresh);
        refresh = StartRoutine(Reveal());
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Transform.SetAsLastSibling();
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        StopRoutine(refresh);
        PortraitUIMobileFlyingItemManager.FlyAll(cells);
    }

    public void ShowSample() => RefreshUI([new(GameConfig.Item_Material_Diamond_ID, 120), new(GameConfig.Item_Material_Cassette_ID, 3000), new(200023, 3), new(200026, 1), new(240301, 1)], null, null);

    /// <summary>Relics are no heap: each gets a cell of its own, as long as there is room, and nobody knows which comes next.</summary>
    internal static List<ItemAttachment> SplitVA(List<ItemAttachment> items)
    {
        var split = new List<ItemAttachment>();
        var all = true;
        var hasRoom = items.Sum(static entry => IsSingle(entry.item) ? entry.num : 1L) <= mostAwards;
        foreach (var entry in items)
        {
            var isRelic = hasRoom && IsSingle(entry.item);
            all &= isRelic;
            for (var i = 0; isRelic && i < entry.num; i++)
            {
                split.Add(new ItemAttachment(entry.item, 1));
            }

            if (!isRelic)
            {
                split.Add(entry);
            }
        }

        for (var k = all ? split.Count : 0; k > 1; k--)
        {
            var other = GameRandom.Range(0, k);
            (split[k - 1], split[other]) = (split[other], split[k - 1]);
        }

        return split;
    }

    /// <summary>A mod is told of as the amplifier that it is; anything else has its usual window.</summary>
    private static Action TellOfMod(Table.Item item) =>
        item?.Type == ItemType.ItemTypeMod && PortailtHallUIManager.instance is { } hall ? () => hall.ShowCommonUpgradeModeDetail(item.Convert2Mod()) : null;

    /// <summary>A relic; those that are only experience stay a heap.</summary>
    private static bool IsSingle(int id) => GetVA(id) is { } relic && VoidArtifactDatabase.Instance.Get(relic.TargetID) is { fodderType: not VAFodderType.VAFodderTypeExp };

    private static Table.Item GetVA(int id)
    {
        var item = ItemManager.Instance.GetItem(id);
        while (item is { Type: ItemType.VAExChange })
        {
            item = ItemManager.Instance.GetItem(item.TargetID);
        }

        return item is { Type: ItemType.VA } ? item : null;
    }

    /// <summary>As soon as the window is there.</summary>
    private IEnumerator<Wait> Reveal()
    {
        yield return Wait.NextFrame;
        displayTempate.GetComponentInParent<GridGroup>().Columns = GameBuild.IsKeyboard && awards.Count > manyAwards ? broadColumns : usualColumns;
        cells ??= new(displayTempate);
        foreach (var cell in cells.Show(awards.Count))
        {
            cell.RefreshUI(sprite: null);
        }

        for (var i = 0; i < awards.Count; i++)
        {
            awards[i](cells[i]);
            cells[i].Transform.LocalScale = new Vector2(0.6f);
            Tween.Scale(cells[i].GameObject, Vector2.One, 0.25f, Ease.OutBack);
            yield return Wait.RealSeconds(aniDelay);
        }
    }

    private void Close() => window.OnBtnBack();
}
