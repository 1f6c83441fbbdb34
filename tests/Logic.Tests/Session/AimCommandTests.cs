/*
 * Sends an aim command through a ProtocolInvoker and checks the degree that ends up in the hero's
 * input: the direction to the point, or the sent degree where the point is too near.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Session;

public sealed class AimCommandTests : BattleTest
{
    /// <summary>Degrees go clockwise from the right.</summary>
    /// <param name="x">Thousandths from the hero's body.</param>
    [Theory]
    [InlineData(0, -3000, 45, 90)]
    [InlineData(-3000, 0, 150, 180)]
    [InlineData(0, 0, 45, 45)]
    [InlineData(-500, 0, 360, 360)]
    [InlineData(int.MinValue, 0, 150, 180)]
    [InlineData(int.MaxValue, int.MinValue, 90, 45)]
    public void AHeroAimsAtThePlaceThatWasPointedAtUnlessHeHasRunPastIt(int x, int y, int pointed, int aimed)
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        // Puts his body at the origin, so that the point equals the offset from it.
        player.Position -= player.BodyPosition;
        var invoker = new ProtocolInvoker();
        _ = new BattleCommandSystem(invoker);
        // The coordinates travel as uint and keep their sign by wrapping: -3000 is sent as
        // 4294964296.
        invoker.Invoke(BattleProtocolRegister.GetProtocoId<CAimDir>(), 0, new CAimDir { aimDegree = pointed, x = (uint)x, y = (uint)y });
        Assert.Equal(aimed, player.inputData.aimDegree.AsInt());
    }
}
