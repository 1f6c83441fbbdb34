/*
 * Runs one research place of the mine, for a weapon or a chip, from start to reward. The owning
 * panel calls RefreshUI to look up the target and its duration, then TimeLabelUpdate each second
 * to work out the state from these and the saved start time. Starting and completing are requests
 * to the server; a good reply goes into the save first, and then the whole panel is drawn from it.
 */
using System;
using System.Linq;
using Brindlex.Table;
using Common;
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
    public Label progressLabel;
    public Label researchTimeLabel;
    public GameObject startObj;
    public GameObject adRewardObj;
    public GameObject completeObj;

    /// <summary>No more today.</summary>
    public GameObject reachMaxObj;

    private bool isWeapon;
    private PortraitUIMobileAFKPanel panel;

    /// <summary>Seconds; none for a rarity that nobody researches.</summary>
    private int? duration;

    /// <summary>This build knows what is looked for.</summary>
    private bool isKnown;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private int Target => isWeapon ? Save.currentResearchWeapon.Value : Save.currentResearchChip.Value;

    /// <summary>
    /// Above 0 once the research has begun.
    /// </summary>
    private long Since => isWeapon ? Save.currentResearchWeaponStartTime.Value : Save.currentResearchChipStartTime.Value;

    /// <summary>
    /// TimeLeft is negative for a moment gone by, so a start 90 seconds ago gives 90.
    /// </summary>
    private double Passed => -Since.TimeLeft().TotalSeconds;

    public void RefreshUI(bool weapon, PortraitUIMobileAFKPanel owner)
    {
        (isWeapon, panel) = (weapon, owner);
        GameObject.SetActive(Target > 0);
        if (Target <= 0)
        {
            return;
        }

        isKnown = true;
        if (isWeapon && AssetDatabase.Instance.Get(Target)?.data is WeaponData found)
        {
            slot.RefreshUI(found, 0, false);
            nameLabel.Text = found.LocalizedName();
            duration = WeaponResearchConfigManager.Instance.GetItem(found.rarity)?.ResearchDuration;
        }
        else if (!isWeapon && UpgradeCardDatabase.Instance.Get(Target) is { } chip)
        {
            slot.RefreshUI(chip, 0, false);
            nameLabel.Text = chip.LocalizedName();
            duration = ChipResearchConfigManager.Instance.GetItem(chip.rarity)?.ResearchDuration;
        }
        else
        {
            isKnown = false;
            // A duration from an earlier target may remain here, but isKnown keeps the bar and the
            // time hidden.
            nameLabel.Text = Texts.Get(isWeapon ? "NoticeError_Weapon_Not_Find" : "NoticeError_Chip_Not_Find") + Target;
        }

        TimeLabelUpdate();
    }

    public void TimeLabelUpdate()
    {
        var (isBegun, isDone, seconds) = (isKnown && Since > 0, isKnown && Since > 0 && Passed >= duration, duration ?? 0);
        // The count is shared by both places. With a limit of 3, a count of 2 still allows a start
        // and a count of 3 does not.
        var isOpen = Save.todayResearchCount < ResearchConfigManager.Instance.GetItem(1).MaxResearchNum;
        var isRunning = isBegun && !isDone && duration != null;
        startObj.SetActive(isKnown && !isBegun && isOpen);
        reachMaxObj.SetActive(isKnown && !isBegun && !isOpen);
        adRewardObj.SetActive(isRunning);
        // A target this build does not know can be completed as well, since no remaining time can
        // be shown for it.
        completeObj.SetActive(isDone || !isKnown);
        researchProgress.GameObject.SetActive(isRunning);
        researchTimeLabel.Transform.Parent.GameObject.SetActive(isKnown && !isDone && (duration != null || !isBegun));
        // Three cases: the time until the daily refresh when no more can start today, the
        // remainder while running, otherwise the full duration. Begun 600 seconds ago with a
        // duration of 900, it shows 300 seconds and the bar stands at 67%.
        researchTimeLabel.Text = (!isBegun && !isOpen ? Save.nextDailyRefreshTime.TimeLeft() : TimeSpan.FromSeconds(isRunning ? seconds - (int)Passed : seconds)).ToCDFormat();
        (researchProgress.Max, researchProgress.Value) = (seconds, (float)Math.Clamp(Passed, 0, seconds));
        progressLabel.GameObject.SetActive(isRunning);
        // The lower bound of 1 keeps a missing duration from dividing by zero.
        progressLabel.Text = $"{Math.Round(researchProgress.Value * 100 / Math.Max(seconds, 1))}%";
    }

    public void OnStartBtnClick() => ServiceNetworkManager.Instance.Service.StartResearchAsync(new PlayerRequestStartResearch { isWeapon = isWeapon }, (head, reply) =>
    {
        // On an error nothing changes, and the button stays for another try.
        if (head.Errno == 0)
        {
            Save.SaveResearchData(reply);
            // The other place depends on today's count too, so redrawing this one alone would not
            // do.
            panel.RefreshUI();
        }
    });

    public void OnCompleteBtnClick() => Complete(false);

    public void OnAdRewardBtnClick()
    {
        Log.Info(isWeapon ? "点击武器解锁广告" : "点击芯片解锁广告");
        GameManager.Instance.ShowRewardAD(isWeapon ? RewardAdType.ResearchWeapon : RewardAdType.ResearchChip, () =>
        {
            Log.Info("点击广告成功返回");
            // The request goes out only from the callback, not when the advert is opened.
            Complete(true);
        });
    }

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
            // If target 12 is already known and the reply holds 12 and 15, this gives 15; if the
            // reply holds nothing new, it stays 12. Target and the known levels come from the
            // save, so this must run before SaveResearchData puts the reply there.
            var target = known.ContainsKey(Target) ? (isWeapon ? reply.assetLevel : reply.chipLevel).Keys.FirstOrDefault(id => !known.ContainsKey(id), Target) : Target;
            Save.SaveResearchData(reply);
            panel.RefreshUI();
            PortailtHallUIManager.MarkTold(isWeapon ? new() { newUnlockAssets = [target] } : new() { newUnlockChips = [target] });
            // An id this build cannot find brings no congratulation, though the save already has
            // the reply.
            if (isWeapon && AssetDatabase.Instance.Get(target)?.data is WeaponData weapon)
            {
                PortailtHallUIManager.instance?.ShowAwardCongratulations([], new() { [weapon] = 1 }, null, true);
            }
            else if (!isWeapon && UpgradeCardDatabase.Instance.Get(target) is { } chip)
            {
                PortailtHallUIManager.instance?.ShowAwardCongratulations([], null, new() { [chip] = 1 }, true);
            }
        });
    }
}
