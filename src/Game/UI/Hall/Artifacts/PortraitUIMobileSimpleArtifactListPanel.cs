/*
 * Lists the relics of one type, from the bag and the body, along with what is worn in the slot
 * they are meant for. SetIndexAndType has to come before WindowOnShow, which reads both values.
 * RefreshList is reached only through order.Changed.
 */
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All relics of one kind, for one place.</summary>
public sealed class PortraitUIMobileSimpleArtifactListPanel : UIWindowBase, ISampled
{
    public Image typeIcon;

    /// <summary>What is worn there.</summary>
    public PortraitUIMobileArtifactCoreSlot coreSlot;
    public ArtifactOrder order;
    public ScrollList gridView;
    public GameObject emptyView;

    private VoidArtifactType type;
    private VoidArtifactValue[] currentList = [];

    public int TargetSlotIndex { get; private set; }

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public void SetIndexAndType(int slot, VoidArtifactType kind) => (TargetSlotIndex, type) = (slot, kind);

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        typeIcon.Sprite = Sprites.Get(PortraitUIMobileArtifactDetailPanel.TypeIconOf(type));
        // An empty slot is drawn with null.
        coreSlot.RefreshUI(Save.voidArtifactOnBody.TryGetValue(TargetSlotIndex, out var worn) ? worn : null, ShowArtifactCase.ForSee);
        // Set before Reset, or a change raised by Reset would draw no list.
        order.Changed = RefreshList;
        order.Reset(by: OrderBy.StarNum);
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample() => WindowOnShow();

    private void RefreshList()
    {
        // A relic without data compares as null, which equals no type, so it drops out.
        currentList = order.Sort(Save.voidArtifactInBag.Values.Concat(Save.voidArtifactOnBody.Values).Where(relic => relic.GetArtifactData()?.type == type));
        gridView.Show(currentList.Length, (cell, index) => cell.GetComponent<PortraitUIMobileVoidArtifactCell>().RefreshUI(currentList[index]));
        emptyView.SetActive(currentList.Length == 0);
    }
}
