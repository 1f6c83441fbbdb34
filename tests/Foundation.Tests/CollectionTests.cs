/*
 * Pins down the behaviour of the project's own collections and its number text cache, above all
 * where they differ from the standard ones: insertion order, lists filled from outside, reuse
 * after Clear, and a queue that drops instead of growing. Tests stand alone and share only the
 * maps supplied by Ordered.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex;
using Common;
using PewterTools;
using Xunit;

namespace Foundation.Tests;

public class CollectionTests
{
    /// <summary>
    /// Makes new maps on each access, so no case sees another's entries.
    /// </summary>
    public static TheoryData<IDictionary<int, string>> Ordered => new()
    {
        new OptimizedSortedDictionary<int, string>(),
        new SerializableDictionary<int, string>(),
    };

    [Theory]
    [MemberData(nameof(Ordered), DisableDiscoveryEnumeration = true)]
    public void KeysStayInInsertionOrder(IDictionary<int, string> map)
    {
        map.Add(5, "a");
        map.Add(3, "b");
        map.Add(9, "c");
        // Overwriting keeps the key's place, whereas removing 5 and adding it again moves it to
        // the end.
        map[3] = "d";
        Assert.Equal("5a 3d 9c", Text());
        // Only the key counts: the pair is removed although its value differs.
        Assert.True(map.Remove(new KeyValuePair<int, string>(5, "another value")));
        Assert.False(map.Remove(5));
        map.Add(5, "e");
        Assert.Equal("3d 9c 5e", Text());
        Assert.Throws<KeyNotFoundException>(() => map[4]);
        Assert.False(map.TryGetValue(4, out _));

        string Text() => string.Join(' ', map.Select(entry => entry.Key + entry.Value));
    }

    [Fact]
    public void WalkingByIndexVisitsWhatIsAddedMeanwhile()
    {
        var map = new OptimizedSortedDictionary<int, int> { { 1, 10 } };
        var seen = new List<int>();
        // Count is read again each round. Rounds 0 and 1 add the keys 2 and 3, and round 2 adds
        // none, so the walk ends after three entries.
        for (var i = 0; i < map.Count; i++)
        {
            seen.Add(map.GetValue(i));
            if (i < 2)
            {
                map.Add(i + 2, (i + 2) * 10);
            }
        }

        Assert.Equal([10, 20, 30], seen);
    }

    [Theory]
    [InlineData(3, 1)]
    [InlineData(1, 3)]
    public void LoadedListsAreMadeEquallyLong(int keys, int values)
    {
        var map = new SerializableDictionary<int, int>();
        map.Keys.AddRange(Enumerable.Range(1, keys));
        map.Values.AddRange(Enumerable.Range(1, values));
        // Values are fitted to the keys: 3 keys with 1 value give 1, 0, 0, and 1 key with 3 values
        // keeps just the first.
        map.OnAfterDeserialize();
        Assert.Equal(Enumerable.Range(1, keys).Select(i => i <= values ? i : 0), map.Values);
    }

    [Fact]
    public void AReadOnlyDictionaryRefusesChanges()
    {
        var map = new ReadOnlyDictionary<int, int>(new Dictionary<int, int> { { 1, 2 } });
        foreach (var change in new Action[] { () => map[1] = 3, () => map.Add(2, 3), () => map.Remove(1), map.Clear })
        {
            Assert.Equal("This dictionary is read-only", Assert.Throws<NotSupportedException>(change).Message);
        }

        Assert.Equal(2, map[1]);
    }

    [Fact]
    public void PooledArraysHandTheSameObjectsOutAgain()
    {
        var array = new ArrayPooled<object>();
        var first = array.GetObjectPooled();
        array.GetObjectPooled();
        // Clear takes the objects out of reach of the indexer but keeps them for the next
        // GetObjectPooled.
        array.Clear();
        Assert.Throws<ArgumentOutOfRangeException>(() => array[0]);
        Assert.Same(first, array.GetObjectPooled());

        var capacities = new List<int>();
        for (var i = 1; i < 9; i++)
        {
            // Noted before each request, with one object already in use. The fifth object doubles
            // 4 to 8, and the ninth, requested in the last round, doubles 8 to 16.
            capacities.Add(array.Capacity);
            array.GetObjectPooled();
        }

        Assert.Equal([4, 4, 4, 4, 8, 8, 8, 8], capacities);
        Assert.Equal(16, array.Capacity);
    }

    [Fact]
    public void ACircularQueueDropsWhatDoesNotFit()
    {
        var queue = new CircularQueue<int>(4);
        // An empty queue gives the default value and does not throw.
        Assert.Equal(0, queue.Dequeue());
        for (var i = 1; i <= 4; i++)
        {
            // A queue made with 4 holds three, so the 4 is dropped here. After two are taken out,
            // 5 and 6 fit behind the 3.
            queue.Enqueue(i);
        }

        Assert.Equal([1, 2], [queue.Dequeue(), queue.Dequeue()]);
        queue.Enqueue(5);
        queue.Enqueue(6);
        Assert.Equal(3, queue.GetLength());
        Assert.Equal([3, 5, 6, 0], [queue.Dequeue(), queue.Dequeue(), queue.Dequeue(), queue.Dequeue()]);
    }

    [Fact]
    public void NumberTextsAreSharedAndNeverMixedUp()
    {
        Assert.Same(StringPool.GetCachedString(1234567), StringPool.GetCachedString(1234567));
        Assert.Equal("007", StringPool.GetCachedString(7, "D3"));
        // The format belongs to what is cached, so the earlier "007" must not come back for a
        // plain 7.
        Assert.Equal("7", StringPool.GetCachedString(7));
        Assert.Equal("3/10", StringPool.ConcatTwoInt(3, 10));
        // Pairs that a key like (a << 16) | b would confuse: it gives -1 for both of the first two
        // and 65536 for both of the last two.
        Assert.Equal(["1/-1", "2/-1", "1/65536", "0/65536"],
            [StringPool.ConcatTwoInt(1, -1), StringPool.ConcatTwoInt(2, -1), StringPool.ConcatTwoInt(1, 65536), StringPool.ConcatTwoInt(0, 65536)]);
    }
}
