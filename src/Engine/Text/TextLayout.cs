using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Gravenmoor.Engine;

/// <summary>A letter or small picture in its place: X from the left edge, Y down to the baseline.</summary>
internal struct Letter
{
    public int Code;

    /// <summary>In the text, where what it stands for ends.</summary>
    public int End;

    /// <summary>The next one stands left of it.</summary>
    public bool Turned;
    public FontFace Face;
    public ushort Glyph;
    public float Size;
    public float Advance;
    public float X;
    public float Y;
    public Color Color;

    /// <summary>Keeps its colour whatever the label's is.</summary>
    public bool Colored;
    public Sprite Sprite;
}

/// <summary>Breaks a text into lines and puts its letters in place, in units that do not depend on the window.</summary>
internal sealed class TextLayout
{
    // A line is this many times as high as its letters' size; the baseline lies so that capitals stand in its middle.
    private const float LineHeight = 1.3f;
    private const float Baseline = LineHeight / 2 + 0.357f;

    private const string NoLineStart = ",.!?:;)]}%、。，．！？：；）」』】》〉”’…ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ";

    /// <summary>The last one is the blank that holds two words together.</summary>
    private const string NoLineEnd = "([{（「『【《〈“‘\u00A0";

    private const char FirstHiragana = '\u3041';
    private const char LastHiragana = '\u309F';

    private record struct Line(int First, int End, float Width, float Size);

    private readonly List<Line> lines = [];

    public List<Letter> Letters { get; } = [];

    public Vector2 Size { get; private set; }

    public void Build(string text, in TextStyle style, float width, float height)
    {
        // Rather letters a little smaller than a Japanese word on two lines.
        var fits = (style.Overflow == TextOverflow.Shrink && text.AsSpan().IndexOfAnyInRange(FirstHiragana, LastHiragana) >= 0 && Fit(text, style, width, height, false, 0.84f))
            || Fit(text, style, width, height, true, 0.6f);
        if (!fits && style.Overflow != TextOverflow.Spill)
        {
            Cut(style, width, height);
            Measure(style);
        }

        Place(style);
    }

    /// <summary>Makes the letters smaller until all fits, if they may be; false when it does not even so.</summary>
    private bool Fit(string text, in TextStyle style, float width, float height, bool mayBreakWords, float smallest)
    {
        for (var scale = 1f; ; scale *= 0.94f)
        {
            Letters.Clear();
            LetterReader.Read(text, style, scale, Letters);
            Kern();
            if ((Letters.Exists(static letter => IsHiragana(letter.Code)) && Lay(style, width, height, true)) || (mayBreakWords && Lay(style, width, height, false)))
            {
                return true;
            }

            if (style.Overflow != TextOverflow.Shrink || scale < smallest)
            {
                return false;
            }
        }
    }

    /// <summary>Where a line is written on after so many characters of its text: behind the letter there, or before the first one.</summary>
    public float PlaceAfter(int characters)
    {
        var (first, last) = (default(Letter), default(Letter));
        foreach (var letter in Letters)
        {
            first = first.End == 0 || letter.End < first.End ? letter : first;
            last = letter.End <= characters && letter.End > last.End ? letter : last;
        }

        return last.End == 0 ? first.X + (first.Turned ? first.Advance : 0) : last.X + (last.Turned ? 0 : last.Advance);
    }

    public override string ToString()
    {
        var text = new StringBuilder();
        for (var i = 0; i < Letters.Count; i++)
        {
            text.Append(i > 0 && Letters[i].Y > Letters[i - 1].Y + 1 ? "\n" : "").Append(char.ConvertFromUtf32(Letters[i].Code));
        }

        return text.ToString();
    }

    private void Kern()
    {
        var letters = CollectionsMarshal.AsSpan(Letters);
        for (var i = 1; i < letters.Length; i++)
        {
            ref var letter = ref letters[i - 1];
            if (letter.Face != null && letter.Face == letters[i].Face)
            {
                letter.Advance += letter.Face.Kern(letter.Code, letters[i].Code) * letter.Size;
            }
        }
    }

    /// <summary>True when all fits.</summary>
    private bool Lay(in TextStyle style, float width, float height, bool wholeWords)
    {
        var widest = style.Wrap ? width : float.PositiveInfinity;
        Break(widest, wholeWords);
        var count = lines.Count;
        for (var narrower = 1; narrower <= 3 && EndsInOneSign; narrower++)
        {
            Break(widest - narrower * Letters[lines[^1].First].Advance, wholeWords);
        }

        if (lines.Count > count || EndsInOneSign)
        {
            Break(widest, wholeWords);
        }

        Measure(style);
        return Size.X <= width + 0.5f && Size.Y <= height + 0.5f;
    }

    /// <summary>A last line of one Chinese or Japanese sign looks forgotten.</summary>
    private bool EndsInOneSign => lines.Count > 1 && lines[^1] is var line && line.End > line.First && IsIdeograph(Letters[line.First].Code)
        && (line.End == line.First + 1 || (line.End == line.First + 2 && NoLineStart.Contains((char)Letters[line.First + 1].Code)));

    private void Break(float width, bool wholeWords)
    {
        lines.Clear();
        var first = 0;
        var lastBreak = -1;
        var lastInWord = -1;
        var x = 0f;
        for (var i = 0; i < Letters.Count; i++)
        {
            var letter = Letters[i];
            if (letter.Code == '\n')
            {
                AddLine(first, i);
                first = i + 1;
                (x, lastBreak, lastInWord) = (0, -1, -1);
                continue;
            }

            x += letter.Advance;
            if (x > width && letter.Code != ' ' && i > first)
            {
                var end = lastBreak > first ? lastBreak : lastInWord > first ? lastInWord : i;
                AddLine(first, end);
                first = end;
                while (first < Letters.Count && Letters[first].Code == ' ')
                {
                    first++;
                }

                (x, lastBreak, lastInWord) = (0, -1, -1);
                i = first - 1;
                continue;
            }

            if (CanBreakAfter(i))
            {
                (lastBreak, lastInWord) = (!wholeWords || EndsWord(i) ? i + 1 : lastBreak, i + 1);
            }
        }

        AddLine(first, Letters.Count);
    }

    private void AddLine(int first, int end)
    {
        var width = 0f;
        var size = 0f;
        var last = end;
        while (last > first && Letters[last - 1].Code == ' ')
        {
            last--;
        }

        for (var i = first; i < last; i++)
        {
            width += Letters[i].Advance;
            size = Math.Max(size, Letters[i].Size);
        }

        lines.Add(new Line(first, last, width, size));
    }

    private bool CanBreakAfter(int index)
    {
        var code = Letters[index].Code;
        if (code is ' ' or '/')
        {
            return !IsBeforeUnit(index);
        }

        if (index + 1 >= Letters.Count || NoLineEnd.Contains((char)code))
        {
            return false;
        }

        var next = Letters[index + 1].Code;
        if (code == '-')
        {
            // Before a figure it is a minus.
            return next is < '0' or > '9';
        }

        // "4秒" stays together.
        return (IsIdeograph(code) || (IsIdeograph(next) && code is not (>= '0' and <= '9'))) && !NoLineStart.Contains((char)next);
    }

    /// <summary>"4 s" stays together.</summary>
    private bool IsBeforeUnit(int blank) => blank > 0 && Letters[blank].Code == ' ' && Letters[blank - 1].Code is >= '0' and <= '9'
        && CodeAt(blank + 1) == 's' && !char.IsLetter((char)CodeAt(blank + 2));

    private int CodeAt(int index) => index < Letters.Count ? Letters[index].Code : 0;

    /// <summary>Japanese words end in hiragana; the next begins with another kind of letter. "お" and "ご" belong to the next.</summary>
    private bool EndsWord(int index)
    {
        var code = Letters[index].Code;
        return code is ' ' or '-' or '/' || (code >= 0x3000 && char.IsPunctuation((char)code))
            || (IsHiragana(code) && code is not ('お' or 'ご') && index + 1 < Letters.Count && !IsHiragana(Letters[index + 1].Code));
    }

    private static bool IsHiragana(int code) => code is >= FirstHiragana and <= LastHiragana;

    private static bool IsIdeograph(int code) => code is >= 0x2E80 and < 0xA000 or >= 0xAC00 and < 0xD7B0 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000;

    private float HeightOf(in Line line, in TextStyle style) => (line.Size > 0 ? line.Size : style.Size) * LineHeight * style.LineSpacing;

    private void Measure(in TextStyle style)
    {
        var size = Vector2.Zero;
        foreach (var line in lines)
        {
            size = new Vector2(Math.Max(size.X, line.Width), size.Y + HeightOf(line, style));
        }

        Size = size;
    }

    /// <summary>Drops the lines that do not fit and ends the last ones that are too wide or cut off in an ellipsis.</summary>
    private void Cut(in TextStyle style, float width, float height)
    {
        var kept = 0;
        var used = 0f;
        while (kept < lines.Count && (kept == 0 || used + HeightOf(lines[kept], style) <= height + 0.5f))
        {
            used += HeightOf(lines[kept++], style);
        }

        var dropped = kept < lines.Count;
        lines.RemoveRange(kept, lines.Count - kept);
        for (var i = lines.Count - 1; i >= 0; i--)
        {
            if (lines[i].Width > width + 0.5f || (dropped && i == lines.Count - 1))
            {
                End(i, style, width);
            }
        }
    }

    private void End(int index, in TextStyle style, float width)
    {
        var line = lines[index];
        var last = line.End;
        var dots = LetterReader.Make('…', line.End > line.First ? Letters[line.End - 1] : default, style);
        var taken = line.Width;
        while (last > line.First && taken + dots.Advance > width)
        {
            taken -= Letters[--last].Advance;
        }

        if (last < Letters.Count)
        {
            Letters[last] = dots;
        }
        else
        {
            Letters.Add(dots);
        }

        lines[index] = line with { End = last + 1, Width = taken + dots.Advance, Size = Math.Max(line.Size, dots.Size) };
    }

    /// <summary>Hebrew and Arabic words stand from right to left, and so do several in a row.</summary>
    private static void TurnRound(Span<Letter> line)
    {
        for (var first = 0; first < line.Length; first++)
        {
            var last = first - 1;
            for (var i = first; i < line.Length && (RunsLeft(line[i].Code) || (i > first && !char.IsLetterOrDigit((char)line[i].Code))); i++)
            {
                last = RunsLeft(line[i].Code) ? i : last;
            }

            if (last >= first)
            {
                var turned = line[first..(last + 1)];
                turned.Reverse();
                foreach (ref var letter in turned)
                {
                    letter.Turned = true;
                }

                first = last;
            }
        }
    }

    /// <summary>Their figures do not.</summary>
    private static bool RunsLeft(int code) => code is >= 0x590 and < 0x900 or >= 0xFB1D and < 0xFE00 or >= 0xFE70 and < 0xFEFF && !char.IsDigit((char)code);

    private void Place(in TextStyle style)
    {
        var top = 0f;
        var placed = 0;
        foreach (var line in lines)
        {
            var height = HeightOf(line, style);
            var x = style.Align switch
            {
                TextAlign.Left => 0,
                TextAlign.Center => (Size.X - line.Width) / 2,
                _ => Size.X - line.Width,
            };
            var size = line.Size > 0 ? line.Size : style.Size;
            var baseline = top + height / 2 + (Baseline - LineHeight / 2) * size;
            TurnRound(CollectionsMarshal.AsSpan(Letters)[line.First..line.End]);
            for (var i = line.First; i < line.End; i++)
            {
                var letter = Letters[i];
                letter.X = x;
                letter.Y = baseline;
                x += letter.Advance;
                Letters[placed++] = letter;
            }

            top += height;
        }

        Letters.RemoveRange(placed, Letters.Count - placed);
    }
}
