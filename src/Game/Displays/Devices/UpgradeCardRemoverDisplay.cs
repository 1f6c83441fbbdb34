/*
 * Shows players beside the unit whether they own something it can take, opens its removal panel
 * and keeps an idle sound while spawned. Tips fill the HintPair, and its answer decides whether
 * the name carries a key; a change of chips asks the same question again for those still standing
 * there.
 */
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Takes chips off players.</summary>
public sealed class UpgradeCardRemoverDisplay : InteractableDungeonUnitDisplay<UpgradeCardRemover>
{
    private HintPair hints;
    private SoundInstance idleAudio;

    [Optional] public GameObject commonHint;

    /// <summary>The player has nothing that could be taken.</summary>
    [Optional] public GameObject noCardHint;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        hints = new HintPair(commonHint, noCardHint);
        ConnectEvent<UIShowTips>(OnShowTips);
        OVEvent.ViewLayerEvent.Connect<UpdateUpgradeCard>(OnChipsChanged);
        ConnectLocalPlayers<UIShowCardRemovePanel>(OnShowPanel);
        idleAudio = FmodPlayer.PlayEventOnObj(BodyPosition, GameObject, Entity?.Data.idleAudio ?? default);
    }

    public override void OnDisplayDeSpawned()
    {
        idleAudio.DetachAndStopAudio();
        // This event layer is shared, so the handler has to be taken off by hand.
        OVEvent.ViewLayerEvent.DisConnect<UpdateUpgradeCard>(OnChipsChanged);
        base.OnDisplayDeSpawned();
    }

    private void OnShowTips(UIShowTips evt)
    {
        hints.Show(evt, Entity.CanUse(evt.player));
        // Comes after Show, since Serves speaks for the last reader in the list. With nobody left
        // it is true, and the key is switched on again.
        ShowName(evt, hints.Serves);
    }

    /// <summary>Whoever burns his last chip still stands there.</summary>
    private void OnChipsChanged(UpdateUpgradeCard evt)
    {
        hints.LookAgain(Entity.CanUse);
        interactHint?.useKey?.GameObject.SetActive(hints.Serves);
    }

    private void OnShowPanel(UIShowCardRemovePanel evt)
    {
        // A player's event may name another remover.
        if (evt.remover == Entity)
        {
            UIManager.Instance.ShowCardRemovePanel(evt.show, evt.player, evt.remover);
        }
    }
}
