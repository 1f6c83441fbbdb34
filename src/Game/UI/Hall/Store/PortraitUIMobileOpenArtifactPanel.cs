/*
 * Runs the reveal of a draw, from laying the cards out to the buttons at the end. OneGacha,
 * FiveGacha and TenGacha go through LayOut, which resets the window, fills the cards and starts
 * Intro. A click or OpenAll then runs OpenSlot for a card; the card that finishes last brings up
 * the closing buttons. New relics open a detail window, and closing it arrives as OnWindowRefresh,
 * which resumes the automatic run and shows the next waiting relic. SetHeld has to be called
 * before cards turn, since OpenDetail compares with its set.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Turns the cards of a draw, one by one or all in a row. A relic that the player never had is introduced at once.</summary>
public sealed class PortraitUIMobileOpenArtifactPanel : UIWindowBase, ISampled
{
    private const float QuickFlip = 0.01f;

    public PortraitUIMobileGachaSlot oneGachaSlot;
    public List<PortraitUIMobileGachaSlot> gachaSlots = [];
    public List<PortraitUIMobileGachaSlot> adGachaSlots = [];

    /// <summary>Card faces by rarity.</summary>
    public PortraitUIMobileGachaFxDisplay[] templates;
    public GameObject turnHint;
    public GameObject tenGachaBtn;
    public GameObject quickGacha;
    public GameObject quickOpen;
    public GameObject backBtn;
    public PlayFmodSoundParam oneGachaSfx = new() { name = "event:/ui/card_laid" };
    public PlayFmodSoundParam tenGachaSfx = new() { name = "event:/ui/cards_laid" };

    /// <summary>
    /// Cards whose relic was introduced in this draw; OpenDetail passes over them.
    /// </summary>
    private readonly HashSet<PortraitUIMobileGachaSlot> openDetailed = [];
    /// <summary>
    /// Filled only while quickFlip is on, and emptied one by one by ShowAllWaitDetail.
    /// </summary>
    private readonly Queue<PortraitUIMobileGachaSlot> waitForShows = [];

    /// <summary>The cards of this draw in their order.</summary>
    private PortraitUIMobileGachaSlot[] cards = [];
    private HashSet<int> held = [];
    private bool fodder;
    private bool oneGacha;
    /// <summary>
    /// Stays on from the click on open all until the next reset; it lets OnWindowRefresh restart
    /// the run and keeps OpenSlot from selecting the next card.
    /// </summary>
    private bool autoFlip;
    private bool quickFlip;
    private int nowIndex;
    /// <summary>
    /// Counts finished turns, not positions, because the player may turn cards in any order.
    /// </summary>
    private int flipped;
    private RoutineHandle openAll;

    private static BrindlexConfig Config => BrindlexConfig.Instance;

    /// <param name="had">Relics that the player knows.</param>
    public void SetHeld(HashSet<int> had, bool isFodder) => (held, fodder) = (had, isFodder);

    public void OneGacha(ItemAttachment item) => LayOut([oneGachaSlot], [item], true);

    /// <summary>
    /// Uses the whole ad set, so there must be an item for every slot in it; TenGacha instead takes
    /// only as many slots as there are items.
    /// </summary>
    public void FiveGacha(ItemAttachment[] items) => LayOut([.. adGachaSlots], items, false);

    public void TenGacha(ItemAttachment[] items) => LayOut([.. gachaSlots.Take(items.Length)], items, false);

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        OnReset();
        PortraitMainMenuTutorialManager.instance?.ForceGoNextInCode(4, TutorialStepType.Gacha);
    }

    /// <summary>A relic's own window was closed.</summary>
    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        if (autoFlip)
        {
            // The old run is stopped first so that two never walk the cards together. If nowIndex
            // is already at the end, the new run finishes at once.
            StopRoutine(openAll);
            openAll = StartRoutine(OpenAll(nowIndex));
        }

        ShowAllWaitDetail();
    }

    public void OpenOneSlot(PortraitUIMobileGachaSlot slot) => StartRoutine(OpenSlot(slot));

    public void ShowSample()
    {
        TenGacha([.. Enumerable.Repeat(0, 10).Select(static (_, i) => new ItemAttachment(new[] { 240101, 240102, 240201, 240103, 200030, 240301, 240104, 240101, 240203, 240401 }[i], 1))]);
        StartRoutine(Sample());

        IEnumerator<Wait> Sample()
        {
            yield return Wait.RealSeconds(0.5f);
            (quickFlip, held) = (true, [.. cards.Select(static card => card.item.ID)]);
            // Nine of ten leaves one card face down and flipped below the total, so the closing
            // part of OpenSlot does not run. As held contains all the cards, no detail window
            // opens either.
            foreach (var card in cards.Take(9))
            {
                yield return Wait.For(StartRoutine(OpenSlot(card)));
            }
        }
    }

    /// <summary>A hand points at it; nobody is held up.</summary>
    private static void Teach(int step, GameObject control) =>
        PortraitMainMenuTutorialStep.Announce(new() { stepType = TutorialStepType.Gacha, tutorialIndex = step, isSoftStep = true }, control);

    private void LayOut(PortraitUIMobileGachaSlot[] slots, ItemAttachment[] items, bool single)
    {
        // The reset must come first: it stops all routines, so after Intro had started it would
        // end that too.
        OnReset();
        (cards, oneGacha) = (slots, single);
        for (var i = 0; i < cards.Length; i++)
        {
            cards[i].SetData(items[i].item);
        }

        FmodPlayer.PlayEventOneShot(default, single ? oneGachaSfx : tenGachaSfx);
        StartRoutine(Intro());
    }

    /// <summary>As soon as the window is there the cards come in, each a little after the last.</summary>
    private IEnumerator<Wait> Intro()
    {
        yield return Wait.NextFrame;
        foreach (var card in cards)
        {
            card.GameObject.SetActive(true);
        }

        yield return Wait.RealSeconds(Config.onShowDelayCanClickTime);
        if (oneGacha)
        {
            Teach(3, cards[0].GameObject);
            UIEvents.Select(cards[0].GameObject);
            // The card can have been turned during the delay, so the hint shows only if it is
            // still face down. The check on flipped guards the quick button in the same way.
            turnHint.SetActive(cards[0].IsFaceDown);
        }
        else if (flipped < cards.Length)
        {
            quickGacha.SetActive(true);
        }
    }

    private IEnumerator<Wait> OpenSlot(PortraitUIMobileGachaSlot slot)
    {
        turnHint.SetActive(false);
        var seconds = quickFlip ? QuickFlip : Config.flipCardDelayTime[slot.Rarity];
        slot.StartPlayFlip(templates, seconds);
        // Waits the full time given to StartPlayFlip, so the card's own Turn, which gets half of
        // it, comes first.
        yield return Wait.RealSeconds(seconds);
        PortraitMainMenuTutorialManager.instance?.ForceGoNextInCode(3, TutorialStepType.Gacha);
        // The card being turned no longer counts as face down, so this finds another one, the
        // first in draw order.
        if (!autoFlip && cards.FirstOrDefault(static card => card.IsFaceDown) is { } closed)
        {
            // The same key turns the next one, and does not look at this again.
            UIEvents.Select(closed.GameObject);
        }

        OpenDetail(slot);
        slot.DonePlayFlip();
        flipped++;
        // Only the last card to finish goes on; the buttons below appear once per draw.
        if (flipped < cards.Length)
        {
            yield break;
        }

        quickGacha.SetActive(false);
        quickOpen.SetActive(false);
        // The pause follows the rarity of the first waiting relic, or entry 0 when none waits.
        yield return Wait.RealSeconds(Config.flipCardDelayTime[waitForShows.TryPeek(out var next) ? next.Rarity : 0]);
        PortraitUIMobileGachaPanel.ShowPrice(tenGachaBtn.GetComponent<PortraitUIMobileWeaponUpgradeTextImagePair>(), fodder, 10, Palette.Persimmon, true);
        tenGachaBtn.SetActive(cards.Length == 10);
        backBtn.SetActive(true);
        Teach(4, backBtn);
        // OnReset blocks the system's back key, and it stays blocked until all cards are turned.
        window.blockSystemBack = false;
        UIEvents.Select(backBtn);
        ShowAllWaitDetail();
    }

    /// <summary>While all cards are skipped through, new relics wait until the end.</summary>
    private void OpenDetail(PortraitUIMobileGachaSlot slot)
    {
        if (slot.Rarity < (int)VoidArtifactRarity.Epic || held.Contains(slot.ArtifactValue.itemID) || openDetailed.Contains(slot))
        {
            return;
        }

        if (!quickFlip)
        {
            // Holds back the remaining cards while the detail window is open; OnWindowRefresh
            // starts again from nowIndex.
            StopRoutine(openAll);
            openDetailed.Add(slot);
            slot.ShowDetail();
        }
        else if (!waitForShows.Contains(slot))
        {
            waitForShows.Enqueue(slot);
        }
    }

    /// <summary>One at a time: closing it brings the next.</summary>
    private void ShowAllWaitDetail()
    {
        if (waitForShows.TryDequeue(out var slot))
        {
            openDetailed.Add(slot);
            slot.ShowDetail();
        }
    }

    private IEnumerator<Wait> OpenAll(int from)
    {
        for (nowIndex = from; nowIndex < cards.Length;)
        {
            // The index moves on before the wait. If the card at index 3 interrupts the run,
            // nowIndex is already 4 and the restart does not visit it again.
            var card = cards[nowIndex++];
            // Cards that the player turned by hand are skipped.
            if (card.IsFaceDown)
            {
                yield return Wait.For(StartRoutine(OpenSlot(card)));
            }
        }
    }

    private void TurnCard() => oneGachaSlot.OnOpen();

    private void OneClickOpenAll()
    {
        autoFlip = true;
        openAll = StartRoutine(OpenAll(0));
        quickGacha.SetActive(false);
        quickOpen.SetActive(true);
    }

    private void QuickOpen()
    {
        // Applies from the next turn on. A card already turning keeps its time, but its new relic
        // is queued, because OpenDetail reads the flag when the turn ends.
        quickFlip = true;
        quickOpen.SetActive(false);
    }

    private void GachaAgain() => PortraitUIMobileGachaPanel.TryGacha((_, isFodder) => PortailtHallUIManager.instance?.TenGacha(isFodder), false, fodder);

    private void OnReset()
    {
        StopAllRoutines();
        (nowIndex, flipped, autoFlip, quickFlip) = (0, 0, false, false);
        window.blockSystemBack = true;
        openDetailed.Clear();
        waitForShows.Clear();
        foreach (var part in (GameObject[])[turnHint, tenGachaBtn, quickGacha, quickOpen, backBtn])
        {
            part.SetActive(false);
        }

        // All three sets are cleared and hidden, since the next draw may use another set than the
        // last.
        foreach (var card in gachaSlots.Concat(adGachaSlots).Append(oneGachaSlot))
        {
            card.Clear();
            card.GameObject.SetActive(false);
        }
    }

    private void Close() => window.OnBtnBack();
}
