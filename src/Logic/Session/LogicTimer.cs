namespace GameLogic;

/// <summary>The only clock of the simulation: seconds that advance by 1/30 with every logic frame.</summary>
public static class LogicTimer
{
    private static Timer mTimer => Battle.Current.timer;

    /// <summary>The current logic time as a simulation value.</summary>
    public static FP Now => mTimer.CurTime;

    public static Timer Get() => mTimer;

    public static void Update() => mTimer.Update(Config.FrameIntervalSingle);
}
