using System.IO;
using Gravenmoor.Content.Art;

namespace Gravenmoor.Content.Steps;

/// <summary>Drawings to texture pages.</summary>
public sealed class ArtStep : ContentStep
{
    public override string[] Inputs => ["art"];

    public override void Run(ContentContext context) => AtlasCompiler.Run(Path.Combine(context.Source, "art"), context.Output);
}
