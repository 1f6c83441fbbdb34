/*
 * Checks that content tags carry a sentence and that one tag can be printed with its fields and
 * their defaults.
 */
using System.IO;
using System.Linq;
using Gravenmoor.Content.Tags;
using Xunit;

namespace Content.Tests;

public class ContentTagsTests
{
    [Fact]
    public void WhatContentCanNameSaysWhatItDoes() => Assert.Empty(ContentTags.All.Where(static entry => entry.Sentence == null).Select(static entry => entry.Tag));

    [Fact]
    public void ATagIsToldWithItsFieldsAndWhatTheyAreWithoutAWord()
    {
        var told = new StringWriter();
        // The tag is found although its case differs. One letter too many finds nothing, and Print
        // returns false.
        Assert.True(ContentTags.Print("onplayerlowhp", told));
        Assert.Contains("!OnPlayerLowHP  While the player", told.ToString());
        Assert.Contains("percent: 0.3", told.ToString());
        Assert.False(ContentTags.Print("onplayerlowhpp", told));
    }
}
