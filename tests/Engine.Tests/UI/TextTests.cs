/*
 * Checks how a label breaks, orders, measures and shortens text. The constructor builds a wrapping
 * label of 100 x 100 with font size 20, anew for each case since xUnit makes an instance per case.
 * Tests change its text, size or style and read ShownText, the lines as drawn without their tags,
 * or Measure, with 1000 as a limit wide enough to keep short texts on one line.
 */
using System;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public class TextTests
{
    private readonly Label label;

    public TextTests()
    {
        var ui = new UIFixture();
        label = ui.Build("<text size='100,100' font='20' wrap='true'/>").GetComponent<Label>();
    }

    /// <summary>
    /// "s." is not left alone on the last line, so the 1 goes down with it, while "so." may stand
    /// by itself. Known tags vanish, even an unmatched closing one, but &lt;x&gt; stays as text.
    /// Hebrew and Arabic letters come back reversed, in drawn order, while digits keep theirs.
    /// </summary>
    [Theory]
    [InlineData("one two three four", "one two\nthree four")]
    [InlineData("one\ntwo", "one\ntwo")]
    [InlineData("unbreakable", "unbreaka\nble")]
    [InlineData("wwww 1 s.", "wwww\n1 s.")]
    [InlineData("wwww 1 so.", "wwww 1\nso.")]
    [InlineData("a<color=#FF0000>b</color><b>c</b><br>d</b>", "abc\nd")]
    [InlineData("1<2 <x> a>b", "1<2 <x>\na>b")]
    [InlineData("a שלום רב!", "a בר םולש!")]
    [InlineData("علي٤٢", "يلع٤٢")]
    public void LinesBreakWhereTheyMay(string text, string shown)
    {
        label.Text = text;
        Assert.Equal(shown, label.ShownText);
    }

    /// <summary>
    /// A full stop may not begin a line, so 五 goes down with it. A number stays with its minus,
    /// percent sign or unit, and the no-break space ties the bullet to the text.
    /// </summary>
    [Theory]
    [InlineData("一二三四五六七", "一二三四五\n六七")]
    [InlineData("一二三四五。七", "一二三四\n五。七")]
    [InlineData("一二三四五六。", "一二三四\n五六。")]
    [InlineData("熱い炉くずが飛ぶ", "熱い\n炉くずが\n飛ぶ")]
    [InlineData("一二三四-5%", "一二三四\n-5%")]
    [InlineData("一二三四5秒后六", "一二三四\n5秒后六")]
    [InlineData("ちいさなうつわ", "ちいさなう\nつわ")]
    [InlineData("•\u00A0ちいさなうつわ", "•\u00A0ちいさな\nうつわ")]
    public void SignsBreakBetweenWordsAndLeaveNoneAlone(string text, string shown)
    {
        // The machine's own font draws them, if it has one.
        label.Text = "一";
        // Slightly more than five signs wide: five fit and a sixth does not, whatever font is
        // used.
        label.GetComponent<UIRect>().Size = new Vector2(label.Measure(1000).X * 5.1f, 100);
        LinesBreakWhereTheyMay(text, shown);
    }

    [Fact]
    public void LettersShrinkALittleBeforeAJapaneseWordBreaks()
    {
        label.Text = "一";
        var sign = label.Measure(1000);
        label.Style = label.Style with { Overflow = TextOverflow.Shrink };
        label.GetComponent<UIRect>().Size = new Vector2(sign.X * 5.1f, sign.Y * 2.1f);
        // At full size only one word of three signs fits a line, which makes three lines where two
        // have room. Shrinking to about 5.1 / 6 = 85% puts two words on the first line.
        LinesBreakWhereTheyMay("炉くず炉くず炉くず", "炉くず炉くず\n炉くず");
        LinesBreakWhereTheyMay("一二三四五六七", "一二三四五\n六七");
    }

    [Fact]
    public void SizeTagsCountFromTheLabelsSize()
    {
        // The label's size is 20, so 200% and a plain 40 both have to double the height.
        label.Text = "a";
        var plain = label.Measure(1000);
        label.Text = "<size=200%>a</size>";
        Assert.Equal(plain.Y * 2, label.Measure(1000).Y, 1);
        label.Text = "<size=40>a</size>";
        Assert.Equal(plain.Y * 2, label.Measure(1000).Y, 1);
    }

    [Fact]
    public void SlantedLettersStandNearer()
    {
        float Width(string text)
        {
            label.Text = text;
            return label.Measure(1000).X;
        }

        // A and V move together by at least half a pixel, while upright letters simply add up.
        Assert.InRange(Width("AV"), 0, Width("A") + Width("V") - 0.5f);
        Assert.InRange(Width("HHHH"), Width("HHH") + Width("H") - 1, Width("HHH") + Width("H") + 1);
    }

    [Theory]
    [InlineData("👍🏽")]
    [InlineData("🇩🇪")]
    [InlineData("1️⃣")]
    [InlineData("❤️")]
    [InlineData("👨‍👩‍👧")]
    public void AnEmojiOfSeveralCharactersIsOnePicture(string emoji)
    {
        label.Text = "🐸🐸";
        var two = label.Measure(1000).X;
        // Written twice, so that neighbours must also be told apart: four flag letters have to
        // become two pictures.
        label.Text = emoji + emoji;
        Assert.Equal(two, label.Measure(1000).X);
    }

    /// <summary>Hebrew is written on at its left end, and what follows it at its right one. The places are counted from the left.</summary>
    [Theory]
    [InlineData("ab", "0 1 2")]
    [InlineData("a🇩🇪", "0 1 1 1 1 2")]
    [InlineData("אא אא", "5 4 3 2 1 0")]
    [InlineData("aאאb", "0 1 2 1 3")]
    public void TheCaretStandsWhereTheNextLetterComes(string text, string places)
    {
        var carets = Enumerable.Range(0, text.Length + 1).Select(at => MathF.Round(label.MeasureCaret(text, at))).ToArray();
        // Ranks the distinct places from left to right, so the expected values do not depend on
        // letter widths. The flag takes four chars, and the positions inside it stay at its start:
        // 0 1 1 1 1 2.
        var fromLeft = carets.Distinct().Order().ToList();
        Assert.Equal(places, string.Join(' ', carets.Select(caret => fromLeft.IndexOf(caret))));
    }

    [Fact]
    public void WhatDoesNotFitEndsInDotsOrShrinks()
    {
        label.GetComponent<UIRect>().Size = new Vector2(100, 30);
        label.Text = "one two three four";
        label.Style = label.Style with { Overflow = TextOverflow.Ellipsis };
        // At a height of 30 only the first of the two lines fits, and the dots stand for the rest.
        Assert.Equal("one two…", label.ShownText);
        label.Text = "one";
        Assert.Equal("one", label.ShownText);

        label.Text = "one two three";
        label.Style = label.Style with { Overflow = TextOverflow.Shrink };
        Assert.Equal("one two three", label.ShownText);
    }
}
