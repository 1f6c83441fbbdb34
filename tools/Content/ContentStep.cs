using System;
using System.Collections.Generic;
using System.IO;
using System.Security.Cryptography;
using System.Text;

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
    private readonly List<string> problems = [];

    public string Source { get; } = source;

    public string Output { get; } = output;

    public int Errors { get; private set; }

    public IReadOnlyList<string> Problems => problems;

    /// <summary>Files of a folder below the content folder, in a fixed order.</summary>
    public string[] Files(string folder, string pattern)
    {
        var path = Path.Combine(Source, folder);
        if (!Directory.Exists(path))
        {
            return [];
        }

        var files = Directory.GetFiles(path, pattern, SearchOption.AllDirectories);
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }

    /// <summary>Writes a resource, and touches its file only when it changed.</summary>
    public void Write(string resource, byte[] bytes)
    {
        var file = Path.Combine(Output, resource + ".bytes");
        Directory.CreateDirectory(Path.GetDirectoryName(file));
        if (!File.Exists(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes))
        {
            File.WriteAllBytes(file, bytes);
        }
    }

    /// <summary>Reported in the form that the build shows with its file and line.</summary>
    public void Error(string file, long line, string message)
    {
        Errors++;
        problems.Add($"{file}({Math.Max(line, 1)}): error CONTENT: {message}");
    }

    public void Warning(string file, long line, string message) => problems.Add($"{file}({Math.Max(line, 1)}): warning CONTENT: {message}");

    /// <summary>Changes when a file of the inputs does, or the compiler itself.</summary>
    public string Stamp(ContentStep step)
    {
        var text = new StringBuilder(typeof(ContentStep).Module.ModuleVersionId + "|" + typeof(GameLogic.Scene).Module.ModuleVersionId + "|" + typeof(Brindlex.Table.Item).Module.ModuleVersionId);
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
