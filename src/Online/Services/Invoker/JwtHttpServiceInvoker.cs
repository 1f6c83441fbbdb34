using System;
using pbs;

namespace wend_core;

/// <summary>Makes its own tokens, for a game that no login server gives any.</summary>
public class JwtHttpServiceInvoker : DefaultHttpServiceInvoker
{
    private const int MinTokenExpireHour = 2;

    /// <summary>The application's secret; nobody is shown it.</summary>
    public string AppKey { get; set; }

    public int TokenExpireHour { get; set; } = MinTokenExpireHour;

    /// <param name="data">What the servers shall know of the player.</param>
    public void FlushToken(BaseAttrib data = null) =>
        Token = string.IsNullOrEmpty(AppKey) ? throw new InvalidOperationException("Missing AppKey!") : JwtUtils.genClientJwtToken(AppId, AppKey, UserId, TokenExpireHour, data);
}
