/*
 * Checks the price of a new nickname and which names are refused, through requests of player 7
 * and, for names already in use, of a second player 8. Each rename changes the diamonds and the
 * count that the next check expects.
 */
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class ProfileRulesTests
{
    [Fact]
    public void TheGivenNameAndTheFirstOwnOneAreFreeLaterOnesCostMoreEachTime()
    {
        using var player = new TestPlayer();
        player.Arrange(static account => account.Info.diamond = 100);

        Assert.Equal(0, Rename("Agent 7").renameCount);
        Assert.Equal(100, Rename("Wren").leftDiamond);
        // The second name of his own costs 100 and leaves nothing, so Crow is refused. Rook once
        // more still succeeds because an unchanged name is free and isn't counted.
        Assert.Equal(0, Rename("Rook").leftDiamond);
        Assert.Equal(E_Code.E_PlayerRequestFailNotEnoughDiamond, player.Refused(new PlayerRequestSetNickname { nickname = "Crow" }));
        Assert.Equal(0, Rename("Rook").leftDiamond);
        Assert.Equal(("Rook", 2), (player.Info.nickname, player.Info.renameCount));

        CallbackSetNickname Rename(string name) => player.Ask<CallbackSetNickname>(new PlayerRequestSetNickname { nickname = name });
    }

    [Fact]
    public void ANameBelongsToOnePlayer()
    {
        using var player = new TestPlayer();
        player.Admit(8);
        player.Send(new PlayerRequestSetNickname { nickname = "Wren" }, 8);

        Assert.Equal(E_Code.E_PlayerRequestNicknameIsExist, player.Refused(new PlayerRequestSetNickname { nickname = "wren " }));
        // A zero-width space doesn't make another name, nor do case or outer spaces. The owner
        // himself may change the case of his name.
        Assert.Equal(E_Code.E_PlayerRequestNicknameIsExist, player.Refused(new PlayerRequestSetNickname { nickname = "Wr\u200ben" }));
        Assert.Equal(E_Code.E_Ok, player.Send(new PlayerRequestSetNickname { nickname = "WREN" }, 8).Code);
        Assert.Equal(E_Code.E_PlayerRequestNicknameIsInvalid, player.Refused(new PlayerRequestSetNickname { nickname = " " }));
        // Combining marks without a letter are as invalid as a blank name.
        Assert.Equal(E_Code.E_PlayerRequestNicknameIsInvalid, player.Refused(new PlayerRequestSetNickname { nickname = "\u0301\u0302" }));
    }
}
