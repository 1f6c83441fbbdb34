/*
 * Checks how names from other people are made fit for drawing, and whether anything of them would
 * be visible.
 */
using Common;
using Xunit;

namespace Foundation.Tests;

public class ForeignTextTests
{
    /// <summary>
    /// The opening bracket is swapped so that no tag is read. A joiner survives between emoji but
    /// not between letters, and 40 characters are cut to 32.
    /// </summary>
    [Theory]
    [InlineData("Ash 小 🐝", "Ash 小 🐝")]
    [InlineData(null, "")]
    [InlineData("<size=99999>A</size>", "‹size=99999>A‹/size>")]
    [InlineData("\u202eAsh\0\u200b", "Ash")]
    [InlineData("A\u200dsh 👩🏽\u200d🚀❤️\u200d🔥", "Ash 👩🏽\u200d🚀❤️\u200d🔥")]
    [InlineData("A\ud800sh", "Ash")]
    [InlineData("0123456789012345678901234567890123456789", "01234567890123456789012345678901")]
    public void NamesOfOthersDrawLikeNames(string told, string shown) => Assert.Equal(shown, ForeignText.Name(told));

    /// <summary>
    /// A mark needs a base character to count as seen.
    /// </summary>
    [Theory]
    [InlineData("é", true)]
    [InlineData("e\u0301", true)]
    [InlineData("🐝", true)]
    [InlineData("_", true)]
    [InlineData("", false)]
    [InlineData("\u0301\u0302", false)]
    [InlineData("\u3164 \u2800", false)]
    [InlineData("\ufe0f\u20e3", false)]
    public void AccentsAndBlankLettersAloneAreNotSeen(string name, bool seen) => Assert.Equal(seen, ForeignText.CanBeSeen(name));
}
