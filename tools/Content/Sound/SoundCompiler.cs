using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Gravenmoor.Engine;
using YamlDotNet.Core;
using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Gravenmoor.Content.Sounds;

/// <summary>Turns content/sounds into samples and the list of events. What has not changed is left as it is.</summary>
public static class SoundCompiler
{
    /// <summary>Gives the number of events.</summary>
    public static int Run(string source, string output)
    {
        if (!Directory.Exists(source))
        {
            return 0;
        }

        var files = Directory.GetFiles(source, "*.yaml", SearchOption.AllDirectories);
        Array.Sort(files, StringComparer.Ordinal);
        var made = new (string Path, SoundEvent Event)[files.Length];
        Parallel.For(0, files.Length, i =>
        {
            var name = Path.ChangeExtension(Path.GetRelativePath(source, files[i]), null).Replace('\\', '/');
            made[i] = ($"event:/{name}", Compile(files[i], name, output));
        });
        var index = Path.Combine(output, SoundBank.IndexPath);
        Directory.CreateDirectory(Path.GetDirectoryName(index));
        File.WriteAllBytes(index, JsonSerializer.SerializeToUtf8Bytes(made.ToDictionary(entry => entry.Path, entry => entry.Event)));
        return made.Length;
    }

    public static SoundText Parse(string yaml, string file)
    {
        try
        {
            return new DeserializerBuilder().WithNamingConvention(UnderscoredNamingConvention.Instance).Build().Deserialize<SoundText>(yaml);
        }
        catch (YamlException e)
        {
            throw new FormatException($"{file}({e.Start.Line}): {e.InnerException?.Message ?? e.Message}", e);
        }
    }

    private static SoundEvent Compile(string file, string name, string output)
    {
        var text = Parse(File.ReadAllText(file), file);
        var data = new SoundEvent
        {
            Bus = text.Bus == "Music" ? "bus:/Music" : text.Bus.Length == 0 ? "bus:/Sounds" : $"bus:/Sounds/{text.Bus}",
            Volume = text.Volume,
            Pitch = text.Pitch,
            Distance = text.Distance,
            Loop = text.Loop,
            Voices = text.Voices,
            Gap = text.Gap,
            Parameter = text.Parameter,
        };
        try
        {
            for (var take = 0; take < (text.Parts.Count > 0 ? text.Takes : 0); take++)
            {
                var sample = $"Sounds/{name}_{take + 1}.wav";
                data.Samples.Add(sample);
                var number = take;
                Write(file, Path.Combine(output, sample), () => [Synthesizer.Render(text.Parts, number, text.Room)]);
            }

            for (var i = 0; i < text.Layers.Count; i++)
            {
                var layer = text.Layers[i];
                var sample = $"Sounds/{name}_layer{i + 1}.wav";
                data.Layers.Add(new SoundLayer { Sample = sample, Volume = layer.Volume, Levels = layer.Levels });
                Write(file, Path.Combine(output, sample), () =>
                {
                    var (left, right) = Music.Render(layer, text.Tempo, Music.Steps(text.Layers), text.Room);
                    return [Soften(left), Soften(right)];
                });
            }
        }
        catch (FormatException e)
        {
            throw new FormatException($"{file}: {e.Message}", e);
        }

        return data;
    }

    // Layers keep their loudness against each other, so only what would clip is bent.
    private static float[] Soften(float[] samples)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = MathF.Tanh(samples[i]) * 0.95f;
        }

        return samples;
    }

    private static void Write(string source, string target, Func<float[][]> render)
    {
        // A new compiler may sound different.
        var made = File.GetLastWriteTimeUtc(target);
        if (made > File.GetLastWriteTimeUtc(source) && made > File.GetLastWriteTimeUtc(typeof(SoundCompiler).Assembly.Location))
        {
            return;
        }

        Directory.CreateDirectory(Path.GetDirectoryName(target));
        WriteWave(target, render());
    }

    private static void WriteWave(string file, float[][] channels)
    {
        var count = channels[0].Length;
        var size = count * channels.Length * sizeof(short);
        using var writer = new BinaryWriter(File.Create(file), Encoding.ASCII);
        writer.Write("RIFF"u8);
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels.Length);
        writer.Write(Synthesizer.Rate);
        writer.Write(Synthesizer.Rate * channels.Length * sizeof(short));
        writer.Write((short)(channels.Length * sizeof(short)));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(size);
        for (var i = 0; i < count; i++)
        {
            foreach (var channel in channels)
            {
                writer.Write((short)(Math.Clamp(channel[i], -1, 1) * short.MaxValue));
            }
        }
    }
}
