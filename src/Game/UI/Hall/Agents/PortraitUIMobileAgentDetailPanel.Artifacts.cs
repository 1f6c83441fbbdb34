using System;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

// The relics that all agents wear, and all that the player has.
public sealed partial class PortraitUIMobileAgentDetailPanel
{
    public PortraitUIMobileArtifactBodySlot[] bodySlots;
    public EquipList artifactList;

    /// <summary>The last tab: what only gives stars to others.</summary>
    private const int StarFodder = 3;

    /// <summary>For the common place, which has no tab.</summary>
    private const int CommonRelics = 4;

    private VoidArtifactValue[] currentList = [];
    private int[] voidChunks = [];

    /// <summary>The lesson on relics needs one that finds a place.</summary>
    private bool CanWearFirst => currentList.Length > 0 && GetArtifactEquipRedDotNum(currentList[0].id) > 0;

    /// <summary>The list shows relics for a place.</summary>
    public void SwichType(VoidArtifactType type) => artifactList.filter.Choose(type == VoidArtifactType.Common ? CommonRelics : (int)type);

    public void ShowAllArtifactList() => Hall.ShowAllArtifactListPanel();

    /// <summary>Its places are taken, or one like it is worn: a tap on one of them exchanges the two.</summary>
    public void OfferArtifactSlots(VoidArtifactValue relic)
    {
        artifactList.Down();
        UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Choose_Slot"));
        Array.ForEach(bodySlots, slot => slot.OnReady(relic));
        FocusOffer(Array.Find(bodySlots, static slot => slot.IsReady));
    }

    /// <summary>Whoever holds keys takes the first of the places by pressing once more.</summary>
    private static void FocusOffer(Component place)
    {
        if (place != null)
        {
            UIEvents.SelectFirst(place.GameObject);
        }
    }

    /// <summary>Whoever looks for another relic has thought better of it.</summary>
    private void EndArtifactOffer() => Array.ForEach(bodySlots, static slot => slot.OnReady(null));

    /// <summary>The lesson about relics has them put on once more.</summary>
    public static void TutorialUnEquip()
    {
        if (Save.voidArtifactOnBody.ContainsKey(0))
        {
            ArtifactRequests.UnEquip(0, static () => { });
        }
    }

    private void RefreshArtifactList(bool toTop)
    {
        var kind = artifactList.filter.Kind;
        var all = Save.voidArtifactOnBody.Values.Concat(Save.voidArtifactInBag.Values);
        var type = kind == CommonRelics ? (int)VoidArtifactType.Common : kind;
        currentList = artifactList.order.Sort(kind == StarFodder
            ? Save.voidArtifactInBag.Values.Where(static relic => relic.GetArtifactData()?.fodderType == VAFodderType.VAFodderTypeAscend)
            : all.Where(relic => kind < 0 || (int?)relic.GetArtifactData()?.type == type), of => kind < 0 && PortraitUIMobileArtifactBodySlot.GetEmptyVASlot(of) >= 0);
        if (!CanWearFirst)
        {
            PortraitMainMenuTutorialManager.instance?.EndWhen(7, TutorialStepType.Gacha);
        }

        voidChunks = kind is < 0 or StarFodder ? [.. GameConfig.VoidChunk.Where(static chunk => Save.GetItemNum(chunk) > 0)] : [];
        artifactList.gridView.Show(currentList.Length + voidChunks.Length, ShowArtifactCell, !toTop);
        artifactList.emptyNode.GameObject.SetActive(currentList.Length + voidChunks.Length == 0);
        artifactList.emptyNode.Text = Texts.Get(kind < 0 ? "UI_ContentEmpty_BagArtifact" : "Relic_None_Fits");
    }

    private void ShowArtifactCell(GameObject cell, int index)
    {
        if (index < currentList.Length)
        {
            cell.GetComponent<PortraitUIMobileVoidArtifactCell>().RefreshUI(currentList[index]);
            if (index == 0 && CanWearFirst)
            {
                PortraitMainMenuTutorialStep.Announce(new() { stepType = TutorialStepType.Gacha, tutorialIndex = 7, alwaysRefresh = true }, cell);
            }
        }
        else
        {
            cell.GetComponent<PortraitUIMobileVoidArtifactCell>().RefreshUI(ItemManager.Instance.GetItem(voidChunks[index - currentList.Length]));
        }
    }
}

/// <summary>A relic in a list, and whether it is worn; or a stack of what relics are fed with.</summary>
public sealed class PortraitUIMobileVoidArtifactCell : Component
{
    public PortraitUIMobileUnitDisplay unitDisplay;
    public GameObject equipNode;

    public void RefreshUI(VoidArtifactValue relic)
    {
        equipNode.SetActive(relic.CheckInEquip(out _));
        unitDisplay.RefreshUI(relic, 0, false, () => PortailtHallUIManager.instance?.ShowArtifactDetailPanel(relic));
    }

    public void RefreshUI(Table.Item item)
    {
        equipNode.SetActive(false);
        unitDisplay.RefreshUI(item, PlayerSaveData.Current.GetItemNum(item.ID), false, () => PortailtHallUIManager.instance?.ShowCommonItemDetail(item, false));
    }
}
