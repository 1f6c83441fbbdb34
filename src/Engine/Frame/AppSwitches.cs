/*
 * Declares the command line switches and turns a parsed line into AppOptions. AddTo hands the
 * options to a command; once that command has parsed its arguments, Read looks up the values by
 * the same option objects, so both calls need the same instance. The custom parsers check numbers,
 * files and folders while the line is parsed and report what is wrong as parse errors instead of
 * throwing.
 */
using System.Collections.Generic;
using System.CommandLine;
using System.CommandLine.Parsing;
using System.Globalization;
using System.IO;

namespace Gravenmoor.Engine;

/// <summary>The switches of every program that opens a window.</summary>
public sealed class AppSwitches
{
    /// <summary>
    /// With this arity ReadShots gets the tokens of repeated switches together and returns them as
    /// one list.
    /// </summary>
    private readonly Option<List<(string File, int Frame)>> shot = new("--shot")
    {
        Description = "Writes a picture of that frame; may be given several times",
        HelpName = "FILE@FRAME",
        Arity = ArgumentArity.OneOrMore,
        CustomParser = ReadShots,
    };

    private readonly Option<(int Width, int Height)?> size = new("--size") { Description = "The window's size", HelpName = "WIDTHxHEIGHT", CustomParser = ReadSize };
    private readonly Option<int> quitAt = new("--quit-at") { Description = "Ends the program after that frame", HelpName = "FRAME" };
    private readonly Option<string> input = new("--input") { Description = "Plays the taps, keys and commands of a file; - for those that are typed", HelpName = "FILE", CustomParser = ReadInput };
    private readonly Option<string> record = new("--record") { Description = "Writes all that is heard into a sound file", HelpName = "FILE", CustomParser = ReadRecord };
    private readonly Option<bool> mute = new("--mute") { Description = "Without sound" };

    public void AddTo(Command command)
    {
        foreach (var option in new Option[] { size, mute, input, shot, quitAt, record })
        {
            command.Options.Add(option);
        }
    }

    public AppOptions Read(ParseResult line)
    {
        var options = new AppOptions
        {
            Shots = line.GetValue(shot) ?? [],
            QuitAt = line.GetValue(quitAt),
            InputFile = line.GetValue(input),
            RecordFile = line.GetValue(record),
            Mute = line.GetValue(mute),
        };
        // A size that was not given is null and does not match, so the defaults of AppOptions stay
        // and HasSize remains false.
        if (line.GetValue(size) is var (width, height))
        {
            (options.Width, options.Height, options.HasSize) = (width, height, true);
        }

        // Pictures and scripted input count frames, which must then mean the same on a slow machine.
        options.FixedDelta = options.Shots.Count > 0 || options.InputFile != null || options.RecordFile != null ? 1 / 60f : 0;
        // Pictures or a recording turn this on only together with a last frame, as in --shot
        // a.png@90 --quit-at 100. Typed input, given as -, is enough by itself.
        options.DrawsShotsOnly = ((options.Shots.Count > 0 || options.RecordFile != null) && options.QuitAt > 0) || options.InputFile == "-";
        return options;
    }

    private static List<(string File, int Frame)> ReadShots(ArgumentResult result)
    {
        var shots = new List<(string File, int Frame)>();
        foreach (var token in result.Tokens)
        {
            if (token.Value.LastIndexOf('@') is > 0 and var at && Number(token.Value[(at + 1)..], out var frame))
            {
                shots.Add((token.Value[..at], frame));
                MustBeWritable(result, "--shot", token.Value[..at]);
            }
            else
            {
                result.AddError($"--shot {token.Value}: a file, @ and the number of a frame are needed");
            }
        }

        return shots;
    }

    private static string ReadInput(ArgumentResult result)
    {
        var file = result.Tokens[0].Value;
        if (file != "-" && !File.Exists(file))
        {
            result.AddError($"--input {file}: there is no such file");
        }

        return file;
    }

    private static string ReadRecord(ArgumentResult result)
    {
        var file = result.Tokens[0].Value;
        MustBeWritable(result, "--record", file);
        return file;
    }

    private static void MustBeWritable(ArgumentResult result, string option, string file)
    {
        // A bare name such as a.png has no folder part until GetFullPath puts the current folder
        // before it. The file itself is neither opened nor created here.
        if (!Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(file))))
        {
            result.AddError($"{option} {file}: there is no such folder to write into");
        }
    }

    private static (int Width, int Height)? ReadSize(ArgumentResult result)
    {
        // 1280x720 splits into exactly two parts; 1280x720x2 or a capital X does not match and
        // ends in the error below.
        if (result.Tokens[0].Value.Split('x') is [var width, var height] && Number(width, out var w) && Number(height, out var h))
        {
            return (w, h);
        }

        result.AddError($"--size {result.Tokens[0].Value}: two numbers with an x between are needed");
        return null;
    }

    /// <summary>
    /// Signs, spaces and separators are refused, and so are 0 and numbers too large for an int.
    /// </summary>
    private static bool Number(string text, out int value) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out value) && value > 0;
}
