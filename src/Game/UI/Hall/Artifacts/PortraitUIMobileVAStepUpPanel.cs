/*
 * Fills the places of a star step with relics and sends them off, giving RelicMaterialPanel the
 * parts that are special to stars. Feed is the shared state: the fill button and clicks on a place
 * change it, while Offer, ShowChosen and RefreshUI read it. As long as Flying names a place, that
 * button and those clicks do nothing. SetData has to come before the window is shown or redrawn.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Gives a relic its next star, for others of its kind with as many. Their experience goes over to it.</summary>
public sealed class PortraitUIMobileVAStepUpPanel : RelicMaterialPanel
{
    /// <summary>How far levels go with these stars.</summary>
    public PortraitUIMobilePropertyChangeSlot levelChangeSlot;

    /// <summary>What those that are chosen bring.</summary>
    public Label levelExpLabel;
    public PortraitUIMobileArtifactLevelStepUpSlot template;
    public GameObject oneClickBtn;
    public KindFilter filter;
    public ArtifactOrder order;

    private CellPool<PortraitUIMobileArtifactLevelStepUpSlot> artifactSlots;

    protected override PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState Kind => PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.StepUp;

    protected override string Rule => "UI_VAStepRuleDetailInfo";

    /// <summary>Something that is hard to get by is among them, or that the player has raised.</summary>
    /// <param name="selected">Relics of the bag.</param>
    public static bool CheckEpicVAInSelect(IEnumerable<int> selected) => selected.Any(static id =>
        Save.voidArtifactInBag.TryGetValue(id, out var relic) && relic.GetArtifactData() is { fodderType: VAFodderType.VAFodderTypeNormal } data
        && (data.rarity != VoidArtifactRarity.Rare || relic.IsRaised()));

    /// <summary>
    /// The level and star panel uses this text too. With AddedExp 120 and WastedByStar 20 both
    /// parts appear; with nothing wasted, just the first.
    /// </summary>
    public static string ExperienceOf(ArtifactFeed feed) =>
        Texts.Format("UI_Window_Step_Exp_Provide", feed.AddedExp) + (feed.WastedByStar is > 0 and var wasted ? Texts.Format("UI_Window_Step_Exp_FillOut", wasted) : "");

    public override void WindowOnShow()
    {
        if (Feed != null)
        {
            // Nothing is drawn by these resets, as the handlers are off until both controls are
            // settled.
            filter.Changed = order.Changed = null;
            order.Reset(false);
            filter.Choose(-1);
            filter.Changed = order.Changed = () => ShowList(filter.Kind != ArtifactOrder.FodderTab);
        }

        // Runs after the resets, so that what it draws finds filter and order settled.
        base.WindowOnShow();
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.TriggerTutorial { stepType = TutorialStepType.VAStepUp });
    }

    public void OneClickFill()
    {
        if (Flying < 0)
        {
            // Fill gives null if all went well, else the text key for Refuse. The redraw follows
            // either way.
            if (Feed.Fill() is { } problem)
            {
                Refuse(problem);
            }

            RefreshUI(true);
        }
    }

    public void StepUp()
    {
        // Cassettes are tested first, so if both they and relics are lacking, the notice is about
        // cassettes. Free of 0 or more means that a place is still open.
        if (!cassetteAsset.Enough)
        {
            Refuse("NoticeError_No_EnoughCassette");
        }
        else if (Feed.Free >= 0)
        {
            Refuse("NoticeError_Need_Full_Slot");
        }
        else
        {
            Send(UpgradeVoidArtifactType.Ascend);
        }
    }

    /// <summary>The star came from the window that asks for it.</summary>
    public void OnSteUpSuccess()
    {
        SetData(ArtifactRequests.AsItIs(Target));
        RefreshUI(false);
    }

    public override void ShowSample()
    {
        SetData(new VoidArtifactValue { id = 1, itemID = 240301, level = 5, startNum = 1 });
        WindowOnShow();
    }

    /// <summary>What is of use comes first.</summary>
    protected override VoidArtifactValue[] Offer() => order.Sort(Save.voidArtifactOnBody.Values.Concat(Save.voidArtifactInBag.Values)
        .Where(relic => !relic.Equal(Target) && relic.GetArtifactData() is { } data && ArtifactOrder.Fits(filter.Kind, data)), useful: Feed.Takes);

    protected override void RefreshUI(bool keepPosition)
    {
        base.RefreshUI(keepPosition);
        // A relic that is done shows its present cap twice and does not ask the feed for a next
        // star.
        var (cap, next) = (Target.GetMaxLevel(), IsDone ? Target.GetMaxLevel() : Feed.Next.GetMaxLevel());
        levelChangeSlot.Show(cap, next);
        // With three places and a relic of two stars the text gets 3 and 2.
        vaNeedLabel.Text = IsDone ? Texts.Get("NoticeError_Artifact_StarNum_Maxed") : Texts.Format("UI_Window_StepUp_Material_Need", Feed.Places.Count, Target.startNum);
        levelExpLabel.GameObject.SetActive(Feed.AddedExp > 0);
        levelExpLabel.Text = ExperienceOf(Feed);
        oneClickBtn.SetActive(!IsDone);
    }

    protected override void ShowChosen()
    {
        artifactSlots ??= new(template);
        var cells = artifactSlots.Show(Feed.Places.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            // Copied for the click handler, which would otherwise see i as it stands after the
            // loop.
            var place = i;
            cells[i].hintText.Text = Texts.Format("UI_SelectType_Artifact", Feed.Next.startNum);
            // The place that Flying names is drawn empty, whatever the feed holds there.
            cells[i].RefreshUI(i == Flying ? null : Feed.Places[i], () => ClickUpArtifact(place));
        }
    }

    protected override GameObject PlaceOf(int place) => artifactSlots[place].GameObject;

    protected override int FindPlace()
    {
        // Logs one line for each filled place before the first empty one: two filled and then a
        // gap give two lines. The result comes from the base alone.
        foreach (var _ in Feed.Places.TakeWhile(static place => place != null))
        {
            Log.Info("升星上方槽位不为空");
        }

        return base.FindPlace();
    }

    protected override void TakeBack(int place)
    {
        PlayClick();
        base.TakeBack(place);
    }

    private void ClickUpArtifact(int place)
    {
        if (Flying < 0)
        {
            // Calls the base directly, so PlayClick in the override above is passed by.
            base.TakeBack(place);
        }
    }
}
