using System;
using System.Globalization;
using System.IO;

namespace Common;

/// <summary>Reads the compiled game resources by path, such as "TableData/Item".</summary>
public interface IResourceSource
{
    bool Exists(string path);

    /// <summary>The whole resource, or null when there is none of that path.</summary>
    byte[]? ReadBytes(string path);

    /// <summary>The file that holds a resource, for what is read bit by bit; null when it lies in none of its own.</summary>
    string? FileOf(string path) => null;
}

/// <summary>The process-wide way to the game's resources; a host sets <see cref="Source"/> before anything loads.</summary>
public static class Resources
{
    public static IResourceSource Source { get; set; } = new FolderResources(DefaultFolder());

    /// <summary>The folder "content" beside the program; within a checkout the one that the build compiles, out/content.</summary>
    private static string DefaultFolder()
    {
        var beside = Path.Combine(AppContext.BaseDirectory, "content");
        for (var folder = Directory.Exists(beside) ? null : new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var compiled = Path.Combine(folder.FullName, "out", "content");
            if (Directory.Exists(compiled))
            {
                return compiled;
            }
        }

        return beside;
    }

    public static bool Exists(string path) => Source.Exists(path);

    public static byte[]? ReadBytes(string path) => Source.ReadBytes(path);

    public static string? FileOf(string path) => Source.FileOf(path);
}

/// <summary>Resources in a folder; a resource path is the file's path below it, with the extension left out or not.</summary>
public sealed class FolderResources : IResourceSource
{
    private readonly string root;

    public FolderResources(string root) => this.root = root;

    public string Root => root;

    /// <summary>Whether as many files are there as were published: not all may have been unpacked. Where the game is built, nobody counts them.</summary>
    public bool IsComplete
    {
        get
        {
            if (FileOf(".files") is not { } published)
            {
                return true;
            }

            var here = Directory.GetFiles(root, "*", SearchOption.AllDirectories).Length;
            return int.TryParse(File.ReadAllText(published), CultureInfo.InvariantCulture, out var count) && here > count;
        }
    }

    public bool Exists(string path) => FileOf(path) != null;

    public byte[]? ReadBytes(string path)
    {
        var file = FileOf(path);
        return file == null ? null : File.ReadAllBytes(file);
    }

    public string? FileOf(string path)
    {
        var full = Path.Combine(root, path);
        if (File.Exists(full))
        {
            return full;
        }

        full += ".bytes";
        return File.Exists(full) ? full : null;
    }
}
