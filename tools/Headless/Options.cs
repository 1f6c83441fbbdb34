using System;
using Brindlex;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>How a battle is played; <see cref="CommandLine"/> reads it.</summary>
internal sealed record Options
{
    public int Chapter { get; init; } = 1;
    public uint Seed { get; init; } = 1;
    public GameDifficulty Difficulty { get; init; }

    /// <summary>Heroes at one screen.</summary>
    public int Players { get; init; } = 1;

    /// <summary>Many runs instead of one.</summary>
    public (uint First, int Count) Seeds { get; init; }

    /// <summary>Runs that are played at the same time.</summary>
    public int Jobs { get; init; } = Environment.ProcessorCount;

    public uint Frames { get; init; } = 3000;

    /// <summary>A file in content/rooms in which the run begins; nothing for its usual first room.</summary>
    public string Room { get; init; }

    /// <summary>The run ends when this floor begins, if it comes so far.</summary>
    public int Floor { get; init; } = int.MaxValue;

    public int Hero { get; init; }

    /// <summary>The level of the hero's talents.</summary>
    public int Talents { get; init; }

    /// <summary>What the heroes bring; 0 for what the run offers.</summary>
    public int Weapon { get; init; }

    public string Input { get; init; }
    public string Record { get; init; }
    public string Replay { get; init; }

    /// <summary>The floor at which a record begins.</summary>
    public int FromFloor { get; init; }

    /// <summary>The benchmark's fight instead of a chapter.</summary>
    public bool IsBusyRoom { get; init; }

    /// <summary>The game plays itself; "safe" lets nothing hurt the hero.</summary>
    public string Autopilot { get; init; }

    /// <summary>Where the call trace goes.</summary>
    public string Trace { get; init; }

    /// <summary>An online battle instead of one's own.</summary>
    public BattleTicket Join { get; init; }

    /// <summary>Where the player's files are; nothing is kept without it.</summary>
    public string Data { get; init; }

    /// <summary>The battle is the one that these files know.</summary>
    public bool IsRejoin { get; init; }

    /// <summary>The connection breaks at this frame.</summary>
    public uint Cut { get; init; }

    /// <summary>In this frame the device miscounts, as a damaged or changed game might.</summary>
    public uint Differ { get; init; }

    /// <summary>The player gives up at this frame, and only looks on from then on.</summary>
    public uint Leave { get; init; }

    /// <summary>Seconds handed to the frame loop at once.</summary>
    public float Step { get; init; } = 1f / 30;
}
