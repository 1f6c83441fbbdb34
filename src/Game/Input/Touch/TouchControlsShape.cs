using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows the touch controls whole to fingers, and to whoever arranges them. For all others the buttons lie in a small row at the lower edge, as signs of what is ready, with their keys. Broad screens tell that elsewhere.</summary>
public sealed class TouchControlsShape : Component
{
    /// <summary>From the middle of the lower edge, and how large.</summary>
    private static readonly (TouchButtonType Control, Vector2 Place, float Scale)[] row =
    [
        (TouchButtonType.WeaponSkill, new(462, 84), 0.5f),
        (TouchButtonType.Bomb, new(354, 78), 0.7f),
        (TouchButtonType.Skill, new(258, 78), 0.7f),
        (TouchButtonType.Item, new(162, 78), 0.7f),
        (TouchButtonType.Interact, new(452, 290), 0.8f),
        (TouchButtonType.Help, new(452, 290), 0.8f),
        (TouchButtonType.Sale, new(316, 290), 0.8f),
    ];

    public TouchJoystick joystick;
    public NoOverDrawImage moveArea;

    private bool? isShownWhole;

    protected override void Update()
    {
        var isArranged = GetComponent<UITouchPanelController>().InEditMode;
        moveArea.Hits = isArranged || Hands.MayTouch;
        var manager = GetComponent<BrindlexTouchManager>();
        var isWhole = isArranged || Hands.Touch;
        if (manager.Controls.Count == 0 || (isShownWhole == isWhole && (isWhole || GameBuild.IsKeyboard || IsInRow(manager))))
        {
            return;
        }

        joystick.ring.GameObject.SetActive(isWhole);
        manager.skillBase.GameObject.SetActive(isWhole || !GameBuild.IsKeyboard);
        isShownWhole = isWhole;
        if (isWhole || GameBuild.IsKeyboard)
        {
            manager.RestorePlaces();
            return;
        }

        // The next touch may be a finger's: the stick waits where he has put it.
        manager.ShiftInwards(ConfigSaveData.Current.joystickPadding, 0);
        manager.skillBase.Position = Vector2.Zero;
        foreach (var (kind, place, scale) in row)
        {
            if (manager.Controls.Find(control => control.buttonType == kind) is { } control)
            {
                control.Apply(scale, 255, place);
            }
        }
    }

    /// <summary>Settings that are read anew put the controls back.</summary>
    private static bool IsInRow(BrindlexTouchManager manager) => manager.skillBase.Position.X == 0 && manager.Controls.Find(static control => control.buttonType == row[0].Control)?.rectTransform.Position == row[0].Place;
}
