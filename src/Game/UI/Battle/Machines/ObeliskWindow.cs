using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What an obelisk offers a player; shown anew whenever chips change hands.</summary>
public abstract class ObeliskWindow : UIWindowBase
{
    public Label titleLabel;
    [Optional] public UIHeroHead heroHead;

    private (int Energy, string Language) shown;

    public Player player { get; private set; }

    public RelicObelisk relic { get; private set; }

    public void SetData(Player p, RelicObelisk obelisk) => (player, relic) = (p, obelisk);

    public virtual void RefreshUI()
    {
        shown = (player.Attr.Energy, Texts.Language);
        heroHead?.UpdatePlayer(player);
        titleLabel.Text = PewterTools.Localization.Localization.GetByPath(relic.Data.title, relic.Data.LocalizedName());
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        if (relic != null)
        {
            // Whoever presses twice to open it has not read what he would pay for, or keep for the whole run.
            UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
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

    /// <summary>While its offer is looked at the obelisk may go, and a friend may open a chest: its energy is for all. Whoever pauses beside him may choose another language.</summary>
    protected override void Update()
    {
        if (!window.isVisible || relic == null)
        {
            return;
        }

        if (relic.MarkDestroy)
        {
            window.Hide();
        }
        else if ((player.Attr.Energy, Texts.Language) != shown)
        {
            RefreshUI();
        }
    }

    private void OnUpgradeCardChanged(UIUpgradeCardChanged e) => RefreshUI();
}
