/*
 * Checks how SkeletonData exchanges its animations for those of split files, and how collections
 * for eight directions are looked up. The data comes from Sample, and the files are byte arrays
 * made by the writers, so reading and writing are checked together.
 */
using System;
using System.Linq;
using System.Text;
using Xunit;

namespace Gravenmoor.Engine.Tests.Skeletons;

public class SkeletonDataTests
{
    [Fact]
    public void ExchangesExactlyTheAnimationsThatTheFilesName()
    {
        var data = Sample.Skeleton(Sample.Turn("b", 1, 1), Sample.Turn("c", 1, 1));
        var kept = data.FindAnimation("b");
        var first = SplitAnimations.Write([Sample.Turn("a", 9, 9)]);
        // For an animation already loaded the object is kept, so "b" stays as it was. Among the
        // files the later "a" replaces the earlier one, and "c", which no file names, is dropped.
        data.ReloadSkeletonDataAnimations([first, SplitAnimations.Write([Sample.Turn("b", 5, 5), Sample.Turn("a", 2, 40, 0.1f, 0.5f)])]);

        Assert.Equal(["a", "b"], data.Animations.Select(animation => animation.Name).Order());
        Assert.Same(kept, data.FindAnimation("b"));
        Assert.Null(data.FindAnimation("c"));
        var read = data.FindAnimation("a");
        // Halfway through its 2 seconds the curve stands at half of 40.
        Assert.Equal((2, 20, 0.5f), (read.Duration, read.Curves[0].At(1), read.Events[0].Time));
    }

    [Fact]
    public void ABrokenFileChangesNothing()
    {
        var data = Sample.Skeleton(Sample.Turn("b", 1, 1));
        // The exception has to come before the list is touched, so that a failed load leaves the
        // old animations usable.
        Assert.ThrowsAny<Exception>(() => data.ReloadSkeletonDataAnimations([Encoding.UTF8.GetBytes("a\nx\n##\n")]));
        Assert.Equal("b", Assert.Single(data.Animations).Name);
    }

    [Fact]
    public void CollectionsAreFoundByTheirLastEntryAndSurviveTheFile()
    {
        var data = Sample.Skeleton(Sample.Turn("idle_front", 1.5f, 1));
        // The name stands twice on purpose: the second entry is the one found. So index 4, its
        // left side, is set, while up, filled only in the first, is empty.
        data.aniCollectionNames = ["idle", "idle"];
        data.aniCollections = [BXAnimationData.Empty, BXAnimationData.Empty];
        data.aniCollections[0].up = new BXAnimationDataItem("idle_front", false);
        data.aniCollections[1].left = new BXAnimationDataItem("idle_front", true);
        data = SkeletonFile.Read(SkeletonFile.Write(data));

        var idle = data.GetAnimation8DirByName("idle");
        Assert.Equal(("idle_front", true, ""), (idle[4].aniName, idle[4].flipX, idle.up.aniName));
        Assert.Equal(1.5f, data.GetAnimationCollectionDuration("idle"));
        // An unknown name gives a length of 0 and a collection of empty names, not null.
        Assert.Equal(0, data.GetAnimationCollectionDuration("walk"));
        Assert.Equal("", data.GetAnimation8DirByName("walk").down.aniName);
    }
}
