using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Gravenmoor.Content.Art;
using Gravenmoor.Engine;
using YamlDotNet.Core;

namespace Gravenmoor.Content.Steps;

/// <summary>Skeletons, their looks and animations. Comes after the drawings, which it refers to by name.</summary>
public sealed class SkeletonStep : ContentStep
{
    public override string[] Inputs => ["art", "skeletons"];

    public override void Run(ContentContext context)
    {
        var atlas = AtlasIndex.Read(File.ReadAllBytes(Path.Combine(context.Output, AtlasIndex.Path + ".bytes")));
        var sprites = atlas.Entries.Select(entry => entry.Name).ToHashSet();

        // What lies in folders below is shared text that the others name.
        var files = Directory.GetFiles(Path.Combine(context.Source, "skeletons"), "*.yaml").Order(StringComparer.Ordinal).ToArray();
        var results = new (List<(string Path, byte[] Bytes)> Written, Exception Error)[files.Length];
        Parallel.For(0, files.Length, i =>
        {
            try
            {
                results[i].Written = SkeletonCompiler.Compile(Path.GetFileNameWithoutExtension(files[i]), SkeletonSource.Read(files[i]), sprites);
            }
            catch (Exception e) when (e is YamlException or InvalidDataException or FormatException or ArgumentException or KeyNotFoundException or IndexOutOfRangeException)
            {
                results[i].Error = e;
            }
        });

        for (var i = 0; i < files.Length; i++)
        {
            if (results[i].Error is { } error)
            {
                context.Error(files[i], (error as YamlException)?.Start.Line ?? 1, error.GetBaseException().Message);
                continue;
            }

            foreach (var (path, bytes) in results[i].Written)
            {
                context.Write(path, bytes);
            }
        }
    }
}
