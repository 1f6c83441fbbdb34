using System.Collections.Generic;
using System.Linq;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Brindlex.Table;
using Common;

namespace Gravenmoor.Bench;

/// <summary>The first load of every table in a new process; must stay under 150 ms. Tables without content get made-up rows.
/// Allocations are not shown: they would be taken from a second pass, which finds every table loaded.</summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 5, warmupCount: 0, iterationCount: 1, invocationCount: 1)]
public class TableBench
{
    private const int MadeUpRows = 200;

    [GlobalSetup]
    public void FindFiles() => Resources.Source = new Loaded(Resources.Source);

    [Benchmark]
    public int LoadAll()
    {
        foreach (var table in TableCatalog.All)
        {
            table.Load();
        }

        return TableCatalog.All.Count;
    }

    private sealed class Loaded(IResourceSource content) : IResourceSource
    {
        // Filled before the clock starts; a made-up file is written by hand so that no table code is compiled yet.
        private readonly Dictionary<string, byte[]> files = TableCatalog.All.ToDictionary(
            table => "TableData/" + table.Name, table => content.ReadBytes("TableData/" + table.Name) ?? MadeUp(table));

        public bool Exists(string path) => files.ContainsKey(path);

        public byte[] ReadBytes(string path) => files[path];

        private static byte[] MadeUp(TableInfo table)
        {
            var keys = Enumerable.Range(0, MadeUpRows).SelectMany(i => new byte[] { 0x08, (byte)(i % 128) });

            // Every field once as a number and once as a text or record; the reader takes the one that fits its column.
            var row = Enumerable.Range(1, 15).SelectMany(field => new byte[] { (byte)(field << 3), 1, (byte)((field << 3) | 2), 2, 0x08, 1 }).ToArray();
            var rows = Enumerable.Repeat((byte[])[0x12, (byte)row.Length, .. row], MadeUpRows).SelectMany(bytes => bytes);
            return [.. keys, .. rows, 0x1A, (byte)table.Hash.Length, .. System.Text.Encoding.ASCII.GetBytes(table.Hash)];
        }
    }
}
