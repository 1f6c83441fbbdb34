using System.Numerics;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex.UI;

/// <summary>The chips that an obelisk sells to the player for energy.</summary>
public sealed class UIMobileChipVendor : ObeliskWindow, ISampled
{
    public UIMobileChipVendorSlot[] relicUpgradeSlots;

    /// <summary>Of a narrow screen, which has no row for four chips.</summary>
    [Optional] public GridGroup rows;

    /// <summary>The machine, where there is place for it.</summary>
    [Optional] public GameObject stand;

    public Label resetPrice;
    public GameObject refreshBtn;
    public GameObject closeBtn;
    public Label energy;
    public Image vendorImage;

    /// <summary>All is sold.</summary>
    public GameObject emptyView;

    private const int RowLength = 3;

    /// <summary>Size of cards that stand in two rows.</summary>
    private const float CardsInRows = 0.93f;

    public override void RefreshUI()
    {
        base.RefreshUI();
        vendorImage.Sprite = DungeonUnitDisplayManager.Instance.GetDisplayById<RelicDisplay>(relic.UnitId)?.uiImage;
        energy.Text = StringPool.GetCachedString(player.Attr.Energy);
        resetPrice.Text = StringPool.GetCachedString(relic.Data.resetCost);
        refreshBtn.SetActive(relic.Data.canRefresh);
        var offer = relic.playerUpgradeCards[player].cards;
        var isEmpty = true;
        for (var i = 0; i < relicUpgradeSlots.Length; i++)
        {
            var slot = relicUpgradeSlots[i];
            slot.GameObject.SetActive(i < offer.Count);
            if (i < offer.Count)
            {
                slot.UpdateUI(this, i, offer[i]);
            }

            isEmpty &= !slot.GameObject.ActiveSelf;
        }

        if (isEmpty && !emptyView.ActiveSelf)
        {
            // Whoever has bought the last one by keys, and presses once more, does not pay for others.
            UIEvents.Select(closeBtn);
        }

        emptyView.SetActive(isEmpty);
        FitRows(offer.Count);
    }

    public void ShowSample()
    {
        // Among them the longest texts
        int[] offer = [2011, 3121, 3351, 4091];
        for (var i = 0; i < relicUpgradeSlots.Length; i++)
        {
            relicUpgradeSlots[i].GameObject.SetActive(i < offer.Length);
            relicUpgradeSlots[i].RefreshUI(i < offer.Length ? UpgradeCardDatabase.Instance.Get(offer[i]) : null);
        }

        emptyView.SetActive(false);
        FitRows(offer.Length);
    }

    /// <summary>On an upright screen four chips take two rows, and the place of their machine: in one they could not be read.</summary>
    private void FitRows(int count)
    {
        if (rows != null)
        {
            var hasRows = count > RowLength;
            stand.SetActive(!hasRows);
            rows.Columns = hasRows ? 2 : RowLength;
            rows.Transform.LocalScale = new Vector2(hasRows ? CardsInRows : 1);
        }
    }

    private void ResetUpgradeCards()
    {
        if (player.Attr.Energy < relic.Data.resetCost)
        {
            UIManager.Instance.ShowHint(ErrorReason.NoEnoughEnergy);
            return;
        }

        Services.BattleLink.Send(new CRelic { relicID = relic.RelicID, type = RelicCommandType.Reset }, player.PlayerIndex);

        // The others are to be read before he pays for the next ones.
        UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
    }

    private void CloseRelicUpgradePanel() => InGameUIManager.instance.ShowRelicObeliskUpgradePanel(false, player, relic);
}
