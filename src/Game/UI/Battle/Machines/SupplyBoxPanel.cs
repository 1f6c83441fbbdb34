using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a box of supplies offers next.</summary>
public sealed class SupplyBoxPanel : UIPanelBase
{
    public Image icon;
    public Label titleLabel;
    public Label detailLabel;
    public Label costLabel;

    public override void Init()
    {
        base.Init();
        icon.Sprite = null;
        titleLabel.Text = detailLabel.Text = costLabel.Text = "";
    }

    public void SetShowData(Sprite picture, string title, string detail, int cost)
    {
        icon.Sprite = picture;
        titleLabel.Text = title;
        detailLabel.Text = detail;
        costLabel.Text = StringPool.GetCachedString(cost);
    }
}
