/*
 * Puts a box's offer on the one supply panel and takes it down again. The boxes share the static
 * shown, which names the box that filled the panel last, and only that box may clear it or write
 * it again. The state event apart from this shows or hides the box and picks its picture.
 */
using System.Collections.Generic;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A box of what later runs begin with; its offer shows while the player stands beside it.</summary>
public sealed class SupplyBoxDisplay : InteractableDungeonUnitDisplay<SupplyBox>
{
    /// <summary>Whose offer is seen. Whoever steps from one box to the next may be told of the new one first.</summary>
    private static SupplyBoxDisplay shown;

    /// <summary>
    /// Kept so that the offer can be written again in another language.
    /// </summary>
    private UIShowSupply offer;

    /// <summary>A picture for each level.</summary>
    public List<Sprite> displayArray = [];
    public GameObject displayObj;
    public SpriteRenderer spriteRender;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<UIShowSupply>(OnShowSupply);
        ConnectEvent<StateChanged>(OnStateChanage);
    }

    public override void OnDisplayDeSpawned()
    {
        TakeDown();
        base.OnDisplayDeSpawned();
    }

    protected override void OnLanguageChanged(PewterTools.Localization.OnLanguageChanged evt)
    {
        base.OnLanguageChanged(evt);
        // The offer is set together with shown, so the box found here has one to repeat.
        if (shown == this)
        {
            OnShowSupply(offer);
        }
    }

    private void OnShowSupply(UIShowSupply evt)
    {
        // Offers and withdrawals for a player who may not interact here are both passed over.
        if (!GameLogic.GameManager.Instance.IsCanInteract(evt.player))
        {
            return;
        }

        if (!evt.show)
        {
            TakeDown();
            return;
        }

        (shown, offer) = (this, evt);
        // The level is the index, so it must lie within valueData.
        var (data, level) = (evt.data, evt.data.valueData[evt.data.level]);
        var detail = PewterTools.Localization.Localization.GetByPath(data.detail, data.detail);
        if (data.maxLevel > 0)
        {
            detail = detail.Replace("{0}", $" {StringPool.GetCachedString(level.value)} ");
        }

        var title = PewterTools.Localization.Localization.GetByPath(data.title, data.title);
        UIManager.Instance.ShowSupplyPanel(true, evt.player, TextureManager.Instance.GetSprite(data.imagePath), title, detail, level.upgradeCost);
    }

    private void TakeDown()
    {
        // If the second box opens before the first one closes, shown is already the second, and
        // the first leaves the panel alone.
        if (shown == this)
        {
            shown = null;
            UIManager.Instance.ShowSupplyPanel(false, null, null, null, null, -1);
        }
    }

    private void OnStateChanage(StateChanged evt)
    {
        displayObj.SetActive((SupplyBoxState)evt.state == SupplyBoxState.Show);
        // A stage past the last picture keeps the one before: with 3 pictures, stage 3 changes
        // nothing.
        if (evt.stage < displayArray.Count)
        {
            spriteRender.Sprite = displayArray[evt.stage];
        }
    }
}
