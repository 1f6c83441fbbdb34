/*
 * Shows one VIP card in detail and sends the request to buy it. The id has to be set through
 * SetVipCardId before the window is shown, because WindowOnShow calls Refresh, which looks the
 * card's row up by that id. The buy button hands PurchaseRoad a request builder, a way to reach
 * the product in a reply, and the success handler. The subclasses share all of this and differ at
 * most in the card that their sample shows.
 */
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A card from near: what it gives at once and every day.</summary>
public class PortraitUIMobileShopCardPurcahseDetailPanel : UIWindowBase, ISampled
{
    public Label titleText;
    public PortraitUIMobileUnitDisplay purchaseAward;
    public PortraitUIMobileUnitDisplay todayAward;
    public GameObject timeLabelNode;
    public Label timeLabel;
    public Label price;

    private CellPool<PortraitUIMobileUnitDisplay> purchaseAwards;
    private CellPool<PortraitUIMobileUnitDisplay> todayAwards;

    public int vipCardId { get; private set; }

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public void SetVipCardId(int id) => vipCardId = id;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Refresh();
    }

    public virtual void ShowSample() => Sample(2);

    protected void Sample(int id)
    {
        SetVipCardId(id);
        Refresh();
    }

    /// <summary>
    /// Only lengths of 7 and 30 days have a name. Any other, such as a Day below 0, puts an empty
    /// string into the detail text.
    /// </summary>
    private static string GetCardName(VIPCard row) => row.Day switch
    {
        7 => Texts.Get("Dialog_Shop_Week_Card"),
        30 => Texts.Get("Dialog_Shop_Month_Card"),
        _ => "",
    };

    private void Refresh()
    {
        // An id without a row changes nothing, so the window keeps what it showed before.
        if (VIPCardManager.Instance.GetItem(vipCardId) is { } row)
        {
            titleText.Text = row.Name;
            timeLabelNode.SetActive(row.Day > 0);
            timeLabel.Text = Texts.Format("Dialog_Shop_Card_Buy_Detail", GetCardName(row), row.Day);
            PortraitUIMobileShopVipCard.Show(purchaseAwards ??= new(purchaseAward), row.BuyAwards);
            PortraitUIMobileShopVipCard.Show(todayAwards ??= new(todayAward), row.AwardsPerDay);
            price.Text = row.Price.GetCurrencyDisPlay();
        }
    }

    /// <summary>
    /// With fetch true the request asks for the award of the last paid order and names no card;
    /// otherwise it carries the card's id.
    /// </summary>
    private void OnClickBuyButton() => PurchaseRoad.Go<CallbackBuyVIPCard>(
        (fetch, answer) => ServiceNetworkManager.Instance.Service.BuyVIPCardAsync(
            fetch ? new PlayerRequestBuyVIPCard { getLastPayedOrderAwardInfo = true } : new PlayerRequestBuyVIPCard { cardID = vipCardId }, answer),
        static reply => reply.product,
        OnBuyVIPCardSucceed);

    private void OnBuyVIPCardSucceed(CallbackBuyVIPCard reply)
    {
        ClientEvents.Send(ClientEvents.Bought);
        Close();
        Save.SaveGetItems(reply.getItems, true, true);
    }

    private void Close() => window.OnBtnBack();
}

public sealed class PortraitUIMobileWeekCardPurchaseDetailPanel : PortraitUIMobileShopCardPurcahseDetailPanel
{
    public override void ShowSample() => Sample(1);
}

public sealed class PortraitUIMobileMonthCardPurchaseDetailPanel : PortraitUIMobileShopCardPurcahseDetailPanel;

public sealed class PortraitUIMobileForeverCardPurchaseDetailPanel : PortraitUIMobileShopCardPurcahseDetailPanel
{
    public override void ShowSample() => Sample(GameConfig.ForeverVipCardId);
}
