/*
 * Keeps the labels for cassettes, diamonds and stamina in step with the save while the component
 * is enabled. OnEnable subscribes Refresh to the values and OnDisable ends the subscriptions; a
 * touch asks the hall for the shop or stamina panel, and does nothing without a hall. Enabled
 * wallets also enter a shared list, from which Seen picks one.
 */
using System;
using System.Collections.Generic;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What there is to spend; a touch leads to where more comes from.</summary>
public sealed class HallWallet : Component
{
    /// <summary>
    /// Ordered by when each was enabled, so the last living entry is the newest. Enabling and
    /// disabling must stay paired to keep it true.
    /// </summary>
    private static readonly List<HallWallet> shown = [];

    public Label cassette;
    public Label diamond;
    public Label energyAmount;
    public ValueBar vitalitySlider;

    /// <summary>There is stamina for an advert.</summary>
    public GameObject adHint;

    private IDisposable[] watched = [];

    /// <summary>The one that was opened last; none while no page counts what there is.</summary>
    public static HallWallet Seen => shown.FindLast(static wallet => wallet.IsAlive());

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    private static StaminaManager Stamina => StaminaManager.Instance;

    protected override void OnEnable()
    {
        shown.Add(this);
        var save = PlayerSaveData.Current;
        watched = [save.cassette.Subscribe(Refresh), save.diamond.Subscribe(Refresh), save.accountLevel.Subscribe(Refresh), Stamina.StaminaValue.Subscribe(Refresh)];
        Refresh();
    }

    protected override void OnDisable()
    {
        shown.Remove(this);
        Array.ForEach(watched, static subscription => subscription.Dispose());
    }

    /// <summary>
    /// Asked again on each update, since none of the subscriptions covers the advert.
    /// </summary>
    protected override void Update() => adHint.SetActive(Stamina.CanWatchAdvert);

    /// <summary>
    /// The bar is capped but the text is not: 130 stamina of 120 fills the bar and reads 130/120.
    /// </summary>
    private void Refresh()
    {
        var save = PlayerSaveData.Current;
        cassette.Text = save.cassette.Value.ToCurrencyFormat();
        diamond.Text = StringPool.GetCachedString(save.diamond.Value);
        (vitalitySlider.Max, vitalitySlider.Value) = (Stamina.MaxStamina, Math.Min(Stamina.MaxStamina, Stamina.Stamina));
        energyAmount.Text = $"{Stamina.Stamina}/{Stamina.MaxStamina}";
    }

    private void GetCassettes() => Hall?.ShowShopPanel(static shop => shop.JumpToCassettePos());

    private void GetDiamonds() => Hall?.ShowShopPanel(static shop => shop.JumpToDiamondPos());

    private void GetStamina() => Hall?.ShowStaminna(true);
}
