using System;

namespace Gravenmoor.Engine;

internal enum WaitKind : byte
{
    NextFrame,
    Seconds,
    RealSeconds,
    EndOfFrame,
    Until,
    Routine,
    Load,
}

/// <summary>What a routine yields to say when it goes on.</summary>
public readonly struct Wait
{
    internal readonly WaitKind Kind;
    internal readonly float Time;
    internal readonly object Condition;

    private Wait(WaitKind kind, float time = 0, object condition = null)
    {
        Kind = kind;
        Time = time;
        Condition = condition;
    }

    public static Wait NextFrame => default;

    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);

    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(WaitKind.RealSeconds, seconds);

    public static Wait Until(Func<bool> condition) => new(WaitKind.Until, 0, condition);

    public static Wait For(TemplateRequest load) => new(WaitKind.Load, 0, load);

    /// <summary>Until another routine has ended or was stopped.</summary>
    public static Wait For(RoutineHandle routine) => new(WaitKind.Routine, 0, routine.Routine);
}
