using System.Collections.Generic;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A control of the battle screen, or a pointer that shows where it is.</summary>
public enum TouchButtonType
{
    Move = 0,
    Skill = 1,
    Weapon = 2,
    Bomb = 3,
    BombInTutorial = 4,
    Item = 5,
    Minimap = 6,
    WeaponAttack = 7,
    WeaponSkill = 8,
    WeaponSkillInTutorial = 9,
    Help = 10,
    Sale = 11,
    Interact = 12,
    JoyStickUpMode = 13,
    BombIcon = 14,
    ItemIcon = 15,
    WeaponSkillIcon = 16,
}

public enum TouchJoystickMode
{
    Fixed = 0,
    FollowTouch = 1,
    Dynamic = 2,
}

/// <summary>Directions in which the player walks.</summary>
public enum TouchMoveType
{
    /// <summary>Any; close to an axis it is the axis.</summary>
    All = 0,

    /// <summary>Eight.</summary>
    Star = 1,
}

/// <summary>The hand that holds the buttons.</summary>
public enum TouchControllerMode
{
    Left = 0,
    Right = 1,
}

/// <summary>Where the player has put a control, and how it looks.</summary>
public sealed class TouchUISaveData
{
    public TouchButtonType buttonType;
    public float scale;

    /// <summary>From 0 to 255.</summary>
    public float transparency;
    public Vector2 position;
    public bool enable = true;

    public TouchUISaveData Clone() => (TouchUISaveData)MemberwiseClone();
}

public readonly struct TouchRecordData(float scale, float transparency, Vector2 position)
{
    public readonly float scale = scale;
    public readonly float transparency = transparency;
    public readonly Vector2 position = position;

    public static TouchRecordData Clone(TouchUISaveData entry) => new(entry.scale, entry.transparency, entry.position);
}

/// <summary>A control as the screen was drawn.</summary>
public sealed class TouchUIData : Component
{
    public TouchButtonType buttonType;

    /// <summary>The first one's opacity is the control's.</summary>
    public List<Image> images = [];

    /// <summary>Marks its place and size for two hands.</summary>
    [Optional] public UIRect twoHandTransform;

    /// <summary>At least so much of it can be seen.</summary>
    private const float Rim = 60;

    private UIRect rect;
    private TouchJoystick joystick;

    public UIRect rectTransform => rect ??= GetComponent<UIRect>();

    public TouchJoystick touchJoystick => joystick ??= GetComponentInChildren<TouchJoystick>(true);

    public bool Enable
    {
        get => GameObject.ActiveSelf;
        set => GameObject.SetActive(value);
    }

    /// <summary>The attack has no button of its own; taps and the simulation see to it.</summary>
    public bool AlwaysHidden => buttonType == TouchButtonType.WeaponAttack;

    public float Transparency => images.Count == 0 ? 255 : images[0].Color.A * 255;

    /// <summary>Also where the place itself lies beyond the edge of this window.</summary>
    public bool IsMovedFrom(Vector2 position) => rectTransform.Position != Within(position);

    public void Apply(float scale, float transparency, Vector2 position)
    {
        rectTransform.Position = Within(position);
        rectTransform.Transform.LocalScale = new Vector2(scale);
        foreach (var image in images)
        {
            image.Color = image.Color.WithAlpha(transparency / 255);
        }
    }

    /// <summary>A place from a wider window may lie beyond the edge of this one.</summary>
    private Vector2 Within(Vector2 position)
    {
        var screen = GetComponentInParent<Canvas>().GetComponent<UIRect>().Rect;
        var side = screen.Width / 2 - Rim;

        // The player may have shifted all controls of this side inwards.
        var shift = Transform.Parent.GameObject.GetComponent<UIRect>().Position.X;
        return Vector2.Clamp(position, new Vector2(-side - shift, 0), new Vector2(side - shift, screen.Height - Rim));
    }
}
