using System.Collections.Generic;
using System.Text;
using System.Text.Json;
using GameLogic;
using Lockstead;
using Xunit;

namespace Logic.Tests.Serialization;

public class ContentSerializerTests
{
    [Fact]
    public void SavedValuesKeepTheirKind()
    {
        var saved = new Dictionary<string, object>
        {
            ["count"] = 3,
            ["held"] = true,
            ["left"] = (FP)0.3m,
            ["names"] = new List<string> { "a", "b" },
            ["none"] = null,
        };
        Assert.Equal(saved, ContentSerializer.Read<Dictionary<string, object>>(ContentSerializer.Write(saved), "test"));
    }

    [Theory]
    [InlineData("""{"a":{"Process":{}}}""")]
    [InlineData("""{"a":{"Int32":1,"Boolean":true}}""")]
    [InlineData("""{"a":5}""")]
    public void ValuesOfOtherKindsAreRefused(string text) =>
        Assert.Throws<JsonException>(() => ContentSerializer.Read<Dictionary<string, object>>(Encoding.UTF8.GetBytes(text), "test"));
}
