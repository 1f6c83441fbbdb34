using System;
using System.Diagnostics.CodeAnalysis;

namespace Common.Core;

/// <summary>One delayed, repeating or chained piece of work of a <see cref="Timer"/>.</summary>
public sealed class TimerTask : IComparable<TimerTask>
{
    /// <summary>Clock time of the next run; for a chained task not yet released, its delay after the release.</summary>
    public float InvokTime;
    public float StepTime;
    public Action<TimerTask>? TaskAction;

    // The timer sets them.
    [AllowNull] public Predicate<TimerTask> RepeatFunc = null;
    public Timer TaskTimer = null!;

    public bool PrepStop;
    public bool PrepStopChain;

    /// <summary>Starts when this task finishes or stops.</summary>
    public TimerTask? PendingTask;

    internal int RepeatsLeft;

    /// <summary>The timer has yet to run it, or runs it right now.</summary>
    internal bool IsHeld;

    /// <summary>Once the timer is through with it, it serves another task.</summary>
    internal bool IsForgotten;

    public bool Pausing { get; set; }

    public float PausePutOffTime { get; set; }

    public void Pause() => Pausing = true;

    public void Resume() => Pausing = false;

    public void Stop()
    {
        PrepStop = true;
        Pausing = false;
    }

    /// <summary>Stops it for good; its record serves another task, so the caller may not keep it.</summary>
    public void Forget()
    {
        Stop();
        IsForgotten = true;
        if (!IsHeld)
        {
            TaskTimer.Recycle(this);
        }
    }

    /// <summary>Together with <see cref="Stop"/>, also drops the tasks chained behind this one.</summary>
    public void StopChain() => PrepStopChain = true;

    public bool Do(float fCurTime)
    {
        if (PrepStop || fCurTime < InvokTime)
        {
            return false;
        }

        TaskAction?.Invoke(this);
        return true;
    }

    public void AdjustTime() => InvokTime += StepTime;

    public TimerTask? GetPendingTask(float fCurTime)
    {
        if (PendingTask != null)
        {
            PendingTask.InvokTime = fCurTime + PendingTask.InvokTime;
        }

        return PendingTask;
    }

    // float.CompareTo would order NaN; here it is equal to everything.
    public int CompareTo(TimerTask? other) => other == null ? 1 : InvokTime < other.InvokTime ? -1 : InvokTime > other.InvokTime ? 1 : 0;
}
