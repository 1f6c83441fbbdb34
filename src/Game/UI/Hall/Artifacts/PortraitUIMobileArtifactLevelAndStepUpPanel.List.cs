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
            .Where(relic => !relic.Equal(Target) && relic.GetArtifactData() is { } data && ArtifactOrder.Fits(kind, data)

                // The worn copy is not offered for waking.
                && (state != PanelState.AwakeUp || !feed.Takes(relic) || !relic.CheckInEquip(out _)));
        var sorted = order.Sort(all);

        // What is of use comes first; levels take nearly anything. A relic that is full grown shows what else there is to grow.
        currentList = state switch
        {
            PanelState.StepUp or PanelState.AwakeUp => [.. sorted.OrderByDescending(feed.Takes)],
            PanelState.Empty => [.. sorted.OrderBy(static relic => relic.CheckInEquip(out _) ? 0 : relic.CanStepUp() ? 1 : 2)],
            _ => sorted,
        };
        voidChunks = kind is < 0 or ArtifactOrder.FodderTab ? [.. GameConfig.VoidChunk.Where(static chunk => Save.GetItemNum(chunk) > 0)] : [];
        gridView.Show(voidChunks.Length + currentList.Length, ShowCell, keepPosition);
        emptyView.GameObject.SetActive(gridView.Count == 0);
        emptyView.Text = Texts.Get("Relic_No_" + (state == PanelState.Empty ? PanelState.LevelUp : state));
    }

    private void ShowCell(GameObject cell, int index)
    {
        var slot = cell.GetComponent<PortraitUIMobileArtifactLevelStepUpDownSlot>();

        // Shards are for levels alone, and lie behind the relics elsewhere.
        var (firstShard, firstRelic) = state is PanelState.StepUp or PanelState.AwakeUp ? (currentList.Length, 0) : (0, voidChunks.Length);
        if (index >= firstShard && index < firstShard + voidChunks.Length)
        {
            var shard = voidChunks[index - firstShard];
            slot.RefreshUI(ItemManager.Instance.GetItem(shard), feed.CountOf(shard), state != PanelState.LevelUp, () => ClickShard(shard), () => ClickSub(shard));
        }
        else
        {
            var relic = currentList[index - firstRelic];
            slot.RefreshUI(relic, feed.PlaceOf(relic) >= 0, !feed.Takes(relic), () => ClickRelic(relic, cell));
        }
    }
}
