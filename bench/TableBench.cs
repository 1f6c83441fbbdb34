using System;
using System.Collections.Generic;
using System.Linq;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Brindlex.Table;
using Common;

namespace Gravenmoor.Bench;

/// <summary>The first load of every table in a new process; must stay under 150 ms. Tables without content get blank rows.</summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 5, warmupCount: 0, iterationCount: 1, invocationCount: 1)]
[MemoryDiagnoser]
public class TableBench
{
    private const int BlankRows = 200;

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
        // Filled before the clock starts; a blank file is written by hand so that no table code is compiled yet.
        private readonly Dictionary<string, byte[]> files = TableCatalog.All.ToDictionary(
            table => "TableData/" + table.Name, table => content.ReadBytes("TableData/" + table.Name) ?? Blank(table));

        public bool Exists(string path) => files.ContainsKey(path);

        public byte[] ReadBytes(string path) => files[path];

        private static byte[] Blank(TableInfo table)
        {
            var keys = Enumerable.Range(0, BlankRows).SelectMany(i => new byte[] { 0x08, (byte)(i % 128) });
            var rows = Enumerable.Repeat(new byte[] { 0x12, 0x00 }, BlankRows).SelectMany(row => row);
            return [.. keys, .. rows, 0x1A, (byte)table.Hash.Length, .. System.Text.Encoding.ASCII.GetBytes(table.Hash)];
        }
    }
}
