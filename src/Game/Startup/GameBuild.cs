using System;
using System.IO;
using System.Numerics;

namespace Brindlex;

/// <summary>The game has two faces: an upright one for fingers, and a broad one for keyboard, gamepads and several players at one screen.</summary>
public static class GameBuild
{
    /// <summary>The size that pages of the broad layout are made for, in units.</summary>
    public static readonly Vector2 Landscape = new(1920, 1080);

    /// <summary>What players are handed has a second program, which starts the broad game; by its name alone.</summary>
    private const string KeyboardProgram = "Gravenmoor keyboard";

    /// <summary>Set once, when the program starts.</summary>
    public static bool IsKeyboard { get; set; }

    public static bool HasKeyboardName => Path.GetFileName(Environment.ProcessPath)?.Contains("keyboard", StringComparison.OrdinalIgnoreCase) == true;

    /// <summary>Both lie side by side.</summary>
    public static bool HasKeyboardProgram => File.Exists(Path.Combine(Path.GetDirectoryName(Environment.ProcessPath) ?? "", KeyboardProgram + (OperatingSystem.IsWindows() ? ".exe" : "")));
}
