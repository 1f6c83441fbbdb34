using System;
using System.IO;
using System.Threading;

namespace Common;

/// <summary>Another program, such as a virus scanner, may hold a file for a moment.</summary>
public static class HeldFile
{
    /// <summary>With pauses, in milliseconds, in between.</summary>
    public const int MostTries = 10;
    public const int Pause = 50;

    public static T Try<T>(Func<T> act)
    {
        for (var left = MostTries; ; left--)
        {
            try
            {
                return act();
            }
            catch (Exception e) when (left > 1 && e is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(Pause);
            }
        }
    }

    public static void Try(Action act) => Try(() =>
    {
        act();
        return true;
    });
}
