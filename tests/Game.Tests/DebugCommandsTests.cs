using System;
using Xunit;

namespace Brindlex.Tests;

public sealed class DebugCommandsTests
{
    [Theory]
    [InlineData("Extend_SetShowMonsterHP On", true)]
    [InlineData("Extend_SetShowMonsterHP true", true)]
    [InlineData("Extend_SetShowMonsterHP Off", false)]
    [InlineData("Extend_SetShowMonsterHP  On", false)]
    [InlineData("Extend_SetShowMonsterHP 1", false)]
    [InlineData("Extend_SetShowMonsterHP", false)]
    public void AnOperationRunsOnlyWithWhatItTakes(string text, bool shown)
    {
        DeveloperMarks.Show(DeveloperMark.ShowMonsterHP, false);
        DebugCommands.Run(text);
        Assert.Equal(shown, DeveloperMarks.IsShown(DeveloperMark.ShowMonsterHP));
        DeveloperMarks.Show(DeveloperMark.ShowMonsterHP, false);
    }

    [Theory]
    [InlineData("TooManyParameters 2 3", "a", "b", "c")]
    [InlineData("ArgOfTypeRequiredInPosition System.Int32 1", "a")]
    [InlineData("WrongArgType 1 System.String System.Int32", "a", "b")]
    public void WhatIsWrongWithArgumentsIsTold(string problem, params object[] arguments) =>
        Assert.Equal(problem, Assert.Throws<ArgumentException>(() => ParameterConversion.Validate(arguments, [typeof(string), typeof(int)])).Message);
}
