/*
 * Poses 60 SkeletonPlayers directly, without game objects, and measures this alone and together
 * with drawing. Create loads the skeletons and gives each figure its own start time. PoseAndDraw
 * calls Pose itself, so the difference between the two results is the cost of the draw list.
 */
using System;
using System.IO;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Common;
using Gravenmoor.Engine;

namespace Gravenmoor.Bench;

/// <summary>One frame of 60 figures with all their animations, posed and put into a draw list; must allocate nothing.</summary>
[MemoryDiagnoser]
public class SkeletonBench
{
    private static readonly string[] names = ["player", "gnawer", "spitter", "rammer", "fusebug", "warden"];
    private readonly SkeletonPlayer[] figures = new SkeletonPlayer[60];
    private readonly DrawList list = new();

    [GlobalSetup]
    public void Create()
    {
        Resources.Source = new FolderResources(ContentFolder());
        App.Headless();
        for (var i = 0; i < figures.Length; i++)
        {
            var data = SkeletonData.Load(names[i % names.Length]);
            // Six names and two sets share the parity of i, so player, spitter and fusebug always
            // move, and gnawer, rammer and warden always idle.
            var set = data.GetAnimation8DirByName(i % 2 == 0 ? "move" : "idle");
            figures[i] = new SkeletonPlayer(data);
            figures[i].State.SetAnimation(0, set[i % 8].aniName, true).TrackTime = i * 0.037f;
        }
    }

    [Benchmark]
    public void Pose()
    {
        foreach (var figure in figures)
        {
            figure.Update(1 / 60f);
        }
    }

    [Benchmark]
    public void PoseAndDraw()
    {
        Pose();
        // Scales 100 pixels to a unit, turns y upwards and puts the origin in the middle of 720 x
        // 1280: point (1, 1) lands on (460, 540).
        list.Begin(Matrix3x2.CreateScale(100, -100) * Matrix3x2.CreateTranslation(360, 640), 720, 1280);
        foreach (var figure in figures)
        {
            figure.Draw(list, Matrix3x2.Identity, Look.Plain);
        }

        list.Flush();
    }

    // The measured process runs some folders below the checkout.
    private static string ContentFolder()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "out", "content", "Skeletons")))
        {
            // GetDirectoryName gives null above the root, which ends the search.
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("out/content: compile the content first");
        }

        return Path.Combine(folder, "out", "content");
    }
}
