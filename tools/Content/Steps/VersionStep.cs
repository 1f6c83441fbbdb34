using System;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using GameLogic;

namespace Gravenmoor.Content.Steps;

/// <summary>
/// Tells by a hash whether two games fight the same battles. It is made of what is written and not of what was built, so that
/// it is the same on every system, whoever has built the game, and from a clone as from an archive.
/// </summary>
public sealed class VersionStep : ContentStep
{
    /// <summary>What can lead a battle elsewhere. Who changes a picture, a text or a page can still play with his friends.</summary>
    public override string[] Inputs =>
    [
        "databases", "game_config.yaml", "rooms", "scene_trees", "skeletons", "surround_data.yaml", "tables", "templates", "../tools/Content",
        "../src/Foundation", "../src/Game/Session", "../src/Logic", "../src/Online", "../src/Protocol", "../src/Tables", "../src/Tables.Generator", "../src/World",
    ];

    public override void Run(ContentContext context)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        var files = Inputs.SelectMany(input => File.Exists(Path.Combine(context.Source, input)) ? [Path.Combine(context.Source, input)] : context.Files(input, "*"))
            .Select(file => (Name: Path.GetRelativePath(context.Source, file).Replace('\\', '/'), Path: file))
            .Where(static file => Path.GetExtension(file.Name) is ".cs" or ".txt" or ".yaml")
            .OrderBy(static file => file.Name, StringComparer.Ordinal);
        foreach (var (name, path) in files)
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"{name}\n{File.ReadAllText(path).ReplaceLineEndings("\n")}\n"));
        }

        context.Write(LogicMain.VersionPath, Encoding.UTF8.GetBytes(Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 20))));
    }
}
