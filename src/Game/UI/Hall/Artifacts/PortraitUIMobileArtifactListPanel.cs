using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The relics that fit one place.</summary>
public sealed class PortraitUIMobileArtifactListPanel : UIWindowBase, ISampled
{
    public ScrollList gridView;
    public Label emptyNode;

    private VoidArtifactValue[] relics = [];

    /// <summary>Where a relic that is chosen here goes.</summary>
    public int TargetSlotIndex { get; private set; }

    public VoidArtifactType Type { get; private set; }

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>The best first.</summary>
    public static VoidArtifactValue[] Sorted(System.Func<VoidArtifactValue, VoidArtifactData, bool> fits) =>
    [
        .. Save.voidArtifactInBag.Select(static one => one.Value).Where(one => one.GetArtifactData() is { } data && fits(one, data))
            .OrderByDescending(static one => one.GetArtifactData().rarity).ThenByDescending(static one => one.startNum).ThenByDescending(static one => one.level).ThenBy(static one => one.itemID),
    ];

    /// <summary>Puts a relic on; the answer tells what is worn now.</summary>
    public static void Equip(VoidArtifactValue relic, int slot, System.Action done) => ServiceNetworkManager.Instance.Service.EquipVoidArtifactAsync(
        new PlayerRequestEquipVoidArtifact { slotIndex = slot, artifactID = relic.id }, (head, reply) =>
        {
            if (head.Errno == 0)
            {
                Save.voidArtifactInBag.CopyFrom(reply.voidArtifactInBag);
                Save.voidArtifactOnBody.CopyFrom(reply.voidArtifactOnBody);
                done();
            }
        });

    public void SetData(int slot, VoidArtifactType type) => (TargetSlotIndex, Type) = (slot, type);

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
    }

    public override void OnWindowRefresh() => RefreshUI();

    public void Close() => window.OnBtnBack();

    public void ShowSample() => RefreshUI();

    private void RefreshUI()
    {
        relics = Sorted((_, data) => data.type == Type && data.fodderType == VAFodderType.VAFodderTypeNormal);
        gridView.Show(relics.Length, ShowCell);
        emptyNode.GameObject.SetActive(relics.Length == 0);
    }

    private void ShowCell(GameObject cell, int index)
    {
        var relic = relics[index];
        cell.GetComponent<PortraitUIMobileUnitDisplay>().RefreshUI(relic, 0, false, () => PortailtHallUIManager.instance?.ShowArtifactDetailPanel(relic, TargetSlotIndex));
    }
}
