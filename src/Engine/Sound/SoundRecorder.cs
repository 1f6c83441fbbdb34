/*
 * Mixes in memory the samples that SampleVoice reports, and writes them as a stereo WAV file.
 * Begin and End keep one track for a voice; Go, called after the voices were updated, adds the
 * frame's share of each track that is not paused, with the volume and pan its voice has then.
 * Nothing reaches the disk before Save.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.InteropServices;
using System.Text;
using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>Writes what the player would hear to a file, as fast as the frames come, with or without an audio device.</summary>
internal sealed class SoundRecorder(string file)
{
    private const int Rate = 44100;

    private readonly List<Track> tracks = [];
    private readonly List<float> mix = [];

    /// <summary>What began when, for whoever looks for the cause of a noise.</summary>
    private readonly StringBuilder begun = new();
    /// <summary>
    /// Part of a sample left over from the last frame: 0.0167 s make 736.47, so 736 are mixed and
    /// 0.47 is carried on, lest the recording fall behind.
    /// </summary>
    private double rest;

    private sealed class Track
    {
        public SampleVoice Voice;
        public short[] Samples;
        public int Channels;
        public double At;
        /// <summary>
        /// Steps in the file for each one written: 0.5 for a file of 22050 Hz at pitch 1.
        /// </summary>
        public float Pitch;
        public bool Loops;
    }

    public unsafe void Begin(SampleVoice voice, string path, float pitch, bool loops)
    {
        // Voices are reused, and a former track would sound on beside the new one.
        End(voice);
        if (Resources.FileOf(path) is { } file)
        {
            var wave = Raylib.LoadWave(file);
            var samples = new Span<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)).ToArray();
            tracks.Add(new Track { Voice = voice, Samples = samples, Channels = (int)wave.Channels, Pitch = pitch * wave.SampleRate / Rate, Loops = loops });
            Raylib.UnloadWave(wave);
            begun.Append(FormattableString.Invariant($"{mix.Count / 2.0 / Rate:f2} {path} {voice.Volume:f2}\n"));
        }
    }

    public void End(SampleVoice voice) => tracks.RemoveAll(track => track.Voice == voice);

    public void Go(float seconds)
    {
        rest += seconds * Rate;
        var count = (int)rest;
        rest -= count;
        var start = mix.Count;
        mix.AddRange(new float[count * 2]);
        // Taken only after AddRange, which may move the list's memory.
        var into = CollectionsMarshal.AsSpan(mix)[start..];
        foreach (var track in tracks)
        {
            if (!track.Voice.Paused)
            {
                Add(track, into);
            }
        }
    }

    public void Save()
    {
        using var writer = new BinaryWriter(File.Create(file), Encoding.ASCII);
        writer.Write("RIFF"u8);
        writer.Write(36 + mix.Count * 2);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)2);
        writer.Write(Rate);
        writer.Write(Rate * 4);
        writer.Write((short)4);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(mix.Count * 2);
        foreach (var sample in mix)
        {
            // Sums beyond full loudness are cut off, as they would not fit a short.
            writer.Write((short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
        }

        File.WriteAllText(Path.ChangeExtension(file, ".txt"), begun.ToString());
    }

    /// <summary>To the sides as the device does it.</summary>
    private static void Add(Track track, Span<float> into)
    {
        // In the middle each side gets 0.5 * 0.5 * (3 - 0.25) = 0.6875; at pan -1 the left gets 1
        // and the right 0.
        var left = track.Voice.Volume * Side(0.5f - track.Voice.Pan / 2);
        var right = track.Voice.Volume * Side(0.5f + track.Voice.Pan / 2);
        var length = track.Samples.Length / track.Channels;
        for (var i = 0; i < into.Length && track.At < length; i += 2)
        {
            var at = (int)track.At * track.Channels;
            into[i] += track.Samples[at] * left / short.MaxValue;
            // With one channel this is the left's sample again, with two the right one.
            into[i + 1] += track.Samples[at + track.Channels - 1] * right / short.MaxValue;
            track.At += track.Pitch;
            // Taking off the length, not going to 0, keeps the fraction, so a loop does not drift.
            track.At -= track.Loops && track.At >= length ? length : 0;
        }

        static float Side(float share) => 0.5f * share * (3 - share * share);
    }
}
