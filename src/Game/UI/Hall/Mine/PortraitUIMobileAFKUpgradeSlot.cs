/*
 * Draws one drone's card and sends its upgrade to the server. RefreshUI must run first: it stores
 * the item and the owning panel that ShowWaiting and the upgrade click use. ShowWaiting redraws
 * only the storage bar, apart from the rest of the card. A successful upgrade copies the reply
 * into the save and then has the owning panel redraw itself.
 */
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>One drone: what it digs, how much waits, and its next level.</summary>
public sealed class PortraitUIMobileAFKUpgradeSlot : Component
{
    public Image icon;
    public Label nameLabel;
    public Label detailLabel;
    public ValueBar progress;
    public Label progressLabel;
    public PortraitUIMobileWeaponUpgradeAsset upgradeCost;
    public GameObject upgradeBtnObj;
    public Label upgradeBtnLabel;
    public GameObject notReachGoalObj;
    public UIMobileRedDotButton badge;

    private int itemID;
    private PortraitUIMobileAFKPanel panel;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>1 for a drone that could fly and does not.</summary>
    public static int GetRedDotNum(int item) => Save.playCount >= 3 && PortraitUIMobileAFKPanel.LevelOf(item) == 0 && AFKRewardManager.Instance.GetItem(item, 1) is { } row && IsReached(row)
        && Save.GetItemNum(GameConfig.Item_Material_MineUAV_ID) >= row.UpgradeCost ? 1 : 0;

    public void RefreshUI(int item, PortraitUIMobileAFKPanel owner)
    {
        (itemID, panel) = (item, owner);
        badge.Wear(item);
        var level = PortraitUIMobileAFKPanel.LevelOf(item);
        var now = AFKRewardManager.Instance.GetItem(item, level);
        // Null once there is no row above the present level; the button, the cost and the unlock
        // hint are then all hidden. Likewise now is null when the present level has no row, so one
        // of the two must exist for the name below.
        var next = AFKRewardManager.Instance.GetItem(item, level + 1);
        icon.Sprite = ItemManager.Instance.GetItem(item).GetSprite();
        nameLabel.Text = (now ?? next).Name + (level > 0 ? $"  {Texts.Format("UI_Level", level)}" : "");
        var isReached = next != null && IsReached(next);
        // The next level's figures are used when it is within reach or nothing is built yet,
        // otherwise the present ones.
        var row = isReached || now == null ? next : now;
        var yield = PortraitUIMobileAFKPanel.PaceOf(row) + "  ·  " + Texts.Format("AFK_Panel_Collect_Store", row.MaxStorage);
        // Three cases: a next level out of reach shows only its unlock text; level 2 with level 3
        // in reach shows level 3's yield worded as the next one; a first build in reach, or a top
        // level, shows the plain yield.
        detailLabel.Text = next != null && !isReached ? Texts.Format("AFK_Panel_Collect_Unlock", next.UnlockDesc)
            : now != null && row == next ? Texts.Format("AFK_Panel_Next", yield) : yield;
        upgradeBtnObj.SetActive(isReached);
        upgradeCost.GameObject.SetActive(isReached);
        notReachGoalObj.SetActive(next != null && !isReached);
        if (isReached)
        {
            upgradeBtnLabel.Text = Texts.Get(level > 0 ? "UI_LevelUp" : "AFK_Build");
            upgradeCost.RefreshUI(GameConfig.Item_Material_MineUAV_ID, next.UpgradeCost);
        }
    }

    public void ShowWaiting()
    {
        // A level without a row hides the bar and skips the lookup in Save.mineUAV, which would
        // throw for an item that has no entry.
        var drone = AFKRewardManager.Instance.GetItem(itemID, PortraitUIMobileAFKPanel.LevelOf(itemID));
        progress.GameObject.SetActive(drone != null);
        if (drone != null)
        {
            var waiting = Save.mineUAV[itemID].ProductNum(itemID);
            (progress.Max, progress.Value) = (drone.MaxStorage, waiting);
            progressLabel.Text = $"{waiting}/{drone.MaxStorage}";
        }
    }

    public void OnUpgradeBtnClick() => ServiceNetworkManager.Instance.Service.MineUAVUpgradeAsync(new PlayerRequestMineUAVUpgrade { itmeID = itemID }, (head, reply) =>
    {
        if (head.Errno == 0)
        {
            // Must come before the save is overwritten, because the amount to fly is read from the
            // drone as it stood before the upgrade.
            FlyItem();
            Save.SaveAllItemValue(reply.items);
            Save.mineUAV.CopyFrom(reply.mineUAV);
            Save.lastMineUAVCollectTime = reply.lastMineUAVCollectTime;
            UIManager.Instance.PlayUpgradeSuccessSFX();
            panel.RefreshUI();
            // LevelOf already reads the new level here, so going from 0 to 1 gives no
            // congratulation and going from 1 to 2 does.
            if (PortraitUIMobileAFKPanel.LevelOf(itemID) > 1)
            {
                PortailtHallUIManager.instance?.ShowCommonCongratulationHint(null);
            }
        }
    });

    /// <summary>What waited is given with the new level.</summary>
    private void FlyItem()
    {
        if (Save.mineUAV.TryGetValue(itemID, out var drone) && drone.ProductNum(itemID) is var waiting and > 0)
        {
            PortraitUIMobileFlyingItemManager.instance?.FlyItem(ItemManager.Instance.GetItem(itemID), waiting, icon.GameObject, panel.bagTarget);
        }
    }

    /// <summary>
    /// The chapter decides first and the episode only within the same chapter: a row for chapter 3,
    /// episode 5 is reached after 3-5 or 4-1, but not after 3-4.
    /// </summary>
    private static bool IsReached(AFKReward row) => row.Chapter < Save.currPassedChapter.Value || (row.Chapter == Save.currPassedChapter.Value && Save.currPassedEpisode.Value >= row.Episode);
}
