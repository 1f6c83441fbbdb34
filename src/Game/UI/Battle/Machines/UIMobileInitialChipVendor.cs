using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The first gifts of a run: chips, and raises of attributes.</summary>
public class UIMobileInitialChipVendor : UIWindowBase, ISampled
{
    public UIMobileInitialChipSlot[] relicUpgradeSlots;
    public Label titleLabel;

    public Player player { get; private set; }

    public RelicObelisk relic { get; private set; }

    public void SetData(Player p, RelicObelisk obelisk) => (player, relic) = (p, obelisk);

    public virtual void RefreshUI()
    {
        titleLabel.Text = PewterTools.Localization.Localization.GetByPath(relic.Data.title, relic.Data.LocalizedName());
        var offer = relic.playerUpgradeCards[player].cards;
        for (var i = 0; i < relicUpgradeSlots.Length; i++)
        {
            relicUpgradeSlots[i].GameObject.SetActive(i < offer.Count);
            if (i < offer.Count)
            {
                relicUpgradeSlots[i].Refresh(this, i, offer[i]);
            }
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        if (relic != null)
        {
            GameLogic.GameManager.Instance.GetLocalPlayers().ForEach(local => local.ConnectEvent<UIUpgradeCardChanged>(OnUpgradeCardChanged));
            RefreshUI();
        }
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        GameLogic.GameManager.Instance.GetLocalPlayers().ForEach(local => local?.DisConnectEvent<UIUpgradeCardChanged>(OnUpgradeCardChanged));
        if (GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.Tutorial)
        {
            GameLogic.TutorialManager.AskToContinue();
        }
    }

    public void ShowSample()
    {
        ObelisCardkSellData[] offer =
        [
            ObelisCardkSellData.DefaultCard(2011, 0), ObelisCardkSellData.DefaultCard(5011, 0), ObelisCardkSellData.DefaultAttr(ObeliskItemType.MaxHP, 10, 4),
        ];
        for (var i = 0; i < relicUpgradeSlots.Length; i++)
        {
            relicUpgradeSlots[i].GameObject.SetActive(i < offer.Length);
            if (i < offer.Length)
            {
                relicUpgradeSlots[i].Show(offer[i], offer[i].attrCost, 99, true);
            }
        }
    }

    private void OnUpgradeCardChanged(UIUpgradeCardChanged e) => RefreshUI();

    private void OnDestory() => window.Hide();
}
