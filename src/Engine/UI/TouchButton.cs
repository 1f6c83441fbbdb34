using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A button drawn on the screen that holds down an action of the player's controls.</summary>
public sealed class TouchButton : Component, IPointerDown, IPointerUp
{
    private const float PressedScale = 0.92f;

    /// <summary>So many lie on it.</summary>
    private int fingers;
    private Vector2 restScale;

    public string Action { get; set; } = "";

    public void OnPointerDown(PointerEvent pointer)
    {
        if (fingers++ == 0)
        {
            restScale = Transform.LocalScale;
            Transform.LocalScale = restScale * PressedScale;
            InputMap.OnScreen.SetButton(Action, true);
        }
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (fingers > 1)
        {
            fingers--;
        }
        else
        {
            Release();
        }
    }

    protected internal override void Update()
    {
        if (fingers > 0)
        {
            InputMap.OnScreen.MarkActive();
        }
    }

    protected internal override void OnDisable() => Release();

    private void Release()
    {
        if (fingers > 0)
        {
            fingers = 0;

            // Who has laid it out anew meanwhile has given it its size.
            if (Transform.LocalScale == restScale * PressedScale)
            {
                Transform.LocalScale = restScale;
            }

            InputMap.OnScreen.SetButton(Action, false);
        }
    }
}
