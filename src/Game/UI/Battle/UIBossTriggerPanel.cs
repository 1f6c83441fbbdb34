/*
 * Tells the player at a boss altar whether it can be started, by showing a tip while the trigger
 * is active.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The player stands at a boss room's altar.</summary>
public sealed class UIBossTriggerPanel : UIWindowBase, ISampled
{
    public GameObject bossStartTip;
    [Optional] public ActionKey useKey;

    private BossTrigger bossTrigger;

    public void SetData(Player player, BossTrigger trigger)
    {
        bossTrigger = trigger;
        useKey?.TellTo(player);
    }

    /// <summary>
    /// Without a trigger the pattern fails, and the tip is hidden.
    /// </summary>
    public void RefreshUI() => bossStartTip.SetActive(bossTrigger is { CurrentState: BossTriggerState.Active });

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
    }

    public void ShowSample() => bossStartTip.SetActive(true);
}
