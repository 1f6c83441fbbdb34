/*
 * Defines the rows and records that the format tests write, read and look up. [Table] names the
 * properties that make up a row's key and goes with types such as PackageArray and PackageManager,
 * while the tests only serialize [Record] types. Properties take their field numbers from their
 * order, so moving one changes the bytes that WireFormatTests expects.
 */
using System.Collections.Generic;
using Brindlex.Table;

namespace Tables.Tests.Format;

[Table(nameof(ID))]
public partial class Package
{
    public int ID { get; set; }
    public string Name { get; set; }
    public List<int> Items { get; set; }
    public List<int> ItemNumber { get; set; }
}

public enum Mood
{
    Calm,
    Angry,
}

[Record]
public partial class Pair
{
    public int ID { get; set; }
    public string Text { get; set; }
    public List<int> Values { get; set; }
}

/// <summary>Every kind of column, some with two-byte keys.</summary>
[Table(nameof(Chapter), nameof(Mood), nameof(Third), nameof(Fourth))]
public partial class Everything
{
    public int Chapter { get; set; }
    public Mood Mood { get; set; }
    /// <summary>
    /// Sets the number to 5, and the properties behind it count on from there: Ratio is 6, Flag 7,
    /// and so on up to Moods with 14.
    /// </summary>
    [Field(5)] public int Third { get; set; }
    public float Ratio { get; set; }
    public bool Flag { get; set; }
    public int Fourth { get; set; }
    public string Text { get; set; }
    public Pair Pair { get; set; }
    public List<Pair> Pairs { get; set; }
    public List<string> Texts { get; set; }
    public List<float> Ratios { get; set; }
    public List<Mood> Moods { get; set; }
    /// <summary>
    /// From 16 on a key takes two bytes: 16 shifted left by 3, plus wire type 5, is 133, and one
    /// byte holds no more than 127.
    /// </summary>
    [Field(16)] public float Far { get; set; }
    [Field(21)] public int Farther { get; set; }
    public List<bool> Flags { get; set; }
    public Pair FarPair { get; set; }
    public long Large { get; set; }
    [NotColumn] public int Cache { get; set; }
    public int Sum => Chapter + Third;
}

/// <summary>What only messages use.</summary>
[Record]
public partial class Message
{
    public Dictionary<int, Pair> Pairs { get; set; }
    public HashSet<int> Set { get; set; }
    public Dictionary<string, string> Texts { get; set; }
    public byte[] Data { get; set; }
    public ulong Id { get; set; }
    public double Time { get; set; }
}

[Table(nameof(ID))]
public partial class CutShort
{
    public int ID { get; set; }
}

[Table(nameof(ID))]
public partial class OtherColumns
{
    public int ID { get; set; }
}

[Table(nameof(ID))]
public partial class KeyWithoutRow
{
    public int ID { get; set; }
}
