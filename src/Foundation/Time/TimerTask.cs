using System;

namespace Common.Core;

/// <summary>One delayed, repeating or chained piece of work of a <see cref="Timer"/>.</summary>
public sealed class TimerTask : IComparable<TimerTask>
{
    /// <summary>Clock time of the next run; for a chained task not yet released, its delay after the release.</summary>
    public float InvokTime;
    public float StepTime;
    public Action<TimerTask> TaskAction;
    public Predicate<TimerTask> RepeatFunc;
    public Timer TaskTimer;
    public bool PrepStop;
    public bool PrepStopChain;

    /// <summary>Starts when this task finishes or stops.</summary>
    public TimerTask PendingTask;

    internal int RepeatsLeft;

    public bool Pausing { get; set; }

    public float PausePutOffTime { get; set; }

    public void Pause() => Pausing = true;

    public void Resume() => Pausing = false;

    public void Stop()
    {
        PrepStop = true;
        Pausing = false;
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

    public TimerTask GetPendingTask(float fCurTime)
    {
        if (PendingTask != null)
        {
            PendingTask.InvokTime = fCurTime + PendingTask.InvokTime;
        }

        return PendingTask;
    }

    // float.CompareTo would order NaN; here it is equal to everything.
    public int CompareTo(TimerTask other) => InvokTime < other.InvokTime ? -1 : InvokTime > other.InvokTime ? 1 : 0;
}
