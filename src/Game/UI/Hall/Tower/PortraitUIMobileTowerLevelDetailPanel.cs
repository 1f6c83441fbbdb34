/*
 * Fills the detail window of one tower level from a TowerSlotData and starts a run on it.
 * RefreshUI stores that record, and the refresh and start handlers later read the level back from
 * it, so it has to run before either of them. ShowUnits lays out the level's equipment and chips
 * in one pooled row of cells.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a level of the tower lends the player, and what it gives.</summary>
public sealed class PortraitUIMobileTowerLevelDetailPanel : UIWindowBase, ISampled
{
    public Label levelObj;
    public Label timeObj;

    /// <summary>What was chosen for runs counts here, too.</summary>
    public Label difficulty;
    public Label buildObj;
    public GameObject recommendAgenetGroup;
    public Image heroImage;
    public TowerTickets tickets;

    /// <summary>Weapon, bombs, item and chips.</summary>
    public PortraitUIMobileUnitDisplay unitTemplate;
    public PortraitUIMobileTowerAwardRow[] awardRows;

    /// <summary>
    /// Made on the first ShowUnits and used again after that, so later refreshes share one pool
    /// built on unitTemplate.
    /// </summary>
    private CellPool<PortraitUIMobileUnitDisplay> units;
    private TowerSlotData holderTowerSlotData;

    /// <summary>Midnight brings new tickets, and a new season takes the stars.</summary>
    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        // The stored record is a snapshot, so the same level is looked up in a newly built list to
        // pick up a changed time or new stars.
        RefreshUI(TowerSlotData.All().Find(slot => slot.endLessBattleData == holderTowerSlotData.endLessBattleData));
    }

    public void ShowSample() => RefreshUI(new TowerSlotData(EndLessBattleDataManager.Instance.GetItem(9), false, 95, 1));

    public void RefreshUI(TowerSlotData data)
    {
        holderTowerSlotData = data;
        var row = data.endLessBattleData;
        levelObj.Text = Texts.Format("Tower_Level", row.Level);
        timeObj.Text = data.bestTime > 0 ? Texts.Format("Tower_Best", data.Time) : Texts.Get("Tower_Not_Cleared");
        difficulty.Text = Texts.Format("Tower_Difficulty", Texts.Get(Difficulties.NameOf(GameManager.ChosenDifficulty)));
        buildObj.Text = string.IsNullOrEmpty(row.Build) ? "" : Texts.Get(row.Build);
        recommendAgenetGroup.SetActive(data.Face != null);
        heroImage.Sprite = Sprites.Find(data.Face ?? "");
        ShowUnits(row);
        tickets.RefreshUI();

        // The last argument tests one bit of gainAwardMask: a mask of 5 marks the first and third
        // star as won, and bit 3 belongs to the recommended agent, whose row has no time to beat.
        awardRows[0].RefreshUI(row.Star1Reward, row.Star1RewardNum, row.TimeStar1, data.Has(0));
        awardRows[1].RefreshUI(row.Star2Reward, row.Star2RewardNum, row.TimeStar2, data.Has(1));
        awardRows[2].RefreshUI(row.Star3Reward, row.Star3RewardNum, row.TimeStar3, data.Has(2));
        awardRows[3].RefreshUI(row.SpecifiedCharacterReward, row.SpecifiedCharacterRewardNum, 0, data.Has(3));
    }

    private void ShowUnits(EndLessBattleData row)
    {
        var assets = new List<DungeonItemData>();
        foreach (var id in (ReadOnlySpan<int>)[row.Weapon, row.BombMod, row.Item])
        {
            // An id that leads to no asset with data is left out, so the list may hold fewer than
            // three entries.
            if (AssetDatabase.Instance.Get(id) is AssetData { data: { } found })
            {
                assets.Add(found);
            }
        }

        // Equipment comes first and chips follow: with two assets and three chips there are five
        // cells, and cell 3 shows ChipSet[1].
        var cells = (units ??= new(unitTemplate)).Show(assets.Count + row.ChipSet.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            if (i >= assets.Count)
            {
                cells[i].RefreshUI(UpgradeCardDatabase.Instance.Get(row.ChipSet[i - assets.Count]), 0, false);
            }
            else if (assets[i] is WeaponData weapon)
            {
                cells[i].RefreshUI(weapon, 0, false);
            }
            else
            {
                cells[i].RefreshUI(assets[i], 0, false);
            }
        }
    }

    /// <summary>The server says whether the player still has the strength; if not, it is offered to him.</summary>
    private void StartEndlessBattle()
    {
        // Read before the request, so the answer enters the level that was shown at the press even
        // if the panel has been refilled meanwhile.
        var chapter = holderTowerSlotData.endLessBattleData.Chapter;
        // Without an account the strength check is skipped and the run begins at once.
        if (!ServiceNetworkManager.Instance.HasAccount)
        {
            PortailtHallUIManager.EnterChapter(chapter);
            return;
        }

        StaminaManager.Instance.RequestCheckStamina(result =>
        {
            if (result == MatchmakingError.Success)
            {
                PortailtHallUIManager.EnterChapter(chapter);
            }
        }, false, chapter);
    }

    private void Close() => window.OnBtnBack();
}
