/*
 * Plays samples on the audio device. Start gives a loop a stream of its own, and anything else an
 * idle alias of a sample kept by path. Stop hands an alias back for the next Start but unloads a
 * stream for good. Streams begin to sound in FeedStreams, not in Start, and need it called again
 * and again to go on. Without a device voices are still made, so that lengths and the recorder
 * work. UnloadAll comes last, when the voices were stopped.
 */
using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>A sample on the audio device: short ones are kept and played over one another, loops are streamed.</summary>
internal sealed class SampleVoice
{
    /// <summary>Samples that a stream is given at a time, two times ahead: it plays on through a picture of 0.7 s.</summary>
    public const int StreamedAtOnce = 32768;

    // Sooner no stream has played all that it was given.
    private const int DryMilliseconds = 650;

    /// <summary>
    /// A missing sample stays in here with a null Wave, so its file is not read again.
    /// </summary>
    private static readonly Dictionary<string, Sample> samples = [];
    private static readonly List<SampleVoice> streams = [];
    private static long lastFed;

    private sealed class Sample
    {
        public byte[] Wave;
        public float Length;
        /// <summary>
        /// Never played itself; the voices are aliases of it.
        /// </summary>
        public Raylib_cs.Sound Sound;
        public bool Loaded;
        public readonly List<SampleVoice> Voices = [];
    }

    private Raylib_cs.Sound sound;
    private Music music;
    private bool streamed;
    /// <summary>
    /// Held by Wait, not by the owner, until FeedStreams has filled the streams.
    /// </summary>
    private bool waits;
    private bool busy;

    public float Length { get; private init; }

    /// <summary>
    /// Out of range, as is Pan's -2, so that the first Set differs and reaches the device.
    /// </summary>
    public float Volume { get; private set; } = -1;

    /// <summary>-1 is left, 1 right.</summary>
    public float Pan { get; private set; } = -2;

    public bool Paused { get; private set; }

    /// <summary>Null when there is no such sample, which is said once.</summary>
    public static SampleVoice Start(string path, bool loop, float pitch, float volume, float pan)
    {
        var voice = loop ? OpenStream(path) : Find(path) is { Wave: not null } sample ? FreeVoice(sample) : null;
        if (voice == null)
        {
            return null;
        }

        voice.busy = true;
        voice.Paused = false;
        // Comes before Begin, which writes down the voice's volume, and before anything is heard.
        voice.Set(volume, pan);
        Sound.Recorder?.Begin(voice, path, pitch, loop);
        if (Sound.HasDevice)
        {
            if (voice.streamed)
            {
                Raylib.SetMusicPitch(voice.music, pitch);
                Raylib.PlayMusicStream(voice.music);
                // Held until the next FeedStreams, so that layers started one after another begin
                // together.
                voice.Wait();
            }
            else
            {
                Raylib.SetSoundPitch(voice.sound, pitch);
                Raylib.PlaySound(voice.sound);
            }
        }

        return voice;
    }

    public void Set(float newVolume, float newPan)
    {
        if (newVolume == Volume && newPan == Pan)
        {
            return;
        }

        (Volume, Pan) = (newVolume, newPan);
        if (!Sound.HasDevice)
        {
            return;
        }

        // The device counts from one side to the other.
        var side = 0.5f - newPan / 2;
        // A pan of -1 gives a side of 1, 0 gives 0.5 and 1 gives 0.
        if (streamed)
        {
            Raylib.SetMusicVolume(music, newVolume);
            Raylib.SetMusicPan(music, side);
        }
        else
        {
            Raylib.SetSoundVolume(sound, newVolume);
            Raylib.SetSoundPan(sound, side);
        }
    }

    public void Pause(bool paused)
    {
        Paused = paused;
        if (!Sound.HasDevice)
        {
            return;
        }

        if (streamed && paused)
        {
            Raylib.PauseMusicStream(music);
        }
        else if (streamed)
        {
            Raylib.ResumeMusicStream(music);
        }
        else if (paused)
        {
            Raylib.PauseSound(sound);
        }
        else
        {
            Raylib.ResumeSound(sound);
        }
    }

    /// <summary>
    /// A short sample that has played out stays busy until this is called. Afterwards the caller
    /// must drop the voice, since the next Start may hand the same object to another sound.
    /// </summary>
    public void Stop()
    {
        busy = false;
        Sound.Recorder?.End(this);
        if (!Sound.HasDevice)
        {
            return;
        }

        if (streamed)
        {
            Raylib.StopMusicStream(music);
            Raylib.UnloadMusicStream(music);
            streams.Remove(this);
        }
        else
        {
            Raylib.StopSound(sound);
        }
    }

    /// <summary>What begins, or has run dry in a long picture, goes on when all are filled: so a piece's layers are together to the sample.</summary>
    public static void FeedStreams()
    {
        var now = Environment.TickCount64;
        foreach (var stream in streams)
        {
            // When 700 ms have passed since the last call the buffers may be empty, so the streams
            // are held; after 16 ms they play on untouched.
            if (now - lastFed > DryMilliseconds)
            {
                stream.Wait();
            }

            Raylib.UpdateMusicStream(stream.music);
        }

        lastFed = now;
        // A second pass, because filling takes time and the first streams would run ahead of the
        // last. One that its owner has paused keeps waiting.
        foreach (var stream in streams)
        {
            if (stream.waits && !stream.Paused)
            {
                stream.waits = false;
                Raylib.ResumeMusicStream(stream.music);
            }
        }
    }

    public static void UnloadAll()
    {
        foreach (var sample in samples.Values)
        {
            if (sample.Loaded)
            {
                // Aliases go first, since they use the sound's data. Streams are not freed here
                // but in Stop.
                foreach (var voice in sample.Voices)
                {
                    Raylib.UnloadSoundAlias(voice.sound);
                }

                Raylib.UnloadSound(sample.Sound);
            }
        }

        samples.Clear();
    }

    private void Wait()
    {
        waits = true;
        Raylib.PauseMusicStream(music);
    }

    private static Sample Find(string path)
    {
        if (!samples.TryGetValue(path, out var sample))
        {
            sample = new Sample { Wave = Resources.ReadBytes(path) };
            samples.Add(path, sample);
            // A file of 88244 bytes at 88200 bytes a second lasts (88244 - 44) / 88200 = 1 s. One
            // with nothing beyond the 44 bytes of header counts as missing, and Max prevents a
            // division by 0.
            if (sample.Wave is { Length: > 44 } wave)
            {
                // Bytes a second stand in the header.
                sample.Length = (wave.Length - 44f) / Math.Max(1, BinaryPrimitives.ReadInt32LittleEndian(wave.AsSpan(28)));
            }
            else
            {
                Log.Error($"sound sample {path} is missing");
                sample.Wave = null;
            }
        }

        return sample;
    }

    /// <summary>
    /// Makes a new voice when all are busy, so the list grows to as many as ever overlapped.
    /// </summary>
    private static SampleVoice FreeVoice(Sample sample)
    {
        foreach (var voice in sample.Voices)
        {
            if (!voice.busy)
            {
                return voice;
            }
        }

        if (Sound.HasDevice && !sample.Loaded)
        {
            var wave = Raylib.LoadWaveFromMemory(".wav", sample.Wave);
            sample.Sound = Raylib.LoadSoundFromWave(wave);
            sample.Loaded = true;
            Raylib.UnloadWave(wave);
        }

        var made = new SampleVoice { Length = sample.Length, sound = Sound.HasDevice ? Raylib.LoadSoundAlias(sample.Sound) : default };
        sample.Voices.Add(made);
        return made;
    }

    private static SampleVoice OpenStream(string path)
    {
        // Length stays 0, so a caller cannot tell a loop's end by it.
        var voice = new SampleVoice { streamed = true };
        if (Sound.HasDevice)
        {
            var file = Resources.FileOf(path);
            if (file == null)
            {
                Log.Error($"sound sample {path} is missing");
                return null;
            }

            voice.music = Raylib.LoadMusicStream(file);
            voice.music.Looping = true;
            streams.Add(voice);
        }

        return voice;
    }
}
