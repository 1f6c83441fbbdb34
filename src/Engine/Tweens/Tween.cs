using System;
using System.Collections.Generic;
using System.Numerics;
using Common;

namespace Gravenmoor.Engine;

public enum TweenLoop
{
    Restart,

    /// <summary>Back and forth.</summary>
    Yoyo,
}

/// <summary>Moves one property of an object, or a value of the caller's, from here to there.</summary>
public sealed class Tween
{
    private readonly Action<float> setValue;
    private float time;
    private bool begun;

    private Tween(GameObject target, Action<float> set)
    {
        Target = target;
        setValue = set;
    }

    public GameObject Target { get; }

    public string Id { get; set; }

    public TweenProperty Property { get; set; }

    /// <summary>None takes what it finds when it starts.</summary>
    public Vector4? From { get; set; }

    public Vector4 To { get; set; }

    public float Duration { get; set; } = 1;

    public float Delay { get; set; }

    /// <summary>-1 for ever.</summary>
    public int Loops { get; set; } = 1;

    public TweenLoop LoopType { get; set; }

    public Ease Ease { get; set; } = Ease.OutQuad;

    /// <summary>Runs on while the game is paused.</summary>
    public bool Unscaled { get; set; }

    public Action OnComplete { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>What goes back and forth for ever comes to rest where it began.</summary>
    private float End => LoopType == TweenLoop.Yoyo && Loops % 2 != 1 ? 0 : 1;

    internal bool Listed { get; set; }

    /// <summary>Starts at once; further settings count until the next frame.</summary>
    public static Tween Start(GameObject target, TweenProperty property, Vector4 to, float seconds, Ease ease = Ease.OutQuad) =>
        new Tween(target, null) { Property = property, To = to, Duration = seconds, Ease = ease }.Play();

    public static Tween Move(GameObject target, Vector3 to, float seconds, Ease ease = Ease.OutQuad) =>
        Start(target, TweenProperty.Position, new Vector4(to, 0), seconds, ease);

    public static Tween Scale(GameObject target, Vector2 to, float seconds, Ease ease = Ease.OutQuad) =>
        Start(target, TweenProperty.Scale, new Vector4(to, 0, 0), seconds, ease);

    public static Tween Rotate(GameObject target, float to, float seconds, Ease ease = Ease.OutQuad) =>
        Start(target, TweenProperty.Rotation, new Vector4(to, 0, 0, 0), seconds, ease);

    /// <summary>Hands the value to the caller each frame; ends with the object when one is given.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> set, Ease ease = Ease.OutQuad, GameObject owner = null) =>
        new Tween(owner, set) { From = new Vector4(from), To = new Vector4(to), Duration = seconds, Ease = ease }.Play();

    /// <summary>Starts every tween animation on the object and below anew, from where things are now.</summary>
    public static void RestartAll(GameObject obj, string id = null) => ForEach(obj, id, static animation => animation.Restart(true));

    public static void Restart(GameObject obj, string id) => ForEach(obj, id, static animation => animation.Restart());

    public static void Rewind(GameObject obj, string id = null) => ForEach(obj, id, static animation => animation.Rewind());

    public Tween Play()
    {
        IsPlaying = true;
        Tweens.Add(this);
        return this;
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Ends where it is, or at its end with <paramref name="complete"/>.</summary>
    public void Kill(bool complete = false)
    {
        if (complete && IsPlaying)
        {
            Begin();
            Apply(End);
        }

        IsPlaying = false;
    }

    /// <summary>A start that was given is there at once, also before a delay: the last time may have left something else.</summary>
    public void Restart()
    {
        time = 0;
        if (Delay > 0 && From != null)
        {
            Begin();
            Apply(0);
        }

        Play();
    }

    /// <summary>Back to its start, where it waits.</summary>
    public void Rewind()
    {
        time = 0;
        IsPlaying = false;
        if (begun)
        {
            Apply(0);
        }
    }

    /// <summary>Takes its start values anew.</summary>
    internal void Forget() => begun = false;

    internal static Tween ForAnimation(GameObject target) => new(target, null);

    internal bool Update()
    {
        if (!IsPlaying || Target is { Alive: false })
        {
            return false;
        }

        time += Unscaled ? GameTime.UnscaledDelta : GameTime.Delta;
        var running = time - Delay;
        if (running < 0)
        {
            return true;
        }

        Begin();
        var turns = Duration <= 0 ? float.MaxValue : running / Duration;
        if (Loops >= 0 && turns >= Loops)
        {
            IsPlaying = false;
            Apply(End);
            OnComplete?.Invoke();

            // The callback may have started it again.
            return IsPlaying;
        }

        var at = turns - MathF.Floor(turns);
        Apply(LoopType == TweenLoop.Yoyo && (long)turns % 2 == 1 ? 1 - at : at);
        return true;
    }

    private static List<TweenAnimation> spare;

    private static void ForEach(GameObject obj, string id, Action<TweenAnimation> call)
    {
        // A call may come back here: it then finds no spare list and makes its own.
        var animations = spare ?? [];
        spare = null;
        obj.GetComponentsInChildren(animations, true);
        foreach (var animation in animations)
        {
            if (id == null || animation.Id == id)
            {
                call(animation);
            }
        }

        animations.Clear();
        spare = animations;
    }

    private Vector4 start;

    private void Begin()
    {
        if (!begun)
        {
            begun = true;
            start = From ?? (Target == null ? default : TweenProperties.Read(Target, Property));
        }
    }

    private void Apply(float at)
    {
        var value = start + (To - start) * Ease.At(at);
        if (setValue != null)
        {
            setValue(value.X);
        }
        else
        {
            TweenProperties.Write(Target, Property, value);
        }
    }
}

internal static class Tweens
{
    private static readonly List<Tween> running = [];

    public static void Add(Tween tween)
    {
        if (!tween.Listed)
        {
            tween.Listed = true;
            running.Add(tween);
        }
    }

    public static void Run()
    {
        var count = running.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var tween = running[i];
            var goesOn = false;
            try
            {
                goesOn = tween.Update();
            }
            catch (Exception e)
            {
                tween.Pause();
                Log.Exception(e);
            }

            if (goesOn)
            {
                running[kept++] = tween;
            }
            else
            {
                tween.Listed = false;
            }
        }

        running.RemoveRange(kept, count - kept);
    }

    public static void Clear() => running.Clear();
}
