using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A button drawn on the screen that holds down an action of the player's controls.</summary>
public sealed class TouchButton : Component, IPointerDown, IPointerUp
{
    private const float PressedScale = 0.92f;

    private bool held;
    private Vector2 restScale;

    public string Action { get; set; } = "";

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!held)
        {
            restScale = Transform.LocalScale;
            Transform.LocalScale = restScale * PressedScale;
            Hold(true);
        }
    }

    public void OnPointerUp(PointerEvent pointer) => Release();

    protected internal override void Update()
    {
        if (held)
        {
            InputMap.OnScreen.MarkActive();
        }
    }

    protected internal override void OnDisable() => Release();

    private void Release()
    {
        if (held)
        {
            // Who has laid it out anew meanwhile has given it its size.
            if (Transform.LocalScale == restScale * PressedScale)
            {
                Transform.LocalScale = restScale;
            }

            Hold(false);
        }
    }

    private void Hold(bool down)
    {
        held = down;
        InputMap.OnScreen.SetButton(Action, down);
    }
}
