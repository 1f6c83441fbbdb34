using System;
using System.Collections.Generic;
using Common.Core.DataStructs;

namespace Common.Core;

/// <summary>
/// The simulation's scheduler. Its clock moves only with <see cref="Update"/>, all times are single precision and equal
/// times run in heap order, so the same calls give the same runs on every machine.
/// </summary>
public sealed class Timer
{
    private static readonly Predicate<TimerTask> Always = static _ => true;
    private static readonly Predicate<TimerTask> CountDown = static task => --task.RepeatsLeft > 0;

    private readonly PriorityQueue<TimerTask> mTasks = new();
    private readonly Stack<TimerTask> mSpentTasks = [];
    private float mCurTime;
    private TimerTask? mLastTask;

    public float CurTime => mCurTime;

    /// <summary>Runs after <paramref name="fDelay"/>, then every <paramref name="fStep"/> seconds while <paramref name="repeater"/> agrees.</summary>
    public TimerTask Start(float fDelay, float fStep, Predicate<TimerTask> repeater, Action<TimerTask> timerAction)
    {
        var task = Create(mCurTime + fDelay, fStep, repeater, timerAction);
        mTasks.Push(task);
        mLastTask = task;
        return task;
    }

    /// <summary>Runs <paramref name="iRepeat"/> times, at least once.</summary>
    public TimerTask Start(float fDelay, float fStep, int iRepeat, Action<TimerTask> timerAction)
    {
        var task = Start(fDelay, fStep, CountDown, timerAction);
        task.RepeatsLeft = iRepeat;
        return task;
    }

    public TimerTask Start(float fDelay, Action<TimerTask> timerAction) => Start(fDelay, 0f, 1, timerAction);

    /// <summary>Runs every <paramref name="fStep"/> seconds until stopped; null when the step is not above 0.</summary>
    public TimerTask? Start(float fDelay, float fStep, Action<TimerTask> timerAction) =>
        fStep <= 0f ? null : Start(fDelay, fStep, Always, timerAction);

    /// <summary>Chains a task behind the one made last; its delay counts from that one's end.</summary>
    public TimerTask Wait(float fDelay, float fStep, Predicate<TimerTask> repeater, Action<TimerTask> timerAction)
    {
        if (mLastTask == null)
        {
            throw new InvalidOperationException("root task is null");
        }

        var task = Create(fDelay, fStep, repeater, timerAction);
        mLastTask.PendingTask = task;
        mLastTask = task;
        return task;
    }

    public TimerTask Wait(float fDelay, float fStep, int iRepeat, Action<TimerTask> timerAction)
    {
        var task = Wait(fDelay, fStep, CountDown, timerAction);
        task.RepeatsLeft = iRepeat;
        return task;
    }

    public TimerTask Wait(float fDelay, Action<TimerTask> timerAction) => Wait(fDelay, 1f, 1, timerAction);

    public TimerTask Wait(Action<TimerTask> timerAction) => Wait(0f, 1f, 1, timerAction);

    public void Update(float fDeltaTime)
    {
        mCurTime += fDeltaTime;
        while (FetchTask() is { } task)
        {
            if (task.Pausing)
            {
                // Met a second time in one update, a paused task ends it.
                var postponed = mCurTime > task.PausePutOffTime;
                if (postponed)
                {
                    task.InvokTime += fDeltaTime;
                    task.PausePutOffTime = mCurTime;
                }

                mTasks.Push(task);
                if (!postponed)
                {
                    return;
                }
            }
            else if (task.PrepStop)
            {
                End(task, !task.PrepStopChain);
            }
            else if (!task.Do(mCurTime))
            {
                mTasks.Push(task);
                return;
            }
            else if (task.RepeatFunc(task))
            {
                task.AdjustTime();
                mTasks.Push(task);
            }
            else
            {
                End(task, true);
            }
        }
    }

    public TimerTask? FetchTask()
    {
        if (mTasks.Empty())
        {
            return null;
        }

        var task = mTasks.Top();
        mTasks.Pop();
        return task;
    }

    public void Clear()
    {
        mTasks.Clear();
        mCurTime = 0f;
        mLastTask = null;
    }

    /// <summary>Takes back a task that nobody knows any more.</summary>
    internal void Recycle(TimerTask task)
    {
        if (task == mLastTask)
        {
            mLastTask = null;
        }

        task.RepeatFunc = null;
        task.TaskAction = null;
        task.PendingTask = null;
        task.PrepStop = false;
        task.PrepStopChain = false;
        task.Pausing = false;
        task.PausePutOffTime = 0f;
        task.RepeatsLeft = 0;
        task.IsForgotten = false;
        mSpentTasks.Push(task);
    }

    private TimerTask Create(float time, float step, Predicate<TimerTask> repeater, Action<TimerTask> action)
    {
        var task = mSpentTasks.TryPop(out var spent) ? spent : new TimerTask { TaskTimer = this };
        task.InvokTime = time;
        task.StepTime = step;
        task.RepeatFunc = repeater;
        task.TaskAction = action;
        task.IsHeld = true;
        return task;
    }

    /// <summary>The task has run or was stopped; what waited for it may follow.</summary>
    private void End(TimerTask task, bool releasesChain)
    {
        if (releasesChain && task.GetPendingTask(mCurTime) is { } next)
        {
            mTasks.Push(next);
        }

        task.IsHeld = false;
        if (task.IsForgotten)
        {
            Recycle(task);
        }
    }
}
