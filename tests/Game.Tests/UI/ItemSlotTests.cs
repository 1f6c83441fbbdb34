using System;
using GameLogic;
using Xunit;

namespace Brindlex.Tests;

public sealed class ItemSlotTests : IDisposable
{
    private readonly BattleScreens screens = new();

    public void Dispose() => screens.Dispose();

    [Fact]
    public void TheSlotTellsThePriceAndGreysWhatCannotBePaid()
    {
        var slot = screens.Windows.uiTouchController.itemSlot;
        var attr = screens.Player.Attr;
        attr.additionVitalityCost = 5;
        var price = attr.GetFinalVitalityCost(((ConsumableItemData)screens.Player.FirstItem.ItemData).GetVitalityCost());
        foreach (var (vitality, free, gray, asked) in new[] { (price - 1, 0, 1f, price), (price, 0, 0f, price), (0, 1, 0f, 0) })
        {
            attr.SetVitality(vitality, false);
            screens.Player.useItemFreeCount = free;
            slot.Attr = screens.Player.FirstItem;
            Assert.Equal((gray, asked.ToString(), true), (slot.icon.Look.Gray, slot.cost.Text, slot.icon.GameObject.ActiveSelf));
        }

        slot.Attr = null;
        Assert.Equal((1f, false), (slot.icon.Look.Gray, slot.icon.GameObject.ActiveSelf));
    }
}
