using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A relic has a new star, or woke.</summary>
public sealed class PortraitUIMobileVAUpCongratulationPanel : UIWindowBase, ISampled
{
    public PortraitUIMobileUnitDisplay unit;
    public Label nameLabel;
    public Image[] stars;
    public Label lifeLabel;
    public Label damageLabel;

    public void RefreshUI(VoidArtifactValue from, VoidArtifactValue to)
    {
        unit.RefreshUI(to, 0, true);
        nameLabel.Text = to.GetArtifactData().LocalizedName();
        PortraitUIMobileArtifactDetailPanel.ShowStars(stars, to);
        from.GetAttrNum(out var oldLife, out var oldDamage);
        to.GetAttrNum(out var life, out var damage);
        lifeLabel.Text = $"{oldLife} → {life}";
        damageLabel.Text = $"{oldDamage} → {damage}";
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample() => RefreshUI(new VoidArtifactValue { itemID = 240301, level = 5, startNum = 1 }, new VoidArtifactValue { itemID = 240301, level = 6, startNum = 2 });
}
