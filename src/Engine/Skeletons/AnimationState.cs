using System;
using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>Plays animations on numbered tracks; a higher track covers the bones it moves.</summary>
public sealed class AnimationState
{
    private enum Happening
    {
        Interrupted,
        Completed,
        Reached,
        Ended,
    }

    private const float ClearMix = 0.08f;

    private readonly SkeletonData data;
    private readonly List<TrackEntry> tracks = new();
    private readonly Stack<TrackEntry> unused = new();
    private readonly Queue<(Happening What, TrackEntry Entry, string Name)> news = new();
    private bool telling;

    public AnimationState(SkeletonData data) => this.data = data;

    /// <summary>An animation has played once through, or one more time.</summary>
    public event Action<TrackEntry> Complete;

    /// <summary>Another animation took this one's place before it was cleared.</summary>
    public event Action<TrackEntry> Interrupt;

    /// <summary>The animation is off its track for good.</summary>
    public event Action<TrackEntry> End;

    public event Action<TrackEntry, string> Event;

    public float TimeScale { get; set; } = 1;
    public int TrackCount => tracks.Count;

    /// <summary>Seconds in which the pose shown now should give way to the next; less than 0 when nothing changed.</summary>
    internal float PendingMix { get; set; } = -1;

    public TrackEntry GetCurrent(int trackIndex) => trackIndex < tracks.Count ? tracks[trackIndex] : null;

    /// <summary>Null, with a line in the log, when the skeleton has no such animation.</summary>
    public TrackEntry SetAnimation(int trackIndex, string name, bool loop)
    {
        var animation = Find(name);
        return animation == null ? null : Set(trackIndex, animation, loop, animation.Mix);
    }

    /// <summary>Fades the track to the pose at rest.</summary>
    public TrackEntry SetEmptyAnimation(int trackIndex, float mixDuration) => Set(trackIndex, null, false, mixDuration);

    /// <summary>Plays it after everything that waits on the track already.</summary>
    public TrackEntry AddAnimation(int trackIndex, string name, bool loop, float delay)
    {
        var animation = Find(name);
        return animation == null ? null : Add(trackIndex, animation, loop, delay, animation.Mix);
    }

    public void ClearTrack(int trackIndex)
    {
        if (GetCurrent(trackIndex) is { } current)
        {
            tracks[trackIndex] = null;
            PendingMix = Math.Max(PendingMix, ClearMix);
            Drop(current);
            Tell();
        }
    }

    public void ClearTracks()
    {
        for (var i = 0; i < tracks.Count; i++)
        {
            ClearTrack(i);
        }
    }

    public void Update(float deltaTime)
    {
        deltaTime *= TimeScale;
        for (var i = 0; i < tracks.Count; i++)
        {
            var entry = tracks[i];
            if (entry == null)
            {
                continue;
            }

            entry.Time += deltaTime * entry.TimeScale;
            Notice(entry);
            if (entry.Next is { } next && IsDue(entry, next, out var late))
            {
                entry.Next = null;
                Replace(i, next);
                next.Time = late;
                Notice(next);
            }
            else if (entry.Animation == null && entry.IsComplete)
            {
                tracks[i] = null;
                Drop(entry);
            }
        }

        Tell();
    }

    private static bool IsDue(TrackEntry entry, TrackEntry next, out float late)
    {
        // Without a delay the next one waits for the pass that was running when it was queued.
        late = entry.TrackTime - next.Delay;
        return late >= 0;
    }

    private TrackEntry Set(int trackIndex, SkeletalAnimation animation, bool loop, float mix)
    {
        while (tracks.Count <= trackIndex)
        {
            tracks.Add(null);
        }

        var entry = NewEntry(trackIndex, animation, loop, mix);
        Replace(trackIndex, entry);
        Tell();
        return entry;
    }

    private TrackEntry Add(int trackIndex, SkeletalAnimation animation, bool loop, float delay, float mix)
    {
        var last = GetCurrent(trackIndex);
        if (last == null)
        {
            return Set(trackIndex, animation, loop, mix);
        }

        while (last.Next != null)
        {
            last = last.Next;
        }

        var entry = NewEntry(trackIndex, animation, loop, mix);
        var duration = last.Duration;
        var passes = last.Loop && duration > 0 ? MathF.Floor(last.TrackTime / duration) + 1 : 1;
        entry.Delay = delay > 0 ? delay : Math.Max(0, duration * passes + delay);
        return last.Next = entry;
    }

    private void Replace(int trackIndex, TrackEntry entry)
    {

        // The main track says how fast; the others only see to it that nothing jumps.
        PendingMix = trackIndex == 0 ? entry.MixDuration : Math.Max(PendingMix, entry.MixDuration);
        var before = tracks[trackIndex];
        tracks[trackIndex] = entry;
        if (before != null)
        {
            news.Enqueue((Happening.Interrupted, before, null));
            Drop(before);
        }
    }

    private void Drop(TrackEntry entry)
    {
        for (; entry != null; entry = entry.Next)
        {
            news.Enqueue((Happening.Ended, entry, null));
        }
    }

    /// <summary>Queues what the time since the last call has passed: keys, then the end of the pass, then the keys of the next.</summary>
    private void Notice(TrackEntry entry)
    {
        if (entry.Animation is not { } animation)
        {
            return;
        }

        var duration = animation.Duration;
        while (entry.Time >= (entry.Passes + 1) * duration && (entry.Loop || entry.Passes == 0))
        {
            Reach(entry, float.PositiveInfinity);
            news.Enqueue((Happening.Completed, entry, null));
            entry.Passes++;
            entry.Told = entry.Loop ? 0 : float.PositiveInfinity;
            if (duration <= 0)
            {
                break;
            }
        }

        Reach(entry, entry.Time - entry.Passes * duration);
    }

    private void Reach(TrackEntry entry, float until)
    {
        foreach (var key in entry.Animation.Events)
        {
            if (key.Time >= entry.Told && key.Time < until)
            {
                news.Enqueue((Happening.Reached, entry, key.Name));
            }
        }

        entry.Told = Math.Max(entry.Told, until);
    }

    /// <summary>Handlers may set and clear animations; what that brings about is told after what is pending.</summary>
    private void Tell()
    {
        if (telling)
        {
            return;
        }

        telling = true;
        try
        {
            while (news.TryDequeue(out var item))
            {
                switch (item.What)
                {
                    case Happening.Interrupted: Interrupt?.Invoke(item.Entry); break;
                    case Happening.Completed: Complete?.Invoke(item.Entry); break;
                    case Happening.Reached: Event?.Invoke(item.Entry, item.Name); break;
                    default:
                        End?.Invoke(item.Entry);
                        Free(item.Entry);
                        break;
                }
            }
        }
        finally
        {
            telling = false;
        }
    }

    private TrackEntry NewEntry(int trackIndex, SkeletalAnimation animation, bool loop, float mix)
    {
        if (!unused.TryPop(out var entry))
        {
            entry = new TrackEntry();
        }

        entry.InUse = true;
        entry.Animation = animation;
        entry.TrackIndex = trackIndex;
        entry.Loop = loop;
        entry.MixDuration = mix;
        entry.TimeScale = 1;
        (entry.TrackTime, entry.Delay) = (0, 0);
        return entry;
    }

    private void Free(TrackEntry entry)
    {
        if (entry.InUse)
        {
            entry.InUse = false;
            entry.Next = null;
            unused.Push(entry);
        }
    }

    private SkeletalAnimation Find(string name)
    {
        var animation = data.FindAnimation(name);
        if (animation == null)
        {
            data.ReportMissing(name);
        }

        return animation;
    }
}
