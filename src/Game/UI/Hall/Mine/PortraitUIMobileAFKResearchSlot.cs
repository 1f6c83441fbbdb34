using System;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Finds out about one weapon or one chip at a time.</summary>
public sealed class PortraitUIMobileAFKResearchSlot : Component
{
    public PortraitUIMobileUnitDisplay slot;
    public Label nameLabel;
    public ValueBar researchProgress;
    public Label researchTimeLabel;
    public GameObject startObj;
    public GameObject adRewardObj;
    public GameObject completeObj;

    /// <summary>No more today.</summary>
    public GameObject reachMaxObj;

    private bool isWeapon;
    private PortraitUIMobileAFKPanel panel;
    private int duration;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private int Target => isWeapon ? Save.currentResearchWeapon.Value : Save.currentResearchChip.Value;

    private long Since => isWeapon ? Save.currentResearchWeaponStartTime.Value : Save.currentResearchChipStartTime.Value;

    private double Passed => -Since.TimeLeft().TotalSeconds;

    public void RefreshUI(bool weapon, PortraitUIMobileAFKPanel owner)
    {
        (isWeapon, panel) = (weapon, owner);
        GameObject.SetActive(Target > 0);
        if (Target <= 0)
        {
            return;
        }

        if (isWeapon && AssetDatabase.Instance.Get(Target)?.data is WeaponData found)
        {
            slot.RefreshUI(found, 0, false);
            nameLabel.Text = found.LocalizedName();
            duration = WeaponResearchConfigManager.Instance.GetItem(found.rarity)?.ResearchDuration ?? 0;
        }
        else if (!isWeapon && UpgradeCardDatabase.Instance.Get(Target) is { } chip)
        {
            slot.RefreshUI(chip, 0, false);
            nameLabel.Text = chip.LocalizedName();
            duration = ChipResearchConfigManager.Instance.GetItem(chip.rarity)?.ResearchDuration ?? 0;
        }

        TimeLabelUpdate();
    }

    public void TimeLabelUpdate()
    {
        var (isBegun, isDone) = (Since > 0, Since > 0 && Passed >= duration);
        var isOpen = Save.todayResearchCount < ResearchConfigManager.Instance.GetItem(1).MaxResearchNum;
        startObj.SetActive(!isBegun && isOpen);
        reachMaxObj.SetActive(!isBegun && !isOpen);
        adRewardObj.SetActive(isBegun && !isDone);
        completeObj.SetActive(isDone);
        researchProgress.GameObject.SetActive(isBegun && !isDone);
        researchTimeLabel.Text = (!isBegun && !isOpen ? Save.nextDailyRefreshTime.TimeLeft()
            : TimeSpan.FromSeconds(isBegun && !isDone ? duration - (int)Passed : duration)).ToCDFormat();
        (researchProgress.Max, researchProgress.Value) = (duration, (float)Math.Clamp(Passed, 0, duration));
    }

    public void OnStartBtnClick() => ServiceNetworkManager.Instance.Service.StartResearchAsync(new PlayerRequestStartResearch { isWeapon = isWeapon }, (head, reply) =>
    {
        if (head.Errno == 0)
        {
            Save.SaveResearchData(reply);
            panel.RefreshUI();
        }
    });

    public void OnCompleteBtnClick() => Complete(false);

    public void OnAdRewardBtnClick() => GameManager.Instance.ShowRewardAD(isWeapon ? RewardAdType.ResearchWeapon : RewardAdType.ResearchChip, () => Complete(true));

    private void Complete(bool byAd)
    {
        ServiceNetworkManager.Instance.Service.CompleteResearchAsync(new PlayerRequestCompleteResearch { isWeapon = isWeapon, byAd = byAd }, (head, reply) =>
        {
            if (head.Errno != 0)
            {
                return;
            }

            // It is another one than was looked for when a gift has brought that.
            var known = isWeapon ? Save.statData.assetLevel : Save.statData.upgradecardLevel;
            var target = known.ContainsKey(Target) ? (isWeapon ? reply.assetLevel : reply.chipLevel).Keys.FirstOrDefault(id => !known.ContainsKey(id), Target) : Target;
            Save.SaveResearchData(reply);
            panel.RefreshUI();
            if (isWeapon)
            {
                PortailtHallUIManager.instance?.ShowAwardCongratulations([], new() { [(WeaponData)AssetDatabase.Instance.Get(target).data] = 1 }, null, true);
            }
            else
            {
                PortailtHallUIManager.instance?.ShowAwardCongratulations([], null, new() { [UpgradeCardDatabase.Instance.Get(target)] = 1 }, true);
            }
        });
    }
}
