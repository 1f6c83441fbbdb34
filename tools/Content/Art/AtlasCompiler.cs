/*
 * Packs the drawings of each group into PNG pages of three sizes and writes one index that tells
 * where each sprite lies. Run takes drawings and groups from AtlasPlan, has CompileGroup build or
 * reuse each group, and joins the results with Merge. CompileGroup compares a hash of its input
 * with the one at the head of the group's part file; only if they differ, or a page is missing,
 * does it draw the pictures, Pack them and write the pages. Groups are compiled one after another,
 * while drawing and encoding inside a group run in parallel.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;
using Gravenmoor.Engine;
using SkiaSharp;

namespace Gravenmoor.Content.Art;

/// <summary>Turns content/art into texture pages and the sprite index. A group whose drawings did not change is kept.</summary>
public static class AtlasCompiler
{
    /// <summary>
    /// Goes into each group's hash, which otherwise covers only the drawings. Raise it when a
    /// change of code alters the pages or the index, or the old ones are kept.
    /// </summary>
    private const string Version = "4";

    /// <summary>Like all heights of pages it can be divided by two and three, for their smaller copies.</summary>
    private const int PageWidth = 2016;
    /// <summary>
    /// Page heights are rounded up to a multiple of this: 1000 used rows make a page of 1008.
    /// PageWidth, also the greatest height, is itself a multiple (42 x 48), so rounding does not
    /// exceed it.
    /// </summary>
    private const int HeightStep = 48;
    /// <summary>
    /// Left free on every side of a picture, so two neighbours lie 4 pixels apart. Copy fills just
    /// this margin with the repeated rim.
    /// </summary>
    private const int Gap = 2;

    /// <summary>Round what is drawn so small that its neighbours would show in the smaller copies of the page.</summary>
    private const int WideGap = 16;

    /// <summary>Returns the compiled index; writes only what changed.</summary>
    public static AtlasIndex Run(string artFolder, string outFolder)
    {
        var plan = new AtlasPlan(artFolder);
        // The order by name makes hash and index independent of the order in which the file system
        // lists the files.
        var drawings = plan.ReadAll().OrderBy(drawing => drawing.Name, StringComparer.Ordinal).ToLookup(drawing => drawing.Group);

        Directory.CreateDirectory(Path.Combine(outFolder, "Atlas"));
        var groups = plan.Groups.ToArray();
        var parts = new AtlasIndex[groups.Length];
        for (var i = 0; i < groups.Length; i++)
        {
            // Only groups that the plan names are asked for; a group without drawings gives an
            // empty part.
            parts[i] = CompileGroup(groups[i], drawings[groups[i]].ToArray(), outFolder);
        }

        var whole = Merge(parts);
        WriteIfChanged(Path.Combine(outFolder, AtlasIndex.Path + ".bytes"), whole.Write());
        return whole;
    }

    private static AtlasIndex CompileGroup(string group, Drawing[] drawings, string outFolder)
    {
        var hash = Hash(drawings);
        // The part file holds the hash first, then the group's own index with pages counted from
        // 0.
        var partFile = Path.Combine(outFolder, "Atlas", $".{group}.part");
        if (File.Exists(partFile))
        {
            var bytes = File.ReadAllBytes(partFile);
            if (bytes.AsSpan(0, hash.Length).SequenceEqual(hash))
            {
                var kept = AtlasIndex.Read(bytes[hash.Length..]);
                // An equal hash is not enough: the pages are separate files and may have been
                // deleted. Only their presence is checked, not their content.
                if (kept.Pages.All(page => Enum.GetValues<PageSize>().All(size => File.Exists(Path.Combine(outFolder, page.PathOf(size))))))
                {
                    return kept;
                }
            }
        }

        // Without it a build that comes after one that was broken off here draws the pages anew.
        File.Delete(partFile);
        var pictures = new Picture[drawings.Length];
        // Each task writes only its own element, so no lock is needed and the pictures keep the
        // order of the drawings.
        Parallel.For(0, drawings.Length, i => pictures[i] = new Picture(drawings[i]));
        var index = Pack(group, pictures, out var pages);
        Parallel.For(0, pages.Count, i =>
        {
            var page = index.Pages[i];
            void Write(PageSize size, uint[] pixels, int width) =>
                File.WriteAllBytes(Path.Combine(outFolder, page.PathOf(size)), Png(pixels, width, pixels.Length / width));
            Write(PageSize.Whole, pages[i], page.Width);
            Write(PageSize.TwoThirds, TwoThirds(pages[i], page.Width, page.Height), page.Width / 3 * 2);
            Write(PageSize.Half, Half(pages[i], page.Width, page.Height), page.Width / 2);
        });
        // Written only after all pages exist, and moved into place when complete, so that a part
        // file vouches for finished pages. It must also come before Merge, which changes the page
        // numbers of these entries.
        File.WriteAllBytes(partFile + ".new", [.. hash, .. index.Write()]);
        File.Move(partFile + ".new", partFile, true);
        return index;
    }

    private static AtlasIndex Pack(string group, Picture[] pictures, out List<uint[]> pages)
    {
        var index = new AtlasIndex();
        var skylines = new List<Skyline>();
        var places = new Dictionary<Picture, (int Page, int X, int Y)>();
        // Tall pictures first packs tighter; width and then name settle ties, so that equal input
        // gives equal pages.
        foreach (var picture in pictures.OrderByDescending(x => x.Height).ThenByDescending(x => x.Width).ThenBy(x => x.Drawing.Name, StringComparer.Ordinal))
        {
            places[picture] = Place(skylines, picture.Width + 2 * GapOf(picture), picture.Height + 2 * GapOf(picture));
        }

        pages = new List<uint[]>();
        for (var i = 0; i < skylines.Count; i++)
        {
            // The height is known only now that every picture has its place, which is why placing
            // and copying are two passes.
            var page = new AtlasPage { Path = $"Atlas/{group}_{i}.png", Width = PageWidth, Height = (skylines[i].UsedHeight + HeightStep - 1) / HeightStep * HeightStep };
            index.Pages.Add(page);
            pages.Add(new uint[page.Width * page.Height]);
        }

        foreach (var picture in pictures)
        {
            var (page, x, y) = places[picture];
            var gap = GapOf(picture);
            Copy(picture, pages[page], x + gap, y + gap);
            index.Entries.Add(Entry(picture, page, x + gap, y + gap));
        }

        return index;
    }

    private static int GapOf(Picture picture) => picture.Drawing.Apart ? WideGap : Gap;

    /// <summary>
    /// Takes the first page with room and opens a new one only when all have refused. The size
    /// includes the gaps, so the largest side is 2012 pixels, or 1984 for a drawing kept apart.
    /// Without the check, a larger one would open pages without end.
    /// </summary>
    private static (int Page, int X, int Y) Place(List<Skyline> skylines, int width, int height)
    {
        for (var i = 0; ; i++)
        {
            if (i == skylines.Count)
            {
                if (width > PageWidth || height > PageWidth)
                {
                    throw new InvalidDataException($"a drawing of {width} x {height} pixels fits no page");
                }

                skylines.Add(new Skyline(PageWidth, PageWidth));
            }

            if (skylines[i].TryPlace(width, height, out var x, out var y))
            {
                return (i, x, y);
            }
        }
    }

    /// <summary>Drawings that lie edge to edge get their rim repeated outside, so that smoothing does not open seams.</summary>
    private static void Copy(Picture picture, uint[] page, int left, int top)
    {
        var rim = picture.Drawing.Whole ? Gap : 0;
        for (var y = -rim; y < picture.Height + rim; y++)
        {
            // Clamping repeats the edge: rows -2 and -1 both read row 0. With no rim it changes
            // nothing.
            var row = Math.Clamp(y, 0, picture.Height - 1) * picture.Width;
            for (var x = -rim; x < picture.Width + rim; x++)
            {
                page[(top + y) * PageWidth + left + x] = picture.Pixels[row + Math.Clamp(x, 0, picture.Width - 1)];
            }
        }
    }

    /// <summary>
    /// Pixels divided by the scale are units of the drawing, and a hundred of those are one unit of
    /// the engine, with y turned upward. With ViewX 0, CutX 20, scale 2 and width 60, left is 10
    /// and right 40, so x runs from 0.1 to 0.4. Whole drawings take their far edges from the view
    /// box, since a whole number of pixels may miss them slightly.
    /// </summary>
    private static AtlasEntry Entry(Picture picture, int page, int x, int y)
    {
        var drawing = picture.Drawing;
        var left = picture.ViewX + picture.CutX / drawing.Scale;
        var top = picture.ViewY + picture.CutY / drawing.Scale;
        var right = drawing.Whole ? picture.ViewX + picture.ViewWidth : left + picture.Width / drawing.Scale;
        var bottom = drawing.Whole ? picture.ViewY + picture.ViewHeight : top + picture.Height / drawing.Scale;
        return new AtlasEntry
        {
            Name = drawing.Name,
            Page = page,
            X = x,
            Y = y,
            Width = picture.Width,
            Height = picture.Height,
            Min = new Vector2(left, -bottom) / 100,
            Max = new Vector2(right, -top) / 100,
            Size = new Vector2(picture.ViewWidth, picture.ViewHeight),
            Border = new Vector4(drawing.Border),
        };
    }

    private static AtlasIndex Merge(AtlasIndex[] parts)
    {
        var whole = new AtlasIndex();
        foreach (var part in parts)
        {
            foreach (var entry in part.Entries)
            {
                // The shift must use the count before this part's pages are added: after a part of
                // two pages, page 1 becomes page 3. Entries are changed in place, so a part can be
                // merged only once.
                entry.Page += whole.Pages.Count;
                whole.Entries.Add(entry);
            }

            whole.Pages.AddRange(part.Pages);
        }

        return whole;
    }

    /// <summary>Each pixel is the mean of what it covers: one whole pixel, half of two neighbours and a quarter of the one between them.</summary>
    private static uint[] TwoThirds(uint[] from, int width, int height)
    {
        var to = new uint[width / 3 * 2 * (height / 3 * 2)];
        for (int y = 0, made = 0; y < height / 3 * 2; y++)
        {
            // Each block of 3 x 3 pixels becomes 2 x 2. Rows 0, 1, 2, 3 made here start from rows
            // 0, 2, 3, 5, and nextRow is the middle row of the block; columns go the same way.
            var row = (y / 2 * 3 + y % 2 * 2) * width;
            var nextRow = y / 2 * 3 * width + width;
            for (var x = 0; x < width / 3 * 2; x++)
            {
                var (at, next) = (x / 2 * 3 + x % 2 * 2, x / 2 * 3 + 1);
                var (whole, beside, below, between) = (from[row + at], from[row + next], from[nextRow + at], from[nextRow + next]);
                for (var shift = 0; shift < 32; shift += 8)
                {
                    // The weights 4, 2, 2 and 1 add up to 9, and adding 4 rounds to the nearest. A
                    // lone 255 in the whole pixel gives 1024 / 9 = 113.
                    var sum = 4 * (whole >> shift & 255) + 2 * (beside >> shift & 255) + 2 * (below >> shift & 255) + (between >> shift & 255);
                    to[made] |= (sum + 4) / 9 << shift;
                }

                made++;
            }
        }

        return to;
    }

    /// <summary>Each pixel is the mean of four, as in the smaller copies that the graphics card gets of each page.</summary>
    private static uint[] Half(uint[] from, int width, int height)
    {
        var to = new uint[width / 2 * (height / 2)];
        for (var i = 0; i < to.Length; i++)
        {
            // Upper left of the four pixels. At width 2016, i = 1009 is row 1, column 1, and so
            // reads from 2 * 2016 + 2. Width and height must be even.
            var at = i / (width / 2) * 2 * width + i % (width / 2) * 2;
            to[i] = Texture.Mean(from[at], from[at + 1], from[at + width], from[at + width + 1]);
        }

        return to;
    }

    /// <summary>The pixels are written as they are: premultiplied, though the file format means them not to be.</summary>
    private static byte[] Png(uint[] pixels, int width, int height)
    {
        // Declared as premultiplied, the pixels would be divided by their alpha on encoding.
        // Whoever loads the pages must take them as premultiplied.
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var image = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(pixels.AsSpan()));
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>
    /// Must cover all that shapes a group's pages and entries, so a new property of Drawing that
    /// does so belongs here too. Rim, Ghost, Elite and Large are absent because their copies arrive
    /// as drawings of their own.
    /// </summary>
    private static byte[] Hash(Drawing[] drawings)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(Version));
        foreach (var drawing in drawings)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(FormattableString.Invariant(
                $"|{drawing.Name}|{drawing.Scale}|{drawing.Whole}|{drawing.Apart}|{drawing.Border[0]},{drawing.Border[1]},{drawing.Border[2]},{drawing.Border[3]}|")));
            hash.AppendData(drawing.Svg);
        }

        return hash.GetHashAndReset();
    }

    /// <summary>
    /// A file with equal content is left untouched, its time of change included.
    /// </summary>
    internal static void WriteIfChanged(string file, byte[] bytes)
    {
        if (!File.Exists(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file));
            File.WriteAllBytes(file, bytes);
        }
    }
}
