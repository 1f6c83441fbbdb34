using System;
using System.Collections.Generic;
using System.CommandLine;
using System.CommandLine.Invocation;
using System.CommandLine.Parsing;
using System.IO;
using System.Linq;
using System.Net.Sockets;

namespace Gravenmoor;

/// <summary>A switch asks for something that turns out not to be there; the message says what.</summary>
internal sealed class CommandLineMistake(string message) : Exception(message);

/// <summary>How every program of this project answers its command line: help when asked, one line about a mistake, or its work.</summary>
internal static class CommandLineAnswer
{
    private const int mistake = 1;

    /// <returns>The exit code.</returns>
    public static int Answer(this ParseResult line)
    {
        if (line.Action is ParseErrorAction error)
        {
            // Only help names what is missing.
            var asked = line.CommandResult.Command;
            error.ShowHelp = (asked.Action == null && asked.Subcommands.Count > 0) || line.CommandResult.Tokens.Count < asked.Arguments.Sum(static argument => argument.Arity.MinimumNumberOfValues);
        }

        try
        {
            return line.Invoke(new InvocationConfiguration { EnableDefaultExceptionHandler = false });
        }
        catch (CommandLineMistake e)
        {
            return Refuse(e);
        }
    }

    /// <summary>Opens a file, folder or port that the command line names. Whatever goes wrong anywhere else is a fault of the program.</summary>
    public static T Open<T>(Func<T> open)
    {
        try
        {
            return open();
        }
        catch (Exception e) when (IsMistake(e))
        {
            throw new CommandLineMistake(e.Message);
        }
    }

    public static void Open(Action open) => Open(() =>
    {
        open();
        return true;
    });

    /// <summary>Whoever started the program can mend it by giving something else: a file that is there, a port that is free.</summary>
    public static bool IsMistake(Exception e) => e is IOException or UnauthorizedAccessException or SocketException or CommandLineMistake;

    /// <returns>The exit code.</returns>
    public static int Refuse(Exception e)
    {
        Console.Error.WriteLine(e.Message);
        return mistake;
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

    /// <summary>The program will write this file, into a folder that is there.</summary>
    public static void MustBeWritable(this Option<string> option) =>
        option.Validators.MustExist(static file => Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(file))), "there is no such folder to write into");

    public static void MustBeWithin(this Option<int> option, int least, int most) =>
        option.Validators.Add(result =>
        {
            if (result.Tokens is [var text] && int.TryParse(text.Value, out var number) && (number < least || number > most))
            {
                result.AddError($"{option.Name} {number}: a number from {least} {(most == int.MaxValue ? "on" : $"to {most}")} is needed");
            }
        });

    /// <summary>The switch says more about one of the others, and nothing without them.</summary>
    public static void Needs(this Option option, params Option[] others) =>
        option.Validators.Add(result =>
        {
            if (!result.Implicit && !Array.Exists(others, other => result.GetResult(other) is { Implicit: false }))
            {
                result.AddError($"{option.Name} needs {string.Join(" or ", others.Select(static other => other.Name))}");
            }
        });
}
