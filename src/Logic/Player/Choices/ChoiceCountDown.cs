namespace GameLogic;

/// <summary>An open choice: the command that decides it, the default one until the player gives another, and the time left.</summary>
public class ChoiceCountDown
{
    private Action<ChoiceCountDown> callback;
    private TimerTask timerTask;

    public object objectParam;

    /// <summary>Decided by a command, not by time.</summary>
    public bool immediatelyCall;

    /// <summary>Seconds; below 0 when it is over.</summary>
    public float LeftTime => timerTask.InvokTime - LogicTimer.Get().CurTime;

    public static ChoiceCountDown AddTimer(Action<ChoiceCountDown> callback, float delay, object defaultParam)
    {
        var countDown = new ChoiceCountDown { objectParam = defaultParam, callback = callback };
        countDown.timerTask = LogicTimer.Get().Start(delay, _ => callback(countDown));
        return countDown;
    }

    public void DoTaskImmediately(object command, bool stop)
    {
        objectParam = command;
        immediatelyCall = true;
        if (stop)
        {
            Stop();
        }

        callback(this);
    }

    public void Stop() => timerTask.Stop();
}
