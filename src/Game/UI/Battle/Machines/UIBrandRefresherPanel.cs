/*
 * Lets a player order new brands for one of his chips at a brand refresher. SetShowData comes
 * first, because the price and the order both read the machine it stores. The order goes out over
 * the battle link, and its completion comes back as an event, heard from Show until Close.
 */
using System.Collections.Generic;
using Common;
using CustomEvents;
using GameLogic;
using pto;

namespace Brindlex.UI;

/// <summary>Which chip is to get new brands.</summary>
public sealed class UIBrandRefresherPanel : ChipMachinePanel
{
    private BrandRefresher refresher;

    protected override int CoinCost => refresher.Data.coinCost;

    protected override List<UpgradeCard> Cards => player.UpgradeCards;

    public void SetShowData(Player p, BrandRefresher machine)
    {
        // Set before Open, since CoinCost reads it and would fail on null.
        refresher = machine;
        Open(p);
    }

    public override void GoOn()
    {
        if (StandsAt(refresher))
        {
            UIManager.Instance.ShowBrandRefresherPanel(true, player, refresher);
        }
    }

    public override void Show()
    {
        base.Show();
        OVEvent.ViewLayerEvent.Connect<UIBrandRefresherPanelRefresh>(OnRefresh);
    }

    public override void Close()
    {
        base.Close();
        OVEvent.ViewLayerEvent.DisConnect<UIBrandRefresherPanelRefresh>(OnRefresh);
    }

    /// <summary>Nobody pays for a chip without marks.</summary>
    protected override bool CanOrder(UpgradeCard card) => card.CurrentUsingBrands is { Length: > 0 };

    protected override void Send(int cardIndex) => Services.BattleLink.Send(new CBrandRefresher { refresherID = refresher.UnitId, cardIndex = cardIndex }, player.PlayerIndex);

    protected override void OnClickClosePanelBtn() => UIManager.Instance.ShowBrandRefresherPanel(false);

    private void OnRefresh(UIBrandRefresherPanelRefresh e)
    {
        // The event names its player, so another player's finished order does not show as done
        // here.
        if (e.player == player)
        {
            ShowDone();
        }
    }
}
