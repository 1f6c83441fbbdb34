/*
 * Draws an amplifier in its parts: the picture with level and count, a line for one effect, and a
 * head that joins them with name, type and energy cost. AmplifierHead.Show looks up the mod's
 * amplifier and mod data, draws the picture without clicks, and fills the effect lines from the
 * upgrade table. The picture can also be used alone, with a click handler given at each refresh.
 */
using System;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The picture of an amplifier: a mod, as the upgrade that it stands for.</summary>
public sealed class UIMobileCommonUpgradeModDisplay : Component
{
    public Image icon;
    public Label levelLabel;
    public Label countLabel;

    private bool onlyDisplay;
    private Action onExtraClick;

    /// <summary>
    /// A level or count of 0 or less hides its label. Each call replaces the click handler, so
    /// leaving onClick out drops the earlier one. With null data nothing changes, the old picture
    /// and handler included.
    /// </summary>
    public void RefreshUI(CommonUpgradeData data, int level = 1, int count = -1, bool onlyDisplay = false, Action onClick = null)
    {
        if (data == null)
        {
            Log.Error("ModDisplay数据为空");
            return;
        }

        (this.onlyDisplay, onExtraClick) = (onlyDisplay, onClick);
        countLabel.GameObject.SetActive(count > 0);
        countLabel.Text = StringPool.GetCachedString(Math.Max(count, 0));
        levelLabel.GameObject.SetActive(level > 0);
        levelLabel.Text = StringPool.GetCachedString(Math.Max(level, 0));
        // A missing icon is only logged: the labels stay, and the sprite is cleared so that no
        // earlier picture remains.
        if (string.IsNullOrEmpty(data.icon))
        {
            Log.Error(data.LocalizedName() + "的icon图没配");
        }

        icon.Sprite = string.IsNullOrEmpty(data.icon) ? null : TextureManager.Instance.GetLargeSprite(data.icon);
    }

    /// <summary>
    /// Subscribed here and not in RefreshUI, so that refreshes do not pile up handlers; the fields
    /// are read at the press and so are those of the last refresh.
    /// </summary>
    protected override void Awake() => GetComponent<Button>().OnClick += () =>
    {
        if (!onlyDisplay)
        {
            onExtraClick?.Invoke();
        }
    };
}

/// <summary>One thing that an amplifier does, or will do.</summary>
public sealed class UIMobileModAffixDisplay : Component
{
    public GameObject enableObj;
    public Label detailLabel;

    public void RefreshDisplay(bool enable, string detail)
    {
        enableObj.SetActive(enable);
        detailLabel.Text = detail;
        detailLabel.Color = enable ? Palette.Bisque : Palette.Fog;
    }
}

/// <summary>What every window of an amplifier begins with.</summary>
public sealed class AmplifierHead : Component
{
    public UIMobileCommonUpgradeModDisplay display;
    public Label nameLabel;
    public Label rarityLabel;
    public Label energyCostLabel;
    public UIMobileModAffixDisplay[] affixDisplays;

    public void Show(ModValue mod)
    {
        var (data, kind) = (mod.GetAmplifier(), mod.GetModData());
        display.RefreshUI(data, mod.level, onlyDisplay: true);
        nameLabel.Text = data.LocalizedName();
        rarityLabel.Text = Texts.Get("Mod_Type_" + kind.modType);
        energyCostLabel.Text = StringPool.GetCachedString(data.GetModEnergyCost(mod.level));

        // What it does by itself, then the brands that come with levels.
        affixDisplays[0].RefreshDisplay(true, data.LocalizedDescription());
        for (var i = 1; i < affixDisplays.Length; i++)
        {
            // The first row in table order with at least i brands tells the level at which brand i
            // comes. If levels 1 to 4 had 0, 1, 1 and 2 brands, brand 1 would come at level 2 and
            // brand 2 at level 4.
            var row = ModUpgradeConfigManager.Instance.GetAllItem().FirstOrDefault(row => row.BrandNum >= i);
            affixDisplays[i].GameObject.SetActive(row != null);
            // Without a row the comparison with null is false, so the line, hidden above, is drawn
            // as not enabled.
            affixDisplays[i].RefreshDisplay(row?.Level <= mod.level, Texts.Format("Mod_Brand_At", row?.Level));
        }
    }
}
