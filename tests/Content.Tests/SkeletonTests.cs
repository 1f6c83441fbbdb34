/*
 * Checks that skeleton sources compile into the data the engine reads, and that mistakes in them
 * are refused. One test runs over the skeletons in the content folder: FindContent locates that
 * folder, and Compile takes the sprite names from its art and sends each source through compiler
 * and reader. The other tests give short texts and sprite lists of their own, so their expected
 * numbers can be worked out from the text beside them.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Gravenmoor.Content.Art;
using Gravenmoor.Engine;
using Xunit;

namespace Content.Tests;

public class SkeletonTests
{
    private static readonly string content = FindContent();

    [Fact]
    public void AnimationsThatRepeatEndWhereTheyBegan()
    {
        string[] loops = ["idle", "move", "legs_move", "weak", "ghost", "ghost_move", "win", "fire_loop", "dash", "charge", "tick", "opened"];
        (string Name, int Count)[] spokes = [("star", 360), ("spark", 360), ("cog", 5), ("halo", 7), ("key", 2), ("roller", 2)];
        // Gathered rather than asserted one by one, so that a single run names all the curves that
        // jump.
        var jumps = new List<string>();
        foreach (var skeleton in Compile())
        {
            // Left is not looked at, being the side animation mirrored. Names a skeleton lacks
            // drop out at the null check.
            foreach (var animation in loops.Select(skeleton.GetAnimation8DirByName).SelectMany(set => new[] { set.right, set.up, set.down }).Select(item => skeleton.FindAnimation(item.aniName)).Where(x => x != null))
            {
                // What has faded out by the end, such as a puff of smoke, begins anew.
                var gone = animation.Curves.Where(x => x.Channel == CurveChannel.Alpha && x.At(animation.Duration) <= -1).Select(x => x.Bone).ToHashSet();
                // The whole bone is passed over, so its place and turn may jump as well. One that
                // ends half faded is still checked.
                foreach (var curve in animation.Curves.Where(x => !gone.Contains(x.Bone)))
                {
                    var name = skeleton.BoneNames[curve.Bone];
                    var way = curve.At(animation.Duration) - curve.At(0);
                    if (curve.Channel == CurveChannel.Rotation)
                    {
                        // A wheel with five spokes looks the same after a fifth of a turn.
                        var same = 360f / spokes.FirstOrDefault(x => name.StartsWith(x.Name), (Name: "", Count: 1)).Count;
                        // The remainder is taken to the nearest multiple, so it may be negative:
                        // with five spokes 144 gives 0 and 70 gives -2, where % would leave 70.
                        // Bones not listed have a count of 1 and must come round by full turns.
                        way = MathF.IEEERemainder(way, same);
                    }

                    if (MathF.Abs(way) > 0.005f)
                    {
                        jumps.Add($"{skeleton.Name}/{animation.Name}: {name} {curve.Channel} by {way}");
                    }
                }
            }
        }

        Assert.True(jumps.Count == 0, string.Join("\n", jumps));
    }

    [Fact]
    public void AViewOfItsOwnAndAnEndlessTurnAreWrittenInDesignPixels()
    {
        var source = SkeletonSource.Parse("""
            id: 5
            art: a
            bones:
              arm: [root, hand_*, 10 20 30 2, 0 0 0 1, ~]
              hat: [arm, '!hat', 0 -10 0 1]
            animations:
              wave:
                time: 1
                arm: {turn: 0 0; 1 90 line}
                arm.side: {turn: 0 0; 1 -90 line, x: 0 5}
            """);
        var data = SkeletonFile.Read(SkeletonCompiler.Compile("test", source, ["a/hand_front", "a/hat"])[0].Bytes);
        var rest = data.Views[0].Bones[1];
        // A hundred design pixels make one unit, and y and rotation change sign: 10 20 30 becomes
        // 0.1, -0.2, -30.
        Assert.Equal((0.1f, -0.2f, -30), (rest.X, rest.Y, rest.Rotation));
        Assert.Equal(["hand_front", ""], data.Views[0].Attachments);
        Assert.Equal([1, 0], data.Views[0].DrawOrder);

        var wave = data.GetAnimation8DirByName("wave");
        Assert.Equal(("wave_front", "wave_side", "wave_side", true, "wave_back"), (wave.down.aniName, wave.rightUp.aniName, wave.left.aniName, wave.left.flipX, wave.up.aniName));
        Assert.Equal(-90, Assert.Single(data.FindAnimation("wave_front").Curves).At(1));
        // The side's own turn replaces the common one. Were they added, 90 and -90 would give 0.
        Assert.Equal([90, 0.05f], data.FindAnimation("wave_side").Curves.Select(curve => MathF.Round(curve.At(1), 4)));
    }

    /// <summary>
    /// Throws takes exactly this exception type, so a mistake that surfaces as some other error
    /// fails too. Parsing lies inside the call as well, so either step may refuse the text.
    /// </summary>
    [Theory]
    [InlineData("bones: {a: [b, x, 0 0], b: [root, x, 0 0]}")]
    [InlineData("bones: {a: [root, nowhere/hand, 0 0]}")]
    [InlineData("animations: {idle: {time: 1, leg: {turn: 0 0}}}")]
    [InlineData("animations: {idle: {time: soon}}")]
    [InlineData("animations: {idle: {time: 1, events: {.5: stroke}}}")]
    [InlineData("bones: {a: [root, ~, 0 0]}\nanimations: {idle: {time: 1, a.bakc: {turn: 0 0}}}")]
    [InlineData("sets: {rigth: front}\nanimations: {idle: {time: 1}}")]
    [InlineData("looks: {F/: {p/: {hand: nowhere/hand}}}\nbones: {a: [root, hand, 0 0]}")]
    public void MistakesAreToldNotCompiled(string text) =>
        Assert.Throws<InvalidDataException>(() => SkeletonCompiler.Compile("test", SkeletonSource.Parse(text), []));

    private static IEnumerable<SkeletonData> Compile()
    {
        var sprites = new AtlasPlan(Path.Combine(content, "art")).ReadAll().Select(drawing => drawing.Name).ToHashSet();
        // Deferred: each file is compiled only when the caller's loop reaches it.
        return Directory.GetFiles(Path.Combine(content, "skeletons"), "*.yaml")
            .Select(file => SkeletonFile.Read(SkeletonCompiler.Compile(Path.GetFileNameWithoutExtension(file), SkeletonSource.Read(file), sprites)[0].Bytes));
    }

    private static string FindContent()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content", "skeletons")))
        {
            // The first step may only strip the trailing separator. Above the root this gives
            // null, on which Path.Combine throws, so the search ends.
            folder = Path.GetDirectoryName(folder);
        }

        return Path.Combine(folder, "content");
    }
}
