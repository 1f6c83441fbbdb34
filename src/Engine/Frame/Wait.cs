namespace Gravenmoor.Engine;

internal enum WaitKind : byte
{
    NextFrame,
    Seconds,
    RealSeconds,
    EndOfFrame,
    Routine,
}

/// <summary>What a routine yields to say when it goes on.</summary>
public readonly struct Wait
{
    internal readonly WaitKind Kind;
    internal readonly float Time;
    internal readonly Routine Other;

    private Wait(WaitKind kind, float time = 0, Routine other = null)
    {
        Kind = kind;
        Time = time;
        Other = other;
    }

    public static Wait NextFrame => default;

    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);

    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(WaitKind.RealSeconds, seconds);

    /// <summary>Until another routine has ended or was stopped.</summary>
    public static Wait For(RoutineHandle routine) => new(WaitKind.Routine, 0, routine.Routine);
}
