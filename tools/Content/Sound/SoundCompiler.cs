using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Threading.Tasks;
using Gravenmoor.Engine;
using YamlDotNet.Core;

namespace Gravenmoor.Content.Sounds;

/// <summary>Turns content/sounds into samples and the list of events. What has not changed is left as it is.</summary>
public static class SoundCompiler
{
    public static void Run(ContentContext context)
    {
        var files = context.Files("sounds", "*.yaml");
        var made = new SoundEvent[files.Length];
        var codeChanged = context.CodeChanged("Sound");
        var problems = new FormatException[files.Length];

        // One after the other: pieces of music stand side by side, and would be left to one thread.
        Parallel.ForEach(Partitioner.Create(Enumerable.Range(0, files.Length), EnumerablePartitionerOptions.NoBuffering), i =>
        {
            try
            {
                made[i] = Compile(files[i], NameOf(context, files[i]), context.Output, codeChanged);
            }
            catch (FormatException e)
            {
                problems[i] = e;
            }
        });

        var events = new Dictionary<string, SoundEvent>();
        for (var i = 0; i < files.Length; i++)
        {
            if (problems[i] != null)
            {
                context.Error(files[i], problems[i].InnerException is YamlException yaml ? yaml.Start.Line : 1, problems[i].Message);
            }
            else
            {
                events.Add($"event:/{NameOf(context, files[i])}", made[i]);
            }
        }

        context.Write(SoundBank.IndexPath, JsonSerializer.SerializeToUtf8Bytes(events));

        // What is no longer played would be downloaded all the same.
        var played = events.Values.SelectMany(data => data.Samples.Concat(data.Layers.Select(layer => layer.Sample))).ToHashSet();
        foreach (var file in Directory.GetFiles(Path.Combine(context.Output, "Sounds"), "*_*", SearchOption.AllDirectories))
        {
            if (context.Errors == 0 && !played.Contains(Path.GetRelativePath(context.Output, file).Replace('\\', '/')))
            {
                File.Delete(file);
            }
        }
    }

    private static string NameOf(ContentContext context, string file) =>
        Path.ChangeExtension(Path.GetRelativePath(Path.Combine(context.Source, "sounds"), file), null).Replace('\\', '/');

    private static SoundEvent Compile(string file, string name, string output, DateTime codeChanged)
    {
        var text = YamlText.Read<SoundText>(File.ReadAllText(file));
        if (!SoundText.Buses.Contains(text.Bus))
        {
            throw new FormatException($"there is no bus \"{text.Bus}\"; there are {string.Join(", ", SoundText.Buses.Skip(1))}");
        }

        var data = new SoundEvent
        {
            Bus = text.Bus == "Music" ? "bus:/Music" : text.Bus.Length == 0 ? "bus:/Sounds" : $"bus:/Sounds/{text.Bus}",
            Volume = text.Volume,
            Pitch = text.Pitch,
            Distance = text.Distance,
            Loop = text.Loop,
            Matters = text.Matters,
            Voices = text.Voices,
            Gap = text.Gap,
            Parameter = text.Parameter,
        };

        // What lasts and is heard everywhere, music and the background of a place, is long: packed it has a fifth of the size.
        var kind = text.Loop && text.Distance == 0 ? "qoa" : "wav";
        for (var take = 0; take < (text.Parts.Count > 0 ? text.Takes : 0); take++)
        {
            var sample = $"Sounds/{name}_{take + 1}.{kind}";
            data.Samples.Add(sample);
            var number = take;
            Write(file, codeChanged, Path.Combine(output, sample), () => [text.Loop ? Synthesizer.RenderLoop(text.Parts, number, text.Room) : Synthesizer.Render(text.Parts, number, text.Room)]);
        }

        for (var i = 0; i < text.Layers.Count; i++)
        {
            var layer = text.Layers[i];
            var sample = $"Sounds/{name}_layer{i + 1}.{kind}";
            data.Layers.Add(new SoundLayer { Sample = sample, Volume = layer.Volume, Levels = layer.Levels });
            Write(file, codeChanged, Path.Combine(output, sample), () =>
            {
                var (left, right) = Music.Render(layer, text.Tempo, new Music.Form(text.Layers, text.Order), text.Room);

                // Drums and bass stand in the middle, where one channel does for both ears.
                return layer.Tracks.TrueForAll(track => track.Side == 0) ? [Soften(left)] : [Soften(left), Soften(right)];
            });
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

    private static void Write(string source, DateTime codeChanged, string target, Func<float[][]> render)
    {
        // A new compiler may sound different.
        var made = File.GetLastWriteTimeUtc(target);
        if (made > File.GetLastWriteTimeUtc(source) && made > codeChanged)
        {
            return;
        }

        // Moved into place whole: half a file of a build that was broken off would be taken for the sound by the next one.
        Directory.CreateDirectory(Path.GetDirectoryName(target));
        using (var file = new BinaryWriter(File.Create(target + ".new")))
        {
            var channels = render();
            var samples = new short[channels[0].Length * channels.Length];
            for (var i = 0; i < samples.Length; i++)
            {
                samples[i] = (short)(Math.Clamp(channels[i % channels.Length][i / channels.Length], -1, 1) * short.MaxValue);
            }

            if (Path.GetExtension(target) == ".qoa")
            {
                PackedSound.Write(file, samples, channels.Length, Synthesizer.Rate);
            }
            else
            {
                WriteWave(file, samples, channels.Length, Synthesizer.Rate);
            }
        }

        File.Move(target + ".new", target, true);
    }

    private static void WriteWave(BinaryWriter file, short[] samples, int channels, int rate)
    {
        var size = samples.Length * sizeof(short);
        file.Write("RIFF"u8);
        file.Write(36 + size);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)channels);
        file.Write(rate);
        file.Write(rate * channels * sizeof(short));
        file.Write((short)(channels * sizeof(short)));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(size);
        file.Write(MemoryMarshal.AsBytes(samples.AsSpan()));
    }
}
