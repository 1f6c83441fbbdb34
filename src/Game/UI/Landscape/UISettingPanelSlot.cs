/*
 * Shows one settings row and turns moves, presses and clicks into calls on the panel, which
 * redraws the row through Show; Show must have run before any input, as it sets owner and index.
 */
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A row of the settings; left and right change its value, also on the keyboard.</summary>
public sealed class UISettingPanelSlot : Component, IMove
{
    public Label nameLabel;
    public Label valueLabel;

    private UISettingPanel owner;
    private int index;

    public void Show(UISettingPanel panel, int row, string name, string value)
    {
        (owner, index) = (panel, row);
        (nameLabel.Text, valueLabel.Text) = (name, value);
    }

    public bool OnMove(Vector2 direction)
    {
        // Only the sign of X counts, so 0.3 is a full step.
        if (direction.X == 0)
        {
            return false;
        }

        owner.ChangeSelection(index, direction.X > 0 ? 1 : -1);
        return true;
    }

    private void OnPress() => owner.Press(index);

    private void OnLeftClick() => owner.ChangeSelection(index, -1);

    private void OnRightClick() => owner.ChangeSelection(index, 1);
}
