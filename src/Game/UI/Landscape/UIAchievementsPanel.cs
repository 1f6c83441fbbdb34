/*
 * Fills the scroll list and the count label through Deeds.Show each time the page is shown.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>All deeds.</summary>
public sealed class UIAchievementsPanel : MenuPage, ISampled
{
    public ScrollList scrollView;
    public Label countLabel;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        ShowSample();
    }

    public void ShowSample() => Deeds.Show(scrollView, countLabel);
}
