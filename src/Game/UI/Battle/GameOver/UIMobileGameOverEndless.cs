/*
 * Shows how a tower run ended: the stars, the time, and which awards were owned before, won now or
 * are still to win. RefreshUI sets the outcome and hides the award block until the battle has been
 * reckoned up; RefreshGameOverData brings the numbers. Both call ShowRecord, since the record mark
 * needs what each of them stores. Awards travel as bit masks, and the number of a bit is also the
 * index into the mark arrays, itemTemplates and itemsList. Fill then brings in the award cells one
 * by one, with copies of the templates that GetItem makes and reuses.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The end of a run in the tower: its level gives an award for each of three stars and one for playing the agent it recommends.</summary>
public sealed class UIMobileGameOverEndless : RunEndWindow, ISampled
{
    private const int Groups = 4;
    /// <summary>
    /// Bits 0 to 2 are the stars and bit 3 is the recommended agent, in the same order as the
    /// groups in Fill.
    /// </summary>
    private const int AllStars = 0b0111;
    private const int AllAwards = 0b1111;

    public float animateTime = 1.5f;
    public float aniDealy = 0.5f;

    public GameObject gameOverTip;
    public GameObject missionCompleteTip;
    public GameObject rewardObj;
    public GameObject restartBtn;
    public GameObject reChallengeBtn;
    public Label timeValue;
    public Label level;
    public GameObject[] starList;

    // One for each group of awards
    public Image[] awardSigns;
    public PortraitUIMobileUnitDisplay[] itemTemplates;

    // For each group: owned before, still to win, won now
    public GameObject[] rewardsList;
    public GameObject[] undoneList;
    public GameObject[] newRewardsList;

    public GameObject recommendAgenetGroup;
    public Image heroImage;
    public GameObject newRecord;

    /// <summary>
    /// A pool for each group, so there must be as many lists as Groups. Cells are hidden and used
    /// again, not destroyed.
    /// </summary>
    private readonly List<PortraitUIMobileUnitDisplay>[] itemsList = [[], [], [], []];
    private int chapterIndex;
    private bool isNewRecord;
    private RoutineHandle battleEndCheckTask;
    private RoutineHandle refreshData;

    public GameOverType CurrentGameOverType { get; private set; }

    public int EnteredChapter
    {
        get;
        set
        {
            field = value;
            // The save data and the level table are both read by this offset, which is why
            // RefreshGameOverData sets the chapter before anything else.
            chapterIndex = ChapterDataManager.Instance.GetChapterOffset(value);
            level.Text = StringPool.GetCachedString(chapterIndex);
        }
    }

    public int Star
    {
        set
        {
            for (var i = 0; i < starList.Length; i++)
            {
                starList[i].SetActive(value > i);
            }
        }
    }

    /// <summary>Minutes and seconds.</summary>
    public int RoundTime
    {
        set => timeValue.Text = TimeSpan.FromSeconds(value).ToString(@"mm\:ss");
    }

    public void RefreshUI(GameOverType type)
    {
        StopRoutine(battleEndCheckTask);
        CurrentGameOverType = type;
        var lost = type == GameOverType.GameOver;
        gameOverTip.SetActive(lost);
        missionCompleteTip.SetActive(!lost);
        rewardObj.SetActive(false);
        ShowRecord();
        HideButtons();
        battleEndCheckTask = StartRoutine(WaitForBattleEnd());
    }

    /// <param name="oldGainAwardMask">A bit for each award taken before this run.</param>
    /// <param name="newGainAwardMask">The same after it.</param>
    public void RefreshGameOverData(bool passed, int oldGainAwardMask, int newGainAwardMask, int roundTime, int lastBestTime, int chapter)
    {
        EnteredChapter = chapter;
        if (!passed)
        {
            // A lost run wins nothing: with both masks taken from the save, no group can differ
            // between before and now.
            oldGainAwardMask = newGainAwardMask = PlayerSaveData.Current.GetEndlessChapterLevelData(chapterIndex - 1).gainAwardMask;
        }

        var row = EndLessBattleDataManager.Instance.GetItem(chapterIndex);
        var faces = BrindlexConfig.Instance.heroAvatar;
        var recommends = row != null && row.SpecifiedCharacter < faces.Length;
        recommendAgenetGroup.SetActive(recommends);
        if (recommends)
        {
            // The last sign belongs to the agent's group, the one that bit 3 stands for.
            heroImage.Sprite = awardSigns[^1].Sprite = Sprites.Get(faces[row.SpecifiedCharacter]);
        }

        ShowMarks(oldGainAwardMask, newGainAwardMask);
        // A time equal to the best is no record.
        isNewRecord = roundTime < lastBestTime;
        ShowRecord();
        // What counts as everything depends on the level: 7 without a recommended agent, 15 with
        // one. A mask of 7 where an agent is recommended still offers reChallengeBtn; a mask of 0
        // offers restartBtn, and a full one neither.
        var all = newGainAwardMask == (recommends ? AllAwards : AllStars);
        restartBtn.SetActive(!all && newGainAwardMask == 0);
        reChallengeBtn.SetActive(!all && newGainAwardMask > 0);
        // Two fills at once would write into the same cells.
        StopRoutine(refreshData);
        refreshData = StartRoutine(Fill(row));
    }

    public void ShowSample()
    {
        EnteredChapter = 20003;
        RefreshUI(GameOverType.MissionComplete);
        GameManager.Instance.BattleEndCalculateFinish = true;
        (Star, RoundTime) = (2, 185);
        // From mask 1 to mask 3: the first star was owned, the second is won now, the third and
        // the agent's award are still to win. 185 seconds against 200 make a record.
        RefreshGameOverData(true, 1, 3, 185, 200, 20003);
    }

    protected override void Awake()
    {
        base.Awake();
        foreach (var template in itemTemplates)
        {
            template.GameObject.SetActive(false);
        }
    }

    /// <summary>The time may be known before the window opens or after.</summary>
    private void ShowRecord() => newRecord.SetActive(isNewRecord && CurrentGameOverType == GameOverType.MissionComplete);

    private void ShowMarks(int before, int now)
    {
        for (var i = 0; i < Groups; i++)
        {
            // The shift binds before the mask, so this reads bit i of each. Exactly one of the
            // three marks is lit for a group.
            var (had, has) = ((before >> i & 1) != 0, (now >> i & 1) != 0);
            rewardsList[i].SetActive(has && had);
            newRewardsList[i].SetActive(has && !had);
            undoneList[i].SetActive(!has);
        }
    }

    private IEnumerator<Wait> WaitForBattleEnd()
    {
        while (!GameManager.Instance.BattleEndCalculateFinish)
        {
            yield return Wait.NextFrame;
        }

        rewardObj.SetActive(true);
    }

    private IEnumerator<Wait> Fill(EndLessBattleData row)
    {
        foreach (var cells in itemsList)
        {
            // Hidden before the check for a missing row, so that a level without one doesn't keep
            // the cells of the level before.
            cells.ForEach(static cell => cell.GameObject.SetActive(false));
        }

        if (row == null)
        {
            yield break;
        }

        (List<int> Items, List<int> Counts)[] groups =
        [
            (row.Star1Reward, row.Star1RewardNum),
            (row.Star2Reward, row.Star2RewardNum),
            (row.Star3Reward, row.Star3RewardNum),
            (row.SpecifiedCharacterReward, row.SpecifiedCharacterRewardNum),
        ];
        yield return Wait.Seconds(animateTime);
        for (var group = 0; group < Groups; group++)
        {
            var (items, counts) = groups[group];
            // A missing list counts as empty, and an item without a count is left out: three items
            // with two counts give two cells.
            for (var i = 0; i < Math.Min(items?.Count ?? 0, counts?.Count ?? 0); i++)
            {
                GetItem(group, i).RefreshUI(ItemManager.Instance.GetItem(items[i]), counts[i], false);
                yield return Wait.Seconds(aniDealy);
            }
        }
    }

    private PortraitUIMobileUnitDisplay GetItem(int starIndex, int index)
    {
        var cells = itemsList[starIndex];
        // Fill asks for places in order from 0, so an index is at most one past the end, and one
        // new cell is enough.
        if (index == cells.Count)
        {
            var template = itemTemplates[starIndex];
            cells.Add(GameObject.Instantiate(template.GameObject, template.Transform.Parent).GetComponent<PortraitUIMobileUnitDisplay>());
        }

        cells[index].GameObject.SetActive(true);
        return cells[index];
    }
}
