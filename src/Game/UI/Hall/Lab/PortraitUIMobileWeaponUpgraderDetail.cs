/*
 * The window keeps just one root weapon, which SetData must provide before it is shown. RefreshUI
 * reads level, own data and cost anew from the static methods of PortraitUIMobileWeaponUpgrader,
 * so nothing here has to be moved on after a purchase. DoUpgrade checks cost and materials, leaves
 * the purchase to PlatformSaveDataManager and, in its callback, redraws both this window and the
 * weapon list.
 */
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Raises one weapon, level by level.</summary>
public sealed class PortraitUIMobileWeaponUpgraderDetail : UIWindowBase, ISampled
{
    public UIMobileWeaponInfo weaponInfo;

    /// <summary>What each level brings; those that are reached are bright.</summary>
    public PortraitUIMobileWeaponUpgradeTextImagePair[] upgradeLines;
    public PortraitUIMobileWeaponUpgradeAsset[] materials;
    public Button upgradeButton;

    /// <summary>The next level can be had.</summary>
    public GameObject hint;

    /// <summary>Plays when a level was gained.</summary>
    public GameObject animator;

    private AssetData asset;

    /// <summary>
    /// Hidden materials are passed over because ShowCost does not refill them, so their numbers may
    /// belong to an earlier cost. The rest are judged by the counts of the last RefreshUI, not by
    /// the save itself.
    /// </summary>
    private bool HasAll => materials.All(static part => !part.GameObject.ActiveSelf || part.Enough);

    public void SetData(AssetData weapon) => asset = weapon;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        animator.SetActive(false);
        if (asset != null)
        {
            RefreshUI();
        }
    }

    public void RefreshUI()
    {
        var level = PortraitUIMobileWeaponUpgrader.LevelOf(asset.DataId);
        weaponInfo.RefreshUI(PortailtHallUIManager.instance?.GetPlayerAttributeOutGame(), PortraitUIMobileWeaponUpgrader.AtOwnLevel(asset), WeaponDamageDisplayType.WeaponDamage, false);
        for (var i = 0; i < upgradeLines.Length; i++)
        {
            var isReached = i + 1 < level;
            var next = i < asset.upgrade.Length ? AssetDatabase.Instance.Get(asset.upgrade[i])?.data as WeaponData : null;
            upgradeLines[i].GameObject.SetActive(next != null);
            if (next != null)
            {
                // The weapon's own text for this level wins; a null or empty one gives way to a
                // general line with the level and the damage ratio.
                upgradeLines[i].SetText(((WeaponData)asset.data).LocalizedUpgradeAffix(i) is { Length: > 0 } own ? own : Texts.Format("Lab_Weapon_Level", i + 2, next.GetWeaponDamageRatioDisplay()));
            }

            upgradeLines[i].SetTextColor(Palette.Celadon, isReached);
            upgradeLines[i].Enable.Color = isReached ? Color.White : Palette.Dusk;
        }

        // Null when there is no configured next level or the weapon has no plan item. The button
        // then only changes its text and look; DoUpgrade answers the press with an error hint.
        var cost = PortraitUIMobileWeaponUpgrader.CostOf(asset);
        upgradeButton.GetComponentInChildren<Label>(true).Text = Texts.Get(cost != null ? "UI_LevelUp" : "Agent_Maxed");
        upgradeButton.GetComponent<ClayPanel>().Look = cost != null ? Look.Plain : UIArtConfig.Instance.uiGrayMaterial;
        ShowCost(cost);
        // Must follow ShowCost, which fills the counts that HasAll reads. The null check is needed
        // as well: with every material hidden, HasAll is true.
        hint.SetActive(cost != null && HasAll);
    }

    public void DoUpgrade()
    {
        var problem = PortraitUIMobileWeaponUpgrader.CostOf(asset) == null ? "NoticeError_Weapon_Level_Maxed"
            : !HasAll ? "NoticeError_Weapon_UpgradeMaterial_Not_Enough" : null;
        if (problem != null)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(problem));
            return;
        }

        PlatformSaveDataManager.Instance.UpgradeAsset(asset, (_, _) =>
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Weapon_Upgrade_Success"));
            UIManager.Instance.PlayUpgradeSuccessSFX();
            animator.SetActive(true);
            Tween.RestartAll(animator);
            RefreshUI();
            PortailtHallUIManager.instance?.GetWindow<PortraitUIMobileWeaponUpgrader>()?.RefreshUI(true);
        });
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample()
    {
        asset = AssetDatabase.Instance.GetAllWeapon(false).Find(static weapon => weapon.IsRootAsset);
        WindowOnShow();
    }

    private void ShowCost((int Item, int Count)[] cost)
    {
        var parts = cost ?? [];
        for (var i = 0; i < materials.Length; i++)
        {
            materials[i].GameObject.SetActive(i < parts.Length);
            if (i < parts.Length)
            {
                materials[i].RefreshUI(parts[i].Item, parts[i].Count);
            }
        }
    }
}
