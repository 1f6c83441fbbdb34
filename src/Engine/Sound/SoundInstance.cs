using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A handle to one sound that plays. It turns invalid when the sound was released; copies turn with it.</summary>
public readonly struct SoundInstance
{
    private readonly SoundVoice voice;
    private readonly int turn;

    internal SoundInstance(SoundVoice voice)
    {
        this.voice = voice;
        turn = voice.Turn;
    }

    public bool IsValid => voice != null && voice.Turn == turn && voice.InUse;

    public bool IsPlaying => IsValid && voice.IsPlaying;

    /// <summary>The event's path, null for an invalid handle.</summary>
    public string Path => IsValid ? voice.Path : null;

    public void Start()
    {
        if (IsValid)
        {
            voice.Start();
        }
    }

    public void Stop(bool fade = true)
    {
        if (IsValid)
        {
            voice.Stop(fade);
        }
    }

    /// <summary>Holds it where it is, or lets it go on.</summary>
    public void SetPaused(bool paused)
    {
        if (IsValid)
        {
            voice.Held = paused;
        }
    }

    /// <summary>Lets the sound go: it plays to its end, one that lasts fades away, and is then forgotten.</summary>
    public void Release()
    {
        if (IsValid)
        {
            voice.Release();
        }
    }

    public void SetParameter(string name, float value)
    {
        if (IsValid)
        {
            voice.SetParameter(name, value);
        }
    }

    /// <param name="volume">A share of the sound's own.</param>
    public void SetVolume(float volume)
    {
        if (IsValid)
        {
            voice.Volume = volume;
        }
    }

    public void SetPosition(Vector2 position)
    {
        if (IsValid)
        {
            voice.Position = position;
        }
    }

    /// <summary>Follows the object until it is gone.</summary>
    public void Attach(Transform to)
    {
        if (IsValid)
        {
            voice.Attached = to;
        }
    }

    public void Detach() => Attach(null);
}
