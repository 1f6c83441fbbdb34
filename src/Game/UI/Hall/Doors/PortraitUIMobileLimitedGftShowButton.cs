using System;
using System.Collections.Generic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A gift that is offered for a while, with what is left of the time.</summary>
public sealed class PortraitUIMobileLimitedGftShowButton : Component
{
    public Label timeCountLabel;

    private RoutineHandle counting;

    public ShopGiftData gift { get; private set; }

    public void RefreshUI(ShopGiftData offered)
    {
        gift = offered;
        StopRoutine(counting);
        counting = StartRoutine(CountDown());
    }

    /// <summary>Folded away with its column it does not count.</summary>
    protected override void OnEnable()
    {
        if (gift != null)
        {
            RefreshUI(gift);
        }
    }

    public void ClickShowGiftPanel() => PortailtHallUIManager.instance?.ShowShopGiftPanel(gift);

    private IEnumerator<Wait> CountDown()
    {
        timeCountLabel.Text = "";
        if (gift.endTime <= 0)
        {
            yield break;
        }

        for (var left = gift.endTime.TimeLeft(); left > TimeSpan.Zero; left = gift.endTime.TimeLeft())
        {
            timeCountLabel.Text = left.ToCDFormat();
            yield return Wait.RealSeconds(1);
        }

        // Its column may still be unfolding.
        yield return Wait.NextFrame;
        GameObject.SetActive(false);
        GetComponentInParent<PortrailUIMobileLevelMapPage>()?.RefreshDisplayInfos();
    }
}
