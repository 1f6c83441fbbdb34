/*
 * Lists the relics on the body and in the bag together, narrowed by the kind filter and sorted by
 * the order control. Showing the window resets both controls and draws afresh; a later change of
 * either, or a window refresh, runs RefreshList again and keeps the position.
 */
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All relics of the player, worn or not.</summary>
public sealed class PortraitUIMobileArtifactListPanel : UIWindowBase, ISampled
{
    public KindFilter filter;
    public ArtifactOrder order;
    public ScrollList gridView;
    public Label emptyView;

    private VoidArtifactValue[] currentList = [];

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // With the handlers off, the resets cause no drawing of their own, and the call below
        // draws once with both settled.
        filter.Changed = order.Changed = null;
        order.Reset(by: OrderBy.StarNum);
        filter.Choose(-1);
        RefreshList(false);
        filter.Changed = order.Changed = () => RefreshList(true);
    }

    public override void OnWindowRefresh() => RefreshList(true);

    public void Close() => window.OnBtnBack();

    public void ShowSample() => WindowOnShow();

    private void RefreshList(bool keepPosition)
    {
        // A relic whose data is not found is left out.
        currentList = order.Sort(Save.voidArtifactOnBody.Values.Concat(Save.voidArtifactInBag.Values).Where(relic => relic.GetArtifactData() is { } data && ArtifactOrder.Fits(filter.Kind, data)));
        gridView.Show(currentList.Length, (cell, index) => cell.GetComponent<PortraitUIMobileVoidArtifactCell>().RefreshUI(currentList[index]), keepPosition);
        emptyView.GameObject.SetActive(currentList.Length == 0);
        emptyView.Text = Texts.Get(filter.Kind < 0 ? "UI_ContentEmpty_BagArtifact" : "Relic_None_Fits");
    }
}
