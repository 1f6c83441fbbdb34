using purchase;

namespace Brindlex;

// The store and its offers.
public sealed partial class PortailtHallUIManager
{
    public void ShowShopPanel() => Open("MP_Shop_Update");

    public void ShowShopGiftPanel(ShopGiftData gift) => Open("Limited_Time_Package_Panel");

    public void ShowShopCardPurchasePanel(int vipCardId) => Open("Shop_Package_Month_Card");

    public void ShowFirstRecharge() => Open("MP_1st_Buy_Reward");

    public void ShowNewPlayerPackage() => Open("MP_New_Package_Panel");

    /// <param name="watchad">Begins with the offer to watch for it.</param>
    public void ShowStaminna(bool watchad) => Open("MP_Add_Energy");
}
