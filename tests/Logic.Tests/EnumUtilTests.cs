/*
 * Checks how EnumUtil reads a difficulty out of a name and how it swaps one for another.
 */
using GameLogic;
using Xunit;

namespace Logic.Tests;

public class EnumUtilTests
{
    /// <summary>
    /// Case counts, so "Hard" gives none; of two words in "hard_normal", normal wins.
    /// </summary>
    [Theory]
    [InlineData("room_hard_01", GameDifficulty.DifficultyHard)]
    [InlineData("hard_normal", GameDifficulty.DifficultyNormal)]
    [InlineData("Hard", GameDifficulty.DifficultyNone)]
    public void ANodeNameTellsItsDifficulty(string name, GameDifficulty expected) =>
        Assert.Equal(expected, EnumUtil.GetGameDifficulty(name));

    /// <summary>
    /// Without a difficulty word, or with a value such as 9, the name comes back unchanged.
    /// </summary>
    [Theory]
    [InlineData("scene_easy", GameDifficulty.DifficultyHard, "scene_hard")]
    [InlineData("scene", GameDifficulty.DifficultyHard, "scene")]
    [InlineData("scene_easy", (GameDifficulty)9, "scene_easy")]
    public void ASceneNameTakesAnotherDifficulty(string name, GameDifficulty difficulty, string expected) =>
        Assert.Equal(expected, EnumUtil.ReplaceGameDifficulty(name, difficulty));
}
