/*
 * Compiles skeletons in parallel, then reports mistakes and writes results one after the other in
 * file order. The parallel part touches only the sprite names, its own file and its own place in
 * the results; the context is left to the second loop, which keeps output and messages in the same
 * order each time. Animations reads the compiled skeletons back, so it lists only those already in
 * the context.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Gravenmoor.Content.Art;
using Gravenmoor.Content.Yaml;
using Gravenmoor.Engine;
using YamlDotNet.Core;

namespace Gravenmoor.Content.Steps;

/// <summary>Skeletons, their looks and animations. Comes after the drawings, which it refers to by name.</summary>
public sealed class SkeletonStep : ContentStep
{
    public override string[] Inputs => ["art", "skeletons"];

    /// <summary>The names of all animations, whoever has them.</summary>
    public static IEnumerable<string> Animations(ContentContext context) => context.Files("skeletons", "*.yaml")
        .Select(static file => "Skeletons/" + Path.GetFileNameWithoutExtension(file)).Where(context.Has)
        .SelectMany(resource => SkeletonFile.Read(context.Read(resource)).aniCollectionNames).Distinct()
        .SelectMany(static name => SkeletonSource.Views.Select(view => $"{name}_{view}").Prepend(name));

    public override void Run(ContentContext context)
    {
        // Read straight from the output folder: without the atlas of the drawings there, this step
        // cannot start.
        var atlas = AtlasIndex.Read(File.ReadAllBytes(Path.Combine(context.Output, AtlasIndex.Path + ".bytes")));
        var sprites = atlas.Entries.Select(entry => entry.Name).ToHashSet();

        // What lies in folders below is shared text that the others name.
        var files = Directory.GetFiles(Path.Combine(context.Source, "skeletons"), "*.yaml").Order(StringComparer.Ordinal).ToArray();
        // One place per file, filled with either Written or Error, so the threads need no lock.
        var results = new (List<(string Path, byte[] Bytes)> Written, Exception Error)[files.Length];
        Parallel.For(0, files.Length, i =>
        {
            try
            {
                results[i].Written = SkeletonCompiler.Compile(Path.GetFileNameWithoutExtension(files[i]), SkeletonSource.Read(files[i]), sprites);
            }
            catch (Exception e) when (SkeletonCompiler.IsMistake(e))
            {
                // Kept for the loop below, so one bad skeleton does not stop the others.
                // Exceptions that IsMistake does not accept leave Parallel.For and end the step.
                results[i].Error = e;
            }
        });

        for (var i = 0; i < files.Length; i++)
        {
            if (results[i].Error is { } error)
            {
                // What is no YAML at all says so itself.
                if (YamlFile.Load(context, files[i]) == null)
                {
                    continue;
                }

                // The line comes from the outer exception, the words from the innermost. Other
                // mistakes carry no line: for a message like "walk: ..." the indented key "walk:"
                // is searched in the file.
                if (error is YamlException yaml)
                {
                    context.Error(files[i], yaml.Start.Line, yaml.GetBaseException().Message);
                }
                else
                {
                    // It begins with the animation.
                    context.ErrorAt(files[i], $@"^\s+{Regex.Escape(error.Message.Split(':')[0])}:", error.Message);
                }

                // Written is still null after a mistake, so the loop below must not be reached.
                continue;
            }

            foreach (var (path, bytes) in results[i].Written)
            {
                context.Write(path, bytes);
            }
        }
    }
}
