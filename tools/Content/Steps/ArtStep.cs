/*
 * Compiles the art folder into the context's output and reports a failed load that a YAML error
 * caused, with its file and line; other exceptions pass through.
 */
using System.IO;
using Gravenmoor.Content.Art;
using YamlDotNet.Core;

namespace Gravenmoor.Content.Steps;

/// <summary>Drawings to texture pages.</summary>
public sealed class ArtStep : ContentStep
{
    public override string[] Inputs => ["art"];

    public override void Run(ContentContext context)
    {
        try
        {
            AtlasCompiler.Run(Path.Combine(context.Source, "art"), context.Output);
        }
        catch (FileLoadException e) when (e.InnerException is YamlException at)
        {
            context.Unreadable(e.FileName, at.Start.Line, e.Message);
        }
    }
}
