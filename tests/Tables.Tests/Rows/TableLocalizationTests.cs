using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Brindlex.Table;
using Common;
using CommonUtility;
using Xunit;

namespace Tables.Tests.Rows;

public class TableLocalizationTests
{
    static TableLocalizationTests()
    {
        LocalizeTable[] rows =
        [
            Row("both", "简体", "繁體"),
            Row("simplified", "简体", ""),
            Row("neither", null, null),
        ];
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "content", "TableData")).FullName;
        File.WriteAllBytes(Path.Combine(folder, "LocalizeTable"), TableCatalog.All.Single(table => table.Name == "LocalizeTable").Write(rows));
    }

    [Fact]
    public void ChecksumIsTheStandardOneOfTheUtf8Bytes()
    {
        Assert.Equal(0xCBF43926, Crc32.Compute("123456789"));
        Assert.Equal(Crc32.Compute(Encoding.UTF8.GetBytes("钥匙")), Crc32.Compute("钥匙"));
        Assert.Equal(0x29058C73u, Crc32.Compute(Enumerable.Range(0, 256).Select(i => (byte)i).ToArray()));
        Assert.Equal(0xE3069283, Crc32.Compute(0x82F63B78, Crc32.DefaultSeed, "123456789"u8));
    }

    [Theory]
    [InlineData("both", "繁體", 0)]
    [InlineData("simplified", "简体", 0)]
    [InlineData("neither", "", 0)]
    [InlineData("missing", "", 2)]
    [InlineData("", "", 0)]
    [InlineData(null, "", 0)]
    public void TextComesInTheFirstLanguageThatHasIt(string key, string text, int warnings)
    {
        var messages = new List<string>();
        LogMessageHandler listener = (message, _, _) => messages.Add(message);
        Log.MessageReceived += listener;
        Assert.Equal(text, new Item { NameKey = key }.Name);
        Log.MessageReceived -= listener;
        Assert.Equal(warnings, messages.Count(message => message == "Key: missing is missing in Localization Table"));
    }

    [Fact]
    public void TextsFollowTheLanguageThatIsChosen()
    {
        var before = TableLocalization.CurrentLanguage;
        TableLocalization.CurrentLanguage = "schinese";
        Assert.Equal("简体", new Item { NameKey = "both" }.Name);
        TableLocalization.CurrentLanguage = before;
    }

    private static LocalizeTable Row(string key, string schinese, string tchinese) =>
        new() { ID = Crc32.Compute(key), Key = key, schinese = schinese, tchinese = tchinese };
}
