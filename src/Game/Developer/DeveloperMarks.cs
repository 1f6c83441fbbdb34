using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex;

/// <summary>Lines over the room for developers: what can be hit, what stands in the way, and where units are.</summary>
public sealed class DeveloperMarks : Component
{
    private static readonly int hurtBox = PhysicsLayers.NameToLayer("HurtBox");
    private static readonly int hitBox = PhysicsLayers.NameToLayer("HitBox");
    private static readonly int trigger = PhysicsLayers.NameToLayer("Trigger");
    private static readonly int wall = PhysicsLayers.NameToLayer("Wall");
    private static readonly int platform = PhysicsLayers.NameToLayer("PlatformBox");

    /// <summary>Frames: blue round what can be hit, red round what hits, orange round what notices somebody.</summary>
    public static bool ShowActorCollider { get; set; }

    /// <summary>Frames round what stops shots and steps.</summary>
    public static bool ShowWallCollider { get; set; }

    /// <summary>Circles: green where a unit is, red where it is shown, yellow where it comes to in the next frame if it goes on so.</summary>
    public static bool ShowPlaces { get; set; }

    /// <summary>Lines of no length of time stay for one picture.</summary>
    protected override void LateUpdate()
    {
        if (!(ShowActorCollider || ShowWallCollider || ShowPlaces) || GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene is not { PhysicsWorld: { } world } room)
        {
            return;
        }

        if (ShowActorCollider || ShowWallCollider)
        {
            foreach (var body in world.GetWorld().Bodies)
            {
                if (body.Enabled && ColorOf(body.Layer) is { } color)
                {
                    foreach (var fixture in body.FixtureList)
                    {
                        GameDrawLines.Instance.DrawShape(body.Position, fixture.Shape, color, 0);
                    }
                }
            }
        }

        if (ShowPlaces)
        {
            room.players.ForEach(MarkPlaces);
            room.monsters.ForEach(MarkPlaces);
        }
    }

    private static Color? ColorOf(int layer) =>
        ShowActorCollider && layer == hurtBox ? Palette.Cobalt
        : ShowActorCollider && layer == hitBox ? Color.Hex("#FF3030")
        : ShowActorCollider && layer == trigger ? Palette.Persimmon
        : ShowWallCollider && (layer == wall || layer == platform) ? Color.White
        : null;

    private static void MarkPlaces(Actor unit)
    {
        Circle(unit.Position.ToVector(), 0.4f, Color.Hex("#30FF30"));
        Circle((unit.Position + (unit.Foot?.LastVelocity ?? LSVector2.zero) * Config.FrameIntervalSingle).ToVector(), 0.6f, Color.Hex("#FFFF30"));
        if (DungeonUnitDisplayManager.Instance.GetDisplayById<DungeonUnitDisplay>(unit.UnitId) is { } shown)
        {
            Circle(shown.Position, 0.5f, Color.Hex("#FF3030"));
        }
    }

    private static void Circle(Vector3 center, float radius, Color color) => GameDrawLines.Instance.DrawCircle(center, radius, color, 0);
}
