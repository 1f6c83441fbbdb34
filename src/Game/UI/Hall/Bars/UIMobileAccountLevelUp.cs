/*
 * Plays the steps of an account level-up: the level first, then each limit that rose, then the
 * items received. RefreshUI resets the window and starts the routine Steps, which waits aniDelay
 * between steps. Each UIMobileAccountLevelUpItem shows an old and a new value and runs its number
 * up with a tween of its own. Hiding the window stops the routine and lets the item cells fly off.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Brindlex.Table;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The account has risen: what that raised, and what came with it, one after the other.</summary>
public sealed class UIMobileAccountLevelUp : UIWindowBase, ISampled
{
    public UIMobileAccountLevelUpItem accountLevel;
    public UIMobileAccountLevelUpItem maxStamina;
    public UIMobileAccountLevelUpItem maxFriends;
    public UIMobileAccountLevelUpItem maxVoidArtifact;
    public GameObject unlockOnline;
    public PortraitUIMobileUnitDisplay displayTempate;
    public float aniDelay = 0.5f;

    private CellPool<PortraitUIMobileUnitDisplay> cells;
    private RoutineHandle delayRefresh;

    public void ShowSample() => RefreshUI(4, 6, new GetItemInfo { getItems = new() { [100002] = 40 } });

    public void Close() => window.OnBtnBack();

    /// <summary>It may come between two presses on the page beneath, and is not told again.</summary>
    public override void WindowOnShow()
    {
        base.WindowOnShow();
        UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
    }

    /// <summary>
    /// The routine is stopped before the cells fly, so that it cannot add another one meanwhile.
    /// </summary>
    public override void WindowOnHide()
    {
        base.WindowOnHide();
        StopRoutine(delayRefresh);
        PortraitUIMobileFlyingItemManager.FlyAll(cells);
    }

    /// <summary>
    /// May be called again while steps still run: the old routine is stopped first, and whatever it
    /// had shown is hidden.
    /// </summary>
    public void RefreshUI(int previousLevel, int currentLevel, GetItemInfo getItems)
    {
        StopRoutine(delayRefresh);
        foreach (var part in (ReadOnlySpan<UIMobileAccountLevelUpItem>)[maxStamina, maxFriends, maxVoidArtifact])
        {
            part.GameObject.SetActive(false);
        }

        (cells ??= new(displayTempate)).Show(0);
        unlockOnline.SetActive(false);
        // Equal values set the number to the old level without a rise, so the later call in Steps
        // runs up from there.
        accountLevel.Show(previousLevel, previousLevel);
        delayRefresh = StartRoutine(Steps(previousLevel, currentLevel, getItems));
    }

    private static void PlaySound() => FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.commonSuccessSfx);

    private IEnumerator<Wait> Steps(int previousLevel, int currentLevel, GetItemInfo getItems)
    {
        yield return Wait.RealSeconds(aniDelay);
        // On broad screens play with others is open from the start.
        var online = GameBuild.IsKeyboard ? null : PortailtHallUIManager.OnlineLevel;
        // The level must be crossed in this very rise: if play opens at 5, going from 4 to 6 shows
        // it, from 5 to 6 does not.
        unlockOnline.SetActive(online != null && previousLevel < online.Level && online.Level <= currentLevel);
        accountLevel.Show(previousLevel, currentLevel);
        PlaySound();
        yield return Wait.RealSeconds(aniDelay);
        // If either level has no row, the limits are skipped and the items still follow.
        if (AccountLevelManager.Instance.GetItem(previousLevel) is { } before && AccountLevelManager.Instance.GetItem(currentLevel) is { } now)
        {
            foreach (var (part, old, value) in (List<(UIMobileAccountLevelUpItem, int, int)>)
                [(maxStamina, before.MaxStamina, now.MaxStamina), (maxFriends, before.MaxFriends, now.MaxFriends), (maxVoidArtifact, before.MaxVoidArtifact, now.MaxVoidArtifact)])
            {
                // Limits that stayed the same remain hidden, as RefreshUI left them, and cost no
                // waiting time.
                if (value > old)
                {
                    part.Show(old, value);
                    PlaySound();
                    yield return Wait.RealSeconds(aniDelay);
                }
            }
        }

        var index = 0;
        // No items at all is allowed. The index grows only for items with a table row, so an
        // unknown id leaves no empty cell.
        foreach (var (item, count) in getItems?.getItems ?? [])
        {
            if (ItemManager.Instance.GetItem(item) is { } row)
            {
                cells.Show(++index);
                cells[index - 1].RefreshUI(row, count, false);
                yield return Wait.RealSeconds(aniDelay);
            }
        }
    }
}

/// <summary>A value before and now.</summary>
public sealed class UIMobileAccountLevelUpItem : Component
{
    public Label previousValue;
    public Label currentValue;

    /// <summary>Seen only when there is a change to tell of.</summary>
    [Optional] public GameObject[] risen;

    private const float running = 0.35f;

    private Tween run;
    /// <summary>
    /// The number now on the label, kept between calls so that a new run can go on from it.
    /// </summary>
    private int shown;
    /// <summary>
    /// Null shows the new value alone; any text, even an empty one, chooses the form of old value
    /// plus gain and is put behind each number as its unit.
    /// </summary>
    private string gainOver;
    private int before;

    /// <summary>The new number runs up from the one that stood there.</summary>
    public void Show(int before, int now)
    {
        (this.before, gainOver) = (before, null);
        Run(now);
    }

    /// <summary>The new value is the old one and what comes to it.</summary>
    public void ShowGain(int before, int now, string unit = "")
    {
        (this.before, gainOver) = (before, unit);
        Run(now);
    }

    private void Run(int now)
    {
        previousValue.Text = StringPool.GetCachedString(before) + gainOver;
        Array.ForEach(risen ?? [], part => part.SetActive(before != now));
        GameObject.SetActive(true);
        run?.Kill();
        // Starts from the number on display, held between both values. From 4 to 6, a fresh label
        // at 0 starts at 4 and one stopped at 5 goes on from 5. Min and Max are needed because
        // Clamp throws when its bounds are reversed.
        var from = Math.Clamp(shown, Math.Min(before, now), Math.Max(before, now));
        run = Tween.Value(from, now, running, ShowNumber, Ease.OutQuad, GameObject);
        // Writes the start at once, without waiting for the tween's first step.
        ShowNumber(from);
    }

    /// <summary>
    /// From 100 to 115 with the unit %, the label ends as 100% followed by +15%; while the rounded
    /// number still equals the old one, no +0 is shown.
    /// </summary>
    private void ShowNumber(float value)
    {
        shown = (int)MathF.Round(value);
        currentValue.Text = gainOver == null ? StringPool.GetCachedString(shown)
            : shown == before ? $"<color=bisque>{before}{gainOver}</color>" : $"<color=bisque>{before}{gainOver}</color>+{shown - before}{gainOver}";
    }
}
