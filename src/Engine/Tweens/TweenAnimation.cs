using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Hears the named callbacks of tweens and animations on its object.</summary>
public interface IAnimationListener
{
    void OnAnimationEvent(string name);
}

/// <summary>A tween that belongs to an object and plays whenever the object appears.</summary>
public sealed class TweenAnimation : Component
{
    private Tween tween;

    public string Id { get; set; }

    public TweenProperty Property { get; set; }

    /// <summary>None starts from where the object is.</summary>
    public Vector4? From { get; set; }

    public Vector4 To { get; set; }

    public float Duration { get; set; } = 1;

    public float Delay { get; set; }

    public int Loops { get; set; } = 1;

    public TweenLoop LoopType { get; set; }

    public Ease Ease { get; set; } = Ease.OutQuad;

    public bool Unscaled { get; set; }

    public bool AutoPlay { get; set; } = true;

    /// <summary>Told to the listeners on the object when it has ended.</summary>
    public string Callback { get; set; }

    public event Action Completed;

    public bool IsPlaying => tween is { IsPlaying: true };

    /// <summary>Plays from the start, whose values are kept unless they shall be taken from the object anew.</summary>
    public void Restart(bool fromHere = false)
    {
        Prepare();
        if (fromHere)
        {
            tween.Forget();
        }

        tween.Restart();
    }

    public void Rewind() => tween?.Rewind();

    protected internal override void OnEnable()
    {
        if (AutoPlay)
        {
            Restart();
        }
    }

    /// <summary>What does not begin anew by itself would come back half-way, and stay so.</summary>
    protected internal override void OnDisable() => tween?.Kill(!AutoPlay);

    protected internal override void OnCloned(Component source) => tween = null;

    private void Prepare()
    {
        tween ??= Tween.ForAnimation(GameObject);
        tween.Property = Property;
        tween.From = From;
        tween.To = To;
        tween.Duration = Duration;
        tween.Delay = Delay;
        tween.Loops = Loops;
        tween.LoopType = LoopType;
        tween.Ease = Ease;
        tween.Unscaled = Unscaled;
        tween.OnComplete ??= Finish;
    }

    private void Finish()
    {
        Completed?.Invoke();
        for (var i = 0; i < GameObject.Components.Count && !string.IsNullOrEmpty(Callback); i++)
        {
            (GameObject.Components[i] as IAnimationListener)?.OnAnimationEvent(Callback);
        }
    }
}
