/*
 * Runs the window at the end of a run. SetType picks the title, decides whether a hint comes
 * before the list, and starts ShowResult. That routine fills the unlocks and the numbers at once,
 * then waits until the battle is reckoned and the list is open before it shows the awards.
 * ShowGameOverPanel swaps the hint for the list and so lets the routine go on. Awards given
 * through SetAwards must arrive before that wait ends, or ShowResult makes up its own from the
 * cassettes.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The end of a run on a broad screen: what happened, what it brought, and what it opened for the next ones.</summary>
public sealed class UIGameOverPanel : RunEndWindow, ISampled
{
    public GameObject gameOverTip;
    public GameObject missionCompleteTip;

    /// <summary>Comes first after a cleared chapter, with a text about the difficulty or the chapter.</summary>
    public GameObject difficulityHint;
    public Label hintText;

    /// <summary>All but the hint.</summary>
    public GameObject list;
    public UIGameOverStatPanel statPanel;

    // What the run brought and opened; whatever one stands on is told of below
    public GameObject foundPanel;
    public UIInventorySlot awardTemplate;
    public GameObject unlockListPanel;
    public UIInventorySlot unlockTemplate;
    public UIThingDetail detailObj;

    /// <summary>
    /// Null until SetAwards gives some; ShowResult takes null as the sign to reckon the cassettes
    /// itself.
    /// </summary>
    private Dictionary<int, int> awards;
    private CellPool<UIInventorySlot> awardCells;
    private CellPool<UIInventorySlot> unlockCells;
    /// <summary>
    /// Kept so that another SetType can stop the routine of the one before, and two never fill the
    /// same cells.
    /// </summary>
    private RoutineHandle waiting;

    protected override bool IsSeen => window.isVisible && list.ActiveSelf;

    public void SetType(GameOverType type)
    {
        var passed = type == GameOverType.MissionComplete;
        gameOverTip.SetActive(!passed);
        missionCompleteTip.SetActive(passed);
        // The stat panel reads this in its Show, which ShowResult calls, so it has to be set
        // before the routine starts.
        statPanel.missionCompleted = passed;
        HideButtons();
        // A lost run has no hint, and HintAfter may give null for a cleared one; in both cases the
        // list opens at once.
        var hint = passed ? HintAfter(GameLogic.GameManager.Instance.CurrGameDifficulty) : null;
        difficulityHint.SetActive(hint != null);
        list.SetActive(hint == null);
        hintText.Text = hint == null ? "" : Texts.Get(hint);
        StopRoutine(waiting);
        waiting = StartRoutine(ShowResult());
    }

    /// <param name="items">Counts by item id; none where no server gives anything.</param>
    public void SetAwards(Dictionary<int, int> items) => awards = items;

    /// <summary>
    /// Writes its unlocks into the current save's lists, so each call adds them again. The finish
    /// flag is set by hand, as ShowResult would otherwise go on waiting for it.
    /// </summary>
    public void ShowSample()
    {
        awards = new() { [100001] = 1250, [200001] = 3, [200022] = 12 };
        PlayerSaveData.Current.statData.stat_OneGameUnlockHeroIndex.Add(1);
        PlayerSaveData.Current.statData.stat_OneGameUnlockAssetID.AddRange([111, 301]);
        PlayerSaveData.Current.statData.stat_OneGameUnlockUpgradeCardID.Add(2011);
        GameManager.Instance.BattleEndCalculateFinish = true;
        SetType(GameOverType.GameOver);
    }

    private void ShowGameOverPanel()
    {
        difficulityHint.SetActive(false);
        // ShowResult waits for the list to be active, so this is what lets the awards appear after
        // a hint.
        list.SetActive(true);
        UIEvents.Select(null);
    }

    /// <summary>The server may take a moment.</summary>
    private IEnumerator<Wait> ShowResult()
    {
        awardTemplate.GameObject.SetActive(false);
        ShowUnlocks();
        statPanel.Show();
        // Waits at least one frame, even if all is ready. Testing the list as well keeps the
        // cassettes from counting up and the awards from being selected behind the hint.
        do
        {
            yield return Wait.NextFrame;
        }
        while (!GameManager.Instance.BattleEndCalculateFinish || !list.ActiveSelf);

        // A server's award holds what was picked up
        awards ??= new() { [GameConfig.Item_Material_Cassette_ID] = UIManager.Instance.OriginalCassette + GameManager.Instance.BattleEndCassetteAward };
        // Cassettes are told by the stat panel, so the next line leaves them out of the cells. If
        // the awards hold none, 0 is passed and the panel stays at what was picked up.
        statPanel.CountCassettes(awards.GetValueOrDefault(GameConfig.Item_Material_Cassette_ID));
        var ordered = AwardOrder.OrderInAward(awards).FindAll(static award => award.Key != GameConfig.Item_Material_Cassette_ID);
        var cells = (awardCells ??= new(awardTemplate)).Show(ordered.Count);
        // ShowUnlocks opened the panel only for unlocks; now awards alone are enough too.
        foundPanel.SetActive(cells.Length > 0 || unlockListPanel.ActiveSelf);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].Show(ItemManager.Instance.GetItem(ordered[i].Key), ordered[i].Value, detailObj);
        }

        // With unlocks on show, ShowUnlocks has already selected the first of them, and that
        // choice is kept.
        if (cells.Length > 0 && !unlockListPanel.ActiveSelf)
        {
            cells[0].OnSelect();
        }
    }

    private void ShowUnlocks()
    {
        var run = PlayerSaveData.Current.statData;
        // The type test also drops ids without an asset, since null matches none of the three
        // types.
        var assets = run.stat_OneGameUnlockAssetID.Select(static id => AssetDatabase.Instance.Get(id)?.data).Where(static data => data is GameLogic.ItemData or WeaponData or BombModData).ToList();
        var cards = run.stat_OneGameUnlockUpgradeCardID.Select(static id => UpgradeCardDatabase.Instance.Get(id)).Where(static card => card != null).ToList();
        var heroes = run.stat_OneGameUnlockHeroIndex;
        // One row of cells holds heroes, then assets, then cards, so each later group subtracts
        // the sizes of those before it. With 1 hero, 2 assets and 1 card, cell 3 shows cards[3 - 1
        // - 2], the first card.
        var cells = (unlockCells ??= new(unlockTemplate)).Show(heroes.Count + assets.Count + cards.Count);
        unlockListPanel.SetActive(cells.Length > 0);
        foundPanel.SetActive(cells.Length > 0);
        for (var i = 0; i < cells.Length; i++)
        {
            if (i < heroes.Count)
            {
                cells[i].Show(Hero.GetHeroDataByIndex(heroes[i]), detailObj);
            }
            else if (i < heroes.Count + assets.Count)
            {
                cells[i].Show(assets[i - heroes.Count], detailObj);
            }
            else
            {
                cells[i].Show(cards[i - heroes.Count - assets.Count], detailObj);
            }
        }

        if (cells.Length > 0)
        {
            cells[0].OnSelect();
        }
        else
        {
            detailObj.Show("", "");
        }
    }
}
