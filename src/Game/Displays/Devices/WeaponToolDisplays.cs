/*
 * Two weapon devices that tell nearby players through a HintPair whether they can be used. The
 * rack also shows its name and a fixed price; the workbench has an idle sound and opens its
 * upgrade panel on an event sent through the local players.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A rack that gives another weapon for coins.</summary>
public sealed class WeaponChangeToolDisplay : InteractableDungeonUnitDisplay<WeaponChangeTool>
{
    private HintPair hints;

    [Optional] public GameObject commonHint;
    [Optional] public GameObject notAvailableHint;

    /// <summary>What one weapon costs.</summary>
    [Optional] public TextMesh price;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        hints = new HintPair(commonHint, notAvailableHint);
        ConnectEvent<UIShowTips>(OnShowTip);
        // Written once per spawn; without an entity it reads 0.
        if (price != null)
        {
            price.Text = StringPool.GetCachedString(Entity?.Data.cost ?? 0);
        }
    }

    private void OnShowTip(UIShowTips evt)
    {
        hints.Show(evt, Entity.CanUse(evt.player));
        // Leaves the key on even for a player who cannot use the rack; only the signs tell the
        // difference.
        ShowName(evt);
    }
}

/// <summary>A workbench for the held weapon.</summary>
public sealed class WeaponUpgradeToolDisplay : InteractableDungeonUnitDisplay<WeaponUpgradeTool>
{
    private HintPair hints;
    private SoundInstance idleAudio;

    [Optional] public GameObject commonHint;
    [Optional] public GameObject notAvailableHint;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        hints = new HintPair(commonHint, notAvailableHint);
        ConnectEvent<UIShowTips>(OnShowTip);
        ConnectLocalPlayers<UIShowWeaponUpgradeToolPanel>(OnShowPanel);
        idleAudio = FmodPlayer.PlayEventOnObj(BodyPosition, GameObject, Entity?.Data.idleAudio ?? default);
    }

    public override void OnDisplayDeSpawned()
    {
        // The sound was started at spawning and is held only here, so it has to end with the
        // display.
        idleAudio.DetachAndStopAudio();
        base.OnDisplayDeSpawned();
    }

    private void OnShowTip(UIShowTips evt) => hints.Show(evt, Entity.CanUse(evt.player));

    private void OnShowPanel(UIShowWeaponUpgradeToolPanel evt)
    {
        // Each workbench hears the player's event, and only the one named in it answers.
        if (evt.tool == Entity)
        {
            InGameUIManager.instance?.ShowWeaponUpgradePanel(evt.show, evt.player, evt.tool);
        }
    }
}
