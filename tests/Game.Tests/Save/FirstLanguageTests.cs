using Xunit;

namespace Brindlex.Tests;

public class FirstLanguageTests
{
    [Theory]
    [InlineData("zh-CN", "schinese")]
    [InlineData("zh-Hans-SG", "schinese")]
    [InlineData("zh-Hans-HK", "schinese")]
    [InlineData("zh-TW", "tchinese")]
    [InlineData("zh-Hant-HK", "tchinese")]
    [InlineData("ja-JP", "japanese")]
    [InlineData("de-AT", "english")]
    [InlineData("", "english")]
    public void TheFirstStartSpeaksAsTheComputerDoes(string culture, string language) => Assert.Equal(language, ConfigSaveData.LanguageOf(culture));
}
