/*
 * Keeps the latest log lines in a static queue and shows them in a label while the console is
 * open. Begin subscribes to the log, so lines gather even while it is closed; Toggle creates or
 * destroys the view. The lock on the queue lets Update read it while other threads log.
 */
using System;
using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The last lines of the log, over the picture.</summary>
public sealed class DebugConsole : Component
{
    private const int Lines = 24;
    private const int LongestLine = 120;

    private static readonly Queue<string> last = new();
    private static DebugConsole instance;
    private static bool changed;

    public Label lines;

    /// <summary>From now on lines are kept.</summary>
    public static void Begin() => Log.MessageReceived += static (message, _, type) =>
    {
        // Other threads log too.
        lock (last)
        {
            var line = message.Split('\n')[0];
            // The type's prefix comes on top of the 120 characters.
            last.Enqueue((type == LogType.Log ? "" : $"[{type}] ") + line[..Math.Min(line.Length, LongestLine)]);
            // Each message adds one line, so dropping one is enough to hold the limit.
            if (last.Count > Lines)
            {
                last.Dequeue();
            }

            changed = true;
        }
    };

    /// <summary>Opens it, or closes it.</summary>
    public static void Toggle()
    {
        if (instance.IsAlive())
        {
            GameObject.Destroy(instance.GameObject.Transform.Parent.GameObject);
        }
        else
        {
            instance = Layouts.Create("developer/console", Canvas.Create("console", int.MaxValue).Transform).GetComponent<DebugConsole>();
            // A new label must be filled even if nothing was logged since the last one.
            changed = true;
        }
    }

    protected override void Update()
    {
        lock (last)
        {
            if (changed)
            {
                lines.Text = string.Join('\n', last);
                changed = false;
            }
        }
    }
}
