using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The first gifts for whoever plays with keys or a gamepad: what energy is left, and the first one that can be had selected.</summary>
public sealed class UIInitialUpgradeMachinePanel : UIMobileInitialChipVendor
{
    public Label energyCountText;

    public override void RefreshUI()
    {
        energyCountText.Text = StringPool.GetCachedString(player.Attr.Energy);
        base.RefreshUI();

        // Whoever stands on one that he can still have stays there, and a friend in his pause above it where he is.
        if (InputLimits.CanReceiveKeys(GameObject) && (UIEvents.Selected?.GetComponent<Selectable>() is not { AutoNavigation: true } chosen || !chosen.GameObject.ActiveInHierarchy || !chosen.Transform.IsChildOf(Transform)))
        {
            UIEvents.Select(null);
            UIEvents.SelectFirst(GameObject);
        }
    }
}
