using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Threading.Tasks;
using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>Plays sounds by path. Without an audio device everything goes on in silence.</summary>
public static class Sound
{
    // The sum that many sounds come to at most, as loud as one of this volume.
    private const float Fullest = 0.75f;

    // What is left to the others while something sounds that matters.
    private const float Aside = 0.6f;
    private const float RecoverSeconds = 0.4f;

    private const int LongestClose = 1000;

    private static readonly List<SoundVoice> voices = [];
    private static readonly SoundBus effects = SoundBus.Get("bus:/Sounds");

    /// <summary>Where the player's ears are: at the main camera.</summary>
    public static Vector2 Listener { get; private set; }

    public static bool HasDevice { get; private set; }

    /// <summary>From 0 to 1: how loud a sound that does not matter may be, so that a full room is no noise.</summary>
    public static float RoomForOthers { get; private set; } = 1;

    /// <summary>The music gives way only as far as the player hears the sounds.</summary>
    public static float RoomForMusic => float.Lerp(1, RoomForOthers, effects.FinalVolume);

    /// <summary>Sounds that play at this moment.</summary>
    public static int Playing
    {
        get
        {
            var count = 0;
            foreach (var voice in voices)
            {
                count += voice.IsPlaying ? 1 : 0;
            }

            return count;
        }
    }

    internal static SoundRecorder Recorder { get; private set; }

    public static bool Exists(string path) => SoundBank.Find(path) != null;

    /// <summary>A sound that waits for its start; an invalid handle when there is none of that path.</summary>
    public static SoundInstance Create(string path) => SoundBank.Find(path) is { } data ? Create(path, data) : default;

    /// <param name="data">Says how the sound of that path is played this time.</param>
    public static SoundInstance Create(string path, SoundEvent data)
    {
        var voice = FreeVoice(data);
        voice.Take(path, data);
        return new SoundInstance(voice);
    }

    /// <summary>The caller stops and releases it. None where the same sound has only just begun: two at once would be one twice as loud.</summary>
    public static SoundInstance Start(string path, Vector2 position = default, Transform attached = null)
    {
        var data = SoundBank.Find(path);
        if (data == null)
        {
            return default;
        }

        if (JustBegan(data) is { } other)
        {
            // It speaks for all, from where the nearest is.
            if (Vector2.Distance(position, Listener) < Vector2.Distance(other.Position, Listener))
            {
                (other.Position, other.Attached) = (position, attached);
            }

            return default;
        }

        var instance = Create(path, data);
        instance.SetPosition(position);
        instance.Attach(attached);
        instance.Start();
        return instance;
    }

    /// <summary>Plays once to its end.</summary>
    public static void Play(string path, Vector2 position = default, Transform attached = null) => Start(path, position, attached).Release();

    public static void StopAll(SoundBus bus, bool fade = false)
    {
        foreach (var voice in voices)
        {
            if (voice.InUse && voice.IsIn(bus))
            {
                voice.Stop(fade);
            }
        }
    }

    internal static void Open(bool mute, string record)
    {
        Recorder = record == null ? null : new SoundRecorder(record);
        if (mute)
        {
            return;
        }

        if (MayHaveDevice())
        {
            Raylib.SetAudioStreamBufferSizeDefault(SampleVoice.StreamedAtOnce);
            Raylib.InitAudioDevice();
            HasDevice = Raylib.IsAudioDeviceReady();
        }

        if (!HasDevice)
        {
            Log.Warning("no audio device, the game is silent");
        }
    }

    internal static void Update()
    {
        if (Camera.Main.IsAlive())
        {
            var ears = Camera.Main.Transform.Position;
            Listener = new Vector2(ears.X, ears.Y);
        }

        MakeRoom(GameTime.UnscaledDelta);
        for (var i = 0; i < voices.Count; i++)
        {
            voices[i].Update(GameTime.UnscaledDelta);
        }

        Recorder?.Go(GameTime.UnscaledDelta);
        SampleVoice.FeedStreams();
    }

    internal static float RoomFor(SoundVoice voice) => voice.Data.Matters ? 1 : voice.IsIn(effects) ? RoomForOthers : RoomForMusic;

    /// <summary>Enough of its kind sound louder, or as loud and longer.</summary>
    internal static bool IsCrowdedOut(SoundVoice voice)
    {
        var louder = 0;
        foreach (var other in voices)
        {
            if (other != voice && other.IsPlaying && other.Data == voice.Data
                && (other.OwnVolume > voice.OwnVolume || (other.OwnVolume == voice.OwnVolume && other.StartedAt < voice.StartedAt)))
            {
                louder++;
            }
        }

        return louder >= voice.Data.Voices;
    }

    internal static void Close()
    {
        foreach (var voice in voices)
        {
            if (voice.IsPlaying)
            {
                voice.Finish();
            }
        }

        voices.Clear();
        (Listener, RoomForOthers) = (default, 1);
        Recorder?.Save();
        Recorder = null;
        if (HasDevice)
        {
            SampleVoice.UnloadAll();
            if (OperatingSystem.IsLinux())
            {
                // When the system's sound server has gone meanwhile, the library waits for it for ever.
                Task.Run(Raylib.CloseAudioDevice).Wait(LongestClose);
            }
            else
            {
                Raylib.CloseAudioDevice();
            }

            HasDevice = false;
        }
    }

    /// <summary>Gives way at once and comes back slowly.</summary>
    private static void MakeRoom(float delta)
    {
        float noise = 0, matters = 0;
        foreach (var voice in voices)
        {
            if (voice.IsPlaying && voice.IsIn(effects))
            {
                if (voice.Data.Matters)
                {
                    matters = Math.Max(matters, voice.Power);
                }
                else
                {
                    noise += voice.Power;
                }
            }
        }

        // The louder what matters, the further the others step aside.
        var room = noise > Fullest * Fullest ? Fullest / MathF.Sqrt(noise) : 1;
        room *= 1 - (1 - Aside) * Math.Min(1, matters / (Fullest * Fullest / 4));
        RoomForOthers = Math.Min(room, RoomForOthers + delta / RecoverSeconds);
    }

    // Where there is neither card nor sound server, the system's library would complain at length.
    private static bool MayHaveDevice() =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || Directory.Exists(Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/none", "pulse"));

    private static SoundVoice JustBegan(SoundEvent data)
    {
        foreach (var voice in voices)
        {
            if (voice is { IsPlaying: true, IsEnding: false } && voice.Data == data && !data.Loop && GameTime.UnscaledNow - voice.StartedAt < data.Gap)
            {
                return voice;
            }
        }

        return null;
    }

    /// <summary>An idle voice, or the oldest of a sound that has all its voices in use.</summary>
    private static SoundVoice FreeVoice(SoundEvent data)
    {
        SoundVoice idle = null;
        SoundVoice oldest = null;
        var same = 0;
        foreach (var voice in voices)
        {
            if (!voice.InUse)
            {
                idle = voice;
            }
            else if (voice.IsPlaying && voice.Data == data && !data.Loop)
            {
                same++;
                oldest = oldest == null || voice.StartedAt < oldest.StartedAt ? voice : oldest;
            }
        }

        if (same >= data.Voices)
        {
            oldest.Release();
            oldest.Finish();
            return oldest;
        }

        if (idle == null)
        {
            idle = new SoundVoice();
            voices.Add(idle);
        }

        return idle;
    }
}
