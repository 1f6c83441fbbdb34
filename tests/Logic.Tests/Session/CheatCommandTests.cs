/*
 * Checks cheats on both ways in: as a CCheat command through the ProtocolInvoker, where the
 * developer switch decides whether they act, and by a direct call of CheatCommands.Run.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Session;

public sealed class CheatCommandTests : BattleTest
{
    /// <summary>
    /// A missing or unreadable number changes the damage by 0, and empty text is accepted without
    /// an exception.
    /// </summary>
    [Theory]
    [InlineData(true, "change damage 7", 7)]
    [InlineData(true, "change damage -3", -3)]
    [InlineData(true, "change damage", 0)]
    [InlineData(true, "change damage much", 0)]
    [InlineData(true, "", 0)]
    [InlineData(false, "change damage 7", 0)]
    public void CheatsActOnlyWhereDevelopersPlay(bool developers, string text, int change)
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        var before = player.Attr.damage;
        var invoker = new ProtocolInvoker();
        _ = new BattleCommandSystem(invoker);
        Services.Developer = new DeveloperSwitches(IsDeveloperBattle: developers);
        try
        {
            invoker.Invoke(BattleProtocolRegister.GetProtocoId<CCheat>(), 0, new CCheat { str = text });
            Assert.Equal(before + change, player.Attr.damage);
        }
        finally
        {
            // The switches lie outside the test, so they are reset even when the check fails.
            Services.Developer = new DeveloperSwitches();
        }
    }

    [Fact]
    public void WhoDoesNotFallKeepsHisLastHitPoint()
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        // The command flips the switch, so the test needs a known start: the first call turns it
        // on, the second off.
        DebugOptions.Instance.Switches = CheatSwitches.None;
        CheatCommands.Run(player, "toggle dontdead");
        // Five points more than he has would end below zero, yet 1 is left. Without the switch the
        // next point takes him to 0.
        player.ChangeHPDirect(-player.Attr.Hp - 5, false, false, false);
        Assert.Equal(1, player.Attr.Hp);
        CheatCommands.Run(player, "toggle dontdead");
        player.ChangeHPDirect(-1, false, false, false);
        Assert.Equal(0, player.Attr.Hp);
    }
}
