using Brindlex.Table;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class BagRulesTests
{
    [Fact]
    public void RoomIsBoughtStepByStep()
    {
        using var player = new TestPlayer();
        player.Arrange(static account => account.Info.diamond = 120);
        Assert.Equal(2, player.Ask<CallbackAddModMaxSize>(new PlayerRequestAddModMaxSize()).modMaxSizeLevel);
        Assert.Equal(2, player.Ask<CallbackAddVoidArtifactMaxSize>(new PlayerRequestAddVoidArtifactMaxSize()).voidArtifactMaxSizeLevel);
        Assert.Equal(E_Code.E_PlayerRequestFailNotEnoughDiamond, player.Refused(new PlayerRequestAddModMaxSize()));
    }

    [Fact]
    public void ATicketIsTornOnce()
    {
        const int ticket = 221161;
        using var player = new TestPlayer();
        player.Arrange(static account => account.Give(ticket, 1));
        var use = new PlayerRequestUsePackageItem { itemId = ticket, number = 1 };
        Assert.Empty(player.Ask<CallbackUsePackageItem>(use).getItems.getItems);
        Assert.NotEqual(E_Code.E_Ok, player.Refused(use));
    }
}
