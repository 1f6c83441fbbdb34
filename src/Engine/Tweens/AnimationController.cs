using System;
using System.Collections.Generic;
using Common;

namespace Gravenmoor.Engine;

/// <summary>Plays one named clip at a time on its object and those below.</summary>
public sealed class AnimationController : Component
{
    private readonly Dictionary<string, AnimationClip> clips = [];
    private GameObject[] targets = [];
    private AnimationClip clip;
    private float time;

    /// <summary>Runs on while the game is paused.</summary>
    public bool Unscaled { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>Played whenever the object appears.</summary>
    public string DefaultState { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Named callbacks of the clips; listeners on the object hear them too.</summary>
    public event Action<string> EventReached;

    public void Add(AnimationClip added) => clips[added.Name] = added;

    /// <summary>In seconds; 0 for an unknown one.</summary>
    public float LengthOf(string state) => Has(state) ? clips[state].Length : 0;

    public bool Has(string state) => state != null && clips.ContainsKey(state);

    /// <summary>From its start, or from a share of its length. An unknown state changes nothing.</summary>
    public void Play(string state, float from = 0)
    {
        if (!Has(state))
        {
            Log.Warning($"{GameObject.Name} has no animation \"{state}\"");
            return;
        }

        clip = clips[state];
        time = from * clip.Length;
        IsPlaying = true;
        if (targets.Length < clip.Tracks.Count)
        {
            targets = new GameObject[clip.Tracks.Count];
        }

        for (var i = 0; i < clip.Tracks.Count; i++)
        {
            var path = clip.Tracks[i].Path;
            targets[i] = string.IsNullOrEmpty(path) ? GameObject : Transform.Find(path)?.GameObject;
        }

        Apply();
    }

    protected internal override void OnEnable()
    {
        if (Has(DefaultState))
        {
            Play(DefaultState);
        }
    }

    protected internal override void Update()
    {
        if (!IsPlaying)
        {
            return;
        }

        var before = time;
        time += (Unscaled ? GameTime.UnscaledDelta : GameTime.Delta) * Speed;
        var playing = clip;
        if (time < clip.Length)
        {
            Apply();
            Raise(playing, before, time);
            return;
        }

        if (clip.Loop && clip.Length > 0)
        {
            time %= clip.Length;
            Apply();
            Raise(playing, before, playing.Length);
            Raise(playing, -1, time);
            return;
        }

        time = clip.Length;
        Apply();
        IsPlaying = false;
        Raise(playing, before, playing.Length + 1);
    }

    private void Apply()
    {
        for (var i = 0; i < clip.Tracks.Count; i++)
        {
            if (targets[i].IsAlive())
            {
                TweenProperties.Write(targets[i], clip.Tracks[i].Property, AnimationClip.Sample(clip.Tracks[i].Keys, time));
            }
        }
    }

    private void Raise(AnimationClip playing, float after, float until)
    {
        // A callback may play something else, whose own callbacks come in their time.
        for (var i = 0; i < playing.Events.Count && clip == playing; i++)
        {
            var (at, name) = playing.Events[i];
            if ((at > after || (at == 0 && after == 0)) && at <= until)
            {
                EventReached?.Invoke(name);
                GameObject.SendSelf<IAnimationListener>(listener => listener.OnAnimationEvent(name));
            }
        }
    }
}
