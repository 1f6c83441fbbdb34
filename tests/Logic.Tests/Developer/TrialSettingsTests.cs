/*
 * Checks that TrialSettings.Read turns comma-separated key=value text into numbers by name, and
 * throws a FormatException for a misspelt key, a value that is no number or out of bounds, or
 * settings that do not go together.
 */
using System;
using System.Collections.Generic;
using GameLogic;
using Xunit;

namespace Logic.Tests.Developer;

public class TrialSettingsTests
{
    [Fact]
    public void ATrialHasTheNumbersThatItIsGiven() =>
        Assert.Equal(new Dictionary<string, int> { ["chapter"] = 2, ["weapon"] = 111, ["hero"] = 4 }, TrialSettings.Read("chapter=2,weapon=111,hero=4"));

    [Theory]
    [InlineData("waepon=111")]
    [InlineData("weapon=7")]
    [InlineData("chapter=99")]
    [InlineData("chapter=1,episode=2")]
    [InlineData("chapter=20004,players=2")]
    [InlineData("hero=5")]
    [InlineData("talents=4")]
    [InlineData("seed=x")]
    public void OneThatWouldBeAnotherFightIsRefused(string text) => Assert.Throws<FormatException>(() => TrialSettings.Read(text));
}
