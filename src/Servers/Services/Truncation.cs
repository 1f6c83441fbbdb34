using System.Collections.Generic;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>The call that several services have: it clears what they keep for one user, or, for servers, for all.</summary>
internal static class Truncation
{
    public static TruncateReply Truncate<T>(this Shelf<T> users, Caller caller, TruncateArgs args) where T : class, new()
    {
        IReadOnlyCollection<string> cleared = [caller.User];
        if (args.Type == TruncateArgs.ClearType.App)
        {
            caller.MustBeServer();
            cleared = [.. users.Keys];
        }

        users.Remove(cleared);
        return new TruncateReply { Result = [.. cleared] };
    }

    public static TruncateReply Truncate<T>(this Kept<Dictionary<string, T>> kept, Caller caller, TruncateArgs args)
    {
        var reply = Truncate(kept.Value, caller, args);
        kept.Save();
        return reply;
    }

    /// <returns>The users of whom nothing is left.</returns>
    public static TruncateReply Truncate<T>(Dictionary<string, T> users, Caller caller, TruncateArgs args)
    {
        if (args.Type != TruncateArgs.ClearType.App)
        {
            users.Remove(caller.User);
            return new TruncateReply { Result = [caller.User] };
        }

        caller.MustBeServer();
        var reply = new TruncateReply { Result = [.. users.Keys] };
        users.Clear();
        return reply;
    }
}
