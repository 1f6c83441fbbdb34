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
}
