using System;
using System.Collections.Generic;
using System.CommandLine;
using System.CommandLine.Invocation;
using System.CommandLine.Parsing;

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

    /// <param name="fault">What is said of a name that does not.</param>
    public static void MustExist<T>(this List<Action<T>> validators, Predicate<string> exists, string fault) where T : SymbolResult =>
        validators.Add(result =>
        {
            if (result.Tokens is [var name] && !exists(name.Value))
            {
                result.AddError($"{name.Value}: {fault}");
            }
        });
}
