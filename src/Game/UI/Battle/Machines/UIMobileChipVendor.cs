using System;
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

    /// <summary>Of a narrow screen.</summary>
    [Optional] public GameObject row;

    public Label resetPrice;
    public GameObject refreshBtn;
    public GameObject closeBtn;
    public Label energy;
    public Image vendorImage;

    /// <summary>All is sold.</summary>
    public GameObject emptyView;

    /// <summary>Free to both sides of the row.</summary>
    private const float RowMargin = 30;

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
        FitRow();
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
        FitRow();
    }

    /// <summary>On an upright screen a fourth chip makes all of them smaller; a broad one has place beside the window.</summary>
    private void FitRow()
    {
        if (row != null)
        {
            var place = GetComponentInParent<Canvas>().GetComponent<UIRect>().Rect.Width - 2 * RowMargin;
            row.Transform.LocalScale = new Vector2(MathF.Min(1, place / row.GetComponent<UIRect>().Rect.Width));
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
    }

    private void CloseRelicUpgradePanel() => InGameUIManager.instance.ShowRelicObeliskUpgradePanel(false, player, relic);
}
