/*
 * Windows that each fill themselves through RefreshUI and tell of a weapon, a chip, a bomb, a
 * carried item or an award. Bombs and carried items share UIMobileItemInfo, which hides the cost
 * or cooldown that a thing does not have. The chip window also keeps its list and index, so that
 * its two buttons can call RefreshUI again for a neighbour. ShowSample fills a window with fixed
 * entries from the databases through the same RefreshUI.
 */
using System.Collections.Generic;
using System.Globalization;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Tells of one thing over whatever else is open; a touch beside it closes it.</summary>
public abstract class DetailWindow : UIWindowBase
{
    private void Close() => window.OnBtnBack();
}

/// <summary>A weapon.</summary>
public sealed class UIMobileWeaponDetailPanel : DetailWindow, ISampled
{
    public UIMobileWeaponInfo weaponInfo;
    /// <summary>
    /// Handed on to weaponInfo at each refresh, so a change takes effect with the next RefreshUI.
    /// </summary>
    public bool showRandomAffix = true;

    public void RefreshUI(ActorAttribute attributes, WeaponData weapon, WeaponDamageDisplayType type) => weaponInfo.RefreshUI(attributes, weapon, type, showRandomAffix);

    public void ShowSample()
    {
        // Cloned because level, skill and affixes are set below, and the database's entry must
        // keep its own.
        var sample = (WeaponData)AssetDatabase.Instance.Get(101).data.Clone();
        sample.Level = 3;
        sample.weaponSkill = WeaponSkillDatabase.Instance.Get(sample.fixedWeaponSkill[0]);
        // A new list, so that the cut in the next step does not take affixes out of the database.
        sample.randomWeaponAffix = [.. WeaponAffixDatabase.Instance.objects.Values];
        // Keeps the first two: of 7 affixes, 5 are removed from index 2 on. The database must hold
        // at least two, as a negative count throws.
        sample.randomWeaponAffix.RemoveRange(2, sample.randomWeaponAffix.Count - 2);
        RefreshUI(null, sample, WeaponDamageDisplayType.WeaponDamage);
    }
}

/// <summary>One chip of several, with the ways to its neighbours.</summary>
public sealed class UIMobileChipDetailPanel : DetailWindow, ISampled
{
    public UIMobileChipInfo chipInfo;
    public Button preBtn;
    public Button nextBtn;

    /// <summary>
    /// Always set together with allCardData by RefreshUI, which must have run before Next or
    /// Previous. The list is the caller's own, not a copy.
    /// </summary>
    private int currentIndex;
    private List<UpgradeCardData> allCardData;

    public void RefreshUI(int index, List<UpgradeCardData> allCards)
    {
        (currentIndex, allCardData) = (index, allCards);
        // A single chip has no neighbour to go to.
        preBtn.GameObject.SetActive(allCards.Count > 1);
        nextBtn.GameObject.SetActive(allCards.Count > 1);
        chipInfo.RefreshUI(allCards[index]);
    }

    public void ShowSample() => RefreshUI(0, [UpgradeCardDatabase.Instance.Get(5011), UpgradeCardDatabase.Instance.Get(2011)]);

    /// <summary>
    /// Wraps at the end: of 3 chips, index 2 is followed by (2 + 1) % 3 = 0.
    /// </summary>
    private void Next() => RefreshUI((currentIndex + 1) % allCardData.Count, allCardData);

    /// <summary>
    /// The count is added first because % keeps the sign in C#: from index 0 of 3, (0 + 3 - 1) % 3
    /// = 2, where -1 % 3 would give -1.
    /// </summary>
    private void Previous() => RefreshUI((currentIndex + allCardData.Count - 1) % allCardData.Count, allCardData);
}

/// <summary>A kind of bomb.</summary>
public sealed class UIMobileBombDetailPanel : DetailWindow, ISampled
{
    public UIMobileItemInfo itemInfo;

    /// <summary>As its owner throws it.</summary>
    public void RefreshUI(BombMod bomb) => itemInfo.RefreshUI(bomb.ConfigData, bomb.CD.AsInt());

    /// <summary>
    /// For a bomb that nobody holds: the cooldown comes from the data of its kind, not from a
    /// thrower's BombMod.
    /// </summary>
    public void RefreshUI(BombModData bomb) => itemInfo.RefreshUI(bomb, bomb.cd.AsInt());

    public void ShowSample() => RefreshUI((BombModData)AssetDatabase.Instance.Get(GameConfig.Instance.defaultBombMod).data);
}

/// <summary>Something that a player carries.</summary>
public sealed class UIMobileItemDetailPanel : DetailWindow, ISampled
{
    public UIMobileItemInfo itemInfo;

    /// <param name="owner">Some pay less for a use than others.</param>
    public void RefreshUI(DungeonItemData item, Player owner = null) => itemInfo.RefreshUI(item, owner: owner);

    public void ShowSample() => RefreshUI(AssetDatabase.Instance.Get(301).data);
}

/// <summary>Picture, name and use of a thing, the vitality that it takes and the seconds between two uses.</summary>
public sealed class UIMobileItemInfo : Component
{
    public PortraitUIMobileUnitDisplay itemSlot;
    public Label titleLabel;
    public Label detailLabel;
    public GameObject costObj;
    public Label costLabel;
    public GameObject cdObj;
    public Label cdLabel;

    /// <summary>
    /// Left at 0, seconds hides the cooldown; a caller without one need not pass it.
    /// </summary>
    public void RefreshUI(DungeonItemData item, int seconds = 0, Player owner = null)
    {
        titleLabel.Text = item.LocalizedName();
        detailLabel.Text = item.LocalizedDescription();
        itemSlot.RefreshUI(item, 0, true);
        // Only a ConsumableItemData has a vitality cost. For anything else the cast gives null and
        // the label is emptied, so no earlier item's cost stays in it.
        costObj.SetActive(item is ConsumableItemData);
        costLabel.Text = (item as ConsumableItemData)?.GetVitalityCost(owner).ToString(CultureInfo.InvariantCulture) ?? "";
        // The label below is written even when hidden, which does no harm as both follow the same
        // seconds.
        cdObj.SetActive(seconds > 0);
        cdLabel.Text = Texts.Format("Info_Cooldown", seconds);
    }
}

/// <summary>Something that the player gets.</summary>
public sealed class UIMobileAwardItemDetail : DetailWindow, ISampled
{
    public PortraitUIMobileUnitDisplay awardItem;
    public Label title;
    public Label desc;

    /// <summary>What this build does not know leaves the window as it is.</summary>
    public void RefreshUI(int itemID)
    {
        // An unknown id skips all three fields together, so title, text and picture never come
        // from different items.
        if (Table.ItemManager.Instance.GetItem(itemID) is { } item)
        {
            (title.Text, desc.Text) = (item.Name, item.Desc);
            awardItem.RefreshUI(item, 0, false);
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Done at each showing, so that siblings added since the last time do not come after this
        // window.
        Transform.SetAsLastSibling();
    }

    public void ShowSample() => RefreshUI(GameConfig.Item_Material_Diamond_ID);
}
