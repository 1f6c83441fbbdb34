using System;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

public enum CursorType
{
    None = 0,
    Normal = 1,
    Pressed = 2,
}

/// <summary>The game's own mouse pointer, in every scene. Its tip lies in the middle of its pictures. A mouse that rests is not in the way.</summary>
public sealed class UICursorManager : Component
{
    /// <summary>Above all windows.</summary>
    private const int CanvasOrder = 1000;

    /// <summary>Share of the window's height, and the least in pixels.</summary>
    private const float Share = 0.09f;
    private const float Least = 64;
    private const float RestSeconds = 4;

    private static UICursorManager instance;

    private Image picture;
    private CursorType currentType;

    /// <summary>Nobody has touched the mouse yet.</summary>
    private double movedAt = double.NegativeInfinity;

    public static void Init()
    {
        if (!instance.IsAlive())
        {
            instance = Canvas.Create("custom_cursor", CanvasOrder).GameObject.AddComponent<UICursorManager>();
        }
    }

    protected override void Awake()
    {
        var obj = new GameObject("pointer", Transform);
        obj.AddComponent<UIRect>();
        picture = obj.AddComponent<Image>();
        obj.SetActive(false);
    }

    protected override void Update()
    {
        var pressed = Input.GetMouseButton(0) || Input.GetMouseButton(1);
        if (pressed || Input.MouseDelta != Vector2.Zero)
        {
            movedAt = GameTime.UnscaledNow;
            Input.CursorVisible = false;
        }

        if (Input.Touches.Length > 0)
        {
            // The system's own one would go along with the finger.
            movedAt = double.NegativeInfinity;
            Input.CursorVisible = false;
        }

        picture.GameObject.SetActive(GameTime.UnscaledNow - movedAt < RestSeconds);
        if (picture.GameObject.ActiveSelf)
        {
            ChangeCustomCursor(pressed ? CursorType.Pressed : CursorType.Normal);
            var canvas = GetComponent<Canvas>();
            var rect = picture.GetComponent<UIRect>();
            rect.Size = new Vector2(Math.Max(Least, App.Height * Share) / canvas.Scale);
            rect.Position = canvas.ToCanvas(Input.Mouse);
        }
    }

    private void ChangeCustomCursor(CursorType type)
    {
        if (type != currentType)
        {
            currentType = type;
            picture.Sprite = Sprites.Get(type == CursorType.Pressed ? BrindlexConfig.Instance.cursorPressed : BrindlexConfig.Instance.cursorNormal);
        }
    }
}
