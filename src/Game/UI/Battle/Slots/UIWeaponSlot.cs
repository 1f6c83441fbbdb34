/*
 * Adds the ammo, the cooldown and the disabled mark of a weapon to the equipment slot. Init
 * connects to the holder's events once, and is ignored after that until DeInit allows it again.
 * LateUpdate reads the weapon each frame and plays the sound when a cooldown ends, while the event
 * handlers show the cues. Both share shouldDoFinshAudio, so their order within a frame matters.
 */
using System;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The weapon and the cooldown of its special attack.</summary>
public sealed class UIWeaponSlot : EquipSlot
{
    public Label ammoText;
    public Image cdImage;
    public Label cdValue;
    public CooldownCues cues;

    /// <summary>The weapon cannot be used now.</summary>
    public GameObject disableObj;

    private Player connected;
    /// <summary>
    /// Set while LateUpdate sees a cooldown, and cleared by the first LateUpdate that finds it
    /// over.
    /// </summary>
    private bool shouldDoFinshAudio;
    private bool inited;

    private Player Holder => holdPlayerDisplay?.Entity;

    public override void Init(PlayerDisplay display)
    {
        if (inited)
        {
            return;
        }

        // This must come first, because Holder reads the display that it stores.
        base.Init(display);
        Disconnect();
        connected = Holder;
        connected.ConnectEvent<WeaponCDCannotUse>(OnWeaponCDCannotUse);
        connected.ConnectEvent<WeaponCDTimeOver>(OnWeaponCDTimeOver);
        connected.ConnectEvent<WeaponAmmoChanged>(OnWeaponAmmoChanged);
        disableObj.SetActive(false);
        ammoText.GameObject.SetActive(false);
        inited = true;
    }

    /// <summary>
    /// Only opens the way for another Init; the events stay connected until that Init or
    /// destruction.
    /// </summary>
    public void DeInit() => inited = false;

    public override void RefreshDisplay()
    {
        base.RefreshDisplay();
        if (Holder != null)
        {
            ammoText.GameObject.SetActive(false);
            WriteAmmo();
        }
    }

    /// <summary>After the unit's events were read: they come at the end of a cooldown.</summary>
    protected override void LateUpdate()
    {
        // Without a holder or a weapon, the cooldown display is left as it was.
        if (Holder is not { Weapon: { } weapon } player)
        {
            return;
        }

        var cooling = !weapon.IsCDFinish;
        cdImage.GameObject.SetActive(cooling);
        cdValue.GameObject.SetActive(cooling);
        disableObj.SetActive(player.disableUseWeapon.IsTrue);
        if (cooling)
        {
            cdImage.Amount = weapon.LeftCDRatio.AsFloat();
            // Rounded up, so 0.2 seconds still reads 1 and 0 is not shown while time is left.
            cdValue.Text = StringPool.GetCachedString((int)MathF.Ceiling(weapon.LeftCDTime.AsFloat()));
            shouldDoFinshAudio = true;
        }
        else if (shouldDoFinshAudio)
        {
            shouldDoFinshAudio = false;
            if (CooldownCues.IsOwn(player))
            {
                FmodPlayer.PlayEventOneShot(player.BodyPosition.ToVector(), GameConfig.Instance.commonAudio.specialAttackCDFinish);
            }
        }
    }

    protected override void OnDestroy() => Disconnect();

    private void Disconnect()
    {
        connected?.DisConnectEvents(this);
        connected = null;
    }

    private void OnWeaponCDCannotUse(WeaponCDCannotUse e) => cues.ShowCannotUse(e.p);

    /// <summary>Chips that shorten the cooldown say so of a ready weapon too.</summary>
    private void OnWeaponCDTimeOver(WeaponCDTimeOver e)
    {
        // At a true end the mark is still set, since LateUpdate clears it only afterwards. For a
        // weapon that was ready already it is false, and no cue is shown.
        if (shouldDoFinshAudio)
        {
            cues.ShowTimeOver();
        }
    }

    private void OnWeaponAmmoChanged(WeaponAmmoChanged e)
    {
        // Hidden text is not kept up to date here; RefreshDisplay writes it anew.
        if (ammoText.GameObject.ActiveInHierarchy)
        {
            WriteAmmo();
        }
    }

    private void WriteAmmo()
    {
        if (Holder.Weapon is { } weapon)
        {
            ammoText.Text = StringPool.ConcatTwoInt(weapon.Ammo, weapon.ConfigData.ammo);
        }
    }
}
