/*
 * Pins down the text that SaveText writes and what Read and Copy make of records. The small nested
 * classes are the shapes under test: Sample has one member for each kind of value, Pair can hold
 * one object twice, and Rows and Closed show how collections are treated. Most defaults in Sample
 * differ from the type's own, so that a lost value can be told from a kept one.
 */
using System;
using System.Collections.Generic;
using Lockstead;
using Xunit;
using Rarity = Brindlex.Table.Rarity;

namespace GameLogic.Tests;

public sealed class SaveTextTests
{
    public sealed class Sample
    {
        public int whole = 7;
        public float part = 0.1f;
        public double real = 2;
        public string words = "a\"\\\a\0\n春";
        public Rarity rarity = Rarity.A;
        public FP raw = FP.Half;
        public int[] none = [];
        public Dictionary<int, int> levels = new() { [1] = 2 };
        public Dictionary<string, int> named = new() { ["a"] = 3 };
        public Dictionary<int, int> empty = [];
        public object any = 5;
        public DateTime time = new(2026, 1, 2, 0, 0, 0, DateTimeKind.Utc);

        /// <summary>
        /// Is written and read although its setter is private. Twice has no setter and does not
        /// appear in the text.
        /// </summary>
        public int Uses { get; private set; }

        public int Twice => Uses * 2;

        public void Use() => Uses++;
    }

    private sealed class Nothing;

    /// <summary>
    /// The list has no setter, so a reader could not put it back, and writing such a record throws.
    /// </summary>
    private sealed class Closed
    {
        public List<int> rows { get; } = [];
    }

    private sealed class Rows
    {
        public int[] array = [1, 2];
        public List<int> list = [1, 2];
    }

    private sealed class Pair<T>
    {
        public T one;
        public T two;
    }

    /// <summary>It would be written, and read as nothing.</summary>
    [Fact]
    public void WhatNobodyCouldReadBackIsRefused() => Assert.Throws<NotSupportedException>(static () => SaveText.Write(new Closed()));

    [Fact]
    public void ValuesAreWrittenInTheirForms()
    {
        // A map with number keys becomes a list of Key and Value, one with text keys an object,
        // and an empty one {}. Enums go by name, and a value in an object field carries its type.
        // FP.Half appears as its raw number 2147483648, half of 2^32.
        const string text = """
            {"whole":7,"part":0.1,"real":2.0,"words":"a\"\\\a\0\n\u6625","rarity":"A","raw":{"_serializedValue":2147483648},"none":[],"levels":[{"Key":1,"Value":2}],"named":{"a":3},"empty":{},"any":{"$type":"System.Int32","$content":5},"time":"2026-01-02T00:00:00.0000000Z","Uses":0}
            """;
        Assert.Equal(text, SaveText.Write(new Sample()));
        Assert.Equal("{\n\n}", SaveText.Write(new Nothing(), true));
        Assert.Equal("[\n    {\n        \"Key\": 1,\n        \"Value\": [\n            2\n        ]\n    }\n]", SaveText.Write(new Dictionary<int, List<int>> { [1] = [2] }, true));
    }

    [Fact]
    public void WhatIsWrittenIsReadBack()
    {
        var sample = new Sample { whole = -3, part = float.NaN, words = "\u0001 \"", raw = FP.FromRaw(-1), none = [1, 2], levels = new() { [1] = 8 }, any = new List<int> { 4 } };
        sample.named["quote\""] = 1;
        sample.Use();
        var read = SaveText.Read<Sample>(SaveText.Write(sample, true));
        // NaN does not survive the text, and the field keeps its default of 0.1. It is put back by
        // hand so that the rest can be compared; Copy does keep NaN.
        Assert.Equal(0.1f, read.part);
        read.part = sample.part;
        Assert.Equivalent(sample, read, true);
        Assert.Equivalent(sample, SaveText.Copy(sample), true);
    }

    [Fact]
    public void ARecordMetTwiceStaysOne()
    {
        var nothing = new Nothing();
        // The first meeting writes the record with an $id, and the second only refers to it. A
        // record met once gets no $id, as the forms above show.
        Assert.Equal("""{"one":{"$id":"1"},"two":{"$ref":"1"}}""", SaveText.Write(new Pair<Nothing> { one = nothing, two = nothing }));
        // Each 春 is escaped to six characters, so the text exceeds 120,000 characters and the
        // reference must still be found.
        var shared = new Sample { words = new string('春', 20_000) };
        var pair = new Pair<Sample> { one = shared, two = shared };
        foreach (var read in new[] { SaveText.Read<Pair<Sample>>(SaveText.Write(pair)), SaveText.Read<Pair<Sample>>(SaveText.Write(pair, true)), SaveText.Copy(pair) })
        {
            Assert.NotNull(read.one);
            Assert.NotSame(shared, read.one);
            Assert.Equal(shared.words, read.one.words);
            Assert.Same(read.one, read.two);
        }
    }

    [Fact]
    public void ACopyKeepsWhatItsOriginalLoses()
    {
        var sample = new Sample { any = new List<int> { 4 } };
        var pair = new Pair<List<Sample>> { one = [sample] };
        var copy = SaveText.Copy(pair);
        sample.levels.Clear();
        ((List<int>)sample.any).Clear();
        pair.one.Clear();
        // All three levels were emptied after the copy: the outer list, the map in the sample and
        // the list behind the object field.
        Assert.Equal((2, 4), (copy.one[0].levels[1], ((List<int>)copy.one[0].any)[0]));
    }

    [Fact]
    public void AnArrayIsReplacedWhereAListIsFilled()
    {
        var read = SaveText.Read<Rows>("""{"array":[5],"list":[5]}""");
        Assert.Equal([5], read.array);
        // The list keeps its default [1, 2] and is filled from the front, so the shorter text
        // leaves the 2 standing.
        Assert.Equal([5, 2], read.list);
    }

    /// <summary>
    /// Empty text, an array, a record cut short, a name with half a surrogate pair and an empty
    /// type name all give null and no exception.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("{\"whole\":1")]
    [InlineData("{\"\\ud800\":1}")]
    [InlineData("{\"$type\":\"\"}")]
    public void OtherTextHoldsNoRecord(string text) => Assert.Null(SaveText.Read<Sample>(text));

    [Fact]
    public void OnlyValuesThatDoNotFitAreLost()
    {
        var read = SaveText.Read<Sample>("""{"whole":"x","words":"\ud83d","rarity":"Z","any":{"$type":"System.IO.FileInfo"},"levels":[3],"unknown":1,"real":4}""");
        // A value that does not fit leaves its field at the default: whole stays 7, rarity A, any
        // 5, and levels keeps its 2. The unknown name is passed over, and real, which comes last,
        // is still read.
        Assert.Equal((7, Rarity.A, 5, 2, 4.0), (read.whole, read.rarity, (int)read.any, read.levels[1], read.real));
    }
}
