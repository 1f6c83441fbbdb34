using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The first gifts for whoever plays with keys or a gamepad: who takes them, with how much energy, and the first one selected.</summary>
public sealed class UIInitialUpgradeMachinePanel : UIMobileInitialChipVendor
{
    public Image heroHead;
    public Label energyCountText;

    public override void RefreshUI()
    {
        heroHead.Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[player.Data.heroIndex]);
        energyCountText.Text = StringPool.GetCachedString(player.Attr.Energy);
        base.RefreshUI();
        UIEvents.Select(null);
        UIEvents.SelectFirst(relicUpgradeSlots[0].GameObject);
    }
}
