/*
 * Tests the atlas compiler on a small art folder in a temporary directory, which the constructor
 * fills and Dispose deletes. xUnit makes a new instance for each test, so a drawing changed in one
 * test does not reach the next. Compile runs the compiler from art to out and reads back the index
 * it wrote. Tests that compile repeatedly in one folder check what a later run makes of an earlier
 * one.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Gravenmoor.Content.Art;
using Gravenmoor.Engine;
using Xunit;

namespace Content.Tests;

public sealed class AtlasTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("atlas").FullName;

    public AtlasTests()
    {
        // Figures and ground go to the battle pages at scale 2, icons to the interface pages. The
        // rim option adds a second entry, figures/dot~rim, and whole keeps the full viewBox
        // instead of cutting the drawing to its shape.
        Write("atlas.yaml", """
            battle: { scale: 2, art: { figures: { rim: true }, ground: { whole: true } } }
            interface: { art: { icons: } }
            """);
        Write("borders.yaml", "icons/frame: [1, 2, 3, 4]");
        Write("figures/dot.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="-10 -20 40 40"><g stroke-width="2.6"><path fill="#FFC233" d="M0 0H5V-10H0Z"/></g></svg>""");
        Write("ground/stone.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10"><path fill="#FFC233" d="M2 2H4V4H2Z"/></svg>""");
        Write("icons/frame.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10"><path fill="#FFC233" d="M0 0H10V10H0Z"/></svg>""");
    }

    public void Dispose() => Directory.Delete(root, true);

    [Fact]
    public void DrawingsLieRoundTheirPivotWhateverIsCutOff()
    {
        var index = Compile();
        Assert.Equal(["figures/dot", "figures/dot~rim", "ground/stone", "icons/frame"], index.Entries.Select(entry => entry.Name).Order(StringComparer.Ordinal));

        var dot = index.Entries.Single(entry => entry.Name == "figures/dot");
        // Drawing units become hundredths and y turns upward: the path runs to 5 and -10 from the
        // SVG origin, which gives 0.05 by 0.1. Size stays that of the viewBox, while the pixels
        // follow the scale, 5 * 2 by 10 * 2.
        Assert.Equal((new Vector2(0, 0), new Vector2(0.05f, 0.1f), new Vector2(40, 40)), (dot.Min, dot.Max, dot.Size));
        Assert.Equal((10, 20), (dot.Width, dot.Height));

        var stone = index.Entries.Single(entry => entry.Name == "ground/stone");
        // The shape covers only 2 to 4, yet the bounds span the viewBox of 10 and hang below the
        // origin.
        Assert.Equal((new Vector2(0, -0.1f), new Vector2(0.1f, 0)), (stone.Min, stone.Max));
        Assert.Equal(new Vector4(1, 2, 3, 4), index.Entries.Single(entry => entry.Name == "icons/frame").Border);
    }

    [Fact]
    public void OnlyPagesWithChangedDrawingsAreWrittenAgain()
    {
        Compile();
        var battle = Page("battle");
        var icons = Page("interface");
        Write("figures/dot.svg", File.ReadAllText(Path.Combine(root, "art", "figures/dot.svg")).Replace("FFC233", "4C8DFF"));
        Compile();
        Assert.Equal(icons, Page("interface"));
        Assert.NotEqual(battle, Page("battle"));

        (DateTime, string) Page(string group)
        {
            var file = Path.Combine(root, "out", "Atlas", group + "_0.png");
            // The time shows a page that was written again with the same content. Base64 text
            // compares by value inside the tuple, where arrays would compare by reference.
            return (File.GetLastWriteTimeUtc(file), Convert.ToBase64String(File.ReadAllBytes(file)));
        }
    }

    [Fact]
    public void PagesAreDrawnAnewWhereABuildWasBrokenOff()
    {
        Compile();
        var page = Path.Combine(root, "out/Atlas/battle_0.png");
        var before = File.ReadAllBytes(page);
        var drawing = File.ReadAllText(Path.Combine(root, "art/figures/dot.svg"));
        Write("figures/dot.svg", drawing.Replace("FFC233", "4C8DFF"));
        // Holding the half page open without sharing makes this build fail. FileMode.Open needs
        // the file to exist, so the first build must have left it there.
        using (File.Open(Path.ChangeExtension(page, ".half.png"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            Assert.ThrowsAny<Exception>(Compile);
        }

        // The sources are again those of the first build, so a comparison with that build alone
        // would find nothing to do, whatever the failed one left behind.
        Write("figures/dot.svg", drawing);
        Compile();
        Assert.Equal(before, File.ReadAllBytes(page));
    }

    private AtlasIndex Compile()
    {
        AtlasCompiler.Run(Path.Combine(root, "art"), Path.Combine(root, "out"));
        return AtlasIndex.Read(File.ReadAllBytes(Path.Combine(root, "out", AtlasIndex.Path + ".bytes")));
    }

    private void Write(string name, string text)
    {
        var file = Path.Combine(root, "art", name);
        Directory.CreateDirectory(Path.GetDirectoryName(file));
        File.WriteAllText(file, text);
    }
}
