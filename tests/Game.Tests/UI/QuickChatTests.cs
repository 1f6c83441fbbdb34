using System;
using System.Numerics;
using Brindlex.UI;
using pto;
using Xunit;

namespace Brindlex.Tests;

public sealed class QuickChatTests : IDisposable
{
    private readonly BattleScreens screens = new();

    public void Dispose() => screens.Dispose();

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 0, 2)]
    [InlineData(-0.17f, 1, 0)]
    [InlineData(-1, 0.1f, 6)]
    [InlineData(-1, 1, 7)]
    public void TheStickPointsClockwiseFromTheTop(float x, float y, int slot) => Assert.Equal(slot, UIChatMessagePanel.SectorOf(new Vector2(x, y), 8));

    [Fact]
    public void ASentenceThatIsTappedTwiceIsSaidOnce()
    {
        var panel = UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        panel.SetData();
        panel.Say(panel.messageSlotList[3]);
        panel.Say(panel.messageSlotList[5]);
        screens.Run(1);
        Assert.Equal(3, Assert.IsType<CChatMessage>(Assert.Single(screens.Sent)).value);
        Assert.False(panel.GameObject.ActiveSelf);

        UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        UIManager.Instance.ClosePanel("Message_Panel");
        Assert.Single(screens.Sent);
    }

    [Fact]
    public void ASentenceThatIsSaidByItsKeyClosesTheRing()
    {
        var panel = UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        panel.SetData();
        Assert.True(UIManager.Instance.SayInRing(2));
        screens.Run(1);
        Assert.Equal(2, Assert.IsType<CChatMessage>(Assert.Single(screens.Sent)).value);
        Assert.False(panel.GameObject.ActiveSelf || UIManager.Instance.SayInRing(2));
    }
}
