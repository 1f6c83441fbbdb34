using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What an obelisk offers a player; shown anew whenever chips change hands.</summary>
public abstract class ObeliskWindow : UIWindowBase
{
    public Label titleLabel;
    [Optional] public UIHeroHead heroHead;

    public Player player { get; private set; }

    public RelicObelisk relic { get; private set; }

    /// <summary>Open already when two at one device press at once: then the other one's offer takes the place of the first.</summary>
    public void SetData(Player p, RelicObelisk obelisk)
    {
        (player, relic) = (p, obelisk);
        if (window.isVisible)
        {
            RefreshUI();
        }
    }

    public virtual void RefreshUI()
    {
        heroHead?.UpdatePlayer(player);
        titleLabel.Text = PewterTools.Localization.Localization.GetByPath(relic.Data.title, relic.Data.LocalizedName());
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

    private void OnUpgradeCardChanged(UIUpgradeCardChanged e) => RefreshUI();
}
