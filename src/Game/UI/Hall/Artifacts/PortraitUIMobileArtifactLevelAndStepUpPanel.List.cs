using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

// All that the player has, to choose from.
public sealed partial class PortraitUIMobileArtifactLevelAndStepUpPanel
{
    public KindFilter filter;
    public ArtifactOrder order;
    public ScrollList gridView;
    public Label emptyView;

    private VoidArtifactValue[] currentList = [];
    private int[] voidChunks = [];
    private int startKind = -1;

    private void ShowList(bool keepPosition)
    {
        var kind = filter.Kind;
        var all = Save.voidArtifactOnBody.Values.Concat(Save.voidArtifactInBag.Values)
            .Where(relic => !relic.Equal(Target) && relic.GetArtifactData() is { } data && ArtifactOrder.Fits(kind, data) && (state != PanelState.AwakeUp || feed.Takes(relic)));
        var sorted = order.Sort(all);

        // What is of use comes first; levels take nearly anything.
        currentList = state == PanelState.StepUp ? [.. sorted.OrderByDescending(feed.Takes)] : sorted;
        voidChunks = state == PanelState.LevelUp && kind is < 0 or (int)VoidArtifactType.Common ? [.. GameConfig.VoidChunk.Where(static chunk => Save.GetItemNum(chunk) > 0)] : [];
        gridView.Show(voidChunks.Length + currentList.Length, ShowCell, keepPosition);
        emptyView.GameObject.SetActive(gridView.Count == 0);
        emptyView.Text = Texts.Get("Relic_No_" + (state == PanelState.Empty ? PanelState.LevelUp : state));
    }

    private void ShowCell(GameObject cell, int index)
    {
        var slot = cell.GetComponent<PortraitUIMobileArtifactLevelStepUpDownSlot>();
        if (index < voidChunks.Length)
        {
            var shard = voidChunks[index];
            slot.RefreshUI(ItemManager.Instance.GetItem(shard), feed.CountOf(shard), () => ClickShard(shard), () => ClickSub(shard));
        }
        else
        {
            var relic = currentList[index - voidChunks.Length];
            slot.RefreshUI(relic, feed.PlaceOf(relic) >= 0, !feed.Takes(relic), () => ClickRelic(relic, cell));
        }
    }
}
