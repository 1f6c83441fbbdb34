using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Holds the picture for a moment when a blow was heavy. Only where nobody else plays along.</summary>
public sealed class HitStop : Component
{
    private static float left;

    public static bool Holds => left > 0;

    /// <param name="seconds">The longest that is asked for counts.</param>
    public static void Hold(float seconds)
    {
        var game = GameLogic.GameManager.Instance;
        if (game.IsSinglePlayer && !game.IsChaseFrame && !GameManager.Instance.bPauseGame)
        {
            left = Math.Max(left, seconds);
            GameTime.Scale = 0;
        }
    }

    /// <summary>The run that it belonged to is over.</summary>
    public static void Forget() => left = 0;

    protected override void Update()
    {
        if (left > 0 && !GameManager.Instance.bPauseGame && (left -= GameTime.UnscaledDelta) <= 0)
        {
            GameTime.Scale = 1;
        }
    }
}
