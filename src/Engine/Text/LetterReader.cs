/*
 * Read walks the text once and appends letters to the caller's list, while TryTag changes the
 * running State or adds a letter of its own. Opening tags push the state they replace onto a
 * shared stack, and the matching end restores it. Make picks face, glyph and width for a code,
 * falling back to the machine's fonts, and ReadEmoji then joins characters that form one sign. As
 * the stack is static, only one Read may run at a time.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Gravenmoor.Engine;

/// <summary>
/// Turns a text with its tags into letters. Tags: color=NAME or #RRGGBB, b, size=30 or 120%, sprite=PATH, br. What is no
/// known tag stays as it is written.
/// </summary>
internal static class LetterReader
{
    private struct State
    {
        public float Size;
        public FontCut Cut;
        public Color Color;
        public bool Colored;
    }

    /// <summary>Asks for the letter before it as a picture.</summary>
    private const char AsEmoji = '\uFE0F';

    private static readonly Stack<(string Tag, State Before)> open = new();

    public static void Read(string text, in TextStyle style, float scale, List<Letter> into)
    {
        // Tags left open by the previous text must not be closable in this one.
        open.Clear();
        var state = new State { Size = style.Size * scale, Cut = style.Cut, Color = Color.White };
        for (var i = 0; i < text.Length; i++)
        {
            var character = text[i];
            // When TryTag refuses, nothing has changed and the bracket is read below as an
            // ordinary letter.
            if (character == '<' && style.Rich && text.IndexOf('>', i) is var end and > 0 && TryTag(text.AsSpan(i + 1, end - i - 1), style.Size * scale, ref state, into))
            {
                i = end;
                continue;
            }

            if (character == '\r')
            {
                continue;
            }

            var first = i;
            var code = (int)character;
            if (char.IsHighSurrogate(character) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
            {
                code = char.ConvertToUtf32(character, text[++i]);
            }

            // Codes beyond 16 bits skip the capitals, as the cast to char would cut them short.
            var letter = Make(style.Caps && code < 0x10000 ? char.ToUpperInvariant((char)code) : code, state);
            if (letter.Face?.IsEmoji == true || (i + 1 < text.Length && text[i + 1] == AsEmoji))
            {
                // Starts again from first, since i may already stand on the second half of a
                // surrogate pair. A heart at 5 with its selector at 6 returns 6, so End becomes 7.
                i = ReadEmoji(text, first, ref letter);
            }

            letter.End = i + 1;
            into.Add(letter);
        }
    }

    /// <summary>A further letter that looks like the one before it.</summary>
    public static Letter Make(int code, in Letter like, in TextStyle style) =>
        Make(code, new State { Size = like.Size > 0 ? like.Size : style.Size, Cut = style.Cut, Color = like.Size > 0 ? like.Color : Color.White, Colored = like.Colored });

    private static Letter Make(int code, in State state)
    {
        // A line break leaves here without face or width, which is how LetterPictures knows to
        // skip it.
        var letter = new Letter { Code = code, Size = state.Size, Color = state.Color, Colored = state.Colored };
        if (code == '\n')
        {
            return letter;
        }

        var face = FontFace.Get(state.Cut);
        var (glyph, advance) = face.Find(code == '\t' ? ' ' : code);
        // If no other font has the character either, glyph 0 of the cut's own face stays, and
        // FontFace draws its box for it. Blanks and control characters never cause a search.
        if (glyph == 0 && code > ' ' && SystemFonts.Find(code, Texts.Language) is { } other)
        {
            // The comparison relies on the order of FontCut: Bold, ExtraBold and Condensed all
            // take the heavy form.
            face = state.Cut >= FontCut.Bold ? other.Heavy : other;
            (glyph, advance) = face.Find(code);
        }

        letter.Face = face;
        letter.Glyph = glyph;
        letter.Advance = advance * state.Size;
        return letter;
    }

    /// <summary>Returns where the emoji ends; where it is none, the letter stays as it is.</summary>
    private static int ReadEmoji(string text, int first, ref Letter letter)
    {
        var sign = text.AsSpan(first, StringInfo.GetNextTextElementLength(text, first));
        var (glyph, advance) = FontFace.Emoji.Find(sign);
        if (glyph != 0)
        {
            (letter.Face, letter.Glyph, letter.Advance) = (FontFace.Emoji, glyph, advance * letter.Size);
        }

        // The whole sign is consumed even if the emoji font lacks it. The result is its last
        // index, as the loop in Read steps on by itself.
        return first + sign.Length - 1;
    }

    private static bool TryTag(ReadOnlySpan<char> tag, float usual, ref State state, List<Letter> into)
    {
        if (tag.StartsWith("/"))
        {
            return TryClose(tag[1..], ref state);
        }

        var equals = tag.IndexOf('=');
        var name = equals < 0 ? tag : tag[..equals];
        var value = equals < 0 ? "" : tag[(equals + 1)..].Trim("\"'").ToString();
        var before = state;
        switch (name)
        {
            case "br":
                // Breaks and sprites return before the push below, because they have no end tag
                // that could pop it.
                into.Add(Make('\n', state));
                return true;
            case "sprite" when value.Length > 0:
                into.Add(MakeSprite(value, state));
                return true;
            case "b":
                // Each nesting goes one step heavier: Regular and SemiBold become Bold, Bold
                // becomes ExtraBold, and Condensed stays so that numbers keep their narrow shape.
                state.Cut = state.Cut < FontCut.Bold ? FontCut.Bold : state.Cut == FontCut.Condensed ? FontCut.Condensed : FontCut.ExtraBold;
                break;
            case "color" when Palette.TryRead(value, out var color):
                (state.Color, state.Colored) = (color, true);
                break;
            case "size" when TrySize(value, usual, out var size):
                state.Size = size;
                break;
            default:
                return false;
        }

        open.Push((name.ToString(), before));
        return true;
    }

    private static bool TryClose(ReadOnlySpan<char> name, ref State state)
    {
        // Only the innermost open tag can be closed. If color was opened inside b, an end of b
        // that comes first is dropped and both stay in force.
        if (open.TryPeek(out var last) && name.SequenceEqual(last.Tag))
        {
            state = open.Pop().Before;
            return true;
        }

        // A stray end of a known tag is dropped rather than shown.
        return name is "color" or "b" or "size";
    }

    private static bool TrySize(string value, float usual, out float size)
    {
        var percent = value.EndsWith('%');
        var known = float.TryParse(percent ? value[..^1] : value, NumberStyles.Float, CultureInfo.InvariantCulture, out size) && size > 0;
        // Percentages refer to the text's base size, not the enclosing tag's, so they don't
        // multiply when nested: 120% of 20 is 24 at any depth.
        size = percent ? usual * size / 100 : size;
        return known;
    }

    private static Letter MakeSprite(string name, in State state)
    {
        var sprite = Sprites.Get(name);
        // The width follows the picture's shape: 64 by 32 at size 20 advances 48, in a box 24
        // high. LetterPictures uses the same factor 1.2 for the height, so the two must change
        // together.
        var aspect = sprite.Size.Y > 0 ? sprite.Size.X / sprite.Size.Y : 1;
        return new Letter { Code = 0xFFFC, Size = state.Size, Advance = state.Size * 1.2f * aspect, Color = Color.White, Colored = true, Sprite = sprite };
    }
}
