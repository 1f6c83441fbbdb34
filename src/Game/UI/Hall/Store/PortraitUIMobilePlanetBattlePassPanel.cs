/*
 * Shows the chapter pass as planets that hold chapters, and lets the player buy it and collect
 * awards. The panel makes a slot per planet, the planet slot makes one per chapter, and the
 * chapter slot draws its awards and buttons. They all read the same pass data in the player's
 * save, so a change there shows after the next RefreshUI. Buying runs through a dialog and
 * PurchaseRoad, while a chapter slot sends its own request for awards.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Awards for the chapters that were cleared, planet by planet; a pass adds more.</summary>
public sealed class PortraitUIMobilePlanetBattlePassPanel : UIWindowBase, ISampled
{
    public ScrollRect gridView;
    public PortraitUIMobilePlanetBattlePassSlot template;
    public GameObject markBtn;
    public Label btnText;

    private CellPool<PortraitUIMobilePlanetBattlePassSlot> planets;

    /// <summary>Every chapter's awards were taken, on both sides.</summary>
    public static bool IsDone => Pass.receivedPayedChapter?.Count >= GameConfig.ChapterCount;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>
    /// Looked up on each use and not kept, so a replaced data object is seen at once.
    /// </summary>
    private static ChapterBattlePassData Pass => Save.chapterBattlePassData;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI(true);
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        // Passes false to keep the scroll position; only showing the window jumps to the target
        // planet.
        RefreshUI(false);
    }

    public void ShowSample()
    {
        // Replaces the pass data in the current save: chapter 1 is taken on the free side, chapter
        // 2 is open, the others are locked.
        Save.chapterBattlePassData = new ChapterBattlePassData { unlockChapter = [1, 2], receivedFreeChapter = [1] };
        RefreshUI(false);
    }

    private void RefreshUI(bool toUpper)
    {
        btnText.Text = Texts.Get(Pass.buyed ? "UIWindow_Buyed_Btn" : "UIWindow_Buy_ChapterPass_Btn");
        markBtn.SetActive(!Pass.buyed);
        var slots = (planets ??= new(template)).Show(ChapterDataManager.Instance.GetPlanetCount());
        for (var i = 0; i < slots.Length; i++)
        {
            // Planets count from 1. One without an entry in PlanetChapters gets an empty list and
            // shows no chapters.
            slots[i].RefreshUI(i + 1, GameConfig.PlanetChapters.GetValueOrDefault(i + 1) ?? []);
        }

        // Comes after the slots are made, because ShowTarget picks one of them.
        if (toUpper)
        {
            ShowTarget();
        }
    }

    /// <summary>The chapter after the last one whose award was taken.</summary>
    private void ShowTarget()
    {
        // With chapters 1 to 3 taken and 5 as the current chapter, the target is min(3, 5) + 1 =
        // 4. An empty or missing list counts as 1, and the target never exceeds ChapterCount.
        var taken = Pass.receivedFreeChapter is { Count: > 0 } chapters ? chapters.Max() : 1;
        var target = Math.Min(GameConfig.ChapterCount, Math.Min(taken, ChapterDataManager.Instance.GetCurrentChapter()) + 1);
        ChapterDataManager.Instance.GetPlanetByChapter(target, out var planet, out _);
        gridView.MoveTo(default, false);
        // Turns the planet number into an index from 0; the lower bound covers a planet number of
        // 0.
        gridView.Reveal(planets[Math.Max(0, planet - 1)].GetComponent<UIRect>(), false);
    }

    private void OnClickBuyBtn()
    {
        // The button keeps its click after the purchase, so an owner gets a hint in place of the
        // dialog.
        if (Pass.buyed)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_ChapterbBattlePass_Haved"));
            return;
        }

        // Without a config row the question is still asked, with an empty price.
        var price = ChapterBattlePassConfigManager.Instance.GetItem(1)?.PriceID.GetCurrencyDisPlay() ?? "";
        UIManager.Instance.confirmationDialog.Ask(Texts.Format("Dialog_Confirm_Cost_Money_4_Mark", price), Buy, Texts.Get("Dialog_Buy_Confirm"), GameObject);
    }

    /// <summary>
    /// The fetch flag from PurchaseRoad goes into the request unchanged.
    /// </summary>
    private void Buy() => PurchaseRoad.Go<CallbackBuyChapterBattlePass>(
        static (fetch, answer) => Service.BuyChapterBattlePassAsync(new PlayerRequestBuyChapterBattlePass { getLastPayedOrderAwardInfo = fetch }, answer),
        static reply => reply.product,
        reply =>
        {
            // Stored first, because RefreshUI reads the save.
            Save.SaveAllItemValue(reply.leftItems);
            RefreshUI(false);
        });

    private void Close() => window.OnBtnBack();
}

/// <summary>A planet with its chapters.</summary>
public sealed class PortraitUIMobilePlanetBattlePassSlot : Component
{
    public Image planetImage;
    public Label planetName;
    public PortraitUIMobilePlanetBattlePassChapterSlot template;

    private CellPool<PortraitUIMobilePlanetBattlePassChapterSlot> spawned;

    public void RefreshUI(int planet, List<int> chapters)
    {
        var row = PlanetCollectionManager.Instance.GetAllItem().Find(row => row.Planet == planet);
        planetName.Text = row?.PlanetName;
        // Planets beyond the last picture share it: planet 7 with 5 pictures gives min(7, 5) - 1 =
        // 4, the last index. The planet has to be at least 1.
        planetImage.Sprite = Sprites.Get(BrindlexConfig.Instance.planetImages[Math.Min(planet, BrindlexConfig.Instance.planetImages.Length) - 1]);
        var slots = (spawned ??= new(template)).Show(chapters.Count);
        for (var i = 0; i < slots.Length; i++)
        {
            // The list holds chapter ids and not positions; each needs a row in the table, as the
            // slot reads it without a null check.
            slots[i].RefreshUI(ChapterBattlePassManager.Instance.GetItem(chapters[i]));
        }
    }
}

/// <summary>What a cleared chapter brings, and what it brings besides with the pass.</summary>
public sealed class PortraitUIMobilePlanetBattlePassChapterSlot : Component
{
    public Label unlockText;
    public PortraitUIMobileUnitDisplay commonAward;
    public PortraitUIMobileUnitDisplay advancedAward;
    public PortraitUIMobileGrayButton takeBtn;
    public PortraitUIMobileGrayButton continueTake;
    public GameObject takenedNode;

    private CellPool<PortraitUIMobileUnitDisplay> commonAwards;
    private CellPool<PortraitUIMobileUnitDisplay> advancedAwards;
    /// <summary>
    /// Set by RefreshUI; Unlocked and the click handlers read it, so they need that call first.
    /// </summary>
    private ChapterBattlePass battlePass;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static ChapterBattlePassData Pass => Save.chapterBattlePassData;

    /// <summary>
    /// A missing list compares as false, so the chapter counts as locked.
    /// </summary>
    private bool Unlocked => Pass.unlockChapter?.Contains(battlePass.Chapter) == true;

    public void RefreshUI(ChapterBattlePass row)
    {
        battlePass = row;
        unlockText.Text = row.ConditionText;
        var freeTaken = Pass.receivedFreeChapter?.Contains(row.Chapter) == true;
        var paidTaken = Pass.receivedPayedChapter?.Contains(row.Chapter) == true;
        // Free awards are never marked as locked, even in a locked chapter; there the gray button
        // and the condition text tell it. Paid awards are locked by the missing pass alone.
        Show(commonAwards ??= new(commonAward), row.FreeItems, false, freeTaken);
        Show(advancedAwards ??= new(advancedAward), row.PayedItems, !Pass.buyed, paidTaken);
        // Take is enabled until the free side is taken. Continue follows for an unlocked chapter
        // whose paid side is still open, and is gray without the pass.
        takeBtn.SetEnable(!freeTaken);
        takeBtn.SetGray(!Unlocked);
        continueTake.SetEnable(!paidTaken && freeTaken && Unlocked);
        continueTake.SetGray(!Pass.buyed);
        takenedNode.SetActive(freeTaken && paidTaken);
    }

    private static void Show(CellPool<PortraitUIMobileUnitDisplay> pool, List<IntKeyValuePair> awards, bool locked, bool taken)
    {
        // Fills the pool first; the loop then marks cells by index and relies on cell i showing
        // award i.
        PortraitUIMobileShopVipCard.Show(pool, awards);
        for (var i = 0; i < awards.Count; i++)
        {
            // Taken wins over locked, so a collected award keeps its mark whatever the pass says.
            if (taken)
            {
                pool[i].SetTaken();
            }
            else if (locked)
            {
                pool[i].SetLocked();
            }
        }
    }

    private void Take() => OnClickGetAward(true);

    private void Continue() => OnClickGetAward(false);

    /// <summary>The server knows which awards are due.</summary>
    private void OnClickGetAward(bool isNormal)
    {
        // Take checks only the chapter and Continue only the pass. ConditionText is shown as it
        // is, while the other hint is a key that has to be looked up.
        var hint = isNormal && !Unlocked ? battlePass.ConditionText : !isNormal && !Pass.buyed ? Texts.Get("Notice_Get_After_Buy_Chapter_BattlePass") : null;
        if (hint != null)
        {
            UIManager.Instance.commonHint.ShowHint(hint);
            return;
        }

        // Only the chapter is sent, so both buttons make the same request.
        ServiceNetworkManager.Instance.Service.ReceiveChapterBattlePassAwardAsync(new PlayerRequestReceiveChapterBattlePassAward { chapter = battlePass.Chapter }, static (head, reply) =>
        {
            if (head.Errno == 0)
            {
                // Only the save is updated here; the marks and buttons of the slot change with its
                // next RefreshUI.
                Save.SaveGetItems(reply.getItems, true, true);
            }
        });
    }
}
