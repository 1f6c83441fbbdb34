using System;
using System.Collections.Generic;
using Common;

namespace Gravenmoor.Engine;

public sealed class SpriteClip
{
    public string Name { get; set; }

    public List<Sprite> Frames { get; set; } = [];

    public float FramesPerSecond { get; set; } = 12;
}

/// <summary>Plays named rows of pictures on a sprite renderer.</summary>
public sealed class SpriteAnimator : Component
{
    private SpriteClip clip;
    private float time;
    private bool once;

    public List<SpriteClip> Animations { get; set; } = [];

    /// <summary>The renderer it works; the one on its object unless another is set.</summary>
    public SpriteRenderer ActiveRenderer { get; set; }

    /// <summary>Played when the object first appears.</summary>
    public string StartAnimation { get; set; }

    public bool IsPlaying { get; private set; }

    public event Action Finished;

    public void Play(string animation, bool oneShot = false)
    {
        var found = Animations.Find(candidate => candidate.Name == animation);
        if (found == null || found.Frames.Count == 0)
        {
            Log.Warning($"{GameObject.Name} has no pictures for \"{animation}\"");
            return;
        }

        (clip, once, time) = (found, oneShot, 0);
        IsPlaying = true;
        Show(0);
    }

    /// <summary>Goes on from a share of the running animation, so that equal things do not move alike.</summary>
    public void Skip(float share) => time = clip == null ? 0 : share * clip.Frames.Count / clip.FramesPerSecond;

    protected internal override void Awake() => ActiveRenderer ??= GetComponent<SpriteRenderer>();

    protected internal override void Start()
    {
        if (clip == null && !string.IsNullOrEmpty(StartAnimation))
        {
            Play(StartAnimation);
        }
    }

    protected internal override void Update()
    {
        if (!IsPlaying)
        {
            return;
        }

        time += GameTime.Delta;
        var frame = (int)(time * clip.FramesPerSecond);
        if (!once || frame < clip.Frames.Count)
        {
            Show(frame % clip.Frames.Count);
            return;
        }

        Show(clip.Frames.Count - 1);
        IsPlaying = false;
        Finished?.Invoke();
    }

    private void Show(int frame)
    {
        if (ActiveRenderer != null)
        {
            ActiveRenderer.Sprite = clip.Frames[frame];
        }
    }
}
