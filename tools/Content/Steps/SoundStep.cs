using Gravenmoor.Content.Sounds;

namespace Gravenmoor.Content.Steps;

/// <summary>Written sounds and music to samples.</summary>
public sealed class SoundStep : ContentStep
{
    public override string[] Inputs => ["sounds"];

    public override void Run(ContentContext context) => SoundCompiler.Run(context);
}
