using System.CommandLine;
using System.CommandLine.Invocation;

namespace Gravenmoor;

/// <summary>How every program of this project answers its command line: help when asked, one line about a mistake, or its work.</summary>
internal static class CommandLineAnswer
{
    /// <returns>The exit code.</returns>
    public static int Answer(this ParseResult line)
    {
        if (line.Action is ParseErrorAction error)
        {
            error.ShowHelp = false;
        }

        return line.Invoke(new InvocationConfiguration { EnableDefaultExceptionHandler = false });
    }
}
