using System;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>What a tap on a relic does.</summary>
public enum ShowArtifactCase
{
    /// <summary>Puts it into the place that the list of relics is open for.</summary>
    ForEquip = 0,

    /// <summary>Says that it is worn.</summary>
    ForSelect = 1,

    /// <summary>Opens its window.</summary>
    ForSee = 2,

    /// <summary>The same without its buttons.</summary>
    ForOnlyDetail = 3,
}

/// <summary>A place that shows one relic or none; whoever fills it says what a tap does.</summary>
public sealed class PortraitUIMobileArtifactCoreSlot : Component, ISampled
{
    public PortraitUIMobileUnitDisplay unitDisplay;

    private VoidArtifactValue vdata;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    public void RefreshUI(VoidArtifactValue relic, ShowArtifactCase showcase)
    {
        vdata = relic;
        unitDisplay.GameObject.SetActive(relic != null);
        if (relic != null)
        {
            unitDisplay.RefreshUI(relic, 0, false, GetAction(showcase));
        }
    }

    public void ShowSample() => RefreshUI(new VoidArtifactValue { id = 1, itemID = 240301, level = 5, startNum = 2, awakeLevel = 1 }, ShowArtifactCase.ForSee);

    private Action GetAction(ShowArtifactCase showcase) => showcase switch
    {
        ShowArtifactCase.ForEquip when !vdata.CheckInEquip(out _) => Equip,
        ShowArtifactCase.ForEquip or ShowArtifactCase.ForSelect => static () => Refuse("UI_Artifact_Equiped"),
        ShowArtifactCase.ForSee => () => Hall?.ShowArtifactDetailPanel(vdata),
        _ => () => Hall?.ShowArtifactDetailPanel(vdata, from: FromType.FromGacha),
    };

    private void Equip()
    {
        if (PlayerSaveData.Current.voidArtifactOnBody.Values.Any(worn => worn.itemID == vdata.itemID))
        {
            Refuse("NoticeError_CannotEquipSameArtifact");
        }
        else if (Hall?.GetWindow<PortraitUIMobileSimpleArtifactListPanel>() is { window.isVisible: true } list)
        {
            ArtifactRequests.Equip(vdata, list.TargetSlotIndex, list.Close);
        }
    }

    private static void Refuse(string key) => UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(key));
}
