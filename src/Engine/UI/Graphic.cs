using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>What a widget shows.</summary>
public abstract class Graphic : Component, IColored
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Grey, flash, brightness; the colour comes on top.</summary>
    public Look Look { get; set; } = Look.Plain;

    /// <summary>The pointer meets it; what lies below does not get the touch.</summary>
    public bool Hits { get; set; }

    /// <summary>What lies on it moves along, such as the label of a button that sinks.</summary>
    public virtual Vector2 ContentOffset => Vector2.Zero;

    protected Look Painted => Look.Tinted(Color);

    public abstract void Draw(UIPainter painter, Rect area);

    /// <summary>The area that its drawing covers.</summary>
    public virtual Rect Covers(Rect area) => area;
}

/// <summary>Colours the corners of all that the graphics on its object draw.</summary>
public abstract class MeshEffect : Component
{
    /// <param name="position">A corner, in the widget's own units.</param>
    /// <param name="bounds">What the whole drawing covers.</param>
    public abstract Color ColorAt(Vector2 position, Rect bounds, Color color);
}

/// <summary>Takes touches without drawing anything.</summary>
public sealed class NoOverDrawImage : Graphic
{
    public NoOverDrawImage() => Hits = true;

    /// <summary>Else it only hears that the mouse is on it: a click is meant for the game below.</summary>
    public bool Clicks { get; set; } = true;

    public override void Draw(UIPainter painter, Rect area)
    {
    }
}

/// <summary>Opacity and reach of everything on its object and below.</summary>
public sealed class UIGroup : Component, IColored
{
    public float Alpha { get; set; } = 1;

    /// <summary>Its controls answer.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>The pointer meets it; else it goes through.</summary>
    public bool Hits { get; set; } = true;

    Color IColored.Color
    {
        get => Color.White.WithAlpha(Alpha);
        set => Alpha = value.A;
    }
}

/// <summary>Shows what lies below only inside its area, or inside a picture that is stretched over it.</summary>
public sealed class Mask : Component
{
    private readonly ClipShape shape = new();

    /// <summary>How far from the left and right, and from the upper and lower edge, the content fades out.</summary>
    public Vector2 Softness { get; set; }

    public Sprite Art { get; set; }

    /// <summary>None when the upright area alone will do.</summary>
    internal ClipShape Shape(Rect area, in Matrix3x2 toPixels)
    {
        if (Art == null && MathF.Abs(toPixels.M12) < 0.0001f)
        {
            return null;
        }

        shape.Set(Art, area, toPixels);
        return shape;
    }
}
