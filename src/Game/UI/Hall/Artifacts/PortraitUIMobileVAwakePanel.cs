using System.Linq;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Wakes a star of a relic, for copies of it.</summary>
public sealed class PortraitUIMobileVAwakePanel : RelicMaterialPanel
{
    /// <summary>While no copy is chosen.</summary>
    public float zeroAlpha = 0.5f;

    /// <summary>All copies fly here; a tap gives the last one back.</summary>
    public PortraitUIMobileUnitDisplay vaIcon;
    public Label addedLabel;

    protected override PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState Kind => PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.AwakeUp;

    protected override string Rule => "UI_VAStepAwakeDetailInfo";

    public void WakeUp()
    {
        if (!cassetteAsset.Enough)
        {
            Refuse("NoticeError_No_EnoughCassette");
        }
        else if (Feed.Free >= 0)
        {
            Refuse("NoticeError_No_EnoughUpMaterial");
        }
        else
        {
            Send(UpgradeVoidArtifactType.Awake);
        }
    }

    public override void ShowSample()
    {
        SetData(new VoidArtifactValue { id = 1, itemID = 240301, level = 5, startNum = 2, awakeLevel = 1 });
        WindowOnShow();
    }

    /// <summary>The player's other copies but for the worn one, as they lie in the bag.</summary>
    protected override VoidArtifactValue[] Offer() => IsDone ? [] : [.. Save.voidArtifactInBag.Values.Where(relic => relic.id != Target.id && Feed.Takes(relic))];

    protected override void RefreshUI(bool keepPosition)
    {
        base.RefreshUI(keepPosition);
        vaNeedLabel.Text = IsDone ? Texts.Get("Notice_Artifact_Reach_AllMax") : Texts.Format("UI_Window_WakeUp_Material_Need", Feed.Places.Count, Target.GetArtifactData().LocalizedName());
    }

    protected override void ShowChosen()
    {
        var there = Feed.Count - (Flying >= 0 ? 1 : 0);
        vaIcon.GameObject.SetActive(!IsDone);
        vaIcon.RefreshUI(Feed.Relics.Take(there).LastOrDefault() ?? new VoidArtifactValue { itemID = Target.itemID, level = 1 }, 0, false, ClickUpArtifact);
        vaIcon.GameObject.GetOrAddComponent<UIGroup>().Alpha = there > 0 ? 1 : zeroAlpha;
        addedLabel.Text = IsDone ? "" : $"{there}/{Feed.Places.Count}";
    }

    protected override GameObject PlaceOf(int place) => vaIcon.GameObject;

    /// <summary>The others move up, so that the last one stays the last.</summary>
    protected override void TakeBack(int place)
    {
        var kept = Feed.Relics.Where(relic => Feed.PlaceOf(relic) != place).ToArray();
        SetData(Target);
        System.Array.ForEach(kept, relic => Feed.TryPut(new Fodder(relic, 0)));
        RefreshUI(true);
    }

    private void ClickUpArtifact()
    {
        if (Feed.Count > 0)
        {
            TakeBack(Feed.Count - 1);
        }
    }
}
