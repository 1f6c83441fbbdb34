using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A sound that plays, or may be used for the next one. Ends by the clock, so that it does so without a device too.</summary>
internal sealed class SoundVoice
{
    private const float FadeSeconds = 0.6f;

    // Half the width of a view: a sound there comes from the side alone.
    private const float PanDistance = 7;

    // A struck sound has said most of what it has to say after this time.
    private const float SpokenSeconds = 0.25f;

    private const float Inaudible = 0.004f;
    private const float ComeAndGoSeconds = 0.25f;

    private SoundEvent data;
    private SoundBus bus;
    private SampleVoice sample;
    private SampleVoice[] layers = [];
    private float[] levels = [];
    private float[] targets = [];
    private float fade;
    private float fadeSpeed;
    private double end;
    private bool released;
    private bool paused;
    private float pitch;

    /// <summary>From 0 to 1: whether a lasting sound is among the few of its kind that are heard.</summary>
    private float presence;

    public int Turn { get; private set; }

    public bool InUse { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Fades away.</summary>
    public bool IsEnding => fadeSpeed > 0;

    public string Path { get; private set; }

    public double StartedAt { get; private set; }

    public Vector2 Position { get; set; }

    public Transform Attached { get; set; }

    public float Volume { get; set; }

    /// <summary>Held by its owner; it goes on where it was.</summary>
    public bool Held { get; set; }

    /// <summary>As loud as it would be by itself, were the room empty.</summary>
    public float OwnVolume { get; private set; }

    /// <summary>What it adds to the noise at this moment.</summary>
    public float Power
    {
        get
        {
            var spoken = data.Loop ? 1 : MathF.Exp((float)(StartedAt - GameTime.UnscaledNow) / SpokenSeconds);
            return OwnVolume * OwnVolume * spoken * spoken;
        }
    }

    /// <summary>Lasting sounds of a place come and go with the distance, so that only those near by cost anything.</summary>
    public bool Lasts => data.Loop && data.Samples.Count > 0;

    public SoundEvent Data => data;

    public void Take(string path, SoundEvent what)
    {
        (Path, data, bus) = (path, what, SoundBus.Get(what.Bus));
        InUse = true;
        released = IsPlaying = paused = Held = false;
        Volume = fade = 1;
        fadeSpeed = 0;
        Position = default;
        Attached = null;
        layers = [];
        if (what.Layers.Count > 0)
        {
            layers = new SampleVoice[what.Layers.Count];
            levels = new float[layers.Length];
            targets = new float[layers.Length];
        }

        SetParameter(what.Parameter, 0);
        targets.CopyTo(levels, 0);
    }

    public void Start()
    {
        StopSamples();
        StartedAt = GameTime.UnscaledNow;
        IsPlaying = true;
        (fade, fadeSpeed) = (1, 0);
        var length = 0f;
        if (layers.Length > 0)
        {
            for (var i = 0; i < layers.Length; i++)
            {
                layers[i] = SampleVoice.Start(data.Layers[i].Sample, data.Loop, 1, 0, 0);
                length = Math.Max(length, layers[i]?.Length ?? 0);
            }
        }
        else if (data.Samples.Count > 0)
        {
            pitch = 1 + GameRandom.Range(-data.Pitch, data.Pitch);
            presence = 1;
            if (!Lasts)
            {
                var (volume, pan) = Mix();
                sample = StartSample(volume, pan);
                length = (sample?.Length ?? 0) / pitch;
            }
        }

        end = data.Loop ? double.MaxValue : StartedAt + length;
        Apply(0);
    }

    public void Stop(bool softly)
    {
        if (!IsPlaying)
        {
            return;
        }

        // What nobody hears need not fade, and would be heard doing so later. Nor has anyone heard what began in this very frame.
        if (softly && !Held && bus.FinalVolume > 0 && StartedAt < GameTime.UnscaledNow)
        {
            fadeSpeed = 1 / FadeSeconds;
        }
        else
        {
            Finish();
        }
    }

    public void Release()
    {
        released = true;
        if (data.Loop)
        {
            // It has no end of its own, and nobody could stop it any more.
            Stop(true);
        }

        if (!IsPlaying)
        {
            Free();
        }
    }

    public void SetParameter(string name, float value)
    {
        if (name != data.Parameter)
        {
            return;
        }

        for (var i = 0; i < layers.Length; i++)
        {
            if (data.Layers[i].Levels.TryGetValue((int)MathF.Round(value), out var level))
            {
                targets[i] = level * data.Layers[i].Volume;
            }
            else if (value == 0)
            {
                targets[i] = data.Layers[i].Volume;
            }
        }
    }

    public bool IsIn(SoundBus other) => bus.IsIn(other);

    public void Update(float delta)
    {
        if (!IsPlaying)
        {
            return;
        }

        if ((Held || bus.IsPaused) != paused)
        {
            paused = !paused;
            sample?.Pause(paused);
            foreach (var layer in layers)
            {
                layer?.Pause(paused);
            }
        }

        if (paused)
        {
            end += end == double.MaxValue ? 0 : delta;
            OwnVolume = Held ? 0 : OwnVolume;
            return;
        }

        if (Attached != null)
        {
            var place = Attached.GameObject.Alive ? Attached.Position : new Vector3(Position, 0);
            Position = new Vector2(place.X, place.Y);
        }

        fade -= fadeSpeed * delta;
        if (fade <= 0 || GameTime.UnscaledNow >= end)
        {
            Finish();
            return;
        }

        Apply(delta);
    }

    public void Finish()
    {
        StopSamples();
        IsPlaying = false;
        if (released)
        {
            Free();
        }
    }

    private void Free()
    {
        InUse = false;
        Attached = null;
        Turn++;
    }

    private void StopSamples()
    {
        sample?.Stop();
        sample = null;
        for (var i = 0; i < layers.Length; i++)
        {
            layers[i]?.Stop();
            layers[i] = null;
        }
    }

    private SampleVoice StartSample(float volume, float pan) =>
        SampleVoice.Start(data.Samples[GameRandom.Range(0, data.Samples.Count)], data.Loop, pitch, volume, pan);

    private void Apply(float delta)
    {
        var (volume, pan) = Mix();
        if (Lasts)
        {
            presence = Math.Clamp(presence + (Sound.IsCrowdedOut(this) ? -delta : delta) / ComeAndGoSeconds, 0, 1);
            volume *= presence;
            if (volume < Inaudible)
            {
                sample?.Stop();
                sample = null;
            }
            else
            {
                sample ??= StartSample(volume, pan);
            }
        }

        sample?.Set(volume, pan);
        for (var i = 0; i < layers.Length; i++)
        {
            levels[i] += Math.Clamp(targets[i] - levels[i], -delta, delta);
            layers[i]?.Set(volume * levels[i], 0);
        }
    }

    private (float Volume, float Pan) Mix()
    {
        OwnVolume = data.Volume * Volume * Math.Max(0, fade);
        var pan = 0f;
        if (data.Distance > 0)
        {
            var away = Position - Sound.Listener;
            var near = Math.Clamp((data.Distance - away.Length()) / (data.Distance - data.Near), 0, 1);
            OwnVolume *= near * (2 - near);
            pan = Math.Clamp(away.X / PanDistance, -0.8f, 0.8f);
        }

        return (OwnVolume * bus.FinalVolume * Sound.RoomFor(this), pan);
    }
}
