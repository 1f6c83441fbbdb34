/*
 * Builds the rows in which the player rebinds battle buttons and fills them from the shown
 * device's map. Open calls BuildRows first, then RedrawUI, which gives each row its binding and
 * icon and ends with CheckAllConflict. The hasConflict found there is what Close and Keep ask
 * before they leave the screen or store anything. SelectFirstRow goes by the visibility RedrawUI
 * has just set, so it has to come after it.
 */
using System.Collections.Generic;
using System.Linq;
using Gravenmoor.Engine;

namespace Brindlex;

// One row for each action of the battle that can be bound.
public sealed partial class ControlRemapping_Brindlex
{
    public InputFieldInfo_Brindlex rowTemplate;

    private readonly List<InputFieldInfo_Brindlex> rows = [];

    /// <summary>A key or button does two things.</summary>
    private bool hasConflict;

    private void BuildRows()
    {
        // Rows outlive the closing of the window, so a later Open reuses them instead of adding a
        // second set.
        if (rows.Count > 0)
        {
            return;
        }

        foreach (var action in InputMap.Actions)
        {
            if (action.CategoryId == GameInput.BattleCategory && action.Type == InputActionType.Button)
            {
                var row = GameObject.Instantiate(rowTemplate.GameObject, rowTemplate.Transform.Parent).GetComponent<InputFieldInfo_Brindlex>();
                row.actionName = action.Name;
                row.button.OnClick += () => StartRemapping(row);
                rows.Add(row);
            }
        }
    }

    private void RedrawUI()
    {
        HideTips();
        var map = ControllerMap;
        // Set before map falls back to the stored layout: the label still says that no gamepad is
        // there while the rows show the buttons of the last one.
        controllerNameUIText.Text = map == null ? Texts.Get("ActionReMap_No_Gamepad")
            : map.ControllerType == ControllerType.Keyboard ? Texts.Get("ActionReMap_Keyboard") : Controller.Name;

        // Without a gamepad the rows tell the buttons of the last one.
        map ??= string.IsNullOrEmpty(Settings.lastConnectJoystick) ? null : ControllerMap.FromXml(ControllerType.Joystick, Settings.lastConnectJoystick);
        foreach (var row in rows)
        {
            row.ShowName();
            // Just the first key of an action is shown and changed. With no map at all the binding
            // is null and the row is hidden below.
            row.Binding = map?.OfAction(row.actionName).FirstOrDefault();
            row.RefleshIcon(row.Binding == null ? null : Glyph(row.Binding));
            row.GameObject.SetActive(row.Binding != null);
        }

        CheckAllConflict();
    }

    private static KeyGlyph Glyph(ActionElementMap binding) => binding.Map.ControllerType == ControllerType.Joystick
        ? ControllerGlyphs.GetJoystickGlyph(binding.ElementName)
        : ControllerGlyphs.GetKeyboardGlyph(binding.ElementName);

    /// <summary>Marks every row whose key does something else too.</summary>
    private void CheckAllConflict()
    {
        // Has to be cleared first, since the loop can only turn it on.
        hasConflict = false;
        foreach (var row in rows)
        {
            // Two keys for one action are no conflict, as the action ids are equal. Rows filled
            // from the stored layout are not checked either, because no Controller is there.
            var conflict = Controller != null && row.Binding != null && InputMapper.Conflicts(Player, row.Binding).Exists(other => other.ActionId != row.Binding.ActionId);
            row.StatChange(conflict ? ButtonState.Conflict : ButtonState.Normal);
            hasConflict |= conflict;
        }
    }

    /// <summary>
    /// With no visible row, null goes to Select.
    /// </summary>
    private void SelectFirstRow() => UIEvents.Select(rows.Find(static row => row.GameObject.ActiveSelf)?.button.GameObject);
}
