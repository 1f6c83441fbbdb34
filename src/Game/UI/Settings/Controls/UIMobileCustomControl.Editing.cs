/*
 * Changes the chosen touch control by drag, arrows and sliders. The edits go straight to the
 * control on the screen and reach the settings only through OnClickSave. SetTouchData has to
 * choose a control first, since the handlers work on selectTouchData. Update watches meanwhile
 * whether the controls still belong to the manager with which the arranging began.
 */
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

public sealed partial class UIMobileCustomControl
{
    public Slider scale;
    public Slider transparency;

    /// <summary>They shift the stick and the buttons inwards.</summary>
    public Slider touchJoystickPadding;
    public Slider skillPadding;

    /// <summary>Of one press of an arrow.</summary>
    public float moveDistance = 10;

    private TouchUIData selectTouchData;

    public void SetTouchData(TouchButtonType type)
    {
        // Only one control may follow the finger, so the one before lets go first. At the first
        // choice there is none.
        selectTouchData?.GetComponent<CustomTouchDrag>()?.CanDrag = false;
        foreach (var control in Touch.Controls)
        {
            if (control.buttonType == type)
            {
                selectTouchData = control;
                break;
            }
        }

        selectTouchData.GetComponent<CustomTouchDrag>().CanDrag = true;
        ShowValues();
    }

    /// <summary>A ring marks the chosen control wherever it goes.</summary>
    protected override void Update()
    {
        if (!Window.isVisible || arranged == null)
        {
            return;
        }

        if (Touch == arranged)
        {
            Panel.MoveCommonAniTo(selectTouchData.images[0].Transform.Position);
        }
        else
        {
            // Friends have begun their run, or it is over: these controls are no longer the player's.
            DropControls();
            // Not through Hide: that would walk over Touch.Controls, which by now are another
            // manager's or gone.
            Window.Hide();
        }
    }

    private void ShowValues()
    {
        // X stands for both axes, because OnScaleValueChanged sets them to the same value.
        scale.SetSilently(selectTouchData.rectTransform.Transform.LocalScale.X);
        transparency.SetSilently(selectTouchData.Transparency);
    }

    private void ResetToDefaultData()
    {
        touchJoystickPadding.SetSilently(0);
        skillPadding.SetSilently(0);
        // Called by hand, as the sliders were set silently. Nothing is stored until the player
        // saves.
        OnPaddingChanged();
        Copy(Touch.GetCurrentDefaultTouchUIData(), false);
        ShowValues();
    }

    private void OnScaleValueChanged(float value) => selectTouchData.rectTransform.Transform.LocalScale = new Vector2(value);

    private void OnTransparencyValueChanged(float value)
    {
        foreach (var image in selectTouchData.images)
        {
            // The slider counts to 255, the alpha to 1: a value of 51 gives 0.2.
            image.Color = image.Color.WithAlpha(value / 255);
        }
    }

    private void OnPaddingChanged() => Touch.ShiftInwards(touchJoystickPadding.Value, skillPadding.Value);

    private void OnClickBtnUp() => Move(0, moveDistance);

    private void OnClickBtnDown() => Move(0, -moveDistance);

    private void OnClickBtnLeft() => Move(-moveDistance, 0);

    private void OnClickBtnRight() => Move(moveDistance, 0);

    private void Move(float x, float y) => selectTouchData.rectTransform.Position += new Vector2(x, y);
}
