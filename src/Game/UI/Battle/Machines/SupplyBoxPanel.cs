using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a box of supplies offers next.</summary>
public sealed class SupplyBoxPanel : UIPanelBase
{
    public GameObject card;
    public Image icon;
    public Label titleLabel;
    public Label detailLabel;
    public Label costLabel;
    [Optional] public ActionKey useKey;

    private Player buyer;
    private int price;

    public override void Init()
    {
        base.Init();
        icon.Sprite = null;
        titleLabel.Text = detailLabel.Text = costLabel.Text = "";
    }

    public void SetShowData(Player player, Sprite picture, string title, string detail, int cost)
    {
        icon.Sprite = picture;
        titleLabel.Text = title;
        detailLabel.Text = detail;
        costLabel.Text = StringPool.GetCachedString(cost);
        (buyer, price) = (player, cost);
        ShowIfPayable();
        useKey?.TellTo(player);
    }

    /// <summary>Not over the pages that the player opens beside the box. There he may gain or spend cassettes.</summary>
    protected override void Update()
    {
        card.SetActive(InputLimits.Player == null);
        if (buyer != null)
        {
            ShowIfPayable();
        }
    }

    private void ShowIfPayable() => costLabel.Color = buyer.Cassette < price ? Palette.Persimmon : Palette.Flash;
}
