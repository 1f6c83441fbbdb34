/*
 * Checks that ScriptedInput sends the commands of a script in the frame they are due and refuses
 * lines it cannot read. The test object is itself the IBattleLink: its constructor puts it into
 * Services.BattleLink, so what input.Send issues ends up as short text in sent. Dispose puts the
 * former link back, because the static property outlives the test.
 */
using System;
using System.Collections.Generic;
using System.IO;
using GameLogic;
using pto;
using Xunit;

namespace Logic.Tests.Session;

public sealed class ScriptedInputTests : IDisposable, IBattleLink
{
    private readonly string file = Path.GetTempFileName();
    /// <summary>
    /// Field initialisers run before the constructor body, so this still catches the link that the
    /// constructor then replaces.
    /// </summary>
    private readonly IBattleLink before = Services.BattleLink;
    private readonly List<string> sent = [];

    public ScriptedInputTests() => Services.BattleLink = this;

    public bool DisableSendFrame { get; set; }

    public int PingMilliseconds => 0;

    public void Dispose()
    {
        Services.BattleLink = before;
        File.Delete(file);
    }

    void IBattleLink.Send(FrameSycCommand command, int localIndex, bool force) => sent.Add($"{localIndex} {command switch
    {
        CMove move => $"move {move.moveDegree}",
        CHoldFire1 fire => $"fire {fire.hold}",
        CButton button => $"{button.type} {button.down}",
        _ => command.GetType().Name,
    }}");

    [Fact]
    public void CommandsGoOutInOrderWhenTheirFrameIsDue()
    {
        File.WriteAllText(file, """
            # a comment
            12 key Space down
            @20 fire off
            @10 1 move 0      # east
            @10 press UseBomb
            @10 release UseBomb
            """);
        var input = ScriptedInput.Load(file, File.ReadLines(file));
        input.Send(9);
        Assert.Empty(sent);
        input.Send(10);
        Assert.Equal(["1 move 360", "0 UseBomb True", "0 UseBomb False"], sent);
        // Frame 20 is jumped over, yet its command goes out, and only once: frame 31 adds nothing.
        input.Send(30);
        input.Send(31);
        Assert.Equal("0 fire False", sent[3]);
        Assert.Equal(4, sent.Count);
    }

    [Theory]
    [InlineData("@ten move 3")]
    [InlineData("@10")]
    [InlineData("@10 1")]
    [InlineData("@10 move")]
    [InlineData("@10 press Nothing")]
    public void WhatIsNoCommandIsRefusedWithItsLine(string line)
    {
        // The leading line break makes the bad line the second, hence "(2)" in the message.
        File.WriteAllText(file, "\n" + line);
        var error = Assert.Throws<FormatException>(() => ScriptedInput.Load(file, File.ReadLines(file)));
        Assert.Contains($"(2): \"{line}\"", error.Message);
    }
}
