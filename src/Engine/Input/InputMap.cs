/*
 * Keeps what on-screen controls report, as one number for each action name, until Clear empties
 * it.
 */
using System.Collections.Generic;

namespace Gravenmoor.Engine;

public static class InputMap
{
    public static readonly OnScreenControls OnScreen = new();

    internal static void Poll()
    {
    }

    internal static void Clear() => OnScreen.Clear();
}

public sealed class OnScreenControls
{
    /// <summary>
    /// Axes and buttons share it: for one name the last call wins.
    /// </summary>
    private readonly Dictionary<string, float> values = [];

    public void SetAxis(string action, float value) => values[action] = value;

    public void SetButton(string action, bool down) => values[action] = down ? 1 : 0;

    internal void Clear() => values.Clear();
}
