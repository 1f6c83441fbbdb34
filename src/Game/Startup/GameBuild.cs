using System.Numerics;

namespace Brindlex;

/// <summary>The game has two faces: an upright one for fingers, and a broad one for keyboard, gamepads and several players at one screen.</summary>
public static class GameBuild
{
    /// <summary>The size that pages of the broad layout are made for, in units.</summary>
    public static readonly Vector2 Landscape = new(1920, 1080);

    /// <summary>Set once, when the program starts.</summary>
    public static bool IsKeyboard { get; set; }
}
