using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>The named layers, back to front.</summary>
public static class SortingLayers
{
    public static readonly string[] Names = ["Floor", "CharacterBG", "Default", "Character", "CharacterFG", "Effect", "UI"];

    /// <summary>An unknown name counts as "Default".</summary>
    public static int IndexOf(string name)
    {
        var index = Array.IndexOf(Names, name);
        return index >= 0 ? index : Math.Max(0, Array.IndexOf(Names, "Default"));
    }
}

/// <summary>Sorts all that is drawn on its object and below as one item.</summary>
public sealed class SortingGroup : Component
{
    private string sortingLayer = "Default";

    public string SortingLayer
    {
        get => sortingLayer;
        set
        {
            sortingLayer = value;
            LayerIndex = SortingLayers.IndexOf(value);
        }
    }

    public int SortingOrder { get; set; }

    /// <summary>Stands for itself also below another group.</summary>
    public bool SortAtRoot { get; set; }

    internal int LayerIndex { get; private set; } = SortingLayers.IndexOf("Default");

    protected internal override void OnEnable() => RenderScene.GroupsChanged(Transform);

    protected internal override void OnDisable() => RenderScene.GroupsChanged(Transform);
}

/// <summary>Something to see in the scene. Draws itself into the list of every camera that looks at it.</summary>
public abstract class Renderer : Component, IColored
{
    private string sortingLayer = "Default";

    public string SortingLayer
    {
        get => sortingLayer;
        set
        {
            sortingLayer = value;
            LayerIndex = SortingLayers.IndexOf(value);
        }
    }

    public int SortingOrder { get; set; }

    public Look Look = Look.Plain;

    public Color Color
    {
        get => Look.Tint;
        set => Look.Tint = value;
    }

    /// <summary>Adds its light to what lies behind.</summary>
    public bool Additive
    {
        get => Look.Additive;
        set => Look.Additive = value;
    }

    /// <summary>The area it covers in the world.</summary>
    public abstract Rect Bounds { get; }

    internal int LayerIndex { get; private set; } = SortingLayers.IndexOf("Default");

    internal SortingGroup Group { get; set; }

    internal bool GroupKnown { get; set; }

    /// <summary>The sort key and the clip are set already.</summary>
    public abstract void Draw(DrawList list);
}

public enum SpriteDrawMode
{
    Simple,

    /// <summary>Stretched to <see cref="SpriteRenderer.Size"/> with its border kept.</summary>
    Sliced,

    /// <summary>Repeated over <see cref="SpriteRenderer.Size"/>.</summary>
    Tiled,
}

public sealed class SpriteRenderer : Renderer
{
    public Sprite Sprite { get; set; }

    public Material Material { get; set; }

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    public SpriteDrawMode DrawMode { get; set; }

    /// <summary>In units, around the pivot, for sliced and tiled sprites.</summary>
    public Vector2 Size { get; set; }

    public override Rect Bounds => Local.Transform(Transform.WorldMatrix);

    private Rect Local
    {
        get
        {
            if (Sprite == null)
            {
                return default;
            }

            var (min, max) = DrawMode == SpriteDrawMode.Simple ? (Sprite.Min, Sprite.Max) : (-Size / 2, Size / 2);
            return Rect.FromCorners(
                new Vector2(FlipX ? -max.X : min.X, FlipY ? -max.Y : min.Y),
                new Vector2(FlipX ? -min.X : max.X, FlipY ? -min.Y : max.Y));
        }
    }

    public override void Draw(DrawList list)
    {
        if (Sprite == null)
        {
            return;
        }

        var matrix = Transform.WorldMatrix;
        if (FlipX || FlipY)
        {
            matrix = Matrix3x2.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1) * matrix;
        }

        switch (DrawMode)
        {
            case SpriteDrawMode.Sliced:
                list.Sliced(Sprite, Rect.FromCorners(-Size / 2, Size / 2), 0.01f, matrix, Look, Material);
                break;
            case SpriteDrawMode.Tiled:
                list.Tiled(Sprite, Rect.FromCorners(-Size / 2, Size / 2), matrix, Look, Material);
                break;
            default:
                list.Quad(Sprite, matrix, Look, Material);
                break;
        }
    }
}
