/*
 * Sends values through ContentSerializer.Write and Read and checks that they come back unchanged,
 * or that content which cannot be represented is refused with an exception. The test over all
 * record types works by reflection: IsRecord picks the types, and the generic Copy is closed over
 * each one, so that the serializer is called with the concrete type. The tests of refusal skip
 * Write and feed hand-written JSON to Read.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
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
        // The target type says only object, so the reader can learn from nothing but the written
        // text that 3 was an int and 0.3 an FP.
        Assert.Equal(saved, ContentSerializer.Read<Dictionary<string, object>>(ContentSerializer.Write(saved), "test"));
    }

    /// <summary>Its content would be lost without a word.</summary>
    [Fact]
    public void ASetIsNotStoredAsNothing() => Assert.Throws<NotSupportedException>(() => ContentSerializer.Write(new HashSet<int> { 1 }));

    /// <summary>A record that cannot be stored would otherwise be found by the first player who meets it.</summary>
    [Fact]
    public void EveryKindOfRecordCanBeStored()
    {
        // Copy is private and static; without both flags GetMethod would return null.
        var copy = GetType().GetMethod(nameof(Copy), BindingFlags.NonPublic | BindingFlags.Static);
        var faults = new List<string>();
        foreach (var type in typeof(Scene).Assembly.GetTypes().Where(IsRecord))
        {
            try
            {
                // A record without a parameterless constructor throws here too, and is listed like
                // one that cannot be copied.
                copy.MakeGenericMethod(type).Invoke(null, [Activator.CreateInstance(type)]);
            }
            catch (Exception e)
            {
                // Invoke wraps what Copy throws, so the base exception holds the real message. The
                // loop goes on, and one run names all failing types.
                faults.Add($"{type.Name}: {e.GetBaseException().Message}");
            }
        }

        Assert.Empty(faults);
    }

    private static bool IsRecord(Type type) =>
        type is { IsClass: true, IsAbstract: false } && (DataFactory.RuntimeType(type) != null || typeof(IDatabaseItem).IsAssignableFrom(type));

    private static T Copy<T>(T record) => ContentSerializer.Read<T>(ContentSerializer.Write(record), "test");

    /// <summary>
    /// In turn: a type that is not accepted, two kinds for one value, and a bare number that does
    /// not tell its kind.
    /// </summary>
    [Theory]
    [InlineData("""{"a":{"Process":{}}}""")]
    [InlineData("""{"a":{"Int32":1,"Boolean":true}}""")]
    [InlineData("""{"a":5}""")]
    public void ValuesOfOtherKindsAreRefused(string text) =>
        Assert.Throws<JsonException>(() => ContentSerializer.Read<Dictionary<string, object>>(Encoding.UTF8.GetBytes(text), "test"));

    /// <summary>
    /// The last case merely lacks its closing brace. The name given to Read has to turn up in the
    /// message, so that the broken content can be found.
    /// </summary>
    [Theory]
    [InlineData("""{"$":"Process"}""")]
    [InlineData("""{"$":"PrefabDataMonster","vitality":"much"}""")]
    [InlineData("""{"$":"PrefabDataMonster","dropLists":{"a":1}}""")]
    [InlineData("""{"$":"PrefabDataMonster","vitality":3""")]
    public void DamagedRecordsAreRefusedWithTheirName(string text) =>
        Assert.Contains("damaged", Assert.Throws<JsonException>(() => ContentSerializer.Read<PrefabData>(Encoding.UTF8.GetBytes(text), "damaged")).Message);
}
