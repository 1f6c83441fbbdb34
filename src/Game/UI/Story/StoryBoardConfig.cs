using System.Collections.Generic;

namespace Brindlex;

/// <summary>How the world broke, told once to every new player.</summary>
public sealed class StoryBoardConfig
{
    /// <summary>The clip of a step that only waits.</summary>
    public const string Blank = "Blank";

    private const float ReadTime = 2.4f;

    public static readonly StoryBoardConfig instance = new();

    public readonly List<Step> storyBoard =
    [
        new() { chp = 1, clip = "Worlds", wordIdx = 1, words = "Story_Worlds", typedt = 2.2f, hasNext = true },
        Read(1),
        new() { chp = 2, clip = "Crack", wordIdx = 1, words = "Story_Crack", typedt = 2.4f, hasNext = true },
        Read(2),
        new() { chp = 3, clip = "Hollow", wordIdx = 1, words = "Story_Hollow", typedt = 2.2f, hasNext = true },
        Read(3),
        new() { chp = 4, clip = "Embers", wordIdx = 1, words = "Story_Embers", typedt = 1.8f, hasNext = true },
        Read(4),
        new() { chp = 4, clip = Blank },
    ];

    /// <summary>One thing that happens on a page.</summary>
    public struct Step
    {
        /// <summary>The page, from 1.</summary>
        public int chp;

        public string clip;

        /// <summary>Goes on by itself; else the story ends here.</summary>
        public bool hasNext;

        /// <summary>The place of the text on the page; none below 1.</summary>
        public int wordIdx;

        /// <summary>Key of the text; "|" breaks the line.</summary>
        public string words;

        /// <summary>The text goes with the step.</summary>
        public bool clear;

        /// <summary>Seconds of writing, or of waiting.</summary>
        public float typedt;
    }

    private static Step Read(int page) => new() { chp = page, clip = Blank, hasNext = true, clear = true, typedt = ReadTime };
}
