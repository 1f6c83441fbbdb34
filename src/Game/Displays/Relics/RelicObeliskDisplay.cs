/*
 * Passes an obelisk's events on to its hints and panels. Tip events and changes of chips both ask
 * the entity's CanUse, which settles what the pair of hints is told. A menu event opens one of two
 * panels, by the type of the relic's data.
 */
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>An obelisk; tells whoever comes near whether there is something for him.</summary>
public sealed class RelicObeliskDisplay : RelicDisplay<RelicObelisk>
{
    private HintPair hints;

    [Optional] public GameObject commonHint;
    [Optional] public GameObject notAvailableHint;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        // Made before the events are connected, since their handlers use it.
        hints = new HintPair(commonHint, notAvailableHint);
        ConnectEvent<UIShowTips>(OnShowTips);
        // Connected on the shared ViewLayerEvent, so despawning has to undo it by hand.
        OVEvent.ViewLayerEvent.Connect<UpdateUpgradeCard>(OnChipsChanged);
        ConnectLocalPlayers<UIShowRelicObeliskMenu>(OnShowRelicObeliskMenu);
    }

    public override void OnDisplayDeSpawned()
    {
        OVEvent.ViewLayerEvent.DisConnect<UpdateUpgradeCard>(OnChipsChanged);
        base.OnDisplayDeSpawned();
    }

    /// <summary>Whoever takes the one chip that is for him still stands there.</summary>
    private void OnChipsChanged(UpdateUpgradeCard evt) => hints.LookAgain(Entity.CanUse);

    private void OnShowTips(UIShowTips evnt) => hints.Show(evnt, Entity.CanUse(evnt.player));

    private void OnShowRelicObeliskMenu(UIShowRelicObeliskMenu evt)
    {
        // Menu events of other relics arrive here too, and are passed over.
        if (evt.relic != Entity)
        {
            return;
        }

        if (evt.relic.Data is PrefabDataInitialCardObelisk)
        {
            InGameUIManager.instance?.ShowInitialUpgradeMachinePanel(true, evt.player, evt.relic);
        }
        else
        {
            InGameUIManager.instance?.ShowRelicObeliskUpgradePanel(true, evt.player, evt.relic);
        }
    }
}
