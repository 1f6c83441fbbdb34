using System;
using System.Collections.Generic;
using System.Numerics;
using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Fits the portrait design to the window: by its width where it is high enough, else by its height.</summary>
public sealed class FitCanvasScaler : Component
{
    public const float DevelopWidth = Canvas.DesignWidth;
    public const float DevelopHeigh = Canvas.DesignHeight;
    public const float DevelopRate = DevelopHeigh / DevelopWidth;

    /// <summary>The window can be resized, so it is read anew each time.</summary>
    public static float ScreenRate => (float)App.Height / App.Width;

    public static void FitCanvasScalerMatch(Canvas canvasScaler)
    {
        var match = DevelopRate <= ScreenRate ? 0 : 1;
        if (canvasScaler.Match != match)
        {
            canvasScaler.Match = match;
            canvasScaler.Refit();
        }
    }

    protected override void Awake() => FitCanvasScalerMatch(GetComponent<Canvas>());

    protected override void Update() => FitCanvasScalerMatch(GetComponent<Canvas>());
}

/// <summary>Moves along with a scroll view's position.</summary>
public sealed class ScrollRectFollow : Component
{
    public float xRatio = 1;
    public float yRatio = 100;
    public ScrollRect scrollRect;
    public bool Reverse;

    private Vector2 vStart;

    protected override void Awake() => vStart = GetComponent<UIRect>().Position;

    protected override void Start() => scrollRect.OnValueChanged += Follow;

    protected override void OnDestroy()
    {
        if (scrollRect != null)
        {
            scrollRect.OnValueChanged -= Follow;
        }
    }

    private void Follow(Vector2 position)
    {
        var way = Reverse ? Vector2.One - position : position;
        GetComponent<UIRect>().Position = way * new Vector2(xRatio, yRatio) + vStart;
    }
}

/// <summary>A scroll view whose dragging can be switched off.</summary>
public sealed class PortraitUIMobileScrollRect : ScrollRect
{
    public bool Draggable { get; set; } = true;

    public override void OnBeginDrag(PointerEvent pointer)
    {
        if (Draggable)
        {
            base.OnBeginDrag(pointer);
        }
    }

    public override void OnDrag(PointerEvent pointer)
    {
        if (Draggable)
        {
            base.OnDrag(pointer);
        }
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        if (Draggable)
        {
            base.OnEndDrag(pointer);
        }
    }
}

/// <summary>Colours a widget along one axis, from the bottom up or from the left.</summary>
public sealed class SimpleUIGradient : MeshEffect
{
    public enum Type
    {
        Vertical = 0,
        Horizontal = 1,
    }

    public Type GradientType;
    public float Offset;

    /// <summary>Evenly spread colours: "persimmon, marigold".</summary>
    public string gradient
    {
        set => colors = Array.ConvertAll(value.Split(','), static name => Palette.TryRead(name, out var color) ? color : throw new FormatException($"{name} is no colour"));
    }

    private Color[] colors = [];

    public override Color ColorAt(Vector2 position, Rect bounds, Color color)
    {
        if (colors.Length == 0)
        {
            return color;
        }

        var (at, from, length) = GradientType == Type.Vertical ? (position.Y, bounds.Y, bounds.Height) : (position.X, bounds.X, bounds.Width);
        var t = Math.Clamp(length > 0 ? (at - from) / length - Offset : 0, 0, 1) * (colors.Length - 1);
        var first = Math.Min((int)t, colors.Length - 1);
        return Color.Lerp(colors[first], colors[Math.Min(first + 1, colors.Length - 1)], t - first);
    }
}

/// <summary>Takes touches and draws nothing.</summary>
public sealed class NoOverDrawImage : HitArea;

/// <summary>How lists are ordered by their sort buttons.</summary>
public enum OrderBy
{
    Level = 0,
    StarNum = 1,
    Rarity = 2,
}

/// <summary>Told of a new order; true when it is descending.</summary>
public delegate void OrderEvent(OrderBy order, bool descending);

/// <summary>What all screens share of art.</summary>
public sealed class UIArtConfig
{
    private static UIArtConfig instance;

    private UIArtConfig()
    {
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            var letter = rarity.ToString().ToLowerInvariant();
            ChipRarityBackgroundImageConfig.Add(rarity, Sprites.Get("interface/card_chip_" + letter));
            ChipRarityBackgroundImageSmallConfig.Add(rarity, Sprites.Get("icons/frame_" + letter));
        }
    }

    public static UIArtConfig Instance => instance ??= new UIArtConfig();

    /// <summary>The grey look of what cannot be used.</summary>
    public Look uiGrayMaterial { get; } = new(Color.White) { Gray = 1 };

    public Dictionary<Rarity, Sprite> ChipRarityBackgroundImageConfig { get; } = [];

    public Dictionary<Rarity, Sprite> ChipRarityBackgroundImageSmallConfig { get; } = [];
}
