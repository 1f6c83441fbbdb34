using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Lockstead.Physics2D;

namespace Brindlex;

[Flags]
public enum DeveloperMark
{
    None = 0,

    /// <summary>Frames round what stops shots and steps.</summary>
    ShowWallCollider = 1,

    /// <summary>Circles: how far monsters see.</summary>
    ShowMonsterRange = 2,

    /// <summary>Frames: blue round what can be hit, red round what hits, orange round what notices somebody.</summary>
    ShowActorCollider = 4,

    /// <summary>A circle round the hero on which his shots begin.</summary>
    ShowPlayerCirleRange = 8,

    /// <summary>A red bar over each monster.</summary>
    ShowMonsterHP = 16,

    /// <summary>A line from the hero to what he aims at.</summary>
    ShowAimLine = 32,

    /// <summary>A yellow bar over each monster: empty, it flinches.</summary>
    ShowMonsterToughness = 64,

    /// <summary>A circle: how far the hero finds somebody to aim at.</summary>
    ShowPlayerAimRadius = 128,

    /// <summary>A blue bar over each monster that attacks when it is full.</summary>
    ShowMonsterAttackCD = 256,

    /// <summary>Circles: green where a unit is, red where it is shown, yellow where it comes to in the next frame if it goes on so.</summary>
    ShowPlaces = 512,
}

/// <summary>Lines over the room for developers.</summary>
public sealed class DeveloperMarks : Component
{
    private const float BarLength = 1;
    private const float BarStep = 0.12f;

    private static readonly int hurtBox = PhysicsLayers.NameToLayer("HurtBox");
    private static readonly int hitBox = PhysicsLayers.NameToLayer("HitBox");
    private static readonly int trigger = PhysicsLayers.NameToLayer("Trigger");
    private static readonly int wall = PhysicsLayers.NameToLayer("Wall");
    private static readonly int platform = PhysicsLayers.NameToLayer("PlatformBox");
    private static readonly Color red = Color.Hex("#FF3030");
    private static readonly Color green = Color.Hex("#30FF30");
    private static readonly Color yellow = Color.Hex("#FFFF30");

    public static DeveloperMark Shown { get; private set; }

    public static void Show(DeveloperMark mark, bool on) => Shown = on ? Shown | mark : Shown & ~mark;

    public static bool IsShown(DeveloperMark mark) => (Shown & mark) != 0;

    /// <summary>Lines of no length of time stay for one picture.</summary>
    protected override void LateUpdate()
    {
        if (Shown == DeveloperMark.None || GameLogic.GameManager.Instance.GetLocalPlayer() is not { Scene: { PhysicsWorld: { } world } room } hero)
        {
            return;
        }

        if (IsShown(DeveloperMark.ShowActorCollider | DeveloperMark.ShowWallCollider))
        {
            foreach (var body in world.GetWorld().Bodies)
            {
                if (body.Enabled && ColorOf(body) is { } color)
                {
                    foreach (var fixture in body.FixtureList)
                    {
                        GameDrawLines.Instance.DrawShape(body.Position, fixture.Shape, color, 0);
                        if (fixture.Shape is ChainShape wire)
                        {
                            GameDrawLines.Instance.Draw(Array.ConvertAll(wire.Vertices, corner => corner + body.Position), color, 0);
                        }
                    }
                }
            }
        }

        if (IsShown(DeveloperMark.ShowPlaces))
        {
            room.players.ForEach(MarkPlaces);
            room.monsters.ForEach(MarkPlaces);
        }

        MarkHero(hero);
        room.monsters.ForEach(MarkMonster);
    }

    /// <summary>Whatever comes near a totem is struck: its reach is red too.</summary>
    private static Color? ColorOf(Body body)
    {
        var layer = body.Layer;
        return IsShown(DeveloperMark.ShowActorCollider) && layer == hurtBox ? Palette.Cobalt
            : IsShown(DeveloperMark.ShowActorCollider) && (layer == hitBox || body.UserData is LSCollider2D { unitObject: DUTotem }) ? red
            : IsShown(DeveloperMark.ShowActorCollider) && layer == trigger ? Palette.Persimmon
            : IsShown(DeveloperMark.ShowWallCollider) && (layer == wall || layer == platform) ? Color.White
            : null;
    }

    private static void MarkHero(Player hero)
    {
        var middle = hero.BodyPosition.ToVector();
        if (IsShown(DeveloperMark.ShowPlayerCirleRange))
        {
            Circle(middle, hero.ShootRange.AsFloat(), green);
        }

        if (IsShown(DeveloperMark.ShowPlayerAimRadius))
        {
            Circle(middle, hero.Weapon?.AimAssistRadius.AsFloat() ?? 0, yellow);
        }

        if (IsShown(DeveloperMark.ShowAimLine) && hero.LockAimTarget is { } target)
        {
            Line(middle, target.BodyPosition.ToVector(), red);
        }
    }

    private static void MarkMonster(Monster monster)
    {
        if (IsShown(DeveloperMark.ShowMonsterRange))
        {
            Circle(monster.BodyPosition.ToVector(), monster.FSM.Data.sightRange.AsFloat(), red);
        }

        if (IsShown(DeveloperMark.ShowMonsterHP))
        {
            Bar(monster, 2, (float)monster.Attr.Hp / monster.Attr.ClampMaxHp, red);
        }

        if (IsShown(DeveloperMark.ShowMonsterToughness) && monster.HaveHurtState)
        {
            Bar(monster, 1, (float)monster.Toughness / monster.Attr.toughness, yellow);
        }

        if (IsShown(DeveloperMark.ShowMonsterAttackCD))
        {
            Bar(monster, 0, monster.Attr.attackCdRatio.AsFloat(), Palette.Cobalt);
        }
    }

    private static void MarkPlaces(Actor unit)
    {
        Circle(unit.Position.ToVector(), 0.4f, green);
        Circle((unit.Position + (unit.Foot?.LastVelocity ?? LSVector2.zero) * Config.FrameIntervalSingle).ToVector(), 0.6f, yellow);
        if (DungeonUnitDisplayManager.Instance.GetDisplayById<DungeonUnitDisplay>(unit.UnitId) is { } shown)
        {
            Circle(shown.Position, 0.5f, red);
        }
    }

    /// <summary>What is missing is drawn white.</summary>
    private static void Bar(Monster monster, int row, float share, Color color)
    {
        var start = (monster.Position + monster.Data.headPositionOffset).ToVector() + new Vector3(-BarLength / 2, row * BarStep, 0);
        var end = start + new Vector3(BarLength, 0, 0);
        var level = Vector3.Lerp(start, end, Math.Clamp(share, 0, 1));
        Line(start, level, color);
        Line(level, end, Color.White);
    }

    private static void Line(Vector3 from, Vector3 to, Color color) => GameDrawLines.Instance.Draw([from, to], color, 0);

    private static void Circle(Vector3 center, float radius, Color color) => GameDrawLines.Instance.DrawCircle(center, radius, color, 0);
}
