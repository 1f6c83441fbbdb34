/*
 * Turns each YAML list of emitters into JSON, once its values have been checked. A FormatException
 * from the reading or the checks skips the write for that file, is reported there, and the loop
 * goes on with the next.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.RegularExpressions;
using Gravenmoor.Engine;
using YamlDotNet.Core;

namespace Gravenmoor.Content.Steps;

/// <summary>Written particle effects: content/effects/NAME.yaml becomes "Effects/NAME".</summary>
public sealed partial class EffectStep : ContentStep
{
    public override string[] Inputs => ["effects"];

    public override void Run(ContentContext context)
    {
        foreach (var file in context.Files("effects", "*.yaml"))
        {
            try
            {
                // An empty file reads as null and becomes an empty list, not an error.
                var emitters = YamlText.Read<List<ParticleEmitterText>>(File.ReadAllText(file)) ?? [];

                // Finds what cannot be read now and not in the middle of a fight.
                emitters.ForEach(ParticleData.Check);
                // "#FF0000 > #00FF0080" is split at ">" and each half must match by itself; spaces
                // around it are allowed, an empty piece is not.
                if (emitters.SelectMany(static emitter => emitter.Color.Split('>')).FirstOrDefault(static color => !HexColor().IsMatch(color)) is { } wrong)
                {
                    throw new FormatException($"{wrong.Trim()} is no colour: #RRGGBB or #RRGGBBAA");
                }

                var name = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(context.Source, "effects"), file), null).Replace('\\', '/');
                context.Write($"Effects/{name}", JsonSerializer.SerializeToUtf8Bytes(emitters));
            }
            catch (FormatException e)
            {
                context.Error(file, e.InnerException is YamlException yaml ? yaml.Start.Line : 1, e.Message);
            }
        }
    }

    [GeneratedRegex("^ *#([0-9A-Fa-f]{2}){3,4} *$")]
    private static partial Regex HexColor();
}
