using System;
using System.Numerics;
using Common;

namespace Gravenmoor.Engine;

/// <summary>Looks at the world around its object's place and draws it into the window or a texture.</summary>
public sealed class Camera : Component
{
    private float depth;

    /// <summary>The camera that shows the game.</summary>
    public static Camera Main { get; set; }

    /// <summary>Half the height of the view in units.</summary>
    public float OrthographicSize { get; set; } = 7.1f;

    /// <summary>Cameras draw in this order.</summary>
    public float Depth
    {
        get => depth;
        set
        {
            depth = value;
            if (state.Running)
            {
                RenderScene.Remove(this);
                RenderScene.Add(this);
            }
        }
    }

    /// <summary>One bit for each object layer that it shows.</summary>
    public uint CullingMask { get; set; } = uint.MaxValue;

    /// <summary>The share of the window that it fills, y up.</summary>
    public Rect Viewport { get; set; } = Rect.Unit;

    public RenderTexture Target { get; set; }

    /// <summary>Fills its area first; none leaves what is there.</summary>
    public Color? Background { get; set; }

    /// <summary>Moves the picture alone, such as a shake; the object stays in its place.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Takes world positions to pixels of the window or texture, y down.</summary>
    public Matrix3x2 View
    {
        get
        {
            var area = PixelRect;
            var scale = area.Height / (2 * OrthographicSize);
            var position = Transform.Position;
            var view = Matrix3x2.CreateTranslation(-position.X - Offset.X, -position.Y - Offset.Y);
            if (Transform.Rotation is not 0 and var rotation)
            {
                view *= Matrix3x2.CreateRotation(-rotation * (MathF.PI / 180));
            }

            return view * new Matrix3x2(scale, 0, 0, -scale, area.Center.X, area.Center.Y);
        }
    }

    /// <summary>What it sees, in world units.</summary>
    public Rect WorldRect
    {
        get
        {
            Matrix3x2.Invert(View, out var back);
            return PixelRect.Transform(back);
        }
    }

    public float Aspect => PixelRect.Width / PixelRect.Height;

    internal (int Width, int Height) TargetSize => Target == null ? (App.Width, App.Height) : (Target.Width, Target.Height);

    internal Rect PixelRect
    {
        get
        {
            var (width, height) = TargetSize;
            return new Rect(Viewport.X * width, (1 - Viewport.Y - Viewport.Height) * height, Viewport.Width * width, Viewport.Height * height);
        }
    }

    public Vector2 WorldToScreen(Vector2 world) => Vector2.Transform(world, View);

    public Vector2 ScreenToWorld(Vector2 screen) => Matrix3x2.Invert(View, out var back) ? Vector2.Transform(screen, back) : Vector2.Zero;

    /// <summary>0,0 is the lower left corner of its area and 1,1 the upper right one.</summary>
    public Vector2 WorldToViewport(Vector2 world)
    {
        var place = (WorldToScreen(world) - PixelRect.Min) / PixelRect.Size;
        return new Vector2(place.X, 1 - place.Y);
    }

    protected internal override void Awake() => Main = Main.IsAlive() ? Main : this;

    protected internal override void OnEnable() => RenderScene.Add(this);

    protected internal override void OnDisable() => RenderScene.Remove(this);

    protected internal override void OnDestroy()
    {
        if (Main == this)
        {
            Main = null;
        }
    }

    /// <summary>The list of the camera that is drawing, for <see cref="Component.OnPostRender"/>.</summary>
    public static DrawList PostList { get; private set; }

    internal void PostRender(DrawList list)
    {
        PostList = list;
        var components = GameObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component.state.Running && (CallbackTable.Of(component) & Callbacks.OnPostRender) != 0)
            {
                try
                {
                    component.OnPostRender();
                }
                catch (Exception e)
                {
                    Log.Exception(e);
                }
            }
        }

        PostList = null;
    }
}
