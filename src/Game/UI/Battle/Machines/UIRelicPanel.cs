using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex.UI;

/// <summary>What a relic is and does, with the button that has it mended.</summary>
public class UIRelicPanel : UIPanelBase
{
    public Label relicName;
    public Label relicDescription;
    public Label relicTime;
    public Image picture;
    public UIHeroHead heroHead;

    protected Relic relic;
    protected Player player;

    /// <summary>The panel offered a use, not to mend it.</summary>
    private bool offersUse;
    private string language;

    public void SetShowData(Player p, Relic shown)
    {
        (player, relic, offersUse) = (p, shown, shown.CurrentState == RelicState.Fixed);
        heroHead.GameObject.SetActive(GameLogic.GameManager.Instance.IsLocalMultiPlay);
        heroHead.UpdatePlayer(p);
        picture.Sprite = DungeonUnitDisplayManager.Instance.GetDisplayById<RelicDisplay>(relic.UnitId)?.uiImage;
        RefreshUI();
    }

    public virtual void RefreshUI()
    {
        language = Texts.Language;
        relicName.Text = relic.Data.LocalizedName();
        relicDescription.Text = Localize(relic.Data.description);
        relicTime.Text = Texts.Format("FixTimeNeeded", relic.Data.fixTime);
    }

    /// <summary>A friend has it mended: there is nothing to order for now. Or he has chosen another language in his pause.</summary>
    protected override void Update()
    {
        if (relic is { CurrentState: RelicState.Fixing })
        {
            CloseRelic();
        }
        else if (relic != null && language != Texts.Language)
        {
            RefreshUI();
        }
    }

    protected static string Localize(string path) => PewterTools.Localization.Localization.GetByPath(path, path);

    /// <summary>The order to mend it or to use it, as the button says: a friend may have had it mended meanwhile, and a use costs coins.</summary>
    private void Fix()
    {
        var type = offersUse ? RelicCommandType.Use : RelicCommandType.Fix;
        Services.BattleLink.Send(new CRelic { relicID = relic.RelicID, type = type }, player.PlayerIndex);
        CloseRelic();
    }

    private void CloseRelic() => UIManager.Instance.ShowRelicMenu(false);
}
