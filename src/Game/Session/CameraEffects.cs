/*
 * Maps the shake types of content to presets by array index, and tests positions against the main
 * camera's viewport.
 */
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The shakes that content asks for.</summary>
public static class CameraEffects
{
    // By CameraEffectType.
    private static readonly ShakePreset[] presets =
    [
        null,
        new(0.09f, 0.07f, 0.18f),
        new(0.13f, 0.16f, 0.3f),
        new(0.18f, 0.22f, 0.4f),
        new(0.26f, 0.32f, 0.55f),
        new(0.12f, 0.05f, 0.14f, 30),
        new(0.05f, 0.2f, 0.24f),
        new(0.14f, 0.05f, 0.16f),
    ];

    /// <summary>
    /// As uint a negative type becomes huge, so one comparison rejects both -1 and 8; type 0 gives
    /// null as well.
    /// </summary>
    public static ShakePreset PresetOf(CameraEffectType type) => (uint)type < (uint)presets.Length ? presets[(int)type] : null;

    /// <summary>
    /// Both edges of the viewport count as inside; without a main camera the pattern fails on null,
    /// so nothing is in view.
    /// </summary>
    public static bool IsInView(Vector3 position) =>
        Camera.Main?.WorldToViewport(new Vector2(position.X, position.Y)) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };
}
