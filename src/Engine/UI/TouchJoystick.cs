using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A stick drawn on the screen. It shows where the finger pulls; what that means is for others on its object.</summary>
public sealed class TouchJoystick : Component, IPointerDown, IBeginDrag, IDrag, IPointerUp
{
    private int owner = -2;
    private Vector2 rest;
    private bool hasRest;

    /// <summary>What moves to the finger.</summary>
    public UIRect ring;

    /// <summary>Lies in the ring and follows the finger.</summary>
    public UIRect knob;

    /// <summary>How far the knob goes from the middle.</summary>
    public float StickRange { get; set; } = 100;

    /// <summary>How much a pull counts for.</summary>
    public float Sensitivity { get; set; } = 1;

    /// <summary>The ring goes where a touch begins.</summary>
    public bool MovesToTouch { get; set; }

    /// <summary>The ring comes along when the finger leaves its range.</summary>
    public bool FollowsTouch { get; set; }

    /// <summary>Of the ring, on its canvas.</summary>
    public Vector2 Middle => Vector2.Transform(Vector2.Zero, ring.Transform.WorldMatrix);

    /// <summary>Goes back to where it stands now after each touch; during one it only stands there for the finger.</summary>
    public void SetRestPosition()
    {
        if (owner == -2)
        {
            rest = ring.Position;
            hasRest = true;
        }
    }

    /// <summary>The ring rests towards this edge of the screen: -1 for the left one.</summary>
    public void RestTowards(int edge)
    {
        if (!hasRest)
        {
            SetRestPosition();
        }

        rest.X = edge * MathF.Abs(rest.X);
        if (owner == -2)
        {
            ring.Position = rest;
        }
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (owner != -2)
        {
            return;
        }

        if (!hasRest)
        {
            SetRestPosition();
        }

        owner = pointer.Id;

        if (MovesToTouch)
        {
            ring.Position += pointer.In(ring.Transform);
        }

        Pull(pointer);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (pointer.Id == owner)
        {
            Pull(pointer);
        }
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (pointer.Id == owner)
        {
            Release();
        }
    }

    protected internal override void Update()
    {
        if (owner != -2)
        {
            InputMap.OnScreen.MarkActive();
        }
    }

    protected internal override void OnDisable() => Release();

    private void Pull(PointerEvent pointer)
    {
        var pull = pointer.In(ring.Transform);
        var length = pull.Length();
        if (length > StickRange)
        {
            var within = pull * (StickRange / length);
            if (FollowsTouch)
            {
                ring.Position += pull - within;
            }

            pull = within;
        }

        knob.Position = pull;
    }

    private void Release()
    {
        owner = -2;
        if (hasRest)
        {
            ring.Position = rest;
            knob.Position = Vector2.Zero;
        }
    }
}
