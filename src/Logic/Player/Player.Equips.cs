/*
 * Keeps the equips in a dictionary by slot, and swaps, drops and announces them. PutOn parts with
 * the old equip, creates the new one from its asset, stores it, calls PickedUp and then sends
 * ActorEquipChanged; DropEquip only takes away. Sending that event also restarts the idle or move
 * action, which takes the weapon's own action name first and the state's as fallback.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>What the hero wears: one equip a slot.</summary>
public partial class Player
{
    /// <summary>
    /// A slot without an equip has no key: PutOn stores nothing that is null, and DropEquip removes
    /// the key.
    /// </summary>
    private readonly Dictionary<EquipSlotType, Equip> equips = [];

    public IReadOnlyDictionary<EquipSlotType, Equip> Equips => equips;

    public Weapon Weapon => equips.GetValueOrDefault(EquipSlotType.Weapon) as Weapon;

    /// <summary>Puts an equip into its slot; the old one falls to the floor or is gone.</summary>
    public void PutOn(AssetData asset, bool dropOld)
    {
        // A null asset, or one whose data is no equip, leaves what is worn untouched.
        if (asset?.data is not EquipData data)
        {
            return;
        }

        asset.spawnType = EAssetSpawnType.Normal;
        var old = equips.GetValueOrDefault(data.slotType);
        if (old != null)
        {
            old.Dropped(dropOld);
            equips.Remove(data.slotType);
            if (data.slotType == EquipSlotType.Weapon)
            {
                // The modifiers belong to the attack actions, so only a replaced weapon clears
                // them, and before the new one is picked up.
                attackActionModifier.Clear();
            }
        }

        var equip = asset.CreateEquip();
        if (equip == null)
        {
            Log.Error($"asset {asset.DataId} makes no equip");
            return;
        }

        equips[data.slotType] = equip;
        // Called after the equip is stored, so that Weapon and Equips already return it while
        // PickedUp runs.
        equip.PickedUp(this);
        var game = GameManager.Instance;
        // Only in the hall is the weapon remembered as the player's selection; the index check
        // keeps a player beyond the array from throwing.
        if (data is WeaponData && game.gameMode == GameManager.GameMode.Hall && PlayerIndex < game.allPrePlayerData.Length)
        {
            game.allPrePlayerData[PlayerIndex].selectedWeaponIndex = asset.DataId;
        }

        SendActorEquipChangedEvent(old, equip);
        Services.Statistics.AddToList(this, "weaponsUseStat", asset.DataId);
        Services.Statistics.Report(this, RunEvent.AssetUsed, null, null, asset.DataId);
        UnlockManager.Instance.OnWeaponUseUpdate(this);
    }

    /// <summary>
    /// An empty slot sends no event at all. A filled one is emptied first, so listeners to both
    /// events find it gone.
    /// </summary>
    public void DropEquip(EquipSlotType slot, bool dropDungeonItem)
    {
        if (equips.TryGetValue(slot, out var equip))
        {
            equip.Dropped(dropDungeonItem);
            equips.Remove(slot);
            SendActorEquipChangedEvent(equip, null);
            SendEquipChangeEvent();
        }
    }

    public void SendEquipChangeEvent() => InvokeEvent(default(EquipChanged));

    /// <summary>Tells the display, and lets a resting or walking body take up the new weapon's pose.</summary>
    public void SendActorEquipChangedEvent(Equip oldEquip, Equip newEquip)
    {
        InvokeEvent(new ActorEquipChanged { oldEquip = oldEquip?.ConfigData, newEquip = newEquip?.ConfigData });
        // Without a state machine, or in another state such as an attack, nothing matches and the
        // running action goes on.
        switch (FSM?.CurrentState)
        {
            case PlayerIdleState:
                PlayIdleAction();
                break;
            case PlayerMoveState:
                PlayMoveActions();
                break;
        }
    }

    internal void PlayIdleAction() => PlayAction(ActionOf(Weapon?.IdleAction, FSM.Data.idle?.actionData), true, null, null);

    internal void PlayMoveActions()
    {
        PlayAction(ActionOf(Weapon?.MoveBodyAction, FSM.Data.move?.actionData), true, ActorRotateToAimDirectionType.RotateOnUpdate, null, null);
        // The feet get a track of their own only when the weapon names an action for them;
        // otherwise the body action plays alone.
        if (!string.IsNullOrEmpty(Weapon?.MoveFootAction))
        {
            ActionPlayer.PlayOtherTrackAction(Weapon.MoveFootAction.ToFinalAction());
        }
    }

    /// <summary>Empty hands take the state's own pose.</summary>
    private static FinalActionData ActionOf(string ofWeapon, string ofState) =>
        (string.IsNullOrEmpty(ofWeapon) ? ofState : ofWeapon).ToFinalAction();
}
