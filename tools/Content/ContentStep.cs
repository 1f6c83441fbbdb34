using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.IO.Enumeration;
using System.Linq;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Gravenmoor.Content;

/// <summary>One part of the compiler: reads some of the content and writes some of the resources.</summary>
public abstract class ContentStep
{
    /// <summary>Folders and files below the content folder that the step reads; it is skipped while they stay as they are.</summary>
    public abstract string[] Inputs { get; }

    public abstract void Run(ContentContext context);
}

/// <summary>Where the content lies, where the resources go, and what was wrong.</summary>
public sealed class ContentContext(string source, string output)
{
    /// <summary>Changes with each project by which the content is written.</summary>
    private static readonly string compiler = string.Join('|', typeof(ContentStep).Assembly.GetReferencedAssemblies()
        .Where(static name => name.Name.StartsWith("Gravenmoor.", StringComparison.Ordinal)).Select(Assembly.Load)
        .Prepend(typeof(ContentStep).Assembly).Select(static project => project.ManifestModule.ModuleVersionId));

    private readonly List<string> problems = [];
    private readonly HashSet<string> written = [];
    private bool isMisled;

    public string Source { get; } = source;

    public string Output { get; } = output;

    public int Errors { get; private set; }

    public IReadOnlyList<string> Problems => problems;

    /// <summary>Files of a folder below the content folder, in a fixed order; none that a build makes, which may go just then.</summary>
    public string[] Files(string folder, string pattern)
    {
        var path = Path.Combine(Source, folder);
        if (!Directory.Exists(path))
        {
            return [];
        }

        var found = new FileSystemEnumerable<string>(path, static (ref entry) => entry.ToFullPath(), new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = 0 })
        {
            ShouldIncludePredicate = (ref entry) => !entry.IsDirectory && FileSystemName.MatchesSimpleExpression(pattern, entry.FileName),
            ShouldRecursePredicate = static (ref entry) => entry.FileName is not ("bin" or "obj"),
        };
        return [.. found.Order(StringComparer.Ordinal)];
    }

    /// <summary>
    /// When the code in a folder of this compiler last changed, for slow steps that keep what they made. The compiler's
    /// own file will not do: it is built anew whenever the game's records change.
    /// </summary>
    public DateTime CodeChanged(string folder)
    {
        var code = new DirectoryInfo(Path.Combine(Source, "../tools/Content", folder));
        return code.Exists ? code.GetFiles().Max(file => file.LastWriteTimeUtc) : DateTime.MinValue;
    }

    /// <summary>Writes a resource, and touches its file only when it changed.</summary>
    public void Write(string resource, byte[] bytes)
    {
        written.Add(resource);
        var file = FileOf(resource);
        if (File.Exists(file) && File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes))
        {
            return;
        }

        // Moved into place whole: a game or a test may be reading the old one.
        Directory.CreateDirectory(Path.GetDirectoryName(file));
        File.WriteAllBytes(file + ".new", bytes);
        File.Move(file + ".new", file, true);
    }

    public bool Has(string resource) => File.Exists(FileOf(resource));

    /// <summary>A resource that an earlier step wrote.</summary>
    public byte[] Read(string resource) => File.ReadAllBytes(FileOf(resource));

    /// <summary>Runs a step unless nothing it reads has changed since it last succeeded. Resources that it no longer writes are removed.</summary>
    public void Run(ContentStep step)
    {
        var record = Path.Combine(Output, $".{step.GetType().Name}");
        var stamp = Stamp(step);
        var last = File.Exists(record) ? File.ReadAllLines(record) : [];
        if (last.FirstOrDefault() == stamp)
        {
            return;
        }

        if (last.Length > 0)
        {
            // Broken off it has written some of them, and runs again even where all is put back to what it was.
            File.WriteAllLines(record, ["", .. last.Skip(1)]);
        }

        var clock = Stopwatch.StartNew();
        var (errors, reported) = (Errors, problems.Count);
        written.Clear();
        try
        {
            step.Run(this);
        }
        catch (Exception) when (Errors > 0)
        {
            // It stumbled over what is told already.
            return;
        }

        Console.WriteLine($"content: {step.GetType().Name} {clock.ElapsedMilliseconds} ms");
        if (Errors > errors)
        {
            return;
        }

        foreach (var gone in last.Skip(1).Where(resource => !written.Contains(resource)))
        {
            File.Delete(FileOf(gone));
        }

        // A step with warnings runs again in the next build, so that they are seen until they are mended.
        File.WriteAllLines(record, [problems.Count > reported ? "" : stamp, .. written]);
    }

    /// <summary>Reported in the form that the build shows with its file and line.</summary>
    public void Error(string file, long line, string message)
    {
        Errors++;
        if (!isMisled)
        {
            Report(file, line, "error", message);
        }
    }

    /// <summary>For whoever no longer knows the line.</summary>
    public void ErrorAt(string path, string pattern, string message)
    {
        var (file, line) = PlaceOf(path, pattern);
        Error(file, line, message);
    }

    /// <summary>Where the pattern first fits, in a file or among those of a table, such as "tables/Flow".</summary>
    public (string File, long Line) PlaceOf(string path, string pattern)
    {
        var whole = Path.Combine(Source, path);
        string[] files = File.Exists(whole) ? [whole] : [whole + ".yaml", .. Files(path, "*.yaml")];
        foreach (var file in files.Where(File.Exists))
        {
            var line = Array.FindIndex(File.ReadAllLines(file), text => Regex.IsMatch(text.Split('#')[0], pattern));
            if (line >= 0)
            {
                return (file, line + 1);
            }
        }

        return (files[0], 1);
    }

    /// <summary>All that others miss from now on may stand in that file, so only more of its kind is told.</summary>
    public void Unreadable(string file, long line, string message)
    {
        Errors++;
        Report(file, line, "error", message);
        isMisled = true;
    }

    public void Warning(string file, long line, string message) => Report(file, line, "warning", message);

    // A record that others build upon is read once for each of them.
    private void Report(string file, long line, string kind, string message)
    {
        var text = $"{file}({Math.Max(line, 1)}): {kind} CONTENT: {message}";
        if (!problems.Contains(text))
        {
            problems.Add(text);
        }
    }

    private string FileOf(string resource) => Path.Combine(Output, resource + ".bytes");

    /// <summary>Changes when a file of the inputs does, or the compiler itself.</summary>
    private string Stamp(ContentStep step)
    {
        var text = new StringBuilder(compiler);
        foreach (var input in step.Inputs)
        {
            var path = Path.Combine(Source, input);
            foreach (var file in File.Exists(path) ? [path] : Files(input, "*"))
            {
                var info = new FileInfo(file);
                text.Append('|').Append(file).Append(info.Length).Append(' ').Append(info.LastWriteTimeUtc.Ticks);
            }
        }

        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }
}
