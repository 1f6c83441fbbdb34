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
        foreach (var (vitality, gray) in new[] { (price - 1, 1f), (price, 0f) })
        {
            attr.SetVitality(vitality, false);
            slot.Attr = screens.Player.FirstItem;
            Assert.Equal((gray, price.ToString(), true), (slot.icon.Look.Gray, slot.cost.Text, slot.icon.GameObject.ActiveSelf));
        }

        slot.Attr = null;
        Assert.Equal((1f, false), (slot.icon.Look.Gray, slot.icon.GameObject.ActiveSelf));
    }
}
