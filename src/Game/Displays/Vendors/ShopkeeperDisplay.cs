/*
 * Keeps the shopkeeper's price tip up to date and his idle sound and figure going. The tip is
 * written at spawn, when a tips event comes and when the language changes. When the local player
 * enters his scene, the sound and the animation begin afresh.
 */
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Sells goods; names the price of fresh ones.</summary>
public sealed class ShopkeeperDisplay : InteractableDungeonUnitDisplay<Shopkeeper>
{
    /// <summary>What other goods cost.</summary>
    public TextMesh tip;

    public GameObject tipNode;

    private SoundInstance idleAudio;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();

        // The handler reads nothing from its event, so an empty one serves to set the tip at once.
        OnRefreshUITip(default);
        idleAudio = FmodPlayer.PlayEventOnObj(BodyPosition, GameObject, Entity.Data.idleAudio);
        OVEvent.ViewLayerEvent.Connect<LocalPlayerChangeScene>(OnLocalPlayerSceneEnter);
        ConnectEvent<UIShowTips>(OnRefreshUITip);
    }

    public override void OnDisplayDeSpawned()
    {
        idleAudio.DetachAndStopAudio();
        // This event belongs to a shared channel and was not connected through ConnectEvent, so it
        // is taken off by hand; left on, it would still call a display that has despawned.
        OVEvent.ViewLayerEvent.DisConnect<LocalPlayerChangeScene>(OnLocalPlayerSceneEnter);
        base.OnDisplayDeSpawned();
    }

    protected override void OnLanguageChanged(PewterTools.Localization.OnLanguageChanged evt)
    {
        base.OnLanguageChanged(evt);
        ShowCost();
    }

    private void ShowCost() => tip.Text = string.Format(PewterTools.Localization.Localization.GetByPath("Device/ShopkeeperCost", "{0}"), Entity.RefreshCost);

    private void OnRefreshUITip(UIShowTips e)
    {
        // Whoever cannot have fresh goods has nothing to press for.
        var canRefresh = Entity.CanUse(null);
        interactHint.useKey.GameObject.SetActive(canRefresh);
        tipNode.SetActive(canRefresh);
        ShowCost();
    }

    private void OnLocalPlayerSceneEnter(LocalPlayerChangeScene e)
    {
        // A change to any other scene is no concern of his.
        if (e.newScene == Entity.Scene)
        {
            idleAudio.DetachAndStopAudio();
            idleAudio = FmodPlayer.PlayEventOnObj(BodyPosition, GameObject, Entity.Data.idleAudio);
            if (GameObject.GetComponentInChildren<SkeletonAnimation>() is { } figure && figure.State.GetCurrent(0) is { } current)
            {
                // Sets the same animation again, so that it starts from the beginning; with no
                // figure or nothing playing this is passed over.
                figure.State.SetAnimation(0, current.Animation.Name, current.Loop);
            }
        }
    }
}
