/*
 * Shows the details of whichever choice a ChangeSellDataIndex event names, and hides them when
 * that same choice lets go. One index runs over two lists, first OutGameItemData and then datas,
 * so both must be filled in the order in which the choices stand. RefrehUI picks the list and
 * fills in the labels for a weapon, a consumable or anything else.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Tells more of the choice that was touched.</summary>
public sealed class PortraitUIMobileIGAssetDetailPanel : Component
{
    public GameObject rootNode;

    /// <summary>Shown for weapons only.</summary>
    public List<GameObject> weaponObjs = [];
    public Label damageLabel;
    public Label skillLabel;
    public Label cdLabel;
    public Label commonDescLabel;

    /// <summary>Vitality that a use takes.</summary>
    public GameObject vitalityNode;
    public Label vitalityCostLabel;

    /// <summary>The choices that are things of this run; they stand after the others.</summary>
    [Unbound] public DungeonUnitData[] datas = [];

    private int lastIndex = -1;

    /// <summary>The choices that outlast the run; may be none.</summary>
    public List<IntKeyValuePair> OutGameItemData { get; set; }

    private int OutGameCount => OutGameItemData?.Count ?? 0;

    public void Show(bool show) => rootNode.SetActive(show);

    /// <param name="attributes">Of whoever would carry it.</param>
    public void RefrehUI(ActorAttribute attributes, int selectIndex)
    {
        // Everything optional is hidden first, since the branches below only switch on what they
        // need and the first one returns early.
        weaponObjs.ForEach(static obj => obj.SetActive(false));
        vitalityNode.SetActive(false);
        if (selectIndex < OutGameCount)
        {
            commonDescLabel.Text = AwardCard.Of(OutGameItemData[selectIndex].ID, 1).Description;
            return;
        }

        // With 2 choices that outlast the run, index 3 becomes datas[1].
        var data = datas[selectIndex - OutGameCount];
        if (data is AssetData { data: WeaponData weapon })
        {
            weaponObjs.ForEach(static obj => obj.SetActive(true));
            // Where no damage can be given as a number, the weapon's ratio stands in its place.
            damageLabel.Text = UIMobileWeaponInfo.GetDamage(attributes, weapon, WeaponDamageDisplayType.WeaponDamage) is { } damage
                ? StringPool.GetCachedString(damage) : weapon.GetWeaponDamageRatioDisplay();
            var skill = SkillTexts.Of(weapon);
            (skillLabel.Text, cdLabel.Text) = (skill.Name, skill.CoolDown);
            commonDescLabel.Text = string.Join('\n', [skill.Description, .. UIMobileWeaponInfo.AffixesOf(weapon), .. weapon.randomWeaponAffix.Select(static affix => $"<color=celadon>{affix.LocalizedName()}</color>")]);
            // Hides the label's parent, so that whatever else stands in it goes too when the skill
            // has no cooldown.
            cdLabel.Transform.Parent.GameObject.SetActive(skill.CoolDown != null);
        }
        else
        {
            commonDescLabel.Text = AwardCard.Of(data)?.Description ?? "";
            if (data is AssetData { data: ConsumableItemData item })
            {
                vitalityNode.SetActive(true);
                // The carrier's attributes may change the cost; if they are not a player's, the
                // item's own cost is shown.
                vitalityCostLabel.Text = StringPool.GetCachedString((attributes as PlayerAttribute)?.GetFinalVitalityCost(item.GetVitalityCost()) ?? item.GetVitalityCost());
            }
        }
    }

    protected override void OnEnable() => OVEvent.ViewLayerEvent.Connect<ChangeSellDataIndex>(OnSellIndexChange);

    protected override void OnDisable() => OVEvent.ViewLayerEvent.DisConnect<ChangeSellDataIndex>(OnSellIndexChange);

    /// <summary>What was touched last stays when another choice lets go.</summary>
    private void OnSellIndexChange(ChangeSellDataIndex e)
    {
        // An index past both lists is ignored: with 2 and 3 entries, 4 is the last one shown.
        if (e.show && e.index < OutGameCount + datas.Length)
        {
            Show(true);
            RefrehUI(e.attr, e.index);
            // If 3 is touched after 2, the release of 2 finds 3 here and hides nothing.
            lastIndex = e.index;
        }
        else if (!e.show && e.index == lastIndex)
        {
            Show(false);
        }
    }
}
