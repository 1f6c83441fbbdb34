using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>
/// The root of a screen. Its design is 1080 x 1920 units; the smaller ratio of the window decides how large a unit is, and
/// the rest of the window becomes further room.
/// </summary>
public sealed class Canvas : Component
{
    public const float DesignWidth = 1080;
    public const float DesignHeight = 1920;

    /// <summary>Screens grow no wider than this, however wide the window is; only what bleeds does.</summary>
    public const float WidestColumn = 1240;

    private static readonly List<Canvas> all = [];
    private static readonly UIPainter painter = new();
    private int order;
    private Vector2 window;

    /// <summary>Higher ones lie above.</summary>
    public int Order
    {
        get => order;
        set
        {
            order = value;
            Sort();
        }
    }

    /// <summary>The size in units that its screens are made for; the window has at least that much room.</summary>
    public Vector2 Design
    {
        get;
        set
        {
            field = value;
            Refit();
        }
    } = new(DesignWidth, DesignHeight);

    /// <summary>It fills the window, so nothing below it is drawn: no other canvas and not the world.</summary>
    public bool Covers { get; set; }

    /// <summary>Window pixels of a unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>From the canvas to window pixels, y down.</summary>
    public Matrix3x2 ToPixels { get; private set; } = Matrix3x2.Identity;

    /// <summary>Off for pictures without an interface.</summary>
    public static bool AreDrawn { get; set; } = true;

    internal static IReadOnlyList<Canvas> All => all;

    /// <summary>A canvas that fills the window.</summary>
    public static Canvas Create(string name, int order = 0)
    {
        var obj = new GameObject(name);
        obj.AddComponent<UIRect>();
        var canvas = obj.AddComponent<Canvas>();
        canvas.Order = order;
        return canvas;
    }

    public Vector2 ToCanvas(Vector2 pixels) => Matrix3x2.Invert(ToPixels, out var inverse) ? Vector2.Transform(pixels, inverse) : pixels;

    /// <summary>Follows the window's size.</summary>
    public void Fit()
    {
        var size = new Vector2(App.Width, App.Height);
        if (size == window)
        {
            return;
        }

        window = size;
        var ratio = size / Design;
        Scale = Math.Min(ratio.X, ratio.Y);
        ToPixels = new Matrix3x2(Scale, 0, 0, -Scale, size.X / 2, size.Y / 2);
        var rect = GetComponent<UIRect>();
        rect.SetActual(size / Scale);
        UILayout.Add(rect);
    }

    /// <summary>Even when the window's size has not changed.</summary>
    public void Refit()
    {
        window = default;
        Fit();
    }

    protected internal override void Awake() => Fit();

    protected internal override void OnEnable()
    {
        all.Add(this);
        Sort();
    }

    protected internal override void OnDisable() => all.Remove(this);

    internal static void FitAll()
    {
        foreach (var canvas in all)
        {
            canvas.Fit();
        }
    }

    internal static void DrawAll(DrawList list)
    {
        for (var i = Math.Max(0, all.FindLastIndex(static canvas => canvas.Covers)); AreDrawn && i < all.Count; i++)
        {
            var canvas = all[i];
            painter.Begin(list, canvas.ToPixels, canvas.Scale, snap: true);
            painter.Draw(canvas.GameObject);
        }
    }

    /// <summary>A canvas covers it.</summary>
    internal static bool HidesWorld => all.Exists(static canvas => canvas.Covers);

    internal static void Clear() => all.Clear();

    private static void Sort()
    {
        // Stable: equal ones stay in the order in which they appeared.
        for (var i = 1; i < all.Count; i++)
        {
            for (var j = i; j > 0 && all[j - 1].order > all[j].order; j--)
            {
                (all[j - 1], all[j]) = (all[j], all[j - 1]);
            }
        }
    }
}

/// <summary>Shows widgets in the world, over a unit. It lies below the object.</summary>
public sealed class WorldCanvas : Renderer
{
    /// <summary>Units of its widgets in one of the world.</summary>
    public const float Units = 100;

    private readonly UIPainter painter = new();
    private Vector2 size = new(400, 200);

    public override Rect Bounds => new Rect(-size.X / Units / 2, -size.Y / Units / 2, size.X / Units, size.Y / Units).Transform(Transform.WorldMatrix);

    /// <summary>The room for its widgets, in their units.</summary>
    public Vector2 Size
    {
        get => size;
        set
        {
            size = value;
            Content.SetActual(value);
            Content.MarkDirty();
        }
    }

    /// <summary>The object below which the widgets hang.</summary>
    public UIRect Content
    {
        get
        {
            if (!content.IsAlive())
            {
                var obj = new GameObject("widgets", Transform) { Layer = GameObject.Layer };
                obj.Transform.LocalScale = new Vector2(1 / Units);
                content = obj.AddComponent<UIRect>();
                content.SetActual(size);
            }

            return content;
        }
    }

    private UIRect content;

    public override void Draw(DrawList list)
    {
        var pixels = new Vector2(list.View.M11, list.View.M12).Length();
        painter.Begin(list, Matrix3x2.Identity, pixels, snap: false);
        painter.Draw(Content.GameObject);
    }
}
